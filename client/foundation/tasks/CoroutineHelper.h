#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include <map>

namespace Korvane::Client {
using namespace Engine;

/// Groups of routines. A whole group can be stopped at once.
enum class ECoroutineGroup { DEFAULT, GAME, FILE_LOADING, SERVER };
DESCRIBE_ENUM(ECoroutineGroup, DEFAULT, GAME, FILE_LOADING, SERVER)

/// Runs the routines of one group. It persists across scenes.
class CoroutineHost : public Component {
public:
    /// Lets a routine be started by a name.
    void Register(const std::string& name, std::function<Routine()> make);
    /// Throws a KeyNotFoundException for a name that nobody has registered.
    RoutineHandle Start(const std::string& name);
    using Component::Start;
    void Stop(const std::string& name);
    BOOST_DESCRIBE_CLASS(CoroutineHost, (Component), (), (), ())

private:
    struct Named {
        std::function<Routine()> make;
        std::vector<RoutineHandle> started;
    };
    std::map<std::string, Named> _named;
};

/// Runs a routine, then calls `onDone` unless it was stopped or has failed.
Routine CoroutineWrapper(Routine routine, Callback onDone);
/// Runs a routine on a component. The task is cancelled if the routine is stopped or fails.
Task<> StartCoroutineAsTask(Component& host, Routine routine);

/// Runs routines that belong to no screen or scene. One that belongs to a component is started there:
/// `Start(FadeOut())`.
struct CoroutineHelper {
    /// The first step runs now. `onDone` is called as by `CoroutineWrapper`.
    static RoutineHandle StartCoroutine(Routine routine, ECoroutineGroup group, Callback onDone = {});
    static RoutineHandle StartCoroutine(const std::string& routineName, ECoroutineGroup group);
    /// A routine that starts another one in a group and waits for its end: `co_await StartCoroutineWithYield(…)`. The
    /// other one goes on when the caller is stopped.
    static Routine StartCoroutineWithYield(Routine routine, ECoroutineGroup group, Callback onDone = {});
    static Task<> StartCoroutineAsTask(Routine routine, ECoroutineGroup group);

    static void StopCoroutine(const std::string& routineName, ECoroutineGroup group);
    static void StopAll(ECoroutineGroup group);

    /// Created on first use.
    static CoroutineHost& GetHost(ECoroutineGroup group);
};

} // namespace Korvane::Client
