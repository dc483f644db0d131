/*
 * A scene component that implements the view interface, so that the presenter can drive the
 * controls without knowing them. Construct must hand over the presenter before Started runs, which
 * uses it unchecked.
 */
#pragma once
#include "client/map/auto_battle/AutoBattleButtonPresenter.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// The auto battle button of the dungeon info dialog.
class AutoBattleButtonView : public Component, public IAutoBattleButtonView {
public:
    void Construct(std::shared_ptr<AutoBattleButtonPresenter> presenter) { _presenter = std::move(presenter); }
    void SetButtonEnabled(bool value) override;
    void SetBattlesMaxedOut(bool hasMaxedOutResets) override;
    // Lists the references to scene objects only; the presenter is left out because it arrives
    // through Construct.
    BOOST_DESCRIBE_CLASS(AutoBattleButtonView, (Component), (), (),
                         (_button, _maxedOutContent, _normalContent, _disabledOverlay))

private:
    void Started() override;

    Ref<Button> _button;
    Ref<SceneObject> _maxedOutContent, _normalContent, _disabledOverlay;
    std::shared_ptr<AutoBattleButtonPresenter> _presenter;
};

} // namespace Korvane::Client
