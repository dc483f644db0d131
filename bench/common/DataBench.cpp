/*
 * Measures reading a large JSON text into described structs, and multiplying fixed-point numbers.
 * The text is generated from sample abilities before the timed loop, so only parsing counts.
 */
#include "common/json/Json.h"
#include <benchmark/benchmark.h>

using namespace Common;

namespace {

// The shape of the largest resource: many small records in lists in records.
struct Input {
    std::string Name, Value;
    int Index = 0;
};
// Boost.Describe knows only the members listed here, so a new field has to be added to the list as
// well.
BOOST_DESCRIBE_STRUCT(Input, (), (Name, Value, Index))
struct Node {
    Guid Id;
    std::string Kind;
    std::vector<Input> Inputs;
    std::vector<Guid> Next;
};
BOOST_DESCRIBE_STRUCT(Node, (), (Id, Kind, Inputs, Next))
struct Ability {
    Guid Id;
    DateTime CreatedAt;
    std::optional<DateTime> ModifiedAt;
    std::string Name, Description;
    FixedPoint Power;
    OrderedMap<int, FixedPoint> Factors;
    std::vector<Node> Nodes;
};
BOOST_DESCRIBE_STRUCT(Ability, (), (Id, CreatedAt, ModifiedAt, Name, Description, Power, Factors, Nodes))

std::string GameData(std::size_t size) {
    std::vector<Ability> abilities;
    const auto one = [] {
        Ability ability{Guid::New(),
                        DateTime(2026, 1, 2, 3, 4, 5),
                        DateTime(2026, 2, 3),
                        "Thunder of the old oak",
                        "Strikes all enemies and leaves the weakest one without a shield.",
                        FixedPoint(12.625)};
        // Sevenths do not come out even, so these factors carry a full set of decimals, unlike
        // 12.625 above.
        for (int level = 1; level <= 5; ++level) ability.Factors[level] = FixedPoint(level) / 7;
        for (int i = 0; i < 12; ++i)
            ability.Nodes.push_back({Guid::New(),
                                     "ApplyDamage",
                                     {{"Amount", "0.25", i}, {"Targets", "AllEnemies", 1}, {"Condition", "", 2}},
                                     {Guid::New(), Guid::New()}});
        return ability;
    };
    // Integer division by the length of one sample record: 5,000,000 characters at 2,500 each
    // would give 2,000 abilities. A size below one record gives an empty list.
    const auto count = size / ToJson(one()).size();
    while (abilities.size() < count) abilities.push_back(one());
    return ToJson(abilities);
}

void ReadGameData(benchmark::State& state) {
    const auto text = GameData(5'000'000);
    // The parsed list is a temporary, so freeing it is part of each iteration.
    for (auto _ : state) benchmark::DoNotOptimize(FromJson<std::vector<std::shared_ptr<const Ability>>>(text));
    state.SetBytesProcessed(std::int64_t(state.iterations() * text.size()));
}
BENCHMARK(ReadGameData)->Unit(benchmark::kMillisecond);

void MultiplyFixedPoint(benchmark::State& state) {
    // A factor just below 1 keeps the running product from overflowing, however many iterations
    // there are: the first gives about 1.00007.
    FixedPoint value = FixedPoint(1.0001), factor = FixedPoint(0.99997);
    for (auto _ : state) {
        value *= factor; // each product depends on the previous one
        benchmark::DoNotOptimize(value);
    }
}
BENCHMARK(MultiplyFixedPoint);

} // namespace
