#include "engine/assets/Fields.h"

namespace Engine {

const DescribedType& FieldsOfObjects() {
    static const auto type = DescribedType::Of<SceneObject, SceneObject>();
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

} // namespace Engine
