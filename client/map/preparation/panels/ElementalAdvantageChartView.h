#pragma once
#include "engine/scene/SceneObject.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
using namespace Engine;

/// One colour of the chart.
class ElementalAdvantageItemView : public Component {
public:
    Model::CharacterColor Color() const { return _color; }
    SceneObject& BossIconAnchor() const { return *_bossIconAnchor; }
    void SetSelected(bool value) const { _selectedOverlay->SetActive(value); }
    BOOST_DESCRIBE_CLASS(ElementalAdvantageItemView, (Component), (), (), (_color, _bossIconAnchor, _selectedOverlay))

private:
    Model::CharacterColor _color{};
    Ref<SceneObject> _bossIconAnchor, _selectedOverlay;
};

/// Shows which colour beats which, with marks on the colours of the boss and of the selected hero.
class ElementalAdvantageChartView : public Component {
public:
    /// Shows the marker; for a colour that is not in the chart it stays where it is.
    void SetBossIcon(Model::CharacterColor color) const;
    void ShowBossIcon(bool value) const { _bossIconTransform->SetActive(value); }
    void ClearBossIcon() const { ShowBossIcon(false); }

    void SetSelected(Model::CharacterColor color) const;
    void ClearSelection() const;
    void ClearAll() const;
    BOOST_DESCRIBE_CLASS(ElementalAdvantageChartView, (Component), (), (), (_items, _bossIconTransform))

private:
    Ref<ElementalAdvantageItemView> FindItem(Model::CharacterColor color) const;

    std::vector<Ref<ElementalAdvantageItemView>> _items;
    Ref<SceneObject> _bossIconTransform;
};

} // namespace Korvane::Client
