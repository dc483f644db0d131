/*
 * Writes a resource's amount and icon, then listens on the signal bus and rewrites the amount when
 * a signal names the same resource. SetResource does all of this in order; the smaller setters
 * each do one part.
 */
#include "client/widgets/resources/PlayerResourceItem.h"
#include "client/foundation/text/Presentation.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void PlayerResourceItem::Started() {
    if (_updateOnStart) UpdateResource();
}

void PlayerResourceItem::UpdateResource() { SetResource(_resources->Get(_resourceId)); }

void PlayerResourceItem::SetResource(const std::optional<ResourceModel>& resource) {
    if (!resource) throw ArgumentException("Resource can not be null", "resource");
    SetAmount(resource->Amount());
    // Compares with the resource shown so far, so it must run before SetCurrentResource replaces
    // it.
    if (!_current || _current->Blueprint->Id != resource->Blueprint->Id) LoadIcon(resource->Blueprint->IconAssetPath);
    SetCurrentResource(*resource);
}

void PlayerResourceItem::SetAmount(std::int64_t amount) { _text->text = ToPresentation(amount); }

void PlayerResourceItem::LoadIcon(const std::string& iconAssetsPath) {
    _icon->sprite = LoadResourceIcon(VerifyNotEmpty(iconAssetsPath, "iconAssetsPath"));
}

void PlayerResourceItem::SetCurrentResource(ResourceModel resource) {
    _current = std::move(resource);
    // Replacing the listener drops the previous one, so there is at most one subscription.
    _balanceChanged.emplace(*_signals, [this](const auto& signal) {
        if (signal.PlayerResource->ResourceId == _current->Blueprint->Id) SetAmount(signal.PlayerResource->Amount);
    });
}

void PlayerResourceItem::ClearCurrentResource() {
    // The listener goes first because its handler dereferences the current resource.
    _balanceChanged.reset();
    _current.reset();
}

} // namespace Korvane::Client
