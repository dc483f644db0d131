/*
 * Fills the environment dropdown and turns a picked index into an environment name or none.
 */
#include "tools/test_room/ui/TestRoomEnvironmentSelectorUI.h"

namespace Korvane::Tools {

void TestRoomEnvironmentSelectorUI::Setup(std::vector<std::string> environmentNames) {
    environmentNames.insert(environmentNames.begin(), "Test Room");
    _dropDown->options = std::move(environmentNames);
    Listen(_dropDown->Changed, [this](int index) { OnEnvironmentSelected(index); }); // not for the same choice again
}

void TestRoomEnvironmentSelectorUI::OnEnvironmentSelected(int index) const {
    // Index 0 is the entry inserted in front, so with the single environment "Cave", index 1 gives
    // "Cave".
    OnDropDownPicked(index == 0 ? std::nullopt : std::optional(_dropDown->options.at(index)));
}

} // namespace Korvane::Tools
