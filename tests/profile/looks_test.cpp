// What a captain changes about how others see him: tried on, paid for, worn, and taken off again.
#include "data/global/battle/arena_items.h"
#include "data/global/battle/gift_records.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/shops/gifts.h"
#include "data/tables/queries.h"
#include "handlers/player/frames.h"
#include "handlers/player/head_icons.h"
#include "handlers/player/role_titles.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "profile/UserInfoFlowerAndEggUILogic.h"
#include "profile/UserInfoUILogic.h"
#include "profile/looks/ArenaSpecialEffectUILogic.h"
#include "profile/looks/HeadSkinUILogic.h"
#include "profile/looks/NewTitleUILogic.h"
#include "shop/gifts/RankPromotionPackUILogic.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdRoleTitle.h"
#include "tests/fixtures/covered.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"

namespace {
// Goes through what a captain can change about his looks: portraits, frames, titles, figures and
// battle effects, and also the gifts he was given and a pack offered on promotion. The fixture
// sends the scenario's records to the client before it opens his own profile, so the page has
// something to show. Tests touch the pages and then compare the client's data with the server's
// records in room. For rented things the clock is set to their end and EachSecond is made to
// happen.
struct Looks : Lobby, testing::Test {
  Looks() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    room.Tell(PROTO_HEAD_ICON::SM_HEAD_ICON_LIST);
    room.Tell(PROTO_HEAD_ICON::SM_HEAD_ICON_USED);
    room.Tell(PROTO_HEAD_ICON::SM_HEAD_SKIN_LIST);
    room.Tell(PROTO_HEAD_ICON::SM_HEAD_SKIN_USED);
    room.Tell(PROTO_ROLETITLE::SM_ROLETITLE_LIST);
    room.Tell(PROTO_FRAME::SM_FRAME_LIST);
    Open<UserInfoUILogic>(OwnProfile());
    Pass(0.5f);
  }
  // Read from the server's purse, so a price counts only once the server has really taken it.
  std::uint32_t Diamonds() { return standin::AmountOf(room, 1); }
  // The server has to be declared before room, because members are made in this order and room
  // refers into it.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Looks, APortraitIsChosenOnThePage) {
  auto& page = GetUI<UserInfoUILogic>();
  Touch(page, "HeadIconButton");
  Frame();
  Touch(&CellOf(page, "HeadIconGrid", 0));
  Frame();
  // Remembered while it is only a preview; after OkButton the small portrait on the page must show
  // the same picture.
  const std::string other = GetUIComponet<Texture>(*page.GetGameObject(), "BigIcon")->path;
  Touch(page, "OkButton");
  Frame();
  EXPECT_EQ(TextOf(page, "OkButton/Label"), Localise("ID_Head_Status_Use"));
  EXPECT_EQ(GetUIComponet<Texture>(*page.GetGameObject(), "HeadIconButton/HeadIcon")->path, other);
}

TEST_F(Looks, APortraitThatComesOrGoesMeanwhileIsSeen) {
  constexpr std::uint32_t kMermaid = 22;
  auto& page = GetUI<UserInfoUILogic>();
  Touch(page, "HeadIconButton");
  Frame();
  // Counts the cells that are on show and carry no lock. It lets a frame pass first, so each call
  // sees the page after the latest news. Activity is asked for through the hierarchy, since a cell
  // under a hidden parent isn't seen either.
  const auto owned = [&] {
    int count = 0;
    Frame();
    for (const auto& cell : GetUIGameObject(*page.GetGameObject(), "HeadIconGrid")->Children())
      count += cell->IsActiveInHierarchy() && !GetUIGameObject(*cell, "Lock")->IsActiveInHierarchy();
    return count;
  };
  const int before = owned();
  // The item that brings a portrait has the number 1502100 plus the portrait's own: here 1502122.
  standin::Give(room, 1502100 + kMermaid, 1);
  EXPECT_EQ(owned(), before + 1);
  Receive(PROTO_HEAD_ICON::SM_HEAD_ICON_DELETE, {.head_icon_id = kMermaid});
  EXPECT_EQ(owned(), before);
}

