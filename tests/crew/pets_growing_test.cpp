// Pets go aboard, gain stars, come closer to their ships and inherit.
#include "core/doors/pets.h"
#include "crew/pets/growing/PetAddIntimacyUILogic.h"
#include "crew/pets/growing/PetFosterWndUILogic.h"
#include "crew/pets/growing/PetInheritWndUILogic.h"
#include "crew/pets/growing/PetSelectGoOnShipUILogic.h"
#include "crew/pets/growing/PetSelectInheritUILogic.h"
#include "tests/fixtures/pets.h"
#include "tests/fixtures/refusals.h"

// Puts pets aboard ships, raises their stars and intimacy, and lets one inherit from another, each
// in its own window over the PetHouse fixture. A test opens a window, runs two frames before it
// touches the cells, taps, and then compares labels with the pet's record and the stock. Known
// answers for the data and TextOf for the display, and the two may differ while an animation runs.
// Refusals and a change of the chosen pet are tried on the same windows.
constexpr std::uint32_t kShip = 13013, kOtherShip = 12013, kCake = 1490059, kWool = 1490055;

TEST_F(PetHouse, APetGoesAboardAndMakesWayForAnotherAfterAQuestion) {
  ShowPetsForShip(kShip);
  Frame();
  Frame();
  auto& choice = GetUI<PetSelectGoOnShipUILogic>();
  Tap(choice, "GoOnBoardButton");
  EXPECT_EQ(Known(2).warshipid, kShip);
  EXPECT_EQ(TextOf(choice, "GoOnBoardButton/Label"), Localise("ID_PetGoOnBoardUnload"));
  // Cell 1 is pet 3. Another page then covers the window and goes away, and the choice must
  // outlast that: the next tap on the button has to offer pet 3, not pet 2, who would merely be
  // unloaded.
  Tap(choice, "PreviewGrid", 1);
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  Tap(choice, "GoOnBoardButton");
  EXPECT_EQ(Known(2).warshipid, kShip);   // he was asked
  Confirm();
  EXPECT_EQ(Known(2).warshipid, 0u);
  EXPECT_EQ(Known(3).warshipid, kShip);
  // Pet 2 was just unloaded, so he is free to be put on the other ship. Choosing him for kShip
  // then gives only a toast and no question.
  SendToServerPokemonChange(2, false, kOtherShip);
  Tap(choice, "PreviewGrid", 0);
  Tap(choice, "GoOnBoardButton");
  EXPECT_EQ(Toasts().back(), Localise("ID_PokemonChangeThePetIsEquip"));
}

TEST_F(PetHouse, TreatsBringStarsUpToThePetsLevel) {
  Have({{kStarSugar, 3}, {kCake, 8}});
  Open<PetFosterWndUILogic>(2);
  Frame();
  Frame();   // level 9
  auto& foster = GetUI<PetFosterWndUILogic>();
  Tap(foster, "ItemGrid", 1, "AddButton");
  // Cell 1 holds the cakes, and one of them is worth 50.
  EXPECT_EQ(TextOf(foster, "AllItemExpLabel"), Localise("ID_FosterPetItemAllExp", 50));
  Tap(foster, "ItemGrid", 1, "AddButton");   // the second star asks for level 10
  EXPECT_EQ(Toasts().back(), Localise("ID_PetFosterWndStarLevelLimit", 10));
  Tap(foster, "StartFosterButton");
  EXPECT_EQ(Known(2).pokemon_starlv, 1u);
  // The refused second cake was not marked, so 8 - 1 = 7 remain.
  EXPECT_EQ(Held(kCake), 7u);
  GetUIComponet<InputField>(CellOf(foster, "ItemGrid", 0), "ItemInput")->Set("99");
  // The entry is cut to the stock: 3 sugars at 10 each make 30. The cake counted before is gone
  // from the sum, since it has been eaten.
  EXPECT_EQ(TextOf(foster, "AllItemExpLabel"), Localise("ID_FosterPetItemAllExp", 30));   // there are only three
}

TEST_F(PetHouse, OnlyAPetAboardTakesPresentsUntilItIsFull) {
  Have({{kWool, 5}});
  ShowPetAddIntimacy(1);
  EXPECT_EQ(Toasts().back(), Localise("ID_PetEquipShipCanAddIntimacy"));
  TPokemonData aboard = Pet(1, kCat, 5);
  aboard.warshipid = kShip;
  // Starts 15 short of the full 1000. Two pieces of wool fill that, the third tap brings the
  // toast, and 5 - 2 = 3 stay in stock. What goes beyond 1000 is not shown.
  aboard.warship_intimacy = 985;
  Own({aboard});
  ShowPetAddIntimacy(1);
  Frame();
  Frame();
  auto& presents = GetUI<PetAddIntimacyUILogic>();
  for (int i = 0; i < 3; ++i) Tap(presents, "ItemGrid", 0, "AddButton");
  EXPECT_EQ(Toasts().back(), Localise("ID_PetAddIntimacyIsFull"));
  Tap(presents, "UseButton");
  EXPECT_EQ(TextOf(presents, "IntimacyValue"), "1000/1000");
  EXPECT_EQ(Held(kWool), 3u);
}

