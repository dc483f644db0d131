#include "engine/assets/reading/TemplateBuilder.h"
#include "common/errors/Finally.h"
#include "engine/assets/Types.h"
#include <ranges>

namespace Engine {

TemplateBuilder::Built TemplateBuilder::Build(const std::string& path, const json::value& from,
                                              const JsonLocation& location) {
    auto built = Make(from, location);
    if (!from.get_object().contains("name")) built.object->name = path.substr(path.rfind('/') + 1);
    FillComponents(*built.object);
    built.named.merge(_named);
    return built;
}

TemplateBuilder::Built TemplateBuilder::Make(const json::value& from, const JsonLocation& location) {
    const auto& object = *ExpectObject(from, location);
    Built built;
    const auto* given = &NoParameters;
    if (const auto* use = object.if_contains("use")) {
        const auto path = PathIn(*use, "", location["use"]);
        _content.Open(path, object, location,
                      [&](const json::value& used, const JsonLocation& usedLocation, const Parameters& parameters) {
                          built = TemplateBuilder(_content).Build(path, used, usedLocation);
                          given = &parameters;
                      });
    } else {
        built.object = std::make_unique<SceneObject>();
    }
    ApplyOverrides(*built.object, object, location, built, *given);
    return built;
}

void TemplateBuilder::ApplyOverrides(SceneObject& object, const json::object& from, const JsonLocation& location,
                                     const Built& built, const Parameters& given) {
    if (const auto* anchor = from.if_contains("anchor")) SetField(object, "anchor", *anchor, location, given);
    for (const auto& [key, value] : from) {
        const std::string_view name = key;
        if (name == "use" || name == "anchor" || given.contains(name)) continue;
        if (name == "children") {
            const auto& children = *ExpectArray(value, location[name]);
            for (std::size_t i = 0; i < children.size(); ++i) AddChild(object, children[i], location[name][i], built);
        } else if (std::isupper(name[0])) {
            const auto* type = ComponentTypes::Find(name);
            if (!type)
                throw ContentError(location[name], "there is no component " + std::string(name) +
                                                       DidYouMean(name, ComponentTypes::Names()));
            auto* component = object.Get(*type);
            _fields.push_back({component ? component : &object.Add(*type), &value, location[name].ToString()});
        } else {
            SetField(object, name, value, location, given);
        }
    }
}

/// Overrides the base file's child of the same name, or adds a new child.
void TemplateBuilder::AddChild(SceneObject& parent, const json::value& from, const JsonLocation& location,
                               const Built& built) {
    const auto& object = *ExpectObject(from, location);
    const auto* name = object.if_contains("name");
    const auto known =
        name && name->is_string() ? built.named.find(std::string_view(name->get_string())) : built.named.end();
    if (known != built.named.end() && known->second->IsInSubtreeOf(parent)) {
        if (object.contains("use")) throw ContentError(location["use"], "\"" + known->first + "\" is there already");
        return ApplyOverrides(*known->second, object, location, built, {});
    }
    auto& child = parent.AddChild(Make(from, location).object);
    _named.emplace(child.name, &child);
}

static void SetAnchors(SceneObject& object, std::string_view words, const JsonLocation& location) {
    static constexpr std::string_view known[] = {"left", "right", "top", "bottom", "center", "wide", "high", "fill"};
    vec2 at(0.5f);
    bool wide = false, high = false;
    for (const auto part : std::views::split(words, ' ')) {
        const std::string_view word(part);
        if (std::ranges::find(known, word) == std::end(known))
            throw ContentError(location, "\"" + std::string(word) + "\" is no anchor" + DidYouMean(word, known));
        if (word == "left") at.x = 0;
        if (word == "right") at.x = 1;
        if (word == "bottom") at.y = 0;
        if (word == "top") at.y = 1;
        wide |= word == "wide" || word == "fill";
        high |= word == "high" || word == "fill";
    }
    object.anchorMin = object.anchorMax = object.pivot = at;
    if (wide) object.anchorMin.x = 0, object.anchorMax.x = 1;
    if (high) object.anchorMin.y = 0, object.anchorMax.y = 1;
}

void TemplateBuilder::SetField(SceneObject& object, std::string_view name, const json::value& value,
                               const JsonLocation& location, const Parameters& given) {
    if (name == "anchor") {
        std::string words;
        ReadJson(value, words, location[name]);
        SetAnchors(object, words, location[name]);
    } else if (name == "angle") {
        ReadJson(value, object.angles.z, location[name]);
    } else if (name == "active") {
        bool active = true;
        ReadJson(value, active, location[name]);
        object.SetActive(active);
    } else if (SceneObjectFields().Find(name)) {
        SceneObjectFields().Read(&object, name, value, location);
    } else {
        auto suggestions = given;
        suggestions.insert({"active", "anchor", "angle", "children", "use"});
        SceneObjectFields().Read(&object, name, value, location, suggestions); // throws
    }
}

void TemplateBuilder::FillComponents(SceneObject& root) {
    const Finally restore([this, before = _content._reading] { _content._reading = before; });
    for (const auto& [component, from, locationText] : _fields) {
        const JsonLocation file, location = file[std::string_view(locationText).substr(1)];
        _content._reading = {&component->object(), &root};
        for (const auto& [name, value] : *ExpectObject(*from, location)) {
            if (name == "enabled") {
                bool enabled = true;
                ReadJson(value, enabled, location[name]);
                component->SetEnabled(enabled);
            } else {
                component->type()->Read(component, name, value, location, {});
            }
        }
    }
}

} // namespace Engine
