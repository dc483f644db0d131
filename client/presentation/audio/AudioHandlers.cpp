/*
 * Decides what is heard when the game posts a named audio event. AudioHandlers() maps each name to
 * a type-erased function, which unpacks its argument struct and turns it into states, switches,
 * parameters or events on the audio wrapper. PauseAudioHandler stands outside that table: it
 * listens to button messages, and hears them only once Initialize has subscribed it.
 */
#include "client/presentation/audio/AudioHandlers.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/presentation/audio/AudioComponents.h"
#include "combat_engine/state/CombatState.h"
#include "engine/device/Preferences.h"
#include <set>

namespace Korvane::Client {

static IAudioWrapper& Audio() { return AudioWrapper::Instance(); }

// ---- battles

static void OnCombat(const CombatStateAudioEventArgs& args) {
    // Resets the state that PauseAudioHandler may have set to "Paused", so it does not last beyond
    // the battle. With OnExit false nothing changes.
    if (args.OnExit) Audio().SetState("Pause_Game", "Unpaused");
}

static void OnMusicIntensityAdvance(const OnEnemyCountAudioEventArgs& args) {
    // Must be posted while the dungeon has a current wave, as the wave is dereferenced here.
    const int enemies = args.CombatState.Dungeon.CurrentWave()->Npcs.CountAlive();
    // One living enemy gives "C", two give "B", and any other count, 0 included, gives "A".
    Audio().SetSwitch("SG_Music_Progression", CombatMusicAudioHandler::ConvertNumberToString(enemies));
}

void PauseAudioHandler::Initialize() {
    // The lambda captures nothing and reaches the audio through the global wrapper. Buttons with
    // other ids leave the state as it is.
    _buttons = _messenger.Subscribe<ButtonEventMessage>([](const ButtonEventMessage& pressed) {
        if (pressed.Id == ButtonIds::OpenQuitGameConfirmationDialog) Audio().SetState("Pause_Game", "Paused");
        if (pressed.Id == ButtonIds::CloseExitCombatConfirmationDialog) Audio().SetState("Pause_Game", "Unpaused");
    });
}

// ---- scenes and screens

static void OnThemeAudioTriggered(const ThemeAudioTriggeredEventArgs& args) {
    Audio().RefreshAudioListener();
    // The environment alone decides between menu and battle; a theme without an environment still
    // gets the menu music. Theme Green with environment Blue plays "Music_Battle_Green" and
    // "Ambience_Blue".
    if (args.Environment == ThemeAudioTrigger::Environment::None) {
        Audio().PlayMusic("Music_Menu_Main");
        // The menu starts no ambience of its own to replace the last one, so that one has to be
        // stopped here.
        Audio().StopAmbience();
    } else {
        Audio().PlayMusic("Music_Battle_" + std::string(NameOf(args.Theme)));
        Audio().PlayAmbience("Ambience_" + std::string(NameOf(args.Environment)));
    }
}

static void OnFullscreenPopup(const OnFullscreenPopupAudioEventArgs& args) {
    // Names are compared exactly, spelling and case included, with what the posting code passes.
    static const std::set<std::string> quiet{"Hero Collection", "Shop", "Gachas", "Battle Preperation"};
    Audio().SetState("Fullscreen_Popup", quiet.contains(args.Popup) ? "Off" : "On");
}

static void OnButtonEvent(const ButtonAudioEventArgs& args) {
    Audio().PostEvent(args.ButtonType == ButtonAudioType::Back ? "UI_Default_Button_Back" : "UI_Default_Button");
}

// ---- the map

static void OnCameraHeight(const SetAmbienceHeightAudioEventArgs& args) {
    // Used only on an island change, where it replaces the zoom: 1 for the whole world, 0.5 for a
    // single island. Otherwise the zoom passes through, so a ZoomHeight of 0.3 sets 0.3.
    const float intensityAfterChange = args.Setting.empty() ? 1 : 0.5f;
    Audio().SetParameter("Ambience_Lab_Intensity", args.OnIslandChange ? intensityAfterChange : args.ZoomHeight);
}

static const char* GetIslandSwitchName(const std::string& assetId) {
    // The first colour found in the id wins, in this order, and case matters. An id with none of
    // them, such as an empty one, falls back to "Green".
    for (const auto* color : {"Green", "Purple", "Yellow"})
        if (assetId.contains(color)) return color;
    return "Green";
}

static void SetIslandAmbience(const LoadIslandAudioEventArgs& args) {
    Audio().SetSwitch("SG_Lab_Island", GetIslandSwitchName(args.AssetId));
}

static void WorldAmbienceState(const LoadIslandAudioEventArgs& args) {
    Audio().PostEvent(args.EventState ? "Ambience_Lab_Main" : "Stop_Ambience_Lab_Main");
}

// ---- settings

static void OnSoundSettings(const SoundSettingsAudioEventArgs& args) {
    // The preference and the sound parameter share one name, such as "MusicVol", so a stored
    // volume can be applied by the same key at the next start.
    Engine::Preferences::SetDeferred(args.Source, args.State);
    Audio().SetParameter(args.Source, args.State);
}

// Hides the argument type so that handlers for different structs fit into one map. The cast to a
// reference avoids a copy, and throws std::bad_any_cast if the posted value is not exactly an
// Args.
template <class Args> static AudioHandler MakeHandler(void (*handle)(const Args&)) {
    return [handle](const std::any& args) { handle(std::any_cast<const Args&>(args)); };
}

const std::map<std::string, AudioHandler>& AudioHandlers() {
    // Built once, on the first call; the returned reference stays valid until the program ends.
    static const std::map<std::string, AudioHandler> handlers{
        {"ButtonAudioEvent", MakeHandler(OnButtonEvent)},
        {"OnCombatAudioEvent", MakeHandler(OnCombat)},
        {"OnEnemyCountAudioEvent", MakeHandler(OnMusicIntensityAdvance)},
        {"OnFullscreenPopupAudioEvent", MakeHandler(OnFullscreenPopup)},
        {"OnIslandChangeAudioEvent", MakeHandler(SetIslandAmbience)},
        {"OnWorldAmbienceAudioEvent", MakeHandler(WorldAmbienceState)},
        {"SetAmbienceHeightAudioEvent", MakeHandler(OnCameraHeight)},
        {"ThemeAudioTriggeredEventArgs", MakeHandler(OnThemeAudioTriggered)},
        {"ToggleAudioEventArgs", MakeHandler(OnSoundSettings)},
    };
    return handlers;
}

} // namespace Korvane::Client
