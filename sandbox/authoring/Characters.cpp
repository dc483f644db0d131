#include "combat_engine/abilities/AbilitySteps.h"
#include "common/lists/Lists.h"
#include "sandbox/authoring/Readers.h"
#include <boost/algorithm/string/join.hpp>
#include <boost/algorithm/string/replace.hpp>
#include <regex>

namespace Korvane::Sandbox::Authoring {

using boost::algorithm::replace_all;

// ---- abilities ----------------------------------------------------------------------------------------------------

static constexpr std::size_t AbilityLevels = 3;

/// Writes the values of a level in place of "{f}" and, in percent, of "{f%}".
static std::string FillIn(std::string text, const AbilityDefinition& definition, std::size_t level) {
    for (const auto& [name, values] : definition.Values) {
        if (values.empty()) continue;
        const auto value = values[std::min(level, values.size()) - 1];
        replace_all(text, "{" + name + "}", value.ToString());
        replace_all(text, "{" + name + "%}", Round(value * 100).ToString() + "%");
    }
    return text;
}

/// The text for one star, and below it what changes with more: "★★ 190%  ★★★ 300%".
static std::string DescribeAllLevels(const AbilityDefinition& definition) {
    static const std::regex placeholder(R"(\{\w+%?\}%?)");
    const auto& text = definition.Text;
    const std::vector<std::string> values(std::sregex_token_iterator(text.begin(), text.end(), placeholder), {});
    if (values.empty()) return text;
    // Lines break at spaces, but not at these.
    const auto row = "\u00A0" + boost::algorithm::join(values, "\u00A0and\u00A0");
    return FillIn(text, definition, 1) + "\n★★" + FillIn(row, definition, 2) + "  ★★★" + FillIn(row, definition, 3);
}

void ReadAbility(GameDataBuilder& builder, const SourceValue& from) {
    auto ability = builder.Read<AbilityDefinition>(from);
    ability.Id = AsGuid(ability.Name);
    for (std::size_t level = 1; level <= AbilityLevels; ++level)
        ability.LevelDescriptions.push_back(FillIn(ability.Text, ability, level));
    ability.Description = DescribeAllLevels(ability);
    const bool isOffensive = ability.SubType == AbilitySubType::Attack || ability.SubType == AbilitySubType::Spell;
    ability.Behaviour = isOffensive ? AbilityBehaviour::Debuff : AbilityBehaviour::Buff;

    for (const auto& [name, values] : ability.Values) {
        if (values.size() != AbilityLevels) // as in [0,5, 1, 2], with a decimal comma
            builder.AddError(from["Values"][name],
                             name + " needs " + std::to_string(AbilityLevels) + " values, one for each level");
        auto& variable = ability.Variables.emplace_back(AsGuid(name), name);
        for (const auto& value : values)
            variable.Levels.emplace_back(int(variable.Levels.size()) + 1, AbilityNodeData(value));
    }
    try {
        ability.Nodes = Combat::ReadAbilitySteps(JoinToString(ability.Steps, "; "), ability.Variables);
    } catch (const FormatException& failure) {
        builder.AddError(from, failure.what());
    }
    // Dealing damage breaks stealth.
    ability.ShouldBreakStealth =
        std::ranges::any_of(ability.Nodes, [](const auto& node) { return node.Controller.starts_with("Damage"); });
    builder.Put<Ability>("abilities", ability, from);
}

// ---- heroes and enemies -------------------------------------------------------------------------------------------

void ReadTokens(GameDataBuilder& builder, const SourceValue& from) {
    builder.Tokens = builder.Read<TokenDefinition>(from);
}

static Resource ToTokens(const TokenDefinition& definition, const Character& hero) {
    Resource tokens;
    tokens.Id = "token_" + hero.AssetId;
    std::ranges::transform(tokens.Id, tokens.Id.begin(), [](unsigned char letter) { return std::tolower(letter); });
    tokens.Name = definition.Name;
    tokens.Description = definition.Description;
    for (auto* text : {&tokens.Name, &tokens.Description}) {
        replace_all(*text, "{name}", hero.Name);
        replace_all(*text, "{first}", hero.AssetId);
    }
    tokens.IconAssetPath = tokens.Id;
    tokens.Rarity = ResourceRarity(hero.HeroAttributes->Rarity);
    if (const auto* prices = definition.Prices.Get(hero.HeroAttributes->Rarity))
        tokens.ExchangeRates = ToRates(*prices);
    return tokens;
}

void ReadHero(GameDataBuilder& builder, const SourceValue& from) {
    auto hero = builder.Read<HeroDefinition>(from);
    hero.AssetId = hero.AvatarResourceId = hero.Name.substr(0, hero.Name.find(' '));
    hero.Id = AsGuid(hero.AssetId);
    if (!hero.Tags) hero.Tags.emplace();
    hero.Tags->insert(hero.Tags->end(),
                      {"Team_" + hero.Team, "Race_" + ToText(hero.Race), "Color_" + ToText(hero.BaseColor)});
    if (!hero.HeroAttributes) hero.HeroAttributes.emplace();
    auto tokens = ToTokens(builder.Tokens, hero);
    hero.HeroAttributes->TokenResourceId = tokens.Id;
    builder.Put("resources", std::move(tokens), from);
    builder.Put<Character>("characters", hero, from);
}

void CopyAbilitiesForHeroes(GameDataBuilder& builder) {
    for (auto& character : builder.GetMutable("characters")) {
        auto& hero = character.as_object();
        if (const auto* attributes = hero.if_contains("HeroAttributes"); !attributes || attributes->is_null()) continue;
        const auto replaceWithCopy = [&](json::value& id) {
            const auto& abilities = builder.Get("abilities");
            const auto shared = std::ranges::find(abilities, id, [](const auto& each) { return each.at("Id"); });
            if (shared == abilities.end()) return; // reported as a broken reference
            const auto origin = builder.GetOrigin("abilities", std::string(id.as_string()));
            auto copy = *shared;
            const auto key = std::string(hero.at("AssetId").as_string()) + "/" + copy.at("Name").as_string().c_str();
            copy.at("Id") = id = AsGuid(key).ToString();
            builder.PutJson("abilities", std::move(copy), origin);
        };
        replaceWithCopy(hero.at("LandingAbilityId"));
        for (const auto* list : {"ActiveAbilityIds", "PassiveAbilityIds"})
            for (auto& id : hero.at(list).as_array()) replaceWithCopy(id);
    }
}

void ReadEnemy(GameDataBuilder& builder, const SourceValue& from) {
    EnemyDefinition defaults;
    defaults.Race = CharacterRace::Orc;
    defaults.BaseStats = {.Spirit = 10, .Critical = 5, .Speed = 100};
    auto enemy = builder.Read(from, defaults);
    enemy.Id = AsGuid(enemy.Name);
    enemy.AssetId = enemy.Name;
    std::erase(enemy.AssetId, ' ');
    enemy.AvatarResourceId = enemy.AssetId;
    if (!enemy.NpcAttributes) enemy.NpcAttributes.emplace();
    auto& growth = enemy.NpcAttributes->StatsGrowth;
    growth.Health = enemy.BaseStats.Health * enemy.Growth / 100;
    growth.Attack = enemy.BaseStats.Attack * enemy.Growth / 100;
    if (enemy.Letter.size() != 1)
        builder.AddError(from, "one letter must stand for the enemy");
    else if (const auto& known = builder.Enemies.try_emplace(enemy.Letter.front(), enemy.Name).first->second;
             known != enemy.Name)
        builder.AddError(from, "the letter stands for " + known + " already");
    builder.Put<Character>("characters", enemy, from);
}

} // namespace Korvane::Sandbox::Authoring
