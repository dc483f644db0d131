#include "client/foundation/log/ILog.h"
#include "client/start/CoreInstaller.h"
#include "engine/assets/Content.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "tests/Player.h"
#include "tools/Register.h"
#include "tools/console/CommandConsoleViewItem.h"

using namespace Engine;
using namespace Korvane;
using namespace Korvane::Tools;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Console : Player {
    Console() {
        Client::RegisterClient();
        RegisterTools();
        Screen::Get().SetSize({1280, 720});
    }
    /// Opens the dropdown that shows `current`, and taps an option.
    void Choose(std::string_view current, std::string_view option) { TapAndWait(current), TapAndWait(option); }
};

TEST_F(Console, EveryKindOfCommandChangesTheDoll) {
    world.LoadScene("Console");
    Wait(0.3);
    const auto doll = Find("Doll");
    const auto head = [&] { return doll->Find("Head")->Get<Image>()->sprite; };

    Choose("Bram Ladle", "Fenna Threadwell");
    EXPECT_EQ(doll->children().size(), 1u);
    EXPECT_EQ(head(), Content::Get().Template("parts/cast/Fenna").Find("Head")->Get<Image>()->sprite);

    TapAndWait("Smaller");
    EXPECT_FLOAT_EQ(doll->scale.x, 0.9f);
    Choose("120%", "114%");
    EXPECT_FLOAT_EQ(doll->scale.x, 0.9f) << "a dropdown with a button waits for it";
    TapAndWait("Resize");
    EXPECT_FLOAT_EQ(doll->scale.x, 1.14f);
    TapAndWait("114%");
    Picture("console-dropdown");
    TapAndWait("114%");

    TapAndWait("Colour");
    EXPECT_FALSE(Sees("Resize"));
    const auto blue = Find("Spotlight")->Get<Image>()->color;
    Choose("Blue", "Yellow");
    EXPECT_NE(Find("Spotlight")->Get<Image>()->color, blue);
    Choose("None", "Frost");
    EXPECT_FLOAT_EQ(doll->Get<GraphicGroup>()->overlayColor.a, 0.4f);
    TapAndWait("Weaker");
    EXPECT_FLOAT_EQ(doll->Get<GraphicGroup>()->overlayColor.a, 0.2f);
    Picture("console-colour");
    TapAndWait("Hero");
    See("Resize");

    TapAndWait("Fenna Threadwell");
    See("DropdownList");
    world.LoadScene("Console");
    Wait(0.3);
    EXPECT_FALSE(Sees("DropdownList"));
}

struct ConsoleParts : Console, IConsoleCommandButtonListener {
    SceneObject& canvas = SceneObject::Make("Canvas").Add<Canvas>().object();

    CommandConsoleViewItem& CreateGroupView() {
        return *Copy(Content::Get().Template("parts/console/Group"), canvas).Get<CommandConsoleViewItem>();
    }
    static std::vector<std::size_t> RowSizes(const CommandConsoleViewItem& view) {
        std::vector<std::size_t> sizes;
        for (const auto& row : view.object().GetAllInChildren<CommandConsoleViewItemRow>())
            sizes.push_back(row->object().children().size());
        return sizes;
    }
    std::shared_ptr<IConsoleCommand> PlainCommand() {
        return std::make_shared<ConsoleCommand>("Run", [this] { eventLog.push_back("executed"); });
    }
    void ButtonClicked(Button&, const std::string& contextName, const std::string& groupName,
                       const std::string& commandName) override {
        eventLog.push_back(contextName + "/" + groupName + "/" + commandName);
    }
};

TEST_F(ConsoleParts, CommandsAreSplitIntoRows) {
    const ConsoleCommandGroup seven{"Seven", std::vector(7, PlainCommand())};
    for (const auto& [perRow, rows] :
         {std::pair<int, std::vector<std::size_t>>{5, {5, 2}}, {0, {7}}, {-1, {1, 1, 1, 1, 1, 1, 1}}}) {
        auto& view = CreateGroupView();
        view.m_commandsPerRow = perRow;
        view.Initialize("Tab", seven, this);
        EXPECT_EQ(RowSizes(view), rows) << perRow;
    }
}

TEST_F(ConsoleParts, PlainCommandNeedsAListenerAndGoesOnlyToIt) {
    auto& view = CreateGroupView();
    const ConsoleCommandGroup group{"Cheats", {PlainCommand()}};
    EXPECT_THROW(view.Initialize("Tab", group, nullptr), ArgumentNullException);
    EXPECT_THAT(RowSizes(view), IsEmpty());
    view.Initialize("Tab", group, this);
    Frame();
    TapAndWait("Run");
    EXPECT_THAT(Take(), ElementsAre("Tab/Cheats/Run"));
}

TEST_F(ConsoleParts, ChoiceRefersToTheProvidersCurrentList) {
    std::vector<std::string> fruit{"Apple", "Pear", "Plum"};
    const auto command = std::make_shared<ConsoleDropdownMultipleButtonsCommandOf<std::string>>(
        "Eat", [&] { return fruit; }, std::identity(), [this](const auto& value) { eventLog.push_back(value); },
        std::vector<ButtonData>{{"Idle"}});
    CreateGroupView().Initialize("Tab", {"Fruit", {command}}, nullptr);
    Frame();
    fruit = {"Fig", "Lime"};
    Choose("Apple", "Pear");
    TapAndWait("Idle");
    EXPECT_THAT(Take(), ElementsAre("Lime"));

    Client::Log::Instance().SetLogLevel(Client::LogLevel::Warning);
    testing::internal::CaptureStderr();
    Choose("Pear", "Plum");
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("\"Eat\" was not run"));
    Client::Log::Instance().SetLogLevel(Client::LogLevel::Error);
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(ConsoleParts, LongDropdownAtTheLowerEdgeStaysOnTheScreenAndScrolls) {
    auto& dropdown = *Copy(Content::Get().Template("parts/Dropdown"), canvas).Get<Dropdown>();
    dropdown.object().position = {900, -490, 0}; // partly beyond the right edge
    for (int i = 0; i < 40; ++i) dropdown.options.push_back("Option " + std::to_string(i));
    const auto changes = dropdown.Changed.Subscribe([&](int index) { eventLog.push_back(std::to_string(index)); });
    Frame();

    TapAndWait("Dropdown");
    const auto corners = Find("Panel")->WorldCorners();
    EXPECT_GE(corners[0].y, dropdown.object().WorldCorners()[2].y);
    EXPECT_LE(corners[2].x, 1280);
    EXPECT_LE(corners[2].y, 720);
    for (int i = 0; i < 10; ++i) Drag("View", {0, 250}), Wait(0.5);
    Wait(1);
    TapAndWait("Option 39");
    EXPECT_FALSE(Sees("DropdownList"));
    See("Option 39");

    Choose("Dropdown", "Option 39"); // it opens at its value; choosing that again is no change
    TapAndWait("Dropdown");
    TapAndWait("Blocker");
    EXPECT_FALSE(Sees("DropdownList"));
    TapAndWait("Dropdown");
    dropdown.object().Destroy();
    Frame();
    EXPECT_FALSE(Sees("DropdownList"));
    EXPECT_THAT(Take(), ElementsAre("39"));
}

} // namespace
