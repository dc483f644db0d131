#pragma once
#include "common/data/Repository.h"
#include "common/json/Json.h"
#include <typeindex>

namespace Common {

/// A configuration document: a record that names the key under which it is stored,
/// `static constexpr const char* ConfigKey = "LevelingConfig";`
template <class T>
concept IConfig = Record<T> && requires { std::string(T::ConfigKey); };

/// Provides configuration documents. They may be shared, so a change affects every holder.
class IReadOnlyConfigHandler {
public:
    virtual ~IReadOnlyConfigHandler() = default;

    /// The document under the class's own key, or one with its defaults.
    template <IConfig T> std::shared_ptr<T> Get() const { return Get<T>(T::ConfigKey, std::make_shared<T>()); }
    template <class T>
    std::shared_ptr<T> Get(const std::string& configKey, std::shared_ptr<T> defaultConfig = nullptr) const {
        static const Type type{typeid(T), [](const json::value& value) -> std::shared_ptr<void> {
                                   auto document = std::make_shared<T>();
                                   ReadJson(value, *document, JsonLocation{.strict = false});
                                   return document;
                               }};
        if (auto stored = Find(configKey, type)) return std::static_pointer_cast<T>(stored);
        return defaultConfig;
    }

protected:
    struct Type {
        std::type_index Id;
        std::shared_ptr<void> (*Read)(const json::value& value);
    };
    /// The stored document as an object of that type, or null.
    virtual std::shared_ptr<void> Find(const std::string& configKey, const Type& type) const = 0;
};

struct ConfigItem : RepositoryItemBase<std::string> {
    json::value Value; // the document, as an object or as a JSON string

    /// The document, parsed if it is a string. Throws a FormatException.
    json::value Document() const;
};
BOOST_DESCRIBE_STRUCT(ConfigItem, (RepositoryItemBase<std::string>), (Value))

using IReadOnlyConfigRepository = IBlueprintRepository<ConfigItem, std::string>;

/// Reads the documents from the game data. Each call parses again, so cache the result.
class ReadOnlyConfigHandler : public IReadOnlyConfigHandler {
public:
    explicit ReadOnlyConfigHandler(const IReadOnlyConfigRepository& repository) : _repository(repository) {}

protected:
    std::shared_ptr<void> Find(const std::string& configKey, const Type& type) const override;

private:
    const IReadOnlyConfigRepository& _repository;
};

} // namespace Common
