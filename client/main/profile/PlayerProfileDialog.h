/*
 * Declares the profile screen, which joins a nested presenter for the header with its own
 * collection and team sections. It must pass through Construct and InitializeInternal before Show,
 * and Show may run repeatedly until Terminate. Between calls it holds a team request and borrowed
 * hero items, and Terminate gives up both.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/profile/PlayerProfilePresenter.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class HeroCollectionListItem;
class ICharacterService;
class IGameObjectPoolService;
class IVantorService;

/// The player's own profile: header, team, the collection's figures and the customer id.
class PlayerProfileDialog : public UiBase {
public:
    void Construct(const IGameObjectPoolService& pools, const ICharacterService& characters,
                   const IVantorService& platform, const Gateway::ApiGatewayClient& gateway);
    /// Shows the figures at once, and the team when the gateway has answered.
    void Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) override;
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(PlayerProfileDialog, (UiBase), (), (),
                         (_closeButton, _nameChangeButton, _collectionPowerText, _teamPowerText, _maxRankText,
                          _collectionCountText, _customerIdText, _heroTeamContainer, _profilePresenter))

private:
    void InitializeInternal() override;
    void ShowCollection();
    // Waits for the gateway, then replaces the team's power and items together.
    Routine ShowTeam();
    void ReturnHeroItems();

    // The four services are borrowed, so they must outlive the dialog.
    const IGameObjectPoolService* _pools = nullptr;
    const ICharacterService* _characterService = nullptr;
    const IVantorService* _vantorService = nullptr;
    const Gateway::ApiGatewayClient* _apiGatewayClient = nullptr;

    Ref<Button> _closeButton, _nameChangeButton;
    Ref<Label> _collectionPowerText, _teamPowerText, _maxRankText, _collectionCountText, _customerIdText;
    Ref<SceneObject> _heroTeamContainer;
    Ref<PlayerProfilePresenter> _profilePresenter;
    std::string _collectionFormatting; // {0} unlocked heroes of {1}
    // These items are on loan from the pool and go back through ReturnHeroItems.
    std::vector<Ref<HeroCollectionListItem>> _playerTeamListItem;
    // Kept so that Show and Terminate can stop a request that is still waiting.
    RoutineHandle _teamRequest;
};

} // namespace Korvane::Client
