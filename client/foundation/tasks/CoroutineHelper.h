#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include <map>

namespace Korvane::Client {
using namespace Engine;

/// What routines are for. All of one group can be stopped together.
enum class ECoroutineGroup { DEFAULT, GAME, FILE_LOADING, SERVER };
DESCRIBE_ENUM(ECoroutineGroup, DEFAULT, GAME, FILE_LOADING, SERVER)

/// Routines of a group run on such a component, which outlives the scenes.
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

/// A routine that calls back at the end of another one, unless that was stopped with it or has failed.
Routine CoroutineWrapper(Routine routine, Callback onDone);
/// Runs a routine on a component. Who waits is cancelled when the routine is stopped or fails.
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

    /// Made at its first use.
    static CoroutineHost& HostOf(ECoroutineGroup group);
};

} // namespace Korvane::Client
