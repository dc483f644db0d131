#pragma once
#include "client/services/roster/CharacterModel.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Common {
class IReadOnlyConfigHandler;
}

namespace Korvane::Client {
using namespace Engine;
class Ascension;

struct IMasteryView {
    virtual ~IMasteryView() = default;
    virtual void SetCurrentMasteryLevel(int level) = 0;
    virtual void SetNextMasteryLevel(int level) = 0;
    virtual void PopulateStatsContainer(const Stats& current, const Stats& predicted) = 0;
    /// Changes only how the button looks; it still takes taps.
    virtual void SetRankUpButtonEnabled(bool isEnabled) = 0;
    virtual void AddRequiredMaterial(const std::string& resourceId, std::int64_t amount) = 0;
    virtual void ShowNotEnoughResourcesMessage() = 0;
    virtual void CloseAndPlayCallback() = 0;
    virtual void SetInformationEnabled(bool isEnabled) = 0;
    virtual void SetCloseButtonEnabled(bool isEnabled) = 0;
};

/// Shows what a hero's next ascension tier gives and costs, and buys it. One instance serves every dialog in turn, and
/// runs one request at a time.
class MasteryPresenter : public Service {
public:
    void Initialize(Ref<IMasteryView> view) { _view = std::move(view); }
    /// For an owned hero below the highest tier.
    void Setup(std::shared_ptr<CharacterModel> characterModel, const IReadOnlyConfigHandler& configHandler,
               const Ascension& ascension);
    Task<> RankUp();
    void ShowOrHideInformation();

private:
    Ref<IMasteryView> _view;
    std::shared_ptr<CharacterModel> _characterModel;
    const Ascension* _ascension = nullptr;
    bool _showingInformation = false, _isRankingUp = false;
};

} // namespace Korvane::Client
