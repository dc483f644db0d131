#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;
struct StatusEffectInfo;

/// One status effect or ability in the details dialog.
class DetailRow : public Component {
public:
    void Set(std::shared_ptr<const Sprite> icon, std::string name, std::string description);
    /// Also shows the remaining turns, and an arrow for a buff or a debuff.
    void SetStatusEffect(const StatusEffectInfo& info, int duration);
    BOOST_DESCRIBE_CLASS(DetailRow, (Component), (), (),
                         (_icon, _name, _description, _duration, _arrowBuffGameObject, _arrowDebuffGameObject,
                          _colorArrowAndNameBuff, _colorArrowAndNameDebuff))

private:
    Ref<Image> _icon;
    Ref<Label> _name, _description, _duration;
    Ref<SceneObject> _arrowBuffGameObject, _arrowDebuffGameObject;
    Color _colorArrowAndNameBuff, _colorArrowAndNameDebuff;
};

} // namespace Korvane::Client
