#include "engine/device/Preferences.h"
#include "common/data/SaveFile.h"
#include "common/json/Json.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"

namespace Engine {

struct StoredPreferences {
    // Not named .json: those files of the data folder are caches, and may be deleted.
    SaveFile file{Folders::Data() / "preferences"};
    json::object values;
    bool isDirty = false;

    StoredPreferences() {
        CatchAndLog("the preferences", [&] {
            if (const auto text = file.Read()) values = ParseJson(file.path().string(), *text).as_object();
        });
    }
    ~StoredPreferences() { Flush(); }
    void Flush() {
        if (!isDirty) return;
        CatchAndLog("the preferences", [&] {
            file.Write(json::serialize(values));
            isDirty = false;
        });
    }
};

static StoredPreferences& Stored() { return World::Get().Singleton<StoredPreferences>(); }
static json::object& Values() { return Stored().values; }

static void Change(const std::string& key, json::value value) {
    Values()[key] = std::move(value);
    Stored().isDirty = true;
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

void Preferences::Set(const std::string& key, const std::string& text) {
    Change(key, json::string(text));
    Flush();
}

void Preferences::Set(const std::string& key, float number) {
    Change(key, number);
    Flush();
}

void Preferences::SetDeferred(const std::string& key, float number) { Change(key, number); }
void Preferences::Flush() { Stored().Flush(); }

} // namespace Engine
