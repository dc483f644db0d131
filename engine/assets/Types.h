#pragma once
#include "common/container/Container.h"
#include "engine/assets/Fields.h"
#include <typeindex>

/// Only files with Register functions need this header.
namespace Engine {

struct AssetType : DescribedType {
    std::string_view folder;
    bool impliedByFolder = false;               // files in the folder have this type by default
    bool interned = false;                      // see `Asset`
    std::shared_ptr<Asset> (*make)() = nullptr; // null for an abstract type
};

/// Registry of the asset types that content can name with "type". Filled by Register functions.
struct AssetTypes {
    template <class T> static void Add() { Add(Of<T>()); }
    template <std::derived_from<Asset> T> static const AssetType& Of();
    static const AssetType* Find(std::string_view name);
    static const AssetType* FindByFolder(std::string_view path);
    static std::vector<std::string_view> Names();

private:
    template <class T> static consteval bool InheritsFolder() {
        bool inherits = false;
        boost::mp11::mp_for_each<boost::describe::describe_bases<T, boost::describe::mod_public>>(
            [&](auto base) { inherits |= requires { decltype(base)::type::Folder; }; });
        return inherits;
    }
    static void Add(const AssetType& type);
};

template <std::derived_from<Asset> T> const AssetType& AssetTypes::Of() {
    static const AssetType type = [] {
        AssetType type{{TypeName<T>(), {}}};
        if constexpr (requires { T::Folder; }) {
            type.folder = T::Folder;
            type.impliedByFolder = !InheritsFolder<T>();
        }
        if constexpr (requires { T::Interned; }) type.interned = T::Interned;
        if constexpr (!std::is_abstract_v<T>) {
            type.fields = DescribedType::Of<T, Asset>().fields;
            type.make = []() -> std::shared_ptr<Asset> { return std::make_shared<T>(); };
        }
        return type;
    }();
    return type;
}

} // namespace Engine

namespace Common {

template <class T>
    requires std::derived_from<std::remove_const_t<T>, Engine::Asset>
struct JsonCodec<std::shared_ptr<T>> {
    static void Read(const json::value& from, std::shared_ptr<T>& to, const JsonLocation& location) {
        const auto& wanted = Engine::AssetTypes::Of<std::remove_const_t<T>>();
        const auto asset = Engine::ContentFields::AssetAt(from, wanted, location);
        to = std::dynamic_pointer_cast<T>(asset);
        if (asset && !to) throw ContentError(location, "this is no " + std::string(wanted.name));
    }
};

} // namespace Common

namespace Engine {

template <class T, class Class> void CallMethod(T& object, void (Class::*method)(), const json::value&) {
    (object.*method)();
}
template <class T, class Class, class Argument>
void CallMethod(T& object, void (Class::*method)(Argument), const json::value& from) {
    std::remove_cvref_t<Argument> argument{};
    ReadJson(from, argument, JsonLocation());
    (object.*method)(argument);
}

/// A reflected component method that animations can call.
struct ComponentMethod {
    std::string_view name;
    void (*call)(Component& component, const json::value& argument);
};

template <class T> std::vector<ComponentMethod> MethodsOf() {
    using namespace boost::describe;
    std::vector<ComponentMethod> methods;
    boost::mp11::mp_for_each<describe_members<T, mod_any_access | mod_inherited | mod_function>>([&](auto member) {
        methods.push_back({member.name, [](Component& component, const json::value& argument) {
                               CallMethod(static_cast<T&>(component), decltype(member)::pointer, argument);
                           }});
    });
    return methods;
}

struct ComponentType : DescribedType {
    std::vector<ComponentMethod> methods;
    std::unique_ptr<Component> (*make)();
    void (*inject)(Container& container, Component& component);
    void (*copyFields)(Component& to, const Component& from);
};

/// Registry of the component types that content can name. Each module adds its own in Register functions of at most
/// twenty, which the app calls once:
///
///     void RegisterShop() {
///         ComponentTypes::Add<ShopScreen>();
///         ComponentTypes::Add<ShopTile>();
///     }
struct ComponentTypes {
    template <class T> static void Add() {
        static_assert(Record<T>, "a component needs its own BOOST_DESCRIBE_CLASS line");
        if (Find(typeid(T))) return;
        Add(typeid(T), {DescribedType::Of<T, Component>(), MethodsOf<T>(),
                        []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
                        [](Container& container, Component& it) { container.Inject(static_cast<T&>(it)); },
                        [](Component& to, const Component& from) {
                            boost::mp11::mp_for_each<Members<T>>([&](auto member) {
                                auto& field = static_cast<T&>(to).*member.pointer;
                                field = static_cast<const T&>(from).*member.pointer;
                                RemapToCopy(field);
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
