#include "engine/audio/SoundBank.h"
#include "engine/assets/Content.h"
#include "engine/audio/Mixer.h"
#include "tests/Loudness.h"
#include "tests/engine/WorldTest.h"
#include <numbers>

namespace Engine {

struct SoundBankTest : WorldTest {
    OrderedMap<std::string, SoundEvent> events;
    SoundBankTest() {
        for (const auto& file : Content::Get().Files("banks"))
            for (const auto& [name, event] : Content::Get().Load<const SoundBank>(file)->events)
                if (!event.layers.empty()) events[name] = event;
    }
};

using Signal = std::vector<vec2>;

/// The layers that are heard before any state is set, or else the first; or all of them.
static Signal Mix(const SoundEvent& event, bool withAllLayers = false) {
    std::vector<std::vector<std::int16_t>> layers;
    std::size_t size = 0;
    for (const auto& layer : event.layers) {
        if (event.varies && !layers.empty()) break;
        const bool isHeard = std::ranges::all_of(
            layer.when, [](const auto& each) { return std::ranges::count(each.second, "None") > 0; });
        if (!isHeard && !withAllLayers && !(layers.empty() && &layer == &event.layers.back())) continue;
        layers.push_back(layer.sound->Render(Mixer::Rate));
        size = std::max(size, layers.back().size() / 2);
    }
    Signal mix(size);
    for (const auto& layer : layers)
        for (std::size_t i = 0; i < (event.layers[0].sound->loops ? size : layer.size() / 2); ++i) {
            const auto at = 2 * i % layer.size();
            mix[i] += vec2(layer[at], layer[at + 1]) / 32768.f;
        }
    return mix;
}

/// What the small speakers of a phone or laptop leave of it.
static Signal WithoutBass(Signal frames) {
    constexpr float Cutoff = 250; // Hertz
    const float factor = std::exp(-2 * std::numbers::pi_v<float> * Cutoff / Mixer::Rate);
    for (int pass = 0; pass < 2; ++pass) {
        vec2 in(0), out(0);
        for (auto& frame : frames) {
            out = factor * (out + frame - in);
            in = std::exchange(frame, out);
        }
    }
    return frames;
}

static double Average(const Signal& frames) {
    LoudnessMeter meter;
    meter.Add(frames);
    return meter.Average();
}
static double Loudest(const Signal& frames) {
    LoudnessMeter meter;
    meter.Add(frames);
    return meter.Maximum();
}

/// What an event must sound like to fit in with the others: the first group that has the start of its name.
TEST_F(SoundBankTest, EventsAreAsLoudAsTheirGroup) {
    struct Group {
        std::vector<std::string> names;
        std::function<double(const Signal&)> measure;
        double loudness; // LUFS
    };
    const Group groups[] = {
        {{"Music_Morning"}, Average, -18}, // the story's finale
        {{"Music_"}, Average, -23},
        {{"Ambience_"}, Average, -31},
        {{"UI_WinScreen", "UI_LoseScreen", "UI_PlayerLevelUp", "UI_Quest_Stamp", "UI_Map_Fireworks"}, Loudest, -12},
        {{"UI_Default_Button", "UI_Cards_Pip", "UI_Page_Turn", "UI_Whoosh", "UI_Tutorial_Pop", "UI_Shop_Gift"},
         Loudest,
         -21},
        {{"UI_Cards_Deal", "UI_Cards_Play"}, Loudest, -17},
        {{"UI_Target_Select"}, Loudest, -25}, // after every card
        {{"Voice_"}, [](const Signal& frames) { return Loudest(WithoutBass(frames)); }, -18},
        {{""}, [](const Signal& frames) { return Loudest(WithoutBass(frames)); }, -17}, // blows and other effects
    };
    constexpr double Tolerance = 3;
    for (const auto& [name, event] : events) {
        const auto& group = *std::ranges::find_if(groups, [&](const Group& each) {
            return std::ranges::any_of(each.names, [&](const auto& start) { return name.starts_with(start); });
        });
        const auto mix = Mix(event);
        EXPECT_NEAR(group.measure(mix), group.loudness, Tolerance) << name;
        if (name.starts_with("Music_"))
            EXPECT_NEAR(Average(Mix(event, true)), group.loudness, Tolerance) << name << " with all layers";
        for (const auto& frame : mix) ASSERT_LT(std::max(std::abs(frame.x), std::abs(frame.y)), 0.95f) << name;
    }
}

} // namespace Engine
