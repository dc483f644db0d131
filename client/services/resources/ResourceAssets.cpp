#include "client/services/resources/ResourceAssets.h"
#include "client/services/resources/IResourceFacade.h"
#include "engine/render/textures/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {

std::shared_ptr<const Engine::Sprite> LoadResourceIcon(const std::string& iconAssetPath) {
    return Engine::Resources::Load<const Engine::Sprite>("UI/Icons/" + iconAssetPath);
}

std::shared_ptr<const Engine::Sprite> LoadResourceIcon(IResourceFacade& resources, const std::string& resourceId) {
    return LoadResourceIcon(resources.Get(resourceId).Blueprint->IconAssetPath);
}

Engine::Template<Engine::SceneObject> LoadResourceProp(const std::string& id) {
    return Engine::Resources::Load<Engine::SceneObject>("Props/" + id);
}

} // namespace Korvane::Client
