#pragma once
#include "client/services/tutorial/FtueRecords.h"
#include "combat_engine/hybrid/Card.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/render/textures/Sprite.h"

/// The authored tutorial: steps, each with conditions and a sequence of behaviours.
namespace Korvane::Client {
enum class UiId;

enum class FtueStepBehaviourType {
    TextDialog,
    SpeechBubble,
    ForceCloseTextDialog,
    ForceGoToCombat,
    ForceGoToFtueCombat,
    ForceGoToMain,
    WaitForSelectAbility,
    WaitForSelectAnyAbility,
    HideAbilityButton,
    ShowAbilityButton,
    ShowHighlight,
    HideHighlight,
    Wait,
    BlockUserInteraction,
    AllowUserInteraction,
    AddCombatDirector,
    ShowPointingIndication,
    HidePointingIndication,
    AbilityButtonInteractable,
    AbilityButtonNotInteractable,
    ShowAbilityButtonCooldown,
    WaitForAbilityButtonPress,
    SetCombatantHealth,
    ShowCombatantHealthBar,
    PlayCombatantAnimation,
    ShowUiScreen,
    CloseUiScreen,
    HideUiScreen,
    HideCharacter,
    ShowCharacter,
    PlayerStartDungeon,
    PlayerFinishDungeon,
    PlayerLevelUp,
    WaitForCardUse,
    WaitForAnyCardUse,
    WaitForCardMove,
    WaitForAnyCardMove,
    WaitForSkipMovement,
    AddCard,
    RemoveCard,
    MergeCard,
    SetTargetOnCharacter,
    BlockUserInteractionOnRect,
    ExplainMovingCards,
    MoveCameraTo,
    ResetToMainCamera,
    SetTransform,
    EnableObject,
    DisableObject,
    CreateAnimationView,
    ForceGoToFtueLabyrinth,
    LoadIsland,
    ForceGoToShop,
    ShowShopConfirmationDialog,
    ShowRewardsScreen,
    WaitForUserInput,
    SetTagOnHeroCollectionItem,
    SetNextBattleData,
    ForceUnlockIslandAnimation,
    SetCurrentIslandOnLabyrinth,
    Dummy
};
DESCRIBE_ENUM(FtueStepBehaviourType, TextDialog, SpeechBubble, ForceCloseTextDialog, ForceGoToCombat,
              ForceGoToFtueCombat, ForceGoToMain, WaitForSelectAbility, WaitForSelectAnyAbility, HideAbilityButton,
              ShowAbilityButton, ShowHighlight, HideHighlight, Wait, BlockUserInteraction, AllowUserInteraction,
              AddCombatDirector, ShowPointingIndication, HidePointingIndication, AbilityButtonInteractable,
              AbilityButtonNotInteractable, ShowAbilityButtonCooldown, WaitForAbilityButtonPress, SetCombatantHealth,
              ShowCombatantHealthBar, PlayCombatantAnimation, ShowUiScreen, CloseUiScreen, HideUiScreen, HideCharacter,
              ShowCharacter, PlayerStartDungeon, PlayerFinishDungeon, PlayerLevelUp, WaitForCardUse, WaitForAnyCardUse,
              WaitForCardMove, WaitForAnyCardMove, WaitForSkipMovement, AddCard, RemoveCard, MergeCard,
              SetTargetOnCharacter, BlockUserInteractionOnRect, ExplainMovingCards, MoveCameraTo, ResetToMainCamera,
              SetTransform, EnableObject, DisableObject, CreateAnimationView, ForceGoToFtueLabyrinth, LoadIsland,
              ForceGoToShop, ShowShopConfirmationDialog, ShowRewardsScreen, WaitForUserInput,
              SetTagOnHeroCollectionItem, SetNextBattleData, ForceUnlockIslandAnimation, SetCurrentIslandOnLabyrinth,
              Dummy)

enum class FtueCondition { Location, MinLevel, MaxLevel, FirstTimeInGame, DungeonPlayed, HeroUnlocked };
DESCRIBE_ENUM(FtueCondition, Location, MinLevel, MaxLevel, FirstTimeInGame, DungeonPlayed, HeroUnlocked)

enum class Locations { Main, Combat, FtueClassicCombat, FtueHybridCombat, FtueRealHybridCombat, FtueLabyrinth };
DESCRIBE_ENUM(Locations, Main, Combat, FtueClassicCombat, FtueHybridCombat, FtueRealHybridCombat, FtueLabyrinth)

enum class FtueTextCharacterSide { None, Left, Right };
DESCRIBE_ENUM(FtueTextCharacterSide, None, Left, Right)
enum class FtueScreenSiblingIndex { FirstSibling, LastSibling, None };
DESCRIBE_ENUM(FtueScreenSiblingIndex, FirstSibling, LastSibling, None)
enum class CharacterAnimationType { Arrival, Run, Hurt, Death, Victory, EnterExhaustion, ExitExhaustion };
DESCRIBE_ENUM(CharacterAnimationType, Arrival, Run, Hurt, Death, Victory, EnterExhaustion, ExitExhaustion)

struct FtueStepCondition {
    FtueCondition Condition{};
    std::string Value; // a level, the name of a location, or an id
};
BOOST_DESCRIBE_STRUCT(FtueStepCondition, (), (Condition, Value))

// ---- behaviour parameters. Each type reads the fields that it needs.

struct FtueBattleSettings {
    std::string CampaignId; // an island
    std::string DungeonId, IslandId;
    bool UseDefaultCombatants = false;
    std::vector<FtueCharacterPtr> Characters; // the player's team
    FtueCharacterPtr Character;
    Locations Location{};
    std::shared_ptr<const FtueCombatDirectorBlueprint> CombatDirectorBlueprint;
    int AbilityButtonCooldown = 0, HealthAmount = 0;
    bool ShowHealthBar = false;
    CharacterAnimationType Animation{};
    FtueAbilityPtr Ability;
    FtueCardPtr Card;
    std::vector<FtueCardPtr> CardsToRemove;
    Combat::Hybrid::CardLostReason CardLostReason{};
    int CardPosition = 0;
};
BOOST_DESCRIBE_STRUCT(FtueBattleSettings, (),
                      (CampaignId, DungeonId, IslandId, UseDefaultCombatants, Characters, Character, Location,
                       CombatDirectorBlueprint, AbilityButtonCooldown, HealthAmount, ShowHealthBar, Animation, Ability,
                       Card, CardsToRemove, CardLostReason, CardPosition))

struct FtueViewSettings {
    std::string TemplatePath, Text, AdditionalText;
    std::shared_ptr<const Engine::Sprite> FaceSprite;
    Client::FtueTextCharacterSide FtueCharacterSide{};
    bool ShowBackground = false, ClickToContinue = false, WaitForAnimation = false, Destroy = false;
    std::string ObjectTag, ObjectToMoveTag, HideShowAbilityTag;
    bool AllowClickOnSelectedArea = false, ClickRealButton = false, ForceParentingTarget = false;
    Engine::vec2 PositionOffset{0}, HighlightSizeOffset{0}; // as fractions of the screen size
    Engine::Color DarkBackgroundColor{0, 0, 0, 0.5f};
    UiId UiType{};
    FtueScreenSiblingIndex ScreenSiblingIndex{};
    bool Hidden = false;
};
BOOST_DESCRIBE_STRUCT(FtueViewSettings, (),
                      (TemplatePath, Text, AdditionalText, FaceSprite, FtueCharacterSide, ShowBackground,
                       ClickToContinue, WaitForAnimation, Destroy, ObjectTag, ObjectToMoveTag, HideShowAbilityTag,
                       AllowClickOnSelectedArea, ClickRealButton, ForceParentingTarget, PositionOffset,
                       HighlightSizeOffset, DarkBackgroundColor, UiType, ScreenSiblingIndex, Hidden))

struct FtueCameraSettings {
    float Distance = 0; // from the target
    bool UseTransform = false, UseFov = false;
    Engine::vec3 Position{0}, Rotation{0}, Scale{1};
    float Fov = 0;
};
BOOST_DESCRIBE_STRUCT(FtueCameraSettings, (), (Distance, UseTransform, UseFov, Position, Rotation, Scale, Fov))

/// One thing that the tutorial does or waits for.
struct FtueStepBehaviour : FtueBattleSettings, FtueViewSettings, FtueCameraSettings {
    FtueStepBehaviourType Type{};
    int FtueStepBehaviourAnalyticsIndex = 0;
    std::string FtueStepBehaviourAnalyticsDescription; // empty disables the analytics event
    float WaitAmount = 0;                              // seconds
    std::vector<Client::FtueShopProduct> FtueShopProducts;
    Client::FtueShopProduct FtueShopProduct;
    std::vector<FtueResource> FtueResources;
};
BOOST_DESCRIBE_STRUCT(FtueStepBehaviour, (FtueBattleSettings, FtueViewSettings, FtueCameraSettings),
                      (Type, FtueStepBehaviourAnalyticsIndex, FtueStepBehaviourAnalyticsDescription, WaitAmount,
                       FtueShopProducts, FtueShopProduct, FtueResources))

struct FtueStep {
    std::string Id; // saved when the step is completed
    std::vector<FtueStepCondition> SkipConditionList, ConditionList;
    std::vector<FtueStepBehaviour> BehaviourList;
    std::string FeatureGate; // the step is skipped unless this gate is open; may be empty

    /// Whether one of its conditions names that location.
    bool IsAt(Locations location) const;
    bool HasCondition(FtueCondition condition) const;
};
BOOST_DESCRIBE_STRUCT(FtueStep, (), (Id, SkipConditionList, ConditionList, BehaviourList, FeatureGate))

/// "Ftue/FtueSteps"
struct FtueSteps : Engine::Asset {
    std::vector<FtueStep> Steps;
    BOOST_DESCRIBE_CLASS(FtueSteps, (Engine::Asset), (Steps), (), ())
};

} // namespace Korvane::Client
