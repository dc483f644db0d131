#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Korvane::Client {
using namespace Engine;

/// Owns one instance of an effect for a playback, and shows it while its clip runs. The instance comes from the pool of
/// the template's name; without such a pool it is a copy, which is destroyed afterwards.
class PoolableTemplateControlPlayable : public ClipBehaviour {
public:
    /// Without `returnObjectToPool` a pooled instance stays where it is when the playback ends.
    PoolableTemplateControlPlayable(const SceneObject& effectTemplate, const Ref<SceneObject>& parent,
                                    bool returnObjectToPool);

    /// Absent once it has been destroyed with its parent.
    const Ref<SceneObject>& CurrentGameObject() const { return _instance; }

    void Started() override;
    void Exited() override;
    void Ended() override;

private:
    const std::string _poolName;
    const bool _returnObjectToPool;
    Ref<Component> _poolObject; // absent for a copy
    Ref<SceneObject> _instance;
};

} // namespace Korvane::Client
