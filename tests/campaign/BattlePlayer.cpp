#include "tests/campaign/BattlePlayer.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/scene/CombatSceneBase.h"
#include "tests/client/HandPlayer.h"
#include "tests/strategy/CardPlay.h"

namespace Korvane::Client {
using Combat::CombatantState, Combat::CombatState;

struct StateAccess : CombatSceneBase {
    static CombatState& Get() { return (*World::Get().Find<CombatSceneBase>().*&StateAccess::state)(); }
};

static void TapFighter(App& app, const CombatantState& fighter) {
    const auto& presentation = GetPresentation(fighter);
    const vec3 chest = (presentation.Transform().WorldPosition() + presentation.GetHeadAnchor().WorldPosition()) / 2.f;
    app.TapAt(Camera::Main()->WorldToScreen(chest));
}

static void MakeMove(App& app, const HandPlayer& hand) {
    const auto move = Combat::Hybrid::ChooseMove(StateAccess::Get(), [&](auto card) { return hand.IsLocked(card); });
    if (move.worth == 0) return app.Tap("SkipButton");
    if (move.place) return hand.DragCard(move.card, *move.place);
    if (move.target) TapFighter(app, *move.target);
    hand.TapCard(move.card);
}

bool PlayBattle(const Navigator& navigator) {
    const HandPlayer hand{navigator.app};
    for (int moves = 0;; ++moves) {
        navigator.Await("the hand takes input", [] { return HandPlayer::CanAct() || HandPlayer::IsOver(); }, 120);
        if (HandPlayer::IsOver()) break;
        if (moves == 500) throw std::runtime_error("The battle does not end.");
        if (moves == 0) {
            navigator.Await("the controls are free", [] { return App::Topmost() == UiId::CombatHybrid; });
            for (int taps = 0; taps < 2 && !navigator.Find("Speed/4X"); ++taps) navigator.Tap("Speed");
        }
        MakeMove(navigator.app, hand);
    }
    const bool isWon = App::IsOpen(UiId::VictoryScreen);
    navigator.app.Wait(2.6);
    navigator.Tap("Continue");
    return isWon;
}

} // namespace Korvane::Client
