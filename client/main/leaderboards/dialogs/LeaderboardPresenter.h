#pragma once
#include "client/main/leaderboards/LeaderboardContext.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
class IPlayerProfileService;
class LeaderboardDialog;

/// Reads the global board for its dialog, and offers timer, profiles and rewards after an event or a shared dungeon.
class LeaderboardPresenter : public std::enable_shared_from_this<LeaderboardPresenter> {
public:
    static constexpr int EntryCount = 50;

    LeaderboardPresenter(GlobalLeaderboardService& leaderboard, const LeaderboardContextResolver& contextResolver,
                         IPlayerProfileService& profile)
        : _leaderboardService(leaderboard), _contextResolver(contextResolver), _playerProfileService(profile) {}

    void Initialize(LeaderboardDialog& view);
    bool IsRaidBoss() const { return _context.IsRaidBoss; }
    bool IsLocalPlayer(const Guid& contestantId) const;

private:
    void InitializeView() const;
    Task<> LoadLeaderboard();

    ILeaderboardService& _leaderboardService;
    const LeaderboardContextResolver& _contextResolver;
    IPlayerProfileService& _playerProfileService;
    LeaderboardContext _context;
    Engine::Ref<LeaderboardDialog> _view;
};

} // namespace Korvane::Client
