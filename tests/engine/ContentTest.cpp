#include "engine/assets/Content.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"
#include <fstream>
#include <gtest/gtest.h>

using namespace Engine;

namespace {

struct Look : Asset {
    static constexpr const char* Folder = "looks/";
    Color color;
    std::vector<vec2> points;
    BOOST_DESCRIBE_CLASS(Look, (Asset), (color, points), (), ())
};

class Sign : public Component {
public:
    std::string text;
    std::shared_ptr<const Look> look;
    Ref<Sign> next;
    Ref<SceneObject> frame;
    Template<Sign> row;
    BOOST_DESCRIBE_CLASS(Sign, (Component), (text, look, next, frame, row), (), ())
};

struct ContentTest : testing::Test {
    World world;
    Content& content = Content::Get();
    ContentTest() {
        ComponentTypes::Add<Sign>();
        AssetTypes::Add<Look>();
        content.folder = testing::TempDir() + "content";
        std::filesystem::remove_all(content.folder);
    }
    void Write(const std::string& path, const std::string& text) {
        const auto file = content.folder / (path + ".json");
        create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
};

TEST_F(ContentTest, TemplatesBuildOnEachOther) {
    Write("palette", R"({ "ink": "#102030" })");
    Write("looks/Plain", R"({ "color": "$shade:ink 50%", "points": [[1, 2], 3] })");
    Write("parts/Button",
          R"({ "size": [200, 80], "Sign": { "text": "$text:OK" }, "children": [ { "name": "Label" } ] })");
    Write("parts/Dialog", R"({ "anchor": "fill", "children": [
        { "name": "Panel", "children": [ { "name": "Buttons" }, { "name": "Close", "use": "parts/Button", "text": "X" } ] } ] })");
    Write("Ask", R"({ "use": "parts/Dialog", "Sign": { "next": "Buttons/Yes", "frame": "Panel", "row": "parts/Button" },
        "children": [ { "name": "Buttons", "children": [
            { "name": "Yes", "use": "parts/Button", "text": "Yes", "position": [5, 6],
              "Sign": { "look": { "use": "Plain", "shade": "#FFF" }, "next": "/" } },
            { "name": "Label" } ] } ] })");

    auto& dialog = Copy(content.Template("Ask"));
    EXPECT_EQ(dialog.name, "Ask");
    EXPECT_EQ(dialog.anchorMax, vec2(1));
    const auto sign = dialog.Get<Sign>();
    EXPECT_EQ(sign->frame->name, "Panel");
    EXPECT_EQ(sign->row->text, "OK");
    EXPECT_EQ(sign->next->text, "Yes");
    EXPECT_EQ(sign->next->object().size, vec2(200, 80));
    EXPECT_EQ(sign->next->look->color, Color());
    EXPECT_EQ(sign->next->look->points[1], vec2(3));
    EXPECT_EQ(sign->next->next, sign); // in the copy, not in the template
    EXPECT_EQ(dialog.Find("Buttons")->children().size(), 2);
    EXPECT_FLOAT_EQ(content.Load<const Look>("looks/Plain")->color.a, 0.5f);
}

} // namespace
