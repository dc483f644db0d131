#pragma once
#include "engine/ui/controls/Button.h"
#include <functional>

namespace Korvane::Client {
using namespace Engine;

/// One tab of a row: `parts/Tab`. The toggles of a row name one `ToggleGroup`.
class Tab : public Component {
public:
    Engine::Toggle& Toggle() const { return *_toggle; }

    /// The callback gets the index whenever the tab is selected while it is visible.
    void Set(int index, std::function<void(int)> callback);
    /// Selects it.
    void SetDefault();
    void Terminate() { _callback = {}; }
    BOOST_DESCRIBE_CLASS(Tab, (Component), (), (),
                         (_text, _selected, _regular, _selectedColor, _regularColor, _target, _toggle))

private:
    void Started() override;
    void OnToggleChanged(bool isOn);
    void UpdateLook();

    Ref<Label> _text;
    std::shared_ptr<const Sprite> _selected, _regular;
    Color _selectedColor, _regularColor;
    Ref<Image> _target;
    Ref<Engine::Toggle> _toggle;
    std::function<void(int)> _callback;
    int _index = 0;
};

} // namespace Korvane::Client