TEST_F(Looks, AFrameIsBoughtWornAndTakenOff) {
  auto& page = GetUI<UserInfoUILogic>();
  page.ShowFrames();
  Frame();
  const std::uint32_t before = Diamonds();
  // Walks through the frames until the button offers to buy. The loop needs no limit: past the
  // last cell CellOf throws, which fails the test.
  for (int i = 0; TextOf(page, "FrameTrueButton/Label") != Localise("ID_Shop_BuyTitle"); ++i) {
    Touch(&CellOf(page, "FrameNamesGrid", i));
    Frame();
  }
  // The same button has three uses in turn, told by its label: it buys the frame, puts it on, and
  // takes it off. Buying alone doesn't put it on, hence the second touch.
  Touch(page, "FrameTrueButton");
  Frame();
  EXPECT_LT(Diamonds(), before);
  Touch(page, "FrameTrueButton");
  Frame();
  EXPECT_EQ(TextOf(page, "FrameTrueButton/Label"), Localise("ID_Frame_TakeOff"));
  Touch(page, "FrameTrueButton");
  Frame();
  EXPECT_EQ(TextOf(page, "FrameTrueButton/Label"), Localise("ID_FrameEnable"));
}

TEST_F(Looks, WhoWantsToWearAFrameThatEndsDoesNotBuyIt) {
  using namespace PROTO_FRAME;
  auto& page = GetUI<UserInfoUILogic>();
  page.ShowFrames();
  Frame();
  for (int i = 0; TextOf(page, "FrameTrueButton/Label") != Localise("ID_Shop_BuyTitle"); ++i) {
    Touch(&CellOf(page, "FrameNamesGrid", i));
    Frame();
  }
  Touch(page, "FrameTrueButton");
  Frame();
  ASSERT_EQ(TextOf(page, "FrameTrueButton/Label"), Localise("ID_FrameEnable"));
  Pass(2);
  // The frame bought last stands at the end of the server's list. Only the client is told that it
  // is gone, while the page still stands on it.
  Receive(SM_FRAME_DEL, {.stdframeid = room.Kept(SM_FRAME_LIST).frame_list.back()->stdframeid});
  int asked = 0;
  // From here messages go no further than this counter, which counts requests to buy; the old way
  // of sending is kept to be put back.
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { asked += command == CM_FRAME_GET; });
  // The first touch was meant for wearing, on a button that has just turned into one for buying,
  // so it must ask for nothing. The second, two seconds later, is made knowingly and asks once.
  for (const int expected : {0, 1}) {
    // Touched at once, without letting time pass first, so that the touch falls right after the
    // frame has gone.
    TouchAtOnce(page, "FrameTrueButton");
    EXPECT_EQ(asked, expected);
    Pass(2);
  }
  // Must be put back before the test ends: the counter refers to a local variable that is gone
  // after that.
  gLink.send = serve;
}

