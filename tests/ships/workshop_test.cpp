// What a player does in the workshop, and how his ships leap, with the stand-in's captain.
#include "core/doors/weapons.h"
#include "data/global/items/ammunition.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/part_places.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/leaps.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_slots.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/world/particle_effect.h"
#include "handlers/ships/weapons.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/leap/ShipZoomUILogic.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"

namespace {
// The kind of currency, used both for earning it from the server and for reading what he has.
constexpr int kGold = 2;
// Two of the things that a leap uses up; the first leap takes five of the one and ten of the
// other.
constexpr std::uint32_t kCore = 1190020, kBlueprint = 1201832;
// Every test starts with the scenario's captain: his role, items, weapons, ammunition and ships,
// and the fight capacity of one ship. Parts aren't sent here, so the tests about them send that
// list themselves.
struct Workshop : Lobby, testing::Test {
  Workshop() {
    OpenMetaData();
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
    room.Send(PROTO_WEAPON::SM_WEAPON_LIST, room.Kept(PROTO_WEAPON::SM_WEAPON_LIST));
    room.Send(PROTO_CANNONBALL::SM_CANNONBALL_LIST, room.Kept(PROTO_CANNONBALL::SM_CANNONBALL_LIST));
    room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST, room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST));
    room.Send(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP, room.Kept(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP, kShield));
    // Earned on top of what the scenario gives him. The tests compare gold before and after, so
    // none of them relies on the sum he starts with.
    standin::Earn(room, kGold, 1000000);
    Pass(0.5f);
  }
  // The controller is reached through a static call and no member here owns it, so the fixture has
  // to take it down after each test.
  ~Workshop() override { DepotShipController::DestoryDepotShipController(); }
  // Looks the ship up at each call, so a check after an answer sees what the data holds then.
  static Ref<AWarship> Shield() { return Datas<Warships>().GetWarship(kShield); }
  static std::uint32_t Held(std::uint32_t item) { return Datas<Storage>().GetStuffCountByStdID(item); }
  CultivateUILogic& Page(PageFunSecond page) {
    CultivateUILogic::Open(Shield(), PageFun::Strengthen, page);
    Pass(0.5f);
    return GetUI<CultivateUILogic>();
  }
  // Gives one half of a touch, the press or the release, to all that listen at the node. A call
  // with true needs one with false later, or the button stays held.
  static void Hold(const UIBase& page, const char* node, bool isHeld) {
    for (const auto& hearer : GetUIGameObject(*page.GetGameObject(), node)->GetBelow<Touchable>())
      hearer->HearPress(isHeld);
  }
  // The half second leaves room for the server's answer and for the page to show it.
  void TouchAndWait(const UIBase& page, const char* node) {
    Touch(page, node);
    Pass(0.5f);
  }

  // Must stay above room, which refers into it.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Workshop, ALeapIsPaidCelebratedAndUndone) {
  auto& screen = Open<ShipZoomUILogic>(Shield());
  Pass(0.5f);
  // Noted before the first leap. The later checks compare with these figures, not with fixed
  // stocks.
  const std::uint32_t cores = Held(kCore), blueprints = Held(kBlueprint);
  const int gold = GameUtil::GetCurrencyNum(kGold);
  TouchAndWait(screen, "btnJump");
  EXPECT_EQ(Shield()->Warship->ZoomLv, 1u);
  EXPECT_EQ(cores - Held(kCore), 5u);
  EXPECT_EQ(blueprints - Held(kBlueprint), 10u);
  EXPECT_EQ(gold - GameUtil::GetCurrencyNum(kGold), 100000);
  const UIBase& show = *UIByName("ShipUpShowUILogic");
  Pass(0.5f);
  // The score counts upwards while the celebration runs: about one second after the touch it must
  // be lower than 1.2 seconds later. By 3.7 seconds the page has to be gone.
  const int counted = std::stoi(TextOf(show, "lblScore"));
  Pass(1.2f);
  EXPECT_LT(counted, std::stoi(TextOf(show, "lblScore")));
  Pass(1.5f);
  EXPECT_FALSE(IsOpenByName("ShipUpShowUILogic"));
  // Four seconds for each leap, since the celebration was seen to be over after 3.7 and must not
  // lie over the next touch.
  for (int leap = 2; leap <= 3; ++leap) {
    Touch(screen, "btnJump");
    Pass(4);
  }
  TouchAndWait(screen, "btnReSet");
  // The texts are joined with a comma and a blank, and the page itself sets a comma before the
  // last four digits. So these are three figures: 24, 48 and 480000.
  EXPECT_EQ(TextsOf(*UIByName("ShipZoomResetUILogic"), "LblNum"), "24, 48, 48,0000");
  TouchAndWait(*UIByName("ShipZoomResetUILogic"), "btnGetItem");
  EXPECT_EQ(Shield()->Warship->ZoomLv, 0u);
  // Undoing gives back a part, not all: the ship is at level 0 again, yet six cores stay spent,
  // one more than the first leap alone had cost.
  EXPECT_EQ(cores - Held(kCore), 6u);
  EXPECT_FALSE(IsOpenByName("ShipZoomResetUILogic"));
}

