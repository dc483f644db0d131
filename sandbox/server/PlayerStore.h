#pragma once
#include "sandbox/Player.h"
#include <filesystem>
#include <mutex>

namespace Korvane::Sandbox {

/// Keeps the one player, in a file if it is given one. Any thread may call.
class PlayerStore {
public:
    /// Goes on with the player in the file; without one, a new player starts. A file that can't be read is put aside.
    PlayerStore(const GameData& data, std::filesystem::path file, std::function<Player()> create);

    /// The player as of the last change. It stays as it is.
    std::shared_ptr<const Player> Current() const;

    /// Runs a rule on a copy of the player, one rule after the other. When it returns, the copy is written to the file
    /// and becomes the player; when anything fails, nothing has changed.
    template <class Rule> auto Change(Rule rule) {
        const std::lock_guard lock(_changing);
        const auto player = Copy();
        auto reply = rule(*player);
        Keep(player);
        return reply;
    }

private:
    std::shared_ptr<Player> Load() const;
    std::shared_ptr<Player> Copy() const;
    void Keep(std::shared_ptr<const Player> player);

    const std::filesystem::path _file;
    std::mutex _changing;
    mutable std::mutex _reading; // guards the pointer only
    std::shared_ptr<const Player> _current;
};

} // namespace Korvane::Sandbox
