#include "client/heroes/screen/cards/HeroScreenAbilitiesViewContainer.h"
#include "client/heroes/screen/cards/HeroScreenAbilityView.h"
#include "client/presentation/cards/CardView.h"

namespace Korvane::Client {

void HeroScreenAbilitiesViewContainer::Created() {
    Listen(_bronzeFrameButton->Clicked, [this] { ShowBronzeFrames(); });
    Listen(_silverFrameButton->Clicked, [this] { ShowSilverFrames(); });
    Listen(_goldFrameButton->Clicked, [this] { ShowGoldFrames(); });
}

void HeroScreenAbilitiesViewContainer::Init(std::vector<Ref<CardView>> cards) {
    _cards = std::move(cards);
    for (std::size_t i = 0; i < _cards.size(); ++i) _heroScreenAbilityViews.at(i)->Init(_cards[i]->CardId);
}

void HeroScreenAbilitiesViewContainer::ShowFrames(FrameType frame, const Button& button) const {
    for (std::size_t i = 0; i + 1 < _cards.size(); ++i) {
        _cards[i]->InitFrames(int(frame), frame == FrameType::Ultimate);
        _heroScreenAbilityViews[i]->CurrentCardLevel = int(frame);
    }
    _marker->SetWorldPosition(button.object().WorldPosition());
}

} // namespace Korvane::Client
