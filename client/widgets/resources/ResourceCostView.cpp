/*
 * Overrides the base view's amount text, so that each refresh compares the owned amount with the
 * price and picks a format and colour. A click makes the same comparison to choose between buying
 * and the ways to get more.
 */
#include "client/widgets/resources/ResourceCostView.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/text/TextFormat.h"

namespace Korvane::Client {

void ResourceCostView::Created() {
    if (_button) Listen(_button->Clicked, [this] { OnClickCallback(); });
}

void ResourceCostView::Set(ResourceModel resource, std::int64_t expectedAmount) {
    // Set before the base's Set, which refreshes the texts and so reads the price.
    _expectedAmount = expectedAmount;
    ResourceView::Set(std::move(resource));
}

void ResourceCostView::SetExpectedAmount(std::int64_t expectedAmount) {
    _expectedAmount = expectedAmount;
    RefreshTexts();
}

void ResourceCostView::SetButtonText(const std::string& text) { ResourceView::SetAmountText(text); }

// Ignores the text it is given, so a running count-up shows the final amount here. With 30 owned
// and a price of 50, the default formats show a red 50.
void ResourceCostView::SetAmountText(const std::string&) {
    if (!_text) return;
    const bool isAffordable = OwnedAmount() >= _expectedAmount;
    _text->text = FormatText(isAffordable ? _defaultFormat : _unavailableFormat,
                             {std::to_string(OwnedAmount()), std::to_string(_expectedAmount)});
    _text->color = isAffordable ? _defaultColor : _notEnoughResourceColor;
}

void ResourceCostView::OnClickCallback() {
    if (OwnedAmount() >= _expectedAmount)
        Clicked();
    else if (CantAffordClicked.HasSubscribers())
        CantAffordClicked();
    else
        FindResourceDialogHandler().ShowAsync();
}

} // namespace Korvane::Client
