#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <concepts>
#include <functional>
#include <memory>
#include <tuple>
#include <vector>

namespace Common {

template <class... Services> class Binding;
class BindingOptions;

/// A dependency could not be resolved. The message lists the dependency chain.
struct BindingError : InvalidOperationException {
    using InvalidOperationException::InvalidOperationException;
};

/// Dependency injection container with constructor injection. A parameter `T&` gets a singleton that lives as long as
/// the container, a `std::shared_ptr<T>` a transient object, a `std::vector<std::shared_ptr<T>>` all bindings of T, in
/// order. Scene objects are injected through their `Construct` method. Resolving is thread-safe once everything is
/// bound.
class Container {
public:
    Container();
    /// A child container: its bindings take precedence over the parent's.
    explicit Container(Container& parent);
    /// Destroys its singletons in reverse order of creation.
    ~Container();
    Container(const Container&) = delete;

    /// `Bind<IClock>().To<GameClock>().AsSingle()`. Several contract types share one object. Without `To`, the first
    /// type is the implementation.
    template <class... Services> Binding<Services...> Bind() { return Binding<Services...>(*this); }

    /// Binds an existing object, which must outlive the container.
    template <class T> void BindInstance(T& object) {
        Bind<T>().FromMethod([&object]() -> T& { return object; }).AsSingle();
    }

    /// Creates the non-lazy singletons. Call it as the last step of installation.
    void MakeNonLazy();

    /// Resolves the singleton bound to T.
    template <class T> T& Get(const TypeId& consumer = typeId<void>) {
        return *static_cast<T*>(GetSingle(typeId<T>, consumer));
    }
    /// Null when nothing is bound to T.
    template <class T> T* Find() { return Has(typeId<T>) ? &Get<T>() : nullptr; }
    template <class T> std::shared_ptr<T> GetNew(const TypeId& consumer = typeId<void>) {
        return std::static_pointer_cast<T>(GetNew(typeId<T>, consumer));
    }
    template <class T> std::vector<std::shared_ptr<T>> GetAll(const TypeId& consumer = typeId<void>) {
        std::vector<std::shared_ptr<T>> all;
        for (auto& each : GetAll(typeId<T>, consumer)) all.push_back(std::static_pointer_cast<T>(each));
        return all;
    }

    /// Constructs a T, which need not be bound. An extra argument is passed to the parameters of exactly its type.
    template <class T, class... Extra> std::shared_ptr<T> Make(Extra... extra) {
        Container child(*this);
        (child.BindInstance(extra), ...);
        return std::static_pointer_cast<T>(Build<T>(child));
    }

    /// Calls `Construct` of the object's class and of each of its described bases that has its own, bases first.
    template <class T> void Inject(T& object);

    /// Makes this the app's container, until it is destroyed: `ServiceLocator` and copied scene objects use it.
    void SetAsGlobal();
    static Container& Global();
    /// Null when there is none.
    static Container* FindGlobal();

private:
    template <class...> friend class Binding;
    friend class BindingOptions;
    template <class Consumer> struct Resolver;

    void Add(struct BindingSource source);
    bool Has(const TypeId& type) const;
    void* GetSingle(const TypeId& type, const TypeId& consumer);
    std::shared_ptr<void> GetNew(const TypeId& type, const TypeId& consumer);
    std::vector<std::shared_ptr<void>> GetAll(const TypeId& type, const TypeId& consumer);

    template <class T> static std::shared_ptr<void> Build(Container& container);
    template <class T, class... Args> static T* New(Container& container, const Args&... args);
    static std::shared_ptr<void> TakeOwnership(void* object, void (*destroy)(void*));
    template <class T, class Class, class... Parameters>
    void CallConstruct(T& object, void (Class::*construct)(Parameters...));

    struct State;
    const std::unique_ptr<State> _state;
};

/// A binding's factory, its contract types and its options.
struct BindingSource {
    struct Contract {
        const TypeId* type;
        void* (*cast)(void* instance);
    };
    std::vector<Contract> contracts;
    std::function<std::shared_ptr<void>(Container&)> make;
    bool byMethod = false;
    const TypeId* consumer = &typeId<void>; // the only class that gets it; void: any
    bool single = false, lazy = true;
};

/// The options of a binding. `AsSingle` or `AsTransient` registers it.
class [[nodiscard]] BindingOptions {
public:
    BindingOptions(Container& container, BindingSource source) : _container(container), _source(std::move(source)) {}

