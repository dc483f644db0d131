#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void RegisterUi() {
    AssetTypes::Add<Sprite>();
    AssetTypes::Add<Material>();
    ComponentTypes::Add<Canvas>();
    ComponentTypes::Add<Mask>();
    ComponentTypes::Add<Row>();
    ComponentTypes::Add<Grid>();
    ComponentTypes::Add<Image>();
    ComponentTypes::Add<RawImage>();
    ComponentTypes::Add<Label>();
}

} // namespace Engine
