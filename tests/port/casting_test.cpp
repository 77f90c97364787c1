// Great ships: what goes in, who helps, and the day of the launch.
#include "core/lookups/items.h"
#include "core/text/dates.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/port/ship_casting.h"
#include "lobby/launch/launch_gifts.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "port/casting/BarrageUILogic.h"
#include "port/casting/CastChoice.h"
#include "port/casting/NavalPortCastShipSailUILogic.h"
#include "port/casting/NavalPortCastShipSelectMaterialUILogic.h"
#include "port/casting/NavalPortCastShipUILogic.h"
#include "port/casting/cast_lists.h"
#include "port/casting/cast_rewards.h"
#include "tables/StdCastPreWarship.h"
#include "tables/StdCastitem.h"
#include "tables/StdCastship.h"
#include "tables/StdCastshipClientGlobal.h"
#include "tables/StdCastsys.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/home_port.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Follows great ships from the first material to the launch, with their helpers, followers,
// rankings and rules. The Casting fixture gives the captain a warship, materials and diamonds;
// Begin then opens the cruiser, Fill and FillAll cast her systems, and Yard shows the screen.
// room.Kept is the room's own state and Datas<CastShips> what the client knows, which changes as
// messages arrive. Tests of CastChoice, ShareOfCast, AddRanks and LaunchObstacle call the rules
// directly, without a screen.
constexpr std::uint32_t kCruiser = 1, kKeel = 1001;
constexpr std::uint32_t kPlating2 = 1201012, kPlating3 = 1201013;

namespace {
struct Casting : HomePort {
  Casting() {
    // Room and client must agree on who the captain is, since his own launch is told from those of
    // others by this id.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Id = room.role;
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    // The warship is read from the table, so the fixture still fits if another one is named there.
    const auto needed = GetMetaData<StdCastPreWarship>(1);
    room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {
        PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(needed->PreWarshipId2), .Rank = 8, .Equiped = 1}};
    room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST, room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST));
    // These amounts are what the first test reckons with: the keel takes 130 and 15 pieces and 180
    // diamonds.
    Own({{kPlating2, 133}, {kPlating3, 17}}, 3680);
  }
  // Replaces the whole store and the diamonds; nothing is added to what was there. The kind also
  // serves as the id of the item, so each kind may be listed once. The room's state is changed
  // first and then sent, which keeps both sides equal.
  void Own(const List<std::pair<std::uint32_t, std::uint32_t>>& items, std::uint32_t diamonds) {
    auto& pack = room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items;
    pack.clear();
    for (const auto& [kind, count] : items)
      pack.push_back(PROTO_ITEM::TCltItemInfo{.ItemID = kind, .StdItemId = kind, .Count = count});
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = diamonds;
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
    room.Send(PROTO_DIAMOND::SM_DIAMOND, room.Kept(PROTO_DIAMOND::SM_DIAMOND));
  }
  // Lets a second pass after opening, so that the cells are there to be touched.
  NavalPortCastShipUILogic& Yard() {
    auto& screen = Open<NavalPortCastShipUILogic>();
    Pass(1);
    return screen;
  }
  // Looked up anew on each call, as an answer may have changed the entry. It is empty until she
  // has been opened.
  Ref<TCastship> Ship() { return ValueAt(Datas<CastShips>().CastShipSelfShipDic, kCruiser); }
  // Answers come at once here, so the ship must be known right after the request.
  void Begin() {
    SendToServerCastShipSelfShipOpen(kCruiser);
    ASSERT_TRUE(Ship());
  }
  // Offers the whole store of each material and leaves it to Choose to take no more than fits.
  // What was chosen is then sent in one request.
  void Fill(std::uint32_t system) {   // with whatever is in the store
    CastChoice choice(GetMetaData<StdCastsys>(int(system)), GetCastShipCastingSysInfo(system, Ship()), false);
    for (const auto& item :
         RowsWhere(&StdCastitem::CastitemGroupId, GetMetaData<StdCastsys>(int(system))->SelfItemGroupid))
      choice.Choose(*item, HeldOf(*item));
    SendToServerCastShipSelfCasting(kCruiser, system, choice.Items());
  }
  void FillAll() {
    constexpr std::uint32_t kStarIron = 1700204;
    Own({{kStarIron, 200}}, 0);
    // A finished system opens further ones, so one pass isn't enough. The rounds are limited, and
    // systems that aren't being cast are passed over.
    for (int round = 0; round < 16; ++round)
      for (const auto& system : List<Ref<TCastsys>>(Ship()->Castsys))
        if (system->Castsys_Status == ECastsysStatus_Casting) Fill(system->CastsysStdID);
  }
};
}

