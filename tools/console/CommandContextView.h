#pragma once
#include "engine/ui/controls/Button.h"
#include "tools/console/ConsoleCommand.h"

namespace Korvane::Tools {
using namespace Engine;

/// The tab of a context: `parts/console/Tab`.
class CommandConsoleTabView : public Component {
public:
    Event<const std::string&> OnClickCallback; // with the context's name

    void Initialize(std::string text, std::string context);
    BOOST_DESCRIBE_CLASS(CommandConsoleTabView, (Component), (), (), (_button, _text))

private:
    void Created() override;

    Ref<Button> _button;
    Ref<Label> _text;
    std::string _contextName;
};

/// The scrolling list of a context's groups: `parts/console/Container`.
class CommandConsoleContainerView : public Component {
public:
    /// The parent of the group views.
    SceneObject& ContentAnchor() const { return *_contentAnchor; }
    BOOST_DESCRIBE_CLASS(CommandConsoleContainerView, (Component), (), (), (_contentAnchor))

private:
    Ref<SceneObject> _contentAnchor;
};

/// One context of a console.
struct CommandContextView {
    Ref<CommandConsoleTabView> TabView;
    Ref<CommandConsoleContainerView> ContainerView;
    std::vector<ConsoleCommandGroup> Groups;
};

} // namespace Korvane::Tools
