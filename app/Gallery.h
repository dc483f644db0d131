#pragma once
#include "engine/input/Pointer.h"
#include "engine/render/Scenery.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"

/// A small fight that answers to a touch, built on the engine alone: what it shows is what a screen can rely on.
namespace Korvane {

using namespace Engine;

class GalleryFighter : public Component {
public:
    bool enemy = false;
    bool Lives() const { return _bar->value() > 0; }

    /// Runs to the other, hits, and is back in place at the end.
    Task<> Strike(GalleryFighter& other, int damage);
    void Revive();
    Event<GalleryFighter&, int> Hit;
    BOOST_DESCRIBE_CLASS(GalleryFighter, (Component), (enemy), (), (_figure, _bar))

private:
    void TakeHit(int damage);
    Ref<Billboard> _figure;
    Ref<Slider> _bar;
};

class Gallery : public Component {
public:
    BOOST_DESCRIBE_CLASS(Gallery, (Component), (), (),
                         (_numbers, _hand, _menu, _turn, _eye, _shade, _controls, _victory))

private:
    void Created() override;
    void Started() override;
    Task<> Play(Ref<Button> card);
    Task<> Open(Ref<SceneObject> dialog);
    void ShowHit(const GalleryFighter& fighter, int damage);
    std::vector<Ref<GalleryFighter>> Living(bool enemies) const;

    Ref<SceneObject> _numbers, _hand, _eye, _shade, _controls, _victory;
    Ref<Button> _menu;
    Ref<Label> _turn;
    std::size_t _next = 0; // hero
    bool _busy = false;
};

void RegisterGallery();

} // namespace Korvane