TEST_F(Workshop, WhatALeapLacksIsLookedFor) {
  // Leaves him four cores, one fewer than the five of the first leap. The button must then show
  // where to get them, and the ship must stay at level 0.
  standin::Take(room, standin::ItemOfKind(room, kCore), Held(kCore) - 4);
  auto& workshop = Page(PageFunSecond::Jump);
  TouchAndWait(workshop, "btnGetItem");
  EXPECT_TRUE(IsOpenByName("ItemGainJumpUILogic"));
  EXPECT_EQ(Shield()->Warship->ZoomLv, 0u);
}

TEST_F(Workshop, ARankTakesThePartsAlong) {
  auto& workshop = Page(PageFunSecond::Advanced);
  // Splitting at comma and blank keeps the price whole, because the comma inside 45,3600 has no
  // blank after it.
  const auto price = [&] { return Split(TextsOf(workshop, "LblNum"), ", ")[0]; };   // then come the materials
  EXPECT_EQ(price(), "[00ff00]45,3600[-]");
  TouchAndWait(workshop, "ShipResearchButton");
  EXPECT_EQ(Shield()->Rank(), 5u);
  // Parts 0 and 1 must have come to level 5 with the ship's new rank, while the others stand at 4.
  for (int part = 0; part < AWarship::kParts; ++part) EXPECT_EQ(Shield()->GetWarshipPartLv(part), part < 2 ? 5 : 4);
  EXPECT_EQ(price(), "[00ff00]61,3200[-]");
}

TEST_F(Workshop, AHeldGunRisesLevelByLevel) {
  CultivateUILogic::Open(Shield(), PageFun::Weapon);
  Pass(0.5f);
  auto& workshop = GetUI<CultivateUILogic>();
  // The same object is read again after the holding, so it has to be the one that the server's
  // answers change.
  const auto gun = Datas<Weapons>().GetWeapon(101);
  const int gold = GameUtil::GetCurrencyNum(kGold);
  // The cell chosen here has to be that of weapon 101, whose level and rank are checked at the
  // end.
  Touch(&CellOf(workshop, "WeaponPartGrid", 0));
  Pass(0.5f);
  Hold(workshop, "WeaponResearchButton", true);
  Pass(25);   // here the answer comes before the sign of waiting, which goes by itself
  Hold(workshop, "WeaponResearchButton", false);
  // The button was held for 25 seconds, but the rise ends at level 10, where a new rank would be
  // needed. The gold fits four steps of 7000, 28000 in all.
  EXPECT_EQ(gun->Level(), 10u);
  EXPECT_EQ(gun->Rank(), 4u) << "a rank asks first";
  EXPECT_EQ(gold - GameUtil::GetCurrencyNum(kGold), 4 * 7000);
}