TEST_F(Looks, WhatGaveWayToSomethingRentedIsWornAgainWhenThatEnds) {
  using namespace PROTO_FRAME;
  using namespace PROTO_HEAD_ICON;
  using namespace PROTO_ROLETITLE;
  const auto end = std::uint32_t(room.time()) + 60;
  // Of each kind he gets one thing to keep and one that ends in 60 seconds. An end that isn't set
  // means that it stays.
  room.Kept(SM_FRAME_LIST).frame_list = {FrameUnit{.frameid = "own", .stdframeid = 2},
                                         FrameUnit{.frameid = "rented", .stdframeid = 3, .endtime = end}};
  room.Kept(SM_ROLETITLE_LIST).roletileinfo = {RoleTitleInfo{.titleid = "own", .titlestdid = 3},
                                               RoleTitleInfo{.titleid = "rented", .titlestdid = 8, .duetime = end}};
  room.Kept(SM_HEAD_ICON_LIST).head_icon_list = {
      THeadIconData{.head_icon_id = 1, .head_icon_stdid = 1}, THeadIconData{.head_icon_id = 2, .head_icon_stdid = 2},
      THeadIconData{.head_icon_id = 3, .head_icon_stdid = 3, .over_time = end}};
  room.Kept(SM_HEAD_SKIN_LIST).head_skin_list = {THeadSkin{.head_skin_stdid = 2},
                                                 THeadSkin{.head_skin_stdid = 3, .over_time = end}};
  room.Tell(SM_FRAME_LIST);
  room.Tell(SM_ROLETITLE_LIST);
  room.Tell(SM_HEAD_ICON_LIST);
  room.Tell(SM_HEAD_SKIN_LIST);
  // His own things go on first, so that the rented ones push them aside and there is something to
  // return to.
  for (const auto& [name, id] : {std::pair("own", 2u), std::pair("rented", 3u)}) {
    SendToServerFrameAdorn(name, 0);
    SendToServerEquipRoleTitle(name);
    // Frames and titles are asked for by the name of the piece, portraits and figures by number,
    // which is why each pair carries both.
    SendToServerHeadIconChange(int(id));
    SendToServerSKIN_CHANGE(int(id));
    // The figure he wears and the one he shows are two settings, and each has to find its own way
    // back.
    SendToServerSKIN_CHANGE_SHOW(int(id));
  }
  // Five looks in one line, so a failure shows at a glance which of them didn't change.
  const auto worn = [] {
    const auto& figure = Datas<HeadIcons>().GetHEAD_SKIN();
    return Format("frame {0}, title {1}, portrait {2}, figures {3} {4}", Datas<Player>().PlayerInfo->RoleFrameStdID,
                  Datas<RoleTitles>().mQuipedTitleID, Datas<Player>().PlayerStdHeadIconID, figure.wearID,
                  figure.SkinShowId);
  };
  EXPECT_EQ(worn(), "frame 3, title 8, portrait 3, figures 3 3");
  // The clock stands exactly at the end; a thing is over at that second, not after it.
  room.time = [=] { return std::int64_t(end); };
  standin::Happen(standin::EachSecond, room);
  EXPECT_EQ(worn(), "frame 2, title 3, portrait 2, figures 2 2");
}

TEST_F(Looks, ATitleTakesTheLooksOfAnotherOneForAPrice) {
  auto& titles = Open<NewTitleUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextOf(titles, "RoleTitleUseButton/Label"), Localise("ID_Skill_Use")) << "the worn one comes first";
  // The left list has an order of its own, so title 8 is looked for by its name on the page.
  for (int i = 0; i < int(Datas<RoleTitles>().mRoleTitleInfos.size()); ++i) {
    Touch(&CellOf(titles, "LeftTitleGrid", i));
    Frame();
    if (TextOf(titles, "TitleInfo/RoleTitleName") == Localise(GetMetaData<StdRoleTitle>(8)->name.key)) break;
  }
  const std::uint32_t before = Diamonds();
  // The look is recognised by its price of 300. It turns out below to be that of title 3.
  for (int i = 0; i < 3 && TextOf(titles, "ConsumValue") != "300"; ++i) {   // all stay in the list
    Touch(&CellOf(titles, "RightTitleGrid", i));
    Frame();
  }
  Touch(titles, "BuyButton");
  Answer();
  EXPECT_EQ(Diamonds(), before - 300);
  // The title stays number 8 and only borrows the looks of number 3. That is why 8, not 3, is
  // expected as the worn one at the end.
  EXPECT_EQ(Datas<RoleTitles>().GetRoleTitleData(8u)->titleshowstdid, 3u);
  EXPECT_FALSE(IsShown(titles, "BuyButton"));
  Touch(titles, "RoleTitleUseButton");
  Frame();
  EXPECT_EQ(Datas<RoleTitles>().mQuipedTitleID, 8u);
}

