#include "client/combat/end/EndScreens.h"

namespace Korvane::Client {

void VictoryScreen::InitializeInternal() {
    for (std::size_t i = 0; i < _stars.size(); ++i) _stars[i]->SetActive(int(i) < State().Stars);
    RegisterCloseButton(*_closeButton);
}

} // namespace Korvane::Client
