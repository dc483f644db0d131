#include "engine/device/Preferences.h"
#include "common/data/Files.h"
#include "common/json/Json.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"

namespace Engine {

/// Not named .json: those files of the data folder are caches, and may be deleted.
static std::filesystem::path File() { return Folders::Data() / "preferences"; }

struct StoredPreferences {
    json::object values;
    StoredPreferences() {
        CatchAndLog("the preferences", [&] {
            if (const auto text = ReadFile(File())) values = ParseJson(File().string(), *text).as_object();
        });
    }
};

static json::object& Values() { return World::Get().Singleton<StoredPreferences>().values; }

static void Store(const std::string& key, json::value value) {
    Values()[key] = std::move(value);
    ReplaceFile(File(), json::serialize(Values()));
}

bool Preferences::Has(const std::string& key) { return Values().contains(key); }

std::string Preferences::Text(const std::string& key, const std::string& fallback) {
    const auto* value = Values().if_contains(key);
    return value && value->is_string() ? std::string(value->get_string()) : fallback;
}

float Preferences::Number(const std::string& key, float fallback) {
    const auto* value = Values().if_contains(key);
    return value && value->is_number() ? value->to_number<float>() : fallback;
}

void Preferences::Set(const std::string& key, const std::string& text) { Store(key, json::string(text)); }
void Preferences::Set(const std::string& key, float number) { Store(key, number); }

} // namespace Engine
