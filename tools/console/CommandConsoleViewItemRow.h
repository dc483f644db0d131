#pragma once
#include "engine/ui/controls/Dropdown.h"
#include "tools/console/ConsoleCommand.h"

namespace Korvane::Tools {
using namespace Engine;

/// Decides what the button of a plain command runs. It must outlive the rows that it is given to.
class IConsoleCommandButtonListener {
public:
    virtual ~IConsoleCommandButtonListener() = default;
    virtual void ButtonClicked(Button& sender, const std::string& contextName, const std::string& groupName,
                               const std::string& commandName) = 0;
};

/// The arguments of a listener call, for hosts that raise an event instead.
struct CommandButtonClickedEventArgs {
    Ref<Button> Source;
    std::string ContextName, GroupName, CommandName;
};

/// One row of a group's buttons and dropdowns: `parts/console/Row`.
class CommandConsoleViewItemRow : public Component {
public:
    using Options = std::vector<std::string>;
    using IndexCallback = std::function<void(int optionIndex)>;
    using OptionCallback = std::function<void(const std::string& groupName, const std::string& commandName,
                                              int optionIndex, const std::string& option)>;

    Button& AddButton(const std::string& commandName);
    Dropdown& AddDropdown(const Options& options);

    void AddButtonCommand(const std::string& contextName, const std::string& groupName, const std::string& commandName,
                          IConsoleCommandButtonListener& listener);
    void AddMultilineOptionsCommand(const std::string& groupName, const std::string& commandName,
                                    const Options& options, OptionCallback callback);
    /// With `useButton` a click on a button calls back with the selected index; otherwise every change does.
    void AddDropdownCommand(const std::string& commandName, const Options& options, IndexCallback callback,
                            bool useButton);
    void AddDropdownMultiButtonsCommand(const Options& options, IndexCallback callback,
                                        const std::vector<ButtonData>& buttonsDatas);
    BOOST_DESCRIBE_CLASS(CommandConsoleViewItemRow, (Component), (), (), (_buttonTemplate, _dropdownTemplate))

private:
    Template<Button> _buttonTemplate;
    Template<Dropdown> _dropdownTemplate;
};

} // namespace Korvane::Tools
