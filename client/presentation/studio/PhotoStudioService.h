#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "client/presentation/studio/PhotoStudio.h"

namespace Korvane::Client {

class IGameObjectPoolService;

struct PhotoStudioServiceSettings : Asset {
    vec3 PlacementStartPosition{0, 0, -10000}; // of slot 0
    vec3 PlacementOffset{250, 0, 0};           // from one slot to the next
    std::vector<Template<PhotoStudio>> PhotoStudios;
    BOOST_DESCRIBE_CLASS(PhotoStudioServiceSettings, (Asset), (PlacementStartPosition, PlacementOffset, PhotoStudios),
                         (), ())
};

struct PhotoStudioServiceSettingsLoader : ResourceLoader<const PhotoStudioServiceSettings> {
    PhotoStudioServiceSettingsLoader() : ResourceLoader("Settings/PhotoStudioServiceSettings") {}
};

/// Lends pooled studios to screens. Each studio in use has its own slot in space, so that none sees another's model.
class PhotoStudioService {
public:
    PhotoStudioService(const PhotoStudioServiceSettings& settings, IGameObjectPoolService& pools);

    /// The studio takes the lowest free slot. Throws if the settings have no studio of that type.
    PhotoStudio& Get(PhotoStudioType type);
    /// Does nothing for an absent studio or one that was already returned.
    void Return(const Ref<PhotoStudio>& studio);

private:
    void SetupPools(const std::vector<Template<PhotoStudio>>& templates);
    std::size_t Register(PhotoStudio& studio);
    vec3 CalculateOffset(std::size_t slot) const;

    const PhotoStudioServiceSettings& _settings;
    IGameObjectPoolService& _gameObjectPoolService;
    const Ref<SceneObject> _container;
    std::vector<Ref<PhotoStudio>> _photoStudios; // by slot; absent: free
};

} // namespace Korvane::Client
