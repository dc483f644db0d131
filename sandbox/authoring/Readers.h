#pragma once
#include "sandbox/authoring/GameDataBuilder.h"

namespace Korvane::Sandbox::Authoring {

/// Reads all data files of a folder.
void ReadFolder(GameDataBuilder& builder, const std::filesystem::path& folder);

// Each reads one item of the corresponding data file.
void ReadResource(GameDataBuilder& builder, const SourceValue& from);
void ReadLootTable(GameDataBuilder& builder, const SourceValue& from);
void ReadAbility(GameDataBuilder& builder, const SourceValue& from);
void ReadTokens(GameDataBuilder& builder, const SourceValue& from);
void ReadHero(GameDataBuilder& builder, const SourceValue& from);
void ReadEnemy(GameDataBuilder& builder, const SourceValue& from);
void ReadDungeon(GameDataBuilder& builder, const SourceValue& from);
void ReadIsland(GameDataBuilder& builder, const SourceValue& from);
void ReadEvent(GameDataBuilder& builder, const SourceValue& from);
void ReadBattlePass(GameDataBuilder& builder, const SourceValue& from);
void ReadProduct(GameDataBuilder& builder, const SourceValue& from);
void ReadRival(GameDataBuilder& builder, const SourceValue& from);
void ReadConfig(GameDataBuilder& builder, const SourceValue& from);

/// Reads the content's story dialogs, which name map nodes.
void ReadStories(GameDataBuilder& builder);

/// Gives each hero its own copy of its abilities, with the id of a key like "Fenna/Solid Thwack": clients find a card's
/// hero by its ability id. Call it once, after all folders have been read.
void CopyAbilitiesForHeroes(GameDataBuilder& builder);

/// The keys of all required configuration documents.
std::vector<std::string_view> GetConfigKeys();

std::vector<ExchangeRate> ToRates(const Amounts& price);
std::vector<LootTableItem> ToItems(const std::vector<LootDefinition>& loot);

} // namespace Korvane::Sandbox::Authoring
