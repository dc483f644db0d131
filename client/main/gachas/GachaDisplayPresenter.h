#pragma once
#include "client/main/gachas/GachaConfiguration.h"
#include "client/services/gacha/GachaService.h"

namespace Korvane::Client {

class LootTableService;

struct IGachaDisplayView {
    virtual ~IGachaDisplayView() = default;
    virtual void Hide() = 0;
    virtual void SetGacha(std::shared_ptr<GachaModel> gacha, const std::string& infoText) = 0;
    virtual void AddDropChance(const std::string& iconAssetPath, const std::string& text) = 0;
};

class GachaDisplayPresenter {
public:
    GachaDisplayPresenter(const GachaService& gachaService, const LootTableService& lootTableService,
                          IResourceFacade& resourceFacade)
        : _gachaService(gachaService), _lootTableService(lootTableService), _resourceFacade(resourceFacade) {}
    /// Shows the configured gacha with the chances of a single draw. Hides the view if there is no such gacha.
    void Setup(IGachaDisplayView& view, const GachaConfiguration& configuration) const;

private:
    const GachaService& _gachaService;
    const LootTableService& _lootTableService;
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
