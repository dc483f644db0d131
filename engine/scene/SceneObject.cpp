#include "engine/scene/SceneObject.h"
#include "common/errors/Finally.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"

namespace Engine {

// ---- components

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    SceneObject::UpdateActivation(*this);
}

const ComponentType* SceneObject::TypeOf(const std::type_info& type) {
    return ComponentTypes::Find(std::type_index(type));
}

Component& SceneObject::Attach(std::unique_ptr<Component> component, const ComponentType* type) {
    component->_object = this;
    component->_type = type;
    return *_components.emplace_back(std::move(component));
}

Component& SceneObject::Add(const ComponentType& type) {
    auto& added = Attach(type.make(), &type);
    UpdateActivation(added);
    return added;
}

Component* SceneObject::Get(const ComponentType& exactly) const {
    const auto found = std::ranges::find(_components, &exactly, [](const auto& component) { return component->_type; });
    return found == _components.end() ? nullptr : found->get();
}

void Component::Inject(Container& services) {
    if (!_type)
        throw InvalidOperationException("\"" + _object->name + "\" has a component that no Register function names.");
    _type->inject(services, *this);
}

void SceneObject::Inject(Container& services) {
    Visit([&](SceneObject& object) {
        object.VisitComponents([&](Component& component) { component.Inject(services); });
        return true;
    });
}

void SceneObject::Inject() {
    if (auto* services = Container::FindGlobal()) return Inject(*services);
    Container none; // its error names the component that needs a service
    Inject(none);
}

// ---- hierarchy

SceneObject::~SceneObject() {
    InvalidateRefs();
    for (auto& component : _components) component->InvalidateRefs();
}

SceneObject& SceneObject::Make(std::string name, const Ref<SceneObject>& parent) {
    auto& newParent = parent ? *parent : World::Get().ActiveScene();
    return newParent.AddChild(std::make_unique<SceneObject>(std::move(name)));
}

Ref<SceneObject> SceneObject::parent() const {
    return _parent && !rawParent()->_isRoot ? *rawParent() : Ref<SceneObject>();
}

void SceneObject::SetParent(const Ref<SceneObject>& parent, bool keepWorld) {
    if (_destroyed) return;
    auto* to = parent.get();
    if (!to)
        for (to = rawParent(); to && !to->_isRoot;) to = to->rawParent();
    if (!to) throw InvalidOperationException("\"" + name + "\" stands in no scene.");
    if (to == _parent) return;
    if (to->IsInSubtreeOf(*this)) throw InvalidOperationException("\"" + name + "\" cannot be put below itself.");
    to->AddChild(Detach(), keepWorld);
}

bool SceneObject::IsInSubtreeOf(const SceneObject& other) const {
    const auto* object = this;
    while (object && object != &other) object = object->rawParent();
    return object;
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = rawParent()->_children;
    const auto slot = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    auto self = std::move(*slot);
    siblings.erase(slot);
    return self;
}

SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> object, bool keepWorld) {
    auto& child = *_children.emplace_back(std::move(object));
    const auto pose = keepWorld ? child.WorldPose() : Pose();
    child._parent = this;
    if (keepWorld) child.SetWorldPose(pose);
    if (_destroyed) child.MarkDestroyed();
    child.UpdateActivation();
    return child;
}

std::size_t SceneObject::SiblingIndex() const {
    std::size_t index = 0;
    if (rawParent())
        for (auto& sibling : rawParent()->children()) {
            if (&sibling == this) break;
            ++index;
        }
    return index;
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!rawParent()) return;
    auto& all = rawParent()->_children;
    auto self = Detach();
    auto slot = all.begin();
    for (; slot != all.end() && index > 0; ++slot) index -= !(*slot)->_destroyed;
    all.insert(slot, std::move(self));
}

std::size_t SceneObject::Children::size() const {
    return std::ranges::count_if(_parentObject->_children, [](const auto& child) { return !child->_destroyed; });
}

SceneObject& SceneObject::Children::operator[](std::size_t index) const {
    for (auto& child : *this)
        if (index-- == 0) return child;
    throw ArgumentOutOfRangeException("index", "\"" + _parentObject->name + "\" has no such child.");
}

