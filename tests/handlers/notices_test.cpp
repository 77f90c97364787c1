// What servers say seldom, and of their own accord: each row is a notice, and what the player reads then.
#include "core/stages/run_flags.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/dates.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/crew/members.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/role_titles.h"
#include "data/tables/meta_data.h"
#include "lobby/new_ships/GetWarShipUILogic.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROLE_LOCK.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/rewards/GoodsChangeUILogic.h"
using namespace PROTO_MEMBER;
using namespace PROTO_ROLE;
using namespace PROTO_ROLETITLE;
using namespace PROTO_ROLE_LOCK;
using namespace PROTO_WARSHIP;

namespace {
constexpr std::uint32_t kAurora = 11001, kFuel = 1200101;

struct Notices : Lobby, testing::Test {
  Notices() {
    OpenMetaData();
    SetLanguage(Language_English);
    SetTimeZone("UTC");
    gRunFlags = {};
    Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = "7", .Name = "Mara"}});
    Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = kAurora, .Rank = 1}}});
  }
  ~Notices() override {
    gRunFlags = {}, ForgetSetMetaData();
    SetTimeZone(nullptr);
    StringMessageLoc::LangType = Language_SimpleChinese, SetLocalTexts({});
  }
  static void SetLanguage(int language) {
    StringMessageLoc::LangType = language;
    StringMessageLoc::ReloadLanguageByte();
  }
  struct Row {
    std::function<void()> happens;
    std::string read;
  };
};
}

TEST_F(Notices, AreToldInPassing) {
  using namespace PROTO_FRAME;
  using namespace PROTO_LABORATORY;
  using namespace PROTO_NAVALPORTBUILDING;
  using PROTO_SKILL_RUNES::SM_SKILL_RUNES_GET;
  using PROTO_SKIN::SM_SKIN_MONEY;
  const RoleTitleInfo title{.titleid = "t", .titlestdid = 8};
  Receive(SM_CURRENCY_SCORE, {.currency_score = 5});
  Receive(SM_SKIN_MONEY, {.skin_money = 5});
  Receive(SM_UPDATE_CURRENCY_CAPITAL, {.currency_capital = 5});
  Receive(SM_NP_BUILDING_INFO, {.buildings = {NPBuildingData{.buildingid = 1002}}});
  const Row rows[] = {
      {[&] { Receive(SM_CURRENCY_SCORE, {.currency_score = 8}); }, "Got 3 points"},
      {[&] { Receive(SM_SKIN_MONEY, {.skin_money = 3}); }, "Used 2 Paint Coins"},
      {[&] { Receive(SM_UPDATE_CURRENCY_CAPITAL, {.currency_capital = 9}); }, "Got Port Funds ×4"},
      {[&] { Receive(SM_FRAME_UPDATE, {.frame = FrameUnit{.stdframeid = 6}}); }, "New frame: Ring of Anchors"},
      {[&] { Receive(SM_FRAME_ERROR, {.error = 5251}); }, "Your level is too low to buy this frame"},
      {[&] { Receive(SM_ROLETITLE_ADD, {.roletileinfo = title}); }, "New title: Iron Vanguard"},
      {[&] { Receive(SM_ROLETITLE_DEL, {.titleid = "t"}); }, "Title lost: Iron Vanguard"},
      {[&] { Receive(SM_ROLETITLE_ERROR, {.error = 15001}); }, "This title's look can't be changed"},
      {[&] {
         Receive(SM_ROLE_LOCK_RESULT, {ELockResult_Success, ELockType_Chat});
       },
       "Player muted!"},
      {[&] {
         Receive(SM_ROLE_LOCK_RESULT, {ELockResult_Fail, ELockType_Login});
       },
       "Could not suspend the player."},
      {[&] { Receive(SM_ROLE_LOCK_ERROR, {PROTO_ERROR::eError_LevelLack}); }, "Your level is too low"},
      {[&] { Receive(SM_CREATE_ROLE, {PROTO_ERROR::eError_LevelLack}); }, "Your level is too low"},
      {[&] { Receive(SM_WARSHIP_ALREADY_HAVE, {kAurora}); }, "You already own Aurora."},
      {[&] {
         Receive(SM_WARSHIP_UPDATEDUETIME, {kAurora, 60});
       },
       "New warship: Aurora"},
      {[&] { Receive(SM_SKILL_RUNES_GET, {.ItemStdId = kFuel}); }, "Got Can of Fuel ×1"},
      {[&] { Receive(SM_NP_BUILDING_UNLOCK, {1002}); }, "Arsenal unlocked!"},
      {[&] { Receive(SM_LABORATORY_CHART_GET, {TTrainingChart{.ChartID = 1, .Rank = 1}}), Pass(1); },
       "New training map: Law of the Seven Seas"},
  };
  for (const Row& row : rows) {
    const std::size_t before = Toasts().size();
    row.happens();
    EXPECT_EQ(Toasts().size() > before ? Toasts().back() : "nothing", row.read);
  }
}

