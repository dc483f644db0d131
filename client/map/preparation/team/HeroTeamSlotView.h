#pragma once
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/services/roster/CharacterModel.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// Whether the selected slot holds a hero.
enum class BattleSelectionType { Swap, Empty };
DESCRIBE_ENUM(BattleSelectionType, Swap, Empty)

enum class CharacterLoadingState { NotStarted, Loading, Completed };

/// One place of the team: a hero's living portrait with name, colour, stars, power and team.
class HeroTeamSlotView : public Component {
public:
    struct SwapOverlay {
        Client::BattleSelectionType BattleSelectionType{};
        Ref<SceneObject> Overlay;
        BOOST_DESCRIBE_CLASS(SwapOverlay, (), (BattleSelectionType, Overlay), (), ())
    };

    /// The slot starts empty.
    void Initialize(std::shared_ptr<const ColorSettings> colorSettings, std::function<void()> clicked,
                    std::function<void(CharacterLoadingState)> characterLoadingHandle);
    /// Returns the portrait's studio.
    void Terminate();

    /// Null while the slot is empty.
    const std::shared_ptr<CharacterModel>& Character() const { return _character; }
    bool IsLoading() const { return _loadingTask && !_loadingTask->done(); }
    /// Shows an unlocked hero and starts to load the portrait. If that fails, the slot stays without one.
    void Set(std::shared_ptr<CharacterModel> hero);

    void SetRequiredBanner(bool active, bool showLock, const std::string& text) const;
    /// Marks the slot as a target of the selection, or removes the mark.
    void SetSwapVisuals(std::optional<BattleSelectionType> type) const;
    /// A locked slot takes no marks.
    void SetSwapLock(bool value) { _isSwapLocked = value; }

    BOOST_DESCRIBE_CLASS(HeroTeamSlotView, (Component), (), (),
                         (_backgroundGradient, _foregroundGradient, _characterViewPresenter, _button, _colorIcon,
                          _swapOverlays, _stars, _powerContainer, _powerText, _unavailableOverlay, _requirementRoot,
                          _requiredBanner, _requirementLock, _teamContainer, _teamText, _nameText))

private:
    Task<> SetViewModel(std::string characterAssetId, CharacterColor color);
    Task<> LoadPortrait(std::string characterAssetId, CharacterColor color);
    void SetStars(int stars) const;
    void SetPower(FixedPoint power) const;
    void SetColors(CharacterColor color) const;
    void SetTeam(const std::string& teamName) const;
    void SetUnavailable(bool value) const;

    Ref<Image> _backgroundGradient, _foregroundGradient, _colorIcon;
    Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    Ref<Button> _button;
    std::vector<SwapOverlay> _swapOverlays;
    Ref<StarsProgressBar> _stars;
    Ref<SceneObject> _powerContainer, _unavailableOverlay, _requirementRoot, _requirementLock, _teamContainer;
    Ref<Label> _powerText, _requiredBanner, _teamText, _nameText;

    std::shared_ptr<CharacterModel> _character;
    std::shared_ptr<const ColorSettings> _colorSettings;
    std::function<void(CharacterLoadingState)> _characterLoadingHandle;
    std::optional<Task<>> _loadingTask;
    bool _isSwapLocked = false;
};

} // namespace Korvane::Client
