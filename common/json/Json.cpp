#include "common/json/Json.h"
#include "common/conversions/ConvertTo.h"
#include <algorithm>
#include <boost/json/basic_parser_impl.hpp>
#include <boost/json/src.hpp>

namespace Common {

std::string JsonLocation::ToString() const {
    if (!parent) return "";
    return parent->ToString() + "/" + (key.empty() ? std::to_string(index) : std::string(key));
}

std::string DidYouMean(std::string_view wrong, std::span<const std::string_view> names) {
    std::string_view nearest;
    std::size_t best = wrong.size() / 2 + 1;
    for (auto name : names) {
        std::vector<std::size_t> row(name.size() + 1);
        for (std::size_t j = 0; j < row.size(); ++j) row[j] = j;
        for (std::size_t i = 0; i < wrong.size(); ++i)
            for (std::size_t j = 0, diagonal = std::exchange(row[0], i + 1); j < name.size(); ++j) {
                const auto change = diagonal + (std::tolower(wrong[i]) != std::tolower(name[j]));
                diagonal = row[j + 1];
                row[j + 1] = std::min({change, row[j] + 1, diagonal + 1});
            }
        if (row.back() < best) best = row.back(), nearest = name;
    }
    return nearest.empty() ? "" : ", did you mean \"" + std::string(nearest) + "\"?";
}

EnumNames::EnumNames(std::string_view list, std::initializer_list<std::int64_t> values) {
    for (const auto value : values) {
        const auto comma = std::min(list.find(','), list.size());
        auto name = list.substr(0, comma);
        name.remove_prefix(name.find_first_not_of(" \n"));
        _entries.push_back({name.substr(0, name.find_last_not_of(" \n") + 1), value});
        list.remove_prefix(std::min(comma + 1, list.size()));
    }
}

std::string_view EnumNames::Name(std::int64_t value) const {
    const auto found = std::ranges::find(_entries, value, &Entry::value);
    return found == _entries.end() ? std::string_view() : found->name;
}

std::optional<std::int64_t> EnumNames::Value(std::string_view name, bool ignoreCase) const {
    for (const auto& entry : _entries)
        if (entry.name == name || (ignoreCase && EqualIgnoringCase(entry.name, name))) return entry.value;
    return {};
}

void RecordReader::Read(void* record, const json::value& from, const JsonLocation& location) const {
    if (from.is_null() && !location.strict) return;
    const auto* object = from.if_object();
    if (!object) throw ContentError(location, "an object is expected here");
    std::size_t next = 0; // members usually come in field order
    for (const auto& member : *object) {
        const std::string_view key = member.key();
        std::size_t tried = 0;
        for (; tried < fields.size() && fields[next].name != key; ++tried)
            next = next + 1 < fields.size() ? next + 1 : 0;
        if (tried < fields.size()) {
            const auto& field = fields[next];
            field.read(static_cast<char*>(record) + field.offset, member.value(), location[key]);
            next = next + 1 < fields.size() ? next + 1 : 0;
        } else if (location.strict) {
            std::vector<std::string_view> names;
            for (const auto& field : fields) names.push_back(field.name);
            throw ContentError(location[key], std::string(type) + " has no field \"" + std::string(key) + "\"" +
                                                  DidYouMean(key, names));
        }
    }
}

void WriteRecord(std::span<const FieldWriter> fields, const void* record, json::value& to) {
    auto& object = to.emplace_object();
    object.reserve(fields.size());
    for (const auto& field : fields) {
        json::value value;
        if (field.write(static_cast<const char*>(record) + field.offset, value))
            object.emplace(field.name, std::move(value));
    }
}

void ReadEnum(const EnumNames& names, std::string_view type, const json::value& from, std::int64_t& to,
              const JsonLocation& location) {
    if (from.is_null() && !location.strict) return;
    if (from.is_string())
        if (const auto value = names.Value(from.get_string(), !location.strict)) return void(to = *value);
    if (from.is_int64() && (!location.strict || !names.Name(from.get_int64()).empty()))
        return void(to = from.get_int64());
    throw ContentError(location, "one of the names of " + std::string(type) + " is expected here");
}

void WriteEnum(const EnumNames& names, std::int64_t from, json::value& to) {
    if (const auto name = names.Name(from); !name.empty())
        to = name;
    else
        to = from;
}

/// Reads a scalar. Outside strict mode, null leaves the target unchanged.
template <class F>
static void ReadScalar(const json::value& from, const JsonLocation& location, const char* expected, F read) {
    if (from.is_null() && !location.strict) return;
    try {
        read();
    } catch (const std::exception&) {
        throw ContentError(location, std::string(expected) + " is expected here");
    }
}

#define KORVANE_NUMBER_CODEC(T)                                                                                        \
    void JsonCodec<T>::Read(const json::value& from, T& to, const JsonLocation& location) {                            \
        ReadScalar(from, location, "a number", [&] { to = from.to_number<T>(); });                                     \
    }                                                                                                                  \
    bool JsonCodec<T>::Write(const T& from, json::value& to) {                                                         \
        to = from;                                                                                                     \
        return true;                                                                                                   \
    }
KORVANE_NUMBER_CODEC(int)
KORVANE_NUMBER_CODEC(unsigned)
KORVANE_NUMBER_CODEC(std::int64_t)
KORVANE_NUMBER_CODEC(std::uint64_t)
KORVANE_NUMBER_CODEC(float)
KORVANE_NUMBER_CODEC(double)
#undef KORVANE_NUMBER_CODEC

void JsonCodec<bool>::Read(const json::value& from, bool& to, const JsonLocation& location) {
    ReadScalar(from, location, "true or false", [&] { to = from.as_bool(); });
}
bool JsonCodec<bool>::Write(const bool& from, json::value& to) { return to = from, true; }

void JsonCodec<std::string>::Read(const json::value& from, std::string& to, const JsonLocation& location) {
    ReadScalar(from, location, "a text",
               [&] { to = from.is_number() ? json::serialize(from) : std::string(from.as_string()); });
}
bool JsonCodec<std::string>::Write(const std::string& from, json::value& to) { return to = from, true; }

void JsonCodec<Guid>::Read(const json::value& from, Guid& to, const JsonLocation& location) {
    ReadScalar(from, location, "a GUID",
               [&] { to = location.strict ? AsGuid(from.as_string()) : Guid::Parse(from.as_string()); });
}
bool JsonCodec<Guid>::Write(const Guid& from, json::value& to) { return to = from.ToString(), true; }

void JsonCodec<FixedPoint>::Read(const json::value& from, FixedPoint& to, const JsonLocation& location) {
    ReadScalar(from, location, "a number", [&] {
        to = FixedPoint::Parse(from.is_string() ? std::string_view(from.get_string()) : json::serialize(from));
    });
}
bool JsonCodec<FixedPoint>::Write(const FixedPoint& from, json::value& to) { return to = from.ToString(), true; }

void JsonCodec<DateTime>::Read(const json::value& from, DateTime& to, const JsonLocation& location) {
    ReadScalar(from, location, "a date", [&] { to = DateTime::Parse(from.as_string()); });
}
bool JsonCodec<DateTime>::Write(const DateTime& from, json::value& to) { return to = from.ToString(), true; }

void JsonCodec<json::value>::Read(const json::value& from, json::value& to, const JsonLocation&) { to = from; }
bool JsonCodec<json::value>::Write(const json::value& from, json::value& to) { return to = from, !from.is_null(); }

const json::array* ExpectArray(const json::value& from, const JsonLocation& location) {
    if (from.is_null() && !location.strict) return nullptr;
    if (!from.is_array()) throw ContentError(location, "a list is expected here");
    return &from.get_array();
}

const json::object* ExpectObject(const json::value& from, const JsonLocation& location) {
    if (from.is_null() && !location.strict) return nullptr;
    if (!from.is_object()) throw ContentError(location, "an object is expected here");
    return &from.get_object();
}

void WithParsedJson(std::string_view text, const std::function<void(const json::value&)>& read) {
    json::monotonic_resource memory(text.size() * 2 + 256);
    boost::system::error_code error;
    const auto value = json::parse(text, error, &memory);
    if (error) throw FormatException("Invalid JSON: " + error.message());
    read(value);
}

static json::parse_options Options() {
    json::parse_options options;
    options.allow_comments = options.allow_trailing_commas = true;
    return options;
}

/// Some editors begin a file with a byte order mark, which is no JSON.
static std::string_view WithoutMark(std::string_view text) {
    return text.starts_with("\uFEFF") ? text.substr(3) : text;
}

namespace {
/// Handler for a parser that only keeps the last key.
struct KeyReader {
    static constexpr std::size_t max_object_size = -1, max_array_size = -1, max_key_size = -1, max_string_size = -1;
    using E = boost::system::error_code;
    std::string key;

