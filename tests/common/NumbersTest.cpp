#include "common/json/Json.h"
#include "common/numbers/Random.h"
#include <gtest/gtest.h>

using namespace Common;

TEST(FixedPoint, ParsesDecimalText) {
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
    for (const char* text : {"", ".", "1,5", "1e", "--1", "1e+-5", "0x1", "1 "})
        EXPECT_THROW(FixedPoint::Parse(text), FormatException) << text;
}

TEST(FixedPoint, FormatsTextThatRoundTrips) {
    EXPECT_EQ(FixedPoint(0.6).ToString(), "0.6");
    for (std::int64_t raw : {std::int64_t(1), std::int64_t(-1), std::int64_t(429496730), std::int64_t(4294967295),
                             std::int64_t(123456789012345678), FixedPoint::MaxValue.Raw(), FixedPoint::MinValue.Raw()})
        EXPECT_EQ(FixedPoint::Parse(FixedPoint::FromRaw(raw).ToString()).Raw(), raw) << raw;
}

TEST(FixedPoint, ArithmeticRoundsLikeTheGateway) {
    EXPECT_EQ((FixedPoint::FromRaw(-3) * FixedPoint::Half).Raw(), -2);
    EXPECT_EQ((FixedPoint::FromRaw(3) / FixedPoint::Two).Raw(), 2);
    EXPECT_EQ((FixedPoint::FromRaw(-3) / FixedPoint::Two).Raw(), -2);
    EXPECT_EQ((FixedPoint(10) / 3).Raw(), 14316557653);
    EXPECT_EQ(int(FixedPoint(-0.5)), -1);
}

TEST(FixedPoint, SaturatesOnOverflow) {
    EXPECT_EQ(FixedPoint::MaxValue + 1, FixedPoint::MaxValue);
    EXPECT_EQ(FixedPoint::MinValue * 2, FixedPoint::MinValue);
    EXPECT_EQ(-FixedPoint::MinValue, FixedPoint::MaxValue);
}

TEST(FixedPoint, DivisionByZeroThrows) { EXPECT_THROW(FixedPoint::One / 0, DivideByZeroException); }

TEST(Guid, FormatsAsText) {
    EXPECT_EQ(AsGuid(1).ToString(), "00000001-0000-0000-0000-000000000000");
    EXPECT_EQ(GuidExtensions::Hash("abc").ToString(), "98500190-d23c-b04f-d696-3f7d28e17f72");
}

TEST(Guid, ParsesOnlyValidFormats) {
    for (const char* text : {"98500190D23CB04FD6963F7D28E17F72", "{98500190-d23c-b04f-d696-3f7d28e17f72}",
                             "(98500190D23CB04FD6963F7D28E17F72)"})
        EXPECT_EQ(Guid::Parse(text), GuidExtensions::Hash("abc")) << text;
    for (const char* text :
         {"", "98500190", "{98500190-d23c-b04f-d696-3f7d28e17f72)", "9850019-0d23c-b04f-d696-3f7d28e17f72"})
        EXPECT_THROW(Guid::Parse(text), FormatException) << text;
}

TEST(Guid, ScopeOverridesTheGenerator) {
    {
        const GuidScope scope([next = 1]() mutable { return AsGuid(next++); });
        Guid::New();
        EXPECT_EQ(Guid::New(), AsGuid(2));
    }
    EXPECT_NE(Guid::New(), Guid::New());
}

TEST(FixedPoint, RoundsHalfToEven) {
    const std::pair<double, int> rounded[] = {{0.5, 0},   {1.5, 2},  {2.5, 2},  {-0.5, 0},
                                              {-1.5, -2}, {2.51, 3}, {-2.4, -2}};
    for (const auto& [value, expected] : rounded) EXPECT_EQ(Round(FixedPoint(value)), expected) << value;
    EXPECT_EQ(Round(FixedPoint::MaxValue), FixedPoint::MaxValue);
}

TEST(FixedPoint, AggregatesLists) {
    const std::vector<FixedPoint> values{4, 1, 7, 1, 4};
    EXPECT_EQ(Sum(values), 17);
    EXPECT_EQ(Average(values), FixedPoint(3.4));
    EXPECT_EQ(Median(values), 4);
    EXPECT_EQ(Median(std::span(values).first(2)), FixedPoint(2.5));
    EXPECT_EQ(Mode(values), 4);
    EXPECT_EQ(Sum({}), 0);
    for (const auto of : {Average, Median, Mode}) EXPECT_THROW(of({}), InvalidOperationException);
}

TEST(Random, SeedDeterminesTheSequence) {
    // Computed independently from the generator's definition.
    const std::tuple<int, int, int, std::int64_t, int> cases[] = {{5489, 78, -25, 7178835960, 1918423596},
                                                                  {-7, 12, -16, 5740022812, 1236045679},
                                                                  {0, 15, 49, 12619802809, 418736386}};
    constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    for (const auto& [seed, first, second, third, fourth] : cases) {
        const auto random = MT64RandomFactory::Instance.Create(seed);
        EXPECT_EQ(random->Next(5, 5), 5);
        EXPECT_EQ(random->Next(FixedPoint::Half, FixedPoint::Half), FixedPoint::Half);
        EXPECT_EQ(random->Next(0, 100), first);
        EXPECT_EQ(random->Next(-50, 50), second);
        EXPECT_EQ(random->Next(FixedPoint(-1), FixedPoint(3)).Raw(), third);
        EXPECT_EQ(random->Next(lowest, highest), fourth);
        EXPECT_THROW(random->Next(1, 0), ArgumentOutOfRangeException);
    }
}

TEST(Random, UnseededGeneratorsDiffer) {
    constexpr int highest = std::numeric_limits<int>::max();
    const auto draw = [] { return MT64RandomFactory::Instance.Create()->Next(0, highest); };
    EXPECT_NE(std::pair(draw(), draw()), std::pair(draw(), draw()));
}
