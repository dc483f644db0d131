#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/audio/SoundBank.h"

namespace Engine {

void RegisterAudio() {
    AssetTypes::Add<Sound>();
    AssetTypes::Add<SoundBank>();
}

} // namespace Engine
