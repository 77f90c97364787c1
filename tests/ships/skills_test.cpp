// Skills of ships: from the list in the player's lobby to the stand-in's captain and back.
#include "app/robots/price_watch.h"
#include "core/doors/waiting.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skill_growth.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKILL.h"
#include "ships/skills/SkillUILogic.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/gamepad/light.h"
using namespace PROTO_SKILL;
using namespace SkillLevelUpOrJinJieUtil;

namespace {
enum { kGrown = 20101, kBeginner = 20105, kGrowing = 20103, kUnknown = 20110, kDear = 20106, kManual = 1300100 };

struct SkillsOfShips : Lobby, testing::Test {
  SkillsOfShips() {
    OpenMetaData();
    Login();
  }
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(SM_SKILL_LIST_SHOW);
    room.Tell(SM_SKILL_LIST);
    room.Tell(SM_SEL_SKILLTEAM_LIST);
  }
  // With 0 the page stays at whatever skill it opens with; a number is opened in a second step,
  // once the page has had its 0.3 seconds.
  SkillUILogic& Page(int skill = 0) {
    auto& page = Open<SkillUILogic>(1);
    Pass(0.3f);
    if (skill) {
      page.OpenSkill(skill);
      Pass(0.3f);
    }
    return page;
  }
  static int Gold() { return Datas<Currencies>().GetCurrencyNum(2); }
  static std::uint32_t Manuals() { return Datas<Storage>().GetStuffCountByStdID(kManual); }
  // The server here answers before the sign of waiting comes up: each frame takes it away, unless the server is slow.
  void Hold(const UIBase& page, std::string_view button, float seconds, bool isSlow = false) {
    constexpr float kFrame = 0.05f;
    HideWaitingUI();
    const Weak<SceneObject> object = GetUIGameObject(*page.GetGameObject(), button);
    // A button may carry several hearers, and each gets the press, the release and the click. They
    // are looked up at each call, so those that hear the release are the ones present at that
    // time.
    const auto tell = [&](auto what) {
      for (const Weak<Touchable>& hearer : object->GetAll<Touchable>()) what(*hearer);
    };
    tell([](Touchable& hearer) { hearer.HearPress(true); });
    // The bound lies half a frame short so that rounding of the added floats can't give a frame
    // too many: 0.1 seconds run at 0 and 0.05 and stop at 0.1, which makes 2 frames.
    for (float run = 0; run < seconds - kFrame / 2; run += kFrame) {
      Frame();
      if (!isSlow) HideWaitingUI();
    }
    tell([](Touchable& hearer) { hearer.HearPress(false); });
    tell([](Touchable& hearer) { hearer.HearClick(); });
  }

  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(SkillsOfShips, EveryItemHasANumberOfItsOwn) {   // each feature's scenario adds some
  List<std::uint32_t> seen;
  for (const auto& item : room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items) {
    EXPECT_FALSE(seen.Contains(item->ItemID)) << item->ItemID;
    seen.push_back(item->ItemID);
  }
  EXPECT_FALSE(seen.empty());
}

TEST_F(SkillsOfShips, AreLearntRaisedAndKept) {
  const int gold = Gold();
  const auto manuals = Manuals();
  auto& page = Page(kUnknown);
  Touch(page, "LearInfo/LearnButton");
  Pass(0.2f);
  ASSERT_TRUE(PlayerSkill(kUnknown).data);
  EXPECT_LT(Gold(), gold);
  Hold(page, "ShengJiButton", 0.1f);
  Hold(page, "ShengJieButton", 0.1f);   // taps
  EXPECT_LT(Manuals(), manuals);
  Login();
  EXPECT_EQ(PlayerSkill(kUnknown).Level(), 2);
  EXPECT_EQ(PlayerSkill(kUnknown).Rank(), 2);
}

TEST_F(SkillsOfShips, AfterALostLineThePriceIsThatOfTheNextLevel) {
  auto& page = Page(kUnknown);
  Touch(page, "LearInfo/LearnButton");
  Pass(0.5f);
  const std::string first = TextOf(page, "ShengJiConsumeGood/Count");
  // The raise counts although the line is lost over it: the level is 2 afterwards. The button
  // stays away until the skill is opened again, and by then the price must be that of the next
  // level.
  LoseTheLineAfter(server, [&] { Hold(page, "ShengJiButton", 0.1f); });
  ASSERT_EQ(PlayerSkill(kUnknown).Level(), 2);
  EXPECT_FALSE(IsShown(page, "ShengJiButton")) << "he may have meant one level";
  page.OpenSkill(kUnknown);
  Pass(0.3f);
  EXPECT_NE(TextOf(page, "ShengJiConsumeGood/Count"), first);
}

// Wandering clients tell each price that nobody was told.
TEST_F(SkillsOfShips, WhatWasPaidAsTheLineBrokeIsNoHiddenPrice) {
  constexpr int kTouches = 6, kLogin = 60;
  // Static because the hook below captures nothing and still has to count. It outlives the test,
  // so std::exchange sets it back to 0 at the end.
  static int told = 0;
  gOnLog = [](const LogLine& line) { told += line.level == LogLevel::Error; };
  LoseTheLineAfter(server, [] {});
  gClock.seconds += kLogin;
  PriceWatch watch;
  const auto touchOthers = [&] {
    for (int i = 0; i < kTouches; ++i) watch.Press("");
  };
  auto& page = Page(kUnknown);
  const int gold = Gold();
  watch.Press("LearnButton");
  // The touch, the closing of the page and six more touches fall within the loss. The gold that is
  // missing afterwards must not be reported as an error.
  LoseTheLineAfter(server, [&] {
    Touch(page, "LearInfo/LearnButton");
    page.Close();
    Pass(0.5f);
    touchOthers();
  });
  EXPECT_LT(Gold(), gold);
  touchOthers();
  EXPECT_EQ(told, 0);
  // Gold taken on the server's side without a press to explain it: one error is expected for it,
  // not one for each of the six touches that follow.
  standin::Pay(room, 2, 77'777);
  touchOthers();
  EXPECT_EQ(std::exchange(told, 0), 1) << "but this is";
  // The hook is global and would count on in later tests. The checks since it was set are EXPECT,
  // which go on after a failure; an ASSERT would leave before this line.
  gOnLog = nullptr;
}

TEST_F(SkillsOfShips, ADearOneIsBoughtBeforeItsTime) {
  enum { kDiamonds = 1 };
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  const int before = Datas<Currencies>().GetCurrencyNum(kDiamonds);
  auto& page = Page(kDear);
  ASSERT_TRUE(PlayerSkill(kDear).IsLocked());
  Touch(page, "LearInfo/LearnButton");
  Frame();
  Frame();
  Touch(*GameManager::UIManager().GetTopUI(), "OKButton");
  Pass(0.5f);
  EXPECT_TRUE(PlayerSkill(kDear).data);
  EXPECT_EQ(Datas<Currencies>().GetCurrencyNum(kDiamonds), before - GetMetaData<StdSkill>(kDear)->buy_value);
}

TEST_F(SkillsOfShips, ArrowsLeadToWhatCanBeLearntInBothTeamsWhateverItCosts) {
  // Set in the client's record after Login(), so the arrows are worked out for an empty purse.
  Datas<Player>().PlayerInfo->Gold = 0;
  auto& page = Page();
  const auto hasArrow = [&](const char* team, int skill) {
    return GetUIGameObject(CellOf(page, Format("{0}/SkillGrid", team), skill), "LearnStatus")->IsActive();
  };
  // A cell's index is the skill's number less that of its team's cell 0: 20110 - 20107 = 3 below,
  // 20105 - 20101 = 4 and 20106 - 20101 = 5 above.
  EXPECT_TRUE(hasArrow("SkillTapeBottom", kUnknown - 20107));
  EXPECT_FALSE(hasArrow("SkillTapeTop", kBeginner - kGrown)) << "he has learnt it";
  EXPECT_FALSE(hasArrow("SkillTapeTop", kDear - kGrown)) << "his level is too low";
}

TEST_F(SkillsOfShips, TheTypeThatWasLookedAtLastComesBack) {
  Open<SkillUILogic>(3).Close();
  Pass(0.3f);
  const auto& page = Open<SkillUILogic>();
  EXPECT_TRUE(GetUIComponet<Toggle>(*page.GetGameObject(), "ZhanLieButton")->Value());
}

TEST_F(SkillsOfShips, TheChosenTeamIsKept) {
  auto& page = Page();
  Touch(page, "SkillTapeBottom/SkillTapeButton");
  Pass(0.2f);
  Login();
  EXPECT_EQ(Datas<ShipSkills>().GetCurSelectSkillGroup(1), 1u);
}

TEST_F(SkillsOfShips, AHeldButtonGoesOnEverFasterAndWaitsForTheServer) {
  auto& page = Page(kBeginner);
  const auto level = [] { return PlayerSkill(kBeginner).Level(); };
  Hold(page, "ShengJiButton", 0.1f);
  EXPECT_EQ(level(), 2);
  // Six levels in 3.05 seconds, then eleven in 4.55: the extra 1.5 seconds bring five, 0.3 each
  // against about 0.5 before. The last hold of 3 seconds brings just one, because the rise ends at
  // 20.
  Hold(page, "ShengJiButton", 3.05f);   // letting go adds none
  EXPECT_EQ(level(), 8);
  Hold(page, "ShengJiButton", 4.55f);
  EXPECT_EQ(level(), 19);
  Hold(page, "ShengJiButton", 3);
  EXPECT_EQ(level(), 20);

  page.OpenSkill(kGrowing);
  Pass(0.3f);
  int asked = 0;
  // Requests are counted and go nowhere, so no answer arrives, and the slow hold leaves the sign
  // of waiting up. Twelve seconds may then ask once. The old sender has to be put back, since
  // gLink is global.
  const auto send = std::exchange(gLink.send, [&](Command, const std::string&) { ++asked; });
  Hold(page, "ShengJiButton", 12, true);
  EXPECT_EQ(asked, 1);
  gLink.send = send;
}

TEST_F(SkillsOfShips, HoldingWhatAPageHasLitAsksOnce) {
  Page(kBeginner);
  for (const float held : {0.f, 3.f}) {   // the first press only brings the light
    gLight.Press();
    Pass(held);
    gLight.Release();
    Pass(1);
  }
  EXPECT_EQ(PlayerSkill(kBeginner).Level(), 1);
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
}

TEST_F(SkillsOfShips, CooldownsFollowTheirFormula) {
  // The numbers follow from 5 and 3, each less one: 4 times -1000 and 2 times -2000 are -4000
  // each. Formula 0 leaves 30000, formula 1 takes both off and gives 22000, formulas 2 and 3 take
  // one off and give 26000; the result is in seconds.
  StdSkill skill{.cd_par1 = 30000, .cd_par2 = -1000, .cd_par3 = -2000};
  for (const auto& [formula, seconds] : {std::pair{0, 30.f}, {1, 22.f}, {2, 26.f}, {3, 26.f}}) {
    skill.cd_formula = formula;
    EXPECT_FLOAT_EQ(CalcSkillCD(skill, 5, 3), seconds);
  }
}

TEST_F(SkillsOfShips, OnlyAnActiveSkillWithMaterialsCalls) {
  EXPECT_FALSE(CanRankUp(PlayerSkill(kGrown)));
  EXPECT_FALSE(CanRankUp(PlayerSkill(kBeginner)));
  EXPECT_TRUE(CanRankUp(PlayerSkill(kGrowing)));
  EXPECT_TRUE(PlayerSkill(kDear).IsLocked());
  EXPECT_TRUE(CanRankUpSkill(1));
}
