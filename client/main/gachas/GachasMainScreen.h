/*
 * Declares the screen that holds several gacha displays and one row for the latest result. The
 * displays look after themselves once initialised, while the screen's presenter reports only what
 * was won. It reaches the screen through IGachasMainScreen, whose single callback both fills and
 * hides the row.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/main/gachas/GachaDisplayView.h"
#include "client/main/gachas/GachasMainScreenPresenter.h"
#include "client/main/scene/MainSceneStates.h"

namespace Korvane::Client {

/// The attic with the gachas. After a draw it shows how far the tokens won bring their hero.
class GachasMainScreen : public UiBaseOf<GachasMainScreenState>, public IGachasMainScreen {
public:
    void Construct(std::shared_ptr<GachasMainScreenPresenter> presenter) { _presenter = std::move(presenter); }
    void Terminate() override;
    // May arrive after the screen's object is destroyed, in which case it does nothing.
    void SetTokensWon(const std::optional<GachaReward>& tokens) override;
    BOOST_DESCRIBE_CLASS(GachasMainScreen, (UiBaseOf<GachasMainScreenState>), (), (),
                         (_backButton, _homeButton, _gachas, _resultRow, _itemAssets))

private:
    void InitializeInternal() override;

    std::shared_ptr<GachasMainScreenPresenter> _presenter;
    Ref<Button> _backButton, _homeButton;
    std::vector<Ref<GachaDisplayView>> _gachas;
    Ref<GachaResultLootPresenter> _resultRow;
    // Handed to the result row once, before any tokens are shown in it.
    std::shared_ptr<const HeroCollectionListItemAssets> _itemAssets;
};

} // namespace Korvane::Client
