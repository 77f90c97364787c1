// Properties of weapons are rolled, kept and handed on, and suits are activated, with the stand-in's captain.
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/shared_ships.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_refits.h"
#include "data/global/ships/weapon_suits.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/refit/SelectRefitWeaponUILogic.h"
#include "ships/refit/WeaponRefitUILogic.h"
#include "ships/refit/WeaponSuitUILogic.h"
#include "ships/storage/StorageWeaponRankUpDialog.h"
#include "tables/StdWeaponSuitProp.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/late_answers.h"
#include "ui/common/reminders.h"

namespace {
constexpr int kGun = 8151, kPlainGun = 8153;
constexpr std::uint32_t kWeaponSuit = 23005;

struct Refits : CaptainHere {
  static Ref<AWeapon> Weapon(int id) { return Datas<Weapons>().GetWeapon(id); }
  static std::string Lines(const RefitProperties& properties) {
    std::string text;
    for (const auto& one : properties) text += Format("{0}:{1}={2} ", one->Index, one->StdID, one->Value);
    return text;
  }
};

TEST_F(Refits, LockedPropertiesStayAndEachLockHasItsPrice) {
  auto& screen = Open<WeaponRefitUILogic>(Weapon(kGun));
  Frame();
  for (int i = 0; i < 2; ++i) TapCell(screen, "OldPropertys", i, "lockBg");
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);   // they stay locked
  EXPECT_EQ(TextsOf(*screen.GetSubUI<WeaponRefitPanel>(), "LblNum"),
            "[00ff00]1,5000[-], [00ff00]120/2[-], [00ff00]60/3[-]");
  const RefitProperties before = RareFirst(Weapon(kGun)->Weapon->ChangeProps);
  Tap(screen, "RefitButton");
  Confirm();
  const RefitProperties& rolled = Weapon(kGun)->Weapon->FreshChangeProps;
  EXPECT_EQ(rolled.size(), 5u);
  for (int i = 0; i < 2; ++i) EXPECT_NE(Lines(rolled).find(Lines({before[i]})), std::string::npos) << Lines(rolled);
  EXPECT_EQ(Lines(RareFirst(Weapon(kGun)->Weapon->ChangeProps)), Lines(before));   // until they are replaced
  EXPECT_EQ(IsShown(screen, "Hoist"), RefitPointsOf(before) < RefitPointsOf(rolled));

  const std::string fresh = Lines(rolled);
  Tap(screen, "ReplaceOldProperty");
  Tap(screen, "OkButton");
  EXPECT_EQ(Lines(Weapon(kGun)->Weapon->ChangeProps), fresh);
  EXPECT_FALSE(IsShown(screen, "ReplaceOldProperty"));
}

TEST_F(Refits, NobodyKeepsWhatHeHasntSeenYet) {
  auto& screen = Open<WeaponRefitUILogic>(Weapon(kGun));
  Frame();
  const auto roll = [&] {
    Tap(screen, "RefitButton");
    Confirm();
  };
  const auto keep = [&] {
    Tap(screen, "ReplaceOldProperty");
    if (IsShown(screen, "OkButton")) Tap(screen, "OkButton");
  };
  const std::string before = Lines(Weapon(kGun)->Weapon->ChangeProps);
  roll();
  {
    const LateAnswers late(lobby.captain);
    roll();
    keep();   // the one that he sees
    EXPECT_EQ(Toasts().back(), Localise("ID_webShopBuyAgainNotice"));
  }
  Pass(1);
  EXPECT_EQ(Lines(Weapon(kGun)->Weapon->ChangeProps), before);
  const std::string seen = Lines(Weapon(kGun)->Weapon->FreshChangeProps);
  keep();
  EXPECT_EQ(Lines(Weapon(kGun)->Weapon->ChangeProps), seen);
}

TEST_F(Refits, ThePageBelowShowsWhatTheWeaponKeeps) {
  Open<StorageWeaponRankUpDialog>().ShowWeaponRankDialog(kGun);
  Frame();
  auto& below = GetUI<StorageWeaponRankUpDialog>();
  Tap(below, "RefitButton");
  auto& screen = GetUI<WeaponRefitUILogic>();
  Tap(screen, "RefitPanel/RefitButton");
  Confirm();
  const std::string before = TextsOf(below, "ValueLabel");
  Tap(screen, "ReplaceOldProperty");
  Tap(screen, "OkButton");
  const std::string shown = TextsOf(below, "ValueLabel");
  EXPECT_NE(shown, before);
  below.ReloadDatas();
  EXPECT_EQ(TextsOf(below, "ValueLabel"), shown);
}

