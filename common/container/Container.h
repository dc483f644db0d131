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
class BindingEnd;

/// Something that cannot be made, with the chain of those who need it.
struct BindingError : InvalidOperationException {
    using InvalidOperationException::InvalidOperationException;
};

/// Builds objects by reading their constructors. A parameter `T&` is a single instance that lives as long as the
/// container, a `std::shared_ptr<T>` a new object, a `std::vector<std::shared_ptr<T>>` all that is bound to T, in
/// order. Scene objects get the same through their method `Construct`. Once everything is bound, any thread may ask.
class Container {
public:
    Container();
    /// For one creation: what it is given comes before what its parent has.
    explicit Container(Container& parent);
    /// Destroys what it made, the newest first.
    ~Container();
    Container(const Container&) = delete;

    /// `Bind<IClock>().To<GameClock>().AsSingle()`. Several types offer one object under all of them. Without a `To` it
    /// is the first type itself.
    template <class... Services> Binding<Services...> Bind() { return Binding<Services...>(*this); }

    /// Offers an object that lives elsewhere, at least as long as the container.
    template <class T> void Use(T& object) {
        Bind<T>().FromMethod([&object]() -> T& { return object; }).AsSingle();
    }

    /// Makes the single instances that do not wait for somebody who needs them: the last step of an installation.
    void MakeNonLazy();

    /// What a constructor gets that takes a `T&`.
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

    /// A new T by its constructor, bound or not. An extra argument goes to the parameters of exactly its type.
    template <class T, class... Extra> std::shared_ptr<T> Make(Extra... extra) {
        Container own(*this);
        (own.Use(extra), ...);
        return std::static_pointer_cast<T>(Build<T>(own));
    }

    /// Calls `Construct` of the object's class and of each of its described bases that has its own, bases first.
    template <class T> void Inject(T& object);

    /// Makes it the container of `ServiceLocator` for as long as it lives.
    void Publish();
    static Container& Published();

private:
    template <class...> friend class Binding;
    friend class BindingEnd;
    template <class Consumer> struct Needed;

    void Add(struct BindingSource source);
    bool Has(const TypeId& type) const;
    void* GetSingle(const TypeId& type, const TypeId& consumer);
    std::shared_ptr<void> GetNew(const TypeId& type, const TypeId& consumer);
    std::vector<std::shared_ptr<void>> GetAll(const TypeId& type, const TypeId& consumer);

    template <class T> static std::shared_ptr<void> Build(Container& container);
    template <class T, class... Given> static T* New(Container& container, const Given&... given);
    static std::shared_ptr<void> Own(void* object, void (*destroy)(void*));
    template <class T, class Class, class... Parameters>
    void CallConstruct(T& object, void (Class::*construct)(Parameters...));

    struct State;
    const std::unique_ptr<State> _state;
};

/// What makes an object, and the types under which it is offered.
struct BindingSource {
    struct Face {
        const TypeId* type;
        void* (*cast)(void* made);
    };
    std::vector<Face> faces;
    std::function<std::shared_ptr<void>(Container&)> make;
    bool byMethod = false;
    const TypeId* consumer = &typeId<void>; // the only one who gets it; void: everybody
    bool single = false, lazy = true;
};

/// The end of a binding. It counts when `AsSingle` or `AsTransient` has been called.
class [[nodiscard]] BindingEnd {
public:
    BindingEnd(Container& container, BindingSource source) : _container(container), _source(std::move(source)) {}

    /// Nobody else gets it, and this class gets nothing else that is bound to the type.
    template <class Consumer> BindingEnd& OnlyFor() {
        _source.consumer = &typeId<Consumer>;
        return *this;
    }
    BindingEnd& NonLazy() {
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

    template <class T> BindingEnd To() { return {_container, {Faces<T>(), Container::Build<T>}}; }

    /// Made by a function, which may take the container. It returns a smart pointer, a value, or a reference to what
    /// lives elsewhere.
    template <class F> BindingEnd FromMethod(F make) {
        using T = typename decltype(Share(Call(make, _container)))::element_type;
        auto share = [make = std::move(make)](Container& container) mutable {
            return std::const_pointer_cast<std::remove_const_t<T>>(Share(Call(make, container)));
        };
        return {_container, {Faces<T>(), std::move(share), true}};
    }

    BindingEnd NonLazy() { return To<First>().NonLazy(); }
    void AsSingle() { To<First>().AsSingle(); }
    void AsTransient() { To<First>().AsTransient(); }

private:
    template <class T> static std::vector<BindingSource::Face> Faces() {
        return {{&typeId<Services>, [](void* made) -> void* {
                     Services* face = static_cast<T*>(made);
                     return const_cast<std::remove_const_t<Services>*>(face);
                 }}...};
    }
    template <class F> static decltype(auto) Call(F& make, Container& container) {
        if constexpr (std::invocable<F&, Container&>)
            return make(container);
        else
            return make();
    }
    template <class T> static auto Share(T&& object) {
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

/// Turns into whatever parameter of the consumer it is given to.
template <class Consumer> struct Container::Needed {
    Container& container;

    template <class T> static constexpr bool shared = false;
    template <class T> static constexpr bool shared<std::shared_ptr<T>> = true;
    template <class T> static constexpr bool shared<std::vector<std::shared_ptr<T>>> = true;

    template <class T>
        requires(!shared<std::remove_const_t<T>> &&
                 !std::is_same_v<std::remove_const_t<T>, Consumer>) // or it would fit the copy constructor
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
    auto* made = New<T>(container);
    if constexpr (requires { made->shared_from_this(); })
        return std::shared_ptr<T>(made);
    else
        return Own(made, [](void* object) { delete static_cast<T*>(object); });
}

/// Takes the shortest constructor that needs only what a container gives.
template <class T, class... Given> T* Container::New(Container& container, const Given&... given) {
    if constexpr (std::is_constructible_v<T, const Given&...>) {
        return new T(given...);
    } else {
        static_assert(sizeof...(Given) < 24, "no public constructor takes only what a container gives");
        return New<T>(container, given..., Needed<T>{container});
    }
}

/// Whether a class or a base of it has anything called `Construct`: the name becomes ambiguous then.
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
    const auto needed = [this]<class>() { return Needed<T>{*this}; };
    if constexpr (std::is_same_v<T, Class>)
        (object.*construct)(needed.template operator()<Parameters>()...);
    else // it is a base's, which has had its turn
        static_assert(boost::describe::has_describe_bases<T>::value, "list the bases in a BOOST_DESCRIBE_CLASS line");
}

} // namespace Common
