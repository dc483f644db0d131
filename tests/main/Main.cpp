#include <gtest/gtest.h>
#include <stdlib.h>

/// Runs the tests in UTC, whatever the time zone of the machine.
int main(int count, char** arguments) {
    setenv("TZ", "UTC", 1);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
