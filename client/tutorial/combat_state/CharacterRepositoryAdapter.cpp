/*
 * Answers repository reads from the character service, handing out the blueprint inside each
 * cached model instead of the model itself.
 */
#include "client/tutorial/combat_state/CharacterRepositoryAdapter.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

std::shared_ptr<const Model::Character> CharacterRepositoryAdapter::Get(const Guid& id) const {
    return _characterService.Get(id)->Blueprint;
}

CharacterRepositoryAdapter::Characters CharacterRepositoryAdapter::GetRange(const std::vector<Guid>& ids) const {
    auto characters = GetAll();
    // Filtering the whole cache keeps its order. An id that was asked for twice adds no second
    // copy, and an unknown id is left out where Get would throw.
    std::erase_if(characters, [&](const auto& character) { return !std::ranges::count(ids, character->Id); });
    return characters;
}

CharacterRepositoryAdapter::Characters CharacterRepositoryAdapter::GetAll() const {
    Characters characters;
    for (const auto& model : _characterService.GetAll()) characters.push_back(model->Blueprint);
    return characters;
}

CharacterRepositoryAdapter::Characters CharacterRepositoryAdapter::GetByCriteria(const BlueprintCriteria&) const {
    throw NotSupportedException("The cached characters cannot be searched.");
}

} // namespace Korvane::Client
