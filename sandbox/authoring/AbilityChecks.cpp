#include "combat_engine/abilities/nodes/NodeKind.h"
#include "sandbox/authoring/Checks.h"
#include <regex>

namespace Korvane::Sandbox::Authoring {
using namespace Combat;

static constexpr std::size_t MaxNodes = AbilityGraph::MaxRecursiveCalls - 1;

static const AbilityNode* FindNode(const Ability& ability, const Guid& id) {
    const auto node = std::ranges::find(ability.Nodes, id, &AbilityNode::Id);
    return node == ability.Nodes.end() ? nullptr : &*node;
}

/// A node's possible values: its constant, or a variable's value at each level.
static std::vector<std::string> GetTexts(const Ability& ability, const AbilityNode& node) {
    if (node.AssignedValue) return {node.AssignedValue->Value.value_or("")};
    std::vector<std::string> texts;
    if (node.Controller == "ExternalVariable")
        for (const auto& variable : ability.Variables)
            if (const auto* id = FindNode(ability, node.InputNodes.at(0));
                id && GetTexts(ability, *id) == std::vector{variable.Id.ToString()})
                for (const auto& level : variable.Levels) texts.push_back(level.Data.Value.value_or(""));
    return texts;
}

/// The error message for an input's source node; empty if it is valid.
static std::string FindInputError(const Ability& ability, const InputDescriptor& input, const AbilityNode* source) {
    if (!source) return input.Accepts(nullptr) ? "" : "is missing";
    for (const auto& text : GetTexts(ability, *source)) {
        const GraphConstant constant(text);
        const ExecutionResult result{&constant};
        if (input.Accepts(&result)) continue;
        std::vector<std::string_view> choices;
        for (const auto& choice : input.Choices) choices.push_back(choice.name);
        return "can't be \"" + text + "\"" + DidYouMean(text, choices);
    }
    const auto* kind = FindNodeKind(source->Controller);
    const auto sample = kind ? kind->GetSampleResult() : std::nullopt;
    return !sample || input.Accepts(&*sample) ? "" : "can't be what " + source->Controller + " gives";
}

/// Reports an error at the first step that has the word. A shorthand may hide it; then the whole ability is wrong.
static void AddStepError(const ItemValidator& ability, const std::string& word, const std::string& what) {
    auto where = ability.Builder.GetOrigin(ability.Kind, ability.Id);
    const auto steps = where["Steps"];
    const std::regex pattern("\\b" + word + "\\b");
    for (std::size_t i = 0; i < steps.Value->as_array().size(); ++i)
        if (std::regex_search(json::serialize(*steps[i].Value), pattern))
            return ability.Builder.AddError(steps[i], what);
    ability.Builder.AddError(where, what);
}

static void CheckStatusEffect(const ItemValidator& validator, const AbilityNode& id) {
    const auto& content = validator.Builder.Content;
    const auto name = id.AssignedValue ? id.AssignedValue->Value.value_or("") : "";
    if (content.empty() || name.empty() || name == "None") return;
    const auto icon = "resources/Combat/Effects/" + name + ".json";
    if (!exists(content / icon)) AddStepError(validator, name, "\"" + name + "\" needs the file content/" + icon);
}

static void CheckNode(const ItemValidator& validator, const Ability& ability, const AbilityNode& node) {
    const auto* kind = FindNodeKind(node.Controller);
    if (!kind) {
        std::vector<std::string_view> names;
        for (const auto kinds : AllNodes())
            for (const auto& known : kinds) names.push_back(known.Name);
        return AddStepError(validator, node.Controller,
                            "there is no step \"" + node.Controller + "\"" + DidYouMean(node.Controller, names));
    }
    const auto inputs = kind->GetInputs();
    validator.Require(node.InputNodes.size() <= inputs.size(),
                      node.Controller + " has only " + std::to_string(inputs.size()) + " inputs");
    for (std::size_t i = 0; i < inputs.size(); ++i) {
        const auto* source = i < node.InputNodes.size() ? FindNode(ability, node.InputNodes[i]) : nullptr;
        if (const auto error = FindInputError(ability, inputs[i], source); !error.empty())
            AddStepError(validator, source && source->AssignedValue ? GetTexts(ability, *source)[0] : node.Controller,
                         "the " + std::string(inputs[i].Name) + " of " + node.Controller + " " + error);
        if (inputs[i].Name == "StatusEffectAssetsId" && source) CheckStatusEffect(validator, *source);
    }
}

void CheckAbilities(const GameData& data, GameDataBuilder& builder) {
    for (const auto& ability : data.Abilities.GetAll()) {
        const ItemValidator validator{builder, "abilities", ability->Id.ToString()};
        validator.Require(!ability->Name.empty() && !ability->Description.empty(),
                          "an ability needs a name and a text");
        validator.Require(!ability->Description.contains('{'), "the text names a value that the ability doesn't have");
        validator.Require(ability->Nodes.size() <= MaxNodes,
                          "an ability can't have more than " + std::to_string(MaxNodes) + " nodes");
        for (const auto& node : ability->Nodes) {
            CheckNode(validator, *ability, node);
            const auto is = [&](const char* text) { return node.AssignedValue && node.AssignedValue->Value == text; };
            validator.Require(!is("SelectedAlly"), "players can't select an ally");
            const auto uses = [&](const AbilityNode& other) {
                return std::ranges::count(other.InputNodes, node.Id) > 0;
            };
            if (node.AssignedValue && std::ranges::none_of(ability->Nodes, uses)) { // such as a misspelt "taunt"
                const auto text = node.AssignedValue->Value.value_or("");
                AddStepError(validator, text, "\"" + text + "\" does nothing");
            }
            validator.Require(ability->Type != AbilityType::Landing || !is("SelectedEnemy"),
                              "nobody is selected when a wave begins");
        }
    }
}

} // namespace Korvane::Sandbox::Authoring
