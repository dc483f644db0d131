#include "model/abilities/Ability.h"
#include "common/json/Json.h"

using Korvane::Model::AbilityNodeData;

void Common::JsonCodec<AbilityNodeData>::Read(const json::value& from, AbilityNodeData& to,
                                              const JsonLocation& location) {
    to = {};
    const auto* object = ExpectObject(from, location);
    const auto* value = object ? object->if_contains("Value") : nullptr;
    if (!value || value->is_null()) return;
    if (value->is_bool())
        to = AbilityNodeData(value->get_bool());
    else if (value->is_double())
        to = AbilityNodeData(value->get_double());
    else
        JsonCodec<std::string>::Read(*value, to.Value.emplace(), location["Value"]);
}

bool Common::JsonCodec<AbilityNodeData>::Write(const AbilityNodeData& from, json::value& to) {
    auto& object = to.emplace_object();
    if (from.Value) object["Value"] = *from.Value;
    return true;
}
