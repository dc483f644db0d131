#pragma once
#include "client/presentation/fighters/CharacterView.h"
#include "engine/animation/timeline/Timeline.h"

namespace Korvane::Client {

/// A behaviour that acts on the character whose timeline it is in, or whose effect's. Without one it does nothing.
struct CharacterClipBehaviour : ClipBehaviour {
    Ref<CharacterView> _characterView;
    void Updated(double, double) final {
        if (_characterView) Apply(*_characterView);
    }
    BOOST_DESCRIBE_CLASS(CharacterClipBehaviour, (ClipBehaviour), (), (), ())

protected:
    /// Called in every frame of the clip, after its curves have been applied.
    virtual void Apply(CharacterView& view) = 0;
};

template <std::derived_from<CharacterClipBehaviour> T> struct CharacterClipAssetOf : ClipAssetOf<T> {
    void Prepare(T& copy, const ClipContext& context) const override {
        copy._characterView = context.owner.GetInParents<CharacterView>();
    }
    BOOST_DESCRIBE_CLASS(CharacterClipAssetOf, (ClipAssetOf<T>), (), (), ())
};

} // namespace Korvane::Client
