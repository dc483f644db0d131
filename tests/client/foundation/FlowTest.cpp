/*
 * Plays a small two-scene game from start to finish and checks which screens, dialogs and scenes
 * remain. The fixture registers the component types, writes a root screen and two scenes as JSON,
 * then loads Meadow. Tapping the root screen's button opens a question whose answer closes it and
 * may load Harbour with a context, from which the scene's component greets the captain. Two
 * further tests cover a scene that pulls in another one and a failed connection. Delays and slides
 * take game time, so each check follows a wait long enough for them.
 */
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/UiId.h"
#include "engine/assets/Types.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "tests/client/ScreensTest.h"

namespace Korvane::Client {

struct VoyageContext : SceneContext {
    std::string Captain;
};

/// A scene that greets the captain named in its context.
class Island : public SceneBaseOf<VoyageContext> {
public:
    void Construct(IUiService& uiService) { _uiService = &uiService; }
    Routine Initialize(std::shared_ptr<VoyageContext> voyage) override {
        // The root screen outlives a scene change, so a later scene finds it already there and
        // must not create a second one.
        if (!_uiService->GetById(UiId::DefaultUi)) _uiService->CreateAndShow(UiId::DefaultUi);
        co_await Seconds{0.5};
        // A scene loaded without a context, as Meadow is, gets no greeting.
        if (voyage)
            _uiService->CreateAndShow(UiId::MessageDialog,
                                      MessageDialogState{.Message = "Welcome ashore, " + voyage->Captain + "!"});
    }
    BOOST_DESCRIBE_CLASS(Island, (SceneBaseOf<VoyageContext>), (), (), ())

private:
    IUiService* _uiService = nullptr;
};

class IslandScreen : public UiBase {
public:
    void Construct(ISceneService& sceneService) { _sceneService = &sceneService; }
    BOOST_DESCRIBE_CLASS(IslandScreen, (UiBase), (), (), (_sail))

private:
    void InitializeInternal() override {
        Listen(_sail->Clicked, [this] { Ask(); });
    }
    void Ask() {
        // Builds one handler per button, with the choice copied into it. Both close the question
        // first; answer(true) then sails, while answer(false) does nothing more.
        const auto answer = [this](bool sails) {
            return Callback(*this, [this, sails] {
                uiService().CloseCurrent();
                if (sails) Sail();
            });
        };
        uiService().CreateAndShow(
            UiId::GenericDialog,
            GenericDialogUiState{.HeaderText = "The wind is fair. Shall we sail to the harbour?",
                                 .ButtonsData = {{"Sail", answer(true)}, {"Stay", answer(false)}}});
    }
    void Sail() {
        const auto voyage = std::make_shared<VoyageContext>();
        voyage->Captain = "Ann";
        _sceneService->LoadScene("Harbour", voyage);
    }
    ISceneService* _sceneService = nullptr;
    // Bound by the "_sail" entry in the screen's JSON, which names the child "Away"; no code here
    // assigns it, so the two names must stay in step.
    Ref<Button> _sail;
};

/// A small game of two scenes, with a root screen from a bundle and the packaged dialogs.
struct Flow : ScreensTest {
    Flow() {
        // Both types have to be known before the scene loads, because the JSON refers to them by
        // name.
        ComponentTypes::Add<Island>();
        ComponentTypes::Add<IslandScreen>();
        Write("bundles/ui_defaultui/DefaultUi", R"({ "anchor": "fill", "IslandScreen": { "_sail": "Away" },
            "UiBlueprintComponent": { "Blueprint": { "Id": "DefaultUi", "Type": "Screen", "IsRoot": true } },
            "children": [
              { "use": "parts/Title", "text": "Two islands", "anchor": "top", "position": [0, -40] },
              { "name": "Away", "use": "parts/Button", "text": "Set sail", "anchor": "bottom right", "position": [-50, 50] } ] })");
        for (const auto* scene : {"scenes/Meadow", "scenes/Harbour"})
            Write(scene, R"({ "Island": {}, "children": [ { "use": "parts/PreviewStage" } ] })");
        scenes().LoadScene("Meadow");
        // Outlasts the half-second delay in Island::Initialize, so its coroutine has finished
        // before a test begins.
        Wait(0.6);
    }
    ISceneService& scenes() { return container.Get<ISceneService>(); }
};

TEST_F(Flow, RootScreenSurvivesDialogsAndASceneChange) {
    Picture("flow-1-root");
    Tap("Set sail");
    // Short enough to catch the dialog while it is still sliding in; the longer wait below lets it
    // settle.
    Wait(0.03);
    Picture("flow-2-question-slides-in");
    Wait(0.5);
    Picture("flow-3-question");
    Tap("Stay");
    Wait(0.5);
    EXPECT_FALSE(Sees("Stay"));

    Tap("Set sail");
    Wait(0.6);
    Tap("Sail");
    // Covers the closing dialog, the scene load, the half-second delay and the greeting's own
    // appearance.
    Wait(1.5);
    See("Welcome ashore, Ann!");
    Picture("flow-4-other-scene");
    EXPECT_TRUE(scenes().IsSceneLoaded("Harbour"));
    EXPECT_FALSE(scenes().IsSceneLoaded("Meadow"));

    // The first Escape closes the greeting. The second finds only the root screen, which is marked
    // IsRoot and has to remain.
    for (int i = 0; i < 2; ++i) { // the root stays
        Press(Key::Escape);
        Wait(0.5);
        EXPECT_FALSE(Sees("Welcome ashore, Ann!"));
        See("Set sail");
    }
}

TEST_F(Flow, SceneBringsASecondOneWithoutItsCameras) {
    Write("scenes/Beach",
          R"({ "LoadAnotherScene": { "_loadOnAwake": true, "_removeCamerasInScene": true, "_sceneName": "Sky" } })");
    Write("scenes/Sky", R"({ "children": [
        { "name": "Eye", "Camera": {} }, { "name": "Spare", "Camera": {}, "DisableCameraOnSceneLoad": {} } ] })");
    scenes().LoadScene("Beach");
    Wait(0.5);
    ASSERT_TRUE(scenes().IsSceneLoaded("Beach") && scenes().IsSceneLoaded("Sky"));
    // Sky was loaded last, by Beach's component, and has become the active scene while Beach stays
    // loaded.
    auto& sky = world.ActiveScene();
    EXPECT_EQ(sky.name, "Sky");
    // The two cameras are silenced differently: Eye keeps its object and loses only the enabled
    // camera, while Spare's whole object is switched off by its own component.
    EXPECT_FALSE(sky.Find("Eye")->Get<Camera>()->enabled());
    EXPECT_FALSE(sky.Find("Spare")->active());
}

TEST_F(Flow, BackKeyCannotCloseTheConnectionError) {
    Gateway::ErrorHandlingHttpClient gateway("http://127.0.0.1:1/", signals); // nobody listens there
    // The request runs on a worker so that the main thread can go on producing frames and show the
    // error meanwhile.
    const auto request = RunOnWorker([&] { gateway.Get<int>("player"); });
    Wait(1);
    // The failure reaches the caller as an exception as well as the player as a dialog.
    EXPECT_THROW(request.Result(), Exception);
    Press(Key::Escape);
    Wait(0.5);
    See("Connection lost"); // nothing closes it
    Picture("flow-5-connection-lost");
}

} // namespace Korvane::Client
