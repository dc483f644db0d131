/*
 * Checks how values become text for the player and how messages reach the log. Most cases are
 * tables or single calls with the exact expected string. Where an error is expected, a capture
 * object collects it, and taking its entries also shows that nothing else was reported.
 */
#include "client/foundation/log/ILog.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/text/TextFormat.h"
#include "client/foundation/values/Neighbours.h"
#include "common/errors/Errors.h"
#include "common/errors/Log.h"
#include <gmock/gmock.h>

using namespace Korvane::Client;
using namespace std::chrono_literals;
using testing::ElementsAre, testing::IsEmpty;

namespace {

TEST(Presentation, GroupsThousands) {
    // Digits are grouped in threes from the right and the sign is not counted as one. Halves go to
    // the even neighbour: 2.5 gives 2, 3.5 gives 4 and 1234.5 gives 1 234.
    const std::pair<std::string, std::string> cases[] = {
        {ToPresentation(0), "0"},
        {ToPresentation(999), "999"},
        {ToPresentation(-999), "-999"},
        {ToPresentation(-1234), "-1 234"},
        {ToPresentation(1234567), "1 234 567"},
        {ToPresentation(std::int64_t(12'345'678'901)), "12 345 678 901"},
        {ToPresentation(2.5f), "2"},
        {ToPresentation(3.5f), "4"},
        {ToPresentation(FixedPoint::Parse("1234.5")), "1 234"},
    };
    for (const auto& [shown, expected] : cases) EXPECT_EQ(shown, expected);
}

TEST(Presentation, FormatsTimeSpans) {
    constexpr auto Day = TimeUnit::Day, Hour = TimeUnit::Hour, Minute = TimeUnit::Minute;
    // Without a list of units the text has hours, minutes and seconds, and leading zero units are
    // dropped. Whole days are then left out, so 26 hours read as 02h; naming the day unit brings
    // them back.
    const std::pair<std::string, std::string> cases[] = {
        {ToPresentation(1h + 5min + 3s), "01h 05m 03s"},
        {ToPresentation(5min), "05m 00s"},
        {ToPresentation(TimeSpan(0)), ""},
        {ToPresentation(-1s), "Expired"},
        {ToPresentation(26h), "02h 00m 00s"},
        {ToPresentation(26h + 5min, {Day, Hour, Minute}), "01d 02h 05m"},
    };
    for (const auto& [shown, expected] : cases) EXPECT_EQ(shown, expected);
}

TEST(ToSnakeCase, SplitsAtEveryCapital) {
    // Each capital starts a new word, even within a run of capitals, but no underscore is put
    // before the first letter.
    for (const auto& [name, snake] :
         {std::pair("AppStartEvent", "app_start_event"), {"HTTPCode", "h_t_t_p_code"}, {"A", "a"}})
        EXPECT_EQ(ToSnakeCase(name), snake);
}

TEST(Neighbours, ClampToTheEndsOfTheList) {
    ErrorLogCapture failures;
    const std::vector<int> items{1, 2, 3};
    // The second argument is a value to look for, not an index. At either end of the list the
    // value itself comes back.
    EXPECT_THAT((std::array{Next(items, 1), Next(items, 3), Previous(items, 3), Previous(items, 1)}),
                ElementsAre(2, 3, 2, 1));
    EXPECT_THAT(failures.Take(), IsEmpty());
    // A value that is not in the list gives the first item and logs an error instead of throwing.
    EXPECT_EQ(Next(items, 7), 1);
    EXPECT_THAT(failures.Take(), ElementsAre("1, 2, 3 do NOT contains 7."));
}

TEST(Log, DropsMessagesBelowItsLevel) {
    ErrorLogCapture failures;
    const auto log = DefaultLogFactory::Create();
    // Sends the same messages at the given level and returns what reached stderr. The cancellation
    // is expected to leave no trace at any of the levels tried.
    const auto written = [&](LogLevel level) {
        testing::internal::CaptureStderr();
        log->SetLogLevel(level);
        log->Info("#Boot#", "[App] starts");
        log->Warning("slow");
        log->Error("broken", std::make_exception_ptr(Exception("no disk")));
        log->Error(std::make_exception_ptr(Cancelled()));
        return testing::internal::GetCapturedStderr();
    };
    EXPECT_EQ(written(LogLevel::Info), "#Boot#[App] starts\n[warning] slow\n[error] broken\nno disk\n");
    EXPECT_EQ(written(LogLevel::Error), "[error] broken\nno disk\n");
    EXPECT_EQ(written(LogLevel::None), "");
    // Three runs give two entries, as the level None also keeps errors from the capture.
    EXPECT_THAT(failures.Take(), ElementsAre("broken\nno disk", "broken\nno disk"));
}

} // namespace
TEST(TextFormat, FillsKnownPlaceholdersOnly) {
    // The text put in for {0} is itself "{1}" and must not be filled again. {2} has no argument
    // and stays, as do braces that form no placeholder.
    EXPECT_EQ(FormatText("{1} of {0}{2}{ {x}{", {"{1}", "b"}), "b of {1}{2}{ {x}{");
}

TEST(TextFormat, DecimalSignFollowsTheLocale) {
    EXPECT_EQ(FormatDecimal(12.34, 1, "en-US"), "12.3");
    EXPECT_EQ(FormatDecimal(12.34, 1, "de-DE"), "12,3");
    EXPECT_EQ(FormatDecimal(12.34, 2, "de-DE"), "12,34");
    EXPECT_EQ(FormatDecimal(12.34, 1, "de-CH"), "12.3");
    // Rounding to one digit gives 10.0, and the zero after the sign is dropped along with it.
    EXPECT_EQ(FormatDecimal(9.96, 1, "fr"), "10");
}
