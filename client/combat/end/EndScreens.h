#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Button.h"
#include "model/resources/Resource.h"

/// The screens at the end of a battle.
namespace Korvane::Client {
class FtueService;
class IAdsAdapter;
class IResourceFacade;

struct VictoryUiState : UiState {
    int Stars = 0;
};

struct DefeatScreenState : UiState {
    IAdsAdapter* AdsAdapter = nullptr; // null where there are no ads
    Client::FtueService* FtueService = nullptr;
};

struct RewardsViewState : UiState {
    std::vector<Model::ResourceQuantity> Rewards;
    bool ShowChest = false;
};

/// Shows the stars.
class VictoryScreen : public UiBaseOf<VictoryUiState> {
public:
    BOOST_DESCRIBE_CLASS(VictoryScreen, (UiBaseOf<VictoryUiState>), (), (), (_stars, _closeButton))

private:
    void InitializeInternal() override;
    std::vector<Ref<SceneObject>> _stars;
    Ref<Button> _closeButton;
};

/// Lists the rewards. It can be closed even if there are none.
class RewardsScreen : public UiBaseOf<RewardsViewState> {
public:
    void Construct(IResourceFacade& resources) { _resources = &resources; }
    BOOST_DESCRIBE_CLASS(RewardsScreen, (UiBaseOf<RewardsViewState>), (), (), (_rewards, _closeButton))

private:
    void InitializeInternal() override;
    IResourceFacade* _resources = nullptr;
    Ref<Label> _rewards;
    Ref<Button> _closeButton;
};

/// Its button leads back to the map.
class DefeatScreen : public UiBaseOf<DefeatScreenState> {
public:
    BOOST_DESCRIBE_CLASS(DefeatScreen, (UiBaseOf<DefeatScreenState>), (), (), ())
};

} // namespace Korvane::Client
