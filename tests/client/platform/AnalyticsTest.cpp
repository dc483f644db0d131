#include "client/combat/hud/classic/AutoPlayToggleEvent.h"
#include "client/foundation/device/DeviceServices.h"
#include "client/map/story/StoryDialogEvent.h"
#include "client/platform/analytics/AnalyticsAdapter.h"
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "client/platform/analytics/SessionAnalytics.h"
#include "client/services/analytics/HeroEvents.h"
#include "client/services/analytics/LevelStateAnalytics.h"
#include "client/services/analytics/PlayerProfileEventFactory.h"
#include "client/services/analytics/ResourceEvents.h"
#include "client/services/tutorial/TutorialStepEvent.h"
#include "client/start/AppStartEvent.h"
#include "client/store/analytics/ShopAnalytics.h"
#include "common/container/Container.h"
#include "tests/engine/WorldTest.h"
#include <thread>

namespace Korvane::Client {
using namespace testing;

/// Records events, and throws on request.
struct RecordingSink : IAnalyticsController {
    bool fails = false;
    std::vector<std::pair<std::string, AnalyticsParameters>> events;
    void LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) override {
        events.emplace_back(eventName, eventParams);
        if (fails) throw InvalidOperationException("The sink failed.");
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& [name, parameters] : events) names.push_back(name);
        return names;
    }
};

/// Has a parameter that clashes with a profile parameter.
struct ClashingEvent {
    int PlayerLevel = 1;
};
BOOST_DESCRIBE_STRUCT(ClashingEvent, (), (PlayerLevel))

struct AnalyticsTest : Engine::WorldTest {
    Container container;
    MetricsProvider metrics;
    SystemInfoAdapter system;
    const PlayerProfileEventFactory profiles{metrics, system};
    const std::shared_ptr<RecordingSink> first = std::make_shared<RecordingSink>(),
                                         second = std::make_shared<RecordingSink>();
    AnalyticsEventScheduler scheduler{{first, second}};
    AnalyticsAdapter adapter{scheduler, profiles};
    IAnalyticsAdapter& analytics = adapter;
    const Subscription ticking = world.Ticked.Subscribe([this] { scheduler.Tick(); });

    AnalyticsTest() { container.SetAsGlobal(); }

    /// The wire names of an event's own parameters.
    template <class T> static std::string ParameterNames(const T& event) {
        std::string names;
        for (const auto& [name, value] : EventPropertiesConverter::Convert(event))
            names += (names.empty() ? "" : " ") + name;
        return names;
    }
};

TEST_F(AnalyticsTest, SendsOneEventPerFrameAndAFailingSinkEndsIt) {
    analytics.LogEvent(AppStartEvent{.LoginAttempt = 2});
    std::thread([&] { analytics.LogEvent("SessionStarted", SessionEvent()); }).join();
    analytics.LogEvent("HeroAscensionUpgrade", HeroEvent());
    Frames(1);
    EXPECT_THAT(second->Names(), ElementsAre("app_start"));
    first->fails = true;
    Frames(1);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("The sink failed.")));
    first->fails = false;
    Frames(2);
    EXPECT_THAT(first->Names(), ElementsAre("app_start", "hero_ascension_upgrade", "session_started"));
    EXPECT_THAT(second->Names(), ElementsAre("app_start", "session_started"));
}

TEST_F(AnalyticsTest, AddsProfileParametersToEachEvent) {
    analytics.LogEvent(ClashingEvent()); // dropped without an exception
    analytics.LogEvent(PlayerStateChangedEvent{.Id = 7, .Details = AnalyticsEventSource::PlayerLevelUp});
    Frames(1);
    ASSERT_THAT(second->Names(), ElementsAre("player_state_changed"));

    std::string names;
    for (const auto& [name, value] : second->events[0].second) names += name + " ";
    EXPECT_EQ(names, "id details hero_at_max_rank player_level total_hero total_collective_power energy hc sc xp "
                     "memory_info fps has_battle_pass stars_collected "); // nobody has signed in yet
    EXPECT_EQ(second->events[0].second.at("details"), AnalyticsValue("PlayerLevelUp"));
}

TEST_F(AnalyticsTest, EventsHaveTheirWireParameterNames) {
    const HeroEvent hero{
        .ActiveAbility = "", .Category = "", .Details = "", .Id = "", .Type = "", .AbilityLevel = 1, .Context = ""};
    EXPECT_EQ(ParameterNames(hero),
              "active_ability category details hero_level id tier type star value ability_level context "
              "source");
    EXPECT_EQ(ParameterNames(HeroEvent()), "hero_level tier star value source");
    EXPECT_EQ(ParameterNames(AppStartEvent()), "login_attempt login_time_taken");
    EXPECT_EQ(ParameterNames(CurrencyChangedEvent()), "category change_type type value source");
    EXPECT_EQ(ParameterNames(ItemChangedEvent()), "category change_type value type source id");
    EXPECT_EQ(ParameterNames(TokenChangedEvent()), "id change_type source type value");
    EXPECT_EQ(ParameterNames(ChestOpenedEvent()), "id source type");
    EXPECT_EQ(ParameterNames(OfferPromotionEvent()), "id type details action");
    EXPECT_EQ(ParameterNames(TutorialStepEvent{.Category = ""}), "id description version category");
    EXPECT_EQ(ParameterNames(AutoPlayToggleEvent()), "level_id level_type value");
    EXPECT_EQ(
        ParameterNames(LevelStateEvent{.QuickPlay = true, .HeroSurvived = 0}),
        "level_type level_id zone_id quick_play auto_enabled team_info level_out_come hero_survived combat_speed");
    EXPECT_EQ(ParameterNames(StoryDialogEvent()), "id details");
}

} // namespace Korvane::Client