TEST_F(Refits, OneWeaponHandsItsPropertiesToAnother) {
  const std::string lines = Lines(Weapon(kGun)->Weapon->ChangeProps);
  auto& screen = Open<WeaponRefitUILogic>(Weapon(kGun));
  Frame();
  Tap(screen, "TitleTransferButton");
  Tap(screen, "TransferButton");
  EXPECT_TRUE(Toasts().Contains(Localise("ID_WeaponChangeNoHaveWeapon")));
  Tap(screen, "OldPropertyBG/Add");
  auto& choice = GetUI<SelectRefitWeaponUILogic>();
  EXPECT_TRUE(choice.IsVisible());
  TapCell(choice, "Grid", 1);   // the one without properties
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_FALSE(screen.IsVisible());
  CloseByName("CollectingShipsUILogic");
  Pass(1);   // both are still chosen
  Tap(screen, "TransferButton");
  Tap(screen, "OkButton");
  EXPECT_EQ(Lines(Weapon(kPlainGun)->Weapon->ChangeProps), lines);
  EXPECT_TRUE(Weapon(kGun)->Weapon->ChangeProps.empty());
}

TEST_F(Refits, WhatTheOtherWeaponLosesIsToldWhateverWasTicked) {
  Weapon(kPlainGun)->Weapon->ChangeProps = {Weapon(kGun)->Weapon->ChangeProps[0]};
  SetOffToday("WeaponRefitTransfer", true);
  auto& screen = Open<WeaponRefitUILogic>(Weapon(kGun));
  Frame();
  Tap(screen, "TitleTransferButton");
  Tap(screen, "OldPropertyBG/Add");
  TapCell(GetUI<SelectRefitWeaponUILogic>(), "Grid", 1);
  Tap(screen, "TransferButton");
  EXPECT_EQ(TextOf(screen, "Tips2"), Localise("ID_IsTransferWeaponProperty_Loses", 1));
  EXPECT_EQ(Weapon(kPlainGun)->Weapon->ChangeProps.size(), 1u);
  SetOffToday("WeaponRefitTransfer", false);
}

TEST_F(Refits, AShipWithAllWeaponsOfASuitActivatesItAndRollsIt) {
  constexpr int kFourth = 6154;
  for (const auto& weapon : room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons)
    if (weapon->WeaponID == kFourth) {
      weapon->EquipedWarshipStdID = kShield;
      weapon->EquipedSlot = 4;
    }
  for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    if (ship->StdWarshipID == kShield)
      ship->InstalledWeapons.push_back(PROTO_WARSHIP::TInstalledWeapon{.WeaponID = kFourth, .EquipSlot = 4});
  ForgetPlayer();
  Login();
  auto& screen = Open<WeaponSuitUILogic>(Datas<Warships>().GetWarship(kShield));
  Pass(0.5f);
  Tap(screen, "btn_Active");
  const auto suit = [] { return Datas<WeaponSuits>().GetTWeaponSuit(kWeaponSuit); };
  ASSERT_TRUE(suit());
  EXPECT_EQ(suit()->Props.size(), 3u);
  Tap(screen, "btn_Refresh");
  Tap(screen, "btn_Save");
  ASSERT_EQ(suit()->FreshProps.size(), 3u);
  const std::uint32_t first = suit()->FreshProps[0]->Value;
  Tap(screen, "btn_Sure");
  Tap(screen, "btn_Save");
  EXPECT_EQ(suit()->Props[0]->Value, first);
  EXPECT_TRUE(suit()->FreshProps.empty());
  EXPECT_FALSE(IsShown(screen, "btn_delete"));

  Datas<WeaponSuits>().isIgnoreFresh = true;
  Tap(screen, "btn_Refresh");
  ASSERT_EQ(suit()->FreshProps.size(), 3u);
  const auto own = suit();
  for (int i = 0; i < 3; ++i) {
    const auto rule = GetMetaData<StdWeaponSuitProp>(int(own->FreshProps[i]->ID));
    own->FreshProps[i]->Value = std::uint32_t(rule->Max);
    own->Props[i]->Value = std::uint32_t(GetMetaData<StdWeaponSuitProp>(int(own->Props[i]->ID))->Min);
  }
  Tap(screen, "btn_Refresh");
  EXPECT_EQ(suit(), own) << "what he gives up is better: he is asked, whatever he has ticked";
  EXPECT_TRUE(IsShown(screen, "btn_Save"));
}

TEST_F(Refits, AnotherPlayersShipShowsHerOwnSuits) {
  Datas<Warships>().GetWarship(kShield)->Warship->InstalledWeapons.clear();
  const SharedShip theirs = ShipAtRank(kShield, 1);
  Lend(theirs);
  const UIBase& screen = Open<WeaponSuitUILogic>(theirs.ship);
  Pass(0.5f);
  EXPECT_EQ(TextsOf(screen, "num"), "4/4, 1/1");
  EndLending();
}
}
