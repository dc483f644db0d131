#pragma once
#include "client/combat/hud/bars/BuffView.h"
#include "client/combat/hud/bars/UltimateCounterView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/controls/Slider.h"
#include "model/heroes/Character.h"
#include <map>

namespace Korvane::Client {
class IGameObjectPoolService;

/// The pooled bar over a combatant: the sign of its colour, health, the health just lost, shield, status effects and
/// ultimate charge. Its full size is the maximum health plus the current shield.
class CharacterBar : public Component, public IPoolable {
public:
    void Construct(IGameObjectPoolService& pools) { _pools = &pools; }
    /// Makes it follow a point in the world, and drops the shield of its last use.
    void Initialize(const Ref<SceneObject>& worldAnchor);
    void SetPosition();
    void SetColor(Model::CharacterColor color) const;

    // ---- health and shield
    float CurrentHealth() const { return _currentHealth; }
    float Shield() const { return _shieldAmount; }
    /// Health and shield together, as a fraction of the full size. It decides the colour.
    float ColorFillLevel() const { return FractionOf(_currentHealth + _shieldAmount); }
    /// A `maxHealth` above 0 becomes the full size. When animated, a trail follows a loss, and an empty bar then hides.
    void SetHealth(float amount, float maxHealth, bool animate);
    void SetShield(float amount);
    /// Sets the full size and the three stretches at once.
    void SetHealthbarRawValues(float current, float max, float missing, float shield);

    // ---- status effects. `cooldown` is the remaining duration.
    /// Updates the icon for this id, or adds one if there is room.
    void AddBuff(const std::string& id, std::shared_ptr<const Sprite> icon, int cooldown);
    void RemoveBuff(const std::string& id);
    /// The single icon beside the bar; a later call replaces it.
    void AddSpecialBuff(std::shared_ptr<const Sprite> icon, int cooldown);
    void ShowBuffFooter() const;
    void ShowBuffFooter(std::shared_ptr<const Sprite> icon, std::string name) const;
    void HideBuffFooter() const;

    void SetUltimate(int charge) const { _ultimateCounterView->SetUltimate(charge); }
    void ShowUltimateCounter(bool shown) const { _ultimateCounterView->object().SetActive(shown); }
    /// Tags the ultimate counter, until the bar returns to its pool.
    void SetTag(std::string tag) const { _ultimateCounterView->object().tag = std::move(tag); }

    // ---- visibility
    /// Does nothing while the bar is disabled.
    void ShowHealthBar() const;
    void HideHealthBar() const { object().SetActive(false); }
    void DisableCharacterBar();
    /// Undoes `DisableCharacterBar` and shows the bar.
    void EnableCharacterBar();
    /// What it covers with its icons, in its parent's space.
    Rect Bounds() const;
    const Ref<SceneObject>& ArrowAnchor() const { return _arrowAnchor; }

    void OnPulledFromPool() override { _isAlive = true; }
    void OnReturnedToPool() override;

    BOOST_DESCRIBE_CLASS(CharacterBar, (Component), (), (),
                         (_colorSign, _buffAnchor, _specialBuffAnchor, _buffFooter, _maxNumberOfBuffs, _fillHealthBar,
                          _backgroundBar, _healthContainerWidth, _currentHealthBar, _sliver, _shieldBar, _missingBar,
                          _healthBarGradient, _arrowAnchor, _tweenSpeed, _healthSegments, _healthPerSegment,
                          _ultimateCounterView))

private:
    void Updated() override { SetPosition(); }
    void SetFullSize(float maxBarSize);
    void SetSegmentation(float maxValue);
    void SetCurrentHealthBar(float amount, bool animate);
    void SetMissingBar(float amount, bool animate) const { SetWidth(*_missingBar, _maxBarSize - amount, animate); }
    void SetShieldBar(float amount, bool animate);
    void SetWidth(SceneObject& stretch, float amount, bool animate) const;
    float FractionOf(float amount) const { return _maxBarSize > 0 ? Clamp01(amount / _maxBarSize) : 0; }

    Ref<Image> _colorSign;
    Ref<SceneObject> _buffAnchor, _specialBuffAnchor, _currentHealthBar, _shieldBar, _missingBar, _arrowAnchor;
    Ref<SceneObject> _sliver; // behind the health: who has little still shows some
    Ref<BuffView> _buffFooter;
    int _maxNumberOfBuffs = 3;
    Ref<Image> _fillHealthBar;
    Ref<Slider> _backgroundBar; // the trail
    float _healthContainerWidth = 152, _tweenSpeed = 0.2f, _healthPerSegment = 250;
    ColorGradient _healthBarGradient;
    Ref<RawImage> _healthSegments;
    Ref<UltimateCounterView> _ultimateCounterView;

    IGameObjectPoolService* _pools = nullptr;
    Ref<SceneObject> _worldAnchor;
    std::map<std::string, Ref<BuffView>> _buffsViews;
    Ref<BuffView> _specialBuffView;
    std::shared_ptr<Texture> _segmentStrip;
    Tween _trailTween;
    float _maxBarSize = 0, _currentHealth = 0, _shieldAmount = 0;
    bool _isAlive = true;
};

/// Keeps the bars among its children in view and apart: a bar that would overlap a lower one is raised above it.
class CharacterBarLayout : public Component {
public:
    BOOST_DESCRIBE_CLASS(CharacterBarLayout, (Component), (), (), ())

private:
    void LateUpdated() override;
    void KeepInView(CharacterBar& bar) const;

    std::vector<CharacterBar*> _bars; // reused to avoid allocations
};

} // namespace Korvane::Client
