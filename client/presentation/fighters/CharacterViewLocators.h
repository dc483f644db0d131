#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// A point of a character view that timelines and the HUD refer to.
class CharacterViewLocator : public Component {
public:
    enum class Type { Target, CharacterBar, LandingSkillStart };
    DESCRIBE_NESTED_ENUM(Type, Target, CharacterBar, LandingSkillStart)

    Type IsType() const { return _type; }
    void SetType(Type type) { _type = type; }
    BOOST_DESCRIBE_CLASS(CharacterViewLocator, (Component), (), (), (_type))

private:
    Type _type = Type::Target;
};

struct CharacterViewLocatorManager {
    Ref<CharacterViewLocator> TargetLocator, CharacterBarLocator, LandingSkillStartLocator;
    Ref<SceneObject> HeadAnchor;

    /// Moves the target locator onto the target, if there is one.
    void SetTarget(const Ref<SceneObject>& target) const;
    /// Takes world positions.
    void SetLandingSkillPositions(vec3 start, vec3 end) const;

    /// Finds the head and the locators below the owner. Of two locators of one type, the later one is kept.
    void GetComponents(const SceneObject& owner);
    /// The same, and creates the missing locators.
    void AutoSetup(SceneObject& owner);
};
BOOST_DESCRIBE_STRUCT(CharacterViewLocatorManager, (),
                      (TargetLocator, CharacterBarLocator, LandingSkillStartLocator, HeadAnchor))

/// The parent's child of that name, which is created if necessary.
SceneObject& CreateChild(SceneObject& parent, const std::string& name);

} // namespace Korvane::Client
