// Runes: from a skill at its highest level to what its slot makes of it, with the stand-in's captain.
#include "data/global/ships/skill_runes.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/ships/skill_growth.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "ships/runes/RunesSkillUILogic.h"
#include "ships/skills/SkillUILogic.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_SKILL_RUNES;

namespace {
enum { kFull = 20102, kInlaid = 20202, kYoung = 20104, kDust = 1190016 };

// The fixture is built anew for each test, so what one test writes into the room doesn't reach the
// next. The members exist by the time the constructor's body calls Login().
struct RunesOfSkills : Lobby, testing::Test {
  RunesOfSkills() {
    OpenMetaData();
    Login();
  }
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_SKILL::SM_SKILL_LIST_SHOW);
    room.Tell(PROTO_SKILL::SM_SKILL_LIST);
    room.Tell(PROTO_SKILL::SM_SEL_SKILLTEAM_LIST);
    room.Tell(SM_SKILL_RUNES_INFO);
  }
  RunesSkillUILogic& Page(int skill) {
    auto& page = Open<RunesSkillUILogic>(skill);
    Pass(0.3f);
    return page;
  }
  // Writes an open slot without a rune into the message the room keeps, then logs in again,
  // because the client learns of it by being told. Call it once in a test: each call appends
  // another entry for the same skill.
  void OpenSlot() {   // of the full one
    room.Kept(SM_SKILL_RUNES_INFO)
        .SlotInfo.push_back(
            TRunesSlotInfo{.SkillStdId = std::uint32_t(GetRunesSkill(kFull)->id), .SkillRunesIsOpen = true});
    Login();
  }
  static std::uint32_t Dust() { return Datas<Storage>().GetStuffCountByStdID(kDust); }
  // An empty string stands for a slot without a rune, so tests can compare before and after
  // without handling a null reference.
  static std::string RuneIn(int skill) {
    const auto rune = Datas<SkillRunes>().EquipRunes(skill);
    return rune ? std::string(rune->RunesSID) : "";
  }

  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(RunesOfSkills, AFullSkillOpensItsSlotAndBecomesWhatTheRuneMakesOfIt) {
  auto& skills = Open<SkillUILogic>(1);
  Pass(0.3f);
  skills.OpenSkill(kFull);
  Pass(0.3f);
  Touch(skills, "SkillUp/btnRunesSkill");
  Pass(1);
  // OpenSlot() wasn't called here: the touch on the button is what opens the slot.
  ASSERT_TRUE(PlayerSkill(kFull).slot);
  auto& page = GetUI<RunesSkillUILogic>();
  ASSERT_TRUE(page.IsVisible());
  const auto repository = [](const char* node) { return Format("RunesSkillRepositoryFrame/{0}", node); };
  Touch(&CellOf(page, repository("grdItems"), 1));
  Touch(page, repository("btnEquip"));
  Pass(0.2f);
  const std::string first = RuneIn(kFull);
  ASSERT_FALSE(first.empty());
  EXPECT_EQ(PlayerSkill(kFull).used->id, PlayerSkill(kFull).rune->Formulaid);
  EXPECT_TRUE(IsShown(page, repository("btnDown"))) << "the one in the slot comes first, and is chosen";

  // The rune just equipped has moved to cell 0, so cell 1 is a different one, and equipping it
  // replaces the first.
  Touch(&CellOf(page, repository("grdItems"), 1));
  Touch(page, repository("btnEquip"));
  EXPECT_NE(RuneIn(kFull), first);
  Login();
  EXPECT_NE(RuneIn(kFull), "");
  Touch(page, repository("btnDown"));
  EXPECT_EQ(RuneIn(kFull), "");
}

TEST_F(RunesOfSkills, StarsCostDustAndGold) {
  auto& page = Page(kInlaid);
  page.ReloadDatas();
  const auto before = Dust();
  const auto bill = CostOfSlotStar(*GetRunesSkill(kInlaid), 1);
  ASSERT_EQ(bill.size(), 2u);
  EXPECT_EQ(bill[0].mCount, 20);
  EXPECT_EQ(bill[1].mCount, 54000);
  GetUIComponet<Toggle>(*page.GetGameObject(), "btnStarUp")->HearClick();
  Touch(page, "RunesSkillStarUpFrame/btnUp");
  EXPECT_EQ(PlayerSkill(kInlaid).slot->SlotStar, 2u);
  EXPECT_EQ(before - Dust(), 80u);
}

TEST_F(RunesOfSkills, OnlyFreeRunesAreBrokenUp) {
  auto& page = Page(kFull);   // its slot is closed: nothing else can be done
  const auto touch = [&](int i) { Touch(&CellOf(page, "RunesSkillDecomposeFrame/grdItems", i)); };
  const auto count = [&] { return TextOf(page, "RunesSkillDecomposeFrame/lblBottom"); };
  EXPECT_FALSE(IsShown(page, "btnRepository"));
  touch(3);   // the best one, which is locked
  EXPECT_TRUE(count().ends_with("0/20")) << count();
  EXPECT_FALSE(Toasts().empty());
  // Cells 0 and 1 are chosen once; cell 2 is chosen and given back by its second touch, which
  // leaves 2 of 20.
  touch(0);
  touch(1);
  touch(2);
  touch(2);
  EXPECT_TRUE(count().ends_with("2/20")) << count();
  const auto before = Dust();
  EXPECT_EQ(TextsOf(page, "RewardNum"), "10");
  Touch(page, "RunesSkillDecomposeFrame/btnDecompose");
  Answer();
  EXPECT_EQ(Dust(), before + 10);
  EXPECT_EQ(Datas<SkillRunes>().RunesFor(kFull).size(), 2u);
}

TEST_F(RunesOfSkills, WhatIsChosenStaysWhileOtherNewsCome) {
  const auto staysChosen = [this](const char* panel, const char* sign) {
    auto& page = Page(kFull);
    const auto told = [&] { return TextOf(page, Format("{0}/{1}", panel, sign)); };
    const std::string first = told();
    Touch(&CellOf(page, Format("{0}/grdItems", panel), 1));
    const std::string chosen = told();
    // Without this the check after the news would prove nothing, since a page that fell back to
    // its first cell would show the same text.
    EXPECT_NE(chosen, first) << panel;
    room.Tell(SM_SKILL_RUNES_INFO);
    GameManager::UIManager().Reflesh();
    EXPECT_EQ(told(), chosen) << panel;
  };
  // The order matters: the first panel is tried while the slot is closed, the second needs it
  // open, and nothing in the test closes it again.
  staysChosen("RunesSkillDecomposeFrame", "lblBottom");
  OpenSlot();
  staysChosen("RunesSkillRepositoryFrame", "Details/lblName");
}

TEST_F(RunesOfSkills, TabsStandSideBySideWhenASlotOpensThem) {
  OpenSlot();
  auto& page = Page(kYoung);
  EXPECT_FALSE(IsShown(page, "btnStarUp"));
  GetUIComponet<Toggle>(*page.GetGameObject(), "btnQuZhu")->HearClick();
  Pass(0.5f);
  ASSERT_TRUE(IsShown(page, "btnStarUp"));
  const auto at = [&](const char* tab) { return GetUIGameObject(*page.GetGameObject(), tab)->position.x; };
  // The tabs have to be laid out before their places are compared, hence the half second after the
  // click. Lying on one another they would differ by 0, not by more than 100.
  EXPECT_GT(at("grdFun/btnDecompose"), at("grdFun/btnStarUp") + 100);
}
