#include "sandbox/server/PlayerStore.h"
#include "common/errors/Log.h"
#include "common/json/Json.h"
#include "common/tasks/Clock.h"
#include "sandbox/GameData.h"
#include "sandbox/rules/player/Heroes.h"

namespace Korvane::Sandbox {

/// Renames a file or folder and returns its new path, in the same folder: others may be on another disk.
static std::string SetAside(const std::filesystem::path& old) {
    const auto kept = old.string() + "-" + DateTimeProvider::UtcNow().ToString();
    rename(old, kept);
    return kept;
}

static std::unique_ptr<FileLock> LockSave(const std::filesystem::path& file) {
    if (file.empty()) return nullptr;
    if (auto lock = FileLock::TryAcquire(file.string() + ".lock")) return lock;
    throw FileException("The game is running already: another one is using " + file.string() + ".");
}

PlayerStore::PlayerStore(const GameData& data, std::filesystem::path file, const std::filesystem::path& clientFolder,
                         std::function<Player()> create)
    : _file(std::move(file)), _fileLock(LockSave(_file)) {
    if (!_file.empty()) RemoveUnfinishedFiles(_file.parent_path());
    auto player = Load();
    const bool isNew = !player;
    if (isNew) {
        CatchAndLog("the client's files of the last player", [&] {
            if (exists(clientFolder))
                LogError("A new player begins. The client's files of the last one are now in " +
                         SetAside(clientFolder));
        });
        player = std::make_shared<Player>(create());
    }
    player->Data = &data;
    if (player->DataHash != data.Hash) player->Battles.clear(); // they can't be replayed with different game data
    for (auto& hero : player->Combatants) UpdateAbilities(data, hero);
    _current = std::move(player);
    // Before anybody signs in, for the client keeps the key to this player. If the disk takes nothing, the next change
    // tells the client.
    if (isNew) CatchAndLog("the new player", [this] { Commit(_current); });
}

/// What each version can read of a save.
struct SavedVersion {
    int Version = PlayerState::CurrentVersion;
};
BOOST_DESCRIBE_STRUCT(SavedVersion, (), (Version))

std::shared_ptr<Player> PlayerStore::Load() const {
    const auto text = _file.empty() ? std::nullopt : ReadFile(_file);
    if (!text) return nullptr;
    try {
        if (FromJson<SavedVersion>(*text).Version <= PlayerState::CurrentVersion) {
            auto player = std::make_shared<Player>(Player{FromJson<PlayerState>(*text)});
            if (player->Profile.Id.IsEmpty()) throw FormatException("It holds no player.");
            return player;
        }
    } catch (const Exception&) {
        LogFailure("the player's file, now " + SetAside(_file), std::current_exception());
        return nullptr;
    }
    throw FileException("A newer version of the game wrote " + _file.string() + ". Only that one can go on with it.");
}

std::shared_ptr<const Player> PlayerStore::Current() const {
    const std::lock_guard lock(_reading);
    return _current;
}

std::shared_ptr<Player> PlayerStore::Copy() const {
    auto copy = std::make_shared<Player>(*Current());
    copy->AffectedResourceIds.clear();
    return copy;
}

void PlayerStore::Commit(std::shared_ptr<const Player> player) {
    if (!_file.empty()) ReplaceFile(_file, ToJson<PlayerState>(*player), ReadableBy::Owner);
    const std::lock_guard lock(_reading);
    _current = std::move(player);
}

} // namespace Korvane::Sandbox
