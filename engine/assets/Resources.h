#pragma once
#include "engine/assets/Content.h"

namespace Engine {

/// What the app brings along, by its path below `content/resources/`.
struct Resources {
    /// An asset as `std::shared_ptr<T>`, the same one each time; an object or a component as `Template<T>`. Absent when
    /// there is none there or it is of another type. A path that leads elsewhere counts as none.
    template <class T> static auto Load(const std::string& path) { return Content::Get().Find<T>("resources/" + path); }
};

} // namespace Engine
