/*
 * Connects one gacha's scene objects to its presenter. Construct supplies the presenter, and
 * Initialize then has it look up the configured gacha and call back through IGachaDisplayView. The
 * result is either a hidden display, or a filled tile with one line per chance.
 */
#pragma once
#include "client/main/gachas/GachaDisplayPresenter.h"
#include "client/main/gachas/GachaDropChanceView.h"
#include "client/store/gacha/ShopProductGachaView.h"

namespace Korvane::Client {

/// One gacha on the gacha screen: its tile, and a panel with its chances that a button shows and hides.
class GachaDisplayView : public Component, public IGachaDisplayView {
public:
    void Construct(std::shared_ptr<GachaDisplayPresenter> presenter) { _presenter = std::move(presenter); }
    void Initialize();

    // Switches off the whole object, with the tile, the button and the panel's content managed by
    // it.
    void Hide() override { object().SetActive(false); }
    void SetGacha(std::shared_ptr<GachaModel> gacha, const std::string& infoText) override;
    // Appends a line and clears none, so running Initialize twice would list the chances twice.
    void AddDropChance(const std::string& iconAssetPath, const std::string& text) override;
    BOOST_DESCRIBE_CLASS(GachaDisplayView, (Component), (), (),
                         (_configuration, _productView, _infoButton, _infoPanel, _infoText, _dropChances,
                          _dropChanceTemplate))

private:
    std::shared_ptr<GachaDisplayPresenter> _presenter;
    // Selects the gacha; Initialize dereferences it, so it must be set by then.
    std::shared_ptr<const GachaConfiguration> _configuration;
    Ref<ShopProductGachaView> _productView;
    Ref<Button> _infoButton;
    Ref<SceneObject> _infoPanel, _dropChances;
    Ref<Label> _infoText;
    Template<GachaDropChanceView> _dropChanceTemplate;
};

} // namespace Korvane::Client
