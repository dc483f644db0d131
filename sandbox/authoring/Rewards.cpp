#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

static void ReadEvent(Draft& draft, const Written& from) {
    const auto form = draft.Read<EventForm>(from);
    draft.Put<Event>("events", form, from);

    EventInstance run;
    run.Id = AsGuid(form.Id);
    run.EventId = form.Id;
    run.Start = form.Start;
    run.End = form.End;
    run.CreatedAt = form.Start;
    auto& runs = draft.Own.FirstRuns;
    std::erase_if(runs, [&](const auto& known) { return known.Id == run.Id; });
    runs.push_back(run);
}

static void ReadBattlePass(Draft& draft, const Written& from) {
    const auto form = draft.Read<BattlePassForm>(from);
    auto& pass = draft.Own.BattlePass;
    pass.Name = form.Name;
    pass.Rewards.clear();
    const auto toReward = [](const Amounts& amounts) {
        const auto quantities = ToQuantities(amounts);
        return quantities.empty() ? std::nullopt : std::optional(quantities.front());
    };
    for (const auto& tier : form.Rewards)
        pass.Rewards.push_back({tier.ScoreRequired, toReward(tier.Free), toReward(tier.Premium)});
}

static void ReadProduct(Draft& draft, const Written& from) {
    const auto form = draft.Read<ProductForm>(from);
    StoreProduct product;
    product.Id = AsGuid(form.Name);
    product.Name = form.Name;
    product.Category = form.Category;
    product.Icon = form.Icon;
    product.UsdCents = form.UsdCents;
    product.PurchaseCap = form.PurchaseCap;
    product.Items = ToQuantities(form.Items);
    auto& products = draft.Own.Products;
    std::erase_if(products, [&](const auto& known) { return known.Id == product.Id; });
    products.push_back(product);
}

static void ReadRival(Draft& draft, const Written& from) {
    if (const auto* name = from.Value->if_string())
        draft.Own.RivalNames.emplace_back(*name);
    else
        draft.AddFault(from, "a name is expected here");
}

std::span<const Reader> RewardReaders() {
    static constexpr Reader readers[] = {
        {"events", ReadEvent},
        {"gachas", [](auto& draft, auto& from) { ReadPlain<Gacha>(draft, from, "gachas"); }},
        {"merchants", [](auto& draft, auto& from) { ReadPlain<Merchant>(draft, from, "merchants"); }},
        {"battlepass", ReadBattlePass},
        {"products", ReadProduct},
        {"rivals", ReadRival},
    };
    return readers;
}

} // namespace Korvane::Sandbox::Authoring
