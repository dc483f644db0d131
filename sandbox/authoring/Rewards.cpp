#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

void ReadEvent(GameDataBuilder& builder, const SourceValue& from) {
    const auto event = builder.Read<EventDefinition>(from);
    if (event.End <= event.Start) builder.AddError(from, "an event must end after its start");
    builder.Put<Event>("events", event, from);

    EventInstance run;
    run.Id = AsGuid(event.Id);
    run.EventId = event.Id;
    run.Start = run.CreatedAt = event.Start;
    run.End = event.End;
    builder.Put("runs", std::move(run), from);
}

void ReadBattlePass(GameDataBuilder& builder, const SourceValue& from) {
    auto pass = builder.Read<BattlePass>(from);
    pass.Id = "battlepass";
    builder.Put("battlepass", std::move(pass), from);
}

void ReadProduct(GameDataBuilder& builder, const SourceValue& from) {
    auto product = builder.Read<StoreProduct>(from);
    product.Id = AsGuid(product.Name);
    builder.Put("products", std::move(product), from);
}

void ReadRival(GameDataBuilder& builder, const SourceValue& from) {
    if (const auto* name = from.Value->if_string())
        builder.Rivals.emplace_back(*name);
    else
        builder.AddError(from, "a name is expected here");
}

} // namespace Korvane::Sandbox::Authoring
