#include "client/presentation/Install.h"
#include "client/presentation/spline/MeshGenerator.h"
#include "client/presentation/spline/SplineCreator.h"
#include "engine/assets/Content.h"
#include "engine/render/renderers/Mesh.h"
#include "tests/engine/WorldTest.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {
using namespace testing;
using namespace Splines;

MATCHER_P(IsNearPoint, expected, "") { return glm::distance(arg, expected) < 0.01f; }

struct SplineTest : WorldTest {
    SplineTest() { RegisterPresentation(); }

    /// Far from the origin, where handles that were never aligned would show.
    SplineCreator& NewRoad(vec3 end) {
        auto road = Content::Get().Template("parts/SplineRoad").Copy();
        road->position = {100, 0, 50};
        road->Find("End")->position = end;
        return *world.ActiveScene().AddChild(std::move(road)).Get<SplineCreator>();
    }
    static const Mesh& MeshOf(const Engine::Ref<SceneObject>& holder) { return *holder->Get<MeshRenderer>()->mesh; }
    static std::vector<vec3> CenterLine(const SplineCreator& creator) {
        std::vector<vec3> centers;
        const auto& vertices = MeshOf(creator.Road).vertices;
        for (std::size_t i = 0; i < vertices.size(); i += 2)
            centers.push_back(creator.Road->ToWorld((vertices[i] + vertices[i + 1]) / 2.f));
        return centers;
    }
};

TEST_F(SplineTest, AuthoredRoadIsStraightAndEvenlySpacedFromTheStart) {
    auto& creator = NewRoad({0, 0, 3});
    EXPECT_THAT(CenterLine(creator), ElementsAre(IsNearPoint(vec3(100, 0, 50)), IsNearPoint(vec3(100, 0, 51.333)),
                                                 IsNearPoint(vec3(100, 0, 52.667)), IsNearPoint(vec3(100, 0, 53))));
    const auto &road = MeshOf(creator.Road), &path = MeshOf(creator.Path);
    EXPECT_THAT(road.vertices[0], IsNearPoint(vec3(-1.5, 0, 0)));
    EXPECT_EQ(road.triangles.size(), 18u);
    ASSERT_EQ(path.vertices.size(), 16u);
    EXPECT_THAT(path.vertices[1], IsNearPoint(vec3(0.5, creator.Spline.Size.y, 0)));
    EXPECT_THAT(path.vertices[9], IsNearPoint(vec3(0.5, 0.01, 0)));
    EXPECT_EQ(path.colors[path.triangles.front()], creator.Spline.ShadowColor);
    EXPECT_EQ(path.colors[path.triangles.back()], creator.Spline.PathColor);
}

TEST_F(SplineTest, EditsRebuildTheRoad) {
    auto& creator = NewRoad({12, 0, 0});
    auto& spline = creator.Spline;
    const auto passes = [&](vec3 point) {
        return std::ranges::any_of(CenterLine(creator), [&](vec3 each) { return glm::distance(each, point) < 0.7f; });
    };
    spline.InsertPoint(0, {106, 0, 56});
    EXPECT_TRUE(passes({106, 0, 56}));
    // A right angle halves the handles: 0.5 * 0.45 of the distance to the neighbour.
    EXPECT_THAT(spline.GetPoint(0, false).ForwardHandle, IsNearPoint(vec3(106 + 0.225 * std::sqrt(72.), 0, 56)));

    spline.MovePoint(1, {106, 0, 45});
    EXPECT_TRUE(passes({106, 0, 45}));
    spline.DeletePoint(0);
    EXPECT_TRUE(passes({106, 0, 50}));

    spline.MovePoint(0, {100, 0, 40});
    EXPECT_THAT(creator.object().Find("Start")->position, IsNearPoint(vec3(0, 0, -10)));
    EXPECT_THAT(CenterLine(creator).front(), IsNearPoint(vec3(100, 0, 40)));

    creator.object().Find("End")->position.z = 9;
    spline.DetectTransformDirty();
    EXPECT_THAT(CenterLine(creator).back(), IsNearPoint(vec3(112, 0, 59)));

    EXPECT_THROW(spline.DeletePoint(0), ArgumentOutOfRangeException);
    EXPECT_THROW(spline.InsertPoint(1, {}), ArgumentOutOfRangeException);
}

TEST_F(SplineTest, DegenerateInputGivesFiniteMeshes) {
    for (const vec3 end : {vec3(0), vec3(9, 0, 0)}) {
        auto& creator = NewRoad(end);
        creator.Spline.Resolution = 0;
        creator.Spline.InsertPoint(0, creator.object().WorldPosition());
        for (const auto& holder : {creator.Road, creator.Path})
            for (const vec3 vertex : MeshOf(holder).vertices) EXPECT_LT(glm::length(vertex), 20);
    }
}

TEST_F(SplineTest, RevealStepsItsOwnMaterialsAfterASecond) {
    auto &creator = NewRoad({6, 0, 0}), &other = NewRoad({6, 0, 0});
    const auto range = [](const SplineCreator& of, int index) {
        return of.Path->Get<MeshRenderer>()->materials[index]->floats["_Range"];
    };
    const auto reveal = creator.Start(creator.TransitionToAvailablePath(0.2f));
    Frames(7);
    std::vector<float> steps;
    for (; reveal.running(); Frames(1)) steps.push_back(range(creator, 0));
    EXPECT_THAT(steps, ElementsAre(1, 0, 0.2f, 0.4f));
    EXPECT_EQ(range(creator, 1), 0.4f);
    EXPECT_EQ(range(other, 0), 1);
}

TEST(MeshGenerator, BendsCopiesOfAFlatMeshAlongALine) {
    Mesh panel;
    panel.vertices = {{0, 0, 0}, {0, 2, 0}, {0, 0, 5}};
    panel.triangles = {0, 1, 2};
    const vec3 line[] = {{0, 0, 0}, {4, 0, 0}, {4, 0, 4}};
    const auto fence = MeshGenerator::CreateGenericMesh(line, panel, 2, 0, 3);
    EXPECT_THAT(fence->vertices,
                ElementsAre(vec3(0), vec3(0, 3, 0), vec3(4, 0, 0), vec3(4, 0, 0), vec3(4, 3, 0), vec3(4, 0, 4)));
    EXPECT_THAT(fence->triangles, ElementsAre(0, 1, 2, 3, 4, 5));
}

} // namespace Korvane::Client
