#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"

namespace Engine {

void RegisterUi() {
    AssetTypes::Add<Sprite>();
    AssetTypes::Add<Material>();
    AssetTypes::Add<Mesh>();
    ComponentTypes::Add<Billboard>();
    ComponentTypes::Add<Floor>();
    ComponentTypes::Add<Backdrop>();
    ComponentTypes::Add<LineRenderer>();
    ComponentTypes::Add<TrailRenderer>();
    ComponentTypes::Add<MeshRenderer>();
    ComponentTypes::Add<Canvas>();
    ComponentTypes::Add<Mask>();
    ComponentTypes::Add<Row>();
    ComponentTypes::Add<Grid>();
    ComponentTypes::Add<Image>();
    ComponentTypes::Add<RawImage>();
    ComponentTypes::Add<Label>();
    ComponentTypes::Add<PointerTarget>();
    ComponentTypes::Add<Button>();
    ComponentTypes::Add<Toggle>();
    ComponentTypes::Add<ToggleGroup>();
    ComponentTypes::Add<Slider>();
    ComponentTypes::Add<ScrollBar>();
    ComponentTypes::Add<ScrollView>();
    ComponentTypes::Add<TextInput>();
}

} // namespace Engine
