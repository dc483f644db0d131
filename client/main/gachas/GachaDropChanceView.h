/*
 * Holds the icon and the text of a drop chance, both supplied ready to show.
 */
#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// One line of a gacha's chances: `parts/gachas/DropChance`.
class GachaDropChanceView : public Component {
public:
    // Takes both by value and moves them on, so a caller with temporaries pays for no extra copy.
    void Setup(std::shared_ptr<const Sprite> icon, std::string text) {
        _iconImage->sprite = std::move(icon);
        _text->text = std::move(text);
    }
    BOOST_DESCRIBE_CLASS(GachaDropChanceView, (Component), (), (), (_iconImage, _text))

private:
    Ref<Image> _iconImage;
    Ref<Label> _text;
};

} // namespace Korvane::Client
