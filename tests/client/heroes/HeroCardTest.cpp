/*
 * Checks the cards of the hero list against a running game: what they show, how a tap unlocks a
 * hero, and how they behave when reused. The fixture places the list on the current screen and
 * records the heroes reported as clicked. Tests fill the list through one helper and read the
 * cards' photo, tokens and buttons. Unlocking goes through the gateway, so tests can count, fail
 * or alter its requests and move time while a reply is due.
 */
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/services/roster/ICharacterService.h"
#include "engine/assets/Content.h"
#include "tests/client/Game.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using Sandbox::NewPlayer;
using testing::ElementsAre;

/// Shows the preparation's hero list above the hub. Drubb has the tokens to be unlocked; Tilly is one short.
struct HeroCardTest : GameplayTest {
    Ref<HeroCollectionList> list;
    std::vector<std::string> clicked;
    const std::string unlockPath = "characters/" + AsGuid("Drubb").ToString() + "/unlock";

    void SetUp() override {
        Begin(NewPlayer().Has("token_drubb", 20).Has("token_tilly", 39).Owns("Liss", {.stars = 7}));
        auto& object =
            Copy(Content::Get().Template("parts/preparation/HeroList"), GetService<IUiService>().Current()->object());
        object.position.y = 0;
        list = object.Get<HeroCollectionList>();
        list->Initialize([this](const auto& hero) { clicked.push_back(hero->Blueprint->AssetId); });
    }
    // The old cards are given up before the new ones are set, so a card object may come back for
    // another hero.
    void ShowOnly(const CharacterModels& heroes) {
        list->Terminate();
        list->Set(heroes);
    }
    // The index follows the order of the children, so it means a different hero once the list is
    // refilled or sorted.
    SceneObject& Card(int index) { return list->object().Find("Cards")->children()[index]; }
    // Reads the value from the photo's material: 0 for an owned hero, 0.8 for one that can be
    // unlocked and 1 for a locked one.
    float Burn(int index) { return Card(index).Find("Photo")->Get<RawImage>()->material->floats.at("_Burn"); }
    const Label& Tokens(int index) { return *Card(index).Find("TokenBar/Text")->Get<Label>(); }
    std::vector<std::string> VisibleHeroes() {
        std::vector<std::string> names;
        for (const auto& card : list->object().GetAllInChildren<HeroCollectionListItem>())
            names.push_back(card->CharacterModel->Blueprint->AssetId);
        return names;
    }
};

TEST_F(HeroCardTest, ShowsOwnedUnlockableAndLockedHeroes) {
    ShowOnly({Hero("Liss"), Hero("Drubb"), Hero("Tilly")});
    // One row for each hero shown above: Liss is at her maximum, Drubb has 20 of 20 tokens and
    // Tilly 39 of 40. Power is shown for the owned hero and the unlock button where the tokens
    // suffice.
    const struct {
        float burn;
        const char* tokens;
        bool hasPower, offersUnlock;
    } cards[] = {{0, "MAX", true, false}, {0.8f, "20/20", false, true}, {1, "39/40", false, false}};
    for (int i = 0; const auto& expected : cards) {
        EXPECT_EQ(Burn(i), expected.burn) << i;
        EXPECT_EQ(Tokens(i).text, expected.tokens) << i;
        EXPECT_EQ(Card(i).Find("Power")->active(), expected.hasPower) << i;
        EXPECT_EQ(Card(i).Find("Unlock")->active(), expected.offersUnlock) << i;
        ++i;
    }
    // A count that suffices has the default colour; one that falls short has another.
    EXPECT_EQ(Tokens(1).color, Color());
    EXPECT_NE(Tokens(2).color, Color());
    // A locked card still reports a click instead of trying to unlock.
    Submit(Card(2));
    EXPECT_THAT(clicked, ElementsAre("Tilly"));
}

