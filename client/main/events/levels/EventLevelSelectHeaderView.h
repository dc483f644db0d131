#pragma once
#include "client/main/events/EventBannerView.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "engine/ui/controls/Button.h"
#include "model/map/Island.h"

namespace Korvane::Client {

/// The event's banner with its name and token bar, or, after a tap on the info button, with its description.
class EventLevelSelectHeaderView : public Component {
public:
    /// Throws an ArgumentException for an island without an `AssetsId`.
    void SetHeader(const Model::Island& island);
    void SwitchHeaderDescription(bool isHeader);
    /// The bar is hidden until this is called.
    void SetProgressBar(const std::string& iconAssetPath, bool isMaxStarred, std::int64_t currentAmount,
                        std::int64_t tokensRequiredForNextStarRank);
    BOOST_DESCRIBE_CLASS(EventLevelSelectHeaderView, (Component), (), (),
                         (_mainHeaderObject, _mainHeaderNameText, _mainHeaderImage, _progressBarImage, _progressBar,
                          _headerInfoButton, _descriptionHeaderObject, _headerDescriptionText,
                          _descriptionHeaderBackButton))

private:
    void Started() override;

    Ref<SceneObject> _mainHeaderObject, _descriptionHeaderObject;
    Ref<Label> _mainHeaderNameText, _headerDescriptionText;
    Ref<EventBannerView> _mainHeaderImage;
    Ref<Image> _progressBarImage;
    Ref<DefaultProgressBar> _progressBar;
    Ref<Button> _headerInfoButton, _descriptionHeaderBackButton;
};

} // namespace Korvane::Client