TEST_F(Casting, AllFillsInWhatIsNeededAndExactlyThatIsSent) {
  Begin();
  auto& yard = Yard();
  EXPECT_EQ(GetUIComponet<Label>(CellOf(yard, "Systems", 0), "MyProgressValue")->text, "0/2000");
  Touch(Weak<SceneObject>(&CellOf(yard, "Systems", 0)));
  Pass(0.5f);
  auto& screen = GetUI<NavalPortCastShipSelectMaterialUILogic>();
  // A plain pattern makes the label independent of the wording in the language tables.
  SetLocalText("ID_CastShip_CastSelfProgress", "{0}/{1}");
  Tap(screen, "AllSelectButton");
  // Pieces can't be divided, so the last one may go beyond the mark, here by 5.
  EXPECT_EQ(TextOf(screen, "ProgressLabel"), "2005/2000");
  room.Send(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = 9999});   // money that arrives in between changes nothing
  OpenByName("EmailUILogic");                                // neither does another page
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  Tap(screen, "OKButton");
  EXPECT_EQ(TextOf(screen, "ProgressLabel"), "2005/2000");
  SetLocalTexts({});
  Answer();
  // The 9999 were only sent to the client and never kept in the room, so the price is still taken
  // from 3680.
  EXPECT_EQ(int(room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond), 3680 - 180);
  // 133 less the 130 that were chosen; of the other plating 17 less 15.
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kPlating2), 3u);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kPlating3), 2u);
  EXPECT_EQ(GetCastShipCastingSysStatus(kKeel, Ship()), ECastsysStatus_Castend);
  EXPECT_EQ(Ship()->Castsys.size(), 3u) << "frames and bulkheads are open";
}

TEST_F(Casting, GainsAreToldAndLossesAreNot) {
  Begin();
  const std::size_t before = Toasts().size();
  // From nothing to 130 is a gain and gets a toast; from 130 down to 90 is a loss and gets none.
  for (const std::uint32_t value : {130, 90})
    room.Send(SCM_CASTSHIP_SELF_CASTING, {.CastshipStdID = kCruiser, .CastsysStdID = kKeel, .CastValue_Self = value});
  EXPECT_EQ(Toasts().size(), before + 1);
}

TEST_F(Casting, AGunAmongTheMaterialsSaysForWhichShipsItIs) {
  const auto materials = RowsWhere(&StdCastitem::CastitemGroupId, GetMetaData<StdCastsys>(int(kKeel))->SelfItemGroupid);
  // A copy of the first material is linked to a weapon and put in place of the row. The second
  // stays as it was, for comparison.
  StdCastitem gun = *materials[0];
  gun.linkitem = FirstRow(&StdItem_Stuff::item_type, int(EItemType_Weapon))->id;
  SetMetaData(gun);
  const auto& screen = Open<NavalPortCastShipSelectMaterialUILogic>(CastTarget{.system = kKeel});
  Pass(0.5f);
  EXPECT_TRUE(GetUIGameObject(CellOf(screen, "MaterialGrid", 0), "ShipType")->IsActive());
  EXPECT_FALSE(GetUIGameObject(CellOf(screen, "MaterialGrid", 1), "ShipType")->IsActive());
}

TEST_F(Casting, AHelperGivesHisShareAndLessWhileHeIsTired) {
  const auto system = GetMetaData<StdCastsys>(int(kKeel));   // 2000, of which helpers may give 800
  const auto item = FirstRow<StdCastitem>(
      [&](auto& row) { return row.CastitemGroupId == system->FansItemGroupId && row.linkitem == int(kPlating2); });
  Own({{kPlating2, 5000}}, 0);
  CastChoice fresh(system, nullptr, true);
  fresh.Choose(*item, 5000);
  // Of the 5000 offered only as much is taken as the helpers' share of 800 allows.
  EXPECT_EQ(fresh.CountOf(item->Id), 800);
  // 1500 and 100 are in already, which leaves 400 of the 2000. That is less than the 700 the
  // helpers might still give, so 400 is the limit.
  CastChoice tired(system, TCastsys{.CastValue_Self = 1500, .CastValue_Fans = 100}, true);
  EXPECT_EQ(tired.UnitValue(*item), 5);
  tired.Choose(*item, 5000);
  EXPECT_EQ(tired.Value(), 400) << "more doesn't fit into the whole";
  // Choose sets the count and doesn't add to it: a negative one leaves nothing chosen.
  tired.Choose(*item, -10);
  EXPECT_TRUE(tired.Items().empty());
  StdCastitem trifle = *item;
  trifle.AddCastValue = 1;   // half of it is nothing
  tired.Choose(trifle, 5000);
  // With a unit value of 0 the share would never be filled, so the choice stops at a single unit.
  EXPECT_EQ(tired.CountOf(item->Id), trifle.CostCountUnit) << "no store is emptied for nothing";
}

