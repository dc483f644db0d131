#include <filesystem>
#include <gtest/gtest.h>
#include <stdlib.h>

/// Runs the tests in UTC, in American English and without a proxy, whatever the machine is set to, and with heroes,
/// dungeons and prices of their own, so that none depends on the game's balance.
int main(int count, char** arguments) {
    setenv("TZ", "UTC", 1);
    setenv("LANG", "en_US", 1);
    setenv("no_proxy", "*", 1);
    setenv("KORVANE_EXTRA_DATA", std::filesystem::absolute("tests/data").c_str(), 1);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
