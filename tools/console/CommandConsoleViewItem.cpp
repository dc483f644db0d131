#include "tools/console/CommandConsoleViewItem.h"
#include "common/errors/Errors.h"

namespace Korvane::Tools {

static bool IsPlainCommand(const IConsoleCommand* command) {
    return !dynamic_cast<const ConsoleMultipleOptionsCommand*>(command) &&
           !dynamic_cast<const ConsoleDropdownMultipleButtonsCommand*>(command) &&
           !dynamic_cast<const ConsoleDropdownCommand*>(command);
}

void CommandConsoleViewItem::Initialize(const std::string& contextName, const ConsoleCommandGroup& group,
                                        IConsoleCommandButtonListener* listener) {
    for (const auto& command : group.Commands)
        if (!listener && IsPlainCommand(command.get()))
            throw ArgumentNullException("listener", "The command \"" + command->Name() + "\" needs a listener.");

    SetName(group.Name);
    Ref<CommandConsoleViewItemRow> row;
    for (int i = 0; const auto& command : group.Commands) {
        const bool startsRow = m_commandsPerRow == 0 ? i == 0 : i % m_commandsPerRow == 0;
        if (startsRow) row = Copy(*_rowTemplate, object());
        ++i;
        const auto execute = [command](int index) { command->Execute({index}); };
        if (const auto* options = dynamic_cast<ConsoleMultipleOptionsCommand*>(command.get()))
            row->AddMultilineOptionsCommand(group.Name, command->Name(), options->Options(),
                                            [execute](auto&, auto&, int index, auto&) { execute(index); });
        else if (const auto* buttons = dynamic_cast<ConsoleDropdownMultipleButtonsCommand*>(command.get()))
            row->AddDropdownMultiButtonsCommand(buttons->Options(), execute, buttons->ButtonDatas);
        else if (const auto* dropdown = dynamic_cast<ConsoleDropdownCommand*>(command.get()))
            row->AddDropdownCommand(command->Name(), dropdown->Options(), execute, dropdown->UseButton);
        else
            row->AddButtonCommand(contextName, group.Name, command->Name(), *listener);
    }
}

} // namespace Korvane::Tools
