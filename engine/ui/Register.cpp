#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ShrinkToFit.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/TextInput.h"

namespace Engine {

void RegisterUi() {
    ComponentTypes::Add<Canvas>();
    ComponentTypes::Add<Mask>();
    ComponentTypes::Add<Row>();
    ComponentTypes::Add<Grid>();
    ComponentTypes::Add<GraphicGroup>();
    ComponentTypes::Add<Image>();
    ComponentTypes::Add<RawImage>();
    ComponentTypes::Add<Label>();
    ComponentTypes::Add<ShrinkToFit>();
    ComponentTypes::Add<PointerTarget>();
    ComponentTypes::Add<Button>();
    ComponentTypes::Add<Toggle>();
    ComponentTypes::Add<ToggleGroup>();
    ComponentTypes::Add<Slider>();
    ComponentTypes::Add<ScrollBar>();
    ComponentTypes::Add<ScrollView>();
    ComponentTypes::Add<TextInput>();
    ComponentTypes::Add<Dropdown>();
    ComponentTypes::Add<DropdownList>();
}

} // namespace Engine
