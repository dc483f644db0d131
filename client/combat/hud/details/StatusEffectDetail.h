#pragma once
#include "client/combat/hud/bars/StatusEffectsSettings.h"
#include "client/foundation/objects/GameObjectPool.h"
#include "client/widgets/tooltips/HoverableButton.h"

namespace Korvane::Client {

/// One status effect in the details dialog: its icon, name, description and remaining turns, and an arrow for a buff or
/// a debuff.
class StatusEffectDetail : public Component, public IPoolable {
public:
    /// Gets the top centre of the row in world space, the effect's name and description, and the colour of the name.
    using InfoCallback = std::function<void(vec3, const std::string&, const std::string&, Color)>;
    InfoCallback OnClickCallback, HoverStarted;
    std::function<void()> HoverEnded;

    void SetStatusEffect(StatusEffectInfo info, int duration);
    void SetName(std::string name) { _statusEffectName->text = std::move(name); }
    void SetStatusEffectType(bool isBuff);
    /// Drops both hover callbacks.
    void Terminate() { HoverStarted = {}, HoverEnded = {}; }
    void OnReturnedToPool() override { Terminate(); }
    BOOST_DESCRIBE_CLASS(StatusEffectDetail, (Component), (), (),
                         (_statusEffectName, _statusEffectDuration, _statusEffectDescription, _icon,
                          _colorArrowAndNameBuff, _colorArrowAndNameDebuff, _arrowBuffGameObject,
                          _arrowDebuffGameObject, _buffBackground, _debuffBackground, _background, _button))

private:
    void Created() override;
    void Report(const InfoCallback& callback) const;

    Ref<Label> _statusEffectName, _statusEffectDuration, _statusEffectDescription;
    Ref<Image> _icon, _background;
    Color _colorArrowAndNameBuff, _colorArrowAndNameDebuff;
    Ref<SceneObject> _arrowBuffGameObject, _arrowDebuffGameObject;
    std::shared_ptr<const Sprite> _buffBackground, _debuffBackground;
    Ref<HoverableButton> _button;
    StatusEffectInfo _statusEffectInfo;
};

} // namespace Korvane::Client
