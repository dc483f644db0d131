#pragma once
#include <exception>
#include <string>

/// What a call fails with, or "none".
template <class F> std::string FailureOf(F f) {
    try {
        f();
    } catch (const std::exception& failure) {
        return failure.what();
    }
    return "none";
}
