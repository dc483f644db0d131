#pragma once
#include "sandbox/authoring/GameDataBuilder.h"

namespace Korvane::Sandbox::Authoring {

// Validation of the game data. Anything that would break a client is added to the builder's errors.

void CheckReferences(GameDataBuilder& builder);
/// Needs the content.
void CheckFiles(GameDataBuilder& builder);
void CheckAbilities(const GameData& data, GameDataBuilder& builder);
void CheckCharacters(const GameData& data, GameDataBuilder& builder);
void CheckMap(const GameData& data, GameDataBuilder& builder);
void CheckRewards(const GameData& data, GameDataBuilder& builder);
void CheckConfigs(const GameData& data, GameDataBuilder& builder);

/// Where an item's source has the id, or the name that stands for it, and the text there.
std::pair<SourceValue, std::string> FindReference(const GameDataBuilder& builder, const std::string& kind,
                                                  const std::string& itemId, std::string_view id);

/// Reports failed requirements at the source location of one item.
struct ItemValidator {
    GameDataBuilder& Builder;
    std::string Kind, Id;
    std::string Part; // of the item, as in "/Levels/3"

    /// For an element of the part.
    ItemValidator operator[](std::size_t element) const {
        return {Builder, Kind, Id, Part + "/" + std::to_string(element)};
    }
    void Require(bool holds, const std::string& what) const {
        if (holds) return;
        auto where = Builder.GetOrigin(Kind, Id);
        where.Pointer += Part;
        Builder.AddError(where, what);
    }
};

} // namespace Korvane::Sandbox::Authoring
