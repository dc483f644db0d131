#include "client/store/shop/products/ProductIconFactory.h"
#include "engine/assets/Resources.h"
#include "engine/render/textures/Sprite.h"

namespace Korvane::Client {

std::shared_ptr<const Engine::Sprite> ResourceProductIconFactory::Create(const std::string& icon) const {
    return icon.empty() ? nullptr : Engine::Resources::Load<const Engine::Sprite>("UI/Shop/ProductIcons/" + icon);
}

} // namespace Korvane::Client
