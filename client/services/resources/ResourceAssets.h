#pragma once
#include "engine/assets/Resources.h"

namespace Engine {
class SceneObject;
struct Sprite;
} // namespace Engine

/// Loads the icons and props of resources.
namespace Korvane::Client {
class IResourceFacade;

/// Null if the asset is missing.
std::shared_ptr<const Engine::Sprite> LoadResourceIcon(const std::string& iconAssetPath);
/// Fails for an unknown resource.
std::shared_ptr<const Engine::Sprite> LoadResourceIcon(IResourceFacade& resources, const std::string& resourceId);
Engine::Template<Engine::SceneObject> LoadResourceProp(const std::string& id);

} // namespace Korvane::Client
