#include "common/checks/Checks.h"

namespace Common {

static ArgumentException Empty(const char* paramName) {
    return ArgumentException(std::string(paramName) + " cannot be empty.", paramName);
}

const std::string& VerifyNotEmpty(const std::string& value, const char* paramName) {
    if (value.empty()) throw Empty(paramName);
    return value;
}

const Guid& VerifyNotEmpty(const Guid& value, const char* paramName) {
    if (value.IsEmpty()) throw Empty(paramName);
    return value;
}

} // namespace Common
