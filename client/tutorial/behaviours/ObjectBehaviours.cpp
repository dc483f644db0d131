#include "client/tutorial/behaviours/ObjectBehaviours.h"
#include "client/foundation/log/ILog.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void FtueSetTagOnHeroCollectionItemBehaviour::OnExecute() {
    const auto hero = IdOf(Behaviour().Character);
    for (const auto& item : Engine::World::Get().FindAll<HeroCollectionListItem>())
        if (item->CharacterModel && item->CharacterModel->Blueprint->Id == hero) {
            item->object().tag = Behaviour().ObjectTag;
            return GoToNextBehaviour();
        }
    Log::Instance().Error("Hero Item with id " + hero.ToString() + " could not be found!");
}

} // namespace Korvane::Client
