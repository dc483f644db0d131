#pragma once
#include "engine/assets/Resources.h"

namespace Korvane::Client {

/// Base of loaders that know their path: `struct ColorSettingsLoader : ResourceLoader<const ColorSettings>`.
template <class T> class ResourceLoader {
public:
    explicit ResourceLoader(std::string path) : _path(std::move(path)) {}
    /// Loads the packaged asset; null if it is missing. All callers share one instance.
    auto Load() const { return Engine::Resources::Load<T>(_path); }

private:
    const std::string _path;
};

} // namespace Korvane::Client
