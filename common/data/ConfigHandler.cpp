#include "common/data/ConfigHandler.h"

namespace Common {

json::value ConfigItem::Document() const {
    const auto* text = Value.if_string();
    return text ? FromJson<json::value>(*text) : Value;
}

std::shared_ptr<void> ReadOnlyConfigHandler::Find(const std::string& configKey, const Type& type) const {
    const auto item = _repository.Get(configKey);
    return item ? type.Read(item->Document()) : nullptr;
}

} // namespace Common
