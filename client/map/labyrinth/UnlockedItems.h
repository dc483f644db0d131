#pragma once
#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "common/json/TypeName.h"

namespace Korvane::Client {

/// Ids of things on the map that the player has been shown as unlocked.
struct LabyrinthItemUnlocked {
    std::vector<std::string> ItemsUnlocked;
    bool Contains(const std::string& id) const { return std::ranges::find(ItemsUnlocked, id) != ItemsUnlocked.end(); }
};
BOOST_DESCRIBE_STRUCT(LabyrinthItemUnlocked, (), (ItemsUnlocked))

// Each list has its own type and so its own file.
struct LabyrinthIslandUnlocked : LabyrinthItemUnlocked {};
BOOST_DESCRIBE_STRUCT(LabyrinthIslandUnlocked, (LabyrinthItemUnlocked), ())
struct LabyrinthNodesUnlocked : LabyrinthItemUnlocked {};
BOOST_DESCRIBE_STRUCT(LabyrinthNodesUnlocked, (LabyrinthItemUnlocked), ())

/// One of these lists. It is read when it is first needed; one that can't be read is empty.
template <std::derived_from<LabyrinthItemUnlocked> T>
class LabyrinthItemPersistentDataWrapper : private LocalPersistentDataWrapper {
public:
    T& Load() {
        if (!_record) _record = TryLoad<T>(FileName()).value_or(T());
        return *_record;
    }
    void Save() {
        if (_record) LocalPersistentDataWrapper::Save(FileName(), *_record);
    }
    void AddAndSave(const std::string& id) {
        if (!Load().Contains(id)) _record->ItemsUnlocked.push_back(id);
        Save();
    }

private:
    static std::string FileName() { return std::string(TypeName<T>()) + "Data"; }
    std::optional<T> _record;
};

} // namespace Korvane::Client
