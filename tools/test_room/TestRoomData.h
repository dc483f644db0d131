#pragma once
#include "engine/render/textures/Sprite.h"
#include "model/heroes/Character.h"

namespace Korvane::Tools {
using namespace Engine;

/// What the testing room offers: `resources/Settings/TestRoomData`. The pointers that it hands out live as long as it.
class TestRoomData : public Asset {
public:
    struct AssetData {
        std::string MenuName, AssetName;
        std::shared_ptr<const Sprite> Icon;
        Model::CharacterColor DefaultColor{};
        BOOST_DESCRIBE_CLASS(AssetData, (), (MenuName, AssetName, Icon, DefaultColor), (), ())
    };
    struct AnimationData {
        std::string ButtonName, TriggerName;
        bool Active = true; // whether it gets a button
        BOOST_DESCRIBE_CLASS(AnimationData, (), (ButtonName, TriggerName, Active), (), ())
    };
    struct SpawnPointData {
        vec3 Position{0}, Rotation{0};
        BOOST_DESCRIBE_CLASS(SpawnPointData, (), (Position, Rotation), (), ())
    };
    struct UIContext {
        std::vector<const AssetData*> Characters;
        std::vector<std::string> EnvironmentNames;
        const std::vector<AnimationData>& CombatAnimations;
        const std::vector<AnimationData>& StandAnimations;
    };
    struct TeamContext {
        std::vector<const AssetData*> StartPlayerCharacters, StartEnemyCharacters; // null for an unknown name
    };

    /// For reference only: the slots stand where the scene puts them.
    std::vector<SpawnPointData> AlliesTestSceneFormation, EnemiesTestSceneFormation, AlliesCombatFormation,
        EnemiesCombatFormation;

    UIContext GetUIContext() const;
    TeamContext GetTeamContext() const;
    /// Null if there is none.
    const AssetData* GetCharacterAssetByMenuName(std::string_view menuName) const;
    std::optional<std::string> GetEnvironmentAssetNameByMenuName(std::string_view menuName) const;
    /// An authoring aid: resets the lists of both panels to the master list.
    void Copy() { _combatAnimations = _standAnimations = _animations; }

    BOOST_DESCRIBE_CLASS(TestRoomData, (Asset),
                         (AlliesTestSceneFormation, EnemiesTestSceneFormation, AlliesCombatFormation,
                          EnemiesCombatFormation),
                         (),
                         (_characters, _environments, _startPlayerCharacters, _startEnemyCharacters, _animations,
                          _combatAnimations, _standAnimations))

private:
    std::vector<AssetData> _characters, _environments;
    std::vector<std::string> _startPlayerCharacters, _startEnemyCharacters; // menu names, slot by slot
    std::vector<AnimationData> _animations, _combatAnimations, _standAnimations;
};

/// An entry of the room's characters; null stands for "None".
using CharacterEntry = const TestRoomData::AssetData*;

} // namespace Korvane::Tools
