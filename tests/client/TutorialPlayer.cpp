#include "tests/client/TutorialPlayer.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/start/Bootstrapper.h"
#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/views/guides/FtueHighlightView.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "tests/client/HandPlayer.h"

namespace Korvane::Client {

static constexpr double ReadingSeconds = 0.7;

static bool IsLoading() { return IsLoadingOverlayOpen(GetService<IUiService>()); }

void TutorialPlayer::PlayUntil(const std::function<bool()>& condition) {
    const double end = app.world.realTime + 600;
    while (!Bootstrapper::IsStarted() || !condition()) {
        if (testing::Test::HasFailure()) return;
        if (app.world.realTime > end) FAIL() << "Stuck at " << app.CurrentStep() << " " << app.CurrentIndex();
        if (!Bootstrapper::IsStarted())
            app.Frame();
        else if (IsLessonReady())
            DoLesson(*std::exchange(_lesson, nullptr));
        else if (!TryActOutsideLessons())
            app.Frame();
    }
}

void TutorialPlayer::PlayToTheEnd() {
    PlayUntil([this] { return app.tutorial().IsFtueDone(); });
}

void TutorialPlayer::PlayToStep(const std::string& id) {
    PlayUntil([&] { return app.CurrentStep() == id; });
}

void TutorialPlayer::PlayToLesson(const std::string& description) {
    PlayUntil([&] { return IsLessonReady() && _lesson->FtueStepBehaviourAnalyticsDescription == description; });
}

Rect TutorialPlayer::Hole() const { return ScreenRectOf(*app.world.Find<FtueHighlightView>()->object().Find("Hole")); }

void TutorialPlayer::TapAt(vec2 pixel) const {
    for (int taps = tapsTwice ? 2 : 1; taps > 0; --taps) {
        app.TapAt(pixel);
        app.Frame();
    }
}

bool TutorialPlayer::IsLessonReady() {
    const auto* current = app.tutorial().GetCurrentStepBehaviour();
    const bool waits =
        app.tutorial().IsCurrentBehaviourRunning() &&
        app.world.Find<FtuePresenter>()->object().Get<Canvas>()->enabled() &&
        (!current->FtueStepBehaviourAnalyticsDescription.empty() || app.IsAt(FtueStepBehaviourType::Dummy));
    if (!waits || current != _lesson) _lessonStart = app.world.realTime;
    _lesson = waits ? current : nullptr;
    return waits && app.world.realTime - _lessonStart > ReadingSeconds;
}

void TutorialPlayer::DoLesson(const FtueStepBehaviour& lesson) {
    using enum FtueStepBehaviourType;
    if (beforeActing) beforeActing(lesson);
    switch (lesson.Type) {
    case Dummy:
        return TapAt(app.TapPoint(app.Sees("Next") ? "Next" : "Open the door"));
    case ShowHighlight:
    case WaitForCardUse:
        return TapAt(Hole().center());
    case WaitForCardMove: {
        const vec2 step(Hole().size.x * 0.45f, 0);
        return app.DragFrom(Hole().center() + step / 2.f, -step);
    }
    default:
        return TapAt(Screen::Get().size() / 2.f);
    }
}

bool TutorialPlayer::TryActOutsideLessons() {
    const HandPlayer hand{app};
    const auto& scenes = GetService<ISceneService>();
    if (App::IsOpen(UiId::InitialLoadingOverlay) && app.Sees("Accept")) return app.AcceptTerms(), app.Wait(0.5), true;
    if (IsLoading()) return false;
    if (app.CurrentStep() == "first_battle" && app.world.Find<FtueHighlightView>()) {
        app.Wait(ReadingSeconds);
        if (IsLoading() || !app.world.Find<FtueHighlightView>()) return true;
        if (beforeActing) beforeActing(*app.tutorial().GetPreviousStepBehaviour());
        return TapAt(Hole().center()), true;
    }
    if (app.CurrentStep() != "dawn" || !scenes.IsSceneLoaded(SceneNames::GetCorrectCombatScene())) return false;
    if (HandPlayer::IsOver()) return hand.LeaveEndScreens(), app.WaitUntil("the battle is left", IsLoading), true;
    if (!HandPlayer::CanAct()) return false;
    return hand.PlayAnyCard(), true;
}

} // namespace Korvane::Client
