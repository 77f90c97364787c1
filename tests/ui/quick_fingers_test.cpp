// Whoever taps twice a second on real pages: what he means goes through, and nothing else is paid unasked.
#include "core/doors/waiting.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "crew/recruiting/MemberRecruitUILogic.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "data/global/shops/shelves.h"
#include "data/tables/queries.h"
#include "engine/widgets/arrangement.h"
#include "events/supply_office/MilitarySuppliesRaffleAssembleUILogic.h"
#include "mall/WebShopMainUILogic.h"
#include "mall/purchase/WebShopNormalUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_SKILL.h"
#include "net/codec/registry.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/skills/SkillUILogic.h"
#include "ships/storage/StorageWeaponRankUpDialog.h"
#include "shop/ShopUILogic.h"
#include "tables/StdMemberRecruitHouse.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/QuickUI.h"
#include "ui/common/dialogs/DialogUILogic.h"

namespace {
struct QuickFingers : CaptainHere, testing::WithParamInterface<float> {
  QuickFingers() {
    standin::Happen(standin::FirstLogin, room);
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 50000000;
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 50000;
    Login();
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    room.Tell(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO);
    gLink.hideWaiting = HideWaitingUI;
    gLink.send = [this, answer = gLink.send](Command command, const std::string& body) {
      paid += FindCommand(Direction::ToServer, command)->isPaid;
      GameManager::TimeManager().RegisteTime(0.1f, [=] { answer(command, body); });
    };
  }
  static glm::vec2 PlaceOf(const UIBase& page, std::string_view button) {
    return *ReachPoint(*GetUIGameObject(*page.GetGameObject(), button));
  }
  static bool IsAsked() { return IsOpenByName("DialogUILogic"); }
  void Tap(glm::vec2 place) {
    PointerDown(0, place);
    PointerUp(0, place);
    Pass(pause);
  }
  void TapOn(glm::vec2 place) {
    for (int i = 0; i < 20; ++i) Tap(place);
    EXPECT_TRUE(IsAsked());
  }
  float pause = 0.55f;   // seconds
  int paid = 0;
};
struct TapsTooMany : QuickFingers {
  TapsTooMany() { pause = GetParam(); }
};
INSTANTIATE_TEST_SUITE_P(At, TapsTooMany, testing::Values(0.5f, 0.6f));
}

TEST_P(TapsTooMany, RaiseNoShip) {   // "Rank Up" opens a page with another one there
  auto& page = Open<ShipResearchBaseUILogic>(Datas<Warships>().GetWarship(13013));
  Pass(2);
  TapOn(PlaceOf(page, "ResearchButton"));
  EXPECT_EQ(paid, 0);
}
TEST_P(TapsTooMany, RecruitOnlyForFree) {   // eight say "free", and three are
  auto& recruits = room.Kept(PROTO_MEMBER_RECRUIT::SCM_MEMBER_RECRUIT_INFO).RecruitInfo;
  for (const auto& [id, house] : GetMetaDataMap<StdMemberRecruitHouse>())
    if (recruits.size() < 8) recruits.push_back(PROTO_MEMBER_RECRUIT::TRecruitInfo{.RecruitStdID = std::uint32_t(id)});
  auto& page = Open<MemberRecruitUILogic>();
  Pass(2);
  for (int i = 0; i < 8; ++i) Tap(*ReachPoint(*GetUIGameObject(CellOf(page, "listGrdRecruit", i), "btnRecruit")));
  EXPECT_TRUE(IsAsked());
  EXPECT_EQ(paid, 3);
}
TEST_P(TapsTooMany, DrawOnce) {   // the prizes lie over the draw's button
  for (int i = 0; i < 5; ++i)
    Datas<Activities>().AddActivityEntry(
        i, PROTO_ACTIVITY::TActivity{.id = std::uint32_t(2061 + i), .type = 26, .StopTime = 4'000'000'000});
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(1);
  Pass(2);
  TapOn(PlaceOf(office, "BuyTwo"));
  EXPECT_EQ(paid, 1);
}
TEST_P(TapsTooMany, BuyOnce) {   // other goods lie below the window
  WebHere web(lobby);
  standin::Happen(standin::EachLogin, room);
  Datas<Player>().PlayerInfo->Id = room.role;
  SetServerTime(room.time());
  WebShopMainUILogic::Show(WebShopMain, 12);
  Pass(0.1f);
  web.Until([] { return Datas<WebShop>().mShelves.pages.Count() > 0; });
  Pass(2);
  TapCell(GetUI<WebShopMainUILogic>(), "grd_GoodsList", 0);
  web.For(0.1);
  Pass(2);
  TapOn(PlaceOf(GetUI<WebShopNormalUILogic>(), "btn_BuyButton"));
  EXPECT_EQ(paid, 1);
  ForgetServerTime();
}

TEST_F(QuickFingers, GetThroughWhatTheyMean) {
  int asked = 0;
  const auto buy = [&](const UIBase& page, std::string_view button) {
    Tap(PlaceOf(page, button));
    if (!IsAsked()) return;
    ++asked;
    Tap(PlaceOf(GetUI<DialogUILogic>(), "OKButton"));
  };
  using namespace PROTO_SKILL;
  room.Tell(SM_SKILL_LIST_SHOW);
  room.Tell(SM_SKILL_LIST);
  room.Tell(SM_SEL_SKILLTEAM_LIST);
  auto& skills = Open<SkillUILogic>(1);
  Pass(pause);
  skills.OpenSkill(20103);
  Pass(pause);
  for (int i = 0; i < 8; ++i) buy(skills, "ShengJiButton");

  for (const CostItem& item : CostToRank(*Datas<Weapons>().GetWeapon(101), 4))
    if (item.mCount < 10000) standin::Give(room, std::uint32_t(item.itemId), std::uint32_t(item.mCount));
  auto& gun = Open<StorageWeaponRankUpDialog>();
  gun.ShowWeaponRankDialog(101);
  Pass(pause);
  for (int i = 0; i < 14; ++i) buy(gun, "RankUpButton");   // ten levels, and the next rank's

  standin::Happen(standin::EachLogin, room);
  QuickUI::ShowQuickUI(QuickUI_CaiLiaoShangRen);
  Pass(pause);
  auto& shop = GetUI<ShopUILogic>();
  for (int i = 0; i < 8; ++i) {
    Tap(*ReachPoint(CellOf(shop, "StuffGrid", i % 4)));
    buy(shop, "BuyButton");
  }
  EXPECT_EQ(paid, 30);
  EXPECT_LE(asked, 3);
  RecordProperty("asked", asked);
}
