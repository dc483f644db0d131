#pragma once
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Common;

/// Objects that the tutorial finds by a key of its own.
enum class ObjectTag { RewardsViewStep };
DESCRIBE_ENUM(ObjectTag, RewardsViewStep)

class ObjectTagService {
public:
    /// The first object with a key keeps it.
    void Register(ObjectTag tag, Engine::SceneObject& object) {
        if (!_objects.contains(tag)) _objects[tag] = object;
    }
    void Unregister(ObjectTag tag) { _objects.erase(tag); }
    /// Absent when there is none.
    Engine::Ref<Engine::SceneObject> GetObject(ObjectTag tag) const {
        const auto* object = _objects.Get(tag);
        return object ? *object : Engine::Ref<Engine::SceneObject>();
    }

private:
    OrderedMap<ObjectTag, Engine::Ref<Engine::SceneObject>> _objects;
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

/// The first object with that tag, inactive ones included. Throws an ArgumentNullException when there is none.
Engine::SceneObject& GetObjectByTag(const std::string& tag);

} // namespace Korvane::Client
