#include "client/tutorial/story/IntroStory.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {

struct IntroStoryTest : TutorialTest {
    /// The tutorial waits at the first of three behaviours that nobody executes.
    void BeginAtHub() {
        Begin(
            R"([{ "Id": "story", "BehaviourList": [{ "Type": "Dummy" }, { "Type": "Dummy" }, { "Type": "Dummy" }] }])");
        WaitFor(UiId::MainScreen);
        Wait(1);
    }
    IntroStory& Open() { return GetService<IUiService>().CreateAndShow<IntroStory>(UiId::IntroStory); }
    int CountVisiblePages() {
        const std::array pages{"Village", "SunInBed", "Thief", "Volunteers", "KitchenDoor"};
        return int(std::ranges::count_if(pages, [this](auto* page) { return Sees(page); }));
    }
};

TEST_F(IntroStoryTest, PagesBothWaysAndAdvancesTheTutorialOnce) {
    BeginAtHub();
    Open();
    Wait(0.5);
    See("Morning was late. Not very, at first.");
    EXPECT_FALSE(Sees("StoryBack"));
    Tap("Next");
    See("SunInBed");
    Tap("StoryBack");
    See("Village");
    EXPECT_FALSE(Sees("StoryBack"));
    Press(Key::Escape);

    for (int page = 1; page < 5; ++page) {
        Tap("Next");
        Wait(0.5);
        EXPECT_EQ(CountVisiblePages(), 1);
    }
    EXPECT_EQ(CurrentIndex(), 0);
    const auto door = TapPoint("Open the door");
    for (int tap = 0; tap < 2; ++tap) TapAt(door);
    EXPECT_EQ(CurrentIndex(), 1);
    See("KitchenDoor");
}

TEST_F(IntroStoryTest, ShowsADownloadOnlyWhileItRuns) {
    BeginAtHub();
    auto& downloader = GetService<IAssetsDownloader>();
    auto& story = Open();
    EXPECT_FALSE(Sees("Download"));

    GetService<ITinyMessengerService>().Publish(LoadingEventMessage("Fetching the slippers"));
    downloader.OnDownloading(2 * Megabyte, 12.9 * Megabyte);
    Frame();
    See("Fetching the slippers");
    See("(1.94mb / 12mb)");
    downloader.OnDownloading(12.9 * Megabyte, 12.9 * Megabyte);
    EXPECT_FALSE(Sees("Download"));

    story.Close();
    Wait(1);
    downloader.OnDownloading(1, 2); // nobody is left to listen
}

} // namespace Korvane::Client
