#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/store/battlepass/dialog/BattlePassDialogPresenter.h"
#include "client/store/battlepass/tiers/BattlePassListItemView.h"
#include "engine/ui/controls/ScrollView.h"

namespace Common {
class ISignalBusAdapter;
} // namespace Common

namespace Korvane::Client {

/// `UiId::BattlePass`: the month's road. Night turns to sunrise as it is scrolled.
class BattlePassDialogView : public UiBase, public IBattlePassDialogView {
public:
    void Construct(std::shared_ptr<BattlePassDialogPresenter> presenter,
                   const BattlePassListItemViewFactory& listItemViewFactory, ISignalBusAdapter& signalBusAdapter);
    /// Call it after the dialog is created and before it is shown.
    void Initialize(const std::string& originLocation);
    /// Fires `BattlePassClosedSignal`.
    void Terminate() override;

    void SetTitle(const std::string& seasonName) override { _seasonTitleText->text = seasonName; }
    void SetRemainingTime(const std::string& time) override { _remainingTime->text = time; }
    void SetTiers(const std::vector<BattlePassListItemData>& tiers) override;
    void ScrollTo(int index) override;
    void SetActivateButtonActive(bool active) override { _activateButton->object().SetActive(active); }
    void SetActivateButtonInteractive(bool isInteractive) override { _activateButton->SetEnabled(isInteractive); }
    void CloseDialog() override { Close(); }
    BOOST_DESCRIBE_CLASS(BattlePassDialogView, (UiBase), (), (),
                         (_closeButton, _homeButton, _activateButton, _seasonTitleText, _remainingTime, _contentRect,
                          _viewPort, _sunrise, _sun, _sunRiseHeight))

private:
    void Updated() override;

    std::shared_ptr<BattlePassDialogPresenter> _presenter;
    const BattlePassListItemViewFactory* _listItemViewFactory = nullptr;
    ISignalBusAdapter* _signalBusAdapter = nullptr;
    Ref<Button> _closeButton, _homeButton, _activateButton;
    Ref<Label> _seasonTitleText, _remainingTime;
    Ref<SceneObject> _contentRect, _sunrise, _sun;
    Ref<ScrollView> _viewPort;
    float _sunRiseHeight = 0;
    std::vector<Ref<BattlePassListItemView>> _listItems;
};

} // namespace Korvane::Client
