#pragma once
#include "engine/scene/SceneObject.h"

/// What makes itself heard in scenes and templates.
namespace Korvane::Client {

/// Gives what is shown with it music and ambience: those of the main menu without an environment, else those of a
/// battle.
class ThemeAudioTrigger : public Engine::Component {
public:
    enum class Theme { None, Green, Purple, Yellow, Blue, Boat };
    DESCRIBE_NESTED_ENUM(Theme, None, Green, Purple, Yellow, Blue, Boat)
    using Environment = Theme;

    Theme theme = Theme::None;
    Environment environment = Environment::None;
    BOOST_DESCRIBE_CLASS(ThemeAudioTrigger, (Component), (theme, environment), (), ())

private:
    void Enabled() override;
};

/// Posted by the trigger as "ThemeAudioTriggeredEventArgs".
struct ThemeAudioTriggeredEventArgs {
    ThemeAudioTrigger::Theme Theme;
    ThemeAudioTrigger::Environment Environment;
};

/// Its object sounds like this for as long as it is there.
class AmbienceEmitter : public Engine::Component {
public:
    std::string ambienceEmitter; // an event
    BOOST_DESCRIBE_CLASS(AmbienceEmitter, (Component), (ambienceEmitter), (), ())

private:
    void Created() override;
};

/// For the clips of animations that call it.
class AnimationAudioHandler : public Engine::Component {
public:
    void PlaySound(const std::string& audioEvent);
    void PlayVictoryStars(int star);
    BOOST_DESCRIBE_CLASS(AnimationAudioHandler, (Component), (PlaySound, PlayVictoryStars), (), ())
};

} // namespace Korvane::Client
