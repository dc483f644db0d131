#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include <array>

namespace Korvane::Client {
using namespace Engine;

enum class MarkerType { ActiveCharacter, SelectedEnemy };
DESCRIBE_ENUM(MarkerType, ActiveCharacter, SelectedEnemy)

/// Marks a combatant.
class CombatMarkerBase : public Component {
public:
    virtual void Show(bool state) = 0;
    virtual void SetPosition(vec3 worldPosition) = 0;
    BOOST_DESCRIBE_CLASS(CombatMarkerBase, (Component), (), (), ())
};

/// A marker in world space.
class TurnMarkerView : public CombatMarkerBase {
public:
    void Show(bool state) override;
    void SetPosition(vec3 worldPosition) override;
    BOOST_DESCRIBE_CLASS(TurnMarkerView, (CombatMarkerBase), (), (), ())
};

/// The markers of a battle. Missing markers are skipped.
class MarkersPresentation {
public:
    MarkersPresentation(Ref<CombatMarkerBase> activeCharacter, Ref<CombatMarkerBase> selectedEnemy);
    void Show(MarkerType type, vec3 position) const;
    void Hide(MarkerType type) const;
    void HideAllMarkers() const;

private:
    std::array<Ref<CombatMarkerBase>, 2> _markers; // by type
};

} // namespace Korvane::Client
