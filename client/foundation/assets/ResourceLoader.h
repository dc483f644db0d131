#pragma once
#include "engine/assets/Resources.h"

namespace Korvane::Client {

/// Base of loaders that know their path: `struct ColorSettingsLoader : ResourceLoader<const ColorSettings>`.
template <class T> class ResourceLoader {
public:
    explicit ResourceLoader(std::string path) : _path(std::move(path)) {}
    /// The asset that the app brings along, absent when there is none. All get the same one.
    auto Load() const { return Engine::Resources::Load<T>(_path); }

private:
    const std::string _path;
};

} // namespace Korvane::Client
