#include "client/map/preparation/panels/DungeonEntryRequirementsPresenter.h"
#include "client/services/dungeons/DungeonService.h"

namespace Korvane::Client {

void DungeonRequirementPresenter::Initialize(EntryRequirementModel& model) {
    _text->text = GetTagDisplayName(model.Name);
    _activeHandler->SetActive(model.IsFulfilled);
    _fulfilledChanged =
        model.IsFulfilled.Changed.Subscribe([this](bool, bool current) { _activeHandler->SetActive(current); });
}

void DungeonEntryRequirementsPresenter::Initialize(const EntryRequirementsModels& sets) {
    std::vector<std::shared_ptr<EntryRequirementModel>> entries;
    for (const auto& set : sets)
        for (const auto& entry : set->Entries)
            if (entry->Kind != RequirementKind::PlayerLevel) entries.push_back(entry); // no team can change that one
    _dungeonRequirementPresenters.Initialize(entries, [](auto& line, const auto& entry) { line.Initialize(*entry); });
    object().SetActive(!entries.empty());
}

void DungeonEntryRequirementsPresenter::Terminate() const {
    for (const auto& line : _dungeonRequirementPresenters.Items) line->Terminate();
}

} // namespace Korvane::Client
