/*
 * Draws a gift's tile and passes its taps to the presenter, which reaches the view through the
 * IShopDailyGiftProductView setters. The state selects the button's look, and state and index
 * together select the parcel.
 */
#include "client/store/gifts/ShopDailyGiftProductView.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void ShopDailyGiftProductView::Initialize(const Model::DailyGift& gift, int index) {
    // Stored before the presenter gets the view, because SetState picks the parcel by it.
    _index = index;
    _presenter->Initialize({*this, *this}, gift, index);
    Listen(_button->Clicked, [this] { _presenter->OnClicked(); });
}

void ShopDailyGiftProductView::SetIcon(const std::string& iconAssetPath) {
    _icon->sprite = LoadResourceIcon(iconAssetPath);
}

void ShopDailyGiftProductView::SetState(DailyGiftState state) {
    const auto look = std::ranges::find(_buttonStates, state, &StateSprite::State);
    if (look == _buttonStates.end()) throw ArgumentOutOfRangeException("state");
    // Walks the elements of all looks, so that those of the former state are switched off as well.
    for (const auto& other : _buttonStates)
        for (const auto& element : other.StateElements)
            element->SetActive(std::ranges::count(look->StateElements, element) > 0);
    _buttonImage->sprite = look->ButtonSprite;
    _buttonImage->SetEnabled(look->ButtonSprite != nullptr);

    // With three parcels, index 4 gives 4 % 3 = 1, the second one. The list must not be empty.
    const auto& parcel = _parcels.at(_index % _parcels.size());
    for (const auto& image : _parcelImages)
        image->sprite = state == DailyGiftState::Collected ? parcel.Open : parcel.Closed;
}

void ShopDailyGiftProductView::SetDarkened(bool isDarkened) {
    const auto shade = isDarkened ? _darkenedShade : Color();
    // The shade replaces the colours instead of being multiplied in, so repeated calls do not
    // darken further.
    _name->color = _amount->color = _icon->color = _checkMark->color = shade;
    for (const auto& image : _parcelImages) image->color = shade;
}

} // namespace Korvane::Client
