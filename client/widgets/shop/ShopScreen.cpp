#include "client/widgets/shop/ShopScreen.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "common/conversions/ConvertTo.h"
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr std::string_view TabIdPrefix = "ShopTab";

void ShopTab::SetTabActive(bool active) {
    _selected->SetActive(active);
    _deselected->SetActive(!active);
}

void ShopScreen::Initialize(const std::string& id) {
    DefaultScreen::Initialize(id);
    _subscriptionToken = _messenger->Subscribe<ButtonEventMessage>(
        [this](const ButtonEventMessage& message) { SelectTab(message.Id); },
        [](const ButtonEventMessage& message) { return message.Id.starts_with(TabIdPrefix); });
}

void ShopScreen::SelectTab(const std::string& buttonId) {
    for (const auto& tab : _shopTabs) tab->SetTabActive(false);
    const auto index = std::int64_t(ConvertTo<int>(buttonId.substr(TabIdPrefix.size()))) - 1;
    if (index < 0 || index >= std::ssize(_shopTabs))
        throw ArgumentException(fmt::format("Unhandled shop tab index: {0}, Tab id: {1}", index, buttonId), "message");
    _shopTabs[index]->SetTabActive(true);
}

} // namespace Korvane::Client
