/*
 * Finds, creates and moves the marker points of a character view. One table ties each locator type
 * to an object name and a field, so searching and creating go through the same rows. AutoSetup
 * searches first and then creates what is still null, except the head, which is only looked up.
 * Moving a locator dereferences its field, so the fields must be filled before.
 */
#include "client/presentation/fighters/CharacterViewLocators.h"
#include "client/presentation/timelines/PreviewAids.h"

namespace Korvane::Client {

// A new locator type needs a row here, or it is neither found nor created.
static constexpr struct {
    CharacterViewLocator::Type type;
    const char* name;
    Ref<CharacterViewLocator> CharacterViewLocatorManager::* field;
} LocatorFields[] = {
    {CharacterViewLocator::Type::Target, "TargetLocator", &CharacterViewLocatorManager::TargetLocator},
    {CharacterViewLocator::Type::CharacterBar, "CharacterBarLocator",
     &CharacterViewLocatorManager::CharacterBarLocator},
    {CharacterViewLocator::Type::LandingSkillStart, "LandingSkillStartLocator",
     &CharacterViewLocatorManager::LandingSkillStartLocator},
};

void CharacterViewLocatorManager::SetTarget(const Ref<SceneObject>& target) const {
    if (target) TargetLocator->object().SetWorldPosition(target->WorldPosition());
}

void CharacterViewLocatorManager::SetLandingSkillPositions(vec3 start, vec3 end) const {
    LandingSkillStartLocator->object().SetWorldPosition(start);
    TargetLocator->object().SetWorldPosition(end);
}

void CharacterViewLocatorManager::GetComponents(const SceneObject& owner) {
    HeadAnchor = owner.Find("Head");
    for (const auto& locator : owner.GetAllInChildren<CharacterViewLocator>(true))
        for (const auto& [type, name, field] : LocatorFields)
            if (locator->IsType() == type) this->*field = locator;
}

void CharacterViewLocatorManager::AutoSetup(SceneObject& owner) {
    GetComponents(owner);
    for (const auto& [type, name, field] : LocatorFields) {
        if (this->*field) continue;
        // CreateChild reuses an existing "Locators" object, so all new locators end up under the
        // same parent.
        this->*field = CreateChild(CreateChild(owner, "Locators"), name).Add<CharacterViewLocator>();
        (this->*field)->SetType(type);
        if (type == CharacterViewLocator::Type::Target) TargetLocator->object().Add<MultiTargetPreview>();
    }
}

// Compares direct children only, and the first one with the name wins.
SceneObject& CreateChild(SceneObject& parent, const std::string& name) {
    for (auto& child : parent.children())
        if (child.name == name) return child;
    return SceneObject::Make(name, parent);
}

} // namespace Korvane::Client
