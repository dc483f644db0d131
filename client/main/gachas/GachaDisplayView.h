#pragma once
#include "client/main/gachas/GachaConfiguration.h"
#include "client/main/gachas/GachaDropChanceView.h"
#include "client/store/gacha/ShopProductGachaView.h"

namespace Korvane::Client {

class LootTableService;

/// One gacha on the gacha screen: its tile, and a panel with its chances that a button shows and hides.
class GachaDisplayView : public Component {
public:
    void Construct(const GachaService& gachas, const LootTableService& lootTables, IResourceFacade& resources);
    /// Hides it if the game data has no such gacha.
    void Initialize();
    BOOST_DESCRIBE_CLASS(GachaDisplayView, (Component), (), (),
                         (_configuration, _productView, _infoButton, _infoPanel, _infoText, _dropChanceTemplate))

private:
    void AddDropChances(const Model::Gacha& gacha);

    const GachaService* _gachaService = nullptr;
    const LootTableService* _lootTableService = nullptr;
    IResourceFacade* _resourceFacade = nullptr;
    std::shared_ptr<const GachaConfiguration> _configuration;
    Ref<ShopProductGachaView> _productView;
    Ref<Button> _infoButton;
    Ref<SceneObject> _infoPanel;
    Ref<Label> _infoText;
    Template<GachaDropChanceView> _dropChanceTemplate;
};

} // namespace Korvane::Client
