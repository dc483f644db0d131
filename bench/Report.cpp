/*
 * Prints benchmark results as a table of figures, values and budgets, and holds the `main` that
 * runs the benchmarks. `Report` stores a figure and its budget as two counters of the benchmark's
 * state. After the run `TableReporter` pairs them again by name and compares them. Budgets for
 * times and rates are first scaled by the speed of a core, which is measured once and passed on to
 * child processes through the environment.
 */
#include "bench/Report.h"
#include "bench/CoreSpeed.h"
#include <cmath>
#include <cstdlib>
#include <fmt/format.h>
#include <utility>

/// A budget travels as a second counter, whose name begins with this.
static const std::string BudgetPrefix = "budget of ";

void Report(benchmark::State& state, const std::string& figure, benchmark::Counter value,
            std::optional<double> budget) {
    state.counters[figure] = value;
    // Counters of several threads are added up, so the budget is averaged over them: four threads
    // with 50 each give 200, then 50 again.
    if (budget) state.counters[BudgetPrefix + figure] = {*budget, benchmark::Counter::kAvgThreads};
}

namespace {

/// Set for the processes that a benchmark starts, so that they neither measure nor print anything before it.
constexpr const char* SpeedVariable = "KORVANE_CORE_SPEED";

double GetCoreSpeed() {
    if (const char* speed = std::getenv(SpeedVariable)) return std::stod(speed);
    const double speed = MeasureCoreSpeed();
    setenv(SpeedVariable, std::to_string(speed).c_str(), true);
    fmt::print("Speed of a core: {:.2f}. The budgets with a ~ are scaled by it.\n", speed);
    return speed;
}

/// Prints a row for each figure: benchmark, figure, value and budget. `bench/run` prints the heading.
class TableReporter : public benchmark::BenchmarkReporter {
public:
    // Set by errors alone. A missed budget is marked in the table but leaves the exit code at 0.
    bool failed = false;

private:
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const auto& run : runs) {
            _name = run.run_name.function_name + (run.run_name.args.empty() ? "" : "/" + run.run_name.args);
            failed |= run.error_occurred;
            if (run.error_occurred)
                fmt::print("{:<36}FAILED: {}\n", _name, run.error_message);
            else
                PrintFigures(run);
        }
        std::fflush(stdout);
    }

    void PrintFigures(const Run& run) {
        if (run.iterations > 1)
            PrintRow(fmt::format("time ({})", GetTimeUnitString(run.time_unit)), run.GetAdjustedRealTime(), {});
        for (const auto& [figure, counter] : run.counters) {
            if (figure.starts_with(BudgetPrefix)) continue;
            const auto budget = run.counters.find(BudgetPrefix + figure);
            const bool isRate = counter.flags & counter.kIsRate;
            // Names such as "items_per_second", which the library uses, already contain the unit.
            const bool lacksUnit = isRate && !figure.ends_with("_per_second");
            PrintRow(figure + (lacksUnit ? " a second" : ""), counter,
                     budget == run.counters.end() ? std::optional<double>() : budget->second.value, isRate);
        }
    }

    void PrintRow(const std::string& figure, double value, std::optional<double> budget, bool isRate = false) {
        fmt::print("{:<36}{:<32}{:>10}", std::exchange(_name, {}), figure, Format(value));
        const bool isTime = figure.ends_with("(ms)") || figure.ends_with("(s)");
        // On a core of speed 2, a time budget of 50 ms becomes 25 and a rate budget of 30 becomes
        // 60. Other figures are not scaled.
        if (budget) PrintBudget(value, *budget, isRate ? _coreSpeed : isTime ? 1 / _coreSpeed : 1, isRate);
        fmt::print("\n");
    }

    static void PrintBudget(double value, double budget, double scale, bool isRate) {
        const double scaled = budget * scale;
        // Reaching the budget exactly meets it, so a budget of 0 is met by a count of 0.
        const bool isMet = isRate ? value >= scaled : value <= scaled;
        const char* const mark = isRate ? "  UNDER" : "  OVER";
        fmt::print("{:>9}{}", scale == 1 ? fmt::to_string(budget) : "~" + Format(scaled), isMet ? "" : mark);
    }

    static std::string Format(double value) {
        // So 3 prints as 3, 1.234 as 1.23, 12.34 as 12.3 and 123.4 as 123.
        const int decimals = value == std::round(value) || std::abs(value) >= 100 ? 0 : std::abs(value) >= 10 ? 1 : 2;
        return fmt::format("{:.{}f}", value, decimals);
    }

    const double _coreSpeed = GetCoreSpeed();
    std::string _name; // only a benchmark's first row shows it
};

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    // Built after the arguments are checked, because its constructor may have to measure the speed
    // of a core.
    TableReporter table;
    benchmark::RunSpecifiedBenchmarks(&table);
    return table.failed;
}
