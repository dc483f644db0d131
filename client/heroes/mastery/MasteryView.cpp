/*
 * Implements the mastery dialog's view. `Initialize` links it to the shared presenter, whose
 * `Setup` calls straight back into the setters here to fill the levels, stat rows and costs. Later
 * taps go to the presenter, which answers through the same interface, and `CloseAndPlayCallback`
 * ends the dialog after a purchase.
 */
#include "client/heroes/mastery/MasteryView.h"
#include "client/heroes/mastery/MasteryResourceCostView.h"
#include "client/heroes/mastery/MasteryStatItemView.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include "client/widgets/messages/TextMessage.h"
#include "gateway/ApiGatewayClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

static std::string FormatMasteryLevel(int level) { return fmt::format("Lv.{0}", level); }

void MasteryView::Construct(const Gateway::ApiGatewayClient& gateway, MasteryPresenter& presenter,
                            ICharacterService& characterService, IResourceFacade& resourceFacade,
                            const MasteryStatItemViewFactory& masteryStatItemViewFactory,
                            const MasteryResourceCostViewFactory& masteryResourceCostViewFactory) {
    _gateway = &gateway;
    _presenter = &presenter;
    _characterService = &characterService;
    _resourceFacade = &resourceFacade;
    _masteryStatItemViewFactory = &masteryStatItemViewFactory;
    _masteryResourceCostViewFactory = &masteryResourceCostViewFactory;
}

void MasteryView::Initialize(std::shared_ptr<CharacterModel> characterModel, Callback onDone) {
    // Has to be saved before `Setup`, which calls `SetInformationEnabled` and so already writes to
    // the icon.
    _informationButtonSprite = _informationIcon->sprite;
    _onDone = std::move(onDone);
    RegisterCloseButton(*_closeButton);
    // The presenter needs its view first, because `Setup` uses it at once.
    _presenter->Initialize({*this, *this});
    _presenter->Setup(std::move(characterModel), _gateway->ConfigHandler(), _characterService->Ascension());
    // Nothing waits for the returned task. The presenter itself ignores taps while a request runs.
    Listen(_rankUpButton->Clicked, [this] { _presenter->RankUp(); });
    Listen(_informationButton->Clicked, [this] { _presenter->ShowOrHideInformation(); });
}

void MasteryView::SetCurrentMasteryLevel(int level) { _currentMasteryLevel->text = FormatMasteryLevel(level); }

void MasteryView::SetNextMasteryLevel(int level) { _nextMasteryLevel->text = FormatMasteryLevel(level); }

// Rows are added to whatever the container holds, so a second call on the same dialog would list
// the stats twice.
void MasteryView::PopulateStatsContainer(const Stats& current, const Stats& predicted) {
    // A row without a stat always shows 0.
    static constexpr std::pair<const char*, std::optional<Stat>> Rows[] = {
        {"Attack", Stat::Attack},        {"Shield", Stat::Shield}, {"Spirit", Stat::Spirit},
        {"Lifesteal", std::nullopt},     {"Health", Stat::Health}, {"Destruction", std::nullopt},
        {"Crit Chance", Stat::Critical}, {"Counter", std::nullopt}};
    // Both values become whole numbers before the row compares them, so the gain it shows is the
    // difference of those whole numbers. Rows without a stat pass 0 twice and get neither a gain
    // nor a highlight.
    for (const auto& [title, stat] : Rows)
        _masteryStatItemViewFactory->Create(*_statsContainer, title, stat ? int(Model::Get(current, *stat)) : 0,
                                            stat ? int(Model::Get(predicted, *stat)) : 0);
}

void MasteryView::SetRankUpButtonEnabled(bool isEnabled) {
    // Swaps the picture but leaves the button active, so that a tap can still bring up the message
    // about missing resources.
    _rankUpButton->image->sprite = isEnabled ? _rankUpButtonEnabled : _rankUpButtonDisabled;
}

void MasteryView::AddRequiredMaterial(const std::string& resourceId, std::int64_t amount) {
    // The factory throws for an amount of zero or less, so a material that costs nothing must not
    // be passed here.
    _masteryResourceCostViewFactory->Create(*_costsContainer, _resourceFacade->Get(resourceId), amount);
}

void MasteryView::ShowNotEnoughResourcesMessage() { ShowTextMessage(*this, "Not enough mastery resources to rank up"); }

void MasteryView::CloseAndPlayCallback() {
    // The dialog may already be hidden when the request finishes. The callback runs either way,
    // because the purchase has gone through.
    if (!hidden()) Close();
    _onDone();
}

void MasteryView::SetInformationEnabled(bool isEnabled) {
    // The two panels take turns, and the same button leads there and back, so its icon shows a
    // back arrow while the information is open.
    _informationParent->SetActive(isEnabled);
    _masteryParent->SetActive(!isEnabled);
    _informationIcon->sprite = isEnabled ? _backButtonSprite : _informationButtonSprite;
}

} // namespace Korvane::Client
