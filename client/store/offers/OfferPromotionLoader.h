#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

class BattlePassPurchaseViewLoader;
class IUiService;
class OfferPromotionVerifier;

class OfferPromotionLoader : public Service {
public:
    OfferPromotionLoader(OfferPromotionVerifier& verifier, IUiService& uiService)
        : _verifier(verifier), _uiService(uiService) {}
    /// Opens the promotion at most once in a run, and not over a screen that the player has moved to meanwhile.
    /// Returns whether it did, without waiting for it to close.
    Task<bool> TryShowAsync();

private:
    OfferPromotionVerifier& _verifier;
    IUiService& _uiService;
    bool _hasBeenShown = false;
};

/// The store's part of the main scene's first popup: the promotion, or else at the start of a run the battle pass.
class StorePopups : public Service {
public:
    StorePopups(OfferPromotionLoader& promotion, BattlePassPurchaseViewLoader& battlePass, const IUiService& uiService)
        : _promotion(promotion), _battlePass(battlePass), _uiService(uiService) {}
    Task<> ShowAsync(bool isGameBooting);

    bool IsEnabled = true; // tests of other features switch the popups off

private:
    OfferPromotionLoader& _promotion;
    BattlePassPurchaseViewLoader& _battlePass;
    const IUiService& _uiService;
};

} // namespace Korvane::Client
