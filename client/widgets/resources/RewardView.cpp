/*
 * Writes the formatted quantity and loads the icon by resource id through the facade, so Construct
 * must run before Set.
 */
#include "client/widgets/resources/RewardView.h"
#include "client/foundation/text/Presentation.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void RewardView::Set(const Model::ResourceQuantity& reward) {
    _amountText->text = ToPresentation(reward.Quantity);
    _image->sprite = LoadResourceIcon(*_resources, reward.ResourceId);
}

} // namespace Korvane::Client
