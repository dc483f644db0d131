/*
 * Holds the scene parts of a gacha tile and the presenter that fills them. Construct supplies the
 * presenter and the icon factory, and Initialize needs both, since Setup calls straight back into
 * SetIcon and the other setters. After that, taps reach OnClicked, where the padlock's visibility
 * decides what happens.
 */
#pragma once
#include "client/foundation/objects/ViewFactory.h"
#include "client/store/gacha/ShopProductGachaPresenter.h"
#include "client/widgets/resources/ResourceCostView.h"

namespace Korvane::Client {

class IProductIconFactory;

/// A gacha with its name and price, in the shop or on the gacha screen.
class ShopProductGachaView : public Component, public IShopProductGachaView {
public:
    static constexpr const char* ResourcePath = "Shop/ShopProductGacha";

    void Construct(std::shared_ptr<ShopProductGachaPresenter> presenter, const IProductIconFactory& iconFactory);
    void Initialize(std::shared_ptr<GachaModel> gachaModel);

    void SetTitle(const std::string& title) override { _title->text = title; }
    void SetIcon(const std::string& iconAssetPath) override;
    void SetCost(const ResourceModel& costResource, std::int64_t cost) override { _costView->Set(costResource, cost); }
    void SetLocked(const std::string& text) override;
    // Boost.Describe takes the members by name, so a renamed field must be renamed in this list
    // too.
    BOOST_DESCRIBE_CLASS(ShopProductGachaView, (Component), (), (),
                         (_costView, _title, _icon, _iconButton, _lock, _lockText, _lockedTint))

private:
    void OnClicked();

    std::shared_ptr<ShopProductGachaPresenter> _presenter;
    // Not owned, so it must outlive the tile.
    const IProductIconFactory* _iconFactory = nullptr;
    Ref<ResourceCostView> _costView;
    Ref<Label> _title, _lockText;
    Ref<Image> _icon;
    Ref<Button> _iconButton; // acts like the price
    // Its active flag doubles as the tile's locked state.
    Ref<SceneObject> _lock;
    // Replaces the icon's color on a locked tile.
    Color _lockedTint;
};

using ShopProductGachaViewFactory = ViewFactoryOf<ShopProductGachaView>;

} // namespace Korvane::Client
