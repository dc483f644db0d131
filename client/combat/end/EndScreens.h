#pragma once
#include "client/foundation/ui/UiState.h"
#include "model/resources/Resource.h"

/// What the screens at the end of a battle are opened with.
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

struct RewardsViewState : UiState {
    std::vector<Model::ResourceQuantity> Rewards;
    bool ShowChest = false;
};

} // namespace Korvane::Client
