#pragma once
#include "common/json/Json.h"
#include <optional>

namespace Korvane::Client {
using namespace Common;

/// Stores small records as files in the app's data folder, under exactly the given file name.
struct LocalPersistentDataWrapper {
    /// Replaces the file atomically, as a `SaveFile`. A failure is logged, and the game goes on.
    template <class T> void Save(const std::string& fileName, const T& record) { Write(fileName, ToJson(record)); }
    /// Throws a FileException when there is no such file, and a FormatException when it holds something else.
    template <class T> T Load(const std::string& fileName) const { return FromJson<T>(Read(fileName)); }
    /// None when it can't be read.
    template <class T> std::optional<T> TryLoad(const std::string& fileName) const {
        try {
            return Load<T>(fileName);
        } catch (const Exception&) {
            return {};
        }
    }
    void Erase(const std::string& fileName);

private:
    static void Write(const std::string& fileName, const std::string& text);
    static std::string Read(const std::string& fileName);
};

} // namespace Korvane::Client
