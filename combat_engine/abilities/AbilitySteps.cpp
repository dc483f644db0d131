#include "combat_engine/abilities/AbilitySteps.h"
#include <map>

namespace Korvane::Combat {
using namespace Model;

namespace {

/// What is often written has a short name. Its own inputs are called a and b.
constexpr struct {
    std::string_view Name, Steps;
} Shorthands[] = {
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
};

/// One chain of nodes. Constants stand at its beginning, each once, for a value can only be read once its node has run,
/// and what follows a condition may be left out.
class Chain {
public:
    explicit Chain(const std::vector<AbilityVariable>& variables) : _variables(variables) {}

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
        return id = Add(_constants, "ExternalVariable", {variableId});
    }

    /// What follows runs only when the condition that was added last holds.
    std::size_t BeginCondition() const {
        if (_steps.empty() || _steps.back().Controller != "Condition")
            throw FormatException("An if needs a Condition.");
        return _steps.size() - 1;
    }
    void EndCondition(std::size_t condition) { _conditionEnds[condition] = _steps.size(); }

    std::vector<AbilityNode> Link() {
        auto nodes = std::move(_constants);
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
    std::vector<AbilityNode> _constants, _steps;
    std::map<std::string, Guid> _constantIds, _variableIds;
    std::map<std::size_t, std::size_t> _conditionEnds;
    std::int64_t _count = 0;
};

class StepReader {
public:
    StepReader(std::string_view text, Chain& chain, std::map<std::string, Guid> results = {})
        : _text(text), _chain(chain), _results(std::move(results)) {}

    void ReadAll() {
        do ReadStep();
        while (Take(";"));
        if (!_text.empty()) Fail();
    }
    Guid ReadSum() {
        auto sum = ReadProduct();
        while (Take("+")) sum = Calculate(sum, "Add", ReadProduct());
        return sum;
    }

private:
    void ReadStep() {
        const auto step = _text;
        const auto name = TakeWord();
        if (name == "if") {
            ReadSum();
            const auto condition = _chain.BeginCondition();
            if (!Take(":")) Fail();
            do ReadStep();
            while (Take(","));
            _chain.EndCondition(condition);
        } else if (!name.empty() && Take("=")) {
            _results[std::string(name)] = ReadSum();
        } else {
            _text = step;
            ReadSum();
        }
    }

    Guid ReadProduct() {
        auto product = ReadValue();
        while (true) {
            if (Take("×"))
                product = Calculate(product, "Multiply", ReadValue());
            else if (Take("÷"))
                product = Calculate(product, "Divide", ReadValue());
            else
                return product;
        }
    }
    Guid Calculate(const Guid& a, const char* operation, const Guid& b) {
        return _chain.Add("ArithmeticOperation", {a, b, _chain.Constant(operation)});
    }

    Guid ReadValue() {
        if (Take("(")) {
            const auto value = ReadSum();
            if (!Take(")")) Fail();
            return value;
        }
        if (Take("@")) return _chain.Variable(TakeWord());
        const auto word = TakeWord();
        if (word.empty()) Fail();
        if (word == "_") return {};
        if (const auto result = _results.find(std::string(word)); result != _results.end()) return result->second;

        const bool isNode = Take("(");
        std::vector<Guid> inputs;
        if (isNode) {
            do inputs.push_back(ReadSum());
            while (Take(","));
            if (!Take(")")) Fail();
        }
        for (const auto& [name, steps] : Shorthands)
            if (name == word) {
                inputs.resize(2);
                return StepReader(steps, _chain, {{"a", inputs[0]}, {"b", inputs[1]}}).ReadSum();
            }
        return isNode ? _chain.Add(word, std::move(inputs)) : _chain.Constant(std::string(word));
    }

    bool Take(std::string_view sign) {
        SkipSpace();
        if (!_text.starts_with(sign)) return false;
        _text.remove_prefix(sign.size());
        return true;
    }
    std::string_view TakeWord() {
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
    Chain& _chain;
    std::map<std::string, Guid> _results;
};

} // namespace

std::vector<AbilityNode> ReadAbilitySteps(std::string_view steps, const std::vector<AbilityVariable>& variables) {
    Chain chain(variables);
    StepReader(steps, chain).ReadAll();
    return chain.Link();
}

} // namespace Korvane::Combat
