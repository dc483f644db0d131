#include "tools/console/CommandConsoleViewItemRow.h"

namespace Korvane::Tools {

Button& CommandConsoleViewItemRow::AddButton(const std::string& commandName) {
    auto& button = Copy(*_buttonTemplate, object());
    button.object().GetInChildren<Label>()->text = commandName;
    return button;
}

Dropdown& CommandConsoleViewItemRow::AddDropdown(const Options& options) {
    auto& dropdown = Copy(*_dropdownTemplate, object());
    dropdown.options = options;
    return dropdown;
}

void CommandConsoleViewItemRow::AddButtonCommand(const std::string& contextName, const std::string& groupName,
                                                 const std::string& commandName,
                                                 IConsoleCommandButtonListener& listener) {
    auto& button = AddButton(commandName);
    Listen(button.Clicked,
           [=, &button, &listener] { listener.ButtonClicked(button, contextName, groupName, commandName); });
}

void CommandConsoleViewItemRow::AddMultilineOptionsCommand(const std::string& groupName, const std::string& commandName,
                                                           const Options& options, OptionCallback callback) {
    Listen(AddDropdown(options).Changed,
           [=](int index) { callback(groupName, commandName, index, options.at(index)); });
}

void CommandConsoleViewItemRow::AddDropdownCommand(const std::string& commandName, const Options& options,
                                                   IndexCallback callback, bool useButton) {
    const Ref<Dropdown> dropdown = AddDropdown(options);
    if (useButton)
        Listen(AddButton(commandName).Clicked, [=] { callback(dropdown->value()); });
    else
        Listen(dropdown->Changed, std::move(callback));
}

void CommandConsoleViewItemRow::AddDropdownMultiButtonsCommand(const Options& options, IndexCallback callback,
                                                               const std::vector<ButtonData>& buttonsDatas) {
    Listen(AddDropdown(options).Changed, std::move(callback));
    for (const auto& data : buttonsDatas) {
        auto& button = AddButton(data.Name);
        if (data.Callback) Listen(button.Clicked, data.Callback);
    }
}

} // namespace Korvane::Tools
