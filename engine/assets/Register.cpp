#include "engine/assets/Register.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Types.h"
#include "engine/scene/Atmosphere.h"

namespace Engine {

void RegisterEngine() {
    ComponentTypes::Add<Atmosphere>();
    AssetTypes::Add<BundleManifest>();
    RegisterRendering();
    RegisterUi();
    RegisterAnimation();
    RegisterStage();
    RegisterClocks();
    RegisterAudio();
}

} // namespace Engine
