#include "sandbox/authoring/Readers.h"
#include "common/data/Files.h"

namespace Korvane::Sandbox::Authoring {

/// An item that is written as clients read it.
template <class T> static void ReadPlain(Draft& draft, const Written& from) {
    draft.Put(from.File->Name, draft.Read<T>(from), from);
}

/// The names of the data files. Each may need what those before it have read.
static constexpr struct {
    std::string_view Name;
    void (*Read)(Draft& draft, const Written& from);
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

static std::vector<std::shared_ptr<const DataFile>> ReadFiles(Draft& draft, const std::filesystem::path& folder) {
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
            draft.AddFault(failure.what());
        }
    return files;
}

void ReadFolder(Draft& draft, const std::filesystem::path& folder) {
    const auto files = ReadFiles(draft, folder);
    std::vector<std::string_view> names;
    for (const auto& [name, read] : Readers) {
        names.push_back(name);
        for (const auto& file : files) {
            if (file->Name != name) continue;
            const Written whole{file, "", &file->Content};
            const auto* list = file->Content.if_array();
            if (!list) read(draft, whole);
            for (std::size_t i = 0; list && i < list->size(); ++i) read(draft, whole[i]);
        }
    }
    for (const auto& file : files)
        if (!std::ranges::count(names, file->Name))
            draft.AddFault({file, "", nullptr}, "no data has the name " + file->Name + DidYouMean(file->Name, names));
}

} // namespace Korvane::Sandbox::Authoring
