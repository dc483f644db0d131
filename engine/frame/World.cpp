#include "engine/frame/World.h"
#include "engine/assets/Content.h"
#include "engine/assets/Register.h"
#include "engine/scene/Atmosphere.h"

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
    RegisterEngine();
    _root._world = this;
    _kept = _root.Adopt(std::make_unique<SceneObject>("Kept"));
    _activeScene = _root.Adopt(std::make_unique<SceneObject>());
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

std::vector<Ref<SceneObject>> World::Scenes() const {
    std::vector<Ref<SceneObject>> scenes;
    for (auto& scene : _root.children())
        if (&scene != _kept.get()) scenes.push_back(scene);
    return scenes;
}

Ref<SceneObject> World::FindScene(std::string_view name) const {
    for (const auto& scene : Scenes())
        if (scene->name == name) return scene;
    return {};
}

Task<Ref<SceneObject>> World::LoadScene(const std::string& name) {
    const auto& original = Content::Get().SceneTemplate(name);
    for (const auto& scene : Scenes()) scene->Destroy();
    _activeScene = _root.Adopt(std::make_unique<SceneObject>(name));
    _loading.clear();
    return _loading.emplace_back(&original, name, _activeScene).done.task();
}

Task<Ref<SceneObject>> World::AddScene(const std::string& name) {
    return _loading.emplace_back(&Content::Get().SceneTemplate(name), name).done.task();
}

void World::EnterScenes() {
    for (const auto& loading : std::exchange(_loading, {})) {
        auto copy = loading.original->Copy();
        copy->name = loading.name;
        auto& scene = _root.Adopt(std::move(copy));
        if (const auto placeholder = loading.placeholder) {
            for (auto& made : placeholder->children()) made.SetParent(scene);
            placeholder->Destroy();
            _activeScene = scene;
        }
        loading.done.Set(scene);
    }
}

Atmosphere& Atmosphere::Get() {
    auto& scene = World::Get().ActiveScene();
    const auto own = scene.Get<Atmosphere>();
    return own ? *own : scene.Add<Atmosphere>();
}

// ---- look-ups

Ref<SceneObject> World::FindByTag(std::string_view tag) const {
    Ref<SceneObject> found;
    _root.Visit([&](SceneObject& object) {
        if (!found && object.tag == tag) found = object;
        return !found;
    });
    return found;
}

} // namespace Engine
