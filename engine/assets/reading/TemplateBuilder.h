#pragma once
#include "engine/assets/Content.h"

namespace Engine {

/// Builds the objects of one file: first all objects and components, then their fields, for these may point at any.
class TemplateBuilder {
public:
    struct Built {
        std::unique_ptr<SceneObject> object;
        /// What a user of the file may change by name. What its parts are made of inside is theirs.
        std::map<std::string, SceneObject*, std::less<>> named;
    };

    explicit TemplateBuilder(Content& content) : _content(content) {}
    /// An object that has no name is called like its file.
    Built Build(const std::string& path, const json::value& from, const Place& place);

private:
    Built Make(const json::value& from, const Place& place);
    void Change(SceneObject& object, const json::object& from, const Place& place, const Built& built,
                const Parameters& given);
    void AddChild(SceneObject& parent, const json::value& from, const Place& place, const Built& built);
    void SetField(SceneObject& object, std::string_view name, const json::value& value, const Place& place,
                  const Parameters& given);
    void FillComponents(SceneObject& root);

    struct Fields {
        Component* component;
        const json::value* from;
        std::string place;
    };
    Content& _content;
    std::map<std::string, SceneObject*, std::less<>> _named;
    std::vector<Fields> _fields;
};

} // namespace Engine
