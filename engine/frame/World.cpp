#include "engine/frame/World.h"

namespace Engine {

static World* current = nullptr;

World& World::Get() {
    if (!current) throw InvalidOperationException("There is no world.");
    return *current;
}

World::Current::Current(World& world) {
    if (current) throw InvalidOperationException("There is a world already.");
    current = &world;
}
World::Current::~Current() { current = nullptr; }

World::World() {
    _root._world = this;
    _kept = MakeScene("Kept");
    _activeScene = MakeScene("");
}

World::~World() {
    _root.Destroy();
    Bury();
}

// ---- the frame

void World::PassTime(double seconds) {
    realDeltaTime = float(seconds);
    realTime += seconds;
    deltaTime = float(seconds * timeScale);
    time += seconds * timeScale;
}

void World::StepFixed() {
    for (; _fixedTime + FixedStep <= time; _fixedTime += FixedStep) FixedStepped();
}

void World::UpdateComponents(bool late) {
    _updating.clear();
    _root.Visit([&](SceneObject& object) {
        if (object._active)
            for (auto& component : object._components)
                if (component->_running) _updating.push_back(component.get());
        return object._active;
    });
    for (auto* component : _updating) {
        if (!component->_running || component->object()._destroyed) continue;
        Guard(component->object().name, [&] {
            if (late) return component->LateUpdated();
            if (!std::exchange(component->_started, true)) component->Started();
            component->Updated();
        });
    }
}

void World::Bury() {
    for (std::size_t i = 0; i < _destroyed.size(); ++i)
        _destroyed[i]->Bury(); // what their hooks destroy joins the list
    for (auto* object : std::exchange(_destroyed, {}))
        if (object->_parent) object->Leave();
}

// ---- scenes

Scene& World::MakeScene(const std::string& name) {
    return _root.Adopt(std::make_unique<SceneObject>(name)).Add<Scene>();
}

void World::Keep(SceneObject& object) { object.SetParent(_kept->object(), true); }

std::vector<Ref<Scene>> World::Scenes() const {
    std::vector<Ref<Scene>> scenes;
    for (auto& object : _root.children())
        if (auto scene = object.Get<Scene>(); scene != _kept) scenes.push_back(scene);
    return scenes;
}

Ref<Scene> World::FindScene(std::string_view name) const {
    for (auto& scene : Scenes())
        if (scene->object().name == name) return scene;
    return {};
}

Scene& World::ActiveScene() const { return *_activeScene; }

Ref<SceneObject> World::FindByTag(std::string_view tag) const {
    Ref<SceneObject> found;
    _root.Visit([&](SceneObject& object) {
        if (!found && object.tag == tag) found = object;
        return !found;
    });
    return found;
}

} // namespace Engine
