/*
 * Hands out studios from a pool for each type and spreads them out in space. `Get` takes a studio
 * from the pool, registers it in a slot and derives its world position from that slot; `Return`
 * gives it back and frees the slot.
 */
#include "client/presentation/studio/PhotoStudioService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include <algorithm>

namespace Korvane::Client {

PhotoStudioService::PhotoStudioService(const PhotoStudioServiceSettings& settings, IGameObjectPoolService& pools)
    : _settings(settings), _gameObjectPoolService(pools), _container(SceneObject::Make("PhotoStudios")) {
    _container->MakePersistent();
    SetupPools(settings.PhotoStudios);
}

void PhotoStudioService::SetupPools(const std::vector<Template<PhotoStudio>>& templates) {
    // The type's name is the pool's key, and `Get` must build the same one.
    for (const auto& studio : templates)
        _gameObjectPoolService.AddPool(*studio, std::string(NameOf(studio->Type())), 0, &PhotoStudio::Initialize);
}

PhotoStudio& PhotoStudioService::Get(PhotoStudioType type) {
    const std::string name(NameOf(type));
    const auto studio = _gameObjectPoolService.GetObject<PhotoStudio>(name, _container);
    if (!studio) throw ArgumentException("The settings have no photo studio of type " + name + ".", "type");
    studio->object().SetWorldPosition(CalculateOffset(Register(*studio)));
    return *studio;
}

void PhotoStudioService::Return(const Ref<PhotoStudio>& studio) {
    if (!studio) return;
    ReturnToPool(*studio);
    // The entry is emptied, not erased, because an index fixes a studio's position and the later
    // ones must keep theirs.
    std::ranges::replace(_photoStudios, Ref(studio), Ref<PhotoStudio>());
}

std::size_t PhotoStudioService::Register(PhotoStudio& studio) {
    // With slots 0 and 2 taken this gives 1. Without a gap it gives the list's size, and the list
    // grows by one.
    const std::size_t slot = std::ranges::find(_photoStudios, Ref<PhotoStudio>()) - _photoStudios.begin();
    if (slot == _photoStudios.size()) _photoStudios.emplace_back();
    _photoStudios[slot] = studio;
    return slot;
}

vec3 PhotoStudioService::CalculateOffset(std::size_t slot) const {
    // With the default settings, slot 2 lies at (500, 0, -10000).
    return _settings.PlacementStartPosition + _settings.PlacementOffset * float(slot);
}

} // namespace Korvane::Client
