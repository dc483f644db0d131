#pragma once
#include "common/json/Json.h"
#include <optional>

namespace Korvane::Client {
using namespace Common;

/// Small records of this installation, each in a file of its own among the app's data. The file has exactly the name
/// that it is given.
struct LocalPersistentDataWrapper {
    /// What was there before is kept until the new record is safely on disk. Throws a FileException.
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
