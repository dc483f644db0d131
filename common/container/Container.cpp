#include "common/container/Container.h"
#include "common/errors/Finally.h"
#include <atomic>
#include <mutex>
#include <unordered_map>

namespace Common {

static std::atomic<Container*> published = nullptr;

struct Container::State {
    struct Binding : BindingSource {
        Container& home;
        std::shared_ptr<void> object; // when it is a single one
        bool busy = false;

        std::shared_ptr<void> Make();
        void* Object();
    };
    struct Offer {
        Binding& binding;
        void* (*cast)(void*);
    };
    /// A type, and the consumer for whom it is meant.
    using Key = std::pair<const TypeId*, const TypeId*>;
    struct Hash {
        std::size_t operator()(const Key& key) const { return std::size_t(key.first) * 31 + std::size_t(key.second); }
    };

    Container* parent = nullptr;
    std::vector<std::unique_ptr<Binding>> bindings;
    std::unordered_map<Key, std::vector<Offer>, Hash> offers;
    std::recursive_mutex mutex;  // guards the single ones while they are made
    std::vector<Binding*> order; // in which that happened

    const std::vector<Offer>* Find(const TypeId& type, const TypeId& consumer) const;
    const Offer& Get(const TypeId& type, const TypeId& consumer, bool single) const;
};

std::shared_ptr<void> Container::State::Binding::Make() {
    const auto name = [this] { return std::string(faces.front().type->name); };
    try {
        if (auto made = make(home)) return made;
    } catch (const BindingError& error) {
        if (!byMethod) throw; // the chain names it already
        throw BindingError(error.what() + (", needed by " + name()));
    } catch (const std::exception& error) {
        throw BindingError(name() + " cannot be made: " + error.what());
    }
    throw BindingError(name() + " cannot be made: its function returned nothing");
}

void* Container::State::Binding::Object() {
    auto& state = *home._state;
    const std::lock_guard lock(state.mutex);
    if (!object) {
        if (std::exchange(busy, true)) throw BindingError(std::string(faces.front().type->name) + " needs itself");
        const Finally done([this] { busy = false; });
        object = Make();
        state.order.push_back(this);
    }
    return object.get();
}

/// What is meant for the consumer alone comes first, what the parent has last.
const std::vector<Container::State::Offer>* Container::State::Find(const TypeId& type, const TypeId& consumer) const {
    for (auto* each = &type; each; each = each->mutableOne)
        for (auto* meant : {&consumer, &typeId<void>})
            if (const auto found = offers.find({each, meant}); found != offers.end()) return &found->second;
    return parent ? parent->_state->Find(type, consumer) : nullptr;
}

const Container::State::Offer& Container::State::Get(const TypeId& type, const TypeId& consumer, bool single) const {
    const auto* found = Find(type, consumer);
    if (found && found->size() == 1 && found->front().binding.single == single) return found->front();
    const std::string name(type.name);
    throw BindingError(!found               ? "nothing is bound to " + name
                       : found->size() != 1 ? name + " is bound more than once: take a std::vector"
                       : single             ? name + " is made anew for everybody: take a std::shared_ptr"
                                            : name + " is a single instance: take a reference");
}

/// Adds the consumer to the chain that an error names.
template <class F> static auto NeededBy(const TypeId& consumer, F get) {
    try {
        return get();
    } catch (const BindingError& error) {
        if (&consumer == &typeId<void>) throw;
        throw BindingError(error.what() + (", needed by " + std::string(consumer.name)));
    }
}

Container::Container() : _state(std::make_unique<State>()) { Use(*this); }
Container::Container(Container& parent) : _state(std::make_unique<State>()) { _state->parent = &parent; }

Container::~Container() {
    auto* self = this;
    published.compare_exchange_strong(self, nullptr);
    for (; !_state->order.empty(); _state->order.pop_back()) _state->order.back()->object.reset();
}

void Container::Add(BindingSource source) {
    auto& binding = *_state->bindings.emplace_back(std::make_unique<State::Binding>(std::move(source), *this));
    for (const auto& face : binding.faces)
        _state->offers[{face.type, binding.consumer}].push_back({binding, face.cast});
}

std::shared_ptr<void> Container::Own(void* object, void (*destroy)(void*)) { return {object, destroy}; }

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
        auto made = binding.Make();
        return std::shared_ptr<void>(made, cast(made.get()));
    });
}

std::vector<std::shared_ptr<void>> Container::GetAll(const TypeId& type, const TypeId& consumer) {
    return NeededBy(consumer, [&] {
        std::vector<std::shared_ptr<void>> all;
        if (const auto* offers = _state->Find(type, consumer))
            for (const auto& [binding, cast] : *offers) {
                auto object = binding.single ? (binding.Object(), binding.object) : binding.Make();
                all.emplace_back(object, cast(object.get()));
            }
        return all;
    });
}

void Container::Publish() { published = this; }

Container& Container::Published() {
    if (auto* container = published.load()) return *container;
    throw InvalidOperationException("ServiceLocator needs the container: no Container is published.");
}

} // namespace Common
