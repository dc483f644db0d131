#pragma once
#include "engine/ui/controls/Button.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {
using namespace Engine;

/// Steps through the ability types with two buttons, and wraps around at both ends.
class HeroScreenAbilitiesTypeSelectionView : public Component {
public:
    struct Category {
        std::string Title;
        Model::AbilityType AbilityType{};
        BOOST_DESCRIBE_CLASS(Category, (), (Title, AbilityType), (), ())
    };
    Event<Model::AbilityType> SelectionChanged;

    /// Selects the first category; there must be one.
    void Initialize();
    /// Raises `SelectionChanged`, also if it is the current one.
    void SetCurrent(std::size_t index);
    void SetTitle(std::string title) { _title->text = std::move(title); }
    BOOST_DESCRIBE_CLASS(HeroScreenAbilitiesTypeSelectionView, (Component), (), (),
                         (_categories, _nextButton, _previousButton, _title))

private:
    std::vector<Category> _categories;
    Ref<Button> _nextButton, _previousButton;
    Ref<Label> _title;
    std::size_t _currentSelection = 0;
};

} // namespace Korvane::Client
