#include "bench/CoreSpeed.h"
#include "engine/render/RenderProfile.h"
#include <algorithm>
#include <benchmark/benchmark.h>
#include <glm/mat4x4.hpp>
#include <memory_resource>
#include <random>
#include <sched.h>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

using namespace std::chrono;

/// The kind of work that the game does most, without its own code, whose speed is to be judged: it names objects, moves
/// each with its parent, sorts them and finds them by their names. The memory is its own, because the time that the
/// heap takes depends on what the program did before.
static void MoveObjects(std::span<std::byte> memory) {
    struct Object {
        int parent;
        std::string_view name;
        glm::mat4 transform;
    };
    std::pmr::monotonic_buffer_resource pool(memory.data(), memory.size(), std::pmr::null_memory_resource());
    std::pmr::vector<Object> objects(&pool);
    std::pmr::unordered_map<std::pmr::string, int> parents(&pool);
    std::minstd_rand random(1);
    for (int i = 0; i < 400; ++i) {
        const int parent = int(random() % (i + 1));
        std::pmr::string name("The name of object ", &pool);
        name += std::to_string(random());
        objects.push_back(
            {parent, parents.emplace(std::move(name), parent).first->first, glm::mat4(float(random() % 1000) / 1000)});
    }
    for (auto& object : objects) object.transform = objects[object.parent].transform * object.transform;
    std::ranges::sort(objects, {}, [](const Object& object) { return object.transform[0].x; });
    int sum = 0;
    for (const auto& object : objects) sum += parents.at(std::pmr::string(object.name, &pool));
    benchmark::DoNotOptimize(sum);
}

double MeasureCoreSpeed() {
    constexpr duration<double, std::micro> Reference = 53us;
    std::vector<std::byte> memory(400'000);
    std::vector<nanoseconds> rounds;
    cpu_set_t all;
    sched_getaffinity(0, sizeof all, &all);
    for (int core = 0; core < CPU_SETSIZE; ++core) {
        if (!CPU_ISSET(core, &all)) continue;
        cpu_set_t one;
        CPU_ZERO(&one);
        CPU_SET(core, &one);
        sched_setaffinity(0, sizeof one, &one);
        for (const auto end = steady_clock::now() + 200ms / CPU_COUNT(&all); steady_clock::now() < end;) {
            const auto begin = Engine::ThreadTime();
            MoveObjects(memory);
            rounds.push_back(Engine::ThreadTime() - begin);
        }
    }
    sched_setaffinity(0, sizeof all, &all);
    std::ranges::sort(rounds);
    return Reference / rounds[rounds.size() / 20];
}
