#include "client/heroes/rewards/items/RewardItem.h"

namespace Korvane::Client {

void ShowRarityFrames(const std::vector<RarityFrame>& frames, Model::ResourceRarity rarity) {
    for (const auto& frame : frames) frame.Frame->SetActive(frame.Rarity == rarity);
}

void DungeonRewardItem::SetClickedHandle(std::function<void()> clickedHandle) {
    _clickedHandle = _pointerTarget->Clicked.Subscribe([handle = std::move(clickedHandle)](auto&) { handle(); });
}

} // namespace Korvane::Client
