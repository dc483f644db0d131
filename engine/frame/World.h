#pragma once
#include "engine/scene/SceneObject.h"
#include <typeindex>

namespace Engine {

/// Owns all state that changes from frame to frame. The app has one and each test creates its own; only one exists at a
/// time. Main thread only.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    static World& Get();

    /// Runs one frame, `seconds` of real time after the previous one. See `Frame.cpp` for the order of steps.
    void Frame(double seconds);

    // ---- time. Measure durations against a stored start time, so that equal waits end in the same frame.
    std::uint64_t frame = 0; // frame counter
    double time = 0;         // game time
    double realTime = 0;     // since the start
    float deltaTime = 0;     // game time of this frame
    float realDeltaTime = 0; // unscaled
    float timeScale = 1;     // game time per real time
    static constexpr double FixedStep = 0.02;

    // ---- events for services; components use their hooks
    Event<> FixedStepped;          // once per elapsed `FixedStep` of game time
    Event<> Ticked;                // once a frame, before `Updated`
    Event<> DrawingBegins;         // layout and poses are final
    Event<> Paused, Resumed, Quit; // of the application
    Event<> Ending;                // everything can still be used, for the last time

    // ---- scenes. Each is an object whose children are the scene's root objects.

    /// The loaded scenes, in load order.
    std::vector<Ref<SceneObject>> Scenes() const;
    Ref<SceneObject> FindScene(std::string_view name) const;
    /// The default parent of new objects. Its `Atmosphere` is used for rendering.
    SceneObject& ActiveScene() const { return *_activeScene; }
    void SetActiveScene(SceneObject& scene) { _activeScene = scene; }

    /// Destroys all non-persistent objects. The new scene is created and made active at the end of this frame. Throws
    /// without changing anything if the scene does not exist.
    Task<Ref<SceneObject>> LoadScene(const std::string& name);
    /// Loads a scene additively at the end of this frame. The result is the new scene, after its first hooks have run.
    Task<Ref<SceneObject>> AddScene(const std::string& name);

    /// Destroys a scene; completes when it is gone. There is always an active scene, if necessary a new empty one.
    Task<> UnloadScene(SceneObject& scene);

    // ---- look-ups in all scenes, in load order, then depth first

    /// The first component of that type on an active object.
    template <class T> Ref<T> Find() const { return _root.GetInChildren<T>(); }
    template <class T> std::vector<Ref<T>> FindAll(bool includeInactive = true) const {
        return _root.GetAllInChildren<T>(includeInactive);
    }
    /// The first object with the tag, inactive ones too.
    Ref<SceneObject> FindByTag(std::string_view tag) const;

    /// The root of the hierarchy: persistent objects first, then the scenes.
    SceneObject& root() { return _root; }

    /// This world's single instance of T: created on first use, destroyed with the world.
    template <class T> T& Singleton() {
        auto& singleton = _singletons[typeid(T)];
        if (!singleton) singleton = std::make_shared<T>();
        return *static_cast<T*>(singleton.get());
    }

private:
    friend class SceneObject;
    struct Loading {
        Ref<SceneObject> original; // absent when its bundle is closed meanwhile
        std::string name;
        Ref<SceneObject> placeholder; // parent of new objects until `LoadScene` finishes
        Completion<Ref<SceneObject>> done;
    };
    SceneObject& AddSceneRoot(std::unique_ptr<SceneObject> scene);
    void AdvanceTime(double seconds);
    void StepFixed();
    /// Calls the hook on all running components in hierarchy order, after `Started` on the new ones.
    void CallComponents(void (Component::*hook)());
    void FlushDestroyed();
    void FinishSceneLoads();

    struct Current {
        explicit Current(World& world);
        ~Current();
    } _current{*this}; // declared first, so destroyed last
    std::unordered_map<std::type_index, std::shared_ptr<void>> _singletons;
    MainQueue _queue;
    SceneObject _root{"World"};
    Ref<SceneObject> _persistent, _activeScene;
    std::vector<Loading> _loading;
    std::vector<Completion<>> _unloading;
    std::vector<Component*> _running; // reused to avoid allocations
    std::vector<SceneObject*> _destroyed;
    std::uint64_t _fixedSteps = 0;
};

} // namespace Engine
