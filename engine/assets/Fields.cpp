#include "engine/assets/Content.h"
#include "engine/assets/Types.h"

namespace Engine {

const DescribedType& FieldsOfObjects() {
    static const DescribedType type{"An object", DescribedType::Of<SceneObject, SceneObject>().fields};
    return type;
}

const DescribedType::Field* DescribedType::Find(std::string_view field) const {
    const auto found = std::ranges::find(fields, field, &Field::name);
    return found == fields.end() ? nullptr : &*found;
}

void DescribedType::Read(void* object, std::string_view field, const json::value& from, const Place& place,
                         const Parameters& parameters) const {
    if (const auto* found = Find(field)) return found->kind->read(found->In(object), from, place[field]);
    std::vector<std::string_view> names(parameters.begin(), parameters.end());
    for (const auto& each : fields) names.push_back(each.name);
    throw ContentError(place[field],
                       std::string(name) + " has no field \"" + std::string(field) + "\"" + DidYouMean(field, names));
}

// ---- what fields refer to

SceneObject& ContentFields::ObjectAt(const json::value& from, const Place& place) {
    const auto& [object, root] = Content::Get()._reading;
    if (!object) throw ContentError(place, "only components can refer to objects");
    std::string path;
    ReadJson(from, path, place);
    const auto& start = path.starts_with('/') ? *root : *object;
    if (const auto found = start.Find(path == "/" ? "." : path.starts_with('/') ? path.substr(1) : path)) return *found;
    std::vector<std::string_view> names;
    start.Visit([&](SceneObject& each) { return names.push_back(each.name), true; });
    throw ContentError(place, "there is no object \"" + path + "\" here" + DidYouMean(path, names));
}

SceneObject& ContentFields::TemplateAt(const json::value& from, const Place& place) {
    return Content::Get().Template(PathIn(from, "", place), place);
}

std::shared_ptr<Asset> ContentFields::AssetAt(const json::value& from, const AssetType& wanted, const Place& place) {
    auto& content = Content::Get();
    if (from.is_null()) return nullptr;
    if (from.is_string()) return content.Load(PathIn(from, wanted.folder, place), place);
    const auto* type = content.TypeOf(from, wanted.folder, place);
    return content.Make(from, type ? *type : wanted, place);
}

void ContentFields::ReadNumbers(const json::value& from, float* to, std::size_t count, const Place& place) {
    if (from.is_number()) return void(std::fill_n(to, count, from.to_number<float>()));
    std::vector<float> numbers;
    ReadJson(from, numbers, place);
    if (numbers.size() > count || numbers.size() < 2)
        throw ContentError(place, "a list of " + std::to_string(count) + " numbers is expected here");
    std::ranges::copy(numbers, to);
}

} // namespace Engine

namespace Common {

void JsonCodec<Engine::Color>::Read(const json::value& from, Engine::Color& to, const Place& place) {
    std::string text;
    ReadJson(from, text, place);
    const auto space = std::min(text.find(' '), text.size());
    const auto name = text.substr(0, space), share = text.substr(space);
    const auto& palette = Engine::Content::Get().Palette();
    const auto* named = palette.Get(name);
    char* end = nullptr;
    const float alpha = share.empty() ? 100 : std::strtof(share.c_str(), &end);
    if (!Engine::Color::FromHex(named ? *named : name, to) || (end && std::string_view(end) != "%")) {
        std::vector<std::string_view> names;
        for (const auto& each : palette) names.push_back(each.first);
        throw ContentError(place, "\"" + text + "\" is no colour" + DidYouMean(name, names));
    }
    to.a *= alpha / 100;
}

/// Keys lie in the order in which they are passed.
static void CheckOrder(bool sorted, const Place& place) {
    if (!sorted) throw ContentError(place, "the keys are not in order");
}

void JsonCodec<Engine::Curve>::Read(const json::value& from, Engine::Curve& to, const Place& place) {
    ReadJson(from, to.keys, place);
    CheckOrder(std::ranges::is_sorted(to.keys, std::less_equal(), &Engine::vec2::x), place);
}

void JsonCodec<Engine::ColorGradient>::Read(const json::value& from, Engine::ColorGradient& to, const Place& place) {
    to.keys.clear();
    const auto& list = *ListIn(from, place);
    for (std::size_t i = 0; i < list.size(); ++i) {
        const auto& key = *ListIn(list[i], place[i]);
        if (key.size() != 2) throw ContentError(place[i], "a place and a colour are expected here");
        auto& added = to.keys.emplace_back();
        ReadJson(key[0], added.at, place[i][0]);
        ReadJson(key[1], added.color, place[i][1]);
    }
    CheckOrder(std::ranges::is_sorted(to.keys, {}, &Engine::ColorGradient::Key::at), place);
}

} // namespace Common
