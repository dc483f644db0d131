/*
 * Fills and opens the panel about a dungeon's enemy: its picture, its element sign and the text
 * about its weakness.
 */
#include "client/map/dungeon_info/DungeonEnemyInfoView.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/foundation/text/TextFormat.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "engine/animation/tween/Tween.h"
#include "model/heroes/ElementalAffinities.h"

namespace Korvane::Client {
using Model::CharacterColor;

void DungeonEnemyInfoView::Show(bool value) const {
    object().SetActive(value);
    if (!value) return;
    // A tween left from an earlier opening would go on changing the scale. The width then grows
    // from 0 to 1, while the height stays.
    KillTweens(object());
    object().scale.x = 0;
    Tween::To(object(), SubField{&Transform::scale, &vec3::x}, 1, 0.22, {.ease = Ease::OutCubic});
}

Task<> DungeonEnemyInfoView::SetEnemyImage(std::string enemyCharacterId) {
    // The old picture stays until the load has ended.
    _enemyIcon->texture = co_await _characterIconLoader->LoadAsync(enemyCharacterId);
}

void DungeonEnemyInfoView::SetElementIcon(CharacterColor color) const { _elementIcon->sprite = GetColorSign(color); }

void DungeonEnemyInfoView::SetElementalAdvantageText(CharacterColor color) const {
    // A colour without a weakness takes the other format.
    const auto weakTo = Model::ElementalAffinities::Get(color).WeakTo;
    _elementalAdvantageText->text =
        FormatText(weakTo == CharacterColor::None ? _noAdvantageTextFormat : _elementalAdvantageTextFormat,
                   {NameOf(color), NameOf(weakTo)});
}

} // namespace Korvane::Client
