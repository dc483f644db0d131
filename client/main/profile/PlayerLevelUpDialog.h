/*
 * Declares a dialog that takes no state from its opener and reads the level and rewards from the
 * profile service instead. Construct must run before InitializeInternal, which uses both services.
 */
#pragma once
#include "client/foundation/objects/SceneObjectExtensions.h"
#include "client/foundation/screens/UiBase.h"
#include "client/widgets/resources/RewardView.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class IAnalyticsAdapter;
class IPlayerProfileService;

/// Celebrates the level that the player has just reached, with its rewards.
class PlayerLevelUpDialog : public UiBase {
public:
    void Construct(IPlayerProfileService& profile, IAnalyticsAdapter& analytics) {
        _profile = &profile, _analyticsAdapter = &analytics;
    }
    // Names the widget fields only; the services come through Construct.
    BOOST_DESCRIBE_CLASS(PlayerLevelUpDialog, (UiBase), (), (), (_energyText, _levelText, _rewardViews, _closeButton))

private:
    void InitializeInternal() override;
    Routine PopRewards();

    // Both services are borrowed and must outlive the dialog.
    IPlayerProfileService* _profile = nullptr;
    IAnalyticsAdapter* _analyticsAdapter = nullptr;
    Ref<Label> _energyText, _levelText;
    SelfMultiplyingList<RewardView> _rewardViews;
    Ref<Button> _closeButton;
};

} // namespace Korvane::Client
