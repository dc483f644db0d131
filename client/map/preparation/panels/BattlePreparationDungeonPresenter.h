#pragma once
#include "client/map/preparation/panels/ElementalAdvantageChartView.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
class CharacterModel;
class ICharacterService;
struct DungeonModel;

/// A banner that names the dungeon's colour.
class BattlePreparationDungeonColorView : public Component {
public:
    void Set(Model::CharacterColor color) const;
    BOOST_DESCRIBE_CLASS(BattlePreparationDungeonColorView, (Component), (), (), (_text, _banner, _format))

private:
    Ref<Label> _text;
    Ref<Image> _banner;
    std::string _format = "{0} Level";
};

/// The dungeon's name and the colour of its boss.
class BattlePreparationDungeonPresenter : public Component {
public:
    void Construct(ICharacterService& characterService) { _characterService = &characterService; }

    void Set(const DungeonModel& dungeon) const;
    /// Marks an unlocked hero's colour in the chart.
    void SetSelectedHero(const CharacterModel& hero) const;
    void ClearSelection() const { _elementalAdvantageChart->ClearSelection(); }
    BOOST_DESCRIBE_CLASS(BattlePreparationDungeonPresenter, (Component), (), (),
                         (_titleText, _elementalAdvantageChart, _colorView))

private:
    Ref<Label> _titleText;
    Ref<ElementalAdvantageChartView> _elementalAdvantageChart;
    Ref<BattlePreparationDungeonColorView> _colorView;
    const ICharacterService* _characterService = nullptr;
};

} // namespace Korvane::Client
