#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/screens/UiId.h"
#include "engine/render/Screen.h"
#include "tests/client/ScreensTest.h"
#include <malloc.h>

namespace Korvane::Client {

TEST_F(ScreensTest, HundredDialogsLeaveNoTexturesOrMemoryBehind) {
    SetScreenSize({320, 180});
    ui().CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "The root stays open."});
    auto& screen = Screen::Get();
    const auto openAndClose = [&](int number) {
        ui().CreateAndShow(UiId::MessageDialog,
                           MessageDialogState{.Message = "This is a letter for you, number " + std::to_string(number)});
        Wait(0.6);
        screen.Capture();
        const auto open = screen.statistics();
        EXPECT_TRUE(ui().CloseCurrent());
        Wait(0.6);
        screen.Capture();
        EXPECT_LT(screen.statistics().textures, open.textures);
        return screen.statistics();
    };
    const auto first = openAndClose(0);
    const auto heap = mallinfo2().uordblks;
    for (int i = 1; i < 99; ++i) openAndClose(i);
    const auto last = openAndClose(99);
    EXPECT_EQ(last.textures, first.textures);
    EXPECT_EQ(last.textureBytes, first.textureBytes);
    // The allocator counts its per-thread caches as in use. Leaking 4 KB for each dialog would exceed this.
    EXPECT_LE(mallinfo2().uordblks, heap + 400'000);
}

} // namespace Korvane::Client
