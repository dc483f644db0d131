#pragma once
#include "client/tutorial/FtueBehaviour.h"

/// Tutorial behaviours that show scripted products and rewards on the real screens. They change no balance.
namespace Korvane::Client {
class IUiService;

/// A product that only the tutorial has. The store does not sell it.
struct FtueProduct : IProduct {
    explicit FtueProduct(const FtueShopProduct& record);
};

/// Opens the shop at its chests, with the scripted products. A shop that is open keeps its own.
class FtueForceGoToShopBehaviour : public FtueAsyncBehaviourBase {
public:
    explicit FtueForceGoToShopBehaviour(IUiService& uiService)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::ForceGoToShop}), _uiService(uiService) {}

private:
    Task<> ExecuteAsync() override;

    IUiService& _uiService;
};

class FtueShowShopConfirmationDialogBehaviour : public FtueBehaviourBase {
public:
    explicit FtueShowShopConfirmationDialogBehaviour(IUiService& uiService)
        : FtueBehaviourBase({FtueStepBehaviourType::ShowShopConfirmationDialog}), _uiService(uiService) {}

private:
    void OnExecute() override;

    IUiService& _uiService;
};

class FtueShowRewardsScreenBehaviour : public FtueBehaviourBase {
public:
    explicit FtueShowRewardsScreenBehaviour(IUiService& uiService)
        : FtueBehaviourBase({FtueStepBehaviourType::ShowRewardsScreen}), _uiService(uiService) {}

private:
    void OnExecute() override;

    IUiService& _uiService;
};

} // namespace Korvane::Client