TEST_F(Workshop, AGunGainsAStarWhereItLies) {
  constexpr std::uint32_t kDesigns = 1190007;
  // He gets plenty of the designs and of all eight materials, so the rise can't fail for want of
  // any of them.
  standin::Give(room, kDesigns, 20);
  for (const std::uint32_t material : {1201074u, 1201084u, 1201094u, 1201104u, 1201114u, 1201124u, 1201134u, 1201144u})
    standin::Give(room, material, 100);
  // The gun is put into slot 1 of the ship first, for the point is that the risen one turns up in
  // that same place.
  OnSendToServerEquipSlotChangeWeapon(1, 6151, kShield);
  ShowWeaponUpStar(6151);
  Pass(0.5f);
  TouchAndWait(*UIByName("WeaponUpStarUILogic"), "UpStarButton");
  EXPECT_FALSE(IsOpenByName("WeaponUpStarUILogic"));
  ShowWeaponUpStar(6152);
  Pass(0.5f);
  // An answer that names no weapons at all. The page must close on it as it does on a full one.
  room.Send(PROTO_WEAPON::SM_WEAPON_UP_STAR_SUCCESS, {});
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("WeaponUpStarUILogic")) << "whatever weapons the server names";
  // The old gun is gone from the list and a different one, with five stars, sits in its slot.
  EXPECT_FALSE(Datas<Weapons>().GetWeapon(6151));
  const auto risen = Shield()->GetWeaponBySlot(1);
  ASSERT_TRUE(risen);
  EXPECT_EQ(risen->GetStdWeapon()->weapon_star, 5);
}

TEST_F(Workshop, ANewStarSparklesOnce) {
  OpenByName("StorageUILogic");
  // Asks the effect itself whether it is running, and fetches the dialog anew each time.
  const auto sparkles = [] {
    const SceneObject& dialog = *GetUI<StorageWeaponDialog>().GetGameObject();
    return GetUIComponet<ParticleEffect>(dialog, "UpStarPartical")->IsAlive();
  };
  // Opens the dialog for one weapon and tells whether it sparkles; the first half second lets what
  // went before come to rest.
  const auto look = [&](std::uint32_t weapon) {
    Pass(0.5f);
    Open<StorageWeaponDialog>().ShowWeaponDialog(weapon);
    Pass(0.5f);
    return sparkles();
  };
  // Simply looking at a gun must not set off the effect. It takes the message below, which turns
  // 6151 into 6152 while the dialog is open.
  EXPECT_FALSE(look(6151));
  ShowWeaponUpStar(6151);
  Pass(0.5f);
  room.Send(PROTO_WEAPON::SM_WEAPON_UP_STAR_SUCCESS, {.from_WeaponID = 6151, .to_WeaponID = 6152});
  Pass(0.5f);
  EXPECT_TRUE(sparkles());
  // Another page covers the dialog and goes again. When the dialog comes back, the effect must not
  // play a second time.
  OpenByName("EmailUILogic");
  Pass(0.5f);
  CloseByName("EmailUILogic");
  Pass(0.5f);
  EXPECT_FALSE(sparkles());
  GetUI<StorageWeaponDialog>().Close();
  // Nor may the news about one gun still be waiting when a different one is looked at.
  EXPECT_FALSE(look(101));
}

TEST_F(Workshop, APlaceForAmmunitionTakesAWeaponAndIsFilled) {
  const auto gun = Datas<Weapons>().GetWeapon(101);
  OpenByName("WeaponUnlockSlotUILogic", WeaponSlot{gun->Weapon, 0});
  Pass(0.5f);
  const UIBase& opening = *UIByName("WeaponUnlockSlotUILogic");
  const SceneObject& next = CellOf(opening, "TargetItem/SlotGrid", 0);
  EXPECT_TRUE(GetUIGameObject(next, "YRLA_ui_WeaponUnlockSlotFrame_huangcao")->IsActive());
  const std::size_t weapons = Datas<Weapons>().GetWeaponList().size();
  // Pressed with no weapon chosen: no place may open.
  TouchAndWait(opening, "OpButton");
  EXPECT_EQ(gun->Weapon->UnlockEquipSlot.size(), 0u) << "nothing was put in";
  Touch(&CellOf(opening, "SourceGrid", 0));
  // A page opened on top and closed again must not lose the weapon that he has just chosen, as the
  // 1/1 below shows.
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_EQ(TextOf(opening, "Tips3"), "[00ff00]1/1[-]");
  TouchAndWait(opening, "OpButton");
  EXPECT_EQ(gun->Weapon->UnlockEquipSlot.size(), 1u);
  // The weapon put in is used up, so the list is one shorter than before.
  EXPECT_EQ(Datas<Weapons>().GetWeaponList().size(), weapons - 1);
  // Adds up all piles, so it doesn't matter which of them the first cell takes from.
  const auto stored = [] {
    std::uint32_t count = 0;
    for (const auto& ball : Datas<Ammunition>().mCannonBallList) count += ball->CannonBallNum;
    return count;
  };
  const std::uint32_t before = stored();
  OpenByName("CannonBallWareUILogic", WeaponSlot{gun->Weapon, 0});
  Pass(0.5f);
  Touch(GetUIGameObject(CellOf(*UIByName("CannonBallWareUILogic"), "CannonBallGrid", 0), "OpButton"));
  Pass(0.5f);
  EXPECT_EQ(gun->Weapon->InstalledCannonBalls.size(), 1u);
  // One piece has moved: the gun holds it and the stock is smaller by one.
  EXPECT_EQ(stored(), before - 1);
}

