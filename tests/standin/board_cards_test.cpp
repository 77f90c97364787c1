// Cards of the board of voyages do what they say; one that can't be played isn't taken.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_SOCIAL_RICH_MAN;

// Sets up the kept board message directly, plays cards through requests and reads the same message
// again to see what the answer changed. Entering the room has to come first, as the tests then
// rely on its houses, players and dice. The last test ends one voyage, buys between voyages and
// checks what the next entering brings.
TEST_F(CaptainsAtSea, PlayCardsOnHousesAsTheyAreDescribed) {
  constexpr std::uint32_t kHouse = 2, kHeld = 3, kPlan = CardItemID_UpGrade, kMine = CardItemID_Mine;
  const struct {
    const char* what;
    std::uint32_t card;
    bool isOwn;
    // taken is how many cards are used up, not how many the request names: an order on a house
    // with 2 floors costs all 3 that are held, while with 3 floors it costs none and changes
    // nothing.
    std::uint32_t floors, taken, floorsLeft;
    bool isOwnAfter, isOwned;
  } kCases[] = {{"a salvo hits an added floor", CardItemID_Bomb, false, 1, 1, 0, false, true},
                {"then the house", CardItemID_Bomb, false, 0, 1, 0, false, false},
                {"an order takes a house with its floors", CardItemID_RobGrid, false, 2, 3, 2, true, true},
                {"where there are too many, it doesn't", CardItemID_RobGrid, false, 3, 0, 3, false, true},
                {"nor one's own", CardItemID_RobGrid, true, 0, 0, 0, true, true},
                {"a plan adds a floor", kPlan, true, 4, 1, 5, true, true},
                {"but no sixth one", kPlan, true, 5, 0, 5, true, true},
                {"nor to others' houses", kPlan, false, 0, 0, 0, false, true},
                {"a mine spares floors", kMine, true, 2, 0, 2, true, true}};
  Room ann = RoomOf("ann");
  Ask(ann, CSM_RICH_MAN_ROOM_ENTER, {});
  auto& board = ann.Kept(SCM_RICH_MAN_ROOM_INFO);
  const auto house = FindBy(board.GirdInfo, &TGirdInfo::GirdId, kHouse);
  const Text rival = board.PlayerInfo.back()->PlayerId;
  // All cases share one house, so each sets its owner, card and floors anew.
  for (const auto& one : kCases) {
    house->GirdOwner = one.isOwn ? Text(ann.role) : rival;
    // Floors are stored as a count of plan cards lying on the house. It has room for one kind of
    // card only, so a mine laid there would replace them; the last case expects 2 floors and all 3
    // mines to stay.
    house->CardId = one.floors ? kPlan : 0;
    house->CardCnt = one.floors;
    board.CardItemInfo = {TCardItemInfo{one.card, kHeld}};
    Ask(ann, CSM_RICH_MAN_USE_ITEM,
        {.ItemInfo = TCardItemInfo{one.card, 1}, .Itemparam = {Text(std::to_string(kHouse))}});
    EXPECT_EQ(board.CardItemInfo[0]->ItemCnt, kHeld - one.taken) << one.what;
    EXPECT_EQ(house->CardCnt, one.floorsLeft) << one.what;
    EXPECT_EQ(house->GirdOwner == ann.role, one.isOwnAfter) << one.what;
    EXPECT_EQ(!house->GirdOwner.Get().empty(), one.isOwned) << one.what;
  }
}

TEST_F(CaptainsAtSea, KeepCardsThatWouldDoNothing) {
  Room ann = RoomOf("ann");
  Ask(ann, CSM_RICH_MAN_ROOM_ENTER, {});
  auto& board = ann.Kept(SCM_RICH_MAN_ROOM_INFO);
  // Renews the hand to 2 cards but leaves the rest of the board alone: 1 means played, 2 means
  // kept. The second die card therefore meets the number 3 that is still set for the throw.
  const auto left = [&](std::uint32_t card, const char* word) {
    board.CardItemInfo = {TCardItemInfo{card, 2}};
    Ask(ann, CSM_RICH_MAN_USE_ITEM, {.ItemInfo = TCardItemInfo{card, 1}, .Itemparam = {Text(word)}});
    return board.CardItemInfo[0]->ItemCnt;
  };
  EXPECT_EQ(left(CardItemID_Recover, ""), 2u) << "nothing holds her";
  EXPECT_EQ(left(CardItemID_DicePoint, "3"), 1u);
  EXPECT_EQ(left(CardItemID_DicePoint, "5"), 2u) << "another number for the same throw";
}

TEST_F(CaptainsAtSea, TakeWhatTheyBoughtOnTheNextVoyage) {
  constexpr std::uint32_t kDie = 17, kDieItem = 1500038;   // for sale; in the storage
  Room ann = RoomOf("ann");
  // Gives 0 when the hand has no entry for the card.
  const auto cards = [&] {
    const auto held = FindBy(ann.Kept(SCM_RICH_MAN_ROOM_INFO).CardItemInfo, &TCardItemInfo::ItemStdId,
                             std::uint32_t(CardItemID_Bomb));
    return held ? held->ItemCnt : 0;
  };
  const auto throws = [&] { return ann.Kept(SCM_RICH_MAN_ROOM_INFO).DiceInfo->DiceCnt; };
  Ask(ann, CSM_RICH_MAN_ROOM_ENTER, {});
  const std::uint32_t first = throws();
  // So many steps for each player let the report end the voyage, which RoomId 0 then confirms.
  for (const auto& player : ann.Kept(SCM_RICH_MAN_ROOM_INFO).PlayerInfo) player->WalkCnt = 1000;
  Ask(ann, CSM_RICH_MAN_ROOM_REPORT);
  EXPECT_EQ(ann.Kept(SCM_RICH_MAN_ROOM_INFO).RoomId, 0u);
  Earn(ann, WARSHIP::ECurrencyType_RichMan_Score, 10000);
  Ask(ann, CSM_RICH_MAN_GRID_SHOP, {.BuyId = CardItemID_Bomb, .BuyCnt = 2});
  Ask(ann, CSM_RICH_MAN_GRID_SHOP, {.BuyId = kDie, .BuyCnt = 3});
  EXPECT_EQ(cards(), 2u);
  Ask(ann, CSM_RICH_MAN_ROOM_ENTER, {});
  EXPECT_EQ(cards(), 2u);
  // The first voyage's throws were never used and stay, entering adds as many again, and the 3
  // bought come on top: if first were 5, this would be 13.
  EXPECT_EQ(throws(), first + first + 3);
  EXPECT_EQ(HeldOf(ann, kDieItem), 0u) << "it is a throw";
}
