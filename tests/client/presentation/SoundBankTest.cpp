#include "engine/assets/Content.h"
#include "engine/audio/SoundBank.h"
#include "tests/engine/WorldTest.h"
#include <fstream>
#include <regex>
#include <set>

namespace Engine {

struct SoundBankTest : WorldTest {
    OrderedMap<std::string, SoundEvent> events;
    SoundBankTest() {
        for (const auto& file : Content::Get().Files("banks"))
            for (const auto& [name, event] : Content::Get().Load<const SoundBank>(file)->events) events[name] = event;
    }
};

TEST_F(SoundBankTest, EveryEventThatCodeOrContentNamesIsInABank) {
    const std::regex inCode(R"re((?:PostEvent|PlaySound|PlayMusic|PlayAmbience)\("(\w+)"[,)])re");
    const std::regex inContent(
        R"re("(?:PlaySound", "argument|ambienceEmitter)": "(\w+)"|[":](Ability_[A-Z][A-Za-z]+)")re");
    std::set<std::string> named;
    const auto content = Content::Get().folder;
    for (const auto& [folder, pattern] : {std::pair(content, &inContent), {content.parent_path() / "client", &inCode}})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            std::ifstream stream(file.is_regular_file() ? file.path() : "");
            for (std::string line; std::getline(stream, line);) {
                if (!line.contains("Play") && !line.contains("Post") && !line.contains('_')) continue; // regex is slow
                for (std::sregex_iterator it(line.begin(), line.end(), *pattern), end; it != end; ++it)
                    named.insert(it->str(1) + it->str(2));
            }
        }
    EXPECT_THAT(named, testing::IsSupersetOf({"UI_Whoosh", "Ability_Thwack", "Ambience_Torch"}));
    for (const auto& name : named) EXPECT_TRUE(events.contains(name)) << name;
}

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
