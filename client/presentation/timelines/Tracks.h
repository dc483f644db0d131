#pragma once
#include "engine/animation/timeline/Timeline.h"

/// Track types that tell the reader of a timeline what their clips do. They have no behaviour of their own.
namespace Korvane::Client {
using namespace Engine;

struct CameraTrack : Track {
    BOOST_DESCRIBE_CLASS(CameraTrack, (Track), (), (), ())
};
struct CharacterControlTrack : Track {
    BOOST_DESCRIBE_CLASS(CharacterControlTrack, (Track), (), (), ())
};
/// Clips that publish messages or call methods.
struct CodeTrack : Track {
    BOOST_DESCRIBE_CLASS(CodeTrack, (Track), (), (), ())
};
struct TweenTrack : Track {
    BOOST_DESCRIBE_CLASS(TweenTrack, (Track), (), (), ())
};
struct EffectsTrack : Track {
    BOOST_DESCRIBE_CLASS(EffectsTrack, (Track), (), (), ())
};
struct ObjectControlTrack : Track {
    BOOST_DESCRIBE_CLASS(ObjectControlTrack, (Track), (), (), ())
};

} // namespace Korvane::Client
