#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/bars/SegmentGenerator.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/objects/CameraExtensions.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/settings/ColorSettings.h"

namespace Korvane::Client {

static constexpr const char* BuffPool = "Buff";

void CharacterBar::Initialize(const Ref<SceneObject>& worldAnchor) {
    _worldAnchor = worldAnchor;
    _isAlive = true;
    _currentHealth = _maxBarSize;
    _shieldAmount = 0;
    SetShieldBar(0, false);
    if (worldAnchor) Log::Instance().Info("WORLD ANCHOR: " + worldAnchor->name);
    SetPosition();
}

void CharacterBar::SetPosition() {
    if (const auto camera = Camera::Main(); camera && _worldAnchor)
        object().SetLocalPosition(GetUiPosition(*camera, _worldAnchor->WorldPosition(), object().parent()));
}

void CharacterBar::SetColor(Model::CharacterColor color) const { _colorSign->sprite = GetColorSign(color); }

// ---- health and shield

void CharacterBar::SetHealth(float amount, float maxHealth, bool animate) {
    if (maxHealth > 0) SetFullSize(maxHealth);
    const bool growsToFull = animate && maxHealth <= 0 && amount >= _maxBarSize; // any other change shows at once
    SetCurrentHealthBar(amount, growsToFull);
    SetMissingBar(amount, growsToFull);
    _trailTween.Complete();
    if (!animate) return _backgroundBar->Set(amount);
    const auto hideIfEmpty = [this] {
        if (_currentHealth <= 0) HideHealthBar();
    };
    _trailTween = Tween::To(*_backgroundBar, Property{&Slider::value, &Slider::Set}, amount, _tweenSpeed,
                            {.ease = Ease::InCubic, .completed = {*this, hideIfEmpty}});
}

void CharacterBar::SetShield(float amount) {
    const float previous = std::exchange(_shieldAmount, amount);
    SetFullSize(_maxBarSize + amount - previous);
    SetCurrentHealthBar(_currentHealth, false);
    SetMissingBar(_currentHealth, false);
    SetShieldBar(amount, previous > 0 || _currentHealth + amount < _maxBarSize);
}

void CharacterBar::SetHealthbarRawValues(float current, float max, float missing, float shield) {
    SetFullSize(max);
    _backgroundBar->maximum = max + shield;
    SetCurrentHealthBar(current, false);
    SetWidth(*_missingBar, missing, false);
    SetShieldBar(shield, false);
}

void CharacterBar::SetFullSize(float maxBarSize) {
    _backgroundBar->maximum = maxBarSize;
    if (std::exchange(_maxBarSize, maxBarSize) != maxBarSize) SetSegmentation(maxBarSize);
}

void CharacterBar::SetSegmentation(float maxValue) {
    constexpr int StripWidth = 100;
    if (!_segmentStrip) _healthSegments->texture = _segmentStrip = std::make_shared<Texture>(StripWidth, 1);
    HealthSegmentGenerator().GenerateTexture(maxValue, *_segmentStrip, _healthPerSegment);
    _segmentStrip->Apply();
}

void CharacterBar::SetCurrentHealthBar(float amount, bool animate) {
    _currentHealth = amount;
    SetWidth(*_currentHealthBar, amount, animate);
    _sliver->SetActive(amount > 0);
    _fillHealthBar->color = _healthBarGradient.At(ColorFillLevel());
}

void CharacterBar::SetShieldBar(float amount, bool animate) {
    SetWidth(*_shieldBar, amount, animate);
    _shieldBar->SetActive(amount > 0);
}

void CharacterBar::SetWidth(SceneObject& stretch, float amount, bool animate) const {
    KillTweens(stretch);
    const float width = _healthContainerWidth * FractionOf(amount);
    if (animate)
        Tween::To(stretch, SubField{&Transform::size, &vec2::x}, width, _tweenSpeed);
    else
        stretch.size.x = width;
}

// ---- status effects

void CharacterBar::AddBuff(const std::string& id, std::shared_ptr<const Sprite> icon, int cooldown) {
    if (const auto shown = _buffsViews.find(id); shown != _buffsViews.end())
        return shown->second->SetCooldown(cooldown);
    if (std::ssize(_buffsViews) >= _maxNumberOfBuffs) return;
    (_buffsViews[id] = _pools->GetObject<BuffView>(BuffPool, _buffAnchor))->SetBuff(std::move(icon), cooldown);
}

void CharacterBar::RemoveBuff(const std::string& id) {
    if (const auto shown = _buffsViews.extract(id)) ReturnToPool(*shown.mapped());
}

void CharacterBar::AddSpecialBuff(std::shared_ptr<const Sprite> icon, int cooldown) {
    if (!_specialBuffView) _specialBuffView = _pools->GetObject<BuffView>(BuffPool, _specialBuffAnchor);
    _specialBuffView->SetBuff(std::move(icon), cooldown);
}

void CharacterBar::ShowBuffFooter() const {
    _buffFooter->Show();
    _ultimateCounterView->MoveDown();
}

void CharacterBar::ShowBuffFooter(std::shared_ptr<const Sprite> icon, std::string name) const {
    _buffFooter->SetBuff(std::move(icon), std::move(name));
    ShowBuffFooter();
}

void CharacterBar::HideBuffFooter() const {
    _buffFooter->Hide();
    _ultimateCounterView->MoveUp();
}

// ---- visibility

void CharacterBar::ShowHealthBar() const {
    if (_isAlive) object().SetActive(true);
}

void CharacterBar::DisableCharacterBar() {
    _isAlive = false;
    HideHealthBar();
}

void CharacterBar::EnableCharacterBar() {
    _isAlive = true;
    ShowHealthBar();
}

Rect CharacterBar::Bounds() const {
    const auto& bar = object();
    Rect bounds{vec2(bar.position) - bar.pivot * bar.size, bar.size};
    if (!_buffsViews.empty()) bounds.size.y += _buffAnchor->size.y;
    if (!_buffFooter->object().active() && !_ultimateCounterView->object().active()) { // nothing hangs below the health
        const float unused = _ultimateCounterView->object().size.y;
        bounds.min.y += unused;
        bounds.size.y -= unused;
    }
    return bounds;
}

void CharacterBar::OnReturnedToPool() {
    _isAlive = true;
    _trailTween.Kill();
    for (const auto& [id, view] : std::exchange(_buffsViews, {})) ReturnToPool(*view);
    if (const auto special = std::exchange(_specialBuffView, nullptr)) ReturnToPool(*special);
    SetUltimate(0);
    SetTag("Untagged");
    HideBuffFooter();
}

// ---- layout

/// Only so far that the bar stays over its fighter; who leaves the view takes the bar along.
void CharacterBarLayout::KeepInView(CharacterBar& bar) const {
    constexpr float Margin = 8, MaxShift = 40;
    const Rect view = object().rect(), own = bar.Bounds();
    bar.object().position.x += std::clamp(view.min.x + Margin - own.min.x, 0.f, MaxShift) -
                               std::clamp(own.max().x + Margin - view.max().x, 0.f, MaxShift);
}

void CharacterBarLayout::LateUpdated() {
    constexpr float Approach = 6; // a bar rises over this distance before it touches, so that it does not jump
    _bars.clear();
    for (auto& child : object().children())
        if (auto* bar = child.active() ? child.Get<CharacterBar>().get() : nullptr) {
            bar->SetPosition(); // the camera has moved since `Updated`
            KeepInView(*bar);
            _bars.push_back(bar);
        }
    std::ranges::sort(_bars, {}, [](const auto* bar) { return bar->Bounds().min.y; });
    for (auto placed = _bars.begin(); placed != _bars.end(); ++placed)
        for (auto lower = _bars.begin(); lower != placed; ++lower) {
            const Rect own = (*placed)->Bounds(), other = (*lower)->Bounds();
            const float gap = std::max(own.min.x - other.max().x, other.min.x - own.max().x);
            (*placed)->object().position.y += std::max(0.f, other.max().y - own.min.y) * Clamp01(1 - gap / Approach);
        }
}

} // namespace Korvane::Client