// From one with everything to one that isn't his, a small one, and back: the fixture reports every fault.
TEST_F(Workshop, EveryPageTakesEveryShip) {
  constexpr int kLionheart = 11017, kFirst = 11001, kUnowned = 11018;
  // Four ships, three pages and three second pages make 36 openings. Nothing is closed in between,
  // so whatever one ship leaves on the page meets the next.
  for (const int id : {kLionheart, kUnowned, kFirst, kShield})
    for (const PageFun page : {PageFun::Info, PageFun::Strengthen, PageFun::Weapon})
      for (const PageFunSecond second : {PageFunSecond::Advanced, PageFunSecond::Jump, PageFunSecond::Improvement}) {
        ASSERT_TRUE(GetAwarShip(id)) << id;
        CultivateUILogic::Open(GetAwarShip(id), page, second);
        Pass(0.2f);
        EXPECT_TRUE(GetUI<CultivateUILogic>().GetSubTopUI()->IsVisible());
        // The preview must follow as well and may not keep the ship before.
        EXPECT_EQ(GetUI<CultivateUILogic>().PreviewShipData()->StdWarshipID(), std::uint32_t(id));
      }
}

TEST_F(Workshop, OfEqualShipsTheMostPowerfulIsListedFirst) {
  using namespace PROTO_WARSHIP;
  List<Ref<AWarship>> ships;
  // Takes ships of rank 0 and quality 1, so that neither rank nor quality decides the order among
  // them.
  for (const int id : AllShipIdArray())
    if (const auto ship = GetAwarShip(id); ship->Rank() == 0 && ship->GetStdWarship()->Ship_Quality == 1)
      ships.push_back(ship);
  // With a single ship, last and first would be the same and the test would prove nothing.
  ASSERT_GT(ships.size(), 1u);
  const std::uint32_t last = InWorkshopOrder(ships).back()->StdWarshipID();
  // The ship that came last gets a capacity of a million and nothing else changes, so this alone
  // must bring her to the front.
  Datas<FightCapacity>().AddShipCapacity(
      {.StdWarshipID = last, .WarshipFightCapacitys = {TWarshipFightCapacity{EFIGHT_CAPACITY_Warship, 1000000}}});
  EXPECT_EQ(InWorkshopOrder(ships)[0]->StdWarshipID(), last);
}

TEST_F(Workshop, TheRecordOffersRankingAndComparisonForEveryShipAndLoadoutsForHisOwn) {
  constexpr int kFirst = 11001, kUnowned = 11018;
  for (const int id : {kFirst, kUnowned}) {
    CultivateUILogic::Open(GetAwarShip(id), PageFun::Info);
    Pass(0.2f);
    const UIBase& page = *GetUI<CultivateUILogic>().GetSubTopUI();
    EXPECT_TRUE(IsShown(page, "btnShipContrast") && IsShown(page, "ShipScoreRankDown")) << id;
    // The button for loadouts has to be there for the first ship and missing for the one he
    // doesn't own, whereas the two above are checked for both.
    EXPECT_EQ(IsShown(page, "btnSaveWeapon"), id == kFirst);
  }
}

