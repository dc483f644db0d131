#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

void ReadEvent(Draft& draft, const Written& from) {
    const auto form = draft.Read<EventForm>(from);
    draft.Put<Event>("events", form, from);

    EventInstance run;
    run.Id = AsGuid(form.Id);
    run.EventId = form.Id;
    run.Start = form.Start;
    run.End = form.End;
    run.CreatedAt = form.Start;
    draft.Put("runs", std::move(run), from);
}

void ReadBattlePass(Draft& draft, const Written& from) {
    const auto form = draft.Read<BattlePassForm>(from);
    BattlePass pass;
    pass.Id = "battlepass";
    pass.Name = form.Name;
    const auto toReward = [](const Amounts& amounts) {
        const auto quantities = ToQuantities(amounts);
        return quantities.empty() ? std::nullopt : std::optional(quantities.front());
    };
    for (const auto& tier : form.Rewards)
        pass.Rewards.push_back({tier.ScoreRequired, toReward(tier.Free), toReward(tier.Premium)});
    draft.Put("battlepass", std::move(pass), from);
}

void ReadProduct(Draft& draft, const Written& from) {
    const auto form = draft.Read<ProductForm>(from);
    StoreProduct product;
    product.Id = AsGuid(form.Name);
    product.Name = form.Name;
    product.Category = form.Category;
    product.Icon = form.Icon;
    product.UsdCents = form.UsdCents;
    product.PurchaseCap = form.PurchaseCap;
    product.Items = ToQuantities(form.Items);
    draft.Put("products", std::move(product), from);
}

void ReadRival(Draft& draft, const Written& from) {
    if (const auto* name = from.Value->if_string())
        draft.Rivals.emplace_back(*name);
    else
        draft.AddFault(from, "a name is expected here");
}

} // namespace Korvane::Sandbox::Authoring
