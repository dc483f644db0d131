#pragma once
#include <benchmark/benchmark.h>
#include <optional>
#include <string>

/// Adds a row to the table that the program prints. A figure above its budget is marked there, and a rate below it.
/// The budgets of rates, and of times, whose names end with "(ms)" or "(s)", are scaled by the speed of a core.
///
/// Plain counters become rows without a budget, and so does the time of an iteration, unless there was only one.
void Report(benchmark::State& state, const std::string& figure, benchmark::Counter value,
            std::optional<double> budget = {});
