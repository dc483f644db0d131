#pragma once
#include "client/foundation/dialogs/PauseDialog.h"
#include "client/foundation/dialogs/connection/ConnectionLostDialog.h"
#include "engine/input/Pointer.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"

/// A small interactive demo battle that shows the engine's features, and the dialogs that no scene of the game holds.
namespace Korvane {

using namespace Engine;

class GalleryFighter : public Component {
public:
    bool enemy = false;
    bool IsAlive() const { return _bar->value() > 0; }

    /// Runs to the target, hits it and returns.
    Task<> Strike(Ref<GalleryFighter> target, int damage);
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
                         (_numbers, _hand, _menu, _turn, _camera, _backdrop, _controls, _victory, _pause, _pauseDialog,
                          _disconnect, _connectionLostDialog))

private:
    void Created() override;
    void Started() override;
    Task<> Play(Ref<Button> card);
    Task<> Open(Ref<SceneObject> dialog);
    void ConnectSceneDialogs();
    void ShowHit(const GalleryFighter& fighter, int damage);
    std::vector<Ref<GalleryFighter>> LivingFighters(bool enemies) const;

    Ref<SceneObject> _numbers, _hand, _camera, _backdrop, _controls, _victory;
    Ref<Button> _menu, _pause, _disconnect;
    Ref<Client::PauseDialog> _pauseDialog;
    Ref<Client::ConnectionLostDialog> _connectionLostDialog;
    Ref<Label> _turn;
    std::size_t _nextHero = 0; // hero
    bool _busy = false;
};

void RegisterGallery();

} // namespace Korvane
