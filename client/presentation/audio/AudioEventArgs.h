#pragma once
#include <string>

namespace Korvane::Combat {
class CombatState;
}

/// The argument types of `IAudioWrapper::PostEventArgs`, with their event names.
namespace Korvane::Client {

/// "OnCombatAudioEvent": a battle is over, or the player leaves it.
struct CombatStateAudioEventArgs {
    bool OnExit = false;
};

/// "OnEnemyCountAudioEvent": the music rises as the enemies of the wave get fewer.
struct OnEnemyCountAudioEventArgs {
    const Combat::CombatState& CombatState;
};

/// "OnFullscreenPopupAudioEvent": the name of the screen that opens, or an empty one when it closes.
struct OnFullscreenPopupAudioEventArgs {
    std::string Popup;
};

/// "OnWorldAmbienceAudioEvent" when the map opens (`EventState`) or closes, "OnIslandChangeAudioEvent" when it shows
/// another island.
struct LoadIslandAudioEventArgs {
    std::string AssetId;
    bool EventState = false;
};

/// "SetAmbienceHeightAudioEvent": the map's camera moves.
struct SetAmbienceHeightAudioEventArgs {
    float ZoomHeight = 0; // from 0, the nearest, to 1
    std::string Setting;  // the island it shows, empty for the whole world
    bool OnIslandChange = false;
};

/// "ToggleAudioEventArgs": the volume of "MasterVol", "MusicVol" or "SfxVol", from 0 to 1; it is saved.
struct SoundSettingsAudioEventArgs {
    std::string Source;
    float State = 1;
};

} // namespace Korvane::Client
