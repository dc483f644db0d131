/*
 * Runs a load as a timed routine: the slot takes the new character at once, `CharacterLoaded`
 * follows a quarter of a second later, and only then do listeners hear of it.
 */
#include "tools/test_room/characters/TestRoomCharacterSpawner.h"
#include "client/foundation/objects/GameObjectPoolService.h"

namespace Korvane::Tools {

void TestRoomCharacterSpawner::Setup() const { _pools->AddPool(*_characterBarTemplate, "CharacterBar"); }

Routine TestRoomCharacterSpawner::LoadCharacterFlow(Ref<TestRoomCharacterSlot> slot, CharacterEntry assetData) {
    constexpr double LoadSeconds = 0.25;
    slot->LoadCharacter(assetData);
    co_await Seconds{LoadSeconds};
    slot->CharacterLoaded();
    OnCharacterSelected(*slot);
}

} // namespace Korvane::Tools
