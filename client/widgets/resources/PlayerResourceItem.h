/*
 * Declares a label and icon that either fill themselves at start from a resource id in the
 * template or wait for their owner to pass a model. Construct must come before both, because the
 * lookup and the subscription use the pointers it stores.
 */
#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/services/resources/IResourceFacade.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Shows a resource's icon and the player's amount, without its cap, and keeps the amount current.
class PlayerResourceItem : public Component {
public:
    void Construct(IResourceFacade& resources, ISignalBusAdapter& signals) {
        _resources = &resources, _signals = &signals;
    }
    const std::optional<ResourceModel>& CurrentResource() const { return _current; }

    /// Shows the resource that the template names.
    void UpdateResource();
    // Throws ArgumentException for an empty optional, before anything on screen changes.
    void SetResource(const std::optional<ResourceModel>& resource);
    // Writes only the label; the stored model stays as it is.
    void SetAmount(std::int64_t amount);
    void LoadIcon(const std::string& iconAssetsPath);
    void SetCurrentResource(ResourceModel resource);
    void ClearCurrentResource();
    BOOST_DESCRIBE_CLASS(PlayerResourceItem, (Component), (), (), (_text, _icon, _updateOnStart, _resourceId))

private:
    void Started() override;
    void Destroyed() override { ClearCurrentResource(); }

    IResourceFacade* _resources = nullptr;
    ISignalBusAdapter* _signals = nullptr;
    Ref<Label> _text;
    Ref<Image> _icon;
    bool _updateOnStart = false;
    std::string _resourceId;
    std::optional<ResourceModel> _current;
    // Set only while there is a current resource, whose id the handler compares with the signal's.
    std::optional<TemporarySignalListener<PlayerResourceChangedSignal>> _balanceChanged;
};

} // namespace Korvane::Client
