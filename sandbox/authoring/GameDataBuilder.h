#pragma once
#include "sandbox/authoring/Definitions.h"
#include <map>

/// Converts the hand-written data files into the records that clients read.
namespace Korvane::Sandbox::Authoring {

struct DataFile {
    std::filesystem::path Folder, Path; // the data folder, and the file in it
    std::string Name;                   // the file's stem, or its top-level folder in the data folder
    std::string Text;
    json::value Content;
};

/// A value in a data file.
struct SourceValue {
    std::shared_ptr<const DataFile> File;
    std::string Pointer; // as in "/Dungeons/3"
    const json::value* Value;

    /// The element or member must exist.
    SourceValue operator[](std::size_t element) const;
    SourceValue operator[](std::string_view member) const;
};

/// Accumulates the game data. Errors are collected instead of thrown.
class GameDataBuilder {
public:
    explicit GameDataBuilder(std::filesystem::path content) : Content(std::move(content)) {}

    /// The client's files, which the data names. They are not checked if it is empty.
    const std::filesystem::path Content;

    /// Reads a record or a definition. Missing or invalid members keep their values from `record`.
    template <class T> T Read(const SourceValue& from, T record = {}) {
        ReadMembers(ReaderOf<T>(), &record, from);
        return record;
    }
    /// Adds an item, or overrides the one with the same id from an earlier folder. `CreatedAt` defaults to a fixed
    /// date.
    template <class T> void Put(const std::string& kind, T item, const SourceValue& from) {
        if constexpr (requires { item.CreatedAt; })
            if (item.CreatedAt == DateTime()) item.CreatedAt = DefaultCreatedAt;
        json::value written;
        WriteJson(item, written);
        PutJson(kind, std::move(written), from);
    }
    void PutJson(const std::string& kind, json::value item, const SourceValue& from);
    const json::array& Get(const std::string& kind) { return _items[kind]; }
    json::array& GetMutable(const std::string& kind) { return _items[kind]; }
    json::value Take(const std::string& kind) { return std::move(_items[kind]); }

    /// Repeated errors, such as those of an item's copies, are listed once.
    void AddError(const std::string& what);
    void AddError(const SourceValue& where, const std::string& what);
    /// Throws one FormatException that lists all errors, if there are any.
    void ThrowErrors() const;

    /// An item's source location.
    const SourceValue& GetOrigin(const std::string& kind, const std::string& id) const;

    // Referenced by files that are read later.
    std::map<std::string, std::vector<LootTableItem>> LootTables;
    TokenDefinition Tokens;
    std::map<char, std::string> Enemies; // by the letters that stand for them in waves

    // Data that is not a list of items.
    Amounts Start;
    std::vector<std::string> Rivals;

private:
    static const DateTime DefaultCreatedAt;

    void ReadMembers(const RecordReader& fields, void* record, const SourceValue& from);

    struct Origin {
        std::size_t Index;
        SourceValue From;
    };
    std::map<std::string, json::array> _items;                      // by kind; references to them stay valid
    std::map<std::pair<std::string, std::string>, Origin> _origins; // by kind and id
    std::vector<std::string> _errors;
};

} // namespace Korvane::Sandbox::Authoring
