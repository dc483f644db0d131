#include "common/json/Json.h"
#include <gtest/gtest.h>

using namespace Common;

namespace {

enum class Color { Default = 0, Red = 2, Blue };
DESCRIBE_ENUM(Color, Default, Red, Blue)

struct Base {
    Guid Id;
    DateTime CreatedAt;
};
BOOST_DESCRIBE_STRUCT(Base, (), (Id, CreatedAt))

struct Hero : Base {
    std::string Name = "nobody";
    Color Look = Color::Default;
    FixedPoint Power;
    std::optional<std::vector<std::string>> Tags;
    OrderedMap<Color, int> Costs;
    OrderedMap<int, FixedPoint> Factors;
    std::shared_ptr<Base> Friend;
};
BOOST_DESCRIBE_STRUCT(Hero, (Base), (Name, Look, Power, Tags, Costs, Factors, Friend))

} // namespace

TEST(Json, RoundTripsPeerData) {
    const auto hero = FromJson<Hero>(R"({"Unknown":[1,{}],"Power":1.5,"Look":"red","Factors":{"2":"0.1","-1":"3"},
        "Costs":{"Blue":4,"Red":7},"Name":null,"Id":"00000001-0000-0000-0000-000000000000",
        "CreatedAt":"2026-12-26T05:00:00.5+02:00","Friend":{"CreatedAt":"2024-02-29"}})");
    EXPECT_EQ(hero.Name, "nobody");
    EXPECT_EQ(hero.Look, Color::Red);
    EXPECT_FALSE(hero.Tags);
    EXPECT_EQ(hero.Costs.begin()->first, Color::Blue);
    const auto written = ToJson(hero);
    EXPECT_EQ(written, R"({"Id":"00000001-0000-0000-0000-000000000000","CreatedAt":"2026-12-26T03:00:00.5Z",)"
                       R"("Name":"nobody","Look":"Red","Power":"1.5","Costs":{"Blue":4,"Red":7},)"
                       R"("Factors":{"2":"0.1","-1":"3"},)"
                       R"("Friend":{"Id":"00000000-0000-0000-0000-000000000000","CreatedAt":"2024-02-29T00:00:00"}})");
    EXPECT_EQ(ToJson(FromJson<Hero>(written)), written);
}

TEST(Json, ErrorsReportTheirLocation) {
    const std::pair<const char*, const char*> cases[] = {{R"({"Look":"Pink"})", "/Look"},
                                                         {R"({"Tags":["a",{}]})", "/Tags/1"},
                                                         {R"({"Factors":{"x":1}})", "/Factors/x"},
                                                         {R"({"Power":true})", "/Power"},
                                                         {R"({"CreatedAt":"2023-02-29"})", "/CreatedAt"},
                                                         {R"([])", ""}};
    for (const auto& [text, location] : cases) try {
            FromJson<Hero>(text);
            ADD_FAILURE() << text;
        } catch (const ContentError& error) {
            EXPECT_EQ(error.location, location) << text;
        }
    EXPECT_THROW(FromJson<Hero>("{\"Name\":"), FormatException);
    EXPECT_THROW(FromJson<int>("3000000000"), FormatException);
}
