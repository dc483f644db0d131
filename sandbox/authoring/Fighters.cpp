#include "combat_engine/abilities/AbilitySteps.h"
#include "common/lists/Lists.h"
#include "sandbox/authoring/Readers.h"
#include <boost/algorithm/string/replace.hpp>

namespace Korvane::Sandbox::Authoring {

using boost::algorithm::replace_all;

// ---- abilities ----------------------------------------------------------------------------------------------------

static constexpr int AbilityLevels = 3;

static Ability ToAbility(const AbilityForm& form) {
    Ability ability;
    ability.Id = AsGuid(form.Name);
    ability.Name = form.Name;
    ability.Type = form.Type;
    ability.SubType = form.SubType;
    ability.MainAffectedStat = form.MainAffectedStat;
    const bool isHarm = form.SubType == AbilitySubType::Attack || form.SubType == AbilitySubType::Spell;
    ability.Behaviour = isHarm ? AbilityBehaviour::Debuff : AbilityBehaviour::Buff;
    for (const auto& [name, values] : form.Values) {
        auto& variable = ability.Variables.emplace_back(AsGuid(name), name);
        for (const auto& value : values)
            variable.Levels.emplace_back(int(variable.Levels.size()) + 1, AbilityNodeData(value));
    }
    return ability;
}

static std::string Describe(const AbilityForm& form, std::size_t level) {
    auto text = form.Text;
    for (const auto& [name, values] : form.Values) {
        if (values.empty()) continue;
        const auto value = values[std::min(level, values.size()) - 1];
        replace_all(text, "{" + name + "}", value.ToString());
        replace_all(text, "{" + name + "%}", Round(value * 100).ToString() + "%");
    }
    return text;
}

void ReadAbility(Draft& draft, const Written& from) {
    const auto form = draft.Read<AbilityForm>(from);
    auto ability = ToAbility(form);
    for (int level = 1; level <= AbilityLevels; ++level)
        ability.LevelDescriptions.push_back(Describe(form, std::size_t(level)));
    ability.Description = ability.LevelDescriptions.front();
    try {
        ability.Nodes = Combat::ReadAbilitySteps(JoinToString(form.Steps, "; "), ability.Variables);
    } catch (const FormatException& failure) {
        draft.AddFault(from, failure.what());
    }
    ability.ShouldBreakStealth =
        std::ranges::any_of(ability.Nodes, [](const auto& node) { return node.Controller.starts_with("Damage"); });
    draft.Put("abilities", std::move(ability), from);
}

// ---- heroes and enemies -------------------------------------------------------------------------------------------

void ReadTokens(Draft& draft, const Written& from) { draft.Tokens = draft.Read<TokenForm>(from); }

static Resource ToTokens(const TokenForm& form, const HeroForm& hero, const std::string& firstName) {
    Resource tokens;
    tokens.Id = "token_" + firstName;
    std::ranges::transform(tokens.Id, tokens.Id.begin(), [](unsigned char letter) { return std::tolower(letter); });
    tokens.Name = form.Name;
    tokens.Description = form.Description;
    for (auto* text : {&tokens.Name, &tokens.Description}) {
        replace_all(*text, "{name}", hero.Name);
        replace_all(*text, "{first}", firstName);
    }
    tokens.IconAssetPath = tokens.Id;
    tokens.Rarity = ResourceRarity(hero.Rarity);
    if (const auto* prices = form.Prices.Get(hero.Rarity)) tokens.ExchangeRates = ToRates(*prices);
    return tokens;
}

void ReadHero(Draft& draft, const Written& from) {
    const auto form = draft.Read<HeroForm>(from);
    const auto firstName = form.Name.substr(0, form.Name.find(' '));
    const auto tokens = ToTokens(draft.Tokens, form, firstName);
    Character hero;
    hero.Id = AsGuid(firstName);
    hero.AssetId = hero.AvatarResourceId = firstName;
    hero.Name = form.Name;
    hero.Description = form.Description;
    hero.BaseStats = form.Stats;
    hero.BaseColor = form.Color;
    hero.Race = form.Race;
    hero.LandingAbilityId = AsGuid(form.Landing);
    for (const auto& card : form.Cards) hero.ActiveAbilityIds.push_back(AsGuid(card));
    hero.ActiveAbilityIds.push_back(AsGuid(form.Special));
    hero.Tags = {"Team_" + form.Team, "Race_" + ToText(form.Race), "Color_" + ToText(form.Color)};
    hero.HeroAttributes = {form.Rarity, form.Role, tokens.Id};
    draft.Put("resources", tokens, from);
    draft.Put("characters", std::move(hero), from);
}

void ReadEnemy(Draft& draft, const Written& from) {
    const auto form = draft.Read<EnemyForm>(from);
    Character enemy;
    enemy.Id = AsGuid(form.Name);
    enemy.AssetId = form.Name;
    std::erase(enemy.AssetId, ' ');
    enemy.AvatarResourceId = enemy.AssetId;
    enemy.Name = form.Name;
    enemy.Description = form.Description;
    enemy.BaseStats = form.Stats;
    enemy.BaseColor = form.Color;
    enemy.Race = form.Race;
    for (const auto& ability : form.Abilities) enemy.ActiveAbilityIds.push_back(AsGuid(ability));
    auto& growth = enemy.NpcAttributes.emplace(form.Type).StatsGrowth;
    growth.Health = form.Stats.Health * form.Growth / 100;
    growth.Attack = form.Stats.Attack * form.Growth / 100;
    if (form.Letter.size() == 1)
        draft.Enemies[form.Letter.front()] = form.Name;
    else
        draft.AddFault(from, "one letter must stand for the enemy");
    draft.Put("characters", std::move(enemy), from);
}

} // namespace Korvane::Sandbox::Authoring
