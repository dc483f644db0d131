#pragma once
#include "sandbox/authoring/GameDataBuilder.h"

namespace Korvane::Sandbox::Authoring {

// Validation of the game data. Anything that would break a client is added to the builder's errors.

void CheckReferences(GameDataBuilder& builder);
void CheckFiles(GameDataBuilder& builder, const std::filesystem::path& content);
void CheckAbilities(const GameData& data, GameDataBuilder& builder);
void CheckCharacters(const GameData& data, GameDataBuilder& builder);
void CheckMap(const GameData& data, GameDataBuilder& builder);
void CheckRewards(const GameData& data, GameDataBuilder& builder);
void CheckConfigs(const GameData& data, GameDataBuilder& builder);

/// Reports failed requirements at the source location of one item.
struct ItemValidator {
    GameDataBuilder& Builder;
    std::string Kind, Id;

    void Require(bool holds, const std::string& what) const {
        if (!holds) Builder.AddError(Builder.GetOrigin(Kind, Id), what);
    }
};

} // namespace Korvane::Sandbox::Authoring
