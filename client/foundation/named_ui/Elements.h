#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"

/// Element types of the older, string-keyed UI framework. See UiService.h in this folder for when to use it.
namespace Korvane::Client::UISystem {
using namespace Engine;

// ---- interfaces. All implementations are components.

class IElement {
public:
    virtual ~IElement() = default;
    virtual const std::string& Id() const = 0;
    virtual void Initialize(const std::string& id) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};
class IScreen : public IElement {
public:
    virtual void Terminate() = 0;
};
class IWidget : public IElement {
public:
    virtual void Close() = 0;
};
class IOverlay : public IElement {};

class IDialog {
public:
    virtual ~IDialog() = default;
    virtual const std::string& Id() const = 0;
    virtual void Show(const Ref<IDialog>& below) = 0; // absent for the first one
    virtual void Focused() = 0;                       // it is on top again
    virtual void Unfocused(const Ref<IDialog>& above) = 0;
    virtual void Hide() = 0;
};

// ---- default implementations

/// Keeps the id that it is given.
template <class Element> class ElementWithId : public Component, public Element {
public:
    const std::string& Id() const override { return _id; }
    void Initialize(const std::string& id) override { _id = id; }
    BOOST_DESCRIBE_CLASS(ElementWithId, (Component), (), (), ())

private:
    std::string _id;
};

class DefaultScreen : public ElementWithId<IScreen> {
public:
    void Show() override;
    void Hide() override;
    void Terminate() override {}
    BOOST_DESCRIBE_CLASS(DefaultScreen, (ElementWithId<IScreen>), (), (), ())
};

class DefaultWidget : public ElementWithId<IWidget> {
public:
    void Show() override {}
    void Hide() override {}
    void Close() override {}
    BOOST_DESCRIBE_CLASS(DefaultWidget, (ElementWithId<IWidget>), (), (), ())
};

/// Fades in.
class DefaultOverlay : public ElementWithId<IOverlay> {
public:
    void Show() override;
    void Hide() override;
    BOOST_DESCRIBE_CLASS(DefaultOverlay, (ElementWithId<IOverlay>), (), (), ())
};

/// Its id is its object's name.
class DefaultDialog : public Component, public IDialog {
public:
    const std::string& Id() const override;
    void Show(const Ref<IDialog>& below) override;
    void Focused() override {}
    void Unfocused(const Ref<IDialog>&) override {}
    void Hide() override;
    BOOST_DESCRIBE_CLASS(DefaultDialog, (Component), (), (), ())
};

/// Marks the object that dims what lies below the uppermost dialog.
class DefaultDialogBackground : public Component {
    BOOST_DESCRIBE_CLASS(DefaultDialogBackground, (Component), (), (), ())
};

/// Plays a timeline when it opens and when it closes.
class DialogBase : public DefaultDialog {
public:
    void Show(const Ref<IDialog>& below) override;
    void Hide() override;
    void PlayDefaultShowAnimation();
    BOOST_DESCRIBE_CLASS(DialogBase, (DefaultDialog), (), (), (_openTimeline, _closeTimeline, _playableDirector))

private:
    void Play(const std::shared_ptr<const Timeline>& timeline);
    std::shared_ptr<const Timeline> _openTimeline, _closeTimeline;
    Ref<TimelinePlayer> _playableDirector; // none: that of its own object
};

} // namespace Korvane::Client::UISystem
