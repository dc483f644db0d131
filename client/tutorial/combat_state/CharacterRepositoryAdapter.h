#pragma once
#include "model/Repositories.h"

namespace Korvane::Client {
class ICharacterService;

/// Presents the cached characters as a repository.
class CharacterRepositoryAdapter : public Model::IReadOnlyCharacterRepository {
public:
    using Characters = std::vector<std::shared_ptr<const Model::Character>>;
    explicit CharacterRepositoryAdapter(const ICharacterService& characterService)
        : _characterService(characterService) {}

    /// Throws for an unknown id, as the cache does.
    std::shared_ptr<const Model::Character> Get(const Common::Guid& id) const override;
    /// In the order of the cache.
    Characters GetRange(const std::vector<Common::Guid>& ids) const override;
    Characters GetAll() const override;
    /// Throws a NotSupportedException.
    Characters GetByCriteria(const Common::BlueprintCriteria& criteria) const override;

private:
    const ICharacterService& _characterService;
};

} // namespace Korvane::Client
