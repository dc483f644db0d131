#include "client/foundation/audio/IAudioWrapper.h"
#include "client/map/story/DungeonStoryDialog.h"
#include "client/presentation/Install.h"
#include "client/presentation/audio/AudioComponents.h"
#include "client/presentation/audio/Voice.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/start/CoreInstaller.h"
#include "combat_engine/abilities/nodes/NodeKind.h"
#include "common/container/Container.h"
#include "common/data/Files.h"
#include "engine/assets/Content.h"
#include "engine/audio/SoundBank.h"
#include "engine/audio/SoundEngine.h"
#include "sandbox/GameData.h"
#include "tests/engine/WorldTest.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <fmt/format.h>
#include <fstream>
#include <regex>
#include <set>

namespace Korvane::Client {
using namespace Engine;
using testing::IsSupersetOf;

/// Names that are only looked up when they are needed, so that loading the content does not check them.
struct ReferencesTest : WorldTest {
    using Names = std::set<std::string>;
    Content& content = Content::Get();

    /// The pattern's first group, from all lines below the folders that contain one of the hints. Comments and the
    /// sound banks are left out.
    Names Search(const Names& folders, const Names& hints, const std::string& pattern) const {
        const std::regex regex(pattern);
        Names found;
        for (const auto& folder : folders)
            for (const auto& file : std::filesystem::recursive_directory_iterator(content.folder / ".." / folder)) {
                if (!file.is_regular_file() || file.path().stem().extension() == ".bnk") continue;
                std::ifstream stream(file.path());
                for (std::string line; std::getline(stream >> std::ws, line);) {
                    const auto inLine = [&](const std::string& hint) { return line.contains(hint); };
                    if (line.starts_with("//") || std::ranges::none_of(hints, inLine)) continue;
                    for (std::sregex_iterator it(line.begin(), line.end(), regex), end; it != end; ++it)
                        found.insert(it->str(1));
                }
            }
        return found;
    }

    /// The events that the real handler builds for each theme, and for each trigger of an environment.
    Names ThemeEvents() {
        Common::Container container;
        RegisterClient();
        InstallAudio(container);
        const auto post = [](ThemeAudioTriggeredEventArgs args) {
            AudioWrapper::Instance().PostEventArgs("ThemeAudioTriggeredEventArgs", args);
        };
        using enum ThemeAudioTrigger::Theme;
        for (const auto theme : {None, Green, Purple, Yellow, Blue, Boat}) post({theme, theme});
        for (const auto& path : content.Files("bundles"))
            if (const auto root = content.Find<SceneObject>(path))
                for (const auto& trigger : root->GetAllInChildren<ThemeAudioTrigger>(true))
                    post({trigger->theme, trigger->environment});
        Names events;
        for (const auto& line : SoundEngine::Get().logEntries())
            if (const auto end = line.find(" on \""); end < line.find(' ') + 1) events.insert(line.substr(0, end));
        return events;
    }

