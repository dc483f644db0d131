#pragma once
#include "sandbox/authoring/Draft.h"

namespace Korvane::Sandbox::Authoring {

/// Reads all data files of a folder.
void ReadFolder(Draft& draft, const std::filesystem::path& folder);

// Each reads one item of the files that have its name.
void ReadResource(Draft& draft, const Written& from);
void ReadLootTable(Draft& draft, const Written& from);
void ReadAbility(Draft& draft, const Written& from);
void ReadTokens(Draft& draft, const Written& from);
void ReadHero(Draft& draft, const Written& from);
void ReadEnemy(Draft& draft, const Written& from);
void ReadDungeon(Draft& draft, const Written& from);
void ReadIsland(Draft& draft, const Written& from);
void ReadEvent(Draft& draft, const Written& from);
void ReadBattlePass(Draft& draft, const Written& from);
void ReadProduct(Draft& draft, const Written& from);
void ReadRival(Draft& draft, const Written& from);
void ReadConfig(Draft& draft, const Written& from);

/// Of all configuration documents that there must be.
std::vector<std::string_view> GetConfigKeys();

std::vector<ExchangeRate> ToRates(const Amounts& price);
std::vector<LootTableItem> ToItems(const std::vector<LootForm>& loot);

} // namespace Korvane::Sandbox::Authoring