TEST_F(Casting, ShareIsReachedExactlyAtItsMark) {
  // Shares are in ten-thousandths: 39 * 1040 of 104,000 must give exactly 3900. A result cut off a
  // little below it would deny a reward that is due.
  for (const int percent : {39, 53, 59, 78}) EXPECT_EQ(ShareOfCast(percent * 1040, 104'000), percent * 100);
  // An empty whole gives 0 and no division by zero.
  EXPECT_EQ(ShareOfCast(5, 0), 0);
  // More than the whole counts as the whole. The product of such values goes far beyond 32 bits.
  EXPECT_EQ(ShareOfCast(3'000'000'000, 2'000'000'000), 10'000);
}

TEST_F(Casting, WithoutAnOfferTheShipSeenLastIsShownAgain) {
  // The row is changed in place, so that everything that reads the table sees the change at once.
  auto& first = const_cast<StdCastship&>(*FirstRow(&StdCastship::defaultopen, 1));
  first.PreWarshipId = 1;
  // Opening and closing the yard makes her the ship that was seen last; only then is the offer
  // taken away.
  Yard().Close();
  Pass(0.5f);
  first.defaultopen = 0;
  const int warship = std::exchange(first.CastendWarshipId, 0);   // nor does anybody know what becomes of her
  auto& yard = Yard();
  // Needed only while the yard opens, and put back before she is begun.
  first.CastendWarshipId = warship;
  Touch(yard, "StartButton");
  Pass(0.5f);
  // The button begins the ship on show, so finding her here proves that she was the one.
  EXPECT_TRUE(Datas<CastShips>().CastShipSelfShipDic.Contains(std::uint32_t(first.Id)));
}

TEST_F(Casting, FromTheKeelToTheLaunch) {
  const std::uint32_t warship = std::uint32_t(GetMetaData<StdCastship>(int(kCruiser))->CastendWarshipId);
  Begin();
  auto& yard = Yard();
  FillAll();
  // The windows that follow the last casting get time to come up by themselves.
  Pass(4);
  EXPECT_EQ(int(Ship()->Castship_Status), int(ECastshipStatus_Castend));
  auto& sail = GetUI<NavalPortCastShipSailUILogic>();
  ASSERT_TRUE(sail.IsVisible()) << "she is done: when shall she be launched?";
  // The cells count from 0, so cell 20 stands for 20 minutes.
  Touch(Weak<SceneObject>(&CellOf(sail, "MinuteGrid", 20)));
  EXPECT_EQ(TextOf(sail, "MinuteLabel"), "20");
  sail.OnClose();
  Pass(0.5f);

  auto& rewards = Open<NavalPortCastShipStageReward>(int(kCruiser));
  Pass(0.5f);
  // Cell 3 is stage 4, as cells count from 0 and stages from 1.
  Touch(GetUIGameObject(CellOf(rewards, "StageAwardGrid", 3), "ReceiveButton"));
  EXPECT_TRUE(Datas<CastShips>().CastShipHaveGetStageAward(kCruiser, 4));
  EXPECT_TRUE(Datas<CastShips>().CastShipCanGetStageAward(kCruiser)) << "three more wait";
  rewards.OnClose();
  Pass(0.5f);

  SendToServerCastShipSelfShipDownWater(kCruiser, 1200);
  EXPECT_TRUE(Ship()->DownWaterTime);
  Frame();
  EXPECT_FALSE(IsShown(yard, "SetEnterWaterTime"));
  // The time is moved into the distant past in the room's list, so that the next second launches
  // her and nobody has to wait.
  FindBy(room.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships, &TCastship::CastshipStdID, kCruiser)->DownWaterTime = 1;
  standin::Happen(standin::EachSecond, room);
  Pass(0.5f);
  EXPECT_TRUE(Datas<Warships>().GetWarship(int(warship)));
  constexpr std::uint32_t kOfLaunch = 34;
  const auto letter = FindBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kOfLaunch);
  ASSERT_TRUE(letter) << "the list shows prizes";
  EXPECT_EQ(letter->TemplateParam[0], "6");
  EXPECT_FALSE(letter->items.empty());
  auto& party = GetUI<CastShipExhibitionUILogic>();
  ASSERT_TRUE(party.IsVisible());
  // The card of the new ship lies before the party and has to be closed first.
  CloseByName("NewGetWarShipUILogic");
  Pass(0.5f);   // her card comes first
  Tap(party, "OpenButton");
  EXPECT_TRUE(IsShown(party, "Gain"));
  party.OnClose();
  // Closing the party also forgets the launch it was held for.
  EXPECT_FALSE(Datas<CastShips>().DownWaterInfo);
}

TEST_F(Casting, HisLaunchStaysWhileOrdinaryShipsOfOthersAreLaunched) {
  // Announces a launch as everybody hears of it, with the captain who did it and the place he
  // reached.
  const auto launch = [&](const std::string& captain, std::uint32_t place) {
    room.Send(SCM_CASTSHIP_DOWNWATER_PUB,
              {.DownWater_Ship = TDownWater{
                   .CastshipStdID = kCruiser, .Role_Info = TRoleShowBase{.RoleID = captain}, .Rank = place}});
  };
  launch(Datas<Player>().RoleId(), 6);
  // One place behind the last that is made public, so this launch is an ordinary one and must not
  // push out his own.
  launch("another", std::uint32_t(GetMetaData<StdCastshipClientGlobal>(1)->DownWaterInPublicRank + 1));
  ASSERT_TRUE(Datas<CastShips>().DownWaterInfo);
  EXPECT_EQ(ToText(Datas<CastShips>().DownWaterInfo->Role_Info->RoleID), Datas<Player>().RoleId());
}

TEST_F(Casting, OthersAreFollowedHelpedAndNeverMixedUp) {
  auto& yard = Yard();
  // Going back and forth makes answers arrive for tabs that have just been left.
  for (const char* tab : {"OtherTagItem", "MyTagItem", "OtherTagItem"}) {
    Touch(yard, tab);
    Frame();
  }   // answers come at once here, also to a list that isn't there yet
  const std::string first = yard.OwnerOfShown();
  EXPECT_FALSE(first.empty());
  EXPECT_TRUE(IsShown(yard, "Casting"));
  // Holds on to the answer for the first ship, to send it again when another one is on show.
  const auto late = Datas<CastShips>().OtherCastShipInfo;
  Touch(Weak<SceneObject>(&CellOf(yard, "OtherCastShipGrid", 3)));
  EXPECT_NE(yard.OwnerOfShown(), first);
  room.Send(SCM_CASTSHIP_OTHER_SHIP_INFO, *late);
  EXPECT_FALSE(IsShown(yard, "Casting")) << "that is another captain's ship";

  Touch(Weak<SceneObject>(&CellOf(yard, "OtherCastShipGrid", 0)));
  Touch(yard, "FollowButton");
  EXPECT_TRUE(Datas<CastShips>().bIsCastShipMyMasters(first, yard.CastShipId()));
  // The server may tell of a follow that the client has already entered; the list must not grow by
  // it.
  room.Send(SCM_CASTSHIP_SELF_CARE_SHIP_APPEND, {.Carer = Datas<CastShips>().CastShipMyMasters[0]});
  EXPECT_EQ(Datas<CastShips>().CastShipMyMasters.size(), 1u) << "told twice";
  EXPECT_EQ(yard.OwnerOfShown(), first);
  SendToServerCastShipSelfCarerShipRemove(first, std::uint32_t(yard.CastShipId()));
  EXPECT_TRUE(Datas<CastShips>().CastShipMyMasters.empty());
}

TEST_F(Casting, LongListsComePageByPageOnce) {
  Begin();
  auto& fans = room.Kept(SCM_CASTSHIP_SELF_FANS_LIST, kCruiser).Fans;
  // The values fall from 1000, so the fans are already in the order of their places, 1 to 130.
  for (std::uint32_t i = 0; i < 130; ++i)
    fans.push_back(TFans{.Role_Info = TRoleShowBase{.Role_Name = ToText(i)}, .FansCastValue = 1000 - i});
  List<std::pair<Command, std::string>> asked;   // answers come a little later
  const auto answer =
      std::exchange(gLink.send, [&](Command command, std::string body) { asked.push_back({command, body}); });
  int requests = 0;
  const auto pass = [&](int frames) {
    for (int i = 0; i < frames; ++i) {
      Frame();
      // The waiting requests are taken out before they are answered. An answer may cause a new
      // request, and that one belongs to the next frame.
      for (const auto& [command, body] : std::exchange(asked, {})) {
        answer(command, body);
        ++requests;
      }
    }
  };
  auto& list = Open<NavalPortCastShipMyFans>(int(kCruiser));
  pass(5);
  const auto scroll = GetUIComponet<ScrollView>(*list.GetGameObject(), "MyFansScroll");
  // Drags to the end far more often than there are pages, so a list that kept asking would show up
  // in the count.
  for (int i = 0; i < 130; ++i) {
    scroll->SetDragAmount(0, 1);
    pass(1);
  }
  // The link is global while the function refers to local variables, so it is put back before the
  // test ends.
  gLink.send = answer;
  // The commas around it make sure that a whole place is matched and not a part of some longer
  // number.
  EXPECT_NE((", " + TextsOf(list, "Place") + ",").find(", 130,"), std::string::npos) << TextsOf(list, "Place");
  EXPECT_LE(requests, 4) << "three pages, and nothing behind the last";
}

TEST_F(Casting, ARankingKeepsEverybodyOnceWhateverPlacesItHas) {
  const auto node = [](const char* id, std::uint32_t rank) {
    return TRankNode{.Role_Info = TRoleShowBase{.RoleID = id, .Role_Name = id}, .Rank = rank};
  };
  List<Ref<TRankNode>> known;
  // Two share place 1, so a captain can't be recognised by his place.
  AddRanks(known, {node("a", 1), node("b", 1), node("c", 4)});   // two are level, and two have left
  // The pages overlap: c comes a second time and is dropped by who he is, while d is new.
  AddRanks(known, {node("c", 4), node("d", 5)});
  std::string names;
  for (const auto& one : known) names += ToText(one->Role_Info->Role_Name);
  EXPECT_EQ(names, "abcd");
}

TEST_F(Casting, APlanHasItsFullSizeAgainThoughHerCaptainWentAwayWhileSheWasBegun) {
  auto& yard = Yard();
  // Called directly, as if the server had just told that she is begun, which starts the plan
  // shrinking.
  OnDelegateReceiveCastShipSelfShipAppend(std::uint32_t(yard.CastShipId()));
  Pass(0.3f);
  const auto plan = GetUIGameObject(*yard.GetGameObject(), "DesignPicture");
  EXPECT_LT(plan->scale.x, 1);
  // Closed in the middle of the movement, so its end never gets to put the size right.
  yard.Close();
  Pass(0.5f);
  Yard();
  EXPECT_EQ(plan->scale.x, 1);
  EXPECT_FALSE(IsShown(yard, "TuoWei"));
}

TEST_F(Casting, SomeHoursAreFreeOfLaunches) {
  // Launches must lie between ten minutes and 23:59 hours ahead, and neither from 2 to 7 on any
  // day nor from 7 to 10 on a Wednesday.
  const StdCastshipClientGlobal rules{.DownWatermintime = 600,
                                      .DownWatermaxtime = 86'340,
                                      .shielddownwaterdaybegin = 2,
                                      .shielddownwaterdayover = 7,
                                      .ShieldDownWaterWeek = 3,
                                      .shielddownwaterweekbegin = 7,
                                      .shielddownwaterweekover = 10};
  const auto at = [](int day, int hour) { return UnixSecondsOf({2026, 12, day, hour}); };   // the 23rd is a Wednesday
  // 599 is one second short, and 600 is just allowed.
  EXPECT_EQ(LaunchObstacle(rules, at(24, 12), 599), "ID_CastShip_Sail_LessMinDelay");
  EXPECT_EQ(LaunchObstacle(rules, at(24, 12), 600), "");
  EXPECT_EQ(LaunchObstacle(rules, at(24, 12), 86'341), "ID_CastShip_Sail_MoreMaxDelay");
  // One o'clock and two hours make three, within the hours closed each day.
  EXPECT_EQ(LaunchObstacle(rules, at(24, 1), 2 * 3600), "ID_CastShip_InvalidTime");
  // This also ends at three, but on the next day.
  EXPECT_EQ(LaunchObstacle(rules, at(24, 23), 4 * 3600), "") << "tomorrow's nights don't count";
  // Six and two make eight on a Wednesday, which only the weekly rule forbids, so it has a message
  // of its own.
  EXPECT_EQ(LaunchObstacle(rules, at(23, 6), 2 * 3600), "ID_CastShip_SpecialInvalidTime");
}

TEST_F(Casting, WhatOthersWriteOverAShipStandsAsItIs) {
  auto& lines = GetUI<BarrageUILogic>();
  Open<BarrageUILogic>();
  Pass(0.5f);
  lines.AddTempData("[b]Ahoy");
  Pass(0.1f);
  const auto line = CellOf(lines, "Lines", 0).Get<Label>();
  EXPECT_EQ(line->text, "[b]Ahoy");
  // With encoding on, the label would take [b] as markup and swallow it.
  EXPECT_FALSE(line->supportEncoding);
}
