/*
 * Fills a pooled icon and label, and empties both on return, because a later Set without a text
 * would leave the old one showing.
 */
#include "client/widgets/resources/ResourceItem.h"

namespace Korvane::Client {

void ResourceItem::Set(std::shared_ptr<const Sprite> iconSprite, const std::optional<std::string>& info) {
    _icon->SetEnabled(true);
    _icon->sprite = std::move(iconSprite);
    if (info) _text->text = *info;
}

void ResourceItem::OnReturnedToPool() {
    _icon->SetEnabled(false);
    _text->text.clear();
}

} // namespace Korvane::Client
