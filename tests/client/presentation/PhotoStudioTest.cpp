#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudioService.h"
#include "client/presentation/studio/PhotoStudioView.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "engine/animation/animator/Animator.h"
#include "engine/math/VisualRandom.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "tests/client/Game.h"
#include <malloc.h>

namespace Korvane::Client {

struct PhotoStudioTest : GameplayTest {
    PhotoStudioTest() { Begin(); }

    SceneObject& NewScreen() {
        auto& screen = SceneObject::Make("Screen");
        screen.Add<Canvas>([](Canvas& canvas) { canvas.order = 1000; });
        return screen;
    }
    PhotoStudioView& NewView(SceneObject& screen, PhotoStudioType type) {
        auto& view = *Copy(Content::Get().Template("parts/studio/Picture"), screen).Get<PhotoStudioView>();
        view.Initialize(type);
        return view;
    }
    PhotoStudioCharacterViewPresenter& NewPresenter(SceneObject& screen, PhotoStudioType type) {
        auto& picture = Copy(Content::Get().Template("parts/studio/CharacterPicture"), screen);
        auto& presenter = *picture.Get<PhotoStudioCharacterViewPresenter>();
        presenter.Initialize(type);
        return presenter;
    }
    std::size_t CountViews() { return world.FindAll<CharacterView>().size(); }
    static Component& NewModel() { return SceneObject::Make("Model").Add<Component>(); }
};

TEST_F(PhotoStudioTest, StudiosTakeTheLowestFreeSlotAndComeBackEmpty) {
    auto& service = GetService<PhotoStudioService>();
    auto& first = service.Get(PhotoStudioType::Chest);
    auto& second = service.Get(PhotoStudioType::Chest);
    auto& third = service.Get(PhotoStudioType::Hero);
    EXPECT_EQ(first.object().WorldPosition(), vec3(0, 0, -10000));
    EXPECT_EQ(second.object().WorldPosition(), vec3(250, 0, -10000));
    EXPECT_EQ(third.object().WorldPosition(), vec3(500, 0, -10000));

    const Ref<Component> replaced = NewModel(), model = NewModel();
    second.SetPhotoModel(*replaced);
    second.SetPhotoModel(*model);
    EXPECT_THROW(second.AttachModel(*model, 1), ArgumentException);
    Frame();
    EXPECT_FALSE(replaced);
    EXPECT_TRUE(second.Camera().Camera().CanSee(model->object()));

    service.Return(second);
    service.Return(second);
    service.Return({});
    Frame();
    EXPECT_FALSE(model);
    EXPECT_EQ(&service.Get(PhotoStudioType::Chest), &second);
    EXPECT_EQ(second.object().WorldPosition(), vec3(250, 0, -10000));
    EXPECT_NE(&service.Get(PhotoStudioType::Chest), &second);
}

TEST_F(PhotoStudioTest, PictureHasTheSizeOfItsImageAndIsReleasedWithTheScreen) {
    auto& screen = NewScreen();
    auto& view = NewView(screen, PhotoStudioType::Chest);
    const auto studio = view.PhotoStudio();
    auto& camera = studio->Camera().Camera();
    EXPECT_FALSE(camera.running());

    view.object().size = {600.9f, 300};
    view.Set(NewModel());
    Screen::Get().SetSize({1280, 720});
    Frame();
    EXPECT_TRUE(camera.running());
    EXPECT_EQ(camera.pixelSize(), vec2(600, 300));

    screen.SetActive(false);
    EXPECT_FALSE(camera.running());
    screen.SetActive(true);
    EXPECT_TRUE(camera.running());

    const std::weak_ptr picture = camera.target;
    screen.Destroy();
    Frame();
    EXPECT_TRUE(picture.expired());
    EXPECT_EQ(&GetService<PhotoStudioService>().Get(PhotoStudioType::Chest), studio.get());
}

TEST_F(PhotoStudioTest, OnlyTheLastRequestIsShownAndAimedAt) {
    const auto viewsBefore = CountViews();
    auto& presenter = NewPresenter(NewScreen(), PhotoStudioType::Portrait);
    presenter.Set("Bram");
    const auto slower = presenter.SetAsync("Ugmar");
    presenter.Set("Mogga", CharacterColor::Red);
    Frame();
    const auto view = presenter.CharacterView();
    const auto face = view->Data().PhotoStudioData.PortraitData;
    const vec3 aim =
        presenter.View().PhotoStudio()->Camera().Camera().WorldToViewport(face.LookAtJoint->WorldPosition());
    EXPECT_NEAR(aim.x, 0.5, 0.01);
    EXPECT_NEAR(aim.y, 0.5, 0.01);
    EXPECT_NEAR(aim.z, face.CameraDistance, 0.1);

    Await(slower);
    Frame();
    EXPECT_EQ(presenter.CharacterView(), view);
    EXPECT_EQ(view->object().name, "Mogga");
    EXPECT_EQ(view->CharacterColor(), CharacterColor::Red);
    EXPECT_EQ(view->Animator().GetFloat("IdleIndex"), 3);
    EXPECT_EQ(CountViews(), viewsBefore + 1);
}

TEST_F(PhotoStudioTest, LoadsThatEndTooLateLeaveNothingBehind) {
    const auto viewsBefore = CountViews();
    auto& closed = NewScreen();
    auto& terminated = NewPresenter(NewScreen(), PhotoStudioType::Hero);
    const auto first = terminated.SetAsync("Ugmar");
    const auto second = NewPresenter(closed, PhotoStudioType::Hero).SetAsync("Tilly");
    ASSERT_FALSE(first.done() || second.done());
    terminated.Terminate();
    closed.Destroy();
    Wait(0.5);
    EXPECT_TRUE(first.done() && second.done());
    EXPECT_EQ(CountViews(), viewsBefore);
    EXPECT_THAT(world.FindAll<PhotoStudio>(false), testing::IsEmpty());
}

TEST_F(PhotoStudioTest, StudioSeesNeitherTheScenesLightNorAnotherStudio) {
    SetScreenSize({480, 270});
    auto& screen = NewScreen();
    screen.Add<Image>().sprite = Content::Get().Load<const Sprite>("sprites/black");
    NewPresenter(screen, PhotoStudioType::Hero).Set("Bram");
    Frame();
    world.timeScale = 0;
    auto before = Screen::Get().Capture();
    EXPECT_GT(before.Pixel(240, 135).r, 0.2) << "the studio's picture is empty";

    Content::Get().OpenBundle("bundles/cellar");
    world.SetActiveScene(*Await(world.AddScene("Cellar")));
    auto& behind = SceneObject::Make("Behind");
    behind.Add<Canvas>();
    NewPresenter(behind, PhotoStudioType::Hero).Set("Ugmar");
    Frame();
    ASSERT_NE(ShaderValues::Globals().colors["_GlobalTint"], Color());
    EXPECT_TRUE(std::ranges::equal(Screen::Get().Capture().pixels(), before.pixels()));
}

TEST_F(PhotoStudioTest, HundredOpeningsLeaveNoTexturesOrMemoryBehind) {
    SetScreenSize({160, 90});
    const auto black = Content::Get().Load<const Sprite>("sprites/black");
    NewScreen().Add<Image>().sprite = black;
    world.timeScale = 0;
    const auto openAndClose = [&] {
        VisualRandom::Seed(1); // each new pose would add its rasters to the cache
        auto& screen = NewScreen();
        auto& presenter = NewPresenter(screen, PhotoStudioType::Hero);
        presenter.object().size = {90, 90}; // small, for Mesa's software driver may keep the last one
        presenter.Set("Bram");
        Frame();
        Screen::Get().Capture();
        screen.Destroy();
        Frame();
        Screen::Get().Capture();
        return Screen::Get().statistics().textures;
    };
    for (int i = 0; i < 10; ++i) openAndClose(); // fills the pools
    const auto textures = openAndClose();
    const auto heap = mallinfo2().uordblks;
    for (int i = 0; i < 99; ++i) openAndClose();
    EXPECT_EQ(openAndClose(), textures);
    EXPECT_LE(mallinfo2().uordblks, heap + 400'000);
}

TEST_F(PhotoStudioTest, FailedLoadShowsNothing) {
    auto& presenter = NewPresenter(NewScreen(), PhotoStudioType::Hero);
    EXPECT_ANY_THROW(Await(presenter.SetAsync("Nobody")));
    EXPECT_FALSE(presenter.View().object().active());
}

} // namespace Korvane::Client
