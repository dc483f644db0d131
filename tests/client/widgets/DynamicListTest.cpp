#include "client/start/CoreInstaller.h"
#include "client/widgets/lists/UIDynamicList.h"
#include "engine/assets/Types.h"
#include "engine/ui/Canvas.h"
#include "tests/Player.h"
#include "tests/client/TempContent.h"
#include <fmt/format.h>
#include <numeric>

namespace Korvane::Client {
using namespace testing;

struct NumberWidget : WidgetBaseOf<int> {
    int number = -1;
    void SetContext(const int& context) override { number = context; }
    BOOST_DESCRIBE_CLASS(NumberWidget, (WidgetBaseOf<int>), (), (), ())
};

struct NumberList : UIDynamicList<NumberWidget, int> {
    BOOST_DESCRIBE_CLASS(NumberList, (DynamicListBase), (), (), ())
};

/// A view of 1000 by 500 units.
struct DynamicListTest : Player {
    const TempContent content;
    Container services;
    Engine::Ref<NumberList> list;

    DynamicListTest() {
        RegisterClient();
        ComponentTypes::Add<NumberWidget>();
        ComponentTypes::Add<NumberList>();
        services.Bind<IDiContainerAdapter>().FromMethod([this] { return DiContainerAdapter(services); }).AsSingle();
        content.Write("parts/Number", R"({ "NumberWidget": {} })");
    }
    void Make(const char* orientation, vec2 itemSize, NumberList::Context context, int extraSlots = 2) {
        const auto path = fmt::format("parts/{}{}x{}", orientation, itemSize.x, itemSize.y);
        content.Write(path, fmt::format(R"({{ "size": [1000, 500], "ScrollView": {{ "content": "Content" }},
            "NumberList": {{ "_scrollOrientation": "{}", "_template": "parts/Number", "_elementWidth": {}, "_elementHeight": {},
                             "_space": 10, "_extraSlots": {}, "_elementTweenTime": 0 }},
            "children": [ {{ "name": "Content" }} ] }})",
                                        orientation, itemSize.x, itemSize.y, extraSlots));
        auto& canvas = SceneObject::Make("Canvas");
        canvas.Add<Canvas>();
        Frame();
        list = Copy(Content::Get().Template(path), canvas, false, &services).Get<NumberList>();
        list->SetContext(std::move(context));
        Frame();
    }
    static std::vector<int> Numbers(int count) {
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 0);
        return numbers;
    }
    /// The items whose widgets reach into the view.
    std::vector<int> Visible() const {
        std::vector<int> numbers;
        const auto view = list->object().WorldCorners();
        for (const auto& widget : list->object().GetAllInChildren<NumberWidget>()) {
            const auto corners = widget->object().WorldCorners();
            if (corners[2].x > view[0].x && corners[0].x < view[2].x && corners[2].y > view[0].y &&
                corners[0].y < view[2].y)
                numbers.push_back(widget->number);
        }
        return numbers;
    }
};

TEST_F(DynamicListTest, LeavesNoGapInAnyLayout) {
    const struct {
        const char* orientation;
        vec2 itemSize;
        int itemsPerLine, widgets;
    } layouts[] = {{"Horizontal", {200, 0}, 1, 6},
                   {"Horizontal", {200, 230}, 2, 12},
                   {"Vertical", {0, 110}, 1, 6},
                   {"Vertical", {300, 110}, 3, 18}};
    for (const auto& [orientation, itemSize, itemsPerLine, widgets] : layouts) {
        Make(orientation, itemSize, {Numbers(120)}, 2 * itemsPerLine);
        const int axis = orientation[0] == 'V';
        const float step = itemSize[axis] + 10, view = axis ? 500 : 1000, range = step * 120 / itemsPerLine - view;
        for (const float scrolled : {0.f, 101.f, 195.f, 333.f, 3001.f, 2950.f, range, 50.f}) {
            list->SetScrollPosition(axis ? 1 - scrolled / range : scrolled / range, false);
            std::vector<int> expected;
            for (const int number : Numbers(120))
                if (const float start = number / itemsPerLine * step;
                    start + itemSize[axis] > scrolled && start < scrolled + view)
                    expected.push_back(number);
            EXPECT_EQ(Visible(), expected) << orientation << " with " << itemsPerLine << " at " << scrolled;
        }
        EXPECT_EQ(std::ssize(list->object().GetAllInChildren<NumberWidget>(true)), widgets);
    }
}

TEST_F(DynamicListTest, GoToElementBringsAnyItemIntoView) {
    Make("Vertical", {0, 110}, {Numbers(10'000)});
    for (const bool useAnimation : {false, true})
        for (const int index : {9'999, 5'000, 0}) {
            list->GoToElement(index, useAnimation);
            Wait(useAnimation ? 1.1 : 0);
            EXPECT_THAT(Visible(), Contains(index));
        }
    EXPECT_THROW(list->GoToElement(10'000, false), ArgumentOutOfRangeException);
}

TEST_F(DynamicListTest, AddedItemsAppearInOrder) {
    Make("Horizontal", {200, 0}, {.Data = {30, 10}, .SortComparer = std::less()});
    list->SetContext({Numbers(5)});
    EXPECT_THAT(Visible(), ElementsAre(10, 30));
    for (const int number : {20, 40, 20}) list->AddElement(number);
    EXPECT_THAT(Visible(), ElementsAre(10, 20, 30, 40));
}

} // namespace Korvane::Client
