#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/foundation/screens/UiId.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Content.h"
#include "engine/render/Screen.h"
#include "engine/render/renderers/RenderGroup.h"
#include "tests/client/ScreensTest.h"
#include "tools/Register.h"
#include "tools/misc/HealthBarPreviewUI.h"
#include "tools/misc/TestComponents.h"

using namespace Engine;
using namespace Korvane::Client;
using namespace Korvane::Tools;

namespace {

struct SmallTools : ScreensTest {
    SmallTools() { RegisterTools(); }
};

TEST_F(SmallTools, PreviewBarFollowsAFigureAndIsHiddenWithoutOne) {
    Screen::Get().SetSize({1280, 720});
    Copy(Content::Get().Template("parts/PreviewStage"));
    auto& canvas = *Copy(Content::Get().Template("parts/HealthBarPreview")).Get<Canvas>();
    auto& bar = *canvas.object().GetInChildren<HealthBarPreviewUI>();
    auto& walker = SceneObject::Make("Walker");
    bar.SetTarget(walker);
    bar.UpdateHealth(0);
    EXPECT_GT(bar.object().Find("Fill")->Get<Image>()->color.r, 0.8f);
    Wait(0.1);
    EXPECT_GT(bar.object().Get<Slider>()->value(), 0);
    Wait(0.2);
    EXPECT_EQ(bar.object().Get<Slider>()->value(), 0);
    EXPECT_EQ(bar.object().alpha, 0);

    SceneObject::Make("Figure", walker).Add<RenderGroup>();
    for (const float x : {-2.f, 0.5f, 2.f}) {
        walker.position.x = x;
        Frame();
        const vec3 above(x, 2.2f, 0);
        EXPECT_EQ(bar.object().alpha, 1);
        EXPECT_LT(glm::distance(ScreenCenter(bar.object()), vec2(Camera::Main()->WorldToScreen(above))), 0.5f);
        EXPECT_LT(glm::distance(vec2(bar.object().position), bar.WorldToCanvasPoint(above, canvas)), 0.5f);
    }
}

TEST_F(SmallTools, PoolableComponentCountsItsPoolsCalls) {
    const GameObjectPoolFactory<PoolableTestComponent> factory(OnNewObject<PoolContainer>("Pools")(container),
                                                               container.Get<IDiContainerAdapter>());
    const auto pool = factory.Create(SceneObject::Make("Original").Add<PoolableTestComponent>());
    auto& item = pool.GetItem();
    pool.ReturnItem(item);
    EXPECT_EQ(&pool.GetItem(), &item);
    EXPECT_EQ(item.OnPulledFromPoolCount, 2);
    EXPECT_EQ(item.OnReturnedToPoolCount, 1);
}

TEST_F(SmallTools, TestUiGetsItsStateFromTheUiService) {
    Write("resources/UI/LoadingOverlay", R"({ "TestUiBase": {} })");
    const auto& screen = ui().Create<TestUiBase>(UiId::LoadingOverlay, {.OutTransition = UiTransitionMode::Skip});
    ASSERT_TRUE(screen.Initialized);
    EXPECT_EQ(screen.State->OutTransition, UiTransitionMode::Skip);
}

} // namespace
