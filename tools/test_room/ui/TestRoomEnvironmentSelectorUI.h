#pragma once
#include "engine/ui/controls/Dropdown.h"

namespace Korvane::Tools {
using namespace Engine;

/// A dropdown of "Test Room" and the environments.
class TestRoomEnvironmentSelectorUI : public Component {
public:
    Event<const std::optional<std::string>&> OnDropDownPicked; // none for "Test Room"

    void Setup(std::vector<std::string> environmentNames);
    BOOST_DESCRIBE_CLASS(TestRoomEnvironmentSelectorUI, (Component), (), (), (_dropDown))

private:
    void OnEnvironmentSelected(int index) const;
    Ref<Dropdown> _dropDown;
};

} // namespace Korvane::Tools
