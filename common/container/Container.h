#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <concepts>
#include <functional>
#include <memory>
#include <tuple>
#include <utility>
#include <vector>

namespace Common {

/// Something that cannot be made, with the chain of those who need it.
struct BindingError : InvalidOperationException {
    using InvalidOperationException::InvalidOperationException;
};

class Container;

/// One binding: what makes the object, and the types under which it is offered.
struct BindingSource {
    struct Face {
        const TypeId* type;
        void* (*cast)(void* made);
    };
    std::vector<Face> faces;
    std::function<std::shared_ptr<void>(Container&)> make;
    const TypeId* consumer = &typeId<void>; // the only one who gets it; void: everybody
    bool single = false, lazy = true, byConstructor = false;
};

/// Builds objects by reading their constructors. A parameter `T&` is a single instance that lives as long as the
/// container, a `std::shared_ptr<T>` a new object, a `std::vector<std::shared_ptr<T>>` all that is bound to T, in
/// order. Scene objects get the same through their method `Construct`. Any thread may ask.
class Container {
public:
    Container();
    /// For one creation: what it is given comes before what its parent has.
    explicit Container(Container& parent);
    /// Destroys what it made, the newest first.
    ~Container();
    Container(const Container&) = delete;

    template <bool made, class... Services> class Binding;
    /// `Bind<IClock>().To<GameClock>().AsSingle()`. Several types offer one object under all of them. Without a `To` it
    /// is the first type itself.
    template <class... Services> Binding<false, Services...> Bind() { return Binding<false, Services...>(*this); }

    /// Offers an object that lives elsewhere, at least as long as the container.
    template <class T> void Use(T& object) {
        Bind<T>().FromMethod([&object]() -> T& { return object; }).AsSingle();
    }

    /// Makes the single instances that do not wait for somebody who needs them: the last step of an installation.
    void MakeNonLazy();

    /// What a consumer gets who takes a `T&`.
    template <class T> T& Get(const TypeId& consumer = typeId<void>) {
        return *static_cast<T*>(Single(typeId<T>, consumer));
    }
    /// Null when nothing is bound to T.
    template <class T> T* Find() { return Has(typeId<T>) ? &Get<T>() : nullptr; }
    template <class T> std::shared_ptr<T> GetNew(const TypeId& consumer = typeId<void>) {
        return std::static_pointer_cast<T>(New(typeId<T>, consumer));
    }
    template <class T> std::vector<std::shared_ptr<T>> GetAll(const TypeId& consumer = typeId<void>) {
        std::vector<std::shared_ptr<T>> all;
        for (auto& each : All(typeId<T>, consumer)) all.push_back(std::static_pointer_cast<T>(each));
        return all;
    }

    /// A new T by its constructor, bound or not. An extra argument goes to the parameters of exactly its type.
    template <class T, class... Extra> std::shared_ptr<T> Make(Extra... extra);

    /// Calls `Construct` of the object's class and of each of its described bases that has its own, bases first.
    template <class T> void Inject(T& object);

    /// Makes it the container of `ServiceLocator` for as long as it lives.
    void Publish();
    static Container& Published();

private:
    void Add(BindingSource source);
    bool Has(const TypeId& type) const;
    void* Single(const TypeId& type, const TypeId& consumer);
    std::shared_ptr<void> New(const TypeId& type, const TypeId& consumer);
    std::vector<std::shared_ptr<void>> All(const TypeId& type, const TypeId& consumer);

    template <class Consumer> struct Needed;
    template <class T, class... Parameters> static consteval std::size_t Arity();
    template <class T, class Class, class... Parameters>
    void Construct(T& object, void (Class::*construct)(Parameters...));

