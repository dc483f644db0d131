#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include "common/numbers/Guid.h"
#include <memory>
#include <string>
#include <vector>

namespace Korvane::Model {
struct ResourceQuantity;
}
namespace Korvane::Combat {
struct CombatResult;
class CombatantState;
} // namespace Korvane::Combat

namespace Korvane::Client {
using namespace Common;
struct AutoCombatModel;
struct CombatSpeedModel;
struct PurchaseModel;

/// A value passed from one screen to a later one. Empty until it is set, and never cleared.
template <class T> class GlobalState {
public:
    T Get() const { return _value; }
    /// Throws a NullReferenceException when there is nothing. Only a `Guid` may be empty.
    T TryGet() const {
        if constexpr (!std::is_same_v<T, Guid>)
            if (_value == T())
                throw NullReferenceException("Object of type " + std::string(ValueTypeName()) + " is null.");
        return _value;
    }
    T Update(T t) { return _value = std::move(t); }

private:
    static constexpr std::string_view ValueTypeName() {
        if constexpr (requires { typename T::element_type; })
            return TypeName<std::remove_const_t<typename T::element_type>>();
        else if constexpr (std::is_same_v<T, std::string>)
            return "string";
        else
            return TypeName<T>();
    }
    T _value{};
};

/// Carries values from screen to screen and from scene to scene, as long as the app lives.
struct GlobalStateService {
    GlobalState<Guid> SelectedCharacterIdState;
    GlobalState<Guid> PlayerTeamIdState;
    GlobalState<std::string> CurrentChapterIdState;
    GlobalState<std::string> CurrentDungeonIdState; // of the next or the last battle
    GlobalState<std::shared_ptr<CombatSpeedModel>> CombatSpeedModelState;
    GlobalState<std::shared_ptr<PurchaseModel>> PurchaseModelState;
    GlobalState<std::shared_ptr<const Combat::CombatResult>> CombatResultState; // of the last battle
    GlobalState<std::vector<std::shared_ptr<const Model::ResourceQuantity>>> ResourceRewardsState;
    GlobalState<std::vector<std::shared_ptr<Combat::CombatantState>>> PlayerCombatantsState;
    GlobalState<std::shared_ptr<AutoCombatModel>> AutoCombatModelState;
};

} // namespace Korvane::Client
