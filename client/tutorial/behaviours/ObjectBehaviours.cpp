/*
 * Changes tagged objects and gives hero cards their tags. A tag set by the hero step is what
 * GetObjectByTag looks up for later ones, so it must run before them.
 */
#include "client/tutorial/behaviours/ObjectBehaviours.h"
#include "client/foundation/log/ILog.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/tutorial/ObjectTagService.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void FtueSetTransformBehaviour::OnExecute() {
    auto& target = GetObjectByTag(Behaviour().ObjectTag);
    target.SetLocalPosition(Behaviour().Position);
    target.angles = Behaviour().Rotation;
    target.scale = Behaviour().Scale;
    GoToNextBehaviour();
}

void FtueEnableObjectBehaviour::OnExecute() {
    GetObjectByTag(Behaviour().ObjectTag).SetActive(true);
    GoToNextBehaviour();
}

void FtueDisableObjectBehaviour::OnExecute() {
    // The object can still be enabled again later, because the lookup by tag includes inactive
    // objects.
    GetObjectByTag(Behaviour().ObjectTag).SetActive(false);
    GoToNextBehaviour();
}

void FtueSetTagOnHeroCollectionItemBehaviour::OnExecute() {
    const auto hero = IdOf(Behaviour().Character);
    // Cards without a CharacterModel are skipped before their blueprint is read, and the search
    // stops at the first match.
    for (const bool includeInactive : {false, true}) // a card that is shown comes before a pooled one
        for (const auto& item : World::Get().FindAll<HeroCollectionListItem>(includeInactive))
            if (item->CharacterModel && item->CharacterModel->Blueprint->Id == hero) {
                // Replaces the tag that the card had before.
                item->object().tag = Behaviour().ObjectTag;
                return GoToNextBehaviour();
            }
    // Doesn't advance, so the tutorial stays on this step.
    Log::Instance().Error("Hero Item with id " + hero.ToString() + " could not be found!");
}

} // namespace Korvane::Client
