#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <unordered_map>

namespace Common {

struct BindingError : InvalidOperationException {
    using InvalidOperationException::InvalidOperationException;
};

/// Builds objects by reading their constructors. A parameter `T&` is a service that lives as long as the container, a
/// `std::shared_ptr<T>` a new object. Scene objects get their services through their method `Construct`.
class Container {
public:
    Container() { Use(*this); }
    /// A container for one creation: what it holds comes before what its parent holds.
    explicit Container(Container& parent) : _parent(&parent) { Use(*this); }
    Container(const Container&) = delete;

    template <class Service> class Binding {
    public:
        explicit Binding(Container& container) : _container(container) {}
        template <class T> Binding To() && {
            _make = [](Container& c) -> std::shared_ptr<Service> { return c.Make<T>(); };
            return std::move(*this);
        }
        template <class F> Binding FromMethod(F make) && {
            _make = [make](Container&) { return std::shared_ptr<Service>(make()); };
            return std::move(*this);
        }
        void AsSingle() && { Store(true); }
        void AsTransient() && { Store(false); }

    private:
        void Store(bool single) {
            if constexpr (!std::is_abstract_v<Service>)
                if (!_make) _make = [](Container& c) { return c.Make<Service>(); };
            _container._entries[typeid(Service)] = {_make, single};
        }
        Container& _container;
        std::function<std::shared_ptr<Service>(Container&)> _make;
    };

    template <class Service> [[nodiscard]] Binding<Service> Bind() { return Binding<Service>(*this); }

    /// Offers an object that lives elsewhere, at least as long as the container.
    template <class T> void Use(T& object) {
        _entries[typeid(T)] = {{}, true, std::shared_ptr<void>(&object, [](void*) {})};
    }

    template <class T> T& Get() { return *Resolve<T>(true); }

    /// A new T, its constructor's parameters taken from here.
    template <class T> std::shared_ptr<T> Make() {
        return Explain<T>([&] {
            return [&]<std::size_t... I>(std::index_sequence<I...>) {
                return std::shared_ptr<T>(new T(((void)I, Probe<T>{*this})...));
            }(std::make_index_sequence<Arity<T>()>());
        });
    }

    /// Calls `Construct` of the object's class and of each of its described bases that has its own, bases first.
    template <class T> void Inject(T& object) {
        boost::mp11::mp_for_each<boost::describe::describe_bases<T, boost::describe::mod_any_access>>(
            [&](auto base) { Inject(static_cast<typename decltype(base)::type&>(object)); });
        if constexpr (requires { &T::Construct; }) Call(object, &T::Construct);
    }

private:
    struct Entry {
        std::function<std::shared_ptr<void>(Container&)> make;
        bool single = true;
        std::shared_ptr<void> object;
        bool busy = false;
    };

    template <class T> std::shared_ptr<T> Resolve(bool single) {
        auto found = _entries.find(typeid(T));
        if (found == _entries.end()) {
            if (_parent) return _parent->Resolve<T>(single);
            throw BindingError("nothing is bound to " + std::string(TypeName<T>()));
        }
        Entry& entry = found->second;
        if (entry.single != single)
            throw BindingError(std::string(TypeName<T>()) + (single ? " is made anew: take a shared_ptr"
                                                                    : " is a single instance: take a reference"));
        if (!entry.single) return std::static_pointer_cast<T>(entry.make(*this));
        if (!entry.object) {
            if (entry.busy) throw BindingError(std::string(TypeName<T>()) + " needs itself");
            entry.busy = true;
            std::unique_ptr<bool, void (*)(bool*)> done(&entry.busy, [](bool* busy) { *busy = false; });
            entry.object = entry.make(*this);
        }
        return std::static_pointer_cast<T>(entry.object);
    }

    template <class Owner> struct Probe {
        Container& container;
        template <class T>
            requires(!std::is_base_of_v<std::remove_const_t<T>, Owner>)
        operator T&() const {
            return container.Get<std::remove_const_t<T>>();
        }
        template <class T> operator std::shared_ptr<T>() const { return container.Resolve<T>(false); }
    };

    template <class T, std::size_t N = 0> static consteval std::size_t Arity() {
        constexpr bool fits = []<std::size_t... I>(std::index_sequence<I...>) {
            return requires(Probe<T> probe) { T(((void)I, probe)...); };
        }(std::make_index_sequence<N>());
        if constexpr (fits)
            return N;
        else {
            static_assert(N < 16, "no public constructor that takes only services (T&) and new objects (shared_ptr)");
            return Arity<T, N + 1>();
        }
    }

    template <class T, class Class, class... Args> void Call(T& object, void (Class::*construct)(Args...)) {
        if constexpr (std::is_same_v<T, Class>) Explain<T>([&] { (object.*construct)(Argument<Args>()...); });
    }

    template <class Arg> decltype(auto) Argument() {
        if constexpr (std::is_lvalue_reference_v<Arg>)
            return Get<std::remove_cvref_t<Arg>>();
        else
            return Resolve<typename Arg::element_type>(false);
    }

    template <class T, class F> decltype(auto) Explain(F make) {
        try {
            return make();
        } catch (const BindingError& error) {
            throw BindingError(std::string(error.what()) + ", needed by " + std::string(TypeName<T>()));
        }
    }

    Container* _parent = nullptr;
    std::unordered_map<std::type_index, Entry> _entries;
};

} // namespace Common
