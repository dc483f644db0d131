#pragma once
#include "tools/console/CommandConsoleViewItemRow.h"

namespace Korvane::Tools {

/// The view of one group, a caption above rows of commands: `parts/console/Group`.
class CommandConsoleViewItem : public Component {
public:
    int m_commandsPerRow = 5; // 0: all in one row; -1: a row for each

    const std::string& Name() const { return m_nameLabel->text; }
    void SetName(std::string name) { m_nameLabel->text = std::move(name); }
    /// Builds the rows. The view never runs a plain command: its click goes to the listener. Throws an
    /// ArgumentNullException, and builds nothing, if the group has a plain command and the listener is null.
    void Initialize(const std::string& contextName, const ConsoleCommandGroup& group,
                    IConsoleCommandButtonListener* listener);
    BOOST_DESCRIBE_CLASS(CommandConsoleViewItem, (Component), (m_commandsPerRow), (), (_rowTemplate, m_nameLabel))

private:
    Template<CommandConsoleViewItemRow> _rowTemplate;
    Ref<Label> m_nameLabel;
};

} // namespace Korvane::Tools
