#pragma once
#include "client/widgets/indicators/XpBar.h"
#include "client/widgets/lists/ExpandableResources.h"
#include "client/widgets/lists/UIDynamicList.h"
#include "client/widgets/messages/CombatLog.h"
#include "client/widgets/shop/ShopItemView.h"
#include "client/widgets/shop/ShopScreen.h"

namespace Korvane {
using namespace Engine;

class GalleryRow : public Client::WidgetBaseOf<int> {
public:
    void SetContext(const int& number) override { _text->text = "Sheep " + std::to_string(number); }
    BOOST_DESCRIBE_CLASS(GalleryRow, (Client::WidgetBaseOf<int>), (), (), (_text))

private:
    Ref<Label> _text;
};

struct GalleryList : Client::UIDynamicList<GalleryRow, int> {
    BOOST_DESCRIBE_CLASS(GalleryList, (Client::DynamicListBase), (), (), ())
};

/// Fills "gallery/Widgets", the page of the widgets that no screen uses, with samples.
class GalleryWidgets : public Component {
    void Started() override;
    void FillShop();

    Ref<GalleryList> _list;
    Ref<Client::ShopScreen> _shop;
    Ref<Client::ExpandableResources> _resources;
    Ref<Client::XpBar> _xpBar;
    Ref<Client::CombatLog> _log;
    BOOST_DESCRIBE_CLASS(GalleryWidgets, (Component), (), (), (_list, _shop, _resources, _xpBar, _log))
};

} // namespace Korvane
