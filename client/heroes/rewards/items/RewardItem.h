#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"
#include "model/resources/Resource.h"

/// The small items in which screens list rewards. `RewardItemFactory.h` creates them.
namespace Korvane::Client {
using namespace Engine;

struct RarityFrame {
    Ref<SceneObject> Frame;
    Model::ResourceRarity Rarity{};
};
BOOST_DESCRIBE_STRUCT(RarityFrame, (), (Frame, Rarity))

/// Shows the frames of that rarity and hides the others.
void ShowRarityFrames(const std::vector<RarityFrame>& frames, Model::ResourceRarity rarity);

class RewardItemBase : public Component {
public:
    void SetIcon(std::shared_ptr<const Sprite> sprite) { _icon->sprite = std::move(sprite); }
    BOOST_DESCRIBE_CLASS(RewardItemBase, (Component), (), (), (_icon))

private:
    Ref<Image> _icon;
};

class AmountRewardItem : public RewardItemBase {
public:
    void SetAmount(int amount) { _amountText->text = std::to_string(amount); }
    BOOST_DESCRIBE_CLASS(AmountRewardItem, (RewardItemBase), (), (), (_amountText))

private:
    Ref<Label> _amountText;
};

class RewardItem : public AmountRewardItem {
public:
    void SetRarity(Model::ResourceRarity rarity) { ShowRarityFrames(_frames, rarity); }
    BOOST_DESCRIBE_CLASS(RewardItem, (AmountRewardItem), (), (), (_frames))

private:
    std::vector<RarityFrame> _frames;
};

/// Its amount is a text, so that it can be a range.
class ShopRewardItem : public RewardItemBase {
public:
    void SetAmount(std::string amount) { _amountText->text = std::move(amount); }
    BOOST_DESCRIBE_CLASS(ShopRewardItem, (RewardItemBase), (), (), (_amountText))

private:
    Ref<Label> _amountText;
};

/// An icon that can be clicked.
class DungeonRewardItem : public RewardItemBase {
public:
    void SetClickedHandle(std::function<void()> clickedHandle);
    BOOST_DESCRIBE_CLASS(DungeonRewardItem, (RewardItemBase), (), (), (_pointerTarget))

private:
    Ref<PointerTarget> _pointerTarget;
    Subscription _clickedHandle;
};

} // namespace Korvane::Client
