#include "client/map/preparation/panels/BattlePreparationDungeonPresenter.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/foundation/text/TextFormat.h"
#include "client/services/dungeons/DungeonService.h"

namespace Korvane::Client {

void BattlePreparationDungeonColorView::Set(CharacterColor color) const {
    const auto* palette = (*ColorSettingsLoader().Load())[color];
    object().SetActive(palette);
    if (!palette) return;
    _text->text = FormatText(_format, {palette->ColorName});
    _text->color = palette->TextColor;
    _banner->color = palette->GraphicsColor;
}

void BattlePreparationDungeonPresenter::Set(const DungeonModel& dungeon) const {
    const auto bossColor = GetDungeonEnemyRepresentativeColor(dungeon, *_characterService);
    _titleText->text = dungeon.Blueprint->Name;
    _elementalAdvantageChart->ClearAll();
    _elementalAdvantageChart->SetBossIcon(bossColor);
    _colorView->Set(bossColor);
}

void BattlePreparationDungeonPresenter::SetSelectedHero(const CharacterModel& hero) const {
    _elementalAdvantageChart->SetSelected(hero.PlayerCombatant.Value()->Color);
}

} // namespace Korvane::Client
