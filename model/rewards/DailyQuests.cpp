#include "model/rewards/DailyQuests.h"

namespace Korvane::Model {

const DailyQuests::Content& DailyQuests::GetContent() const {
    const std::lock_guard lock(_mutex);
    if (!_content) {
        Content content{_configHandler.Get<DailyQuestsConfig>()};
        boost::mp11::mp_for_each<Members<DailyQuestsConfig>>([&](auto slot) {
            const auto& quest = (*content.config).*slot.pointer;
            if (quest && !quest->IsDisabled.value_or(false)) content.quests.push_back(quest);
        });
        _content = std::move(content);
    }
    return *_content;
}

std::shared_ptr<const DailyQuest> DailyQuests::Get(const std::string& id) const {
    std::shared_ptr<const DailyQuest> found;
    for (const auto& quest : All()) {
        if (quest->Id != id) continue;
        if (found) throw InvalidOperationException("There are two daily quests with the id '" + id + "'.");
        found = quest;
    }
    return found;
}

} // namespace Korvane::Model
