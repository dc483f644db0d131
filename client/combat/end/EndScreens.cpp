#include "client/combat/end/EndScreens.h"
#include "client/foundation/text/Presentation.h"
#include "client/heroes/resources/IResourceFacade.h"

namespace Korvane::Client {

void VictoryScreen::InitializeInternal() {
    for (std::size_t i = 0; i < _stars.size(); ++i) _stars[i]->SetActive(int(i) < State().Stars);
    RegisterCloseButton(*_closeButton);
}

void RewardsScreen::InitializeInternal() {
    std::string list;
    for (const auto& [resourceId, quantity] : State().Rewards)
        if (quantity > 0)
            list += (list.empty() ? "" : "\n") + ToPresentation(quantity) + " " +
                    _resources->Get(resourceId).Blueprint->Name;
    _rewards->text = list.empty() ? "A good story to tell." : list;
    RegisterCloseButton(*_closeButton);
}

} // namespace Korvane::Client
