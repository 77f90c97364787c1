// Explanations: when they come, when they go, and where they lead.
#include "core/lookups/items.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/widgets/key_light.h"
#include "tables/StdExtraPart.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/interface.h"
#include "ui/common/tips/TipUILogic.h"
#include "ui/common/widgets/LocalizationManager.h"

namespace {
// Checks when the tip of an item opens, what it says and when it goes. Hold presses on the item,
// asks for the tip and lets time pass; LetGo lifts the finger, hides the tip and waits a frame.
// The item has a box of 80 by 80, so the tests can also lift the finger outside it.
struct Tips : Interface, testing::Test {
  Tips() {
    SetLocalText("ID_QuickUIJump_9", "Fuel shop");
    item.Add<BoxCollider>().size = {80, 80, 0};
    item.position = {100, -100, 0};
  }
  void Hold(float seconds) {
    PointerDown(0, {100, -100});
    ShowTip(TipData(1), &item);
    Pass(seconds);
  }
  void LetGo(glm::vec2 at = {100, -100}) {
    PointerUp(0, at);
    HideTip();
    Frame();
  }
  SceneObject& item = Scene().Find("Camera")->NewChild("Item");
  const TipUILogic& tip = GetUI<TipUILogic>();
};
}

TEST_F(Tips, APressThatLastsBringsItAndItsEndTakesItAway) {
  SetMetaData(StdItem_Stuff{.id = 1});
  // Too short a press: the tip must not come later either, once the finger is up.
  Hold(0.2f);
  LetGo();
  Pass(0.5f);
  EXPECT_FALSE(tip.IsVisible());
  Hold(0.4f);
  EXPECT_TRUE(tip.IsVisible());
  EXPECT_FALSE(IsShown(tip, "GainLoader"));
  PointerUp(0, {100, -100});   // its owner may be gone, and can't hide it
  Frame();
  EXPECT_FALSE(tip.IsVisible());
}

TEST_F(Tips, PartsOfShipsSayWhichOnesTheyFit) {
  SetLocalText("ID_WeaponDescTips1", "For ");
  SetLocalText("ID_LevelStar", "{0} stars");
  SetLocalText("ID_ShipsOfStars", "{0} ships");
  SetLocalText("ID_Part", "Fits: {0}");
  SetMetaData(StdExtraPart{.id = 5, .WarshipMinStar = 2, .WarshipMaxStar = 4, .des = {"ID_Part"}});
  SetMetaData(StdItem_Stuff{.id = 1, .item_type = EItemType_ExtraPart, .item_to_xxx_param1 = 5});
  Hold(0.4f);
  // Filled from the inside out: 2 and 4 become "2 stars" and "4 stars", the pair goes into the
  // text for ships, "For " is put in front, and the part's own text surrounds it all.
  EXPECT_EQ(TextsOf(tip, "ItemDesc"), "Fits: For 2 stars-4 stars ships");
}

TEST_F(Tips, WhereTheRulesNameSourcesItStaysForTheChoice) {
  constexpr int kNewTips = 2;
  SetMetaData(StdGlobalVariables{.ID = Variable::TipStyle, .type_int = kNewTips});
  SetMetaData(StdItem_Stuff{.id = 1});
  Hold(0.4f);
  EXPECT_EQ(TextsOf(tip, "lbl_gain"), "");
  LetGo();
  EXPECT_FALSE(tip.IsVisible());
  // The 9 leads to the text ID_QuickUIJump_9. With a source to choose, the tip outlives the
  // finger; without one it went above.
  SetMetaData(StdItem_Stuff{.id = 1, .jump_ctrl = "9"});
  Hold(0.4f);
  EXPECT_EQ(TextsOf(tip, "lbl_gain"), "Fuel shop");
  LetGo();
  EXPECT_TRUE(tip.IsVisible());
  for (auto& button : tip.GetGameObject()->GetBelow<Button>()) Touch(&button->Object());   // there is one
  Frame();
  EXPECT_FALSE(tip.IsVisible());
  EXPECT_EQ(GameManager::UIManager().GetTopUI()->GetUIID(), "BuyOilUILogic");
  Hold(0.4f);
  // Lifted 100 beside the middle of the item, whose box reaches only 40 to each side, so the tip
  // goes in spite of its source.
  LetGo({200, -100});
  EXPECT_FALSE(tip.IsVisible());
  Hold(0.4f);
  LetGo();
  EXPECT_TRUE(tip.IsVisible());
  Hold(0.4f);
  gIsKeyLightOn = true;
  LetGo();
  EXPECT_FALSE(tip.IsVisible()) << "by a key";
  Hold(0.4f);
  LetGo();
  item.SetActive(false);
  Frame();   // its page was left by the back key
  EXPECT_FALSE(tip.IsVisible());
}

TEST_F(Tips, LabelsWithAKeyOfTheirOwnFollowTheLanguage) {
  // The texts are shared by the whole program, so the test starts from none and leaves none
  // behind.
  LocalizationManager::Reset();
  auto& texts = LocalizationManager::GetInstance();
  texts.Chunk().Read("a=1\r\n\n  \nno text\nb=2=3\na=4");
  // The later a=4 replaces a=1, and the value of b ends at its second equals sign. Empty lines and
  // the one without a sign are passed over.
  EXPECT_EQ(texts.Chunk().GetValue("a") + texts.Chunk().GetValue("b"), "42");
  auto& known = item.NewChild("Known").Add<Label>();
  auto& lender = item.NewChild("Lender").Add<Label>();
  lender.text = "own";
  known.Object().Add<UILocalization>().mKey = "a";
  // Gets no key: it has to make one and store the label's own text under it, so that a change of
  // language can't lose it.
  auto& lending = lender.Object().Add<UILocalization>();
  Frame();
  EXPECT_EQ(known.text, "4");
  EXPECT_EQ(lending.mKey.size(), 12u);
  EXPECT_EQ(texts.Chunk().GetValue(lending.mKey), "own");
  texts.SetLanguage(LT_EN);
  EXPECT_EQ(lender.text, "own");
  texts.Chunk().SetValue("a", "four");
  texts.SetLanguage(LT_EN);
  EXPECT_EQ(known.text, "four");
  LocalizationManager::Reset();
}
