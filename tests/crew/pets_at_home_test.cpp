// What a player does with his pets at home, from the lobby's button on.
#include "tables/StdPokemonSkinBase.h"
#include "tests/fixtures/pets.h"

// Feeds, pins, locks and dresses pets by tapping named controls, then compares what the page shows
// with the record that Known gives for a uid. Grid cells follow the current order, so with "2 3 1"
// a tap on cell 2 chooses pet 1, and later taps work on that choice.
TEST_F(PetHouse, ABiscuitGivesExperienceAndTwelveGiveSevenLevels) {
  EXPECT_EQ(Order(), "2 3 1 ");
  Tap("PetGrid", 2);
  Tap("FoodButton");
  Tap("FoodGrid", 1);
  EXPECT_EQ(TextOf(Screen(), "PetLevelValue"), Localise("ID_UtilityLV_1", Known(1).pokemon_lv));
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kBiscuit), 11u);
  // One biscuit went by the tap; the other eleven go in a single message, so the next tap on food
  // has nothing left to give.
  SendToServerPokemonEat(1, {TExpendItem{.ItemID = kBiscuit, .Count = 11}});
  Frame();
  EXPECT_EQ(TextOf(Screen(), "ProgressBar/Label"), "240/840");
  EXPECT_EQ(Known(1).pokemon_lv, 8u);
  Tap("FoodGrid", 1);
  EXPECT_NE(Toasts().back().find("ID_Pet_NoEnoughExpItem"), std::string::npos) << Toasts().back();
}

TEST_F(PetHouse, ALevelTakesMoreThanItsNeed) {
  const Growth growth = GrowthOf(Known(1));
  const std::int64_t need = growth.need(1);
  // Exactly the needed experience still leaves level 1; only one point more makes level 2.
  EXPECT_EQ(growth.After(need).level, 1);
  EXPECT_EQ(growth.After(need + 1).level, 2);
}

TEST_F(PetHouse, ThePinnedOneComesFirstAndALockAndASkinAreShown) {
  Tap("PetGrid", 2);
  Tap("SetTopButton");
  EXPECT_EQ(Order(), "1 2 3 ");
  Tap("btnLock");
  EXPECT_TRUE(Known(1).IsLock);
  Tap("btnSkin");
  Tap("listGrdSkins", 0);
  Tap("btnWear");
  EXPECT_EQ(Known(1).pokemon_skinid, 101u);
  Tap("btnTakeOff");
  EXPECT_EQ(Known(1).pokemon_skinid, 0u);
}

TEST_F(PetHouse, ASkinMayBringItsOwnSky) {
  // Works on a copy of row 101, which has to be put back with SetMetaData before the skin page
  // opens and reads it.
  StdPokemonSkinBase skin = *GetMetaData<StdPokemonSkinBase>(101);
  skin.GifName = skin.Bigpicture;
  skin.SpecialEffect = "YRLA_fx_ui_PetSkin_stars";
  skin.ChangeBIGBackg = "pet_sky";
  SetMetaData(skin);
  Tap("PetGrid", 2);
  Tap("btnSkin");
  EXPECT_FALSE(IsShown(Screen(), "texFullScreen"));
  Tap("listGrdSkins", 0);
  EXPECT_TRUE(IsShown(Screen(), "texFullScreen"));
  EXPECT_TRUE(IsShown(Screen(), "goSpecialEffect/YRLA_fx_ui_PetSkin_stars"));
  Tap("btnRecycle");
  EXPECT_FALSE(IsShown(Screen(), "texFullScreen"));
  EXPECT_FALSE(IsShown(Screen(), "goSpecialEffect/YRLA_fx_ui_PetSkin_stars"));
}

TEST_F(PetHouse, AWayLeadsFromOneTabToAnother) {
  const auto isOpen = [](const char* tab) {
    return GetUIComponet<Toggle>(*GetUI<PetUILogic>().GetGameObject(), tab)->Value();
  };
  for (const auto& [type, tab] : {std::pair(Type_HandBookButton, "HandbookButton"), {Type_PetButton, "PetButton"}}) {
    // The second turn opens the page with another type while it may still show the first tab.
    Open<PetUILogic>(type);
    Frame();
    Frame();
    EXPECT_TRUE(isOpen(tab)) << tab;
  }
}
