#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// One level of an ability's level bar.
class AbilityLevelSegment : public Component {
public:
    void SetDisabled() { SetSprite(_disabledSprite); }   // above the cap
    void SetAvailable() { SetSprite(_availableSprite); } // can be won
    void SetUnlocked() { SetSprite(_unlockedSprite); }   // is won
    /// Marks it as the next one to win, until the material is reset or its state is set.
    void SetNextActive() { _icon->material = _nextAbilityMaterial; }
    void ResetMaterial() { _icon->material = nullptr; }
    void PlayUpgrade();
    BOOST_DESCRIBE_CLASS(AbilityLevelSegment, (Component), (), (),
                         (_availableSprite, _disabledSprite, _unlockedSprite, _icon, _nextAbilityMaterial,
                          _playableDirector))

private:
    void SetSprite(const std::shared_ptr<const Sprite>& sprite);

    std::shared_ptr<const Sprite> _availableSprite, _disabledSprite, _unlockedSprite;
    Ref<Image> _icon;
    std::shared_ptr<Material> _nextAbilityMaterial;
    Ref<TimelinePlayer> _playableDirector; // optional
};

/// The level bar of an active ability. Levels count from 1; one that has no segment is ignored.
class HeroScreenActiveAbilityLevelView : public Component {
public:
    void Set(int abilityLevel, int abilityCap);
    void SetNextActive(int level);
    void PlayUpgrade(int level);
    void ResetMaterial();
    /// Disables all segments.
    void ResetVisuals();
    void Show() { object().SetActive(true); }
    void Hide() { object().SetActive(false); }
    BOOST_DESCRIBE_CLASS(HeroScreenActiveAbilityLevelView, (Component), (), (), (_levelSegments))

private:
    bool HasSegment(int level) const { return level >= 1 && level <= std::ssize(_levelSegments); }
    std::vector<Ref<AbilityLevelSegment>> _levelSegments;
};

} // namespace Korvane::Client
