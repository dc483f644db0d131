#include "engine/scene/SceneObject.h"
#include "common/errors/Finally.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"

namespace Engine {

// ---- components

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    SceneObject::Refresh(*this);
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
    Refresh(added);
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

// ---- its place among the others

SceneObject::~SceneObject() {
    EndLife();
    for (auto& component : _components) component->EndLife();
}

SceneObject& SceneObject::Make(std::string name, const Ref<SceneObject>& parent) {
    auto& above = parent ? *parent : World::Get().ActiveScene();
    return above.Adopt(std::make_unique<SceneObject>(std::move(name)));
}

Ref<SceneObject> SceneObject::parent() const { return _parent && !above()->_isRoot ? *above() : Ref<SceneObject>(); }

void SceneObject::SetParent(const Ref<SceneObject>& parent, bool keepWorld) {
    if (_destroyed) return;
    auto* to = parent.get();
    if (!to)
        for (to = above(); to && !to->_isRoot;) to = to->above();
    if (!to) throw InvalidOperationException("\"" + name + "\" stands in no scene.");
    if (to == _parent) return;
    if (to->IsBelow(*this)) throw InvalidOperationException("\"" + name + "\" cannot be put below itself.");
    to->Adopt(Leave(), keepWorld);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    const auto* object = this;
    while (object && object != &other) object = object->above();
    return object;
}

std::unique_ptr<SceneObject> SceneObject::Leave() {
    auto& siblings = above()->_children;
    const auto place = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    auto self = std::move(*place);
    siblings.erase(place);
    return self;
}

SceneObject& SceneObject::Adopt(std::unique_ptr<SceneObject> object, bool keepWorld) {
    auto& child = *_children.emplace_back(std::move(object));
    const auto pose = keepWorld ? child.WorldPose() : Pose();
    child._parent = this;
    if (keepWorld) child.SetWorldPose(pose);
    if (_destroyed) child.MarkDestroyed();
    child.Refresh();
    return child;
}

std::size_t SceneObject::SiblingIndex() const {
    std::size_t index = 0;
    if (above())
        for (auto& sibling : above()->children()) {
            if (&sibling == this) break;
            ++index;
        }
    return index;
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!above()) return;
    auto& all = above()->_children;
    auto self = Leave();
    auto place = all.begin();
    for (; place != all.end() && index > 0; ++place) index -= !(*place)->_destroyed;
    all.insert(place, std::move(self));
}

std::size_t SceneObject::Children::size() const {
    return std::ranges::count_if(_of->_children, [](const auto& child) { return !child->_destroyed; });
}

SceneObject& SceneObject::Children::operator[](std::size_t index) const {
    for (auto& child : *this)
        if (index-- == 0) return child;
    throw ArgumentOutOfRangeException("index", "\"" + _of->name + "\" has no such child.");
}

const std::string& SceneObject::Layer() const {
    static const std::string byDefault = "Default";
    for (const auto* object = this; object; object = object->above())
        if (!object->layer.empty()) return object->layer;
    return byDefault;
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

// ---- its life

bool SceneObject::ActiveInScene() const {
    const auto* object = this;
    for (; object->_active && !object->_destroyed; object = object->above())
        if (!object->_parent) return object->_isRoot;
    return false;
}

void SceneObject::SetActive(bool active) {
    if (std::exchange(_active, active) != active) Refresh();
}

/// Switches every component below to what it should be now. Hooks may change anything meanwhile, so each is asked anew.
void SceneObject::Refresh() {
    for (std::size_t i = 0; i < _components.size(); ++i) Refresh(*_components[i]);
    for (std::size_t i = 0; i < _children.size();) {
        const auto* child = _children[i].get();
        _children[i]->Refresh();
        i = i < _children.size() && _children[i].get() == child ? i + 1 : 0; // from the start when they were reordered
    }
}

void SceneObject::Refresh(Component& component) {
    auto& object = component.object();
    const auto wanted = [&] { return object.ActiveInScene(); };
    if (wanted() && !std::exchange(component._created, true)) Guard(object.name, [&] { component.Created(); });
    const bool run = component._enabled && wanted();
    if (run == component._running) return;
    component._running = run;
    Guard(object.name, [&] { run ? component.Enabled() : component.Disabled(); });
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

void SceneObject::Keep() { SetParent(World::Get()._kept, true); }

/// The last hooks and the end of all coroutines, while every field still lives.
void SceneObject::Bury() {
    for (std::size_t i = 0; i < _components.size(); ++i) {
        auto& component = *_components[i];
        if (std::exchange(component._running, false)) Guard(name, [&] { component.Disabled(); });
        if (std::exchange(component._created, false)) Guard(name, [&] { component.Destroyed(); });
        component._subscriptions.clear();
        component.EndCoroutines();
    }
    EndCoroutines();
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->Bury();
}

// ---- copies

std::unique_ptr<SceneObject> SceneObject::Copy() const {
    auto copy = std::make_unique<SceneObject>();
    const Finally forget([this] { ForgetCopy(); });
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
        if (!child->_destroyed) child->CopyTree(to.Adopt(std::make_unique<SceneObject>()));
}

void SceneObject::CopyFields() const {
    for (auto& component : _components)
        component->_type->copyFields(static_cast<Component&>(*component->_copy), *component);
    for (auto& child : _children)
        if (!child->_destroyed) child->CopyFields();
}

void SceneObject::ForgetCopy() const {
    const_cast<SceneObject*>(this)->_copy = nullptr;
    for (auto& component : _components) component->_copy = nullptr;
    for (auto& child : _children) child->ForgetCopy();
}

SceneObject& Copy(const SceneObject& original, const Ref<SceneObject>& parent, bool keepWorld, Container* services) {
    auto copy = original.Copy();
    if (services) copy->Inject(*services);
    return (parent ? *parent : World::Get().ActiveScene()).Adopt(std::move(copy), keepWorld);
}

} // namespace Engine
