/*
 * Reports an unknown id with the service's class name in front.
 */
#include "client/foundation/state/ServiceBase.h"
#include <boost/core/demangle.hpp>

namespace Korvane::Client {

void ThrowModelNotFound(const std::type_info& service, const std::string& id) {
    const auto name = boost::core::demangle(service.name());
    // "Korvane::Client::DungeonService" becomes "DungeonService". Without a colon, npos + 1 is 0
    // and the whole name stays.
    throw ArgumentNullException("id", "[" + name.substr(name.rfind(':') + 1) + "] Could not find model with id: " + id);
}

void ThrowModelNotFound(const std::type_info& service, const Guid& id) { ThrowModelNotFound(service, id.ToString()); }

} // namespace Korvane::Client
