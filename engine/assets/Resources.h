#pragma once
#include "engine/assets/Content.h"

namespace Engine {

/// Loads packaged content by its path in `content/resources/`.
struct Resources {
    /// Returns an asset as a cached `std::shared_ptr<T>`, an object or component as `Template<T>`. Absent if the file
    /// is missing, has another type or is outside the folder.
    template <class T> static auto Load(const std::string& path) { return Content::Get().Find<T>("resources/" + path); }
};

} // namespace Engine
