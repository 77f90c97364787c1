// Properties of weapons are rolled, kept and handed on, and suits are activated, with the stand-in's captain.
#include "data/global/items/storage.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_refits.h"
#include "data/global/ships/weapon_suits.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/refit/SelectRefitWeaponUILogic.h"
#include "ships/refit/WeaponRefitUILogic.h"
#include "ships/refit/WeaponSuitUILogic.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"

namespace {
constexpr int kGun = 8151, kPlainGun = 8153, kShield = 13013;
constexpr std::uint32_t kSuit = 23005;

struct Refits : Lobby, testing::Test {
  Refits() {
    OpenMetaData();
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Said(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Said(PROTO_ITEM::SM_ITEM_PACK));
    room.Send(PROTO_WEAPON::SM_WEAPON_LIST, room.Said(PROTO_WEAPON::SM_WEAPON_LIST));
    room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST, room.Said(PROTO_WARSHIP::SM_WARSHIP_LIST));
  }
  static Ref<AWeapon> Weapon(int id) { return Datas<Weapons>().GetWeapon(id); }
  static std::string Lines(const RefitProperties& properties) {
    std::string text;
    for (const auto& one : properties) text += Format("{0}:{1}={2} ", one->Index, one->StdID, one->Value);
    return text;
  }
  void Tap(const UIBase& screen, std::string_view path) { Touch(screen, path), Pass(0.7f); }
  void Confirm() {
    Frame();
    if (const auto dialog = UIByName("DialogUILogic"); dialog && dialog->IsVisible()) Tap(*dialog, "OKButton");
  }
  standin::LobbyHere lobby{ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = lobby.room;
};

TEST_F(Refits, LockedPropertiesStayAndEachLockHasItsPrice) {
  auto& screen = Open<WeaponRefitUILogic>(Weapon(kGun));
  Frame();
  Touch(&*GetUIGameObject(CellOf(screen, "OldPropertys", 0), "lockBg"));
  Touch(&*GetUIGameObject(CellOf(screen, "OldPropertys", 1), "lockBg"));
  EXPECT_EQ(TextsOf(*screen.GetSubUI<WeaponRefitPanel>(), "LblNum"),
            "[63d98c]15000[-], [63d98c]120/2[-], [63d98c]60/3[-]");
  const RefitProperties before = RareFirst(Weapon(kGun)->Weapon->ChangeProps);
  Tap(screen, "RefitButton"), Confirm();
  const RefitProperties& rolled = Weapon(kGun)->Weapon->FreshChangeProps;
  EXPECT_EQ(rolled.size(), 5u);
  for (int i = 0; i < 2; ++i) EXPECT_NE(Lines(rolled).find(Lines({before[i]})), std::string::npos) << Lines(rolled);
  EXPECT_EQ(Lines(RareFirst(Weapon(kGun)->Weapon->ChangeProps)), Lines(before));   // until they are replaced
  EXPECT_EQ(IsShown(screen, "Hoist"), RefitPointsOf(before) < RefitPointsOf(rolled));

  const std::string fresh = Lines(rolled);
  Tap(screen, "ReplaceOldProperty"), Tap(screen, "OkButton");
  EXPECT_EQ(Lines(Weapon(kGun)->Weapon->ChangeProps), fresh);
  EXPECT_FALSE(IsShown(screen, "ReplaceOldProperty"));
}

TEST_F(Refits, OneWeaponHandsItsPropertiesToAnother) {
  const std::string lines = Lines(Weapon(kGun)->Weapon->ChangeProps);
  auto& screen = Open<WeaponRefitUILogic>(Weapon(kGun));
  Frame();
  Tap(screen, "TitleTransferButton");
  Tap(screen, "TransferButton");
  EXPECT_TRUE(Toasts().Contains(Localise("ID_WeaponChangeNoHaveWeapon")));
  Touch(&*GetUIGameObject(*GetUIGameObject(*screen.GetGameObject(), "OldPropertyBG"), "Add")), Pass(0.5f);
  auto& choice = GetUI<SelectRefitWeaponUILogic>();
  EXPECT_TRUE(choice.IsVisible());
  Touch(&CellOf(choice, "Grid", 1)), Pass(0.5f);   // the one without properties
  Tap(screen, "TransferButton"), Tap(screen, "OkButton");
  EXPECT_EQ(Lines(Weapon(kPlainGun)->Weapon->ChangeProps), lines);
  EXPECT_TRUE(Weapon(kGun)->Weapon->ChangeProps.empty());
}

TEST_F(Refits, AShipWithAllWeaponsOfASuitActivatesItAndRollsIt) {
  auto& screen = Open<WeaponSuitUILogic>(Datas<Warships>().GetWarship(kShield));
  Pass(0.5f);
  Tap(screen, "btn_Active");
  const auto suit = [] { return Datas<WeaponSuits>().GetTWeaponSuit(kSuit); };
  ASSERT_TRUE(suit());
  EXPECT_EQ(suit()->Props.size(), 3u);
  Tap(screen, "btn_Refresh"), Tap(screen, "btn_Save");
  ASSERT_EQ(suit()->FreshProps.size(), 3u);
  const std::uint32_t first = suit()->FreshProps[0]->Value;
  Tap(screen, "btn_Sure"), Tap(screen, "btn_Save");
  EXPECT_EQ(suit()->Props[0]->Value, first);
  EXPECT_TRUE(suit()->FreshProps.empty());
  EXPECT_FALSE(IsShown(screen, "btn_delete"));
}
}
