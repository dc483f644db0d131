#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "client/heroes/abilities/HeroScreenActiveAbilityLevelView.h"
#include "client/widgets/tooltips/HoverableButton.h"

namespace Korvane::Combat {
class AbilityState;
}

namespace Korvane::Client {
class HeroScreenAbilityViewBase;

/// What an ability view reports. Each may be empty.
struct AbilityViewDelegates {
    std::function<void(HeroScreenAbilityViewBase&, const Combat::AbilityState&)> HoverStart, OnClick;
    std::function<void()> HoverEnd;
};

/// One ability with its icon. The views are pooled by ability type; see `MainSceneListItemPoolInitializer`.
class HeroScreenAbilityViewBase : public Component, public IPoolable {
public:
    /// Called once for each new view.
    virtual void Initialize() {}
    /// Keeps a copy of the ability and its level. The delegates are added to those that it has; they all go when it
    /// returns to its pool.
    virtual void Set(const Combat::AbilityState& abilityState, std::shared_ptr<const Sprite> icon,
                     AbilityViewDelegates delegates);
    void SetIcon(std::shared_ptr<const Sprite> icon) { _icon->sprite = std::move(icon); }
    void OnReturnedToPool() override { _delegates.clear(); }
    BOOST_DESCRIBE_CLASS(HeroScreenAbilityViewBase, (Component), (), (), (_icon))

protected:
    void ListenToHover(HoverableButton& button);
    void ListenToClick(Button& button);
    std::shared_ptr<const Combat::AbilityState> _abilityState;

private:
    void Report(decltype(&AbilityViewDelegates::OnClick) delegate);

    Ref<Image> _icon;
    std::vector<AbilityViewDelegates> _delegates;
};

/// Has a name, a level bar and a lock, and reports hovers and clicks.
class HeroScreenActiveAbilityView : public HeroScreenAbilityViewBase {
public:
    void Initialize() override;
    void Set(const Combat::AbilityState& abilityState, std::shared_ptr<const Sprite> icon,
             AbilityViewDelegates delegates) override;
    /// A locked view takes no clicks. A tier above 0 is written on the lock.
    void SetLocked(bool isLocked, int tierRequired = 0);
    void SetAbilityLevels(int level, int cap) { _heroScreenActiveAbilityLevelView->Set(level, cap); }
    void ShowAbilityLevels() { _heroScreenActiveAbilityLevelView->Show(); }
    void HideAbilityLevels() { _heroScreenActiveAbilityLevelView->Hide(); }
    /// Also removes the lock of its last use.
    void OnPulledFromPool() override;
    BOOST_DESCRIBE_CLASS(HeroScreenActiveAbilityView, (HeroScreenAbilityViewBase), (), (),
                         (_nameText, _heroScreenActiveAbilityLevelView, _button, _lockGameObject, _lockText))

private:
    Ref<Label> _nameText;
    Ref<HeroScreenActiveAbilityLevelView> _heroScreenActiveAbilityLevelView;
    Ref<HoverableButton> _button;
    Ref<SceneObject> _lockGameObject;
    Ref<Label> _lockText;
};

/// Reports only hovers.
class HeroScreenPassiveAbilityView : public HeroScreenAbilityViewBase {
public:
    void Initialize() override { ListenToHover(*_button); }
    BOOST_DESCRIBE_CLASS(HeroScreenPassiveAbilityView, (HeroScreenAbilityViewBase), (), (), (_button))

private:
    Ref<HoverableButton> _button;
};

/// Shows the ability's name and description itself, and reports nothing.
class HeroScreenLandingAbilityView : public HeroScreenAbilityViewBase {
public:
    void Set(const Combat::AbilityState& abilityState, std::shared_ptr<const Sprite> icon,
             AbilityViewDelegates delegates) override;
    void SetTitle(std::string title) { _titleText->text = std::move(title); }
    void SetDescription(std::string description) { _descriptionText->text = std::move(description); }
    BOOST_DESCRIBE_CLASS(HeroScreenLandingAbilityView, (HeroScreenAbilityViewBase), (), (),
                         (_titleText, _descriptionText))

private:
    Ref<Label> _titleText, _descriptionText;
};

} // namespace Korvane::Client
