#include "combat_engine/abilities/AbilitySteps.h"
#include <map>

namespace Korvane::Combat {
using namespace Model;

namespace {

/// Macros for common expressions and steps. Their parameters are named a and b.
constexpr struct {
    std::string_view Name, Steps;
} Macros[] = {
    {"atk", "CombatantStat(Self, Attack, Absolute)"},
    {"spi", "CombatantStat(Self, Spirit, Absolute)"},
    {"hp", "CombatantStat(a, Health, Initial)"},
    {"atk0", "CombatantStat(a, Attack, Initial)"},
    {"spi0", "CombatantStat(a, Spirit, Initial)"},
    {"friends", "TargetsFilter(AllAllies, Alive)"},
    {"foes", "TargetsFilter(AllEnemies, Alive)"},
    {"hit", "Damage(a, b, Default, 0)"},
    {"shield", "ModifyStat(a, b, Shield, Relative, false)"},
    {"taunt", "ModifyTargetConstraintOverTime(Self, MustBeTargeted, 1, Taunt, Buff)"},
    {"stun", "ModifyExhaustionOverTime(a, Stunned, 1, Stun, Debuff)"},
    // What every enemy can do. The last one standing hits 20% harder each time.
    {"plainAttack", "hit(SelectedEnemy, atk); if Condition(CountTargets(friends), 1, Equal, All): "
                    "ModifyAttackOverTime(Self, atk + atk0(Self) × -0.8, 3, AttackUp, Buff)"},
};

/// Builds a linear list of nodes. Constants come first and then variables, each once, because a value can only be read
/// after its node has run, and nodes after a condition may be skipped.
class NodeListBuilder {
public:
    explicit NodeListBuilder(const std::vector<AbilityVariable>& variables) : _variables(variables) {}

    Guid Add(std::string_view kind, std::vector<Guid> inputs) { return Add(_steps, kind, std::move(inputs)); }
    Guid Constant(const std::string& text) {
        auto& id = _constantIds[text];
        if (id.IsEmpty()) {
            id = Add(_constants, "AssignedVariable", {});
            _constants.back().AssignedValue = AbilityNodeData(text);
        }
        return id;
    }
    Guid Variable(std::string_view name) {
        auto& id = _variableIds[std::string(name)];
        if (!id.IsEmpty()) return id;
        const auto variable = std::ranges::find(_variables, name, &AbilityVariable::Name);
        if (variable == _variables.end()) throw FormatException("There is no variable @" + std::string(name) + ".");
        const auto variableId = Constant(variable->Id.ToString());
        return id = Add(_variableNodes, "ExternalVariable", {variableId});
    }

    /// Nodes added from here on run only if the last added condition is true.
    std::size_t BeginCondition() const {
        if (_steps.empty() || _steps.back().Controller != "Condition")
            throw FormatException("An if needs a Condition.");
        return _steps.size() - 1;
    }
    void EndCondition(std::size_t condition) { _conditionEnds[condition] = _steps.size(); }

    std::vector<AbilityNode> Link() {
        auto nodes = std::move(_constants);
        std::ranges::move(_variableNodes, std::back_inserter(nodes));
        const auto first = nodes.size();
        std::ranges::move(_steps, std::back_inserter(nodes));
        for (std::size_t i = 0; i + 1 < nodes.size(); ++i) nodes[i].OutputNodes = {nodes[i + 1].Id};
        for (const auto& [condition, end] : _conditionEnds)
            nodes[first + condition].OutputNodes.push_back(first + end < nodes.size() ? nodes[first + end].Id : Guid());
        return nodes;
    }

private:
    Guid Add(std::vector<AbilityNode>& nodes, std::string_view kind, std::vector<Guid> inputs) {
        const auto id = AsGuid(++_count);
        nodes.push_back({.Id = id, .InputNodes = std::move(inputs), .Controller = std::string(kind)});
        return id;
    }

