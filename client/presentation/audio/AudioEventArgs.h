#pragma once
#include "engine/scene/Ref.h"
#include <string>

namespace Engine {
class Camera;
class SceneObject;
} // namespace Engine

namespace Korvane::Combat {
class CombatState;
}

/// The argument types of `IAudioWrapper::PostEventArgs`, with their event names.
namespace Korvane::Client {

/// What all argument types have, as their member `Event`.
struct AudioEventArgs {
    Engine::Ref<Engine::SceneObject> SourceGameObject; // who raised the event; may be absent
    std::string MappedEventName;                       // the name it was posted under; set by `PostEventArgs`
};

/// "OnCombatAudioEvent": a battle is over, or the player leaves it.
struct CombatStateAudioEventArgs {
    bool OnExit = false;
    AudioEventArgs Event{};
};

/// "OnEnemyCountAudioEvent": the music rises as the enemies of the wave get fewer.
struct OnEnemyCountAudioEventArgs {
    const Combat::CombatState& CombatState;
    AudioEventArgs Event{};
};

/// "OnFullscreenPopupAudioEvent": the name of the screen that opens, or an empty one when it closes.
struct OnFullscreenPopupAudioEventArgs {
    std::string Popup;
    bool OnClose = false;
    AudioEventArgs Event{};
};
void PostFullscreenPopupAudioEvent(std::string popup);

/// "OnWorldAmbienceAudioEvent" when the map opens (`EventState`) or closes, "OnIslandChangeAudioEvent" when it shows
/// another island.
struct LoadIslandAudioEventArgs {
    std::string AssetId;
    bool EventState = false;
    AudioEventArgs Event{};
};

/// "SetAmbienceHeightAudioEvent": the map's camera moves.
struct SetAmbienceHeightAudioEventArgs {
    float ZoomHeight = 0; // from 0, the nearest, to 1
    std::string Setting;  // the island it shows, empty for the whole world
    bool OnIslandChange = false;
    Engine::Ref<Engine::Camera> MainCam{};
    AudioEventArgs Event{};
};

/// "ToggleAudioEventArgs": the volume of "MasterVol", "MusicVol" or "SfxVol", from 0 to 1. It is stored, and written
/// at the next `Preferences::Flush`.
struct SoundSettingsAudioEventArgs {
    std::string Source;
    float State = 1;
    AudioEventArgs Event{};
};

enum class ButtonAudioType { Default, Back, None };

/// "ButtonAudioEvent": a button was pressed.
struct ButtonAudioEventArgs {
    ButtonAudioType ButtonType = ButtonAudioType::Default;
    AudioEventArgs Event{};
};

} // namespace Korvane::Client