    bool on_document_begin(E&) { return true; }
    bool on_document_end(E&) { return true; }
    bool on_object_begin(E&) { return true; }
    bool on_object_end(std::size_t, E&) { return true; }
    bool on_array_begin(E&) { return true; }
    bool on_array_end(std::size_t, E&) { return true; }
    bool on_key_part(json::string_view part, std::size_t n, E&) {
        if (n == part.size()) key.clear();
        return key += std::string_view(part), true;
    }
    bool on_key(json::string_view part, std::size_t n, E& e) { return on_key_part(part, n, e); }
    bool on_string_part(json::string_view, std::size_t, E&) { return true; }
    bool on_string(json::string_view, std::size_t, E&) { return true; }
    bool on_number_part(json::string_view, E&) { return true; }
    bool on_int64(std::int64_t, json::string_view, E&) { return true; }
    bool on_uint64(std::uint64_t, json::string_view, E&) { return true; }
    bool on_double(double, json::string_view, E&) { return true; }
    bool on_bool(bool, E&) { return true; }
    bool on_null(E&) { return true; }
    bool on_comment_part(json::string_view, E&) { return true; }
    bool on_comment(json::string_view, E&) { return true; }
};

/// Stops at a key that its object has already, for only the last one would count.
struct RepetitionFinder : KeyReader {
    std::vector<std::size_t> keys, objects; // the hashes of all open objects' keys, and where those of each begin

