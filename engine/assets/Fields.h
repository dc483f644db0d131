#pragma once
#include "common/json/Json.h"
#include "engine/assets/Asset.h"
#include "engine/math/Curve.h"
#include "engine/math/FloatCodec.h"
#include "engine/scene/SceneObject.h"
#include <set>

namespace Engine {

/// Readers for fields that refer to objects, templates and assets.
struct ContentFields {
    static SceneObject& ObjectAt(const json::value& path, const JsonLocation& location);
    static SceneObject& TemplateAt(const json::value& path, const JsonLocation& location);
    static std::shared_ptr<Asset> AssetAt(const json::value& from, const struct AssetType& wanted,
                                          const JsonLocation& location);
    static void ReadNumbers(const json::value& from, float* to, std::size_t count, const JsonLocation& location);
    template <class T> static Ref<T> In(SceneObject& object, const JsonLocation& location) {
        if constexpr (std::is_same_v<T, SceneObject>)
            return object;
        else if (auto component = object.Get<T>())
            return component;
        throw ContentError(location, "\"" + object.name + "\" has no " + std::string(TypeName<T>()));
    }
};

} // namespace Engine

namespace Common {

/// A path to an object or component, relative to the field's object: "Panel/Ok" finds Ok under Panel, "." is the object
/// itself. "/Title" is relative to the file's root.
template <class T> struct JsonCodec<Engine::Ref<T>> {
    static void Read(const json::value& from, Engine::Ref<T>& to, const JsonLocation& location) {
        to = Engine::ContentFields::In<T>(Engine::ContentFields::ObjectAt(from, location), location);
    }
};

template <class T> struct JsonCodec<Engine::Template<T>> {
    static void Read(const json::value& from, Engine::Template<T>& to, const JsonLocation& location) {
        to = Engine::ContentFields::In<T>(Engine::ContentFields::TemplateAt(from, location), location);
    }
};

/// A list of numbers, or one number for all components. Components missing from a shorter list are unchanged.
template <int N> struct JsonCodec<glm::vec<N, float>> {
    static void Read(const json::value& from, glm::vec<N, float>& to, const JsonLocation& location) {
        Engine::ContentFields::ReadNumbers(from, &to[0], N, location);
    }
};

/// [left, bottom, width, height]
template <> struct JsonCodec<Engine::Rect> {
    static void Read(const json::value& from, Engine::Rect& to, const JsonLocation& location) {
        Engine::vec4 numbers(to.min, to.size);
        Engine::ContentFields::ReadNumbers(from, &numbers.x, 4, location);
        to = {{numbers.x, numbers.y}, {numbers.z, numbers.w}};
    }
};

/// "#RRGGBB", "#RRGGBBAA" or a name of `content/palette.json`, which an alpha may follow: "ink 60%".
template <> struct JsonCodec<Engine::Color> {
    static void Read(const json::value& from, Engine::Color& to, const JsonLocation& location);
};

/// [[time, value], ...]
template <> struct JsonCodec<Engine::Curve> {
    static void Read(const json::value& from, Engine::Curve& to, const JsonLocation& location);
};

/// [[position, colour], ...]
template <> struct JsonCodec<Engine::ColorGradient> {
    static void Read(const json::value& from, Engine::ColorGradient& to, const JsonLocation& location);
};

} // namespace Common

namespace Engine {

/// Type-erased reading and animation of a field of one type.
struct FieldKind {
    void (*read)(void* field, const json::value& from, const JsonLocation& location);
    FloatCodec codec; // how it is animated
};

template <class T>
constexpr FieldKind KindOf = {
    [](void* to, const json::value& from, const JsonLocation& location) {
        JsonCodec<T>::Read(from, *static_cast<T*>(to), location);
    },
    FloatCodecOf<T>,
};

/// The names of a file's "$name:default" parameters.
using Parameters = std::set<std::string, std::less<>>;

/// A type's reflected fields, with offsets relative to the base class through which instances are held.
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
    /// An unknown field throws a ContentError that suggests the closest field or parameter name.
    void Read(void* object, std::string_view field, const json::value& from, const JsonLocation& location,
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

/// The reflected fields of `SceneObject`.
const DescribedType& SceneObjectFields();

/// Redirects every `Ref` in a copied value to the corresponding object in the copy.
template <class T> void RemapToCopy(T& value) {
    if constexpr (requires { value.RemapToCopy(); })
        value.RemapToCopy();
    else if constexpr (Record<T>)
        boost::mp11::mp_for_each<Members<T>>([&](auto member) { RemapToCopy(value.*member.pointer); });
    else if constexpr (requires { value.begin()->second; })
        for (auto& each : value) RemapToCopy(each.second);
    else if constexpr (requires { value.begin(); } && !std::is_same_v<T, std::string>)
        for (auto&& each : value) RemapToCopy(each);
}

} // namespace Engine
