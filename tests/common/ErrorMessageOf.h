#pragma once
#include <exception>
#include <string>

/// The message of the exception that a call throws, or "none".
template <class F> std::string ErrorMessageOf(F f) {
    try {
        f();
    } catch (const std::exception& failure) {
        return failure.what();
    }
    return "none";
}
