#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/profile/PlayerProfileRepositoryAdapter.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

struct PlayerProfileRepositoryTest : Installation {};

TEST_F(PlayerProfileRepositoryTest, AsynchronousFormsWorkOnACopyOfThePlayer) {
    Game game(data, gateway);
    auto& service = GetService<IPlayerProfileService>();
    PlayerProfileRepositoryAdapter repository(service);
    const auto id = service.Model().Player().Id;

    const auto changed = std::make_shared<PlayerProfile>(*game.Await(repository.GetAsync(id)));
    changed->Level = 9;
    game.Await(repository.UpdateAsync(changed));
    EXPECT_EQ(repository.Get(id)->Level, 9);
    EXPECT_EQ(service.Model().Player().Level, 1);
    game.Await(repository.DeleteAsync(changed));
    EXPECT_EQ(repository.Get(id), nullptr);

    const auto unsupported = repository.GetRangeAsync({id}); // the task fails, not the call
    EXPECT_THROW(game.Await(unsupported), NotImplementedException);
}

} // namespace Korvane::Client
