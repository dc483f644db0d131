#pragma once
#include "engine/scene/Ref.h"
#include <boost/describe.hpp>

namespace Engine {

/// Something authored in a file of `content/` that is read once and shared: a settings record, a sprite, a timeline.
/// Fields hold it as `std::shared_ptr<const T>`, or without `const` where a change is meant for all who share it.
/// Content gives such a field a path, or the asset written in place.
///
/// A type may name the folder in which its files lie and the paths of its fields begin: `static constexpr const char*
/// Folder = "timelines/";`. A path that begins with "/" begins at `content/`.
struct Asset {
    std::string name; // the last part of its path
    virtual ~Asset() = default;
    virtual void Loaded() {} // once, when its fields have been read
    BOOST_DESCRIBE_CLASS(Asset, (), (name), (), ())
};

/// A field that holds another template, by its path below `content/`. Give it to `Copy`.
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
