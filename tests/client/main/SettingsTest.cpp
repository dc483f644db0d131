#include "client/main/goodbye/GoodbyeMessage.h"
#include "client/main/gates/FeatureGateService.h"
#include "client/main/settings/SettingsDialogPresenter.h"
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

TEST_F(Settings, VolumeChangesAreApplied) {
    App app(data, gateway);
    app.EnterHub();
    using Audio = SettingsDialogPresenter::AudioSettingsType;
    auto& presenter = ServiceLocator<SettingsDialogPresenter>::Service();
    StrictMock<SettingsView> view;
    EXPECT_CALL(view, InitSoundSettings(1, 1)); // full on a new device
    EXPECT_CALL(view, SetPlayerId(Not("")));
    presenter.Initialize(view);
    view.ClickedAudio(Audio::Sfx, 0);

    view.OnDialogInteractableChanged(true);
    view.ClickedAudio(Audio::Sfx, 0.5f); // as loud or silent as before: its switch stays
    EXPECT_CALL(view, UpdateSfxElements(0));
    view.ClickedAudio(Audio::Sfx, 0);
    EXPECT_CALL(view, UpdateSfxElements(0.25f));
    view.ClickedAudio(Audio::Sfx, 0.25f);
    EXPECT_EQ(Engine::Preferences::Number("SfxVol", 1), 0.25f);
    EXPECT_EQ(Engine::SoundEngine::Get().Parameter("SfxVol"), 0.25f);
}

TEST_F(Settings, ButtonsWorkOnlyWhileTheDialogIsInteractable) {
    App app(data, gateway);
    app.EnterHub();
    auto& presenter = ServiceLocator<SettingsDialogPresenter>::Service();
    StrictMock<SettingsView> view;
    EXPECT_CALL(view, InitSoundSettings(1, 1)); // full on a new device
    EXPECT_CALL(view, SetPlayerId(Not("")));
    presenter.Initialize(view);
    view.ClickedEulaButton(); // too early
    view.OnDialogInteractableChanged(true);
    EXPECT_CALL(view, GoToDiscord());
    view.ClickedDiscordButton();
    EXPECT_CALL(view, CloseSettingsDialogAnimation());
    view.OnCloseSettingsDialog();
    view.ClickedSupportButton(); // it closes already
}

TEST_F(Settings, GoodbyeMessageShowsOnceWhenItsGateIsUnlocked) {
    App app(data, gateway);
    app.EnterHub();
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
