#include "common/errors/Log.h"
#include "common/errors/Errors.h"
#include <cstdio>

namespace Common {

std::vector<std::string>& LoggedFailures() {
    static std::vector<std::string> failures;
    return failures;
}

void LogFailure(std::string_view where, std::exception_ptr failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const Cancelled&) {
    } catch (const std::exception& error) {
        LoggedFailures().push_back(std::string(where) + ": " + error.what());
        std::fprintf(stderr, "[error] %s\n", LoggedFailures().back().c_str());
    }
}

} // namespace Common
