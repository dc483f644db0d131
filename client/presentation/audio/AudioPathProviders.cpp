/*
 * Tells the sound engine where to search for banks. The providers differ only in how they find the
 * folder; loading is shared in the base class and goes through the audio wrapper.
 */
#include "client/presentation/audio/AudioPathProviders.h"
#include "client/foundation/assets/IAssetPathProvider.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"

namespace Korvane::Client {
using namespace Engine;

static void AddBankFolderOf(const std::filesystem::path& root) {
    SoundEngine::Get().AddBankPath((root / SoundEngine::BankFolder / SoundEngine::PlatformFolder).string());
}

void IAudioPathProvider::Load(const std::string& audioName) { AudioWrapper::Instance().LoadBank(audioName); }

// The name is ignored, as the folder depends only on the platform.
void StreamingAssetAudioPathProvider::AddBasePath(const std::string&) { AddBankFolderOf(Folders::Packaged()); }

void EditorAudioPathProvider::AddBasePath(const std::string&) { AddBankFolderOf(Folders::Packaged() / "resources"); }

void VantorAudioPathProvider::AddBasePath(const std::string& fileName) {
    // Bank names come without an extension, but the lookup needs the file's full name. Only the
    // folder around the file is passed on.
    const std::filesystem::path file = _assetPathProvider.GetPath(fileName + ".bnk");
    if (!file.empty()) SoundEngine::Get().AddBankPath(file.parent_path().string());
}

} // namespace Korvane::Client
