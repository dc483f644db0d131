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

static std::shared_ptr<const DataFile> ReadDataFile(const std::filesystem::path& folder,
                                                    const std::filesystem::path& path) {
    auto text = ReadFile(path).value_or("");
    auto content = ParseJson(path.string(), text);
    const auto name = path.lexically_relative(folder).begin()->stem().string();
    return std::make_shared<DataFile>(folder, path, name, std::move(text), std::move(content));
}

static std::vector<std::shared_ptr<const DataFile>> ReadFiles(GameDataBuilder& builder,
                                                              const std::filesystem::path& folder) {
    if (!std::filesystem::is_directory(folder)) throw FileException("There is no folder " + folder.string() + ".");
    std::vector<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json") paths.push_back(entry.path());
    std::ranges::sort(paths);
    std::vector<std::shared_ptr<const DataFile>> files;
    for (const auto& path : paths) try {
            files.push_back(ReadDataFile(folder, path));
        } catch (const FormatException& failure) {
            builder.AddError(failure.what());
        }
    if (files.size() < paths.size()) builder.ThrowErrors(); // else each mention of what is missing now is an error, too
    return files;
}

/// Amounts, levels and prices can't be negative. What an ability does can.
static void CheckSigns(GameDataBuilder& builder, const std::shared_ptr<const DataFile>& file, const json::value& in,
                       const JsonLocation& location) {
    if (const auto* list = in.if_array())
        for (std::size_t i = 0; i < list->size(); ++i) CheckSigns(builder, file, (*list)[i], location[i]);
    else if (const auto* object = in.if_object())
        for (const auto& member : *object) CheckSigns(builder, file, member.value(), location[member.key()]);
    else if (in.is_number() && in.to_number<double>() < 0)
        builder.AddError({file, location.ToString(), &in}, "this can't be negative");
}

void ReadFolder(GameDataBuilder& builder, const std::filesystem::path& folder) {
    const auto files = ReadFiles(builder, folder);
    for (const auto& file : files)
        if (file->Name != "abilities") CheckSigns(builder, file, file->Content, JsonLocation());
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

void ReadStories(GameDataBuilder& builder) {
    const auto file = ReadDataFile(builder.Content, builder.Content / "resources/StoryDialog/StoryDialogs.json");
    builder.PutJson("stories", {{"Id", file->Name}, {"File", file->Content}}, {file, "", &file->Content});
}

} // namespace Korvane::Sandbox::Authoring
