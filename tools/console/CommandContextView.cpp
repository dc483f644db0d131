#include "tools/console/CommandContextView.h"

namespace Korvane::Tools {

void CommandConsoleTabView::Initialize(std::string text, std::string context) {
    _text->text = std::move(text);
    _contextName = std::move(context);
}

void CommandConsoleTabView::Created() {
    Listen(_button->Clicked, [this] { OnClickCallback(_contextName); });
}

} // namespace Korvane::Tools