TEST_F(Looks, AFigureIsBoughtAndWorn) {
  auto& figures = Open<HeadSkinUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextOf(figures, "DescribeName"), ToText(GetMetaData<StdHeadSkin>(1)->Name)) << "the one that he wears";
  Touch(&CellOf(figures, "SkinTypeGrid", 0));
  Frame();   // back to the list of its class
  Touch(&CellOf(figures, "SkinGrid", 2));
  Frame();
  const std::uint32_t before = Diamonds();
  Touch(figures, "BuyButton");
  Answer();
  EXPECT_EQ(Diamonds(), before - 600);
  // As with frames, the button first buys and then puts on; once the figure is worn it has nothing
  // left to offer and disappears.
  Touch(figures, "BuyButton");
  Frame();
  EXPECT_EQ(Datas<HeadIcons>().GetHEAD_SKIN().wearID, 3u);
  EXPECT_FALSE(IsShown(figures, "BuyButton"));
  // Another figure than the worn one is chosen before leaving, or the check at the end couldn't
  // tell the last one looked at from the one he wears.
  Touch(&CellOf(figures, "SkinGrid", 1));
  Frame();
  const std::string chosen = TextOf(figures, "DescribeName");
  figures.OnClose();
  Frame();
  EXPECT_FALSE(figures.IsVisible());
  Open<HeadSkinUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextOf(figures, "DescribeName"), chosen) << "he finds what he looked at last";
}

TEST_F(Looks, TheColumnBesideALargeFigureGoesToHerCard) {
  auto& figures = Open<HeadSkinUILogic>();
  Pass(0.5f);
  Touch(&CellOf(figures, "SkinTypeGrid", 0));
  Frame();
  const SceneObject& card = CellOf(figures, "SkinGrid", 3);
  Touch(Weak<SceneObject>(&CellOf(figures, "SkinGrid", 3)));
  Pass(0.5f);
  EXPECT_TRUE(GetUIGameObject(card, "Selected")->IsActive());
  // Measured only after half a second, when the list has come to rest.
  const float height = PlaceOnScreen(card).y;
  EXPECT_LT(std::abs(height), 200) << "near the middle";
  // The neighbour belongs to the same column, so choosing her mustn't move the list at all; the
  // heights are compared exactly.
  Touch(Weak<SceneObject>(&CellOf(figures, "SkinGrid", 2)));
  Pass(0.5f);
  EXPECT_EQ(PlaceOnScreen(card).y, height) << "within it nothing moves";
}

TEST_F(Looks, FiguresStayAsTheyWereBehindAnotherPage) {
  auto& figures = Open<HeadSkinUILogic>();
  Pass(0.5f);
  Touch(&CellOf(figures, "SkinTypeGrid", 2));
  Frame();
  Touch(figures, "btnWearShow");
  Pass(0.5f);
  // Names and counts together, since a page built anew could show the right figures with wrong
  // numbers.
  const std::string before = TextsOf(figures, "SkinName") + TextsOf(figures, "SkinCount");
  CoverForAWhile(*this);
  EXPECT_EQ(TextsOf(figures, "SkinName") + TextsOf(figures, "SkinCount"), before);
  EXPECT_FALSE(IsShown(figures, "TwoInterface"));
}

TEST_F(Looks, EachClassOfFiguresHasItsTabHoweverTheyAreOrdered) {
  // Opens the page anew and closes it again, so the second call builds its tabs from the changed
  // rows.
  const auto tabs = [this] {
    auto& figures = Open<HeadSkinUILogic>();
    Pass(0.5f);
    const std::string names = TextsOf(figures, "Label");
    figures.Close();
    Pass(0.5f);
    return names;
  };
  const std::string before = tabs();
  for (const auto& row : EveryRow<StdHeadSkin>()) {
    StdHeadSkin skin = *row;
    // Moves each class down by a thousand times its number: class 1 by 1000, class 2 by 2000.
    // Later classes thus come before earlier ones in the table, while the order within a class
    // stays. The tabs must not follow.
    skin.Index -= 1000 * skin.Classify;
    SetMetaData(skin);
  }
  EXPECT_EQ(tabs(), before);
}

