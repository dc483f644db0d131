#pragma once
#include "common/tasks/Task.h"
#include "engine/ui/Graphic.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
using namespace Engine;
class ICharacterIconLoader;

/// The panel that shows a dungeon's toughest enemy and the colour that beats it.
class DungeonEnemyInfoView : public Component {
public:
    void Construct(ICharacterIconLoader& characterIconLoader) { _characterIconLoader = &characterIconLoader; }

    /// The panel unfolds when it is shown.
    void Show(bool value) const;
    /// By the enemy's asset id. If the load fails, that is logged and the picture stays as it is.
    Task<> SetEnemyImage(std::string enemyCharacterId);
    const std::shared_ptr<const Texture>& EnemyImage() const { return _enemyIcon->texture; }
    void SetElementIcon(Model::CharacterColor color) const;
    void SetElementalAdvantageText(Model::CharacterColor color) const;

    BOOST_DESCRIBE_CLASS(DungeonEnemyInfoView, (Component), (), (),
                         (_enemyIcon, _elementIcon, _elementalAdvantageText, _elementalAdvantageTextFormat,
                          _noAdvantageTextFormat))

private:
    Ref<RawImage> _enemyIcon;
    Ref<Image> _elementIcon;
    Ref<Label> _elementalAdvantageText;
    std::string _elementalAdvantageTextFormat; // {0} is the enemy's colour, {1} the one that beats it
    std::string _noAdvantageTextFormat;        // for a colour that none beats
    ICharacterIconLoader* _characterIconLoader = nullptr;
};

} // namespace Korvane::Client
