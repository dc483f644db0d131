#include "app/Gallery.h"
#include "app/gallery/RenderingPage.h"
#include "app/gallery/GalleryGachaListener.h"
#include "app/gallery/GalleryShow.h"
#include "app/gallery/RegisterArtPages.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/animation/tween/Tween.h"
#include "engine/assets/Content.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"

namespace Korvane {

Task<> GalleryFighter::Strike(Ref<GalleryFighter> target, int damage) {
    const vec3 home = object().position;
    const vec3 beside = target->object().position + vec3(enemy ? 1.3f : -1.3f, 0, -0.1f);
    co_await Tween::To(object(), &Transform::position, beside, 0.28, {.ease = Ease::InCubic}).Ended();
    if (target) target->TakeHit(damage);
    co_await Tween::To(object(), &Transform::position, home, 0.4, {.ease = Ease::OutCubic, .delay = 0.12}).Ended();
}

void GalleryFighter::TakeHit(int damage) {
    auto& body = _figure->object();
    _figure->overlayColor = Color();
    Tween::To(*_figure, SubField{&Billboard::overlayColor, &Color::a}, 0, 0.3);
    const float recoil = enemy ? 0.3f : -0.3f;
    body.position.x = recoil;
    Tween::To(body, SubField{&Transform::position, &vec3::x}, 0, 0.4, {.ease = Ease::OutBack});
    Tween::To(*_bar, Property{&Slider::value, &Slider::Set}, _bar->value() - damage, 0.4);
    Hit(*this, damage);
    if (_bar->value() > damage) return;
    Tween::To(body, SubField{&Transform::angles, &vec3::z}, enemy ? -90 : 90, 0.5,
              {.ease = Ease::OutBounce, .delay = 0.1});
    Tween::To(object(), &SceneObject::alpha, 0, 0.4, {.delay = 0.9});
}

void GalleryFighter::Revive() {
    KillTweens(object());
    KillTweens(_figure->object());
    _figure->object().angles.z = 0;
    Tween::To(object(), &SceneObject::alpha, 1, 0.4);
    Tween::To(*_bar, Property{&Slider::value, &Slider::Set}, 100, 0.6);
}

void Gallery::Started() {
    for (const auto& dialog : {_controls, _victory}) Screen::Get().PreloadTextures(*dialog);
}

void Gallery::Created() {
    Listen(_menu->Clicked, [this] { Open(_controls); });
    for (auto& card : _hand->GetAllInChildren<Button>()) Listen(card->Clicked, [this, card] { Play(card); });
    for (auto& fighter : object().GetAllInChildren<GalleryFighter>())
        Listen(fighter->Hit, [this](GalleryFighter& hit, int damage) { ShowHit(hit, damage); });
    ConnectSceneDialogs();
}

void Gallery::ConnectSceneDialogs() {
    Listen(_pause->Clicked, [this] { _pauseDialog->Show(); });
    _pauseDialog->OnConfirmCallback = {*this, [this] { _pauseDialog->object().SetActive(false); }};
    Listen(_disconnect->Clicked, [this] { _connectionLostDialog->Show({}); });
    Listen(_connectionLostDialog->object().GetInChildren<Button>(true)->Clicked,
           [this] { _connectionLostDialog->Hide(); });
}

std::vector<Ref<GalleryFighter>> Gallery::LivingFighters(bool enemies) const {
    auto fighters = object().GetAllInChildren<GalleryFighter>();
    std::erase_if(fighters, [&](const auto& each) { return each->enemy != enemies || !each->IsAlive(); });
    return fighters;
}

Task<> Gallery::Play(Ref<Button> card) {
    if (std::exchange(_busy, true)) co_return;
    Tween::To(card->object(), &SceneObject::alpha, 0.4f, 0.2);
    const int damage = std::stoi(card->object().Find("Cost")->GetInChildren<Label>()->text);
    const auto heroes = LivingFighters(false);
    co_await heroes[_nextHero++ % heroes.size()]->Strike(LivingFighters(true).front(), damage);
    if (const auto enemies = LivingFighters(true); !enemies.empty()) {
        _turn->text = "Enemy turn";
        co_await enemies.back()->Strike(heroes[_nextHero % heroes.size()], 14);
        _turn->text = "Your turn";
    } else {
        co_await Open(_victory);
        for (auto& fighter : object().GetAllInChildren<GalleryFighter>()) fighter->Revive();
    }
    Tween::To(card->object(), &SceneObject::alpha, 1, 0.2);
    _busy = false;
}

/// Completes when one of the dialog's buttons has closed it.
Task<> Gallery::Open(Ref<SceneObject> dialog) {
    auto& content = Content::Get();
    const auto player = dialog->Get<TimelinePlayer>();
    dialog->SetActive(true);
    _backdrop->SetActive(true);
    _backdrop->alpha = 0;
    Tween::To(*_backdrop, &SceneObject::alpha, 1, 0.25);
    player->Play(content.Load<const Timeline>("timelines/SlideIn"));
    Completion<> closed;
    const auto pressed =
        dialog->Find("Buttons")->GetInChildren<Button>()->Clicked.Subscribe([closed] { closed.Set(); });
    co_await closed.task();
    player->Play(content.Load<const Timeline>("timelines/SlideOut"));
    Tween::To(*_backdrop, &SceneObject::alpha, 0, 0.25);
    Completion<> hidden;
    const auto stopped = player->Stopped.Subscribe([hidden](auto&) { hidden.Set(); });
    co_await hidden.task();
    dialog->SetActive(false);
    _backdrop->SetActive(false);
}

void Gallery::ShowHit(const GalleryFighter& fighter, int damage) {
    const vec3 head = fighter.object().ToWorld({0, 1.2f, 0});
    const vec2 at(Camera::Main()->WorldToScreen(head));
    const auto pop = [&](const char* part, float rise, double fadeDelay) -> SceneObject& {
        auto& object = Copy(Content::Get().Template(part), _numbers);
        object.SetWorldPosition(vec3(at, 0));
        object.scale = vec3(0.3f);
        Tween::To(object, &Transform::scale, vec3(1), 0.25, {.ease = Ease::OutBack});
        Tween::By(object, &Transform::position, vec3(0, rise, 0), 0.9, {.ease = Ease::OutCubic});
        Tween::To(object, &SceneObject::alpha, 0, 0.25,
                  {.delay = fadeDelay, .completed = {object, [&object] { object.Destroy(); }}});
        return object;
    };
    pop("parts/Burst", 0, 0.2);
    pop("parts/DamageNumber", 190, 0.8).Get<Label>()->text = "-" + std::to_string(damage);
    _camera->position = {0.06f, 0.08f, 0};
    Tween::To(*_camera, &Transform::position, vec3(0), 0.4, {.ease = Ease::OutElastic});
}

void RegisterGallery() {
    ComponentTypes::Add<Gallery>();
    ComponentTypes::Add<GalleryFighter>();
    ComponentTypes::Add<RenderingPage>();
    ComponentTypes::Add<GalleryGachaListener>();
    ComponentTypes::Add<GalleryShow>();
    RegisterArtPages();
}

} // namespace Korvane