    bool on_object_begin(E&) { return objects.push_back(keys.size()), true; }
    bool on_object_end(std::size_t, E&) { return keys.resize(objects.back()), objects.pop_back(), true; }
    bool on_key(json::string_view part, std::size_t n, E& e) {
        on_key_part(part, n, e);
        const auto hash = std::hash<std::string>()(key);
        if (std::find(keys.begin() + std::ptrdiff_t(objects.back()), keys.end(), hash) != keys.end())
            return e = json::error::syntax, false;
        return keys.push_back(hash), true;
    }
};

/// Is fed line by line. Records the line on which the value at the wanted location begins.
struct LineFinder : KeyReader {
    std::string wanted;
    int line = 1, found = 0;
    std::vector<std::pair<std::string, std::size_t>> open; // per open object or array: location, element count

    std::string Next() {
        if (open.empty()) return "";
        auto& [location, count] = open.back();
        const auto name = count == npos ? key : std::to_string(count++);
        return location + "/" + name;
    }
    bool Value() {
        if (Next() == wanted) found = line;
        return true;
    }
    bool Open(std::size_t count) {
        auto location = Next();
        if (location == wanted) found = line;
        open.emplace_back(std::move(location), count);
        return true;
    }
    static constexpr std::size_t npos = -1;
    bool on_object_begin(E&) { return Open(npos); }
    bool on_object_end(std::size_t, E&) { return open.pop_back(), true; }
    bool on_array_begin(E&) { return Open(0); }
    bool on_array_end(std::size_t, E&) { return open.pop_back(), true; }
    bool on_string(json::string_view, std::size_t, E&) { return Value(); }
    bool on_int64(std::int64_t, json::string_view, E&) { return Value(); }
    bool on_uint64(std::uint64_t, json::string_view, E&) { return Value(); }
    bool on_double(double, json::string_view, E&) { return Value(); }
    bool on_bool(bool, E&) { return Value(); }
    bool on_null(E&) { return Value(); }
};
} // namespace

json::value ParseJson(const std::string& file, std::string_view text) {
    text = WithoutMark(text);
    json::parser parser({}, Options());
    boost::system::error_code error;
    auto read = parser.write_some(text.data(), text.size(), error);
    if (!error && text.find_first_not_of(" \r\n\t", read) != text.npos) error = json::error::extra_data;
    auto what = error.message();
    if (error == json::error::syntax)
        what += ", look for a wrong or missing comma, quote or bracket here and on the line above";
    if (!error) {
        json::basic_parser<RepetitionFinder> repetitions(Options());
        read = repetitions.write_some(false, text.data(), text.size(), error);
        if (!error) return parser.release();
        what = "\"" + repetitions.handler().key + "\" is there twice";
    }
    const auto line = 1 + std::count(text.begin(), text.begin() + std::min(read, text.size()), '\n');
    throw ContentError(file + ":" + std::to_string(line) + ": " + what, true);
}

int LineOf(std::string_view text, const std::string& location) {
    text = WithoutMark(text);
    json::basic_parser<LineFinder> parser(Options());
    auto& finder = parser.handler();
    finder.wanted = location;
    boost::system::error_code error;
    for (std::size_t start = 0; start < text.size() && !finder.found && !error; ++finder.line) {
        const auto end = std::min(text.find('\n', start), text.size() - 1) + 1;
        parser.write_some(true, text.data() + start, end - start, error);
        start = end;
    }
    return finder.found;
}

} // namespace Common
