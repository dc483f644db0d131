#pragma once
#include "engine/assets/Asset.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

namespace Engine {

class Dropdown;

/// The open list of a `Dropdown`. It has an overlay canvas of its own, so no mask clips it and nothing covers it.
class DropdownList : public Component {
public:
    /// Adds an item for each option and scrolls to the selected one.
    void Initialize(Dropdown& dropdown);
    BOOST_DESCRIBE_CLASS(DropdownList, (Component), (), (), (_blocker, _panel, _scrollView, _item, _maxHeight))

private:
    void LateUpdated() override;
    /// Puts the panel below the dropdown, or above it if it fits better there, and keeps it on the screen.
    void Place();

    Ref<PointerTarget> _blocker; // fills the screen behind the panel
    Ref<SceneObject> _panel;
    Ref<ScrollView> _scrollView;
    Template<Toggle> _item;
    float _maxHeight = 560;
    Ref<Dropdown> _dropdown;
};

/// Shows one of several options: `parts/Dropdown`. A click opens their list; a choice or a tap beside it closes it.
class Dropdown : public Button {
public:
    std::vector<std::string> options; // their captions
    Ref<Label> caption;               // shows the selected option
    /// Raised with the new index. The start value does not raise it.
    Event<int> Changed;

    int value() const { return _value; }
    /// Clamps the index to the options, and raises `Changed` if it changes.
    void Set(int value);
    void SetSilently(int value);
    void Click() override;
    void Close();
    BOOST_DESCRIBE_CLASS(Dropdown, (Button), (options, caption), (), (_value, _listTemplate))

protected:
    void LateUpdated() override;
    void Disabled() override;

private:
    int _value = 0;
    Template<DropdownList> _listTemplate;
    Ref<DropdownList> _list; // absent while closed
};

} // namespace Engine
