#pragma once
#include "client/widgets/resources/ResourceView.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// Shows a price, in red while the player can't pay it. Templates: `parts/CostButton`, or this on a `parts/PriceTag`.
class ResourceCostView : public ResourceView {
public:
    Common::Event<> Clicked;
    /// A click while the player can't pay. Without a subscriber, a dialog says where to find more.
    Common::Event<> CantAffordClicked;

    void Set(ResourceModel resource, std::int64_t expectedAmount);
    void SetExpectedAmount(std::int64_t expectedAmount);
    /// Replaces the price until the texts are refreshed.
    void SetButtonText(const std::string& text);
    BOOST_DESCRIBE_CLASS(ResourceCostView, (ResourceView), (), (),
                         (_button, _defaultFormat, _unavailableFormat, _defaultColor, _notEnoughResourceColor))

private:
    void Created() override;
    void SetAmountText(const std::string& amountPresentation) override;
    void OnClickCallback();
    std::int64_t OwnedAmount() const { return Resource() ? Resource()->Amount() : 0; }

    Ref<Button> _button; // optional
    /// {0} is the player's amount, {1} the price.
    std::string _defaultFormat = "{1}", _unavailableFormat = "<color=#F00>{1}</color>";
    Color _defaultColor, _notEnoughResourceColor{1, 0, 0, 1};
    std::int64_t _expectedAmount = 0;
};

} // namespace Korvane::Client
