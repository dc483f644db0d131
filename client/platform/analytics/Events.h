/*
 * Defines the records that LogEvent turns into analytics parameters. The converter walks the
 * described members of a record, changes each field name to snake case, and sends enums by name
 * and integers as 64-bit values. An optional without a value produces no parameter, while a plain
 * field is sent even when it still has its default. Renaming a field or an enumerator therefore
 * changes what the backends receive.
 */
#pragma once
#include "client/map/story/DungeonStoryDialog.h"
#include "client/platform/analytics/GameAnalytics.h"
#include <string>

/// What goes out to analytics. Fields and their order are the parameters on the wire.
namespace Korvane::Client {

struct AppStartEvent {
    int LoginAttempt = 0;
    std::int64_t LoginTimeTaken = 0; // in milliseconds
};
// Only the fields listed here are sent, in this order. The first parentheses are for base classes.
// A field added to the struct but not to the list would be left out without an error.
BOOST_DESCRIBE_STRUCT(AppStartEvent, (), (LoginAttempt, LoginTimeTaken))

// ---- resources

struct CurrencyChangedEvent {
    CurrencyChangedCategory Category{};
    ResourceChangeType ChangeType{};
    std::string Type;
    std::int64_t Value = 0;
    AnalyticsEventSource Source{};
};
BOOST_DESCRIBE_STRUCT(CurrencyChangedEvent, (), (Category, ChangeType, Type, Value, Source))

struct ItemChangedEvent {
    // When this is empty the event has no "tier" parameter at all, which differs from sending an
    // empty string.
    std::optional<std::string> Tier;
    CurrencyChangedCategory Category{};
    ResourceChangeType ChangeType{};
    std::int64_t Value = 0;
    std::string Type;
    AnalyticsEventSource Source{};
    std::string Id;
    std::optional<std::string> Details;
};
BOOST_DESCRIBE_STRUCT(ItemChangedEvent, (), (Tier, Category, ChangeType, Value, Type, Source, Id, Details))

struct TokenChangedEvent {
    std::string Id;
    ResourceChangeType ChangeType{};
    AnalyticsEventSource Source{};
    std::string Type;
    // HeroAnalytics fills this with the absolute amount, so the direction is found only in
    // ChangeType.
    std::int64_t Value = 0;
};
BOOST_DESCRIBE_STRUCT(TokenChangedEvent, (), (Id, ChangeType, Source, Type, Value))

// ---- heroes

/// What the game data doesn't say, or the player doesn't own yet, is left out.
struct HeroEvent {
    std::optional<std::string> ActiveAbility, Category, Details;
    // Plain integers are sent even for a locked hero, who goes out with level, tier, star and
    // value 0.
    int HeroLevel = 0;
    std::optional<std::string> Id;
    int Tier = 0;
    std::optional<std::string> Type;
    int Star = 0, Value = 0;
    // HeroAnalytics sets this and Context only for an ability upgrade, so other hero events lack
    // both.
    std::optional<int> AbilityLevel;
    std::optional<std::string> Context;
    AnalyticsEventSource Source{};
};
BOOST_DESCRIBE_STRUCT(HeroEvent, (),
                      (ActiveAbility, Category, Details, HeroLevel, Id, Tier, Type, Star, Value, AbilityLevel, Context,
                       Source))

// ---- shop

struct ChestOpenedEvent {
    std::string Id;
    AnalyticsEventSource Source{};
    std::string Type;
};
BOOST_DESCRIBE_STRUCT(ChestOpenedEvent, (), (Id, Source, Type))

struct MerchantShopVisitedEvent {};
// A record without fields is described too, as LogEvent takes described records; it contributes no
// parameters of its own.
BOOST_DESCRIBE_STRUCT(MerchantShopVisitedEvent, (), ())

enum class OfferPromotionAction { Close, ClickToBuy, Fail, Buy };
DESCRIBE_ENUM(OfferPromotionAction, Close, ClickToBuy, Fail, Buy)

struct OfferPromotionEvent {
    std::string Id;
    // An enum, so it goes out by name, while the two strings around it are sent as they are.
    AnalyticsEventSource Type{};
    std::string Details;
    OfferPromotionAction Action{};
};
BOOST_DESCRIBE_STRUCT(OfferPromotionEvent, (), (Id, Type, Details, Action))

// ---- playing

struct TutorialStepEvent {
    int Id = 0;
    std::string Description, Version;
    std::optional<std::string> Category;
};
BOOST_DESCRIBE_STRUCT(TutorialStepEvent, (), (Id, Description, Version, Category))

struct AutoPlayToggleEvent {
    std::string LevelId, LevelType;
    bool Value = false;
};
BOOST_DESCRIBE_STRUCT(AutoPlayToggleEvent, (), (LevelId, LevelType, Value))

struct LevelStateEvent {
    std::string LevelType, LevelId, ZoneId;
    std::optional<bool> QuickPlay;
    bool AutoEnabled = false;
    std::string TeamInfo;
    // The capital C matters for the wire name, which becomes "level_out_come".
    LevelStateEventOutCome LevelOutCome{};
    // 0 is sent as a number, whereas an empty value leaves the parameter out.
    std::optional<int> HeroSurvived;
    int CombatSpeed = 0;
};
BOOST_DESCRIBE_STRUCT(LevelStateEvent, (),
                      (LevelType, LevelId, ZoneId, QuickPlay, AutoEnabled, TeamInfo, LevelOutCome, HeroSurvived,
                       CombatSpeed))

struct PlayerStateChangedEvent {
    int Id = 0; // the new level
    AnalyticsEventSource Details{};
};
BOOST_DESCRIBE_STRUCT(PlayerStateChangedEvent, (), (Id, Details))

struct StoryDialogEvent {
    std::string Id;
    DungeonStoryDialogBehaviourAnalyticsDescription Details{};
};
BOOST_DESCRIBE_STRUCT(StoryDialogEvent, (), (Id, Details))

// ---- the app

struct SessionEvent {};
// Sent under explicit names, because one type serves both the start and the end of a session.
BOOST_DESCRIBE_STRUCT(SessionEvent, (), ())

struct UiActionEvent {};
BOOST_DESCRIBE_STRUCT(UiActionEvent, (), ())

} // namespace Korvane::Client
