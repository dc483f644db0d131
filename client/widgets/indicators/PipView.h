#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// The badges of a button that needs attention: a dot, or a banner with a word.
struct IPipView {
    virtual ~IPipView() = default;
    virtual void EnablePip(bool value) = 0;
    virtual void EnableBanner(bool value) = 0;
};

/// Each feature derives its own. Either badge may be absent.
class PipView : public Component, public IPipView {
public:
    void EnablePip(bool value) override {
        if (_pip) _pip->SetActive(value);
    }
    void EnableBanner(bool value) override {
        if (_banner) _banner->SetActive(value);
    }
    BOOST_DESCRIBE_CLASS(PipView, (Component), (), (), (_pip, _banner))

private:
    Ref<SceneObject> _pip, _banner;
};

} // namespace Korvane::Client
