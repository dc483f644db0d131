#include "common/container/Container.h"
#include "common/errors/Finally.h"
#include <atomic>
#include <mutex>
#include <unordered_map>

namespace Common {

static std::atomic<Container*> globalContainer = nullptr;

struct Container::State {
    struct Binding : BindingSource {
        Container& owner;
        std::shared_ptr<void> object;         // the singleton, once it is created
        std::atomic<void*> created = nullptr; // the same, for threads that don't hold the lock
        bool constructing = false;

        std::shared_ptr<void> Make();
        void* Object();
    };
    struct Registration {
        Binding& binding;
        void* (*cast)(void*);
    };
    /// The contract type and the consumer that it is restricted to.
    using Key = std::pair<const TypeId*, const TypeId*>;
    struct Hash {
        std::size_t operator()(const Key& key) const { return std::size_t(key.first) * 31 + std::size_t(key.second); }
    };

    Container* parent = nullptr;
    std::vector<std::unique_ptr<Binding>> bindings;
    std::unordered_map<Key, std::vector<Registration>, Hash> registrations;
    std::recursive_mutex mutex;          // guards the creation of singletons
    std::vector<Binding*> creationOrder; // of the singletons

    const std::vector<Registration>* Find(const TypeId& type, const TypeId& consumer) const;
    const Registration& Get(const TypeId& type, const TypeId& consumer, bool single) const;
};

std::shared_ptr<void> Container::State::Binding::Make() {
    const auto name = [this] { return std::string(contracts.front().type->name); };
    try {
        if (auto instance = make(owner)) return instance;
    } catch (const BindingError& error) {
        if (!byMethod) throw; // already in the dependency chain
        throw BindingError(error.what() + (", needed by " + name()));
    } catch (const std::exception& error) {
        throw BindingError(name() + " cannot be created: " + error.what());
    }
    throw BindingError(name() + " cannot be created: its factory returned null");
}

/// An existing singleton needs no lock, so a thread that holds another one doesn't wait for a constructor.
void* Container::State::Binding::Object() {
    if (auto* existing = created.load()) return existing;
    auto& state = *owner._state;
    const std::lock_guard lock(state.mutex);
    if (!object) {
        if (std::exchange(constructing, true))
            throw BindingError(std::string(contracts.front().type->name) + " depends on itself");
        const Finally done([this] { constructing = false; });
        object = Make();
        created = object.get();
        state.creationOrder.push_back(this);
    }
    return object.get();
}

/// Bindings restricted to the consumer take precedence; the parent container is searched last.
const std::vector<Container::State::Registration>* Container::State::Find(const TypeId& type,
                                                                          const TypeId& consumer) const {
    for (auto* each = &type; each; each = each->nonConst)
        for (auto* restrictedTo : {&consumer, &typeId<void>})
            if (const auto found = registrations.find({each, restrictedTo}); found != registrations.end())
                return &found->second;
    return parent ? parent->_state->Find(type, consumer) : nullptr;
}

const Container::State::Registration& Container::State::Get(const TypeId& type, const TypeId& consumer,
                                                            bool single) const {
    const auto* found = Find(type, consumer);
    if (found && found->size() == 1 && found->front().binding.single == single) return found->front();
    const std::string name(type.name);
    throw BindingError(!found               ? "nothing is bound to " + name
                       : found->size() != 1 ? name + " is bound more than once: take a std::vector"
                       : single             ? name + " is transient: take a std::shared_ptr"
                                            : name + " is a singleton: take a reference");
}

/// Appends the consumer to the dependency chain in a BindingError's message.
template <class F> static auto NeededBy(const TypeId& consumer, F get) {
    try {
        return get();
    } catch (const BindingError& error) {
        if (&consumer == &typeId<void>) throw;
        throw BindingError(error.what() + (", needed by " + std::string(consumer.name)));
    }
}

Container::Container() : _state(std::make_unique<State>()) { BindInstance(*this); }
Container::Container(Container& parent) : _state(std::make_unique<State>()) { _state->parent = &parent; }

Container::~Container() {
    auto* self = this;
    globalContainer.compare_exchange_strong(self, nullptr);
    for (; !_state->creationOrder.empty(); _state->creationOrder.pop_back()) {
        _state->creationOrder.back()->created = nullptr;
        _state->creationOrder.back()->object.reset();
    }
}

void Container::Add(BindingSource source) {
    auto& binding = *_state->bindings.emplace_back(std::make_unique<State::Binding>(std::move(source), *this));
    for (const auto& contract : binding.contracts)
        _state->registrations[{contract.type, binding.consumer}].push_back({binding, contract.cast});
}

std::shared_ptr<void> Container::TakeOwnership(void* object, void (*destroy)(void*)) { return {object, destroy}; }

void Container::MakeNonLazy() {
    for (const auto& binding : _state->bindings)
        if (!binding->lazy) binding->Object();
}

bool Container::Has(const TypeId& type) const { return _state->Find(type, typeId<void>); }

void* Container::GetSingle(const TypeId& type, const TypeId& consumer) {
    return NeededBy(consumer, [&] {
        const auto& [binding, cast] = _state->Get(type, consumer, true);
        return cast(binding.Object());
    });
}

std::shared_ptr<void> Container::GetNew(const TypeId& type, const TypeId& consumer) {
    return NeededBy(consumer, [&] {
        const auto& [binding, cast] = _state->Get(type, consumer, false);
        auto instance = binding.Make();
        return std::shared_ptr<void>(instance, cast(instance.get()));
    });
}

std::vector<std::shared_ptr<void>> Container::GetAll(const TypeId& type, const TypeId& consumer) {
    return NeededBy(consumer, [&] {
        std::vector<std::shared_ptr<void>> all;
        if (const auto* registrations = _state->Find(type, consumer))
            for (const auto& [binding, cast] : *registrations) {
                auto object = binding.single ? (binding.Object(), binding.object) : binding.Make();
                all.emplace_back(object, cast(object.get()));
            }
        return all;
    });
}

void Container::SetAsGlobal() { globalContainer = this; }

Container* Container::FindGlobal() { return globalContainer; }

Container& Container::Global() {
    if (auto* container = FindGlobal()) return *container;
    throw InvalidOperationException("ServiceLocator needs the container: no global Container is set.");
}

} // namespace Common
