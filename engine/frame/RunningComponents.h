#pragma once
#include "common/errors/Finally.h"
#include "engine/frame/World.h"
#include <algorithm>

namespace Engine {

/// The running components of one type, in the order they were enabled, for per-frame updates. Components add and remove
/// themselves in `Enabled` and `Disabled`. During `ForEach`, removed ones are skipped and added ones wait for the next
/// call.
template <class T> class RunningComponents {
public:
    static void Add(T& component) { Get().all.push_back(&component); }
    static void Remove(T& component) { std::ranges::replace(Get().all, &component, nullptr); }

    template <class F> static void ForEach(F&& f) {
        auto& [all, iterationDepth] = Get();
        ++iterationDepth;
        const Finally end([&] {
            if (--iterationDepth == 0) std::erase(all, nullptr);
        });
        for (std::size_t i = 0, count = all.size(); i < count; ++i)
            if (all[i] && !all[i]->object().destroyed()) f(*all[i]);
    }

private:
    struct List {
        std::vector<T*> all;
        int iterationDepth = 0;
    };
    static List& Get() { return World::Get().Singleton<List>(); }
};

} // namespace Engine
