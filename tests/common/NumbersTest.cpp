#include "common/json/Json.h"
#include <gtest/gtest.h>

using namespace Common;

TEST(FixedPoint, ReadsAndWritesDecimalText) {
    const std::pair<const char*, std::int64_t> cases[] = {{"0.6", 2576980378},
                                                          {"0.5", 2147483648},
                                                          {"-1.25", -5368709120},
                                                          {"12e2", 1200ll << 32},
                                                          {"0.0000000001", 0},
                                                          {"-0.0000000002", -1},
                                                          {"1e-3", 4294967},
                                                          {"99999999999", FixedPoint::MaxValue.Raw()},
                                                          {"-1e40", FixedPoint::MinValue.Raw()},
                                                          {"2147483647.9999999999", FixedPoint::MaxValue.Raw()}};
    for (const auto& [text, raw] : cases) EXPECT_EQ(FixedPoint::Parse(text).Raw(), raw) << text;
    for (const char* text : {"", ".", "1,5", "1e", "--1", "0x1", "1 "})
        EXPECT_THROW(FixedPoint::Parse(text), FormatException) << text;
    EXPECT_EQ(FixedPoint(0.6).ToString(), "0.6");
    for (std::int64_t raw : {std::int64_t(1), std::int64_t(-1), std::int64_t(429496730), std::int64_t(4294967295),
                             std::int64_t(123456789012345678), FixedPoint::MaxValue.Raw(), FixedPoint::MinValue.Raw()})
        EXPECT_EQ(FixedPoint::Parse(FixedPoint::FromRaw(raw).ToString()).Raw(), raw) << raw;
}

TEST(FixedPoint, RoundsAndClampsAsThePeersDo) {
    EXPECT_EQ((FixedPoint::FromRaw(-3) * FixedPoint::Half).Raw(), -2);
    EXPECT_EQ((FixedPoint::FromRaw(3) / FixedPoint::Two).Raw(), 2);
    EXPECT_EQ((FixedPoint::FromRaw(-3) / FixedPoint::Two).Raw(), -2);
    EXPECT_EQ((FixedPoint(10) / 3).Raw(), 14316557653);
    EXPECT_EQ(int(FixedPoint(-0.5)), -1);
    EXPECT_EQ(FixedPoint::MaxValue + 1, FixedPoint::MaxValue);
    EXPECT_EQ(FixedPoint::MinValue * 2, FixedPoint::MinValue);
    EXPECT_EQ(-FixedPoint::MinValue, FixedPoint::MaxValue);
    EXPECT_THROW(FixedPoint::One / 0, DivideByZeroException);
}

TEST(Guid, SpellsItsBytes) {
    EXPECT_EQ(AsGuid(1).ToString(), "00000001-0000-0000-0000-000000000000");
    EXPECT_EQ(GuidExtensions::Hash("abc").ToString(), "98500190-d23c-b04f-d696-3f7d28e17f72");
    for (const char* text : {"98500190D23CB04FD6963F7D28E17F72", "{98500190-d23c-b04f-d696-3f7d28e17f72}",
                             "(98500190D23CB04FD6963F7D28E17F72)"})
        EXPECT_EQ(Guid::Parse(text), GuidExtensions::Hash("abc")) << text;
    for (const char* text :
         {"", "98500190", "{98500190-d23c-b04f-d696-3f7d28e17f72)", "9850019-0d23c-b04f-d696-3f7d28e17f72"})
        EXPECT_THROW(Guid::Parse(text), FormatException) << text;
}
