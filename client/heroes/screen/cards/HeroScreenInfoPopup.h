#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

class HeroScreenInfoPopup : public Component {
public:
    /// An empty title takes no room.
    void Set(std::string title, std::string description) const;
    BOOST_DESCRIBE_CLASS(HeroScreenInfoPopup, (Component), (), (), (_title, _description))

private:
    Ref<Label> _title, _description;
};

/// Shows a description in its popup for as long as it is pressed.
class HeroScreenInfoTarget : public PointerHandler {
public:
    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(HeroScreenInfoTarget, (PointerHandler), (), (), (_infoPopup))

private:
    virtual std::string Title() const { return {}; }
    virtual std::string Description() const = 0;
    void Disabled() override;

    Ref<HeroScreenInfoPopup> _infoPopup;
};

} // namespace Korvane::Client
