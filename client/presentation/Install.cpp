/*
 * Wires the presentation layer along two separate paths: the Install functions bind services into
 * a container, while the Register functions add types to the type tables. InstallPresentation and
 * RegisterPresentation are the wide entry points, and both hand most of their work to narrower
 * functions for each area.
 */
#include "client/presentation/Install.h"
#include "client/presentation/audio/AudioComponents.h"
#include "client/presentation/audio/AudioHandlers.h"
#include "client/presentation/audio/AudioLoader.h"
#include "client/presentation/audio/AudioPathProviders.h"
#include "client/presentation/environment/EnvironmentLoader.h"
#include "client/presentation/environment/EnvironmentSettings.h"
#include "client/presentation/rewards/ChestView.h"
#include "client/presentation/rewards/GachaView.h"
#include "client/presentation/timelines/Register.h"
#include "common/container/Container.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {

void InstallAudio(Common::Container& container) {
    Engine::World::Get().Singleton<AudioEventHandlers>().ByEventName = AudioHandlers();
    // AudioLoader takes an IAudioPathProvider& in its constructor, so the loader cannot be made
    // without this binding.
    container.Bind<IAudioPathProvider>().To<StreamingAssetAudioPathProvider>().AsSingle();
    // One instance under both interfaces, so the loader that gets initialized is the same one that
    // callers reach as IAudioLoader.
    container.Bind<IAudioLoader, Common::IInitializable>().To<AudioLoader>().AsSingle();
    // Bound only as IInitializable, since its work is the subscription that Initialize makes.
    container.Bind<Common::IInitializable>().To<PauseAudioHandler>().AsSingle();
}

void InstallPresentation(Container& container) {
    InstallAudio(container);
    InstallCards(container);
    InstallCharacterAssets(container);
    InstallPhotoStudios(container);
    container.Bind<EnvironmentLoader>().AsSingle();
}

void RegisterPresentation() {
    using Engine::ComponentTypes;
    ComponentTypes::Add<AmbienceEmitter>();
    ComponentTypes::Add<AnimationAudioHandler>();
    ComponentTypes::Add<EditorBankLoader>();
    ComponentTypes::Add<ThemeAudioTrigger>();
    ComponentTypes::Add<EnvironmentSettings>();
    ComponentTypes::Add<Room>();
    ComponentTypes::Add<ChestView>();
    ComponentTypes::Add<GachaView>();
    RegisterCards();
    RegisterCharacterAssets();
    RegisterCharacterViews();
    RegisterPhotoStudios();
    RegisterArtComponents();
    RegisterTimelineToolkit();
}

} // namespace Korvane::Client
