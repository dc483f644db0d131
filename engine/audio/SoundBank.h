#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/audio/Sound.h"

namespace Engine {

using namespace Common;

/// One of the sounds of an event. It is heard while every group that it names has one of these states or switches.
struct SoundLayer {
    std::shared_ptr<const Sound> sound;
    OrderedMap<std::string, std::vector<std::string>> when;
    std::string volume; // a parameter that it follows, beside those of the event
};
BOOST_DESCRIBE_STRUCT(SoundLayer, (), (sound, when, volume))

/// What the game's code calls by name.
struct SoundEvent {
    std::vector<SoundLayer> layers;
    std::vector<std::string> stops; // other events, fading out
    std::string volume = "SfxVol";  // the parameter that all its layers follow, beside "MasterVol"
    float reach = 0;                // how far it is heard from its object; 0: everywhere
};
BOOST_DESCRIBE_STRUCT(SoundEvent, (), (layers, stops, volume, reach))

struct SoundBank : Asset {
    static constexpr const char* Folder = "banks/";
    OrderedMap<std::string, SoundEvent> events;
    BOOST_DESCRIBE_CLASS(SoundBank, (Asset), (events), (), ())
};

} // namespace Engine
