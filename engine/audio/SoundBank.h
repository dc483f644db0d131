#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/audio/Sound.h"

namespace Engine {

using namespace Common;

/// One sound of an event. Audible while each group in `when` has one of the listed values. That is the object's switch,
/// or without one the state, which is "None" until it is set.
struct SoundLayer {
    std::shared_ptr<const Sound> sound;
    OrderedMap<std::string, std::vector<std::string>> when;
    std::string volume; // a volume parameter, applied on top of the event's
};
BOOST_DESCRIBE_STRUCT(SoundLayer, (), (sound, when, volume))

/// A named sound event that the game posts.
struct SoundEvent {
    std::vector<SoundLayer> layers;
    std::vector<std::string> stops; // events to fade out
    std::string volume = "SfxVol";  // volume parameter of all layers, on top of "MasterVol"
    float maxDistance = 0;          // distance at which it becomes silent; 0: not positional
    bool resumes = false;           // a loop goes on where it was stopped
    bool varies = false;            // each time another of the layers is heard, alone
};
BOOST_DESCRIBE_STRUCT(SoundEvent, (), (layers, stops, volume, maxDistance, resumes, varies))

struct SoundBank : Asset {
    static constexpr const char* Folder = "banks/";
    OrderedMap<std::string, SoundEvent> events;
    BOOST_DESCRIBE_CLASS(SoundBank, (Asset), (events), (), ())
};

} // namespace Engine