TEST_F(HeroCardTest, NewHeroIsCelebratedWithoutTakingInputWhileTheCardBurns) {
    ShowOnly({Hero("Drubb")});
    Tap("HeroCard");
    // The burn value starts to fall from 0.8 when the unlock has gone through; the hero is already
    // unlocked at that moment.
    WaitUntil("the card burns", [&] { return Burn(0) < 0.8f; });
    EXPECT_TRUE(Hero("Drubb")->IsUnlocked());
    Wait(0.5);
    // This tap falls into the burning. It must neither count as a click nor send another request,
    // as the checks below show.
    Tap("HeroCard");
    EXPECT_EQ(Card(0).Find("Unlock")->alpha, 0);
    EXPECT_GT(Burn(0), 0);
    Wait(0.6);
    EXPECT_EQ(Burn(0), 0);
    EXPECT_TRUE(Card(0).Find("Power")->active() && !Card(0).Find("Unlock")->active());
    EXPECT_TRUE(clicked.empty());

    Wait(1);
    See("Drubb Netley");
    See("Hits them all.");
    // The card is done but the celebration is still on screen. The tap has to reach the card
    // through it.
    Tap("HeroCard");
    EXPECT_THAT(clicked, ElementsAre("Drubb"));
    WaitUntil("the celebration ends", [&] { return !Sees("Drubb Netley"); }, 4);
    EXPECT_EQ(TimesHeard("Voice_Drubb"), 1);
    EXPECT_EQ(Card(0).angles, vec3(0));
    // The 20 tokens were spent on the unlock, and the count now runs towards the next goal of 15.
    EXPECT_EQ(Tokens(0).text, "0/15");
    EXPECT_EQ(CountRequests("GET " + unlockPath), 1);
}

TEST_F(HeroCardTest, FailedUnlockLeavesTheCardUnlockable) {
    ShowOnly({Hero("Drubb")});
    gateway->Fail(unlockPath, {});
    Submit(Card(0));
    Wait(2);
    // Taking the failures also empties the list, so the check after the second attempt sees new
    // ones only.
    EXPECT_FALSE(failures.Take().empty());
    EXPECT_EQ(Burn(0), 0.8f);
    EXPECT_TRUE(Card(0).Find("Unlock")->active());

    // The reply now arrives but says nothing about the hero. That must count as a failure too and
    // leave the card as it was.
    gateway->Rewrite(unlockPath, [](auto) { return "{}"; });
    Submit(Card(0));
    Wait(0.5);
    EXPECT_FALSE(failures.Take().empty());
    EXPECT_EQ(Burn(0), 0.8f);
}

TEST_F(HeroCardTest, HeroIsUnlockedOnceWhileItsCardGoesBackToThePool) {
    // The list is refilled between the two taps, so a lock kept by the card alone would not
    // prevent a second request.
    for (int opening = 0; opening < 2; ++opening) { // the first request is still running
        ShowOnly({Hero("Drubb")});
        Submit(Card(0));
    }
    Wait(0.3);
    // Tilly now takes the place of Drubb's card. The burn value of 1 checked below is hers, so
    // Drubb's unlock must not have animated it.
    ShowOnly({Hero("Tilly")});
    Wait(2);
    EXPECT_TRUE(Hero("Drubb")->IsUnlocked());
    EXPECT_EQ(CountRequests("GET " + unlockPath), 1);
    EXPECT_EQ(Burn(0), 1);
    EXPECT_TRUE(clicked.empty());
}

TEST_F(HeroCardTest, LatePhotoDoesNotLandOnAnotherHerosCard) {
    ShowOnly({Hero("Tilly")});
    Wait(0.2);
    const auto photo = Card(0).Find("Photo")->Get<RawImage>()->texture;
    auto& card = Card(0);
    card.Get<HeroIconView>()->Show(Hero("Ugmar")); // its bundle has yet to be loaded
    // Tilly is shown again while Ugmar's photo is still on its way. When that arrives it must be
    // dropped, or the card would show the wrong face.
    card.Get<HeroIconView>()->Show(Hero("Tilly"));
    Wait(0.2);
    EXPECT_TRUE(photo && card.Find("Photo")->Get<RawImage>()->texture == photo);
}

TEST_F(HeroCardTest, ListSortsAndHidesItsCards) {
    ShowOnly({Hero("Bram"), Hero("Fenna"), Hero("Mogga")});
    // Ugmar isn't in the list and is ignored. Bram isn't in the given order and moves to the end.
    list->Sort({Hero("Mogga"), Hero("Ugmar"), Hero("Fenna")});
    EXPECT_THAT(VisibleHeroes(), ElementsAre("Mogga", "Fenna", "Bram"));
    // Picks which cards stay visible without sorting them: Mogga remains before Bram although Bram
    // is named first.
    list->ShowSelectHeroes({Hero("Bram"), Hero("Mogga")});
    EXPECT_THAT(VisibleHeroes(), ElementsAre("Mogga", "Bram"));
    EXPECT_FALSE(Sees("NoHeroes"));
    // These were the last visible cards, so the notice for an empty list has to appear.
    list->HideHeroes({Hero("Bram"), Hero("Mogga")});
    See("NoHeroes");
}

} // namespace Korvane::Client
