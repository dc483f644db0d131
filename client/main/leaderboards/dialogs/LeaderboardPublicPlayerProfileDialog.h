/*
 * Declares the state and the two UI parts for a contestant's profile: a dialog and a card for a
 * single hero. The caller puts display values into the state and passes it to Init, where the raid
 * boss flag only selects the team's title. The card gets its loaders through Construct and its
 * hero through Init, in that order.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class CharacterModel;
class ICharacterIconLoader;

struct LeaderboardPublicPlayerProfileState : UiState {
    std::string PlayerName;
    std::shared_ptr<const Sprite> PlayerAvatar;
    // Text rather than a number: it goes into the label unchanged, so whoever fills the state does
    // the formatting.
    std::string PlayerScore;
};

/// A contestant's name, avatar and score. Public profiles carry no heroes, so no team stands below the team's title.
class LeaderboardPublicPlayerProfileDialog : public UiBase {
public:
    static constexpr const char *PlayerTeamTitleRaidBoss = "Last Team Used", *PlayerTeamTitle = "Current Team";

    void Init(const LeaderboardPublicPlayerProfileState& player, bool isRaidBoss);
    // Boost.Describe sees only the private fields listed here, so a new widget reference that must
    // be found by name has to be added.
    BOOST_DESCRIBE_CLASS(LeaderboardPublicPlayerProfileDialog, (UiBase), (), (),
                         (_closeDialogButton, _playerName, _playerScore, _playerTeamTitle, _playerAvatar))

private:
    Ref<Button> _closeDialogButton;
    Ref<Label> _playerName, _playerScore, _playerTeamTitle;
    Ref<Image> _playerAvatar;
};

/// One hero of a contestant's team. Template: `parts/leaderboard/TeamCharacter`.
class LeaderboardPublicPlayerProfileTeamCharacter : public Component {
public:
    void Construct(ICharacterIconLoader& icons, const IHeroCollectionListItemAssetLoader& assets);
    /// The hero must be owned.
    void Init(const CharacterModel& characterModel, int stars, int combatRating);
    BOOST_DESCRIBE_CLASS(LeaderboardPublicPlayerProfileTeamCharacter, (Component), (), (),
                         (_characterImage, _background, _combatLevel, _starsBar))

private:
    Routine LoadPortrait(std::string assetId);

    // Both loaders are borrowed, so they must outlive the card. They are null until Construct.
    ICharacterIconLoader* _characterIconLoader = nullptr;
    const IHeroCollectionListItemAssetLoader* _assets = nullptr;
    Ref<Image> _characterImage, _background;
    Ref<Label> _combatLevel;
    Ref<StarsProgressBar> _starsBar;
};

} // namespace Korvane::Client
