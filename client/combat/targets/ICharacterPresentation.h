#pragma once
#include "combat_engine/state/CombatantState.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {

/// A combatant's view, stored in its metadata as a `std::shared_ptr<ICharacterPresentation>`.
class ICharacterPresentation {
public:
    virtual ~ICharacterPresentation() = default;
    virtual Engine::vec3 GetPosition() const = 0;
    virtual Engine::vec3 GetHeadAnchor() const = 0;
    virtual Engine::Ref<class TargetView> GetAbilityTargetData() const { return {}; }
    virtual void SetUltimateCharge(int charge) = 0;
};

/// Null if the combatant has no view.
inline ICharacterPresentation* GetPresentation(const Combat::CombatantState& combatant) {
    const auto* found = combatant.Metadata.GetOrDefault<std::shared_ptr<ICharacterPresentation>>();
    return found ? found->get() : nullptr;
}

} // namespace Korvane::Client
