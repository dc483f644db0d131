#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Button.h"

/// The screens at the end of a battle.
namespace Korvane::Client {
class FtueService;
class IAdsAdapter;

struct VictoryUiState : UiState {
    int Stars = 0;
};

struct DefeatScreenState : UiState {
    IAdsAdapter* AdsAdapter = nullptr; // null where there are no ads
    Client::FtueService* FtueService = nullptr;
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

/// Its button leads back to the map.
class DefeatScreen : public UiBaseOf<DefeatScreenState> {
public:
    BOOST_DESCRIBE_CLASS(DefeatScreen, (UiBaseOf<DefeatScreenState>), (), (), ())
};

} // namespace Korvane::Client
