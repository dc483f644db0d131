#pragma once
#include "client/foundation/screens/UiBase.h"

namespace Engine {
class RawImage;
}

namespace Korvane::Client {
class BannerStar;
class CharacterPresentation;
class VictoryRenderEnvironment;
class VictoryScreenView;

struct VictoryUiState : UiState {
    int Stars = 0;                                 // outside 1 to 3 none are shown
    std::vector<CharacterPresentation*> Survivors; // they leave the battlefield for the screen
};

class VictoryScreenPresenter {
public:
    explicit VictoryScreenPresenter(IUiService& uiService) : _uiService(uiService) {}
    /// The view owns the presenter.
    void Initialize(VictoryScreenView& view);

private:
    IUiService& _uiService;
};

/// Shows the stars and the cheering survivors. After two seconds a tap closes it.
class VictoryScreenView : public UiBaseOf<VictoryUiState> {
public:
    void Construct(std::shared_ptr<VictoryScreenPresenter> presenter) { _presenter = std::move(presenter); }
    void Terminate() override;

    void PlayAnimationByStarAmount(int stars);
    void SetContinueButtonInteractable(bool isInteractable) const;
    void AddContinueButtonListener(std::function<void()> listener);
    /// For the star timelines: pops up all stars, and lights that many.
    void PlayStars(int earned);

    BOOST_DESCRIBE_CLASS(VictoryScreenView, (UiBaseOf<VictoryUiState>), (PlayStars), (),
                         (_continueText, _continueButton, _playableDirector, _starTimelines, _stars, _heroesImage,
                          _renderEnvironmentTemplate))

private:
    void InitializeInternal() override;
    void ShowSurvivors();
    Routine EnableContinueButton();

    Ref<SceneObject> _continueText;
    Ref<Button> _continueButton;
    Ref<TimelinePlayer> _playableDirector;
    std::vector<std::shared_ptr<const Timeline>> _starTimelines; // for one, two and three stars
    std::vector<Ref<BannerStar>> _stars;
    Ref<RawImage> _heroesImage;
    Template<VictoryRenderEnvironment> _renderEnvironmentTemplate;
    std::shared_ptr<VictoryScreenPresenter> _presenter;
    Ref<VictoryRenderEnvironment> _renderEnvironment;
};

} // namespace Korvane::Client
