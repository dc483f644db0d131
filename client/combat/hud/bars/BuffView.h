#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

/// Shows a status effect's icon with its remaining turns or its name. A null icon is empty.
class BuffView : public Component, public IPoolable {
public:
    void SetBuff(std::shared_ptr<const Sprite> icon, int cooldown) {
        SetIcon(std::move(icon));
        SetCooldown(cooldown);
    }
    void SetBuff(std::shared_ptr<const Sprite> icon, std::string buffName) {
        SetIcon(std::move(icon));
        _cooldownText->text = std::move(buffName);
    }
    void SetIcon(std::shared_ptr<const Sprite> icon) { _icon->sprite = std::move(icon); }
    /// Counts the running turn too: 0 is shown as "1".
    void SetCooldown(int cooldown) { _cooldownText->text = std::to_string(cooldown + 1); }
    void Show() const { object().SetActive(true); }
    void Hide() const { object().SetActive(false); }
    BOOST_DESCRIBE_CLASS(BuffView, (Component), (), (), (_icon, _cooldownText))

private:
    Ref<Image> _icon;
    Ref<Label> _cooldownText;
};

} // namespace Korvane::Client