TEST_F(Workshop, ALockedPropertyStaysThroughTenRefinesAndCosts) {
  using namespace PROTO_EXTRAPART;
  room.Send(SM_EXTRAPART_LIST, room.Kept(SM_EXTRAPART_LIST));
  CultivateUILogic::Open(Shield(), PageFun::Part);
  Pass(0.5f);
  auto& page = GetUI<CultivateUILogic>();
  TouchAndWait(page, "btn_OpJingLianButton");
  const std::string name = TextOf(page, "lbl_PartName"), price = TextsOf(page, "LblNum");
  // The part is found through the ship's own table row, by the type in its first part column, and
  // not by a fixed id.
  const auto part = PartPlace{std::uint32_t(kShield), NumberedColumn(Shield()->GetStdWarship(), "PartType_", 1)}.Part();
  ASSERT_TRUE(part);
  // The id and the value are copied before refining. Afterwards the part is fetched again by its
  // id, so the check reads what the data holds then.
  const std::string id = part->partid;
  const int locked = part->props[0]->propval;
  Touch(GetUIGameObject(CellOf(page, "Propertys", 0), "LockButton"));
  Pass(0.2f);
  // Locking a property must change what is asked for a refine.
  EXPECT_NE(TextsOf(page, "LblNum"), price);
  TouchAndWait(page, "btn_TenButton");
  // The question depends on what the ten refines brought, so it is answered only if it was asked.
  if (IsOpenByName("DialogUILogic")) Answer();   // good ones may get lost
  const auto refined = Datas<ExtraParts>().GetExtraPart(id);
  EXPECT_EQ(refined->props[0]->propval, locked);

  // The refined part itself is left out, as an old copy of it would undo the result. News of the
  // others must not turn the page away from it.
  for (const auto& other : room.Kept(SM_EXTRAPART_LIST).list)   // a loadout brings parts to other places
    if (ToText(other->partid) != id) room.Send(SM_EXTRAPART_UPDATE, {.part = other});
  EXPECT_EQ(TextOf(page, "lbl_PartName"), name);
}

TEST_F(Workshop, ThePlaceStaysChosenWhileHeLooksElsewhere) {
  using namespace PROTO_EXTRAPART;
  room.Send(SM_EXTRAPART_LIST, room.Kept(SM_EXTRAPART_LIST));
  CultivateUILogic::Open(Shield(), PageFun::Part);
  Pass(0.5f);
  auto& page = GetUI<CultivateUILogic>();
  Touch(&CellOf(page, "listGrd_ShipPartScroll", 2));
  // The name of the part in the chosen place. It stands for the choice in the checks after each
  // detour.
  const std::string before = TextOf(page, "lbl_PartName");
  TouchAndWait(page, "btn_EyesButton");
  GameManager::UIManager().GetTopUI()->OnClose();
  Pass(0.5f);
  EXPECT_EQ(TextOf(page, "lbl_PartName"), before);
  TouchAndWait(page, "btn_Exchange");
  OpenByName("EmailUILogic");
  Pass(0.5f);
  CloseByName("EmailUILogic");
  Pass(0.5f);
  // Closing here goes back one step, from the list of fitting parts to the place, and doesn't
  // leave the page.
  page.OnClose();
  EXPECT_EQ(TextOf(page, "lbl_PartName"), before) << "also below the parts that would fit";
  TouchAndWait(page, "btn_Exchange");
  // Read before the touch, because the exchange changes what the list offers.
  const std::string offered = GetUIComponet<Label>(CellOf(page, "WeaponGrid", 0), "WeaponName")->text;
  Touch(GetUIGameObject(CellOf(page, "WeaponGrid", 0), "ChangeButton"));
  Pass(1);
  EXPECT_EQ(TextOf(page, "lbl_PartName"), offered) << "it leads back to where the part is now";
}

TEST_F(Workshop, AnswersForOthersChangeNothingHere) {
  auto& workshop = Page(PageFunSecond::Jump);
  // An answer about another ship than the one on the page, so no celebration may start.
  room.Send(PROTO_WARSHIP::SM_ZOOM_WARSHIP, {.StdWarshipID = 14013, .ZoomLv = 1});
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("ShipUpShowUILogic"));
  // One close must be enough to leave, in contrast to the step back from the list of parts in the
  // test above.
  workshop.OnClose();
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("CultivateUILogic"));
}
