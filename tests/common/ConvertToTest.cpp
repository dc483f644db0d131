#include "common/conversions/ConvertTo.h"
#include "common/conversions/Base64.h"
#include <gtest/gtest.h>
#include <vector>

using namespace Common;

namespace {
enum class Constraint { MustBeTargeted = -1, None, MustNotBeTargeted };
DESCRIBE_ENUM(Constraint, MustBeTargeted, None, MustNotBeTargeted)
} // namespace

TEST(ConvertTo, ConvertsGameDataValues) {
    const std::string text = "mustBeTargeted";
    EXPECT_EQ(ConvertTo<Constraint>(text), Constraint::MustBeTargeted);
    EXPECT_EQ(ConvertTo<FixedPoint>(Constraint::MustBeTargeted), FixedPoint(-1));
    EXPECT_EQ(ConvertTo<Constraint>(FixedPoint(-1)), Constraint::MustBeTargeted);
    EXPECT_EQ(ConvertTo<FixedPoint>(3), FixedPoint(3));
    EXPECT_EQ(ConvertTo<int>("-12"), -12);
    EXPECT_EQ(ConvertTo<FixedPoint>("2.5e-1"), FixedPoint(0.25));
    EXPECT_TRUE(ConvertTo<bool>("TRUE"));
    EXPECT_EQ(ConvertTo<Guid>("00000001-0000-0000-0000-000000000000"), AsGuid(std::int64_t(1)));
    EXPECT_EQ(ConvertTo<std::string>(true) + ConvertTo<std::string>(FixedPoint(0.25)), "True0.25");
}

TEST(ConvertTo, RejectsInconvertibleValues) {
    for (const char* wrong : {"", "3 ", "3.5", "+-3", "99999999999"}) EXPECT_FALSE(TryConvertTo<int>(wrong)) << wrong;
    EXPECT_FALSE(TryConvertTo<int>(std::vector{1}));
    EXPECT_FALSE(TryConvertTo<std::vector<int>>(1));
    try {
        ConvertTo<Constraint>("Sometimes");
        ADD_FAILURE();
    } catch (const InvalidCastException& failure) {
        EXPECT_STREQ(failure.what(), "\"Sometimes\" cannot be converted to Constraint.");
    }
}

TEST(Base64, ReadsWhatItWrites) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\0\xff", 2), "AP8="}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(EncodeBase64(bytes), text);
        EXPECT_EQ(DecodeBase64(text), bytes);
    }
    for (const char* wrong : {"Zg=", "Z", "Z*9v"}) EXPECT_EQ(DecodeBase64(wrong), "") << wrong;
}