const std::string& SceneObject::Layer() const {
    static const std::string defaultLayer = "Default";
    for (const auto* object = this; object; object = object->rawParent())
        if (!object->layer.empty()) return object->layer;
    return defaultLayer;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    if (path == ".") return const_cast<SceneObject&>(*this);
    const auto slash = path.find('/');
    Ref<SceneObject> found;
    Visit([&](SceneObject& object) {
        if (!found && object.name == path.substr(0, slash))
            found = slash == path.npos ? Ref<SceneObject>(object) : object.Find(path.substr(slash + 1));
        return !found;
    });
    return found;
}

// ---- activation and lifetime

bool SceneObject::ActiveInScene() const {
    const auto* object = this;
    for (; object->_active && !object->_destroyed; object = object->rawParent())
        if (!object->_parent) return object->_isRoot;
    return false;
}

void SceneObject::SetActive(bool active) {
    if (std::exchange(_active, active) != active) UpdateActivation();
}

/// Enables or disables each component in the subtree to match the active flags. Hooks may change the hierarchy, so the
/// state is re-read for each one.
void SceneObject::UpdateActivation() {
    for (std::size_t i = 0; i < _components.size(); ++i) UpdateActivation(*_components[i]);
    for (std::size_t i = 0; i < _children.size();) {
        const auto* child = _children[i].get();
        _children[i]->UpdateActivation();
        i = i < _children.size() && _children[i].get() == child ? i + 1 : 0; // restart if they were reordered
    }
}

void SceneObject::UpdateActivation(Component& component) {
    auto& object = component.object();
    const auto isActive = [&] { return object.ActiveInScene(); };
    if (isActive() && !std::exchange(component._created, true)) CatchAndLog(object.name, [&] { component.Created(); });
    const bool run = component._enabled && isActive();
    if (run == component._running) return;
    component._running = run;
    CatchAndLog(object.name, [&] { run ? component.Enabled() : component.Disabled(); });
}

void SceneObject::Destroy() {
    if (_destroyed) return;
    World::Get()._destroyed.push_back(this);
    MarkDestroyed();
}

void SceneObject::MarkDestroyed() {
    _destroyed = true;
    StopResuming();
    for (auto& component : _components) component->StopResuming();
    for (auto& child : _children) child->MarkDestroyed();
}

void SceneObject::MakePersistent() { SetParent(World::Get()._persistent, true); }

/// Runs the final hooks and ends all coroutines while every field is still valid.
void SceneObject::RunDestroyHooks() {
    for (std::size_t i = 0; i < _components.size(); ++i) {
        auto& component = *_components[i];
        if (std::exchange(component._running, false)) CatchAndLog(name, [&] { component.Disabled(); });
        if (std::exchange(component._created, false)) CatchAndLog(name, [&] { component.Destroyed(); });
        component._subscriptions.clear();
        component.EndCoroutines();
    }
    EndCoroutines();
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->RunDestroyHooks();
}

// ---- copies

std::unique_ptr<SceneObject> SceneObject::Copy() const {
    auto copy = std::make_unique<SceneObject>();
    const Finally clear([this] { ClearCopyLinks(); });
    CopyTree(*copy);
    CopyFields();
    return copy;
}

void SceneObject::CopyTree(SceneObject& to) const {
    auto& self = const_cast<SceneObject&>(*this);
    boost::mp11::mp_for_each<Members<SceneObject>>([&](auto member) { to.*member.pointer = this->*member.pointer; });
    to._active = _active;
    self._copy = &to;
    for (auto& component : _components) {
        if (!component->_type)
            throw InvalidOperationException("\"" + name + "\" has a component that no Register function names.");
        auto& copy = to.Add(*component->_type);
        copy._enabled = component->_enabled;
        component->_copy = &copy;
    }
    for (auto& child : _children)
        if (!child->_destroyed) child->CopyTree(to.AddChild(std::make_unique<SceneObject>()));
}

void SceneObject::CopyFields() const {
    for (auto& component : _components)
        component->_type->copyFields(static_cast<Component&>(*component->_copy), *component);
    for (auto& child : _children)
        if (!child->_destroyed) child->CopyFields();
}

void SceneObject::ClearCopyLinks() const {
    const_cast<SceneObject*>(this)->_copy = nullptr;
    for (auto& component : _components) component->_copy = nullptr;
    for (auto& child : _children) child->ClearCopyLinks();
}

SceneObject& Copy(const SceneObject& original, const Ref<SceneObject>& parent, bool keepWorld, Container* services) {
    auto copy = original.Copy();
    services ? copy->Inject(*services) : copy->Inject();
    return (parent ? *parent : World::Get().ActiveScene()).AddChild(std::move(copy), keepWorld);
}

} // namespace Engine
