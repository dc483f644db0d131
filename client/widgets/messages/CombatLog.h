#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

/// One pooled line of a battle's log.
class CombatLog : public Component, public IPoolable {
public:
    void SetLog(std::string log) { m_log->text = std::move(log); }
    BOOST_DESCRIBE_CLASS(CombatLog, (Component), (), (), (m_log))

private:
    Ref<Label> m_log;
};

} // namespace Korvane::Client
