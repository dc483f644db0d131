#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

void ReadEvent(Draft& draft, const Written& from) {
    const auto event = draft.Read<EventForm>(from);
    draft.Put<Event>("events", event, from);

    EventInstance run;
    run.Id = AsGuid(event.Id);
    run.EventId = event.Id;
    run.Start = run.CreatedAt = event.Start;
    run.End = event.End;
    draft.Put("runs", std::move(run), from);
}

void ReadBattlePass(Draft& draft, const Written& from) {
    auto pass = draft.Read<BattlePass>(from);
    pass.Id = "battlepass";
    draft.Put("battlepass", std::move(pass), from);
}

void ReadProduct(Draft& draft, const Written& from) {
    auto product = draft.Read<StoreProduct>(from);
    product.Id = AsGuid(product.Name);
    draft.Put("products", std::move(product), from);
}

void ReadRival(Draft& draft, const Written& from) {
    if (const auto* name = from.Value->if_string())
        draft.Rivals.emplace_back(*name);
    else
        draft.AddFault(from, "a name is expected here");
}

} // namespace Korvane::Sandbox::Authoring
