#pragma once
#include "common/errors/Errors.h"
#include "common/json/Describe.h"
#include "common/json/TypeName.h"
#include "common/lists/InlineList.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/FixedPoint.h"
#include "common/numbers/Guid.h"
#include <boost/json.hpp>
#include <memory>
#include <string>

namespace Common {

namespace json = boost::json;

/// The path to a value in a JSON document, as a linked list on the reader's stack.
struct JsonLocation {
    const JsonLocation* parent = nullptr;
    std::string_view key; // of a member; empty for an element
    std::size_t index = 0;
    /// Strict mode is for authored content: unknown names are errors, and any string is accepted as a GUID through
    /// `AsGuid`. Data from peers is read leniently, since it may have unknown members.
    bool strict = true;

    JsonLocation operator[](std::string_view name) const { return {this, name, 0, strict}; }
    JsonLocation operator[](std::size_t element) const { return {this, {}, element, strict}; }
    std::string ToString() const;
};

/// Invalid JSON content. The code that reads the file adds its name and the line, and sets `hasFileAndLine`.
struct ContentError : FormatException {
    ContentError(const JsonLocation& location, const std::string& what)
        : FormatException(what), location(location.ToString()) {}
    ContentError(const std::string& what, bool hasFileAndLine = false)
        : FormatException(what), hasFileAndLine(hasFileAndLine) {}
    std::string location;
    bool hasFileAndLine = false;
};

/// ", did you mean ...?" with the closest name by edit distance, or an empty string.
std::string DidYouMean(std::string_view wrong, std::span<const std::string_view> names);

// ---- the program's one JSON form of its records -------------------------------------------------------------------

/// Serializes a record with its declared field names. Fields without a value are omitted.
template <class T> std::string ToJson(const T& value);
/// Deserializes data from a peer or a stored file: unknown members are ignored, missing ones keep their defaults.
/// Throws a FormatException.
template <class T> T FromJson(std::string_view text);

/// Deserializes an already parsed value.
template <class T> void ReadJson(const json::value& from, T& to, const JsonLocation& location);
/// Returns false when there is no value to write.
template <class T> bool WriteJson(const T& from, json::value& to);

// ---- authored files -----------------------------------------------------------------------------------------------

/// Reads a JSON file, with comments and trailing commas. Throws a ContentError with file and line.
json::value ParseJson(const std::string& file, std::string_view text);
/// The line on which the value at that location begins.
int LineOf(std::string_view text, const std::string& location);

// ---- how one type is read and written -----------------------------------------------------------------------------

/// Specialise it for types with a custom JSON form: `Read` throws a ContentError, `Write` returns false when there is
/// no value.
template <class T> struct JsonCodec;

/// A record's fields, found by reflection. Readers and writers are separate because some types can only be read.
struct FieldReader {
    std::string_view name;
    std::ptrdiff_t offset;
    void (*read)(void* field, const json::value& from, const JsonLocation& location);
};
struct RecordReader {
    std::string_view type;
    std::vector<FieldReader> fields;
    void Read(void* record, const json::value& from, const JsonLocation& location) const;
};
struct FieldWriter {
    std::string_view name;
    std::ptrdiff_t offset;
    bool (*write)(const void* field, json::value& to);
};
void WriteRecord(std::span<const FieldWriter> fields, const void* record, json::value& to);

/// One entry for each described field: its name, its offset and what `make` gives for its type.
template <class Entry, class T> std::vector<Entry> ListFields(auto make) {
    std::vector<Entry> found;
    const auto example = std::make_unique<T>();
    boost::mp11::mp_for_each<Members<T>>([&](auto member) {
        auto& field = (*example).*member.pointer;
        const auto offset = reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(example.get());
        found.push_back({member.name, offset, make(std::type_identity<std::remove_cvref_t<decltype(field)>>())});
    });
    return found;
}

template <class T> const RecordReader& ReaderOf() {
    static const RecordReader reader{TypeName<T>(),
                                     ListFields<FieldReader, T>([]<class Field>(std::type_identity<Field>) {
                                         return [](void* to, const json::value& from, const JsonLocation& location) {
                                             JsonCodec<Field>::Read(from, *static_cast<Field*>(to), location);
                                         };
                                     })};
    return reader;
}
template <class T> const std::vector<FieldWriter>& WritersOf() {
    static const auto writers = ListFields<FieldWriter, T>([]<class Field>(std::type_identity<Field>) {
        return [](const void* from, json::value& to) {
            return JsonCodec<Field>::Write(*static_cast<const Field*>(from), to);
        };
    });
    return writers;
}

void ReadEnum(const EnumNames& names, std::string_view type, const json::value& from, std::int64_t& to,
              const JsonLocation& location);
void WriteEnum(const EnumNames& names, std::int64_t from, json::value& to);

template <class T> struct JsonCodec {
    static_assert(Record<T> || DescribedEnum<T>, "describe the type, or specialise JsonCodec for it");
    static void Read(const json::value& from, T& to, const JsonLocation& location) {
        if constexpr (Record<T>) {
            ReaderOf<T>().Read(&to, from, location);
        } else {
            std::int64_t value = std::int64_t(to);
            ReadEnum(NamesOf<T>(), TypeName<T>(), from, value, location);
            to = T(value);
        }
    }
    static bool Write(const T& from, json::value& to) {
        if constexpr (Record<T>)
            WriteRecord(WritersOf<T>(), &from, to);
        else
            WriteEnum(NamesOf<T>(), std::int64_t(from), to);
        return true;
    }
};

#define KORVANE_JSON_CODEC(T)                                                                                          \
    template <> struct JsonCodec<T> {                                                                                  \
        static void Read(const json::value& from, T& to, const JsonLocation& location);                                \
        static bool Write(const T& from, json::value& to);                                                             \
    }
KORVANE_JSON_CODEC(bool);
KORVANE_JSON_CODEC(int);
KORVANE_JSON_CODEC(unsigned);
KORVANE_JSON_CODEC(std::int64_t);
KORVANE_JSON_CODEC(std::uint64_t);
KORVANE_JSON_CODEC(float);
KORVANE_JSON_CODEC(double);
KORVANE_JSON_CODEC(std::string);
KORVANE_JSON_CODEC(Guid);
KORVANE_JSON_CODEC(FixedPoint);
KORVANE_JSON_CODEC(DateTime);
KORVANE_JSON_CODEC(json::value); // passed through unchanged
#undef KORVANE_JSON_CODEC

template <class T> struct JsonCodec<std::optional<T>> {
    static void Read(const json::value& from, std::optional<T>& to, const JsonLocation& location) {
        if (from.is_null())
            to.reset();
        else
            JsonCodec<T>::Read(from, to.emplace(), location);
    }
    static bool Write(const std::optional<T>& from, json::value& to) { return from && JsonCodec<T>::Write(*from, to); }
};

template <class T> struct JsonCodec<std::shared_ptr<T>> {
    static void Read(const json::value& from, std::shared_ptr<T>& to, const JsonLocation& location) {
        to.reset();
        if (from.is_null()) return;
        const auto read = std::make_shared<std::remove_const_t<T>>();
        JsonCodec<std::remove_const_t<T>>::Read(from, *read, location);
        to = read;
    }
    static bool Write(const std::shared_ptr<T>& from, json::value& to) {
        return from && JsonCodec<std::remove_const_t<T>>::Write(*from, to);
    }
};

/// The value as an array or object, or a ContentError. Outside strict mode, null gives a null pointer.
const json::array* ExpectArray(const json::value& from, const JsonLocation& location);
const json::object* ExpectObject(const json::value& from, const JsonLocation& location);

template <class T> constexpr bool IsSharedPointer = false;
template <class T> constexpr bool IsSharedPointer<std::shared_ptr<T>> = true;

/// Reads an element of a list or a value of a map. A peer's null is no record, so that users need not check for one.
template <class T> void ReadElement(const json::value& from, T& to, const JsonLocation& location) {
    if constexpr (Record<T> || IsSharedPointer<T>)
        if (from.is_null() && !location.strict) throw ContentError(location, "an object is expected here");
    JsonCodec<T>::Read(from, to, location);
}

template <class T> constexpr bool IsList = false;
template <class T> constexpr bool IsList<std::vector<T>> = true;
template <class T, std::size_t Capacity> constexpr bool IsList<InlineList<T, Capacity>> = true;

template <class List>
    requires IsList<List>
struct JsonCodec<List> {
    using T = List::value_type;
    static void Read(const json::value& from, List& to, const JsonLocation& location) {
        to.clear();
        const auto* list = ExpectArray(from, location);
        if (!list) return;
        to.reserve(list->size());
        for (std::size_t i = 0; i < list->size(); ++i) {
            T element{};
            ReadElement((*list)[i], element, location[i]);
            to.push_back(std::move(element));
        }
    }
    static bool Write(const List& from, json::value& to) {
        auto& list = to.emplace_array();
        list.reserve(from.size());
        for (const T& element : from) JsonCodec<T>::Write(element, list.emplace_back(nullptr));
        return true;
    }
};

/// JSON keys are strings, so GUID, integer and enum keys are converted.
template <class K, class V> struct JsonCodec<OrderedMap<K, V>> {
    static void Read(const json::value& from, OrderedMap<K, V>& to, const JsonLocation& location) {
        to.clear();
        const auto* map = ExpectObject(from, location);
        if (!map) return;
        for (const auto& member : *map) {
            K key{};
            if constexpr (std::is_integral_v<K>) {
                boost::system::error_code error;
                const auto number = json::parse(member.key(), error);
                if (error) throw ContentError(location[member.key()], "a whole number is expected as key");
                JsonCodec<K>::Read(number, key, location[member.key()]);
            } else {
                JsonCodec<K>::Read(json::value(member.key()), key, location[member.key()]);
            }
            ReadElement(member.value(), to[key], location[member.key()]);
        }
    }
    static bool Write(const OrderedMap<K, V>& from, json::value& to) {
        auto& map = to.emplace_object();
        for (const auto& [key, value] : from) {
            json::value name, written;
            JsonCodec<K>::Write(key, name);
            JsonCodec<V>::Write(value, written);
            map[name.is_string() ? std::string(name.get_string()) : json::serialize(name)] = std::move(written);
        }
        return true;
    }
};

template <class T> void ReadJson(const json::value& from, T& to, const JsonLocation& location) {
    JsonCodec<T>::Read(from, to, location);
}
template <class T> bool WriteJson(const T& from, json::value& to) { return JsonCodec<T>::Write(from, to); }

/// Parses the text into a temporary arena and passes the value to `read`. The value is valid only during the call.
void WithParsedJson(std::string_view text, const std::function<void(const json::value&)>& read);

template <class T> std::string ToJson(const T& value) {
    json::value written;
    WriteJson(value, written);
    return json::serialize(written);
}
template <class T> T FromJson(std::string_view text) {
    T value{};
    WithParsedJson(text, [&](const json::value& from) { ReadJson(from, value, JsonLocation{.strict = false}); });
    return value;
}

} // namespace Common
