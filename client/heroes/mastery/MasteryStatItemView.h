#pragma once
#include "engine/ui/Graphic.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {
using namespace Engine;

struct IMasteryStatItemView {
    virtual ~IMasteryStatItemView() = default;
    virtual void SetValue(int value, int predictedResult) = 0;
    virtual void SetTitle(std::string title) = 0;
    /// A title without an icon shows none.
    virtual void SetIcon(const std::string& title) = 0;
    /// Highlights a row whose value changes.
    virtual void SetFadeEnabled(bool isEnabled) = 0;
};

struct StatSprite {
    std::string Stat;
    std::shared_ptr<const Engine::Sprite> Sprite;
};
BOOST_DESCRIBE_STRUCT(StatSprite, (), (Stat, Sprite))

/// A stat of the mastery dialog, with what the next tier adds to it.
class MasteryStatItemView : public Component, public IMasteryStatItemView {
public:
    void SetValue(int value, int predictedResult) override;
    void SetTitle(std::string title) override { _title->text = std::move(title); }
    void SetIcon(const std::string& title) override;
    void SetFadeEnabled(bool isEnabled) override { _fade->SetActive(isEnabled); }
    BOOST_DESCRIBE_CLASS(MasteryStatItemView, (Component), (), (),
                         (_icon, _title, _value, _fade, _statSprites, _statChangeColor))

private:
    Ref<Image> _icon;
    Ref<Label> _title, _value;
    Ref<SceneObject> _fade;
    std::vector<StatSprite> _statSprites;
    Color _statChangeColor;
};

class MasteryStatItemViewFactory {
public:
    explicit MasteryStatItemViewFactory(const IDiContainerAdapter& diContainerAdapter)
        : _diContainerAdapter(diContainerAdapter) {}
    /// Throws an ArgumentException for an empty `stat`.
    IMasteryStatItemView& Create(SceneObject& parent, const std::string& stat, int value, int predictedResult) const;

private:
    const IDiContainerAdapter& _diContainerAdapter;
};

} // namespace Korvane::Client
