#pragma once
#include "engine/scene/Ref.h"
#include <boost/describe.hpp>

namespace Engine {

/// Data from a file in `content/` that is loaded once and shared: a settings record, a sprite, a timeline. Fields hold
/// it as `std::shared_ptr<const T>`, or without `const` if changes are meant for all users. In content, such a field is
/// a path or an inline asset.
///
/// A type may declare the folder that holds its files and that paths to it are relative to: `static constexpr const
/// char* Folder = "timelines/";`. A path that starts with "/" is relative to `content/`.
///
/// With `static constexpr bool Interned = true;`, inline assets that are written alike are one object.
struct Asset {
    std::string name; // the last part of its path
    virtual ~Asset() = default;
    virtual void Loaded() {} // once, when its fields have been read
    BOOST_DESCRIBE_CLASS(Asset, (), (name), (), ())
};

/// A reference to another template, by its path in `content/`. Instantiate it with `Copy`.
template <class T> class Template {
public:
    Template() = default;
    Template(Ref<T> original) : _original(std::move(original)) {}
    explicit operator bool() const { return bool(_original); }
    const T& operator*() const { return *_original; }
    const T* operator->() const { return &*_original; }
    bool operator==(const Template&) const = default;

private:
    Ref<T> _original;
};

} // namespace Engine
