#pragma once
#include "common/conversions/ConvertTo.h"
#include "model/heroes/Character.h"
#include <boost/json/fwd.hpp>

namespace Common {
struct JsonLocation;
template <class T> struct JsonCodec;
} // namespace Common

namespace Korvane::Model {

enum class AbilityBehaviour { Debuff, Buff };
DESCRIBE_ENUM(AbilityBehaviour, Debuff, Buff)
enum class AbilityType { Active, Passive, Landing, Special };
DESCRIBE_ENUM(AbilityType, Active, Passive, Landing, Special)
enum class AbilitySubType { Attack, Heal, Spell, Defensive };
DESCRIBE_ENUM(AbilitySubType, Attack, Heal, Spell, Defensive)

/// A constant of an ability graph. Game data gives a number, boolean or string; it is stored as a string.
struct AbilityNodeData {
    std::optional<std::string> Value;

    AbilityNodeData() = default;
    explicit AbilityNodeData(const auto& value) : Value(ToText(value)) {}

    /// The value as a T, or a default T when there is none. Throws an InvalidCastException when it does not convert.
    template <class T> T GetValue() const { return Value ? ConvertTo<T>(*Value) : T{}; }
    /// The same, but empty when it does not convert.
    template <class T> std::optional<T> TryGetValue() const { return Value ? TryConvertTo<T>(*Value) : T{}; }
};

/// One step of an ability graph.
struct AbilityNode {
    Guid Id;
    std::vector<Guid> OutputNodes; // a condition continues with the first if true, else with the last
    std::vector<Guid> InputNodes;  // input k is the result of node InputNodes[k]
    std::optional<AbilityNodeData> AssignedValue;
    std::string Controller; // names the kind of the node
};
BOOST_DESCRIBE_STRUCT(AbilityNode, (), (Id, OutputNodes, InputNodes, AssignedValue, Controller))

struct AbilityVariableLevel {
    int Level = 0;
    AbilityNodeData Data;
};
BOOST_DESCRIBE_STRUCT(AbilityVariableLevel, (), (Level, Data))

/// A named value by ability level: that of the greatest `Level` that is not above the ability's.
struct AbilityVariable {
    Guid Id;
    std::string Name;
    std::vector<AbilityVariableLevel> Levels;
};
BOOST_DESCRIBE_STRUCT(AbilityVariable, (), (Id, Name, Levels))

/// An ability's definition in the game data, shared by all its owners. Battles never modify it.
struct Ability : RepositoryItemBase<Guid> {
    std::string Name, Description;
    int InitialCooldown = 0, Cooldown = 0;
    bool ShouldBreakStealth = false;
    AbilityBehaviour Behaviour{};
    AbilityType Type{};
    AbilitySubType SubType{};
    Stat MainAffectedStat{};
    CharacterColor MainAffectedColor{};
    std::vector<AbilityNode> Nodes; // their order decides where the graph starts
    std::vector<AbilityVariable> Variables;
    std::vector<std::string> LevelDescriptions;
};
BOOST_DESCRIBE_STRUCT(Ability, (RepositoryItemBase<Guid>),
                      (Name, Description, InitialCooldown, Cooldown, ShouldBreakStealth, Behaviour, Type, SubType,
                       MainAffectedStat, MainAffectedColor, Nodes, Variables, LevelDescriptions))

inline bool IsBuff(const Ability& ability) { return ability.Behaviour == AbilityBehaviour::Buff; }
inline bool IsDebuff(const Ability& ability) { return ability.Behaviour == AbilityBehaviour::Debuff; }
inline bool IsHealthAbility(const Ability& ability) { return ability.MainAffectedStat == Stat::Health; }

} // namespace Korvane::Model

template <> struct Common::JsonCodec<Korvane::Model::AbilityNodeData> {
    static void Read(const boost::json::value& from, Korvane::Model::AbilityNodeData& to, const JsonLocation& location);
    static bool Write(const Korvane::Model::AbilityNodeData& from, boost::json::value& to);
};
