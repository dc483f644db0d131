#pragma once
#include "common/data/ConfigHandler.h"
#include <map>

namespace Korvane::Client {

/// Holds default documents of the progression rules in memory, in place of the gateway's. Each handler owns its
/// documents: a change to one is seen by its later reads. Any other key reads as the caller's default.
class FtueReadOnlyConfigHandler : public Common::IReadOnlyConfigHandler {
public:
    FtueReadOnlyConfigHandler();

protected:
    /// Throws an InvalidCastException if the stored document is of another type.
    std::shared_ptr<void> Find(const std::string& configKey, const Type& type) const override;

private:
    struct Document {
        std::type_index type;
        std::shared_ptr<void> value;
    };
    template <class... Configs> void AddDefaults();

    std::map<std::string, Document> _repository;
};

} // namespace Korvane::Client
