/*
 * Holds plain state for screens and factories that hand out a new value on each call. The states
 * and the factories' private defaults are described for reflection by member name, so renaming a
 * member also changes the name under which reflection finds it.
 */
#pragma once
#include "client/foundation/screens/UiState.h"

namespace Korvane::Client {

struct MainState : UiState {};
struct GachasMainScreenState : UiState {};

struct LevelSelectState : UiState {
    std::string CampaignId, ChapterId, CurrentDungeonId;
};
BOOST_DESCRIBE_STRUCT(LevelSelectState, (), (CampaignId, ChapterId, CurrentDungeonId))

struct MerchantState : UiState {
    std::string ResourceId; // the merchant's currency
};
BOOST_DESCRIBE_STRUCT(MerchantState, (), (ResourceId))

struct MainStateFactory : UiStateFactoryOf<MainState> {
    MainState CreateState() const override { return {}; }
    BOOST_DESCRIBE_CLASS(MainStateFactory, (UiStateFactoryOf<MainState>), (), (), ())
};

/// The chapter and dungeon that the player has last chosen, or the defaults. The campaign is empty outside an island.
struct LevelSelectStateFactory : UiStateFactoryOf<LevelSelectState> {
    LevelSelectState CreateState() const override;
    BOOST_DESCRIBE_CLASS(LevelSelectStateFactory, (UiStateFactoryOf<LevelSelectState>), (), (), (_defaultState))

private:
    // Stays as it is: `CreateState` clears and overwrites fields in its own copy.
    LevelSelectState _defaultState;
};

struct MerchantStateFactory : UiStateFactoryOf<MerchantState> {
    // Returns a copy, so changes to the state do not reach the default.
    MerchantState CreateState() const override { return _defaultState; }
    BOOST_DESCRIBE_CLASS(MerchantStateFactory, (UiStateFactoryOf<MerchantState>), (), (), (_defaultState))

private:
    MerchantState _defaultState;
};

} // namespace Korvane::Client
