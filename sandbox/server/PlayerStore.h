#pragma once
#include "common/data/Files.h"
#include "sandbox/Player.h"
#include <filesystem>
#include <mutex>

namespace Korvane::Sandbox {

/// Stores the single player, optionally in a file. Thread-safe.
class PlayerStore {
public:
    /// Loads the player from the file, or creates a new one. Before that, a damaged file and the client's folder, which
    /// tell of another player, are renamed and kept beside the new ones. Throws a FileException if the file can't be
    /// opened, if a newer version of the game wrote it, or if another store is using it.
    PlayerStore(const GameData& data, std::filesystem::path file, const std::filesystem::path& clientFolder,
                std::function<Player()> create);

    /// Lets another store use the file. Make no changes afterwards.
    void ReleaseFile() { _fileLock.reset(); }

    /// An immutable snapshot of the player.
    std::shared_ptr<const Player> Current() const;

    /// Runs a rule as a serialized transaction on a copy of the player. On success the copy is saved and becomes
    /// current; on any failure nothing changes.
    template <class Rule> auto Update(Rule rule) {
        const std::lock_guard lock(_changing);
        const auto player = Copy();
        auto reply = rule(*player);
        Commit(player);
        return reply;
    }

private:
    std::shared_ptr<Player> Load() const;
    std::shared_ptr<Player> Copy() const;
    void Commit(std::shared_ptr<const Player> player);

    const std::filesystem::path _file;
    std::unique_ptr<Common::FileLock> _fileLock;
    std::mutex _changing;
    mutable std::mutex _reading; // guards the pointer only
    std::shared_ptr<const Player> _current;
};

} // namespace Korvane::Sandbox
