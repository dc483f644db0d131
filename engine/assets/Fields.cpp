#include "engine/assets/Content.h"
#include "engine/assets/Types.h"
#include <charconv>

namespace Engine {

const DescribedType& SceneObjectFields() {
    static const DescribedType type{"An object", DescribedType::Of<SceneObject, SceneObject>().fields};
    return type;
}

const DescribedType::Field* DescribedType::Find(std::string_view field) const {
    const auto found = std::ranges::find(fields, field, &Field::name);
    return found == fields.end() ? nullptr : &*found;
}

void DescribedType::Read(void* object, std::string_view field, const json::value& from, const JsonLocation& location,
                         const Parameters& parameters) const {
    if (const auto* found = Find(field)) return found->kind->read(found->In(object), from, location[field]);
    std::vector<std::string_view> names(parameters.begin(), parameters.end());
    for (const auto& each : fields) names.push_back(each.name);
    throw ContentError(location[field],
                       std::string(name) + " has no field \"" + std::string(field) + "\"" + DidYouMean(field, names));
}

// ---- references

SceneObject& ContentFields::ObjectAt(const json::value& from, const JsonLocation& location) {
    const auto& [object, root] = Content::Get()._reading;
    if (!object) throw ContentError(location, "only components can refer to objects");
    std::string path;
    ReadJson(from, path, location);
    const auto& start = path.starts_with('/') ? *root : *object;
    if (const auto found = start.Find(path == "/" ? "." : path.starts_with('/') ? path.substr(1) : path)) return *found;
    std::vector<std::string_view> names;
    start.Visit([&](SceneObject& each) { return names.push_back(each.name), true; });
    throw ContentError(location, "there is no object \"" + path + "\" here" + DidYouMean(path, names));
}

SceneObject& ContentFields::TemplateAt(const json::value& from, const JsonLocation& location) {
    return Content::Get().Template(PathIn(from, "", location), location);
}

std::shared_ptr<Asset> ContentFields::AssetAt(const json::value& from, const AssetType& wanted,
                                              const JsonLocation& location) {
    auto& content = Content::Get();
    if (from.is_null()) return nullptr;
    if (from.is_string()) return content.Load(PathIn(from, wanted.folder, location), location);
    return content.LoadInline(from, wanted, location);
}

void ContentFields::ReadNumbers(const json::value& from, float* to, std::size_t count, const JsonLocation& location) {
    if (from.is_number()) return void(std::fill_n(to, count, from.to_number<float>()));
    const auto& numbers = *ExpectArray(from, location);
    if (numbers.size() > count || numbers.size() < 2)
        throw ContentError(location, "a list of " + std::to_string(count) + " numbers is expected here");
    for (std::size_t i = 0; i < numbers.size(); ++i) ReadJson(numbers[i], to[i], location[i]);
}

} // namespace Engine

namespace Common {

void JsonCodec<Engine::Color>::Read(const json::value& from, Engine::Color& to, const JsonLocation& location) {
    std::string text;
    ReadJson(from, text, location);
    const auto space = std::min(text.find(' '), text.size());
    const auto name = text.substr(0, space), alphaText = space < text.size() ? text.substr(space + 1) : "100%";
    const auto& palette = Engine::Content::Get().Palette();
    const auto* named = palette.Get(name);
    float alpha = 0;
    const auto [unit, error] = std::from_chars(alphaText.data(), alphaText.data() + alphaText.size(), alpha);
    if (!Engine::Color::FromHex(named ? *named : name, to) || error != std::errc() || std::string_view(unit) != "%") {
        std::vector<std::string_view> names;
        for (const auto& each : palette) names.push_back(each.first);
        throw ContentError(location, "\"" + text + "\" is no colour" + DidYouMean(name, names));
    }
    to.a *= alpha / 100;
}

/// Keys must be in ascending order.
static void CheckOrder(bool sorted, const JsonLocation& location) {
    if (!sorted) throw ContentError(location, "the keys are not in order");
}

void JsonCodec<Engine::Curve>::Read(const json::value& from, Engine::Curve& to, const JsonLocation& location) {
    ReadJson(from, to.keys, location);
    CheckOrder(std::ranges::is_sorted(to.keys, std::less_equal(), &Engine::vec2::x), location);
}

void JsonCodec<Engine::ColorGradient>::Read(const json::value& from, Engine::ColorGradient& to,
                                            const JsonLocation& location) {
    to.keys.clear();
    const auto& list = *ExpectArray(from, location);
    for (std::size_t i = 0; i < list.size(); ++i) {
        const auto& key = *ExpectArray(list[i], location[i]);
        if (key.size() != 2) throw ContentError(location[i], "a position and a colour are expected here");
        auto& added = to.keys.emplace_back();
        ReadJson(key[0], added.at, location[i][0]);
        ReadJson(key[1], added.color, location[i][1]);
    }
    CheckOrder(std::ranges::is_sorted(to.keys, {}, &Engine::ColorGradient::Key::at), location);
}

} // namespace Common