    struct State;
    const std::unique_ptr<State> _state;
};

/// What is said about one binding. It counts when `AsSingle` or `AsTransient` ends the sentence.
template <bool made, class... Services> class [[nodiscard]] Container::Binding {
public:
    explicit Binding(Container& container, BindingSource source = {})
        : _container(container), _source(std::move(source)) {}

    template <class T> Binding<true, Services...> To() && {
        auto binding = std::move(*this).FromMethod([](Container& container) { return container.Make<T>(); });
        binding._source.byConstructor = true;
        return binding;
    }

    /// Made by a function, which may take the container. It returns a smart pointer, a value, or a reference to what
    /// lives elsewhere.
    template <class F> Binding<true, Services...> FromMethod(F make) && {
        using T = typename decltype(Share(Call(make, _container)))::element_type;
        _source.make = [make = std::move(make)](Container& container) mutable {
            return std::const_pointer_cast<std::remove_const_t<T>>(Share(Call(make, container)));
        };
        _source.faces = {{&typeId<Services>, [](void* object) -> void* {
                              Services* face = static_cast<T*>(object);
                              return const_cast<std::remove_const_t<Services>*>(face);
                          }}...};
        return Binding<true, Services...>(_container, std::move(_source));
    }

    /// Only this class gets it, and nothing else that is bound to the type.
    template <class Consumer> Binding OnlyFor() && {
        _source.consumer = &typeId<Consumer>;
        return std::move(*this);
    }
    Binding NonLazy() && {
        _source.lazy = false;
        return std::move(*this);
    }

    void AsSingle() && { std::move(*this).End(true); }
    void AsTransient() && { std::move(*this).End(false); }

private:
    template <bool, class...> friend class Binding;

    void End(bool single) && {
        if constexpr (made) {
            _source.single = single;
            _container.Add(std::move(_source));
        } else {
            std::move(*this).template To<std::tuple_element_t<0, std::tuple<Services...>>>().End(single);
        }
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
    BindingSource _source;
};

/// Turns into whatever parameter of the consumer it is given to.
template <class Consumer> struct Container::Needed {
    Container& container;

    template <class T> static constexpr bool shared = false;
    template <class T> static constexpr bool shared<std::shared_ptr<T>> = true;
    template <class T> static constexpr bool shared<std::vector<std::shared_ptr<T>>> = true;

    template <class T>
        requires(!shared<std::remove_const_t<T>> &&
                 !std::is_base_of_v<std::remove_const_t<T>, Consumer>) // or it would fit the copy constructor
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

/// The parameters of the shortest constructor that takes only what a container gives.
template <class T, class... Parameters> consteval std::size_t Container::Arity() {
    if constexpr (std::is_constructible_v<T, Parameters...>) {
        return sizeof...(Parameters);
    } else {
        static_assert(sizeof...(Parameters) < 24, "no public constructor takes only what a container gives");
        return Arity<T, Parameters..., Needed<T>>();
    }
}

template <class T, class... Extra> std::shared_ptr<T> Container::Make(Extra... extra) {
    if constexpr (sizeof...(Extra) == 0) {
        return [&]<std::size_t... I>(std::index_sequence<I...>) {
            return std::make_shared<T>(((void)I, Needed<T>{*this})...);
        }(std::make_index_sequence<Arity<T>()>());
    } else {
        Container own(*this);
        (own.Use(extra), ...);
        return own.Make<T>();
    }
}

template <class T> void Container::Inject(T& object) {
    if constexpr (boost::describe::has_describe_bases<T>::value)
        boost::mp11::mp_for_each<boost::describe::describe_bases<T, boost::describe::mod_public>>(
            [&](auto base) { Inject(static_cast<typename decltype(base)::type&>(object)); });
    if constexpr (requires { &T::Construct; }) Construct(object, &T::Construct);
}

template <class T, class Class, class... Parameters>
void Container::Construct(T& object, void (Class::*construct)(Parameters...)) {
    const auto needed = [this]<class>() { return Needed<T>{*this}; };
    if constexpr (std::is_same_v<T, Class>) // else it is a base's, which has had its turn
        (object.*construct)(needed.template operator()<Parameters>()...);
}

} // namespace Common
