#pragma once
#include <string>

namespace Engine {

/// A key-value store for this installation's settings. `Set` writes the file before it returns. If that fails it is
/// logged, and the next write includes the value.
struct Preferences {
    static bool Has(const std::string& key);
    static std::string Text(const std::string& key, const std::string& fallback = "");
    static float Number(const std::string& key, float fallback = 0);
    static void Set(const std::string& key, const std::string& text);
    static void Set(const std::string& key, float number);
    /// For a value that changes many times a second. It is written by the next `Set` or `Flush`, or when the app ends.
    static void SetDeferred(const std::string& key, float number);
    static void Flush();
};

} // namespace Engine
