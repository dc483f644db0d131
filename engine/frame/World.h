#pragma once
#include "engine/scene/SceneObject.h"
#include <typeindex>

namespace Engine {

/// Everything that changes from frame to frame. The app owns one, each test makes its own; one is alive at a time.
/// Main thread only.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    static World& Get();

    /// One frame, so many seconds of real time after the last one. Its order stands in `Frame.cpp`.
    void Frame(double seconds);

    // ---- time. Who measures a span keeps the time at its start and compares: what began together ends together.
    std::uint64_t frame = 0; // counts them
    double time = 0;         // of the game
    double realTime = 0;     // since the start
    float deltaTime = 0;     // of the game, in this frame
    float realDeltaTime = 0; // the same without the scale
    float timeScale = 1;     // of the game's time
    static constexpr double FixedStep = 0.02;

    // ---- moments for services; components have their hooks
    Event<> FixedStepped;          // for each `FixedStep` of game time that has come due
    Event<> Ticked;                // once a frame, before `Updated`
    Event<> DrawingBegins;         // layout and poses are final
    Event<> Paused, Resumed, Quit; // of the application

    // ---- scenes. Each is an object whose children are the scene's root objects.

    /// Those that are loaded, in load order.
    std::vector<Ref<SceneObject>> Scenes() const;
    Ref<SceneObject> FindScene(std::string_view name) const;
    /// Takes in new objects without a parent, and gives the picture its `Atmosphere`.
    SceneObject& ActiveScene() const { return *_activeScene; }
    void SetActiveScene(SceneObject& scene) { _activeScene = scene; }

    /// Gets a new scene before its hooks run: the moment to give its components their services.
    using ScenePreparation = std::function<void(SceneObject& scene)>;
    /// Destroys all that is not kept. At the end of this frame the new scene stands in its place, and is the active
    /// one. A scene that does not exist throws, and nothing has changed.
    Task<Ref<SceneObject>> LoadScene(const std::string& name, ScenePreparation prepare = {});
    /// Adds a scene to the others at the end of this frame. The result is that very scene; its first hooks have run.
    Task<Ref<SceneObject>> AddScene(const std::string& name, ScenePreparation prepare = {});

    /// Destroys a scene, and ends when it is gone. Some scene is always the active one, if need be a new empty one.
    Task<> UnloadScene(SceneObject& scene);

    // ---- look-ups in all scenes, in load order, then depth first

    /// The first active one of that type.
    template <class T> Ref<T> Find() const { return _root.GetBelow<T>(); }
    template <class T> std::vector<Ref<T>> FindAll(bool inactiveToo = true) const {
        return _root.GetAllBelow<T>(inactiveToo);
    }
    /// The first object with the tag, inactive ones too.
    Ref<SceneObject> FindByTag(std::string_view tag) const;

    /// Holds everything: kept objects first, then the scenes.
    SceneObject& root() { return _root; }

    /// The state that a part of the engine keeps for this world: made at its first use, gone with the world.
    template <class T> T& Part() {
        auto& part = _parts[typeid(T)];
        if (!part) part = std::make_shared<T>();
        return *static_cast<T*>(part.get());
    }

private:
    friend class SceneObject;
    struct Loading {
        Ref<SceneObject> original; // absent when its bundle is closed meanwhile
        std::string name;
        ScenePreparation prepare;
        Ref<SceneObject> placeholder; // takes in new objects until a scene that replaces all others stands
        Completion<Ref<SceneObject>> done;
    };
    SceneObject& Place(std::unique_ptr<SceneObject> scene);
    void PassTime(double seconds);
    void StepFixed();
    /// For all that run, in order; those that are new are `Started` before.
    void CallComponents(void (Component::*hook)());
    void Bury();
    void EnterScenes();

    struct Current {
        explicit Current(World& world);
        ~Current();
    } _current{*this}; // first, so that it lasts until the others have gone
    std::unordered_map<std::type_index, std::shared_ptr<void>> _parts;
    MainQueue _queue;
    SceneObject _root{"World"};
    Ref<SceneObject> _kept, _activeScene;
    std::vector<Loading> _loading;
    std::vector<Completion<>> _unloading;
    std::vector<Component*> _running; // kept for its memory
    std::vector<SceneObject*> _destroyed;
    std::uint64_t _fixedSteps = 0;
};

} // namespace Engine
