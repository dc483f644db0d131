#include "tests/engine/ContentTest.h"
#include "engine/assets/Types.h"
#include "engine/assets/reading/Preloading.h"
#include "engine/ui/Graphic.h"

using namespace Engine;

namespace {

struct Look : Asset {
    static constexpr const char* Folder = "looks/";
    Color color;
    std::vector<vec2> points;
    BOOST_DESCRIBE_CLASS(Look, (Asset), (color, points), (), ())
};

/// An abstract asset type: each file names its concrete type.
struct Step : Asset {
    static constexpr const char* Folder = "steps/";
    virtual int Length() const = 0;
    BOOST_DESCRIBE_CLASS(Step, (Asset), (), (), ())
};
enum class Side { Left, Right };
DESCRIBE_ENUM(Side, Left, Right)
struct Jump : Step {
    Side side = Side::Left;
    int length = 1;
    int Length() const override { return length; }
    BOOST_DESCRIBE_CLASS(Jump, (Step), (side, length), (), ())
};

class Sign : public Component {
public:
    std::string text;
    std::shared_ptr<const Look> look;
    Ref<Sign> next;
    Ref<SceneObject> frame;
    Template<Sign> row;
    std::vector<std::shared_ptr<const Step>> steps;
    BOOST_DESCRIBE_CLASS(Sign, (Component), (text, look, next, frame, row, steps), (), ())
};

struct ContentLoadingTest : ContentTest {
    ContentLoadingTest() {
        ComponentTypes::Add<Sign>();
        AssetTypes::Add<Look>();
        AssetTypes::Add<Step>();
        AssetTypes::Add<Jump>();
    }
};

TEST_F(ContentLoadingTest, TemplateExtendsAnotherWithUse) {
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
    EXPECT_EQ(sign->row->object().name, "Button");
    EXPECT_EQ(sign->row->text, "OK");
    EXPECT_EQ(sign->next->text, "Yes");
    EXPECT_EQ(sign->next->object().size, vec2(200, 80));
    EXPECT_EQ(sign->next->look->color, Color());
    EXPECT_EQ(sign->next->look->points[1], vec2(3));
    EXPECT_EQ(sign->next->next, sign); // in the copy, not in the template
    EXPECT_EQ(dialog.Find("Buttons")->children().size(), 2);
    EXPECT_FLOAT_EQ(content.Load<const Look>("looks/Plain")->color.a, 0.5f);
}

TEST_F(ContentLoadingTest, ParameterChoosesTheTypeOfAComponent) {
    Write("parts/Notice", R"({ "$kind:Poster": { "text": "Closed" } })");
    Write("Door", R"({ "use": "parts/Notice", "kind": "Sign" })");

    EXPECT_EQ(content.Template("Door").Get<Sign>()->text, "Closed");
    EXPECT_THROW(content.Template("parts/Notice"), ContentError); // there is no such component
}

TEST_F(ContentLoadingTest, AssetFieldAcceptsDerivedTypes) {
    Write("steps/Far", R"({ "type": "Jump", "length": 9, "side": 1 })");
    Write("Way", R"({ "Sign": { "steps": [ "Far", { "type": "Jump" }, { "use": "Far", "side": "Left" } ] } })");
    const auto steps = content.Template("Way").Get<Sign>()->steps;
    EXPECT_EQ(steps[0]->Length(), 9);
    EXPECT_EQ(steps[1]->Length(), 1);
    EXPECT_EQ(steps[2]->Length(), 9);
    EXPECT_EQ(std::dynamic_pointer_cast<const Jump>(steps[0])->side, Side::Right);
    EXPECT_EQ(std::dynamic_pointer_cast<const Jump>(steps[2])->side, Side::Left);
}

TEST_F(ContentLoadingTest, InlineSpritesWrittenAlikeAreShared) {
    Write("parts/Tile", R"({ "Image": { "sprite": { "layers": [ { "radius": "$round:4" } ] } } })");
    Write("Floor", R"({ "children": [ { "use": "parts/Tile" }, { "use": "parts/Tile", "round": 8 },
                                      { "use": "parts/Tile", "round": 4 } ] })");
    const auto tiles = content.Template("Floor").GetAllInChildren<Image>();
    EXPECT_NE(tiles[0]->sprite, tiles[1]->sprite);
    EXPECT_EQ(tiles[0]->sprite, tiles[2]->sprite);
}

