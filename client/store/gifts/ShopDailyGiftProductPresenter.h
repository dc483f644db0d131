#pragma once
#include "client/store/gifts/DailyGiftService.h"
#include "common/events/Event.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {

class LootTableService;
class ShopDailyGiftProductClickedCommand;

struct IShopDailyGiftProductView {
    virtual ~IShopDailyGiftProductView() = default;
    virtual void SetName(const std::string& name) = 0;
    virtual void SetIcon(const std::string& iconAssetPath) = 0;
    virtual void SetAmount(const std::string& amount) = 0;
    virtual void SetState(DailyGiftState state) = 0;
    virtual void SetButtonText(const std::string& text) = 0;
    virtual void SetButtonEnabled(bool enabled) = 0;
};

/// Shows one gift on its tile, and claims it.
class ShopDailyGiftProductPresenter : public std::enable_shared_from_this<ShopDailyGiftProductPresenter> {
public:
    ShopDailyGiftProductPresenter(IResourceFacade& resourceFacade, const IPlayerProfileService& playerProfileService,
                                  ShopDailyGiftProductClickedCommand& clickedCommand,
                                  const LootTableService& lootTableService)
        : _resourceFacade(resourceFacade), _playerProfileService(playerProfileService), _clickedCommand(clickedCommand),
          _lootTableService(lootTableService) {}

    /// After a tap the button stays off until the next `RefreshView`, whether or not this is raised.
    Common::Event<> Claimed;

    void Initialize(Engine::Ref<IShopDailyGiftProductView> view, const Model::DailyGift& gift, int index);
    /// `unlockTime` is what a pending gift counts down to.
    void RefreshView(DailyGiftState state, std::optional<DateTime> unlockTime);
    void RefreshButtonText() const { _view->SetButtonText(GetButtonText()); }
    /// Does nothing unless the gift is collectable.
    Task<> OnClicked();

private:
    std::string GetButtonText() const;

    IResourceFacade& _resourceFacade;
    const IPlayerProfileService& _playerProfileService;
    ShopDailyGiftProductClickedCommand& _clickedCommand;
    const LootTableService& _lootTableService;
    Engine::Ref<IShopDailyGiftProductView> _view;
    int _index = 0;
    bool _isChest = false, _isClaiming = false, _acceptsTap = false;
    DailyGiftState _currentState = DailyGiftState::Default;
    std::optional<DateTime> _countdownTarget;
};

} // namespace Korvane::Client
