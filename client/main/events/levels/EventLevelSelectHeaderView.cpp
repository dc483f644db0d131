/*
 * Fills a header with two faces, of which SwitchHeaderDescription activates one and hides the
 * other. SetHeader takes the texts and banner from the island, SetProgressBar adds the token bar,
 * and the two buttons switch the face.
 */
#include "client/main/events/levels/EventLevelSelectHeaderView.h"
#include "client/services/resources/ResourceAssets.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void EventLevelSelectHeaderView::Started() {
    // Without this first switch, both faces would keep the state they were loaded with until a
    // tap.
    SwitchHeaderDescription(true);
    Listen(_headerInfoButton->Clicked, [this] { SwitchHeaderDescription(false); });
    Listen(_descriptionHeaderBackButton->Clicked, [this] { SwitchHeaderDescription(true); });
}

void EventLevelSelectHeaderView::SetHeader(const Model::Island& island) {
    _mainHeaderNameText->text = island.Name;
    _headerDescriptionText->text = island.Description;
    // The texts are already set if the check throws here.
    _mainHeaderImage->Show(VerifyNotEmpty(island.AssetsId, "bannerAssetId"), EventBannerView::LevelSelectBanner);
}

void EventLevelSelectHeaderView::SwitchHeaderDescription(bool isHeader) {
    _mainHeaderObject->SetActive(isHeader);
    _descriptionHeaderObject->SetActive(!isHeader);
}

void EventLevelSelectHeaderView::SetProgressBar(const std::string& iconAssetPath, bool isMaxStarred,
                                                std::int64_t currentAmount,
                                                std::int64_t tokensRequiredForNextStarRank) {
    _progressBar->object().SetActive(true);
    _progressBarImage->sprite = LoadResourceIcon(iconAssetPath);
    _progressBar->SetTokensPresentation(isMaxStarred, currentAmount, tokensRequiredForNextStarRank);
}

} // namespace Korvane::Client
