#pragma once
#include "common/json/Describe.h"
#include "engine/render/textures/Sprite.h"

/// The authored story dialogs shown before certain dungeons.
namespace Korvane::Client {

enum class CharacterScreenSide { None, Left, Right };
DESCRIBE_ENUM(CharacterScreenSide, None, Left, Right)

enum class DungeonStoryDialogBehaviourAnalyticsDescription { None, AnalyticsTest };
DESCRIBE_ENUM(DungeonStoryDialogBehaviourAnalyticsDescription, None, AnalyticsTest)

/// One speech bubble.
struct StoryDialogBehaviour {
    std::string StoryDialogBehaviourAnalyticsIndex;
    DungeonStoryDialogBehaviourAnalyticsDescription StoryDialogBehaviourAnalyticsDescription{};
    std::shared_ptr<const Engine::Sprite> CharacterSprite;
    std::string Dialog;
    Client::CharacterScreenSide CharacterScreenSide{};
};
BOOST_DESCRIBE_STRUCT(StoryDialogBehaviour, (),
                      (StoryDialogBehaviourAnalyticsIndex, StoryDialogBehaviourAnalyticsDescription, CharacterSprite,
                       Dialog, CharacterScreenSide))

/// Holds while the player has not finished the node.
struct StoryDialogCondition {
    std::string Value; // id of a map node
};
BOOST_DESCRIBE_STRUCT(StoryDialogCondition, (), (Value))

struct DungeonStoryDialogInfo {
    std::string Id;
    bool ShowBackground = false;
    double Delay = 0.5; // seconds after the opening in which taps don't count
    std::vector<StoryDialogBehaviour> BehaviourList;
    std::vector<StoryDialogCondition> ConditionList;
};
BOOST_DESCRIBE_STRUCT(DungeonStoryDialogInfo, (), (Id, ShowBackground, Delay, BehaviourList, ConditionList))

/// "StoryDialog/StoryDialogs"
struct DungeonStoryDialog : Engine::Asset {
    std::vector<DungeonStoryDialogInfo> DungeonStoryDialogs;
    BOOST_DESCRIBE_CLASS(DungeonStoryDialog, (Engine::Asset), (DungeonStoryDialogs), (), ())
};

} // namespace Korvane::Client
