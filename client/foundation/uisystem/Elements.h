#pragma once
#include "engine/animation/TimelinePlayer.h"

/// Screens, widgets, dialogs and overlays that are known by a text, and registered by whoever has them.
namespace Korvane::Client::UISystem {
using namespace Engine;

// ---- what they can do. All of them are components.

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

// ---- plain ones, to use as they are or to derive from

/// Keeps the id that it is given.
template <class Element> class Identified : public Component, public Element {
public:
    const std::string& Id() const override { return _id; }
    void Initialize(const std::string& id) override { _id = id; }
    BOOST_DESCRIBE_CLASS(Identified, (Component), (), (), ())

private:
    std::string _id;
};

class DefaultScreen : public Identified<IScreen> {
public:
    void Show() override;
    void Hide() override;
    void Terminate() override {}
    BOOST_DESCRIBE_CLASS(DefaultScreen, (Identified<IScreen>), (), (), ())
};

class DefaultWidget : public Identified<IWidget> {
public:
    void Show() override {}
    void Hide() override {}
    void Close() override {}
    BOOST_DESCRIBE_CLASS(DefaultWidget, (Identified<IWidget>), (), (), ())
};

/// Fades in.
class DefaultOverlay : public Identified<IOverlay> {
public:
    void Show() override;
    void Hide() override;
    BOOST_DESCRIBE_CLASS(DefaultOverlay, (Identified<IOverlay>), (), (), ())
};

/// Called like its object.
class DefaultDialog : public Component, public IDialog {
public:
    const std::string& Id() const override;
    void Show(const Ref<IDialog>& below) override;
    void Focused() override {}
    void Unfocused(const Ref<IDialog>&) override {}
    void Hide() override;
    BOOST_DESCRIBE_CLASS(DefaultDialog, (Component), (), (), ())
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
