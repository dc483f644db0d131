#pragma once
#include "common/json/Json.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Curve.h"
#include "engine/scene/SceneObject.h"
#include <set>

namespace Engine {

/// How fields are read that refer to other things.
struct ContentFields {
    static SceneObject& ObjectAt(const json::value& path, const Place& place);
    static SceneObject& TemplateAt(const json::value& path, const Place& place);
    static std::shared_ptr<Asset> AssetAt(const json::value& from, const struct AssetType& wanted, const Place& place);
    static void ReadNumbers(const json::value& from, float* to, std::size_t count, const Place& place);
    template <class T> static Ref<T> In(SceneObject& object, const Place& place) {
        if constexpr (std::is_same_v<T, SceneObject>)
            return object;
        else if (auto component = object.Get<T>())
            return component;
        throw ContentError(place, "\"" + object.name + "\" has no " + std::string(TypeName<T>()));
    }
};

} // namespace Engine

namespace Common {

/// An object or component below the own object: "Panel/Ok" looks for Ok below Panel, "." is itself. "/Title" looks from
/// the root of the file.
template <class T> struct JsonCodec<Engine::Ref<T>> {
    static void Read(const json::value& from, Engine::Ref<T>& to, const Place& place) {
        to = Engine::ContentFields::In<T>(Engine::ContentFields::ObjectAt(from, place), place);
    }
};

template <class T> struct JsonCodec<Engine::Template<T>> {
    static void Read(const json::value& from, Engine::Template<T>& to, const Place& place) {
        to = Engine::ContentFields::In<T>(Engine::ContentFields::TemplateAt(from, place), place);
    }
};

/// A list of numbers, or one for all. What a shorter list leaves out stays as it is.
template <int N> struct JsonCodec<glm::vec<N, float>> {
    static void Read(const json::value& from, glm::vec<N, float>& to, const Place& place) {
        Engine::ContentFields::ReadNumbers(from, &to[0], N, place);
    }
};

/// "#RRGGBB", "#RRGGBBAA" or a name of `content/palette.json`, which an alpha may follow: "ink 60%".
template <> struct JsonCodec<Engine::Color> {
    static void Read(const json::value& from, Engine::Color& to, const Place& place);
};

/// [[time, value], ...]
template <> struct JsonCodec<Engine::Curve> {
    static void Read(const json::value& from, Engine::Curve& to, const Place& place);
};

/// [[place, colour], ...]
template <> struct JsonCodec<Engine::ColorGradient> {
    static void Read(const json::value& from, Engine::ColorGradient& to, const Place& place);
};

} // namespace Common

namespace Engine {

/// What content and timelines can do with a field of one type.
struct FieldKind {
    void (*read)(void* field, const json::value& from, const Place& place);
    Numbers numbers; // how it is animated
};

template <class T>
constexpr FieldKind KindOf = {
    [](void* to, const json::value& from, const Place& place) {
        JsonCodec<T>::Read(from, *static_cast<T*>(to), place);
    },
    NumbersOf<T>,
};

/// The names that a file writes as "$name:default", for its user to give.
using Parameters = std::set<std::string, std::less<>>;

/// The described fields of a type, counted from the base through which its objects are held.
struct DescribedType {
    struct Field {
        std::string_view name;
        std::ptrdiff_t offset;
        const FieldKind* kind;
        void* In(void* object) const { return static_cast<char*>(object) + offset; }
    };
    std::string_view name;
    std::vector<Field> fields;

    const Field* Find(std::string_view field) const;
    /// An unknown field throws a ContentError with the nearest name, be it a field or a parameter.
    void Read(void* object, std::string_view field, const json::value& from, const Place& place,
              const Parameters& parameters = {}) const;

    template <class T, class Base> static DescribedType Of() {
        DescribedType type{TypeName<T>(),
                           ListFields<Field, T>([]<class F>(std::type_identity<F>) { return &KindOf<F>; })};
        const auto example = std::make_unique<T>();
        const auto base = reinterpret_cast<char*>(static_cast<Base*>(example.get()));
        for (auto& field : type.fields) field.offset += reinterpret_cast<char*>(example.get()) - base;
        return type;
    }
};

/// The fields of scene objects, counted from `SceneObject`.
const DescribedType& FieldsOfObjects();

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

} // namespace Engine