    const std::vector<AbilityVariable>& _variables;
    std::vector<AbilityNode> _constants, _variableNodes, _steps;
    std::map<std::string, Guid> _constantIds, _variableIds;
    std::map<std::size_t, std::size_t> _conditionEnds;
    std::int64_t _count = 0;
};

class StepParser {
public:
    StepParser(std::string_view text, NodeListBuilder& builder, std::map<std::string, Guid> results = {})
        : _text(text), _builder(builder), _results(std::move(results)) {}

    /// Returns the result of the last step.
    Guid ReadAll() {
        Guid result;
        do result = ReadStep();
        while (Accept(";"));
        if (!_text.empty()) Fail();
        return result;
    }

private:
    Guid ReadSum() {
        auto sum = ReadProduct();
        while (Accept("+")) sum = Calculate(sum, "Add", ReadProduct());
        return sum;
    }

    Guid ReadStep() {
        const auto step = _text;
        const auto name = ReadWord();
        if (name == "if") {
            ReadSum();
            const auto condition = _builder.BeginCondition();
            if (!Accept(":")) Fail();
            do ReadStep();
            while (Accept(","));
            _builder.EndCondition(condition);
            return {};
        }
        if (!name.empty() && Accept("=")) return _results[std::string(name)] = ReadSum();
        _text = step;
        return ReadSum();
    }

    Guid ReadProduct() {
        auto product = ReadValue();
        while (true) {
            if (Accept("×"))
                product = Calculate(product, "Multiply", ReadValue());
            else if (Accept("÷"))
                product = Calculate(product, "Divide", ReadValue());
            else
                return product;
        }
    }
    Guid Calculate(const Guid& a, const char* operation, const Guid& b) {
        return _builder.Add("ArithmeticOperation", {a, b, _builder.Constant(operation)});
    }

    Guid ReadValue() {
        if (Accept("(")) {
            const auto value = ReadSum();
            if (!Accept(")")) Fail();
            return value;
        }
        if (Accept("@")) return _builder.Variable(ReadWord());
        const auto word = ReadWord();
        if (word.empty()) Fail();
        if (word == "_") return {};
        if (const auto result = _results.find(std::string(word)); result != _results.end()) return result->second;

        const bool isNode = Accept("(");
        std::vector<Guid> inputs;
        if (isNode) {
            do inputs.push_back(ReadSum());
            while (Accept(","));
            if (!Accept(")")) Fail();
        }
        for (const auto& [name, steps] : Macros)
            if (name == word) {
                inputs.resize(2);
                return StepParser(steps, _builder, {{"a", inputs[0]}, {"b", inputs[1]}}).ReadAll();
            }
        return isNode ? _builder.Add(word, std::move(inputs)) : _builder.Constant(std::string(word));
    }

    bool Accept(std::string_view token) {
        SkipSpace();
        if (!_text.starts_with(token)) return false;
        _text.remove_prefix(token.size());
        return true;
    }
    std::string_view ReadWord() {
        SkipSpace();
        const auto isLetter = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '.' || c == '-'; };
        const auto end = std::ranges::find_if_not(_text, isLetter);
        const std::string_view word(_text.begin(), end);
        _text.remove_prefix(word.size());
        return word;
    }
    void SkipSpace() { _text.remove_prefix(std::min(_text.find_first_not_of(" \n"), _text.size())); }
    [[noreturn]] void Fail() const {
        throw FormatException("Can't read an ability from \"" + std::string(_text) + "\" on.");
    }

    std::string_view _text;
    NodeListBuilder& _builder;
    std::map<std::string, Guid> _results;
};

} // namespace

std::vector<AbilityNode> ReadAbilitySteps(std::string_view steps, const std::vector<AbilityVariable>& variables) {
    NodeListBuilder builder(variables);
    StepParser(steps, builder).ReadAll();
    return builder.Link();
}

} // namespace Korvane::Combat
