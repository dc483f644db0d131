#include "common/lists/Lists.h"
#include "common/lists/ListRandomizer.h"
#include "common/lists/OddEvenSorter.h"
#include "common/lists/TypeDictionary.h"
#include <gtest/gtest.h>

using namespace Common;

TEST(OddEvenSorter, InterleavesBothKinds) {
    const OddEvenSorter<char, bool> sorter([](char c) { return c < 'a'; }, true, false);
    const std::pair<std::string, std::string> cases[] = {{"", ""},         {"ABCxy", "AxByC"}, {"xyAB", "AxBy"},
                                                         {"xyzA", "Axyz"}, {"AxBy", "AxBy"},   {"ABC", "ABC"}};
    for (const auto& [given, expected] : cases) {
        std::vector list(given.begin(), given.end());
        sorter.Sort(list);
        EXPECT_EQ(std::string(list.begin(), list.end()), expected) << given;
    }
    const OddEvenSorter<char, char> three([](char c) { return c; }, 'A', 'x');
    std::vector<char> list{'x', '-', 'x', 'A'};
    three.Sort(list);
    EXPECT_EQ(std::string(list.begin(), list.end()), "Ax-x");
}

TEST(ListRandomizer, SamplesWithOrWithoutReplacement) {
    struct : IRandom {
        int Next(int, int maxValue) override { return (++draws, maxValue - 1); }
        FixedPoint Next(FixedPoint minValue, FixedPoint) override { return minValue; }
        int draws = 0;
    } last;
    const ListRandomizer randomizer(last);
    const std::vector<int> source{1, 2, 3};
    EXPECT_EQ(randomizer.GetRandom(source, 2, RandomCondition::Unique), (std::vector{3, 2}));
    EXPECT_EQ(randomizer.GetRandom(source, 9, RandomCondition::Unique), (std::vector{3, 2, 1}));
    EXPECT_EQ(randomizer.GetRandom(source, 4, RandomCondition::AllowDuplicates), (std::vector{3, 3, 3, 3}));
    EXPECT_EQ(last.draws, 9);
    EXPECT_TRUE(randomizer.GetRandom(source, -1, RandomCondition::AllowDuplicates).empty());
    EXPECT_TRUE(randomizer.GetRandom(std::vector<int>(), 1, RandomCondition::AllowDuplicates).empty());
}

TEST(TypeDictionary, HoldsOneValueOfAType) {
    TypeDictionary values;
    auto& text = values.Add(std::string("a"));
    values.Add(1);
    text += "b";
    EXPECT_EQ(values.Get<std::string>(), "ab");
    EXPECT_THROW(values.Add(2), ArgumentException);
    values.Remove<int>();
    EXPECT_EQ(values.GetOrDefault<int>(), nullptr);
    EXPECT_THROW(values.Get<int>(), KeyNotFoundException);
    EXPECT_EQ(values.Add(2), 2);
}

TEST(Lists, IndexOfTakesAValueOrAPredicate) {
    const std::vector<int> list{1, 4, 9};
    EXPECT_EQ(IndexOf(list, 9), 2);
    EXPECT_EQ(IndexOf(list, 5), -1);
    EXPECT_EQ(IndexOf(list, [](int each) { return each > 1; }), 1);
}