TEST_F(Notices, AreReadBeforeHeGoesOn) {
  const TFuncLock matches{.LockType = 1, .FuncType = EMatch, .Time = 3600}, market{.LockType = 2, .FuncType = EBourse};
  const Row rows[] = {
      {[&] { Receive(SM_ROLE_FUNC_LOCK_RESULT, {matches}); },
       "Matches are closed to you until 1970 - 01 - 01 01:00:00."},
      {[&] { Receive(SM_ROLE_FUNC_LOCK_RESULT, {market}); }, "The market is closed to you for good."},
      {[&] { Dispatch(SM_UNFREEZE_ROLE, ""); }, "Your account is no longer frozen."},
      {[&] { Dispatch(SM_SERVER_CFG_NO_ROLE, ""); }, "This server takes no new players. Please choose another one."},
      {[&] { Dispatch(SM_KICKOUT, ""); }, "You were disconnected by the server. Please log in again."}};
  for (const Row& row : rows) {
    row.happens(), Frame(), Frame();
    EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), row.read);
    GetUI<DialogUILogic>().Close(), Pass(1);
  }
}

TEST_F(Notices, WhatHeHadAlreadyBecomesSomethingElse) {
  const TItemData ship{.ItemStdID = 1, .ItemCount = 1}, fuel{.ItemStdID = kFuel, .ItemCount = 3};
  const MEMBER_EXPEND_ITEM commissions{.std_id = 1490021, .count = 20};
  const Row rows[] = {{[&] {
                         Receive(SM_WARSHIP_TO_ITEMS, {kAurora, 1, ship, {fuel}});
                       },
                       "You already have [089015]Aurora[-]. It became [089015]Can of Fuel[-]."},
                      {[&] {
                         Receive(SM_MEMBER_COMMANDER_GET_REPEATED, {101, {commissions}});
                       },
                       "You already have [F8B33A]Gu Changfeng[-]. It became [B76EFC]Dawnsea Commission[-]."}};
  for (const Row& row : rows) row.happens();   // at once; each is read by itself
  Pass(0.5f);
  for (const Row& row : rows) {
    EXPECT_EQ(TextOf(GetUI<GoodsChangeUILogic>(), "Tips"), row.read);
    GetUI<GoodsChangeUILogic>().OnClose(), Pass(0.5f);
  }
  EXPECT_FALSE(GetUI<GoodsChangeUILogic>().IsVisible());
}

TEST_F(Notices, AllShipsThatAnItemStandsForAreShownOneAfterAnother) {
  constexpr int kTwoShips = 7;
  SetMetaData(StdItem_Stuff{.id = kTwoShips, .item_to_xxx_param1 = kAurora, .item_to_xxx_param2 = 12001});
  Receive(PROTO_ITEM::SM_ITEM_POP_UP, {.ItemStdID = kTwoShips});
  auto& card = GetUI<NewGetWarShipUILogic>();
  std::string shown;
  for (Pass(1); card.IsVisible(); card.OnClose(), Pass(1)) shown += TextOf(card, "ShipName") + ", ";
  EXPECT_EQ(shown, "Aurora, Reed, ");
}

TEST_F(Notices, WhatIsGoneIsWornNoMore) {
  using namespace PROTO_HEAD_ICON;
  Receive(SM_ROLETITLE_LIST,
          {.roletileinfo = {RoleTitleInfo{.titleid = "t", .titlestdid = 8}}, .equipedtitlestdid = 8});
  Receive(SM_ROLETITLE_DEL, {.titleid = "t"});
  EXPECT_EQ(Datas<RoleTitles>().mQuipedTitleID, 0u);
  Receive(SM_HEAD_SKIN_USED, {.head_skin_stdid = 3, .head_skin_show_stdid = 3});
  Receive(SM_HEAD_SKIN_REMOVE, {.head_skin_stdid = 3});
  EXPECT_EQ(Datas<HeadIcons>().GetHEAD_SKIN().wearID + Datas<HeadIcons>().GetHEAD_SKIN().SkinShowId, 0u);
}

TEST_F(Notices, WhoRestsServesNoMore) {
  const TMemberProp gull{.std_id = 1, .obj_id = "gull", .ship_type = 2};
  for (const bool isCommander : {false, true}) {
    Receive(SM_MEMBER_ADD, {.members = {gull}});
    Receive(SM_MEMBER_SERVICE, {.obj_id = "gull", .ship_type = 2});
    ASSERT_TRUE(Datas<Members>().GetMemberIsServiceing("gull"));
    isCommander ? Receive(SM_MEMBER_SLEEP_COMMANDER, {.obj_id = "gull"}) : Receive(SM_MEMBER_SLEEP, {.obj_id = "gull"});
    EXPECT_FALSE(Datas<Members>().GetMemberIsServiceing("gull"));
  }
}

TEST_F(Notices, AFinishedTaskOfTheWheelIsNewsBeforeTheWheelItselfIsKnown) {
  using namespace PROTO_LUCKYSHOOTING;
  EXPECT_FALSE(HasPlayerDrawNews());
  Receive(SM_LUCKYSHOOTING_TASKLIST, {.activityid = 5, .list = {Task{.taskid = "t", .status = 1}}});
  EXPECT_TRUE(HasPlayerDrawNews());
}
