#pragma once
#include "common/errors/Log.h"
#include <string>

/// The message of the exception that a call throws, as in the log, or "none".
template <class F> std::string ErrorMessageOf(F f) {
    try {
        f();
    } catch (const std::exception&) {
        return Common::ExceptionMessage(std::current_exception());
    }
    return "none";
}
