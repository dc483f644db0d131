#pragma once
#include "client/foundation/objects/SceneObjectExtensions.h"
#include "client/services/dungeons/EntryRequirementsModel.h"
#include "client/widgets/controls/UiActiveHandler.h"

namespace Korvane::Client {

/// One line of the requirement list. It follows whether the requirement is fulfilled.
class DungeonRequirementPresenter : public Component {
public:
    void Initialize(EntryRequirementModel& model);
    void Terminate() { _fulfilledChanged.End(); }
    BOOST_DESCRIBE_CLASS(DungeonRequirementPresenter, (Component), (), (), (_text, _activeHandler))

private:
    Ref<Label> _text;
    Ref<UiActiveHandler> _activeHandler;
    Subscription _fulfilledChanged;
};

/// Lists what a dungeon requires of the team. Hidden if there is nothing to list.
class DungeonEntryRequirementsPresenter : public Component {
public:
    /// Call once. The sets make one list, in order.
    void Initialize(const EntryRequirementsModels& sets);
    void Terminate() const;
    BOOST_DESCRIBE_CLASS(DungeonEntryRequirementsPresenter, (Component), (), (), (_dungeonRequirementPresenters))

private:
    using DungeonEntryRequirementPresentationList = SelfMultiplyingList<DungeonRequirementPresenter>;
    DungeonEntryRequirementPresentationList _dungeonRequirementPresenters;
};

} // namespace Korvane::Client
