#include "client/foundation/screens/UiId.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "tests/client/ScreensTest.h"

namespace Korvane::Client {

/// A profile service with scripted results.
struct FakeProfileService : IPlayerProfileService {
    std::string asked;
    const Completion<bool> answer; // whether it is accepted
    std::exception_ptr failure;    // of the refresh

    Task<bool> SelectName(std::string name) override {
        asked += name + " ";
        return answer.task();
    }
    Task<> UpdatePlayerProfileAsync() override {
        const Completion<> updated;
        failure ? updated.Fail(failure) : updated.Set();
        return updated.task();
    }

    PlayerProfileModel& Model() override { throw NotSupportedException(); }
    const Client::Leveling& Leveling() const override { throw NotSupportedException(); }
    Task<> InitializeAsync(IResourceFacade&, std::shared_ptr<const PlayerLevelingConfig>) override {
        throw NotSupportedException();
    }
    Task<bool> TryLevelUp() override { throw NotSupportedException(); }
    bool OwnsBattlePass() const override { throw NotSupportedException(); }
    DateTime LocalTime() const override { throw NotSupportedException(); }
    DateTime EndOfDay() const override { throw NotSupportedException(); }
};

TEST_F(ScreensTest, RejectedNameShowsAMessage) {
    FakeProfileService profile;
    container.BindInstance<IPlayerProfileService>(profile);
    ui().CreateAndShow(UiId::SpinnerOverlay);
    ui().CreateAndShow(UiId::PlayerNameChange);
    Wait(0.6);
    Tap("Confirm"); // there is no name yet
    EXPECT_EQ(profile.asked, "");
    Tap("TextField");
    Type("Troll");
    Picture("name");
    Tap("Confirm");
    Tap("Confirm"); // the first request still runs
    profile.answer.Set(false);
    Wait(0.6);
    See("That name is not allowed!");
    EXPECT_FALSE(Sees("Confirm"));
    Tap("OK");
    Wait(0.6);

    EXPECT_EQ(profile.asked, "Troll ");
}

TEST_F(ScreensTest, NameDialogStaysOpenUntilTheProfileIsRefreshed) {
    FakeProfileService profile;
    container.BindInstance<IPlayerProfileService>(profile);
    ui().CreateAndShow(UiId::SpinnerOverlay);
    ui().CreateAndShow(UiId::PlayerNameChange);
    Wait(0.6);
    Tap("TextField");
    Type("Ann");
    profile.answer.Set(true);
    profile.failure = std::make_exception_ptr(ServerException("no profile"));
    Tap("Confirm");
    Wait(0.2);
    EXPECT_THAT(failures.Take(), testing::ElementsAre(testing::HasSubstr("no profile")));
    profile.failure = {};
    Tap("Confirm");
    Wait(0.6);
    EXPECT_FALSE(Sees("Confirm"));
    EXPECT_EQ(profile.asked, "Ann Ann ");
}

} // namespace Korvane::Client
