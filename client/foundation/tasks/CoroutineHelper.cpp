/*
 * Runs routines on persistent host components, one for each group, made when the group is first
 * used. Starting goes through GetHost, which makes what is missing, and stopping through FindHost,
 * which doesn't.
 */
#include "client/foundation/tasks/CoroutineHelper.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

// ---- named routines

void CoroutineHost::Register(const std::string& name, std::function<Routine()> make) {
    // Registering a name again also empties its list of started routines, so Stop no longer
    // reaches the earlier ones.
    _named[name] = {std::move(make)};
}

RoutineHandle CoroutineHost::Start(const std::string& name) {
    const auto found = _named.find(name);
    if (found == _named.end()) throw KeyNotFoundException("No routine is registered as \"" + name + "\".");
    auto& started = found->second.started;
    // Ended routines are dropped at each start, which keeps the list from growing.
    std::erase_if(started, [](const RoutineHandle& routine) { return !routine.running(); });
    return started.emplace_back(Start(found->second.make()));
}

void CoroutineHost::Stop(const std::string& name) {
    // Walks through a copy, as stopping a routine may run code that changes the list.
    if (const auto found = _named.find(name); found != _named.end())
        for (const auto& routine : std::vector(found->second.started)) routine.Stop();
}

// ---- completion

Routine CoroutineWrapper(Routine routine, Callback onDone) {
    co_await std::move(routine);
    onDone();
}

Task<> StartCoroutineAsTask(Component& host, Routine routine) {
    const Completion<> done;
    // The routine's callback holds the other copy of the completion. If it goes away uncalled, the
    // task is cancelled.
    host.Start(CoroutineWrapper(std::move(routine), {Callback::NoOwner(), [done] { done.Set(); }}));
    return done.task();
}

// ---- groups

struct CoroutineHosts {
    Ref<SceneObject> root;
    std::map<ECoroutineGroup, Ref<CoroutineHost>> groups;
};

CoroutineHost& CoroutineHelper::GetHost(ECoroutineGroup group) {
    auto& [root, groups] = World::Get().Singleton<CoroutineHosts>();
    if (!root) {
        root = SceneObject::Make("CoroutineHelper");
        // The hosts are children of the root, so they survive a scene change with it.
        root->MakePersistent();
    }
    auto& host = groups[group];
    // GAME gets "CoroutineContainer_GAME". A destroyed host leaves an empty reference and is made
    // anew.
    if (!host) host = SceneObject::Make("CoroutineContainer_" + std::string(NameOf(group)), root).Add<CoroutineHost>();
    return *host;
}

RoutineHandle CoroutineHelper::StartCoroutine(Routine routine, ECoroutineGroup group, Callback onDone) {
    return GetHost(group).Start(CoroutineWrapper(std::move(routine), std::move(onDone)));
}

RoutineHandle CoroutineHelper::StartCoroutine(const std::string& routineName, ECoroutineGroup group) {
    return GetHost(group).Start(routineName);
}

Routine CoroutineHelper::StartCoroutineWithYield(Routine routine, ECoroutineGroup group, Callback onDone) {
    co_await StartCoroutine(std::move(routine), group, std::move(onDone));
}

Task<> CoroutineHelper::StartCoroutineAsTask(Routine routine, ECoroutineGroup group) {
    // Without the qualifier, the member of the same name would hide the free function.
    return Client::StartCoroutineAsTask(GetHost(group), std::move(routine));
}

static Ref<CoroutineHost> FindHost(ECoroutineGroup group) {
    // An unused group yields an empty reference, so stopping it does nothing.
    return World::Get().Singleton<CoroutineHosts>().groups[group];
}

void CoroutineHelper::StopCoroutine(const std::string& routineName, ECoroutineGroup group) {
    if (const auto host = FindHost(group)) host->Stop(routineName);
}

void CoroutineHelper::StopAll(ECoroutineGroup group) {
    if (const auto host = FindHost(group)) host->StopAll();
}

} // namespace Korvane::Client
