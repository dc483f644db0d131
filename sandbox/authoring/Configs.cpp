#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

template <class T> static json::value ReadDocument(GameDataBuilder& builder, const SourceValue& from) {
    json::value document;
    WriteJson(builder.Read<T>(from), document);
    return document;
}

struct Document {
    std::string_view Key;
    json::value (*Read)(GameDataBuilder& builder, const SourceValue& from);
};
template <class T> static constexpr Document Of{T::ConfigKey, ReadDocument<T>};

static constexpr Document Documents[] = {
    Of<PlayerLevelingConfig>,   Of<PlayerResourceConfig>,   Of<PlayerTeamConfig>,
    Of<LevelingConfig>,         Of<StarRatingConfig>,       Of<AscensionConfig>,
    Of<UnlockingConfig>,        Of<StatsCalculationConfig>, Of<ShieldCalculationConfig>,
    Of<PowerCalculationConfig>, Of<ResetDailyLimitConfig>,  Of<PurchaseConfig>,
    Of<DailyGiftsConfig>,       Of<DailyQuestsConfig>,      Of<Combat::Hybrid::HybridCombatConfig>,
};

std::vector<std::string_view> GetConfigKeys() {
    std::vector<std::string_view> keys;
    for (const auto& document : Documents) keys.push_back(document.Key);
    return keys;
}

/// Each file is named after the key of the document that it holds.
void ReadConfig(GameDataBuilder& builder, const SourceValue& from) {
    ConfigItem item;
    item.Id = from.File->Path.stem().string();
    const auto document = std::ranges::find(Documents, item.Id, &Document::Key);
    if (document == std::end(Documents)) return builder.AddError(from, "no configuration has this name");
    item.Value = document->Read(builder, from);
    builder.Put("configs", std::move(item), from);
}

} // namespace Korvane::Sandbox::Authoring
