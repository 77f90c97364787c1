// What a ship carries is saved under a name, and put back.
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "handlers/ships/weapons.h"
#include "ships/loadouts/ShipSaveProjectUILogic.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/ids.h"

namespace {
// kMounted is in slot 1 when a test begins, and kOther is the weapon that takes its place for a
// while.
constexpr std::uint32_t kMounted = 101, kOther = 6154;

struct Loadouts : CaptainHere {
  // Gives 0 for an empty slot, so a missing weapon fails the comparison instead of being followed
  // as a null.
  static std::uint32_t WeaponAt(std::uint32_t slot) {
    const auto weapon = Datas<Warships>().GetWarship(kShield)->GetWeaponBySlot(slot);
    return weapon ? weapon->WeaponID() : 0;
  }
  ShipSaveProjectUILogic& OpenScreen() {
    auto& screen = Open<ShipSaveProjectUILogic>(Datas<Warships>().GetWarship(kShield));
    Pass(0.5f);
    return screen;
  }
  // Sets the field's text directly, without typing.
  void Write(const UIBase& screen, const char* field, const char* text) {
    GetUIComponet<InputField>(*screen.GetGameObject(), field)->Set(text);
  }
};

TEST_F(Loadouts, GunsComeBackAsTheyWereSaved) {
  auto& screen = OpenScreen();
  Tap(screen, "btnAdd");
  // One letter is too short and brings a toast. The entry stays open, so the longer name can be
  // written without another btnAdd.
  Write(screen, "inpName", "R");
  Tap(screen, "btnSave");
  EXPECT_TRUE(Toasts().Contains(Localise("ID_SaveProject_12")));
  Write(screen, "inpName", "Raid");
  Tap(screen, "btnSave");
  EXPECT_EQ(TextOf(screen, "lblName"), "Raid");

  // Another gun goes into slot 1. The check after it is an ASSERT, because without a real change
  // btnApply would prove nothing by giving kMounted back.
  OnSendToServerEquipSlotChangeWeapon(1, kOther, kShield);
  ASSERT_EQ(WeaponAt(1), kOther);
  Tap(screen, "btnApply");
  EXPECT_EQ(WeaponAt(1), kMounted);

  Tap(screen, "btnReName");
  Write(screen, "inpUserName", "Calm");
  Tap(screen, "btnOk");
  EXPECT_EQ(TextOf(screen, "lblName"), "Calm");
  EXPECT_FALSE(IsShown(screen, "winRename"));
  Tap(screen, "btnDelete");
  // That was the only set, so its side disappears and the note that there are none takes its
  // place.
  EXPECT_FALSE(IsShown(screen, "goLeft"));
  EXPECT_TRUE(IsShown(screen, "NoneYet"));
}

TEST_F(Loadouts, ASetMayHaveTheNumber0) {
  using namespace PROTO_WARSHIP;
  auto& screen = OpenScreen();
  // Number 0 is a set like the others and must not be taken for "none chosen": its name and
  // buttons are shown, and the field for a new name is not.
  const TWeaponProject first{.StdWarshipID = kShield, .ProjectID = 0, .ProjectName = "Raid"};
  Receive(SM_PROJECT_LIST, {.WeaponProjects = {first}});
  Pass(0.1f);
  EXPECT_EQ(TextOf(screen, "lblName"), "Raid");
  for (const char* button : {"btnApply", "btnDelete", "btnReName"}) EXPECT_TRUE(IsShown(screen, button)) << button;
  EXPECT_FALSE(IsShown(screen, "inpName"));
}

TEST_F(Loadouts, AGunThatIsGoneLeavesItsPlaceMissing) {
  auto& screen = OpenScreen();
  Tap(screen, "btnAdd");
  Write(screen, "inpName", "Raid");
  Tap(screen, "btnSave");
  // No error before the gun is gone, so the text found at the end must come from its loss.
  EXPECT_EQ(TextsOf(screen, "lblError"), "");
  // The saved set still names this gun, which the client no longer has. The screen is reloaded by
  // hand before the text is read.
  room.Send(PROTO_WEAPON::SM_WEAPON_DELETE, {.WeaponID = kMounted});
  screen.ReloadDatas();
  EXPECT_EQ(TextsOf(screen, "lblError"), Localise("ID_SaveProject_10"));
}
}
