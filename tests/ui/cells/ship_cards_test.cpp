// Ships as cards, in lists and after a draw.
#include "tests/fixtures/lobby.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomConsume.h"
#include "ui/cells/Common2025UIShip.h"
using namespace PROTO_WARSHIP;

namespace {
// Shows ships in a list card, a draw result and a name plate, and checks what each makes of the
// same few table rows. The fixture gives the player two ships, one with zoom levels and a fighting
// score and one with neither, before it opens the screen. The tests refill the same cells, so they
// also check that nothing of the ship before is left over.
struct ShipsSample : Screen {
  Slot<Common2025UIShip> mCard{this, "Card"};
  Slot<Common2025UILotteryShip> mDrawn{this, "Drawn"};
  Slot<Common2025UIPrefabShipInfo> mPlate{this, "Plate"};
};
const TemplateOf<ShipsSample> kShips{"ShipsSample"};

struct ShipCards : Lobby, testing::Test {
  ShipCards() {
    AddTemplates(R"ui(
@ ShipsSample      new screen
  Card             use=ShipCard2025 at=0,0
  Drawn            use=LotteryShip at=300,0
  Plate            use=ShipPlate at=0,250
)ui",
                 "test");
    SetLocalText("ID_collection_38_system", "Master");
    SetMetaData(StdWarship{.id = 13001,
                           .type = 3,
                           .name = {"Aegis"},
                           .level = 6,
                           .rank_max = 10,
                           .Ship_Quality = 4,
                           .ZoomId_lottery = 77});
    SetMetaData(StdWarship{.id = 11001, .type = 1, .name = {"Kestrel"}, .level = 2, .rank_max = 10, .Ship_Quality = 1});
    SetMetaData(StdItem_Stuff{.id = 77, .item_name = {"Leap Core"}});
    // The way to a price: Consume4 of the ship names row 4 of StdZoomConsume, which asks for two
    // of item 77. The player is given none, so a ship at ZoomLv 3 can't take the next step.
    SetMetaData(StdZoom{.ShipId = 13001, .LevelMax = 5, .Consume4 = 4});
    SetMetaData(StdZoomConsume{.ID = 4, .itemid1 = 77, .num1 = 2});
    Datas<Warships>().AddWarship(
        New<AWarship>(Ref<TWarshipData>(TWarshipData{.StdWarshipID = 13001, .Rank = 7, .ZoomLv = 3}), false));
    Datas<Warships>().AddWarship(
        New<AWarship>(Ref<TWarshipData>(TWarshipData{.StdWarshipID = 11001, .Rank = 1}), false));
    // Ship 11001 gets no entry here and no StdZoom row, which is why its card has to hide
    // ShipScore and ShipProgress.
    Datas<FightCapacity>().ShipCapatityDic[13001] = 12845;
    Open<ShipsSample>();
    Pass(0.5f);
  }
  // Cards take their ship's number as their name.
  static Sprite& SpriteOf(const GUIGridCell& card, const char* name) {
    return *GetUIComponet<Sprite>(*card.GetGameObject(), name);
  }
  // These helpers take the cell itself, and within this fixture their names hide the ones that
  // take a screen and a path.
  static std::string TextOf(const GUIGridCell& card, const char* name) {
    return GetUIComponet<Label>(*card.GetGameObject(), name)->text;
  }
  static bool IsShown(const GUIGridCell& card, const char* name) {
    return GetUIGameObject(*card.GetGameObject(), name)->IsActiveInHierarchy();
  }
  ShipsSample& screen = GetUI<ShipsSample>();
};
}   // namespace

TEST_F(ShipCards, AListShowsHowFarAShipHasCome) {
  screen.mCard->SetShip(13001);
  EXPECT_EQ(TextOf(*screen.mCard, "lblName"), "Aegis");
  EXPECT_EQ(TextOf(*screen.mCard, "lblShipRevamp"), "+7");
  // Scores are grouped by four digits, like amounts of money: 12845 becomes "1,2845".
  EXPECT_EQ(TextOf(*screen.mCard, "lblScore"), "1,2845");
  EXPECT_EQ(SpriteOf(*screen.mCard, "sprQuality").spriteName, "chuan_bg3");
  EXPECT_EQ(SpriteOf(*screen.mCard, "sprStar").spriteName, "Star2");
  EXPECT_EQ(SpriteOf(*screen.mCard, "sprStar").width, 85);
  // ZoomLv is 3, so the third mark is lit and the fourth isn't.
  EXPECT_TRUE(IsShown(*screen.mCard, "sprProgress3"));
  EXPECT_FALSE(IsShown(*screen.mCard, "sprProgress4"));
  EXPECT_FALSE(IsShown(*screen.mCard, "sprZoomTips"));   // the next increase costs more than there is
  screen.mCard->SetShip(11001);
  EXPECT_EQ(SpriteOf(*screen.mCard, "sprStar").width, 38);
  EXPECT_FALSE(IsShown(*screen.mCard, "ShipProgress"));
  EXPECT_FALSE(IsShown(*screen.mCard, "ShipScore"));
}

TEST_F(ShipCards, ADrawnShipIsNewOrBecameSomethingElse) {
  screen.mDrawn->RefreshData({.ShipId = 13001});
  EXPECT_TRUE(IsShown(*screen.mDrawn, "lblNew"));
  EXPECT_FALSE(IsShown(*screen.mDrawn, "lblPermitUpZoom"));
  // With Param 1 the draw is no longer a new ship but what it was turned into: five of item 77,
  // whose name comes from StdItem_Stuff.
  screen.mDrawn->RefreshData({.ShipId = 13001, .Param = 1, .Items = {{77, 5}}});
  EXPECT_FALSE(IsShown(*screen.mDrawn, "lblNew"));
  EXPECT_TRUE(IsShown(*screen.mDrawn, "lblConverMax"));
  EXPECT_EQ(TextOf(*screen.mDrawn, "lblItemNum"), "5");
  EXPECT_EQ(TextOf(*screen.mDrawn, "lblItemName"), "Leap Core");
}

TEST_F(ShipCards, APlateNamesTheQuality) {
  screen.mPlate->Refresh(13001, {0, 0, 0}, 0);
  EXPECT_EQ(SpriteOf(*screen.mPlate, "sprBGQuality").spriteName, "panelhead/3");
  EXPECT_EQ(TextOf(*screen.mPlate, "lblShipAdvancedQuality"), "Master");
  // The plate is filled a second time, so the "Master" of the first ship has to disappear.
  screen.mPlate->Refresh(11001, {0, 0, 0}, 2);
  EXPECT_EQ(SpriteOf(*screen.mPlate, "sprBGQuality").spriteName, "PinzhiDi01");
  EXPECT_FALSE(IsShown(*screen.mPlate, "lblShipAdvancedQuality"));
}
