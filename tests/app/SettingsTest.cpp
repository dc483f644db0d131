#include "client/foundation/dialogs/GoodbyeMessage.h"
#include "client/foundation/gates/FeatureGateService.h"
#include "client/foundation/settings/SettingsDialogPresenter.h"
#include "common/container/ServiceLocator.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Preferences.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

using namespace testing;

struct SettingsView : ISettingsDialogView {
    MOCK_METHOD(void, GoToDiscord, (), (override));
    MOCK_METHOD(void, GoToYoutube, (), (override));
    MOCK_METHOD(void, GoToFacebook, (), (override));
    MOCK_METHOD(void, ShowPage, (SettingsPageType), (override));
    MOCK_METHOD(void, CloseSettingsDialogAnimation, (), (override));
    MOCK_METHOD(void, GoToOss, (), (override));
    MOCK_METHOD(void, GoToEula, (), (override));
    MOCK_METHOD(void, GoToSupport, (), (override));
    MOCK_METHOD(void, SetPlayerId, (const std::string&), (override));
    MOCK_METHOD(void, InitSoundSettings, (float, float), (override));
    MOCK_METHOD(void, UpdateSfxElements, (float), (override));
    MOCK_METHOD(void, UpdateMusicElements, (float), (override));
};

using Settings = Installation;

TEST_F(Settings, KeepVolumesAndFollowLinksOnceTheDialogIsReady) {
    App app(data, gateway);
    app.EnterHall();
    using Audio = SettingsDialogPresenter::AudioSettingsType;
    auto& presenter = ServiceLocator<SettingsDialogPresenter>::Service();
    StrictMock<SettingsView> view;
    EXPECT_CALL(view, InitSoundSettings(1, 1)); // full on a new device
    EXPECT_CALL(view, SetPlayerId(Not("")));
    presenter.Initialize(view);
    view.ClickedEulaButton(); // too early
    view.ClickedAudio(Audio::Sfx, 0);

    view.OnDialogInteractableChanged(true);
    view.ClickedAudio(Audio::Sfx, 0.5f); // as loud or silent as before: its switch stays
    EXPECT_CALL(view, UpdateSfxElements(0));
    view.ClickedAudio(Audio::Sfx, 0);
    EXPECT_CALL(view, UpdateSfxElements(0.25f));
    view.ClickedAudio(Audio::Sfx, 0.25f);
    EXPECT_EQ(Engine::Preferences::Number("SfxVol", 1), 0.25f);
    EXPECT_EQ(Engine::SoundEngine::Get().Parameter("SfxVol"), 0.25f);
    EXPECT_CALL(view, GoToDiscord());
    view.ClickedDiscordButton();
    EXPECT_CALL(view, CloseSettingsDialogAnimation());
    view.OnCloseSettingsDialog();
    view.ClickedSupportButton(); // it closes already
}

TEST_F(Settings, SayFarewellOnceWhenTheGateIsOpen) {
    App app(data, gateway);
    app.EnterHall();
    auto& farewell = ServiceLocator<GoodbyeMessageLoader>::Service();
    EXPECT_FALSE(farewell.TryShow());
    ServiceLocator<FeatureGateService>::Service().Get("GoodbyeMessage")->State.Set(FeatureGateState::Unlocked);
    EXPECT_TRUE(farewell.TryShow());
    app.Wait(0.6);
    app.See("Farewell");
    app.Picture("farewell");
    EXPECT_FALSE(farewell.TryShow());
}

} // namespace Korvane::Client
