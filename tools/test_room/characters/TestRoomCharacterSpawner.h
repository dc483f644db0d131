#pragma once
#include "client/combat/hud/bars/CharacterBar.h"
#include "tools/test_room/characters/TestRoomCharacterSlot.h"

namespace Korvane::Tools {

/// Loads characters into slots.
class TestRoomCharacterSpawner : public Component {
public:
    Event<TestRoomCharacterSlot&> OnCharacterSelected; // a load has ended, also one that emptied the slot

    void Construct(Client::IGameObjectPoolService& pools) { _pools = &pools; }
    /// Adds the pool from which the presentations take their bars.
    void Setup() const;
    void LoadCharacter(TestRoomCharacterSlot& slot, CharacterEntry assetData) {
        Start(LoadCharacterFlow(slot, assetData));
    }
    BOOST_DESCRIBE_CLASS(TestRoomCharacterSpawner, (Component), (), (), (_characterBarTemplate))

private:
    Routine LoadCharacterFlow(Ref<TestRoomCharacterSlot> slot, CharacterEntry assetData);

    Template<Client::CharacterBar> _characterBarTemplate;
    Client::IGameObjectPoolService* _pools = nullptr;
};

} // namespace Korvane::Tools
