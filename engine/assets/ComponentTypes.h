#pragma once
#include "common/container/Container.h"
#include "common/json/Json.h"
#include "engine/scene/Color.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// A field that content and timelines reach by its name.
struct Field {
    std::string_view name;
    std::ptrdiff_t offset; // in the object that holds it
    void (*read)(void* field, const json::value& from, const Place& place);
    int floats; // of how many numbers it is made that can be animated, or 0
};

/// What content knows of a component or asset type.
struct DescribedType {
    std::string_view name;
    std::vector<Field> fields;
    const Field* Find(std::string_view field) const;
    /// Throws a ContentError that names the nearest field.
    void Read(void* object, std::string_view field, const json::value& from, const Place& place) const;
};

struct ComponentType : DescribedType {
    std::unique_ptr<Component> (*make)();
    void (*inject)(Container& container, Component& component);
    void (*copyFields)(Component& to, const Component& from);
    void* In(Component& component, const Field& field) const {
        return reinterpret_cast<char*>(&component) + field.offset;
    }
};

template <class T>
constexpr int Floats = std::is_same_v<T, float>   ? 1
                       : std::is_same_v<T, vec2>  ? 2
                       : std::is_same_v<T, vec3>  ? 3
                       : std::is_same_v<T, Color> ? 4
                                                  : 0;

/// The described fields of T, counted from its base `Base`.
template <class T, class Base = T> std::vector<Field> DescribedFields(T& example) {
    std::vector<Field> fields;
    boost::mp11::mp_for_each<Members<T>>([&](auto member) {
        auto& field = example.*member.pointer;
        using Type = std::remove_reference_t<decltype(field)>;
        fields.push_back({member.name,
                          reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(static_cast<Base*>(&example)),
                          [](void* to, const json::value& from, const Place& place) {
                              JsonCodec<Type>::Read(from, *static_cast<Type*>(to), place);
                          },
                          Floats<Type>});
    });
    return fields;
}

/// Lets every `Ref` in a copied value point into the copy.
template <class T> void FollowCopy(T& value) {
    if constexpr (requires { value.FollowCopy(); })
        value.FollowCopy();
    else if constexpr (Record<T>)
        boost::mp11::mp_for_each<Members<T>>([&](auto member) { FollowCopy(value.*member.pointer); });
    else if constexpr (requires { value.begin()->second; })
        for (auto& each : value) FollowCopy(each.second);
    else if constexpr (requires { value.begin(); } && !std::is_same_v<T, std::string>)
        for (auto&& each : value) FollowCopy(each);
}

/// The components that content may name. Each module lists its own in Register functions of at most twenty, which the
/// app calls once:
///
///     void RegisterShop() {
///         ComponentTypes::Add<ShopScreen>();
///         ComponentTypes::Add<ShopTile>();
///     }
struct ComponentTypes {
    template <class T> static void Add() {
        static_assert(Record<T>, "a component needs its own BOOST_DESCRIBE_CLASS line");
        T example;
        Add(typeid(T), {{TypeName<T>(), DescribedFields<T, Component>(example)},
                        []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
                        [](Container& container, Component& it) { container.Inject(static_cast<T&>(it)); },
                        [](Component& to, const Component& from) {
                            boost::mp11::mp_for_each<Members<T>>([&](auto member) {
                                auto& field = static_cast<T&>(to).*member.pointer;
                                field = static_cast<const T&>(from).*member.pointer;
                                FollowCopy(field);
                            });
                        }});
    }
    static const ComponentType* Find(std::type_index type);
    static const ComponentType* Find(std::string_view name);
    static std::vector<std::string_view> Names();

private:
    static void Add(std::type_index type, ComponentType entry);
};

} // namespace Engine
