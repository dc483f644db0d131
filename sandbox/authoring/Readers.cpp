#include "sandbox/authoring/Readers.h"
#include "common/data/Files.h"

namespace Korvane::Sandbox::Authoring {

/// Reads an item that is authored in the client's format.
template <class T> static void ReadPlain(GameDataBuilder& builder, const SourceValue& from) {
    builder.Put(from.File->Name, builder.Read<T>(from), from);
}

/// Readers by data file name, in dependency order.
static constexpr struct {
    std::string_view Name;
    void (*Read)(GameDataBuilder& builder, const SourceValue& from);
} Readers[] = {
    {"resources", ReadResource},
    {"loottables", ReadLootTable},
    {"abilities", ReadAbility},
    {"tokens", ReadTokens},
    {"heroes", ReadHero},
    {"enemies", ReadEnemy},
    {"requirements", ReadPlain<EntryRequirements>},
    {"dungeons", ReadDungeon},
    {"islands", ReadIsland},
    {"node", ReadPlain<MapNode>},
    {"events", ReadEvent},
    {"gachas", ReadPlain<Gacha>},
    {"merchants", ReadPlain<Merchant>},
    {"products", ReadProduct},
    {"battlepass", ReadBattlePass},
    {"rivals", ReadRival},
    {"configs", ReadConfig},
};

static std::vector<std::shared_ptr<const DataFile>> ReadFiles(GameDataBuilder& builder,
                                                              const std::filesystem::path& folder) {
    if (!std::filesystem::is_directory(folder)) throw FileException("There is no folder " + folder.string() + ".");
    std::vector<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json") paths.push_back(entry.path());
    std::ranges::sort(paths);
    std::vector<std::shared_ptr<const DataFile>> files;
    for (const auto& path : paths) try {
            auto text = ReadFile(path).value_or("");
            auto content = ParseJson(path.string(), text);
            const auto name = path.lexically_relative(folder).begin()->stem().string();
            files.push_back(std::make_shared<DataFile>(folder, path, name, std::move(text), std::move(content)));
        } catch (const FormatException& failure) {
            builder.AddError(failure.what());
        }
    builder.ThrowErrors(); // else whatever names an item of an unreadable file would be wrong, too
    return files;
}

void ReadFolder(GameDataBuilder& builder, const std::filesystem::path& folder) {
    const auto files = ReadFiles(builder, folder);
    std::vector<std::string_view> names;
    for (const auto& [name, read] : Readers) {
        names.push_back(name);
        for (const auto& file : files) {
            if (file->Name != name) continue;
            const SourceValue whole{file, "", &file->Content};
            const auto* list = file->Content.if_array();
            if (!list) read(builder, whole);
            for (std::size_t i = 0; list && i < list->size(); ++i) read(builder, whole[i]);
        }
    }
    for (const auto& file : files)
        if (!std::ranges::count(names, file->Name))
            builder.AddError({file, "", nullptr}, "no data has the name " + file->Name + DidYouMean(file->Name, names));
}

} // namespace Korvane::Sandbox::Authoring
