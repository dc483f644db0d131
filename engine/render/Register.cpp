#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/render/PostEffect.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/render/renderers/RenderGroup.h"
#include "engine/render/renderers/SpriteRenderers.h"

namespace Engine {

void RegisterRendering() {
    AssetTypes::Add<Sprite>();
    AssetTypes::Add<Material>();
    AssetTypes::Add<Mesh>();
    ComponentTypes::Add<Billboard>();
    ComponentTypes::Add<Floor>();
    ComponentTypes::Add<Backdrop>();
    ComponentTypes::Add<LineRenderer>();
    ComponentTypes::Add<TrailRenderer>();
    ComponentTypes::Add<MeshRenderer>();
    ComponentTypes::Add<RenderGroup>();
    ComponentTypes::Add<MaterialEffect>();
}

} // namespace Engine
