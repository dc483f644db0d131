#pragma once
#include <string>

namespace Engine {

/// A key-value store for this installation's settings. Each change is written to disk before the call returns.
struct Preferences {
    static bool Has(const std::string& key);
    static std::string Text(const std::string& key, const std::string& fallback = "");
    static float Number(const std::string& key, float fallback = 0);
    static void Set(const std::string& key, const std::string& text);
    static void Set(const std::string& key, float number);
};

} // namespace Engine