TEST_F(Looks, ClassesOfFiguresThatAreLeftOutHaveNoTab) {
  constexpr int kLeftOut = 2, kHidden = 1;
  for (const auto& row : EveryRow<StdHeadSkin>()) {
    StdHeadSkin skin = *row;
    if (skin.Classify != kLeftOut) continue;
    // Each figure of the class is hidden, so the class has nothing left to show and its tab has to
    // go.
    skin.Display = kHidden;
    SetMetaData(skin);
  }
  auto& figures = Open<HeadSkinUILogic>();
  Pass(0.5f);
  // With class 2 gone, the second tab must belong to the next class. An empty tab left in its
  // place would show no names.
  Touch(&CellOf(figures, "SkinTypeGrid", 1));
  Pass(0.5f);
  EXPECT_NE(TextsOf(figures, "SkinName"), "") << "of the class after it";
}

TEST_F(Looks, OfEachKindOneBattleEffectIsShown) {
  room.Tell(PROTO_CLIENT_ARENA_SPECIAL_EFFECT::SCM_ARENA_SPECIAL_EFFECT_LIST);
  auto& effects = Open<ArenaSpecialEffectUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextOf(effects, "btnPro/Label"), Localise("ArenaSpecialEffectKillUnUsePro"))
      << "the one in use comes first";
  Touch(effects, "btnFace");
  Frame();
  EXPECT_EQ(TextOf(effects, "btnFace/Label"), Localise("ArenaSpecialEffectKillUnUseFace"));
  // Putting on another effect of the same kind has to take off the one shown before.
  EXPECT_FALSE(Datas<ArenaSpecialEffects>().GetArenaSpecialEffectData(1)->IsShow);
}

TEST_F(Looks, GiftsAreListedWhateverTheirGiversAreCalled) {
  // Two stored entries that lack parts: they have to be passed over without spoiling those added
  // after them.
  GamePrefs::SetStringValue(PrefsType_Egg, "broken;a,b;");
  // The giver's name holds the very comma and semicolon that part the stored entries, and a
  // percent sign too; it must come back unchanged.
  KeepGift(PrefsType_Egg, "A,b;100%", room.role, 3);
  // A gift to somebody else, kept in the same place. So of the four entries only one is his.
  KeepGift(PrefsType_Egg, "Mara", "another role", 1);
  const auto gifts = GiftsTo(room.role, PrefsType_Egg);
  ASSERT_EQ(gifts.size(), 1u);
  EXPECT_EQ(gifts[0].giver + " " + gifts[0].count, "A,b;100% 3");
  auto& list = Open<UserInfoFlowerAndEggUILogic>(int(PrefsType_Egg));
  Pass(0.5f);
  SetLocalText("ID_SlipperClearSureTwo", "{0} {1}");
  Touch(list, "Eliminate");
  Pass(0.5f);
  // Digits are grouped by fours: 10000 is written "1,0000".
  EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), "1,0000 ID_Gold");
  Answer();
  EXPECT_EQ(room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->eggCnt, 0u);
}

TEST_F(Looks, APromotionBringsAPack) {
  // The pack ends an hour from now, so the offer still has time to count down when it opens.
  Receive(PROTO_LEVELUP_PACK::SM_UPDATE,
          {.pack = PROTO_LEVELUP_PACK::TPack{.ID = 26, .ExpireTime = std::uint32_t(room.time()) + 3600}});
  auto& offer = Open<RankPromotionPackUILogic>(nullptr);
  Pass(0.5f);
  EXPECT_NE(TextOf(offer, "XianJiaLabel"), "");
  EXPECT_TRUE(IsShown(offer, "BuyButton"));
  EXPECT_NE(TextOf(offer, "TimeLabel"), "0");
}
