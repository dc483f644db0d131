#pragma once
#include "client/tutorial/FtueBehaviour.h"

/// Tutorial behaviours that act on scene and UI objects.
namespace Korvane::Client {

/// Gives the card of a hero in the collection a tag by which later behaviours find it.
class FtueSetTagOnHeroCollectionItemBehaviour : public FtueBehaviourBase {
public:
    FtueSetTagOnHeroCollectionItemBehaviour()
        : FtueBehaviourBase({FtueStepBehaviourType::SetTagOnHeroCollectionItem}) {}

private:
    void OnExecute() override;
};

} // namespace Korvane::Client
