#pragma once
#include "sandbox/authoring/Forms.h"
#include <map>

/// The way from the data files, as people write them, to the records that clients read.
namespace Korvane::Sandbox::Authoring {

struct DataFile {
    std::filesystem::path Folder, Path; // the data folder, and the file in it
    std::string Name;                   // that of the file, or of the folder in the data folder that it lies in
    std::string Text;
    json::value Content;
};

/// A value in a data file.
struct Written {
    std::shared_ptr<const DataFile> File;
    std::string Place; // as in "/Dungeons/3"
    const json::value* Value;

    /// An element or a member that is there.
    Written operator[](std::size_t element) const;
    Written operator[](std::string_view member) const;
};

/// The game data while it is put together. What is wrong is noted, and the work goes on.
class Draft {
public:
    /// Reads a record or a short form of one. Members that are missing or wrong keep what they were.
    template <class T> T Read(const Written& from, T record = {}) {
        ReadMembers(ReaderOf<T>(), &record, from);
        return record;
    }
    /// Adds an item of a kind, or replaces the one of an earlier folder that has its id. Without `CreatedAt` it is as
    /// old as the data.
    template <class T> void Put(const std::string& kind, T item, const Written& from) {
        if constexpr (requires { item.CreatedAt; })
            if (item.CreatedAt == DateTime()) item.CreatedAt = FirstDay;
        json::value written;
        WriteJson(item, written);
        PutJson(kind, std::move(written), from);
    }
    const json::array& Get(const std::string& kind) { return _items[kind]; }
    json::value Take(const std::string& kind) { return std::move(_items[kind]); }

    void AddFault(const std::string& what) { _faults.push_back(what); }
    void AddFault(const Written& where, const std::string& what);
    const std::vector<std::string>& Faults() const { return _faults; }

    /// Where the author has written an item.
    const Written& GetOrigin(const std::string& kind, const std::string& id) const;

    // What later files refer to.
    std::map<std::string, std::vector<LootTableItem>> LootTables;
    TokenForm Tokens;
    std::map<char, std::string> Enemies; // by the letters that stand for them in waves

    // What is no item.
    Amounts Start;
    std::vector<std::string> Rivals;

private:
    static const DateTime FirstDay;

    void ReadMembers(const RecordReader& fields, void* record, const Written& from);
    void PutJson(const std::string& kind, json::value item, const Written& from);

    struct Origin {
        std::size_t Index;
        Written From;
    };
    OrderedMap<std::string, json::array> _items;
    std::map<std::pair<std::string, std::string>, Origin> _origins; // by kind and id
    std::vector<std::string> _faults;
};

} // namespace Korvane::Sandbox::Authoring
