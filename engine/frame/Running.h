#pragma once
#include "common/errors/Finally.h"
#include "engine/frame/World.h"
#include <algorithm>

namespace Engine {

/// The running components of one type, in the order in which they began, for who needs them every frame. They tell it
/// themselves, in `Enabled` and `Disabled`. It may change while it is walked: who stops is passed over, who begins
/// waits for the next time.
template <class T> class Running {
public:
    static void Add(T& component) { Get().all.push_back(&component); }
    static void Remove(T& component) { std::ranges::replace(Get().all, &component, nullptr); }

    template <class F> static void ForEach(F&& f) {
        auto& [all, walks] = Get();
        ++walks;
        const Finally end([&] {
            if (--walks == 0) std::erase(all, nullptr);
        });
        for (std::size_t i = 0, count = all.size(); i < count; ++i)
            if (all[i] && !all[i]->object().destroyed()) f(*all[i]);
    }

private:
    struct List {
        std::vector<T*> all;
        int walks = 0;
    };
    static List& Get() { return World::Get().Part<List>(); }
};

} // namespace Engine
