#pragma once
#include "client/presentation/audio/AudioEventArgs.h"
#include "engine/scene/SceneObject.h"

/// Audio components for scenes and templates.
namespace Korvane::Client {

/// Starts music and ambience with its scene: the main menu's if there is no environment, else a battle's.
class ThemeAudioTrigger : public Engine::Component {
public:
    enum class Theme { None, Green, Purple, Yellow, Blue, Boat };
    DESCRIBE_NESTED_ENUM(Theme, None, Green, Purple, Yellow, Blue, Boat)
    using Environment = Theme;

    Theme theme = Theme::None;
    Environment environment = Environment::None;
    void Dispatch() const;
    BOOST_DESCRIBE_CLASS(ThemeAudioTrigger, (Component), (theme, environment), (), ())

private:
    void Started() override { Dispatch(); }
};

/// Posted by the trigger as "ThemeAudioTriggeredEventArgs".
struct ThemeAudioTriggeredEventArgs {
    ThemeAudioTrigger::Theme Theme;
    ThemeAudioTrigger::Environment Environment;
    AudioEventArgs Event{};
};

/// Plays an ambience event at its object for the object's lifetime.
class AmbienceEmitter : public Engine::Component {
public:
    std::string ambienceEmitter; // an event
    BOOST_DESCRIBE_CLASS(AmbienceEmitter, (Component), (ambienceEmitter), (), ())

private:
    void Created() override;
    void Destroyed() override;
};

/// Loads a bank on request, where the game's start has not done so: on a page that is looked at alone.
class EditorBankLoader : public Engine::Component {
public:
    std::string data; // the bank, without the extension
    void LoadEditorBank();
    BOOST_DESCRIBE_CLASS(EditorBankLoader, (Component), (data, LoadEditorBank), (), ())
};

/// Plays sounds for animation events.
class AnimationAudioHandler : public Engine::Component {
public:
    void PlaySound(const std::string& audioEvent);
    /// Fades over from the music that plays.
    void PlayMusic(const std::string& audioEvent);
    void PlayVictoryStars(int star);
    BOOST_DESCRIBE_CLASS(AnimationAudioHandler, (Component), (PlaySound, PlayMusic, PlayVictoryStars), (), ())
};

} // namespace Korvane::Client
