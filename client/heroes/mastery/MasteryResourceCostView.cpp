/*
 * Builds a row of the cost list: the factory checks its input, instantiates the template under the
 * parent and fills it through `Set`.
 */
#include "client/heroes/mastery/MasteryResourceCostView.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/services/resources/ResourceModel.h"
#include "common/checks/Checks.h"
#include "engine/assets/DiContainerAdapter.h"
#include <fmt/format.h>

namespace Korvane::Client {

void MasteryResourceCostView::Set(const ResourceModel& resource, std::int64_t requiredAmount) const {
    const auto owned = resource.Amount();
    _icon->sprite = LoadResourceIcon(resource.Blueprint->IconAssetPath);
    _name->text = resource.Blueprint->Name;
    // Colours the owned amount when it falls short. With 20 needed, 5 owned gives a coloured "5"
    // and a plain "/20", while 20 owned gives a plain "20/20".
    _amount->text = owned >= requiredAmount ? fmt::format("{0}/{1}", owned, requiredAmount)
                                            : fmt::format("<color=#{0}>{1}</color>/{2}",
                                                          _insufficientResourcesColor.ToHex(), owned, requiredAmount);
}

MasteryResourceCostView& MasteryResourceCostViewFactory::Create(SceneObject& parent, const ResourceModel& resourceModel,
                                                                std::int64_t requiredAmount) const {
    // Both checks come before the template is instantiated, so a rejected resource leaves no
    // half-filled row in the parent.
    if (requiredAmount <= 0)
        throw ArgumentException("Mastery Resource Cost View's required amount must be higher than zero.");
    VerifyNotEmpty(resourceModel.Blueprint->IconAssetPath, "IconAssetPath");
    auto& view = _diContainerAdapter.InstantiateTemplateResourceForComponent<MasteryResourceCostView>(
        "Common/MasteryResourceCost", parent);
    view.Set(resourceModel, requiredAmount);
    return view;
}

} // namespace Korvane::Client
