/*
 * Declares the pip of a single move and the part of it that shows how the move was spent. The pip
 * stores no state of its own: its public setters translate into `SetState`, and the queries read
 * back which marks are active.
 */
#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

// `None` stands for a move that is not used, whether it is free, current or disabled.
enum class CardInteractionType { None, SelectedCard, SwitchedCard };

/// Shows what a move was used for.
class EmptyMoveCounterView : public Component {
public:
    void Initialize(CardInteractionType type);
    // Only swaps the picture. It becomes visible once `Initialize` is called with `SelectedCard`.
    void SetIcon(std::shared_ptr<const Sprite> icon) { _selectIconSprite->sprite = std::move(icon); }
    BOOST_DESCRIBE_CLASS(EmptyMoveCounterView, (Component), (), (),
                         (_selectedCardIcon, _selectIconSprite, _switchedCardsIcon))

private:
    Ref<SceneObject> _selectedCardIcon, _switchedCardsIcon;
    Ref<Image> _selectIconSprite;
};

/// The pip of one move.
class MoveCounterView : public Component {
public:
    /// Free, but not the next to be used.
    void Initialize() { SetState(false, false, CardInteractionType::None); }
    // Marks this pip alone; the caller has to take the mark off the previous one.
    void SetCurrentMoveCounter() { SetState(true, false, CardInteractionType::None); }
    /// Lost with a fallen hero.
    void SetDisabledMoveCounter() { SetState(false, true, CardInteractionType::None); }
    void SelectedCard(std::shared_ptr<const Sprite> icon);
    void SwitchedCard();

    // False for a used pip as well as for a free one, so the two queries together can't tell those
    // apart.
    bool IsCurrent() const { return _currentMoveCounter->active(); }
    bool IsDisabled() const { return _disabledMoveCounter->active(); }
    BOOST_DESCRIBE_CLASS(MoveCounterView, (Component), (), (),
                         (_currentMoveCounter, _disabledMoveCounter, _emptyMoveCounter, _filledAnimation))

private:
    void Created() override;
    // Whatever scale the pip had when it was switched off, it begins at 1 the next time.
    void Disabled() override { object().scale = vec3(1); }
    void SetState(bool isCurrent, bool isDisabled, CardInteractionType usedFor);

    Ref<SceneObject> _currentMoveCounter, _disabledMoveCounter;
    Ref<EmptyMoveCounterView> _emptyMoveCounter;
    Ref<TimelinePlayer> _filledAnimation;
};

} // namespace Korvane::Client
