#include <gtest/gtest.h>
#include <stdlib.h>

/// Runs the tests in UTC and in American English, whatever the machine is set to.
int main(int count, char** arguments) {
    setenv("TZ", "UTC", 1);
    setenv("LANG", "en_US", 1);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
