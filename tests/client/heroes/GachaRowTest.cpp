/*
 * Checks the reward row that shows tokens won for a hero. One pooled row is filled with several
 * rewards in turn, so the test also shows what remains from the reward before.
 */
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/heroes/rewards/GachaResultLootPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include "tests/client/main/HubTest.h"

namespace Korvane::Client {
using namespace testing;

using GachaRowTest = HubTest;

TEST_F(GachaRowTest, ShowsTheTokensOfAHeroAndNothingElse) {
    // Drubb is owned with seven stars and so shows MAX instead of a count. Fenna has 6 tokens but
    // isn't owned.
    Begin(NewPlayer().Has("token_fenna", 6).Owns("Drubb", {.stars = 7}));
    const auto row =
        GetService<IGameObjectPoolService>().GetObject<GachaResultLootPresenter>("", ui().Current()->object());
    const auto show = [&](const std::string& resourceId) {
        row->Initialize(GachaReward{15, GetService<IResourceFacade>().Get(resourceId).Blueprint});
        // Lets a few frames pass before the labels are read.
        Wait(0.2);
        std::vector<std::string> texts;
        for (const auto& label : row->object().GetAllInChildren<Label>()) texts.push_back(label->text);
        return texts;
    };
    EXPECT_THAT(show("token_drubb"), ElementsAre(StartsWith("Drubb"), "MAX", "+15"));
    EXPECT_THAT(show("token_fenna"), ElementsAre(StartsWith("Fenna"), "6/15", "+15"));
    EXPECT_TRUE(row->object().Find("Photo")->Get<Image>()->sprite);
    // A currency belongs to no hero. The row logs an error and keeps Fenna's texts.
    EXPECT_THAT(show("currency_soft"), ElementsAre(StartsWith("Fenna"), "6/15", "+15"));
    EXPECT_THAT(failures.Take(), ElementsAre("CHARACTER MODEL IS NULL"));
}

} // namespace Korvane::Client
