// Where jumps lead, what keeps them shut, and the sources of items.
#include "core/doors/links.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/player.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/QuickUI.h"
#include "ui/common/jumps/ItemGainJumpUILogic.h"
#include "ui/common/jumps/item_sources.h"

namespace {
struct Jumps : Lobby, testing::Test {
  // An empty string means that no screen is open. That lets a test check that a jump opened
  // nothing without touching an empty weak reference.
  std::string Top() const {
    const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
    return top ? top->GetUIID() : "";
  }
};
}

TEST_F(Jumps, ATextNamesAScreenAndPerhapsItsParameter) {
  // Static, so that the handler needs no capture and still writes to a live string if it is called
  // after this test has ended.
  static std::string opened;
  QuickUI::RegisteQuickUI(7000, [](const Any& argument) { opened = "<" + QuickUI::TextIn(argument) + ">"; });
  // The number before the first underscore picks the place and the next part is its parameter. A
  // third part is dropped: "7000_3_9" opens 7000 with 3.
  for (const auto& [jump, parameter] : {std::pair("7000", "<>"), {"7000_3", "<3>"}, {"7000_3_9", "<3>"}}) {
    QuickUI::ShowQuickUI(jump);
    EXPECT_EQ(opened, parameter) << jump;
  }
  EXPECT_EQ(QuickUI::QuickEnum(), 7000);
  // A text that doesn't begin with a number throws; it isn't skipped in silence.
  EXPECT_THROW(QuickUI::ShowQuickUI("shop_3"), GameError);
  QuickUI::ShowQuickUI("9");
  // The new screen is looked for only after a frame has run.
  Frame();
  EXPECT_EQ(Top(), "BuyOilUILogic");
  EXPECT_TRUE(QuickUI::HasQuickUI(QuickUI_OpenURL));
  for (const int key : {0, 94}) EXPECT_FALSE(QuickUI::HasQuickUI(key)) << key;
}

TEST_F(Jumps, EachPlaceCanBeReached) {
  // Each pair is the first and last place of an unbroken run, both included. Values between the
  // runs aren't checked, so a place added there needs a pair of its own.
  for (const auto& [first, last] : {std::pair(QuickUI_ChongZhi, QuickUI_CangKu_Compose),
                                    {QuickUI_StartBattle, QuickUI_CurrencyExchange},
                                    {QuiickUI_Building_Friend, QuiickUI_Building_SpeedUp},
                                    {QuiickUI_Building_YI_SHI_TING, QuiickUI_Building_JUN_XIAO},
                                    {QuiickUI_Building_HUA_GONG_CHANG, QuickUI_GachaMachineShop},
                                    {QuickUI_ThemeActivity_Warorder, QuickUI_RechargeLogin}})
    for (int place = first; place <= last; ++place) EXPECT_TRUE(QuickUI::HasQuickUI(place)) << place;
}

TEST_F(Jumps, ARankOpensTheWayAndTheRulesSayWhich) {
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::TuZhuang, .unlockLevel = 12});
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.MilitaryRank = 11};
  // Earlier jumps leave their number behind, such as 7000 from the first test. Without the reset
  // the check for 0 below would prove nothing about this jump.
  QuickUI::ResetQuickEnum();
  QuickUI::ShowQuickUI(QuickUI_TuZhuang);
  EXPECT_EQ(QuickUI::QuickEnum(), 0);
  ASSERT_EQ(Toasts().size(), 1u);
  // The rank stays 11 and only the rule changes, from 12 to 11. A rank equal to the unlock level
  // is enough.
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::TuZhuang, .unlockLevel = 11});
  QuickUI::ShowQuickUI(QuickUI_TuZhuang);
  EXPECT_EQ(QuickUI::QuickEnum(), QuickUI_TuZhuang);
}

TEST_F(Jumps, WhatIsLockedStaysShutAndSaysSo) {
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.MilitaryRank = 1};
  // Toasts pile up over the rounds, so the expected size grows by one for each place: after the
  // third it is 3. A place that says nothing, or says it twice, fails at its own number.
  std::size_t told = 0;
  // Places that open the same feature share its rule, as the first two share 10017. Level 12
  // against rank 1 keeps them all shut.
  for (const auto& [place, feature] : {std::pair(QuickUI_PrintLuckDraw, 10017),
                                       {QuickUI_Specific_Paint, 10017},
                                       {QuickUI_Commonder, 1201},
                                       {QuickUI_Specific_Commonder, 1201},
                                       {QuickUI_PetHandBook, 21000},
                                       {QuickUI_Specific_Pet_Book, 21000},
                                       {QuickUI_Research_Promote, 1000}}) {
    SetMetaData(StdFunctionUnlock{.ID = feature, .unlockLevel = 12});
    QuickUI::ShowQuickUI(place, 1);
    Frame();
    EXPECT_EQ(Toasts().size(), ++told) << place;
    EXPECT_EQ(Top(), "") << place;
  }
}

