#pragma once
#include "client/store/gifts/ShopDailyGiftProductView.h"

namespace Korvane::Client {

class ITimekeeperAdapter;

struct IShopDailyGiftCategoryView {
    virtual ~IShopDailyGiftCategoryView() = default;
    virtual void SetAllCollectedLabel(bool enabled) = 0;
    virtual void SetTime(const std::string& time) = 0;
    virtual ShopDailyGiftProductView& AddProduct(const Model::DailyGift& gift, int index) = 0;
};

/// Keeps the row of gifts current. It asks for their states at the start, after a claim, at midnight, and every
/// second while no gift is counting down.
class ShopDailyGiftCategoryPresenter : public std::enable_shared_from_this<ShopDailyGiftCategoryPresenter> {
public:
    static constexpr float RefreshTimeThreshold = 1; // seconds between two updates of the countdowns

    ShopDailyGiftCategoryPresenter(IDailyGiftService& dailyGiftService,
                                   const IPlayerProfileService& playerProfileService, ITimekeeperAdapter& timekeeper)
        : _dailyGiftService(dailyGiftService), _playerProfileService(playerProfileService), _timekeeper(timekeeper) {}

    void Initialize(Ref<IShopDailyGiftCategoryView> view);
    void OnUpdateTick();

private:
    void StartDay();
    void AddItems();
    /// Does nothing while a request runs, or for a while after one has failed.
    Task<> UpdateItems();
    /// The tiles are created with the day's first answer.
    Task<> ReadStates();
    void RefreshTimer() const;

    IDailyGiftService& _dailyGiftService;
    const IPlayerProfileService& _playerProfileService;
    ITimekeeperAdapter& _timekeeper;
    Ref<IShopDailyGiftCategoryView> _view;
    std::vector<Ref<ShopDailyGiftProductView>> _itemViews; // by gift index
    DateTime _resetTime;
    std::optional<DateTime> _nextGiftUnlockTime;
    float _time = 0;
    bool _isReadingStates = false;
};

} // namespace Korvane::Client
