#pragma once
#include "common/numbers/DateTime.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"
#include <optional>

namespace Korvane::Client {
using namespace Common;
class IPlayerProfileService;
class IResourceFacade;
class IUiService;
class PurchaseService;
class ResourceModel;
struct PurchaseModel;

struct IResourceRefillDialogView {
    virtual ~IResourceRefillDialogView() = default;
    virtual void CloseDialog() = 0;
    virtual void SetTitle(const std::string& title) = 0;
    /// Puts the resource's name into the title of the template.
    virtual void SetTitleResource(const std::string& name) = 0;
    virtual void SetResourceInfo(const ResourceModel& targetResource, int quantity) = 0;
    virtual void SetButtonInfo(const PurchaseModel& purchaseModel) = 0;
};

/// Sells one refill for each opening of the dialog.
class ResourceRefillDialogPresenter : public Service {
public:
    ResourceRefillDialogPresenter(PurchaseService& purchases, IResourceFacade& resources, IUiService& uiService,
                                  const IPlayerProfileService& profile)
        : _purchaseService(purchases), _resourceFacade(resources), _uiService(uiService), _profile(profile) {}

    void Initialize(Engine::Ref<IResourceRefillDialogView> view) { _view = std::move(view); }
    /// Shows the goods at once, and the price when it is known to be today's.
    void Setup(std::shared_ptr<PurchaseModel> purchaseModel);
    /// Starts anew when the prices do, at midnight. Call it every frame.
    void Update();
    /// Buys and closes the dialog, or leads to the shop if the player can't pay. Only the first call after the price
    /// has appeared counts.
    Task<> TryBuyResource();
    void GoToShop();

private:
    Task<> ShowPrice();

    PurchaseService& _purchaseService;
    IResourceFacade& _resourceFacade;
    IUiService& _uiService;
    const IPlayerProfileService& _profile;
    Engine::Ref<IResourceRefillDialogView> _view;
    std::shared_ptr<PurchaseModel> _purchaseModel;
    DateTime _endOfDay;
    bool _acceptsTap = false;
};

} // namespace Korvane::Client
