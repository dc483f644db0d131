/*
 * Declares the interfaces through which the game's services report what happened, along with the
 * enums those reports use. Callers pass models and plain values and need not know the event
 * records, which the implementations build and hand to IAnalyticsAdapter. The enums are described,
 * so they reach the backends by name.
 */
#pragma once
#include "common/json/Describe.h"
#include "common/numbers/Guid.h"
#include <optional>

/// What the game's services report to analytics.
namespace Korvane::Client {
using namespace Common;

// Forward declarations are enough here, as the interfaces take the models only by reference.
class CharacterModel;
class ResourceModel;

/// What a change of the player's balances came from.
enum class AnalyticsEventSource {
    // Must stay first to keep the value 0, which event records get from Source{}.
    None,
    GachaShop,
    HeroUnlocking,
    MerchantShop,
    ScMysteryBox,
    HcMysteryBox,
    AbilityUpgrade,
    LevelComplete,
    HeroLevelUp,
    PlayerLevelUp,
    HeroRankUpgrade,
    HeroAscend,
    Shop,
    OfferPromotion,
    QuickLoot,
    DailyMegaQuest,
    DailyQuest,
    ResetDailyLimit,
    BattlePass,
    DailyGift
};
// An enumerator added above must be added here as well, since descriptions are built from this
// list alone.
DESCRIBE_ENUM(AnalyticsEventSource, None, GachaShop, HeroUnlocking, MerchantShop, ScMysteryBox, HcMysteryBox,
              AbilityUpgrade, LevelComplete, HeroLevelUp, PlayerLevelUp, HeroRankUpgrade, HeroAscend, Shop,
              OfferPromotion, QuickLoot, DailyMegaQuest, DailyQuest, ResetDailyLimit, BattlePass, DailyGift)

enum class ResourceChangeType { Gained, Spent };
// Carries the direction of a change, so that a token amount can be reported without a sign.
DESCRIBE_ENUM(ResourceChangeType, Gained, Spent)

/// What a change was for.
enum class CurrencyChangedCategory { None, HeroUpgrade };
DESCRIBE_ENUM(CurrencyChangedCategory, None, HeroUpgrade)

enum class LevelStateEventOutCome { None, Win, Lose, Forfeit };
// None is also what a level event holds until an outcome is set.
DESCRIBE_ENUM(LevelStateEventOutCome, None, Win, Lose, Forfeit)

class IHeroAnalytics {
public:
    virtual ~IHeroAnalytics() = default;
    // The ability id must not be empty: HeroAnalytics checks it before it builds the event.
    virtual void LogAbilityUpgrade(const CharacterModel& character, const Guid& abilityId) = 0;
    virtual void LogAscensionUpgrade(const CharacterModel& character) = 0;
    virtual void LogHeroUnlocked(const CharacterModel& character) = 0;
    virtual void LogLevelUpgrade(const CharacterModel& character) = 0;
    virtual void LogRankUpgrade(const CharacterModel& character) = 0;
    // The resource must be a hero token, or HeroAnalytics throws an ArgumentException.
    virtual void LogHeroTokenConsumed(const CharacterModel& character, const ResourceModel& resource,
                                      AnalyticsEventSource source) = 0;
    // HeroAnalytics logs two events for this call, the token change and a hero event, but only the
    // token change when tokens are consumed.
    virtual void LogHeroTokenReceived(const CharacterModel& character, const ResourceModel& resource,
                                      AnalyticsEventSource source) = 0;
};

class IResourceAnalytics {
public:
    virtual ~IResourceAnalytics() = default;
    /// The model shows the balance after the change.
    virtual void LogResourceChanged(const ResourceModel& resource, ResourceChangeType changeType,
                                    CurrencyChangedCategory category, AnalyticsEventSource source) = 0;
};

class ILevelStateAnalytics {
public:
    virtual ~ILevelStateAnalytics() = default;
    virtual void LogLevelStarted(bool autoEnabled) = 0;
    // An empty heroesSurvived means that no count is given, which is not the same as 0 survivors.
    virtual void LogLevelFinished(bool autoEnabled, LevelStateEventOutCome outcome,
                                  std::optional<int> heroesSurvived) = 0;
};

class ISessionAnalytics {
public:
    virtual ~ISessionAnalytics() = default;
    // SessionAnalyticsController calls this when the app resumes, and LogSessionEnded on both
    // pause and quit.
    virtual void LogSessionStarted() = 0;
    virtual void LogSessionEnded() = 0;
};

class IUiActionAnalytics {
public:
    virtual ~IUiActionAnalytics() = default;
    virtual void LogSettingsVisited() = 0;
    virtual void LogDiscordButtonClicked() = 0;
    virtual void LogFacebookButtonClicked() = 0;
    virtual void LogYoutubeButtonClicked() = 0;
};

} // namespace Korvane::Client
