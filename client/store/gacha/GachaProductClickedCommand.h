#pragma once
#include "client/services/gacha/GachaService.h"
#include "common/events/Event.h"

namespace Korvane::Client {

class GachaRequirements;
class InternetConnectionService;
class IUiService;

/// Asks for confirmation, draws from a gacha and shows what was won.
class GachaProductClickedCommand : public Service {
public:
    GachaProductClickedCommand(IUiService& uiService, GachaService& gachaService, const GachaRequirements& requirements,
                               InternetConnectionService& connection, IResourceFacade& resourceFacade)
        : _uiService(uiService), _gachaService(gachaService), _requirements(requirements), _connection(connection),
          _resourceFacade(resourceFacade) {}

    /// The player has closed the rewards of a draw.
    Common::Event<const std::vector<Model::ResourceQuantity>&> RewardsSeen;

    /// Does nothing for a locked gacha, or while another call runs.
    Task<> ExecuteAsync(std::shared_ptr<GachaModel> gacha);

private:
    Task<bool> VerifyPurchaseAsync(std::shared_ptr<GachaModel> gacha);
    void CreateNotEnoughResourcesMessage();
    Task<> ShowRewards(std::string gachaId, std::vector<Model::ResourceQuantity> rewards);

    IUiService& _uiService;
    GachaService& _gachaService;
    const GachaRequirements& _requirements;
    InternetConnectionService& _connection;
    IResourceFacade& _resourceFacade;
    bool _isRunning = false;
};

} // namespace Korvane::Client