    /// Restricts the binding to one consumer, for which it hides the type's other bindings.
    template <class Consumer> BindingOptions& OnlyFor() {
        _source.consumer = &typeId<Consumer>;
        return *this;
    }
    BindingOptions& NonLazy() {
        _source.lazy = false;
        return *this;
    }
    void AsSingle() {
        _source.single = true;
        _container.Add(std::move(_source));
    }
    void AsTransient() { _container.Add(std::move(_source)); }

private:
    Container& _container;
    BindingSource _source;
};

template <class... Services> class [[nodiscard]] Binding {
    using First = std::tuple_element_t<0, std::tuple<Services...>>;

public:
    explicit Binding(Container& container) : _container(container) {}

    template <class T> BindingOptions To() { return {_container, {Contracts<T>(), Container::Build<T>}}; }

    /// Uses a factory function, which may take the container. It returns a smart pointer, a value, or a reference to an
    /// object owned elsewhere.
    template <class F> BindingOptions FromMethod(F make) {
        using T = typename decltype(ToShared(Call(make, _container)))::element_type;
        auto share = [make = std::move(make)](Container& container) mutable {
            return std::const_pointer_cast<std::remove_const_t<T>>(ToShared(Call(make, container)));
        };
        return {_container, {Contracts<T>(), std::move(share), true}};
    }

    BindingOptions NonLazy() { return To<First>().NonLazy(); }
    void AsSingle() { To<First>().AsSingle(); }
    void AsTransient() { To<First>().AsTransient(); }

private:
    template <class T> static std::vector<BindingSource::Contract> Contracts() {
        return {{&typeId<Services>, [](void* instance) -> void* {
                     Services* contract = static_cast<T*>(instance);
                     return const_cast<std::remove_const_t<Services>*>(contract);
                 }}...};
    }
    template <class F> static decltype(auto) Call(F& make, Container& container) {
        if constexpr (std::invocable<F&, Container&>)
            return make(container);
        else
            return make();
    }
    template <class T> static auto ToShared(T&& object) {
        using Value = std::remove_cvref_t<T>;
        if constexpr (std::is_lvalue_reference_v<T>)
            return std::shared_ptr<std::remove_reference_t<T>>(std::shared_ptr<void>(), &object);
        else if constexpr (requires { typename Value::element_type; })
            return std::shared_ptr<typename Value::element_type>(std::move(object));
        else
            return std::make_shared<Value>(std::move(object));
    }

    Container& _container;
};

/// Converts implicitly to any parameter type of the consumer by resolving that type.
template <class Consumer> struct Container::Resolver {
    Container& container;

    template <class T> static constexpr bool shared = false;
    template <class T> static constexpr bool shared<std::shared_ptr<T>> = true;
    template <class T> static constexpr bool shared<std::vector<std::shared_ptr<T>>> = true;

    template <class T>
        requires(!shared<std::remove_const_t<T>> &&
                 !std::is_same_v<std::remove_const_t<T>, Consumer>) // or it would match the copy constructor
    operator T&() const {
        return container.Get<T>(typeId<Consumer>);
    }
    template <class T> operator std::shared_ptr<T>() const {
        if (const auto* extra = container.Find<std::shared_ptr<T>>()) return *extra;
        return container.GetNew<T>(typeId<Consumer>);
    }
    template <class T> operator std::vector<std::shared_ptr<T>>() const {
        if (const auto* extra = container.Find<std::vector<std::shared_ptr<T>>>()) return *extra;
        return container.GetAll<T>(typeId<Consumer>);
    }
};

template <class T> std::shared_ptr<void> Container::Build(Container& container) {
    auto* instance = New<T>(container);
    if constexpr (requires { instance->shared_from_this(); })
        return std::shared_ptr<T>(instance);
    else
        return TakeOwnership(instance, [](void* object) { delete static_cast<T*>(object); });
}

/// Uses the constructor with the fewest parameters whose types can all be injected.
template <class T, class... Args> T* Container::New(Container& container, const Args&... args) {
    if constexpr (std::is_constructible_v<T, const Args&...>) {
        return new T(args...);
    } else {
        static_assert(sizeof...(Args) < 24, "no public constructor has only injectable parameters");
        return New<T>(container, args..., Resolver<T>{container});
    }
}

/// Detects a member named `Construct` in a class or its bases: the name is then ambiguous in `WithConstructName`.
struct ConstructName {
    int Construct;
};
template <class T> struct WithConstructName : T, ConstructName {};
template <class T>
concept NamesConstruct = !requires { &WithConstructName<T>::Construct; };

template <class T> void Container::Inject(T& object) {
    if constexpr (boost::describe::has_describe_bases<T>::value)
        boost::mp11::mp_for_each<boost::describe::describe_bases<T, boost::describe::mod_public>>(
            [&](auto base) { Inject(static_cast<typename decltype(base)::type&>(object)); });
    if constexpr (requires { &T::Construct; })
        CallConstruct(object, &T::Construct);
    else if constexpr (!std::is_final_v<T>)
        static_assert(!NamesConstruct<T>, "a class has one Construct, and it is public");
}

template <class T, class Class, class... Parameters>
void Container::CallConstruct(T& object, void (Class::*construct)(Parameters...)) {
    const auto resolver = [this]<class>() { return Resolver<T>{*this}; };
    if constexpr (std::is_same_v<T, Class>)
        (object.*construct)(resolver.template operator()<Parameters>()...);
    else // inherited from a base, which is already injected
        static_assert(boost::describe::has_describe_bases<T>::value, "list the bases in a BOOST_DESCRIBE_CLASS line");
}

} // namespace Common
