#pragma once
#include "client/tutorial/FtueBehaviour.h"

/// Tutorial behaviours that act on scene and UI objects.
namespace Korvane::Client {

/// Sets the tagged object's local position, rotation and scale.
class FtueSetTransformBehaviour : public FtueBehaviourBase {
public:
    FtueSetTransformBehaviour() : FtueBehaviourBase({FtueStepBehaviourType::SetTransform}) {}

private:
    void OnExecute() override;
};

class FtueEnableObjectBehaviour : public FtueBehaviourBase {
public:
    FtueEnableObjectBehaviour() : FtueBehaviourBase({FtueStepBehaviourType::EnableObject}) {}

private:
    void OnExecute() override;
};

class FtueDisableObjectBehaviour : public FtueBehaviourBase {
public:
    FtueDisableObjectBehaviour() : FtueBehaviourBase({FtueStepBehaviourType::DisableObject}) {}

private:
    void OnExecute() override;
};

/// Gives the card of a hero in the collection a tag by which later behaviours find it.
class FtueSetTagOnHeroCollectionItemBehaviour : public FtueBehaviourBase {
public:
    FtueSetTagOnHeroCollectionItemBehaviour()
        : FtueBehaviourBase({FtueStepBehaviourType::SetTagOnHeroCollectionItem}) {}

private:
    void OnExecute() override;
};

} // namespace Korvane::Client
