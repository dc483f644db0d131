/*
 * Sets up audio in two independent steps: the pause handler is bound as a service to be
 * initialized, and three component types are added to the type table.
 */
#include "client/presentation/audio/Install.h"
#include "client/presentation/audio/AudioComponents.h"
#include "client/presentation/audio/AudioHandlers.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallAudio(Common::Container& container) {
    container.Bind<Common::IInitializable>().To<PauseAudioHandler>().AsSingle();
}

void RegisterAudio() {
    using Engine::ComponentTypes;
    ComponentTypes::Add<AmbienceEmitter>();
    ComponentTypes::Add<AnimationAudioHandler>();
    ComponentTypes::Add<ThemeAudioTrigger>();
}

} // namespace Korvane::Client
