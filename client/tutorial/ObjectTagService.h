#pragma once
#include "common/json/Describe.h"
#include "engine/scene/SceneObject.h"
#include <map>

namespace Korvane::Client {
using namespace Common;

/// Objects that the tutorial finds by a key of its own.
enum class ObjectTag { RewardsViewStep };
DESCRIBE_ENUM(ObjectTag, RewardsViewStep)

class ObjectTagService {
public:
    /// The first object with a key keeps it.
    void Register(ObjectTag tag, Engine::SceneObject& object) { _objects.try_emplace(tag, object); }
    void Unregister(ObjectTag tag) { _objects.erase(tag); }
    /// Absent when there is none.
    Engine::Ref<Engine::SceneObject> GetObject(ObjectTag tag) const {
        const auto found = _objects.find(tag);
        return found == _objects.end() ? Engine::Ref<Engine::SceneObject>() : found->second;
    }

private:
    std::map<ObjectTag, Engine::Ref<Engine::SceneObject>> _objects;
};

/// Registers its object for as long as it lives.
class ObjectTagger : public Engine::Component {
public:
    void Construct(ObjectTagService& tags) { _tags = &tags; }
    BOOST_DESCRIBE_CLASS(ObjectTagger, (Engine::Component), (), (), (_tag))

private:
    void Started() override { _tags->Register(_tag, object()); }
    void Destroyed() override { _tags->Unregister(_tag); }
    ObjectTag _tag{};
    ObjectTagService* _tags = nullptr;
};

// ---- for behaviours of the tutorial. Both throw an ArgumentNullException when there is no such object.

/// The first object with that tag, inactive ones included.
Engine::SceneObject& GetObjectByTag(const std::string& tag);
Engine::SceneObject& GetObjectByObjectTag(ObjectTag tag);

} // namespace Korvane::Client
