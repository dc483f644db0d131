#pragma once
#include "client/heroes/roster/CharacterModel.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {

/// A card of the hero collection.
class HeroCollectionListItem : public Engine::Component {
public:
    std::shared_ptr<Client::CharacterModel> CharacterModel; // the hero it shows, or null
    BOOST_DESCRIBE_CLASS(HeroCollectionListItem, (Engine::Component), (), (), ())
};

} // namespace Korvane::Client