    /// Of everybody who fights or talks.
    Names Voices() const {
        Names speakers;
        for (const auto& path : content.Files("bundles"))
            if (path.ends_with("3d/ID_Character_Visual")) speakers.insert(content.Template(path).name);
        for (const auto& dialog :
             content.Load<DungeonStoryDialog>("resources/StoryDialog/StoryDialogs")->DungeonStoryDialogs)
            for (const auto& bubble : dialog.BehaviourList) speakers.insert(bubble.CharacterSprite->name);
        for (const auto& sprite : Search({"content"}, {"FaceSprite"}, R"re("FaceSprite": "([^"]+)")re"))
            speakers.insert(content.Load<Sprite>("sprites/" + sprite)->name);
        Names events;
        for (const auto& speaker : speakers) events.insert(VoiceEventPrefix + speaker);
        return events;
    }

    Names PathsInCode() const {
        const Names code{"app", "client", "tools"};
        Names paths = Search(code, {"/"}, R"re("((?:gallery|parts|sprites|timelines)/[\w/-]+)")re");
        for (const auto& name : Search(code, {"/"}, R"re("([A-Z]\w*/[\w/ ]*\w)")re"))
            paths.insert((name.starts_with("Hidden/") || name.starts_with("Korvane/") ? "shaders/" : "resources/") +
                         name);
        for (const auto& name : Search(code, {"Resource"}, R"re(Resource\w*(?:::Load)?<[^(]*>\("(\w+)"[,)])re"))
            paths.insert("resources/" + name);
        for (const auto& name : Search(code, {"SceneNames"}, R"(SceneNames::(\w+)\b(?!\())"))
            paths.insert("scenes/" + name);
        return paths;
    }

    Names PathsInContent() const {
        Names paths;
        for (const auto& name : Search({"content"}, {"TemplatePath"}, R"re("TemplatePath": "([^"]+)")re"))
            paths.insert("resources/" + name);
        for (const auto& name : Search({"content"}, {"PropOption"}, R"re("PropOption": "(?:\$\w+:)?(\w+)")re"))
            if (name != "None") paths.insert(fmt::format("resources/Props/{0}/{0}", name));
        return paths;
    }

    static Names StatusEffectsOf(const Model::Ability& ability) {
        Names ids;
        for (const auto& node : ability.Nodes) {
            const auto* kind = Combat::FindNodeKind(node.Controller);
            const auto inputs = kind ? kind->GetInputs() : std::vector<Combat::InputDescriptor>();
            for (std::size_t i = 0; i < std::min(inputs.size(), node.InputNodes.size()); ++i) {
                if (inputs[i].Name != "StatusEffectAssetsId") continue;
                const auto source = std::ranges::find(ability.Nodes, node.InputNodes[i], &Model::AbilityNode::Id);
                if (source != ability.Nodes.end()) ids.insert(source->AssignedValue.value().GetValue<std::string>());
            }
        }
        std::erase_if(ids, [](const auto& id) { return id.empty() || id == "None"; });
        return ids;
    }

    /// Beyond those that the game's start checks.
    static Names PathsInGameData() {
        const auto data = Sandbox::LoadGameData("sandbox/data", {}, "content");
        Names paths;
        // In a pattern {0} is the id, and {1} the id in lower case.
        const auto add = [&](const std::string& id, const Names& patterns) {
            for (const auto& pattern : patterns)
                paths.insert(fmt::format(fmt::runtime(pattern), id, boost::to_lower_copy(id)));
        };
        for (const auto& character : data->Characters.GetAll()) {
            add(character->AssetId, {"bundles/{1}2d/AbilityIcons"});
            add(character->AvatarResourceId, {"bundles/{1}2d/IconAvatar"});
            if (character->HeroAttributes)
                add(character->AssetId, {"bundles/{1}2d/Cards", "bundles/{1}2d/UI_CombatHUD_Texture_LandingSkill"});
        }
        for (const auto& island : data->Islands.GetAll())
            if (island->Type == Model::IslandType::Event) add(island->AssetsId, {"bundles/{1}/Level_Select_Banner"});
        return paths;
    }
};

TEST_F(ReferencesTest, EveryAudioEventIsInABankAndEveryOneInABankIsUsed) {
    Names named = ThemeEvents();
    named.merge(Search({"client", "tools"}, {"PostEvent(", "PlaySound("}, R"re("(\w+)")re"));
    named.merge(Search({"content"}, {"PlaySound", "PlayMusic", "\"event\"", "ambienceEmitter"},
                       R"re("(?:Play(?:Sound|Music)", "argument|event|ambienceEmitter)": "(?:\$\w+:)?(\w+_\w+)")re"));
    named.merge(Search({"content"}, {"Ability_"}, R"re([":](Ability_[A-Z]\w+)")re")); // passed as parameters
    named.merge(Voices());
    Names inBanks;
    for (const auto& file : content.Files("banks"))
        for (const auto& [name, event] : content.Load<const SoundBank>(file)->events) inBanks.insert(name);
    for (const auto& name : named) EXPECT_TRUE(inBanks.contains(name)) << name << " is in no bank";
    for (const auto& name : inBanks) EXPECT_TRUE(named.contains(name)) << name << " is never posted";
}

TEST_F(ReferencesTest, EveryButtonIdOfContentIsOneThatTheCodeKnows) {
    const Names known = Search({"client/foundation/messages"}, {"constexpr"}, R"re(= "(\w+)";)re");
    const Names ids = Search({"content/resources"}, {"CustomValue"}, R"re("CustomValue": "([^"]+)")re");
    EXPECT_THAT(ids, testing::Contains("GoToLevelSelectScreen"));
    EXPECT_THAT(known, IsSupersetOf(ids));
}

/// "Grandmother's Chilli" becomes "grandmothers-chilli".
static std::string FileNameOf(std::string ability) {
    std::erase_if(ability, [](char each) { return std::ispunct(each) && each != '-'; });
    std::ranges::replace(ability, ' ', '-');
    return boost::to_lower_copy(ability);
}

/// Pictures and timelines go by position, so a swapped one would show another ability.
TEST_F(ReferencesTest, PicturesAndTimelinesHaveTheNamesOfTheirAbilities) {
    RegisterClient();
    const std::regex picture(R"re("battle/abilities/([\w-]+)")re");
    const auto data = Sandbox::LoadGameData("sandbox/data");
    for (const auto& character : data->Characters.GetAll()) {
        const auto bundle = "bundles/" + boost::to_lower_copy(character->AssetId);
        std::vector<std::string> actives, all;
        for (const auto& id : character->ActiveAbilityIds) actives.push_back(FileNameOf(data->Abilities.Get(id)->Name));
        all = actives;
        if (const auto landing = data->Abilities.Get(character->LandingAbilityId))
            all.push_back(FileNameOf(landing->Name));

        const auto expectPictures = [&](const std::string& file, const std::vector<std::string>& abilities) {
            const auto text = Common::ReadFile(content.folder / (file + ".json")).value();
            std::vector<std::string> pictures;
            for (std::sregex_iterator it(text.begin(), text.end(), picture), end; it != end; ++it)
                pictures.push_back(it->str(1));
            EXPECT_EQ(pictures, abilities) << file;
        };
        expectPictures(bundle + "2d/AbilityIcons", all);
        if (character->HeroAttributes) expectPictures(bundle + "2d/Cards", actives);

        const auto& chooser = *content.Template(bundle + "3d/ID_Character_Visual").Get<TimelineChooser>();
        auto timelines = chooser.AbilityTimelines();
        timelines.insert(timelines.begin(), chooser.AttackTimeline());
        if (all.size() > actives.size()) {
            timelines.push_back(chooser.LandingTimeline());
            EXPECT_EQ(chooser.ShortLandingTimeline()->name, chooser.LandingTimeline()->name + "Short") << bundle;
        }
        std::vector<std::string> names;
        for (const auto& timeline : timelines) names.push_back(FileNameOf(timeline->name));
        for (auto* each : {&names, &all})
            for (auto& name : *each) std::erase(name, '-'); // "Solid Thwack" or "SolidThwack"
        EXPECT_EQ(names, all) << bundle << "3d/ID_Character_Visual";
    }
}

/// The number over a fighter has the colour of the step that changed its health, or is white.
TEST_F(ReferencesTest, EveryStepThatChangesHealthHasAColour) {
    Names steps{"ModifyStat", "Shield"};
    for (const auto& kind : Combat::HealthNodes()) steps.emplace(kind.Name);
    EXPECT_EQ(Search({"content/parts/combat"}, {"\"Controller\""}, R"re("Controller": "(\w+)")re"), steps);
}

TEST_F(ReferencesTest, EveryStatusEffectIsExplained) {
    const Names known = Search({"content/resources/Settings"}, {"AssetId"}, R"re("AssetId": "(\w+)", "Name")re");
    for (const auto& ability : Sandbox::LoadGameData("sandbox/data")->Abilities.GetAll())
        for (const auto& id : StatusEffectsOf(*ability))
            EXPECT_TRUE(known.contains(id)) << id << " of " << ability->Name;
}

TEST_F(ReferencesTest, EveryPathThatCodeOrDataNamesExists) {
    Names paths = PathsInCode();
    paths.merge(PathsInContent());
    paths.merge(PathsInGameData());
    EXPECT_THAT(paths, IsSupersetOf({"resources/Settings/CardsSettings", "resources/AudioManager", "scenes/Main",
                                     "resources/UI/IntroStory", "resources/Props/Door/Door", "bundles/bram2d/Cards"}));
    for (const auto& path : paths)
        EXPECT_TRUE(content.Has(path) || exists(content.folder / (path + ".glsl"))) << path << " is missing";
}

} // namespace Korvane::Client
