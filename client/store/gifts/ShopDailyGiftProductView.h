/*
 * Shows one daily gift as a tile whose button, extra elements and parcel follow the gift's state.
 * Construct supplies the presenter and must come before Initialize, which uses it. Widgets, looks
 * and parcels are described members, while the presenter and the index come from these two calls.
 */
#pragma once
#include "client/foundation/objects/ViewFactory.h"
#include "client/store/gifts/ShopDailyGiftProductPresenter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// How a gift's tile looks in one state.
struct StateSprite {
    DailyGiftState State{};
    std::shared_ptr<const Sprite> ButtonSprite;  // none hides the button
    std::vector<Ref<SceneObject>> StateElements; // shown only in the states that list them
};
// Makes the members known to Boost.Describe by name; one that is added to the struct has to be
// added here too.
BOOST_DESCRIBE_STRUCT(StateSprite, (), (State, ButtonSprite, StateElements))

/// The closed and the open parcel in one colour.
struct ParcelSprites {
    std::shared_ptr<const Sprite> Closed, Open;
};
BOOST_DESCRIBE_STRUCT(ParcelSprites, (), (Closed, Open))

/// The tile of a daily gift.
class ShopDailyGiftProductView : public Component, public IShopDailyGiftProductView {
public:
    static constexpr const char* ResourcePath = "Shop/ShopProductDailyGift";

    void Construct(std::shared_ptr<ShopDailyGiftProductPresenter> presenter) { _presenter = std::move(presenter); }
    void Initialize(const Model::DailyGift& gift, int index);
    // Dereferences the pointer, so Construct must have run.
    ShopDailyGiftProductPresenter& Presenter() const { return *_presenter; }
    void SetDarkened(bool isDarkened);

    void SetName(const std::string& name) override { _name->text = name; }
    void SetIcon(const std::string& iconAssetPath) override;
    void SetAmount(const std::string& amount) override { _amount->text = amount; }
    // Throws if _buttonStates has no look for the state.
    void SetState(DailyGiftState state) override;
    void SetButtonText(const std::string& text) override { _buttonLabel->text = text; }
    // Independent of SetState, which changes the button's image but not whether the button itself
    // is enabled.
    void SetButtonEnabled(bool enabled) override { _button->SetEnabled(enabled); }
    BOOST_DESCRIBE_CLASS(ShopDailyGiftProductView, (Component), (), (),
                         (_name, _amount, _buttonLabel, _icon, _buttonImage, _checkMark, _parcelImages, _parcels,
                          _darkenedShade, _button, _buttonStates))

private:
    std::shared_ptr<ShopDailyGiftProductPresenter> _presenter;
    Ref<Label> _name, _amount, _buttonLabel;
    Ref<Image> _icon, _buttonImage, _checkMark;
    std::vector<Ref<Image>> _parcelImages;
    std::vector<ParcelSprites> _parcels; // the gifts take them in turn
    Color _darkenedShade;
    Ref<Button> _button;
    // Searched from the front: if two entries have the same state, the first one counts.
    std::vector<StateSprite> _buttonStates;
    int _index = 0;
};

using ShopDailyGiftProductViewFactory = ViewFactoryOf<ShopDailyGiftProductView>;

} // namespace Korvane::Client
