#pragma once
#include "engine/assets/Content.h"

namespace Engine {

/// Builds one file's object tree in two passes: objects and components first, then fields, which may refer to any of
/// them.
class TemplateBuilder {
public:
    struct Built {
        std::unique_ptr<SceneObject> object;
        /// The objects that a file using this one can override by name. Excludes the insides of nested templates.
        std::map<std::string, SceneObject*, std::less<>> named;
    };

    explicit TemplateBuilder(Content& content) : _content(content) {}
    /// A root without a name is named after its file.
    Built Build(const std::string& path, const json::value& from, const JsonLocation& location);

private:
    Built Make(const json::value& from, const JsonLocation& location);
    void ApplyOverrides(SceneObject& object, const json::object& from, const JsonLocation& location, const Built& built,
                        const Parameters& given);
    void AddChild(SceneObject& parent, const json::value& from, const JsonLocation& location, const Built& built);
    void SetField(SceneObject& object, std::string_view name, const json::value& value, const JsonLocation& location,
                  const Parameters& given);
    void FillComponents(SceneObject& root);

    struct Fields {
        Component* component;
        const json::value* from;
        std::string location;
    };
    Content& _content;
    std::map<std::string, SceneObject*, std::less<>> _named;
    std::vector<Fields> _fields;
};

} // namespace Engine