TEST_F(ContentLoadingTest, PreloadedFilesNeedNoDiskAndKeepTheirErrors) {
    Write("parts/Sign", R"({ "Sign": { "text": "$text:OK" } })");
    Write("screens/Broken", R"({ "Sing": {} })");
    Write("screens/Door", R"({ "use": "parts/Sign", "text": "Closed" })");
    const auto parsed = PreloadDocuments();
    while (!parsed.done()) Frames(1);
    remove_all(content.folder / "parts");
    PreloadContent("screens").Result(); // without a window it needs no frame
    remove(content.folder / "screens/Door.json");

    EXPECT_EQ(content.Template("screens/Door").Get<Sign>()->text, "Closed");
    EXPECT_THROW(content.Template("screens/Broken"), ContentError);
}

TEST_F(ContentLoadingTest, PreloadedFilesStayOutOfAMountedBundle) {
    Write("bundles/island/Ferry", "{}");
    content.Mount("bundles/island", {});
    const auto parsed = PreloadDocuments();
    while (!parsed.done()) Frames(1);
    EXPECT_FALSE(content.Has("bundles/island/Ferry"));
}

TEST_F(ContentLoadingTest, ErrorsNameFileAndLine) {
    Write("palette", R"({ "ink": "#102030" })");
    Write("looks/Plain", R"({ "color": "ink" })");
    Write("looks/Loop", R"({ "use": "Loop" })");
    Write("looks/Odd", R"({ "color": "$shade:ink",
                            "points": [[1]] })");
    Write("parts/Sign", R"({ "Sign": {
                               "text": "$text:OK", "look": "$look:Plain" },
                             "children": [ { "name": "Nail" } ] })");
    Write("parts/Board", R"({ "use": "$sign:parts/Sign" })");
    const std::pair<const char*, const char*> mistakes[] = {
        {R"({ "name": )", "Wrong.json:1: incomplete JSON"},
        {R"({ "name": "A"
              "angle": 9 })",
         "Wrong.json:2: syntax error, look for a wrong or missing comma, quote or bracket here and on the line above"},
        {R"({ "children": [],
              "children": [] })",
         R"(Wrong.json:2: "children" is there twice)"},
        {"\uFEFF{\n\"angle\": true }", "Wrong.json:2: a number is expected here"}, // with a byte order mark
        {R"([])", "Wrong.json:1: an object is expected here"},
        {R"({
            "nmae": "A" })",
         R"(Wrong.json:2: An object has no field "nmae", did you mean "name"?)"},
        {R"({ "Sing": {} })", R"(Wrong.json:1: there is no component Sing, did you mean "Sign"?)"},
        {R"({ "Sign": [] })", "Wrong.json:1: an object is expected here"},
        {R"({ "Sign": { "txt": "A" } })", R"(Wrong.json:1: Sign has no field "txt", did you mean "text"?)"},
        {R"({ "Sign": { "text": [] } })", "Wrong.json:1: a text is expected here"},
        {R"({ "Sign": { "next": "." , "frame": "Farme" }, "children": [ { "name": "Frame" } ] })",
         R"(Wrong.json:1: there is no object "Farme" here, did you mean "Frame"?)"},
        {R"({ "Sign": { "next": "Frame" }, "children": [ { "name": "Frame" } ] })",
         R"(Wrong.json:1: "Frame" has no Sign)"},
        {R"({ "Sign": { "look": "Plian" } })",
         R"(Wrong.json:1: there is no file "looks/Plian", did you mean "looks/Plain"?)"},
        {R"({ "Sign": { "look": "Loop" } })", R"(looks/Loop.json:1: "looks/Loop" uses itself)"},
        {R"({ "Sign": { "look": "Odd" } })", "looks/Odd.json:2: a list of 2 numbers is expected here"},
        {R"({ "Sign": { "look": "/parts/Sign" } })",
         R"(Wrong.json:1: "parts/Sign" is a template, or its "type" is missing)"},
        {R"({ "Sign": { "look": { "use": "Odd", "points": [],
                                  "shade": "#12" } } })",
         R"(Wrong.json:2: "#12" is no colour)"},
        {R"({ "Sign": { "look": { "type": "Lok" } } })",
         R"(Wrong.json:1: there is no asset type "Lok", did you mean "Look"?)"},
        {R"({ "Sign": { "steps": [ {} ] } })", R"(Wrong.json:1: say which Step it is with "type")"},
        {R"({ "Sign": { "steps": [ { "type": "Look" } ] } })", "Wrong.json:1: this is no Step"},
        {R"({ "Sign": { "row": "parts/Sing" } })",
         R"(Wrong.json:1: there is no file "parts/Sing", did you mean "parts/Sign"?)"},
        {R"({ "Sign": { "row": "looks/Plain" } })", R"(Wrong.json:1: "looks/Plain" is no template, but a Look)"},
        {R"({ "use": "parts/Sgin" })", R"(Wrong.json:1: there is no file "parts/Sgin", did you mean "parts/Sign"?)"},
        {R"({ "use": "parts/Board",
              "sign": "parts/Sgin" })",
         R"(Wrong.json:2: there is no file "parts/Sgin", did you mean "parts/Sign"?)"},
        {R"({ "use": "../Sign" })", R"(Wrong.json:1: there is no file "../Sign")"},
        {R"({ "use": "parts/Sign", "txet": "A" })",
         R"(Wrong.json:1: An object has no field "txet", did you mean "text"?)"},
        {R"({ "use": "parts/Sign",
              "text": [1] })",
         "Wrong.json:2: a text is expected here"},
        {R"({ "use": "parts/Sign",
              "look": { "color": "ink",
                        "points": "x" } })",
         "Wrong.json:3: a list is expected here"},
        {R"({ "use": "parts/Sign", "children": [ { "name": "Nail", "use": "parts/Sign" } ] })",
         R"(Wrong.json:1: "Nail" is there already)"},
        {R"({ "children": { } })", "Wrong.json:1: a list is expected here"},
        {R"({ "children": [ 7 ] })", "Wrong.json:1: an object is expected here"},
        {R"({ "anchor": "top lft" })", R"(Wrong.json:1: "lft" is no anchor, did you mean "left"?)"},
        {R"({ "angel": 90 })", R"(Wrong.json:1: An object has no field "angel", did you mean "angle"?)"},
        {R"({ "position": [1, 2, 3, 4] })", "Wrong.json:1: a list of 3 numbers is expected here"},
        {R"({ "position": "left" })", "Wrong.json:1: a list is expected here"},
        {R"({ "active": "yes" })", "Wrong.json:1: true or false is expected here"},
        {R"({ "scale": [1, "2"] })", "Wrong.json:1: a number is expected here"},
    };
    int number = 0;
    for (const auto& [text, message] : mistakes) {
        const auto path = "Wrong" + std::to_string(++number);
        Write(path, text);
        try {
            content.Template(path);
            ADD_FAILURE() << "no error for " << text;
        } catch (const ContentError& error) {
            std::string actual = error.what();
            if (actual.starts_with(path)) actual.replace(0, path.size(), "Wrong");
            EXPECT_EQ(actual, message) << text;
        }
    }
}

} // namespace