TEST_F(PetHouse, OneTakesOverWhatAnotherOfItsKindHasGrownTo) {
  Open<PetInheritWndUILogic>(1);
  Frame();
  Frame();
  auto& window = GetUI<PetInheritWndUILogic>();
  Tap(window, "NextPet");
  // Confirms the pet that the window offers by itself; no cell is tapped first.
  Tap(GetUI<PetSelectInheritUILogic>(), "GoOnBoardButton");
  Tap(window, "StartInheritButton");
  Confirm();
  // The records have changed places at once, while the labels are still on their way. That is why
  // the data is checked before time passes and the label both before and after.
  EXPECT_EQ(Known(1).pokemon_lv, 50u);
  EXPECT_EQ(Known(3).pokemon_lv, 1u);
  EXPECT_EQ(TextOf(window, "CurPet/PetLevelValue"), Localise("ID_UtilityLV_1", 1));   // it still flows
  Pass(1.5f);
  EXPECT_EQ(TextOf(window, "CurPet/PetLevelValue"), Localise("ID_UtilityLV_1", 50));
  EXPECT_FALSE(IsShown(window, "NextPet/PetInfo"));
}

TEST_F(PetHouse, APetThatHasGivenIsntChosenAnyMoreIfTheCaptainTurnsAwayMeanwhile) {
  Open<PetInheritWndUILogic>(1);
  Frame();
  Frame();
  auto& window = GetUI<PetInheritWndUILogic>();
  Tap(window, "NextPet");
  Tap(GetUI<PetSelectInheritUILogic>(), "GoOnBoardButton");
  Tap(window, "StartInheritButton");
  Confirm();
  // Opens the choice again while the levels still flow, and closes it without choosing. The end of
  // the flow must still clear the giver from the right side and keep the receiver on the left.
  Tap(window, "NextPet");
  GetUI<PetSelectInheritUILogic>().Close();
  Pass(1.5f);
  EXPECT_TRUE(IsShown(window, "CurPet/PetInfo"));
  EXPECT_FALSE(IsShown(window, "NextPet/PetInfo"));
}

TEST_F(PetHouse, WhatIsRefusedChangesNothing) {
  Tap("PetGrid", 2);
  ExpectRefusal(*this, Screen(), SM_POKEMON_ERROR, [&] { Tap("btnLock"); });
  Tap("FoodButton");
  ExpectRefusal(*this, Screen(), SM_POKEMON_ERROR, [&] { Tap("FoodGrid", 1); });
  Tap("ShopButton");
  ExpectRefusal(*this, Screen(), SM_POKEMON_ERROR, [&] { Tap(Page(), "BuyOne/BuyButton"); });
  ShowPetsForShip(kShip);
  Frame();
  Frame();
  auto& choice = GetUI<PetSelectGoOnShipUILogic>();
  ExpectRefusal(*this, choice, SM_POKEMON_ERROR, [&] { Tap(choice, "GoOnBoardButton"); });
  // Each window is closed, and a frame run, before the next one opens, so that the following taps
  // meet the right window.
  choice.Close();
  Frame();
  Have({{kStarSugar, 3}, {kCake, 8}});
  Open<PetFosterWndUILogic>(2);
  Frame();
  Frame();
  auto& foster = GetUI<PetFosterWndUILogic>();
  Tap(foster, "ItemGrid", 1, "AddButton");
  ExpectRefusal(*this, foster, SM_POKEMON_ERROR, [&] { Tap(foster, "StartFosterButton"); });
  foster.Close();
  Frame();
  Open<PetInheritWndUILogic>(1);
  Frame();
  Frame();
  auto& window = GetUI<PetInheritWndUILogic>();
  Tap(window, "NextPet");
  Tap(GetUI<PetSelectInheritUILogic>(), "GoOnBoardButton");
  // The refusal comes only after the question is answered, so both steps belong inside the action.
  ExpectRefusal(*this, window, SM_POKEMON_ERROR, [&] {
    Tap(window, "StartInheritButton");
    Confirm();
  });
}

TEST_F(PetHouse, OfARichPetNothingStaysForAPoorOne) {
  TPokemonData rich = Pet(1, kCat, 50);
  rich.pokemon_name = "Admiral Whiskers";
  rich.pokemon_starlv = 4;
  rich.pokemon_skinid = 101;
  rich.warshipid = kShip;
  rich.pokemon_prop = {Line(301, 320), Line(302, 8)};
  Own({rich, Pet(2, kPup, 1)});
  Tap("PetGrid", 1);
  // The poor pet's texts are the measure. The rich one must differ from them, or the last
  // comparison would prove nothing; then every name, star, skin, ship and property line of his has
  // to be gone again.
  const std::string poor = AllTextsOf(Screen());
  Tap("PetGrid", 0);
  EXPECT_NE(AllTextsOf(Screen()), poor);
  Tap("PetGrid", 1);
  EXPECT_EQ(AllTextsOf(Screen()), poor);
  TPokemonData other = rich;
  other.pokemon_lv = 51;
  // The news has the uid of pet 1 while pet 2 is on show, so the level label must stay at 1 and
  // not become 51.
  Receive(SM_POKEMON_INFO, {other});   // news of somebody else
  Frame();
  const auto about = GetUIGameObject(*Screen().GetGameObject(), "PetLevelValue");
  EXPECT_EQ(about->Get<Label>()->text, Localise("ID_UtilityLV_1", 1));
}
