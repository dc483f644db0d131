#include "model/abilities/Ability.h"
#include "common/json/Json.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;

TEST(Ability, ConstantsConvertToTheRequestedType) {
    const auto constant = [](const char* json) { return FromJson<AbilityNodeData>(json); };
    EXPECT_EQ(constant(R"({"Value":3})").GetValue<int>(), 3);
    EXPECT_EQ(constant(R"({"Value":0.25})").GetValue<FixedPoint>(), FixedPoint(0.25));
    EXPECT_TRUE(constant(R"({"Value":true})").GetValue<bool>());
    EXPECT_EQ(constant(R"({"Value":"Blue"})").GetValue<CharacterColor>(), CharacterColor::Blue);
    EXPECT_EQ(constant("{}").GetValue<int>(), 0);
    EXPECT_EQ(constant(R"({"Value":"many"})").TryGetValue<int>(), std::nullopt);
    EXPECT_THROW(constant(R"({"Value":"many"})").GetValue<int>(), InvalidCastException);
    EXPECT_EQ(ToJson(AbilityNodeData(FixedPoint::Half)), R"({"Value":"0.5"})");
}
