#pragma once
#include "client/store/battlepass/hud/BattlePassMainButtonPresenter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {
using namespace Engine;

/// The tier, the progress and the time left, on the main screen's pass button.
class BattlePassMainButtonView : public Component, public IBattlePassMainButtonView {
public:
    void Construct(std::shared_ptr<BattlePassMainButtonPresenter> presenter) { _presenter = std::move(presenter); }

    void ShowLocked() override { SetLook(Look::Locked, false); }
    void ShowTier(const BattlePassListItemData& tier) override;
    void ShowCompleted() override { SetLook(Look::Completed, false); }
    void SetRemainingTimer(const std::string& time) override { _timeLeft->text = time; }
    BOOST_DESCRIBE_CLASS(BattlePassMainButtonView, (Component), (), (),
                         (_title, _timeLeft, _progressionText, _currentTier, _progressionSlider, _background,
                          _disabledOverlay, _highlightDecoration, _completedText, _titleStrikethrough, _details,
                          _featureGateCover, _hideOnCompletion, _seasonCompletedTitleColor, _canClaimBackgroundSprite,
                          _canNotClaimBackgroundSprite))

private:
    enum class Look { Locked, InProgress, Completed };

    void Started() override { _presenter->Initialize(*this); }
    void Updated() override;
    void SetLook(Look look, bool canClaim);

    std::shared_ptr<BattlePassMainButtonPresenter> _presenter;
    Ref<Label> _title, _timeLeft, _progressionText, _currentTier;
    Ref<Slider> _progressionSlider;
    Ref<Image> _background;
    Ref<SceneObject> _disabledOverlay, _highlightDecoration, _completedText, _titleStrikethrough;
    Ref<SceneObject> _details, _featureGateCover; // the details are hidden without a pass, and while the cover is shown
    std::vector<Ref<SceneObject>> _hideOnCompletion;
    Color _seasonCompletedTitleColor;
    std::shared_ptr<const Sprite> _canClaimBackgroundSprite, _canNotClaimBackgroundSprite;
};

} // namespace Korvane::Client
