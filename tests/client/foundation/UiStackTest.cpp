/*
 * Checks the order, visibility and closing of UI elements in a stack. Each case is written as
 * words: the elements present, one action, and the container's children afterwards. The fixture
 * makes real scene objects for the names, applies the action to the stack and describes the result
 * after the transitions have had time to end. The dimming background and the input blocker are
 * children of the same container, so their position is checked too.
 */
#include "client/foundation/screens/UiStack.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "tests/engine/WorldTest.h"
#include <sstream>

namespace Korvane::Client {

/// The element kinds that the cases use. A digit suffix gives another element of the same kind.
static const std::map<std::string, UiBlueprint> Kinds{
    {"Root", {.Type = UiType::Screen, .IsRoot = true}},
    {"Shop", {.Type = UiType::Screen, .ShouldHidePreviousSiblings = true}},
    {"Ask", {.Type = UiType::Dialog, .ShouldHaveBackground = true, .ShouldBlockInputHandler = true}},
    {"Wait", {.Type = UiType::Overlay}},
    {"Lost", {.Type = UiType::Dialog, .IsRoot = true}},
};

struct UiStackTest : WorldTest {
    SceneObject& container = SceneObject::Make("Container");
    SceneObject& background = SceneObject::Make("dim", container);
    SceneObject& inputBlocker = SceneObject::Make("block", container);
    UiStack stack{background, inputBlocker};

    // Gives an empty reference when there is no such object, which lets a case try to close
    // something that does not exist.
    Ref<UiBase> Get(std::string_view name) {
        const auto object = container.Find(name);
        return object ? object->Get<UiBase>() : Ref<UiBase>();
    }
    void Add(const std::string& name, const Ref<UiBase>& parent = {}) {
        auto& ui = SceneObject::Make(name, container).Add<UiBase>();
        // The kind is the name up to its digit, so "Ask2" uses "Ask"; a name without a digit is
        // used whole. The blueprint is set before the stack gets the element, because it decides
        // place and visibility.
        ui.Initialize({}, Kinds.at(name.substr(0, name.find_first_of("123"))));
        stack.Add(ui, parent);
        ui.Show();
    }
    /// "+Ask" adds, "+Ask Root" with a parent, "-Ask" closes; "back", "home" and "alone" are what they say.
    bool Apply(const std::string& action) {
        std::istringstream words(action);
        std::string what, parent;
        // Without a second word the parent stays empty.
        words >> what >> parent;
        if (what == "back") return stack.RemoveLast();
        // These two have no result of their own and count as done.
        if (what == "home") return stack.CloseUntilRoot(), true;
        if (what == "alone") return stack.CloseAllExceptCurrent(), true;
        const auto name = what.substr(1);
        if (what[0] == '-') return stack.Remove(Get(name));
        Add(name, parent.empty() ? Ref<UiBase>() : Get(parent));
        return true;
    }
    /// The container's children, bottom first; hidden elements are in brackets.
    std::string Describe() {
        // Gives fades and removals time to finish, so that the text shows the final state.
        Frames(10); // a second
        std::string seen;
        for (auto& object : container.children()) {
            const bool ui = bool(object.Get<UiBase>());
            // The background and the blocker are listed only while active, whereas hidden elements
            // stay in the text in brackets.
            if (!ui && !object.active()) continue;
            seen += (seen.empty() ? "" : " ") + (object.active() ? object.name : "(" + object.name + ")");
        }
        return seen;
    }
};

TEST_F(UiStackTest, OrdersAndHidesElementsAfterEachAction) {
    struct Case {
        std::string before, action, after;
        bool done = true;
    };
    // Some results are easy to misread. A Shop added while Wait is on top goes to the very bottom;
    // Root stays visible, as it no longer lies below the Shop. Closing a Shop also closes the
    // dialogs above it, but not a later Shop or Wait. Removing the last Ask by name is refused
    // although "back" closes it, and Root can't be closed either way.
    const Case cases[] = {
        // where a new one goes
        {"Root", "+Ask", "Root block dim Ask"},
        {"Root Ask", "+Ask2 Root", "Root Ask block dim Ask2"},
        {"Root Wait", "+Shop", "Shop Root Wait"},
        {"Wait", "+Shop", "Shop Wait"},
        {"Root Wait", "+Ask Root", "Root block Ask Wait"},
        {"Root Ask Ask2 Wait", "+Ask3 Root", "Root Ask Ask3 block Ask2 Wait"},
        // hiding and showing again
        {"Root", "+Shop", "(Root) Shop"},
        {"Root Shop", "+Shop2", "(Root) (Shop) Shop2"},
        {"Root Shop", "+Ask", "(Root) Shop block dim Ask"},
        {"Root Shop Shop2", "-Shop2", "(Root) Shop"},
        {"Root Shop Wait", "-Shop", "Root Wait"},
        {"Root Shop Shop2", "-Shop", "(Root) Shop2"},
        // closing
        {"Root Ask", "-Ask", "Root"},
        {"Root Shop Ask Ask2", "-Shop", "Root"},
        {"Root Wait Lost", "-Wait", "Root Lost"},
        {"Root Ask", "-Gone", "Root block dim Ask", false},
        {"Root", "-Root", "Root", false},
        {"Ask", "-Ask", "block dim Ask", false},
        {"Ask", "back", ""},
        {"Root Shop", "back", "Root"},
        {"Root", "back", "Root", false},
        {"", "back", "", false},
        {"Root Shop Ask Wait", "home", "Root"},
        {"Shop Wait", "home", ""},
        {"Root Shop Wait", "alone", "Wait"},
    };
    for (const auto& [before, action, after, done] : cases) {
        std::istringstream names(before);
        for (std::string name; names >> name;) Add(name);
        EXPECT_EQ(Apply(action), done) << before << ", " << action;
        EXPECT_EQ(Describe(), after) << before << ", " << action;
        // Cases share one stack, so what is left is destroyed directly. Closing through the stack
        // would refuse to remove Root.
        for (const auto& ui : stack.GetAll()) ui->object().Destroy();
    }
}

TEST_F(UiStackTest, ClosingNothingDoesNotShowTheTopAgain) {
    struct CountingUi : UiBase {
        int timesShown = 0;
        void Show(std::optional<UiTransitionMode>, Callback) override { ++timesShown; }
    };
    Add("Root");
    // Built by hand because Add would make a plain element and show it, which would spoil the
    // count.
    auto& top = SceneObject::Make("Top", container).Add<CountingUi>();
    top.Initialize({}, Kinds.at("Shop"));
    stack.Add(top, {});
    // Nothing was closed, so the element on top must not be shown a second time.
    EXPECT_FALSE(stack.Remove({}));
    EXPECT_EQ(top.timesShown, 0);
}

TEST_F(UiStackTest, BackgroundFadesOutBelowTheDialogThatAScreenCovers) {
    for (const auto* name : {"Root", "Ask", "Shop"}) Add(name);
    // No frames run between the adds and this check, so it sees the background at the start of the
    // fade. It must already be below the dialog.
    EXPECT_LT(background.SiblingIndex(), Get("Ask")->object().SiblingIndex());
}

TEST_F(UiStackTest, BackgroundFadesOutBelowTheOverlayThatRemains) {
    for (const auto* name : {"Root", "Ask", "Wait"}) Add(name);
    // Closes Root and Ask and leaves Wait. The background must not be left above it while fading.
    Apply("alone");
    EXPECT_LT(background.SiblingIndex(), Get("Wait")->object().SiblingIndex());
}

} // namespace Korvane::Client
