#include "engine/frame/World.h"
#include "engine/assets/Content.h"
#include "engine/assets/Register.h"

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
    _root._isRoot = true;
    _persistent = AddSceneRoot(std::make_unique<SceneObject>("Persistent"));
    _activeScene = AddSceneRoot(std::make_unique<SceneObject>());
}

World::~World() {
    Ending();
    _root.Destroy();
    FlushDestroyed();
    _queue.coroutines().EndCoroutines(); // while all objects can still be read
}

// ---- the frame

void World::AdvanceTime(double seconds) {
    ++frame;
    realDeltaTime = float(seconds);
    realTime += seconds;
    deltaTime = float(seconds * timeScale);
    time += seconds * timeScale;
}

void World::StepFixed() {
    for (; double(_fixedSteps + 1) * FixedStep <= time; ++_fixedSteps) FixedStepped();
}

void World::CallComponents(void (Component::*hook)()) {
    _running.clear();
    _root.Visit([&](SceneObject& object) {
        if (object._active)
            for (auto& component : object._components)
                if (component->_running) _running.push_back(component.get());
        return object._active;
    });
    const auto call = [this](auto f) {
        for (auto* component : _running) // one hook may stop another component
            if (component->_running && !component->object()._destroyed)
                CatchAndLog(component->object().name, [&] { f(*component); });
    };
    call([](Component& component) {
        if (!std::exchange(component._started, true)) component.Started();
    });
    call([hook](Component& component) { (component.*hook)(); });
}

void World::FlushDestroyed() {
    for (std::size_t i = 0; i < _destroyed.size(); ++i)
        _destroyed[i]->RunDestroyHooks(); // hooks may append to the list
    for (auto* object : std::exchange(_destroyed, {}))
        if (object->_parent) object->Detach();
}

// ---- scenes

SceneObject& World::AddSceneRoot(std::unique_ptr<SceneObject> scene) {
    scene->_isRoot = true;
    return _root.AddChild(std::move(scene));
}

std::vector<Ref<SceneObject>> World::Scenes() const {
    std::vector<Ref<SceneObject>> scenes;
    for (auto& scene : _root.children())
        if (&scene != _persistent.get()) scenes.push_back(scene);
    return scenes;
}

Ref<SceneObject> World::FindScene(std::string_view name) const {
    for (const auto& scene : Scenes())
        if (scene->name == name) return scene;
    return {};
}

Task<Ref<SceneObject>> World::LoadScene(const std::string& name) {
    auto& original = Content::Get().SceneTemplate(name);
    for (const auto& scene : Scenes()) scene->Destroy();
    _activeScene = AddSceneRoot(std::make_unique<SceneObject>());
    _loading.clear();
    return _loading.emplace_back(original, name, _activeScene).done.task();
}

Task<Ref<SceneObject>> World::AddScene(const std::string& name) {
    return _loading.emplace_back(Content::Get().SceneTemplate(name), name).done.task();
}

Task<> World::UnloadScene(SceneObject& scene) {
    scene.Destroy();
    if (&scene == _activeScene.get()) {
        const auto others = Scenes();
        _activeScene = others.empty() ? AddSceneRoot(std::make_unique<SceneObject>()) : *others.front();
    }
    return _unloading.emplace_back().task();
}

void World::FinishSceneLoads() {
    for (const auto& unloaded : std::exchange(_unloading, {})) unloaded.Set();
    for (const auto& loading : std::exchange(_loading, {})) {
        std::unique_ptr<SceneObject> copy;
        try {
            copy = loading.original->Copy();
            copy->name = loading.name.substr(loading.name.rfind('/') + 1);
            copy->Inject();
        } catch (...) {
            loading.done.Fail(std::current_exception());
            continue;
        }
        auto& scene = AddSceneRoot(std::move(copy));
        if (const auto placeholder = loading.placeholder) {
            while (!placeholder->children().empty()) placeholder->children()[0].SetParent(scene);
            placeholder->Destroy();
            _activeScene = scene;
        }
        loading.done.Set(scene);
    }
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