TEST_F(Jumps, AnEventThatIsntOnStaysShutAndSaysSo) {
  std::size_t told = 0;
  // Nothing in this test starts an event, so all three must be refused in the state the lobby
  // begins with.
  for (const int place : {QuickUI_DiamondBattle, QuickUI_ThemeActivity_Warorder, QuickUI_PeaksCombatRank}) {
    QuickUI::ShowQuickUI(place, "3001");
    Frame();
    EXPECT_EQ(Toasts().size(), ++told) << place;
    EXPECT_EQ(Top(), "") << place;
  }
}

TEST_F(Jumps, AButtonNamesThePlaceItLeadsTo) {
  SetLocalText("ID_QuickUIJump_5", "Storage");
  SetLocalText("ID_QuickUIJump_5_3_4", "Storage, shelf 4");
  // The key is made of the place and its parameter, with commas turned into underscores: 5 and
  // "3,4" look up ID_QuickUIJump_5_3_4.
  EXPECT_EQ(QuickUI::GetQuickUILoc(5, ""), "Storage");
  EXPECT_EQ(QuickUI::GetQuickUILoc(5, "3,4"), "Storage, shelf 4");
  // Neither 6_1 nor 6 has a text here. The search ends at the key of the place without its
  // parameter, and that key itself is shown.
  EXPECT_EQ(QuickUI::GetQuickUILoc(6, "1"), "ID_QuickUIJump_6");
}

TEST_F(Jumps, OnlyPagesOpenInTheBrowser) {
  // Static for the hook below, which captures nothing. It is cleared because a repeated run in the
  // same process would find the old pages in it.
  static List<std::string> pages;
  pages.clear();
  gOpenPage = [](const std::string& url) {
    pages.push_back(url);
    return true;
  };
  for (const char* link : {"https://a.example/x", "file:///etc/passwd", "javascript:1", ""})
    QuickUI::ShowQuickUI(QuickUI_OpenURL, link);
  // The hook is global; left in place, it would catch the pages of later tests.
  gOpenPage = nullptr;
  EXPECT_EQ(pages, List<std::string>{"https://a.example/x"});
}

TEST_F(Jumps, EachSourceIsListedOnceWithWhatItGives) {
  // Sources are split at semicolons, and what follows # is the parameter: "12#3;15;" gives 12 with
  // "3" and 15 with none. The semicolon at the end adds no source.
  SetMetaData(StdItem_Stuff{.id = 1, .jump_ctrl = "10;12#3"});
  SetMetaData(StdItem_Stuff{.id = 2, .jump_ctrl = "12#3;15;"});
  for (const char* place : {"10", "12", "15"}) SetLocalText(Format("ID_QuickUIJump_{0}", place), place);
  EXPECT_EQ(SourcesOf(2), (List<ItemSource>{{12, "3"}, {15, ""}}));
  // Item 1 is named twice and both items know 12#3, yet each source is listed once, in the order
  // in which it first turns up.
  ItemGainJumpUILogic::Open({1, 2, 1});
  Frame();
  const auto& screen = GetUI<ItemGainJumpUILogic>();
  EXPECT_EQ(TextsOf(screen, "lbl_JumpTitle"), "10, 12, 15");
  // An empty list leaves the window that is already open on top.
  ItemGainJumpUILogic::Open({});
  EXPECT_EQ(Top(), "ItemGainJumpUILogic");
}

TEST_F(Jumps, ASeenRedDotComesBackWithTheNextLogin) {
  using Dots = RedPontStateController;
  Datas<Dots>().AddState(Dots::eMember);
  EXPECT_TRUE(Datas<Dots>().HaveState(Dots::eMember));
  EXPECT_FALSE(Datas<Dots>().HaveState(Dots::eYanFa));
  // The mark belongs to the player's data, so it goes when the player is forgotten.
  ForgetPlayer();
  EXPECT_FALSE(Datas<Dots>().HaveState(Dots::eMember));
}
