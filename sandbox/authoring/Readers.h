#pragma once
#include "sandbox/authoring/Draft.h"

namespace Korvane::Sandbox::Authoring {

/// Reads what stands in the files of a name, each time one item.
struct Reader {
    std::string_view Name;
    void (*Read)(Draft& draft, const Written& from);
};

// Each may need what those before it have read.
std::span<const Reader> ResourceReaders();
std::span<const Reader> FighterReaders();
std::span<const Reader> MapReaders();
std::span<const Reader> RewardReaders();
std::span<const Reader> ConfigReaders();

/// Of all documents that there must be.
std::vector<std::string_view> GetConfigKeys();

std::vector<ExchangeRate> ToRates(const Amounts& price);
std::vector<ResourceQuantity> ToQuantities(const Amounts& amounts);
std::vector<LootTableItem> ToItems(const std::vector<LootForm>& loot);

/// An item that is written as clients read it.
template <class T> void ReadPlain(Draft& draft, const Written& from, const std::string& kind) {
    draft.Put(kind, draft.Read<T>(from), from);
}

} // namespace Korvane::Sandbox::Authoring
