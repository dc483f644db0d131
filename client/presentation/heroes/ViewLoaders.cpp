#include "client/presentation/heroes/ViewLoaders.h"
#include "engine/render/renderers/Renderer.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

CharacterViewLoader::CharacterViewLoader() : AssetBundleAssetLoader("ID_Character_Visual") {}

std::string CharacterViewLoader::ValidateAssetBundleId(const std::string& assetBundleId) const {
    return boost::to_lower_copy(assetBundleId) + "3d";
}

int CharacterViewLoader::GetReferenceCountId(const std::string& assetBundleId) const {
    return _assetBundleService.GetReferenceCountOfBundle(ValidateAssetBundleId(assetBundleId));
}

void HdrCharacterViewLoader::InitializeInstance(CharacterView& instance) const {
    instance.Initialize();
    for (const auto& renderer : instance.object().GetAllInChildren<Renderer>())
        if (!renderer->materials.empty() && renderer->materials[0]->shader == _settings.ShaderToReplaceWithHdr)
            renderer->material().shader = _settings.HdrShader;
}

std::string MerchantViewLoader::ValidateAssetBundleId(const std::string& assetBundleId) const {
    return boost::to_lower_copy(assetBundleId) + "_merchant";
}

} // namespace Korvane::Client
