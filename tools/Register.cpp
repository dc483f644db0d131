#include "tools/Register.h"
#include "engine/assets/Types.h"
#include "tools/console/SampleConsole.h"
#include "tools/misc/EmailConsole.h"
#include "tools/misc/HealthBarPreviewUI.h"
#include "tools/misc/TestComponents.h"
#include "tools/test_room/Register.h"

namespace Korvane::Tools {

void RegisterTools() {
    ComponentTypes::Add<CommandConsoleTabView>();
    ComponentTypes::Add<CommandConsoleContainerView>();
    ComponentTypes::Add<CommandConsoleViewItem>();
    ComponentTypes::Add<CommandConsoleViewItemRow>();
    ComponentTypes::Add<SampleConsole>();
    ComponentTypes::Add<HealthBarPreviewUI>();
    ComponentTypes::Add<TestComponent>();
    ComponentTypes::Add<PoolableTestComponent>();
    ComponentTypes::Add<TestUiBase>();
    AssetTypes::Add<MailSettings>();
    RegisterTestRoom();
}

} // namespace Korvane::Tools
