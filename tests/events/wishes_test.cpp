// The wishing pool, from the wish until it comes true.
#include "events/wishes/PromisePoolFrameUILogic.h"

#include "data/global/minigames/wish_pool.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WISHPOOL.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWishItem.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lobby_entries.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"

namespace {
// Follows a wish from the choice of an item, through the presents opened for points, to the moment
// it comes true, and checks how points are earned and announced. `room.Kept` is the server's side
// and `Pool` the player's, so what a test writes into the first shows in the second only after a
// message. The constructor sends the role before it runs the events of a first login.
struct Wishes : Lobby, testing::Test {
  Wishes() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Name = "Mara", .Level = 9};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    standin::Happen(standin::FirstLogin, room);
  }
  // Looks the pool up at each call, so a test needn't hold a reference while messages replace the
  // data. There must be a pool by then, as the pointer is not checked.
  static const PROTO_WISHPOOL::TSM_WISHPOOL_INFO& Pool() { return *Datas<WishPool>().WishPoolInfo; }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(Wishes, AreCountedOnlyWhenTheyAreLimited) {
  StdWishItem wish;
  wish.Id = 7;
  // No limit is set yet, and -1 says so; 0 would mean that none is left.
  EXPECT_EQ(WishesLeft(wish), -1);
  wish.forpurchasing = 3;
  EXPECT_EQ(WishesLeft(wish), 3);
  // A limit of 3 without an entry leaves all 3. Once the pool has an entry for the wish, its count
  // is what matters, even when it is 0.
  Datas<WishPool>().WishPoolInfo = PROTO_WISHPOOL::TSM_WISHPOOL_INFO{
      .WishItems = {PROTO_WISHPOOL::TWishItem{.WishItemId = 7, .WishResidueCount = 0}}};
  EXPECT_EQ(WishesLeft(wish), 0);
}

TEST_F(Wishes, ComeTrueBehindOneOfThePresents) {
  room.Kept(PROTO_WISHPOOL::SM_WISHPOOL_INFO).WishValue = 50'000;
  auto& screen = Open<PromisePoolFrameUILogic>();
  Pass(0.5f);
  Touch(screen, "Choice/WishButton");
  Pass(0.5f);
  // Remembered now, because the target goes back to 0 when the wish comes true.
  const std::uint32_t wish = Pool().TargetWishItemId;
  ASSERT_TRUE(wish);
  int opened = 0;
  // Ends when the target is cleared, after 18 presents at the latest. The present that grants the
  // wish is counted too: granted by the fifth, `opened` is 5, and five times the unit price is
  // gone from the 50,000.
  for (; Pool().TargetWishItemId && opened < 18; ++opened) {
    Touch(GetUIGameObject(CellOf(screen, "Room/Presents", opened), "Present"));
    Pass(2.5f);
  }
  const auto row = GetMetaData<StdWishItem>(int(wish));
  EXPECT_EQ(Pool().WishValue, 50'000u - std::uint32_t(opened * row->unitprice));
  EXPECT_EQ(TextOf(screen, "Bottom/ItemName"), ToText(GetMetaData<StdItem_Stuff>(row->itemID)->item_name));
  EXPECT_EQ(TextOf(screen, "Bottom/ItemLabel"), Format("×{0}", row->itemnum));
  // The page for a new ship lies on top and has to go before the mask can be touched.
  CloseByName("NewGetWarShipUILogic");   // it was a ship
  Pass(0.5f);
  Touch(screen, "Mask");
  // The way back takes time: after 0.8 seconds the room is still there, after 1.2 the choice is.
  Pass(0.8f);
  EXPECT_TRUE(IsShown(screen, "Room"));
  Pass(0.4f);
  EXPECT_TRUE(IsShown(screen, "Choice")) << "he may wish for something else";
}

// Else the old end would stand there, and giving it up wouldn't be asked about.
TEST_F(Wishes, EndAnewWhenTheSameIsWishedForAgain) {
  using namespace PROTO_WISHPOOL;
  room.Send(SM_WISHPOOL_INFO, {.WishItems = {TWishItem{.WishItemId = 7, .ExpireTime = 100}}});
  room.Send(SM_WISHPOOL_TARGET, {.WishItemId = TWishItem{.WishItemId = 7, .ExpireTime = 900}});
  // The new wish takes the place of the entry with the same id instead of being added beside it.
  ASSERT_EQ(Pool().WishItems.size(), 1u);
  EXPECT_EQ(Pool().WishItems[0]->ExpireTime, 900u);
}

TEST_F(Wishes, ComeWithGoldThatIsSpent) {
  // A reference, so it shows what the server holds after the spending, while `before` is a copy
  // and keeps the old points.
  const auto& pool = room.Kept(PROTO_WISHPOOL::SM_WISHPOOL_INFO);
  const std::uint32_t before = pool.WishValue;
  // 120,000 gold in two parts brings 20 points in all.
  for (int i = 0; i < 2; ++i) standin::Did(room, standin::Goal::SPEND_GOLD, 60'000);
  EXPECT_EQ(pool.WishValue, before + 20);
  EXPECT_EQ(pool.NEED_DEC_Gold, 30'000u);
}

TEST_F(Wishes, NeedPoints) {
  room.Kept(PROTO_WISHPOOL::SM_WISHPOOL_INFO).WishValue = 1;
  auto& screen = Open<PromisePoolFrameUILogic>();
  Pass(0.5f);
  Touch(screen, "Choice/WishButton");
  Pass(0.5f);
  Touch(GetUIGameObject(CellOf(screen, "Room/Presents", 0), "Present"));
  // One point is enough to choose a wish but not to open a present: none is opened, and the point
  // isn't taken.
  EXPECT_TRUE(Pool().TargetShootItems.empty());
  EXPECT_EQ(Pool().WishValue, 1u);
}

TEST_F(Wishes, PointsThatHeHasNotSeenAreAnnouncedWhereThePoolStands) {
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 30;
  // The rank was changed on the server's side only, so the role is sent again.
  room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
  // The first message sets what he knows, 5 points; the rise to 15 is the news. Opening the pool
  // counts as having seen it.
  room.Send(PROTO_WISHPOOL::SM_WISHPOOL_INFO, {.WishValue = 5});
  room.Send(PROTO_WISHPOOL::SM_WISHPOOL_WISHVALUE, {.WishValue = 15});
  EXPECT_TRUE(HasWishPoolNews());
  EXPECT_TRUE(HasEntryNews(EntryAt("YaoJiangButton")));
  Open<PromisePoolFrameUILogic>();
  Pass(0.5f);
  EXPECT_FALSE(HasWishPoolNews());
}
