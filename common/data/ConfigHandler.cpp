#include "common/data/ConfigHandler.h"

namespace Common {

std::shared_ptr<void> ReadOnlyConfigHandler::Find(const std::string& configKey, const Type& type) const {
    const auto item = _repository.Get(configKey);
    if (!item) return nullptr;
    const auto* text = item->Value.if_string();
    return type.Read(text ? FromJson<json::value>(*text) : item->Value);
}

} // namespace Common
