#include "engine/audio/SoundBank.h"
#include "engine/assets/Content.h"
#include "tests/engine/WorldTest.h"

namespace Engine {

struct SoundBankTest : WorldTest {
    OrderedMap<std::string, SoundEvent> events;
    SoundBankTest() {
        for (const auto& file : Content::Get().Files("banks"))
            for (const auto& [name, event] : Content::Get().Load<const SoundBank>(file)->events) events[name] = event;
    }
};

TEST_F(SoundBankTest, NoEventIsSilentOrClips) {
    constexpr int Rate = 16000, FullScale = 32767;
    for (const auto& [name, event] : events) {
        std::vector<int> mix;
        for (const auto& layer : event.layers) {
            const auto samples = layer.sound->Render(Rate);
            EXPECT_GT(std::ranges::max(samples), FullScale / 100) << name;
            if (!layer.when.empty() && !mix.empty()) continue; // not always heard together
            mix.resize(std::max(mix.size(), samples.size()));
            for (std::size_t i = 0; i < samples.size(); ++i) mix[i] += samples[i];
        }
        EXPECT_TRUE(std::ranges::all_of(mix, [](int sample) { return std::abs(sample) < FullScale * 0.95; })) << name;
    }
}

} // namespace Engine
