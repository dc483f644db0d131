#pragma once
#include "engine/frame/Scene.h"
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

    // ---- scenes, in the order in which they were loaded
    SceneObject& root() { return _root; }
    std::vector<Ref<Scene>> Scenes() const;
    Ref<Scene> FindScene(std::string_view name) const;
    /// The one that takes in new objects without a parent, and supplies fog and ambient light.
    Scene& ActiveScene() const;
    /// Replaces all scenes: what is not kept is destroyed. It ends when the new one stands, one frame later.
    Task<Ref<Scene>> LoadScene(const std::string& path);
    /// Adds a scene. It ends when the hooks of that scene's objects have run.
    Task<Ref<Scene>> AddScene(const std::string& path);

    // ---- look-ups in all scenes, in load order, then depth first
    /// The first active one.
    template <class T> Ref<T> Find() const { return _root.GetBelow<T>(); }
    template <class T> std::vector<Ref<T>> FindAll(bool inactiveToo = true) const {
        return _root.GetAllBelow<T>(inactiveToo);
    }
    /// The first object with the tag, inactive ones too.
    Ref<SceneObject> FindByTag(std::string_view tag) const;

    /// The state that a part of the engine keeps for this world: made at its first use, gone with the world.
    template <class T> T& Part() {
        auto& part = _parts[typeid(T)];
        if (!part) part = std::make_shared<T>();
        return *static_cast<T*>(part.get());
    }

private:
    friend class SceneObject;
    void Keep(SceneObject& object);
    Scene& MakeScene(const std::string& name);
    void PassTime(double seconds);
    void StepFixed();
    void UpdateComponents(bool late);
    void Bury();

    struct Current {
        explicit Current(World& world);
        ~Current();
    } _current{*this}; // first, so that it lasts until the others have gone
    std::unordered_map<std::type_index, std::shared_ptr<void>> _parts;
    MainQueue _queue;
    SceneObject _root{"World"};
    Ref<Scene> _kept, _activeScene;
    std::vector<Component*> _updating; // kept for its memory
    std::vector<SceneObject*> _destroyed;
    double _fixedTime = 0;
};

} // namespace Engine
