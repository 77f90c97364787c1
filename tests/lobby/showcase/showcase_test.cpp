// From the server's list of ships to the one at the quay, and the camera round her.
#include <cmath>

#include "lobby/showcase/showcase.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/weapons/ShipBattery.h"
#include "core/device/game_prefs.h"
#include "core/doors/lobby.h"
#include "core/lookups/ship_names.h"
#include "core/lookups/theme_paintings.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/backdrop.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "guild/boss/BeastAtSea.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/showcase/CastingShip.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"
#include "lobby/showcase/DrawCardsController.h"
#include "lobby/showcase/EsportsShipController.h"
#include "lobby/showcase/harbour.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBullet.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdLotteryUpShipShow.h"
#include "tables/StdPainting.h"
#include "tables/StdThemePainting.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/swipe.h"
using namespace PROTO_WARSHIP;

namespace {
// Rank 0 stands for a ship that is in the list but isn't the player's yet; with the default of 1
// she can sail.
Ref<TWarshipData> Owned(std::uint32_t id, std::uint32_t rank = 1, List<std::uint32_t> skins = {}) {
  return TWarshipData{.StdWarshipID = id, .Rank = rank, .Equiped = EWarshipEquipFlag_Equip, .Skins = skins};
}

struct Showcase : Lobby, testing::Test {
  Showcase() {
    // The saved choice outlives a test. With 0 no ship is chosen, and the first that can sail is
    // taken.
    GamePrefs::SetIntValue(PrefsType_PlayerSelectShipID, 0);
    // The type comes from the id by whole division: 11001 gives 1, 13002 gives 3 and 14003 gives
    // 4. The view distance of 12 is what the camera tests reckon their limits from.
    for (const int id : {11001, 13002, 14003})
      SetMetaData(StdWarship{
          .id = id, .res_id = "ship", .type = id / 1000 - 10, .State = 1, .view_distance = 12, .ShipL = 200});
    // The only painting in these rules. Skin 1003 has no row of its own and gets its look by
    // pointing here.
    SetMetaData(StdPainting{.id = 1004, .resource = "hull_1004"});
    Scene().Adopt(NewFromTemplate("Scene/LevelChoujiang"));
  }
  // The pointer's place is shared by the tests, so it goes back to the middle.
  ~Showcase() override { PointerMoved(0, {0, 0}); }

  // Gives 0 when there is no ship at the quay, so that a test can compare without asking first.
  static int Shown() {
    const auto ship = DepotShipController::GetDepotShipController();
    return ship ? int(ship->Warship()->StdWarshipID()) : 0;
  }
  static const SceneObject& Eye() { return Camera::Main()->Object(); }
  // Measured to the point that the camera looks at, which needn't be the ship: it can be a plane
  // or a spell's target.
  static float DistanceOfEye() {
    return glm::distance(Eye().position, DepotShipController::GetCamTarget().WorldPosition());
  }
  // The way is given for one frame, not for the whole drag: {25, 0} over 15 frames moves the
  // finger by 375. It is lifted where it last was, so the lifting adds no movement.
  void Drag(glm::vec2 by, int frames, glm::vec2 from = {0, 0}) {
    PointerDown(0, from);
    for (int i = 1; i <= frames; ++i) {
      PointerMoved(0, from + by * float(i));
      Frame();
    }
    PointerUp(0, from + by * float(frames));
  }
};
}

TEST_F(Showcase, TheFleetTakesTurnsAtTheQuay) {
  ShowSelectedShip();
  EXPECT_EQ(Shown(), 0);   // no ships yet
  // The ship of rank 0 comes first in the list on purpose: she has to be passed over, both now and
  // when the fleet takes turns.
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(14003, 0), Owned(11001), Owned(13002)}});
  Frame();
  EXPECT_EQ(Shown(), 11001);   // by itself: the first that can sail
  ShowNextShip();
  EXPECT_EQ(Shown(), 13002);
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 13002);
  // After the last ship comes the first again, and 14003 is left out. Going back from the first
  // leads to the last in the same way.
  ShowNextShip();
  EXPECT_EQ(Shown(), 11001);
  ShowPreviousShip();
  EXPECT_EQ(Shown(), 13002);
  ShowShip(14003);   // isn't the player's
  EXPECT_EQ(Shown(), 13002);
  const auto ship = DepotShipController::GetDepotShipController();
  ShowSelectedShip();
  // Showing the ship that already lies there must keep her controller. A new one would mean
  // building her again for nothing.
  EXPECT_EQ(ship.Get(), DepotShipController::GetDepotShipController().Get());
  // The ship goes with the scene, and the static lookup must then find none instead of one that is
  // gone.
  Scene().Clear();
  EXPECT_EQ(Shown(), 0);
}

TEST_F(Showcase, NoCraneHidesAPartThatIsSeenClosely) {
  const Weak<SceneObject> crane = Scene().Find("Crane");
  SceneObject& part = Scene().NewObject("Part");
  // Crane, part and eye stand in one line. With the crane at 0 and the part at 3, an eye at -3
  // looks through the crane, while one at 6 has the part before it and the crane behind.
  const glm::vec3 foot = crane->WorldPosition(), way{3, 0, 0};
  part.SetWorldPosition(foot + way);
  ClearViewOf(&part, foot - way);
  EXPECT_FALSE(crane->IsActive());
  ClearViewOf(&part, foot + way * 2.f);
  EXPECT_TRUE(crane->IsActive()) << "it stands behind";
  ClearViewOf(&part, foot - way);
  // Without a part nothing needs a clear view, so the crane that was hidden just before has to
  // come back.
  ClearViewOf(nullptr, foot);
  EXPECT_TRUE(crane->IsActive());
}

TEST_F(Showcase, SheRidesOnTheSwellAndWearsHerPaint) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  Frame();
  const auto hull = DepotShipController::GetDepotShipController()->GetActorBody()->Get<ModelRenderer>();
  const view::Model plain = hull->model;
  // Both start outside any height she can have, so the first frame replaces them.
  float lowest = 9, highest = -9;
  for (int i = 0; i < 120; ++i) {
    Frame();
    const float height = DepotShipController::GetDepotShipController()->GetPosition().y;
    lowest = std::min(lowest, height);
    highest = std::max(highest, height);
  }
  // She must reach both ends within the 120 frames. The swell lifts her between 0.025 and 0.15,
  // that is 0.0625 up and down from 0.0875.
  EXPECT_NEAR(lowest, 0.025f, 0.005f);
  EXPECT_NEAR(highest, 0.15f, 0.005f);
  // The ship's data name a skin that isn't among the player's skins. What the ship wears counts
  // only together with what the player owns.
  Datas<Warships>().GetWarship(11001)->Warship->Skins = {1003};
  ShowSelectedShip();
  EXPECT_EQ(hull->model, plain) << "the player doesn't have it";
  // Now he owns 1003, which is shown as 1004, and the painting of that number brings another
  // model. The renderer stays the same; only its model changes.
  Datas<Skins>().AppendSkinItem(PROTO_SKIN::TSkinData{.skin_std_id = 1003, .show_std_id = 1004});
  ShowSelectedShip();
  EXPECT_NE(hull->model, plain) << "it looks like another";
}

TEST_F(Showcase, NewPaintIsOnHerAtOnce) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  Frame();
  Datas<Skins>().AppendSkinItem(PROTO_SKIN::TSkinData{.skin_std_id = 1003, .show_std_id = 1004});
  const auto hull = DepotShipController::GetDepotShipController()->GetActorBody()->Get<ModelRenderer>();
  const view::Model plain = hull->model;
  // The message alone must repaint her: no frame passes and nobody calls ShowSelectedShip before
  // the check.
  Receive(SM_CHANGE_SKIN, {.StdWarshipID = 11001, .SkinType = Paint_Paint, .StdSkinID = 1003});
  EXPECT_NE(hull->model, plain);
}

TEST_F(Showcase, FingersAndWheelMoveTheCameraWithinItsLimits) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  // The camera needs some seconds to settle after the ship appears. Measured earlier, its own
  // movement would be mixed with the finger's.
  Pass(8);
  const float before = Eye().Angles().y;
  Drag({0, 0}, 5);
  EXPECT_NEAR(Eye().Angles().y, before, 0.1f);
  Drag({25, 0}, 15);
  EXPECT_GT(std::abs(Eye().Angles().y - before), 10);
  // 60 frames of 60 are far more than the camera can follow, so this runs into the upper limit.
  // The check after the pause asks that it has come to rest below 61 degrees.
  Drag({0, -60}, 60);
  EXPECT_GT(Eye().Angles().x, 40);
  Pass(8);
  EXPECT_LT(Eye().Angles().x, 61);
  // The other way it ends at the lower limit of 2.5 degrees, just above the water.
  Drag({0, 60}, 100);
  Pass(8);
  EXPECT_NEAR(Eye().Angles().x, 2.5f, 0.3f);

  const float far = DistanceOfEye();
  PointerScrolled({0, 0}, 3);
  Pass(2);
  EXPECT_LT(DistanceOfEye(), far - 1);
  // Far more than the wheel can use: the camera stops at one and a half times the ship's view
  // distance, which is 18.
  PointerScrolled({0, 0}, -100);
  Pass(8);
  EXPECT_NEAR(DistanceOfEye(), 12 * 1.5f, 0.5f);
  PointerDown(0, {-50, 0});
  PointerDown(1, {50, 0});
  // The first finger rests while the second moves from 50 to 286, so the gap grows from 100 to
  // 336. That has to bring the camera from 18 to less than 13.
  for (int i = 1; i < 60; ++i) {
    PointerMoved(1, {50 + i * 4, 0});
    Frame();
  }
  ForgetTouches();
  EXPECT_LT(DistanceOfEye(), 12 * 1.5f - 5);   // apart: nearer
}

TEST_F(Showcase, ASwipeTurnsHerAsFarAtAnyFrameRate) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  Pass(8);
  for (const float rate : kFramesASecond) {
    // The turn is measured five seconds after the swipe, so what follows when the finger has left
    // counts as well.
    const auto turned = [&](glm::vec2 by) {
      const glm::vec3 before = Eye().Angles();
      Swipe(*this, by, rate);
      Pass(5);
      return Eye().Angles() - before;
    };
    // Angles jump at the full circle: a turn from 350 to 6.8 would give -343.2. Near brings that
    // round to 16.8, the turn expected for 200 to the side at each frame rate.
    EXPECT_NEAR(Near(turned({200, 0}).y, 0), 16.8f, 1) << rate;
    // 100 upwards gives 6 degrees and 100 downwards takes them away again, so the next rate starts
    // from the same height, clear of the limits.
    EXPECT_NEAR(turned({0, -100}).x, 6, 0.5f) << rate;
    EXPECT_NEAR(turned({0, 100}).x, -6, 0.5f) << rate;
  }
}

TEST_F(Showcase, TheFingerTurnsHerWhileAFlagIsTriedOn) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  Pass(8);
  DepotShipController::GetDepotShipController()->SetPaintFlagTarget();
  Pass(2);
  // Several turns in the same direction, since one alone wouldn't show a camera that gets stuck at
  // some angle. Each drag crosses 400, from -200 to 200.
  for (int turn = 0; turn < 4; ++turn) {
    Pass(1);
    const float before = Eye().Angles().y;
    Drag({10, 0}, 40, {-200, 0});
    EXPECT_GT(std::abs(Eye().Angles().y - before), 10);
  }
}

// Between the lobby's buttons the finger reaches the ship.
TEST_F(Showcase, TheMainScreenLeavesRoomForTheFinger) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  OpenLobbyScreens();
  Pass(8);
  const float before = Eye().Angles().y;
  const glm::vec2 button = GetUIGameObject(*GetUI<DepotMainUILogic>().GetGameObject(), "PlayButton")->WorldPosition();
  // If nothing took the touch at this place, the drag below would prove nothing about the button.
  ASSERT_TRUE(ObjectAt(button));
  // A drag that begins on a button belongs to the button, even though the finger leaves its
  // starting point.
  Drag({6, 0}, 15, button);
  EXPECT_NEAR(Eye().Angles().y, before, 0.1f);
  Drag({25, 0}, 15);
  EXPECT_GT(std::abs(Eye().Angles().y - before), 10);
}

TEST_F(Showcase, NothingMovesBehindAMenu) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  // Only one frame: the camera has to be still on the move, or its rest behind the menu would
  // prove nothing. The last check shows that it goes on once the menu is gone.
  Frame();
  view::World before, after;
  SceneObject& menu = Scene().NewObject("Menu");
  menu.Add<Backdrop>();
  // The menu gets a frame to take effect before the first picture is taken.
  Frame();
  CollectWorld(before);
  Frame();
  CollectWorld(after);
  EXPECT_TRUE(before.camera.SeesTheSame(after.camera));
  Destroy(&menu);
  Frame();
  CollectWorld(after);
  EXPECT_FALSE(before.camera.SeesTheSame(after.camera));
}

TEST_F(Showcase, AShipThatTheRulesDontKnowBorrowsAModel) {
  // Rank and equipment don't matter here: 19999 has no row, so she borrows that of 11001, and the
  // log names the unknown id once.
  const auto ship = DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(19999, true, 0));
  EXPECT_EQ(ship->ShipData()->id, 11001);
  EXPECT_EQ(Logged("19999"), 1);
}

// Only guns that point abeam fire; they turn back afterwards.
TEST_F(Showcase, SheFiresForShow) {
  SetMetaData(StdWarship{.id = 11999, .res_id = "ship", .type = 1, .view_distance = 12, .ShipL = 200});
  // The slot's id is the ship's followed by two digits, 11999 and 01. A ship of her own keeps the
  // slot away from the other tests' ships.
  SetMetaData(StdWarshipEquipSlot{.id = 1199901,
                                  .equip_slot = "Weapon_1",
                                  .scale = 1,
                                  .equip_weapontype_vec_weapontype1 = 1,
                                  .direction = 1,
                                  .init_weapon_id = 7});
  SetMetaData(StdWeapon{.weapon_id = 7, .resource = "gun", .Type = 1, .tube_count = 3});
  SetMetaData(StdBullet{.id = 1, .bullet_res = "Models/Bullets/Shell"});
  const auto ship = DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(11999, true, 0), true);
  // Shells that have been used may still hang under the manager, switched off, so only the active
  // ones count.
  const auto shells = [] {
    int count = 0;
    for (const auto& shell : Scene().Find("_BulletManager_")->Children()) count += shell->IsActive();
    return count;
  };
  ship->DoFire(1, 1);
  // The gun still points along the ship, so nothing is fired. The manager of the shells isn't even
  // there, which is why shells() can't be asked yet.
  EXPECT_FALSE(Scene().Find("_BulletManager_"));
  const auto turret = ship->MainBatterys()[0]->GetTransform();
  const float before = turret->Angles().y;
  // Turned by 90 degrees the gun points abeam, and one salvo gives a shell for each of its 3
  // tubes.
  ship->SetBatteryAngle({0, -90, 0}, false);
  ship->DoFire(1, 1);
  EXPECT_EQ(shells(), 3);
  // With true the guns stand at the given angle at once: the turret is checked without a frame in
  // between.
  ship->SetBatteryAngle({0, 0, 0}, true);
  EXPECT_NEAR(turret->Angles().y, before, 0.01f);
}

TEST_F(Showcase, HerPictureFollowsHerGunsAndAPaintingThatBringsAModel) {
  SetMetaData(StdWarship{.id = 11998, .res_id = "ship", .type = 1, .view_distance = 12, .ShipL = 200});
  SetMetaData(StdWarshipEquipSlot{.id = 1199801,
                                  .equip_slot = "Cannon01",
                                  .scale = 1,
                                  .equip_weapontype_vec_weapontype1 = 1,
                                  .direction = 1,
                                  .init_weapon_id = 7});
  SetMetaData(StdWeapon{.weapon_id = 7, .resource = "gun", .Type = 1, .tube_count = 3});
  // Differs from weapon 7 only in the number of tubes, so a change in the picture can come only
  // from the guns.
  SetMetaData(StdWeapon{.weapon_id = 8, .resource = "gun", .Type = 1, .tube_count = 1});
  SetMetaData(StdThemePainting{.Id = 600, .is_replace_model = 1, .model_res = "phoenix"});
  // Asking for the look also puts the ship at the quay, in place of the one that was there.
  const auto lookOf = [](const Ref<AWarship>& ship) {
    return DepotShipController::NewDepotShipController(ship)->GetActorBody()->Get<ModelRenderer>()->model;
  };
  const auto other = AWarship::CreateDefaultWarship(11998, true, 0);
  const view::Model plain = lookOf(other);
  const auto before = DepotShipController::GetDepotShipController();
  // Painting 1004 isn't a theme painting that brings a model, so no new ship is needed and the
  // same controller comes back.
  EXPECT_EQ(DepotShipController::PaintingToNewShipController(other, 1004).Get(), before.Get());
  // Painting 600 replaces the model, and that takes a new controller. It is marked as a preview,
  // and the next ordinary showing has the plain look again: trying on changes nothing for good.
  const auto tried = DepotShipController::PaintingToNewShipController(other, 600);
  EXPECT_TRUE(tried->IsPaintingPreview);
  EXPECT_NE(tried->GetActorBody()->Get<ModelRenderer>()->model, plain);
  EXPECT_EQ(lookOf(other), plain);

  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11998)}});
  const auto ship = Datas<Warships>().GetWarship(11998);
  ship->AddNewSlot(1);
  Receive(PROTO_WEAPON::SM_WEAPON_LIST, {.Weapons = {PROTO_WEAPON::TWeaponData{.WeaponID = 5, .StdWeaponID = 8}}});
  // The slot comes first, then the weapon's own id: 5 is the player's piece, which is of kind 8 in
  // the rules.
  ASSERT_TRUE(ship->EquipNewWeapon(1, 5));
  // New guns ask for the ship to be built anew, although her id is the same. Showing her does that
  // and clears the mark; if it stayed set, she would be rebuilt at each showing.
  EXPECT_TRUE(ship->ForceRecreate);
  EXPECT_EQ(ship->GetInstalledWeapons()[0]->GetStdWeapon()->tube_count, 1);
  EXPECT_NE(lookOf(ship), plain);
  EXPECT_FALSE(ship->ForceRecreate);
}

TEST_F(Showcase, ACarriersPlanesAttackForShowAndComeHome) {
  GameManager::Create<ControllerManagerSubSystem>(SubSystemType::ControllerManager);
  SetMetaData(StdWarship{.id = 14999, .res_id = "ship", .type = 4, .view_distance = 12, .ShipL = 250});
  SetMetaData(StdWarshipEquipSlot{.id = 1499901,
                                  .equip_slot = "AirPos001",
                                  .scale = 1,
                                  .equip_weapontype_vec_weapontype1 = 6,
                                  .direction = 1,
                                  .init_weapon_id = 7});
  SetMetaData(StdWeapon{.weapon_id = 7, .resource = "plane", .Type = 6});
  SetMetaData(StdBullet{.id = 1, .type = 1, .bullet_res = "Models/Bullets/Torpedo"});
  const auto ship = DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(14999, true, 0), true);
  ship->DoFire(1, 3);
  const auto group = ship->GetAirforceManager(TorpedoAirforce);
  Pass(1);
  EXPECT_EQ(group->GetLiveAirforceCount(), 1);
  int torpedoes = 0;
  const auto count = [&](BulletBase&) { ++torpedoes; };
  // Waits ten seconds at most and stops at the first torpedo. Going on would count the same one
  // again in the next round.
  for (int i = 0; i < 20 && !torpedoes; ++i) {
    Pass(0.5f);
    BulletManager::ForEach(count);
  }
  EXPECT_EQ(torpedoes, 1);
  Pass(1);
  // At the quay the eye stays within 18, so more than 20 means that it has left the ship.
  EXPECT_GT(DistanceOfEye(), 20) << "the camera goes along";
  Pass(20);
  EXPECT_TRUE(group->IsInShip());
  EXPECT_LT(DistanceOfEye(), 20);

  ship->DoFire(1, 3);
  Pass(1);
  // The attack is broken off in the middle by showing the ship again. For the next 15 seconds the
  // camera must stay with her and not run after planes from before.
  DepotShipController::NewDepotShipController(ship->Warship());   // he has gone back to the lobby
  for (int i = 0; i < 30; ++i) {
    Pass(0.5f);
    EXPECT_LT(DistanceOfEye(), 20);
  }
}

TEST_F(Showcase, TheCameraVisitsTheShipThatIsBeingCast) {
  struct Casting : CastingShip {
    SceneObject &target = Scene().NewObject("SuperCastingTarget"),
                &launch = Scene().NewObject("SuperCastingEffectTarget");
    Weak<ShipController> ship;
    bool isDeep = false;
    const ShipController& Ship() const override { return *ship; }
    Weak<SceneObject> GetCamTarget() override { return &target; }
    Weak<SceneObject> GetCamEffectTarget() override { return &launch; }
    void SetCastingShipDeep(bool deep) override { isDeep = deep; }
    void ResetAll() override { isDeep = false; }
  } casting;
  const auto ship = DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(11001, true, 0));
  CastingShip::sCurrent = nullptr;   // an earlier test has left one
  // With no caster the request must leave the camera near the ship instead of sending it to a
  // target that isn't there.
  ship->SetSuperCastingTarget(true);
  Pass(3);
  EXPECT_LT(DistanceOfEye(), 30) << "nothing is being cast";
  casting.ship = &*ship;
  casting.target.position = {190, 3, -250};
  casting.launch.position = {104, 14, -129};
  CastingShip::sCurrent = &casting;
  ship->SetSuperCastingTarget(true);
  Pass(8);
  // The camera keeps about 36 away from the casting target, but goes right up to the launch, to
  // within 1. The two are far apart, so neither check can pass at the other's place.
  EXPECT_NEAR(glm::distance(Eye().position, casting.target.position), 36, 4);
  ship->SetSuperCastingEffectTarget(true);
  Pass(8);
  EXPECT_LT(glm::distance(Eye().position, casting.launch.position), 1);
  EXPECT_TRUE(casting.isDeep);
  // The way back is in reverse order: first from the launch to the target, then to the ship. After
  // both she is no longer deep.
  ship->SetSuperCastingEffectTarget(false);
  ship->SetSuperCastingTarget(false);
  Pass(10);
  EXPECT_FALSE(casting.isDeep);
  EXPECT_LT(DistanceOfEye(), 30);
}

TEST_F(Showcase, AnEsportsShipShowsHerSide) {
  const auto warship = AWarship::CreateDefaultWarship(11001, true, 0);
  const auto usual = DepotShipController::NewDepotShipController(warship);
  const auto ship = EsportsShipController::NewEsportsShipController(warship);
  // There is one ship on show at a time: the esports ship has replaced the usual one, and the
  // handle to it has become empty.
  EXPECT_FALSE(usual);
  EXPECT_NEAR(ship->GetTransform()->Angles().y, 300, 0.1f);
  // Asking again for the same warship gives the same controller.
  EXPECT_EQ(EsportsShipController::NewEsportsShipController(warship).Get(), ship.Get());
  EXPECT_NEAR(DepotShipController::NewDepotShipController(warship)->GetTransform()->Angles().y, 341, 0.1f);
}

TEST_F(Showcase, TheHuntedBeastLeavesThePlayersShipAtTheQuay) {
  // The beast's number leads to a ship in two steps: object 1 names row 2, and row 2 names 11001,
  // the very ship that the player owns.
  SetMetaData(StdWarshipAIObject{.objectID = 1, .warshipID = 2});
  SetMetaData(StdWarshipAI{.id = 2, .warshipID = 11001});
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  Pass(1);
  // Looks the controller up anew each time, because another ship may have taken the place of the
  // first.
  const auto place = [] { return DepotShipController::GetDepotShipController()->GetPosition(); };
  const glm::vec3 quay = place();
  BeastAtSea beast;
  beast.Show({.WarShipID = 1});
  EXPECT_GT(glm::distance(place(), quay), 100);
  beast.Hide();
  Pass(1);
  // The beast and the player's ship have the same id, so comparing ids isn't enough to see that
  // the quay needs its own ship back.
  EXPECT_LT(glm::distance(place(), quay), 1) << "they have the same hull";
}

TEST_F(Showcase, TheLotterysShipsHaveTheCameraForAWhile) {
  DrawCardsController::sIsPageOpen = nullptr;   // whatever pages an earlier test had
  // Places and angles are written as x|y|z. Page 7001 names 7002 as one that excludes it, so their
  // ships can't be seen together.
  SetMetaData(StdLotteryUpShipShow{.LotteryShopPage = 7001,
                                   .Isvalid = 1,
                                   .UpCameraPosition = "100|20|-50",
                                   .UpCameraRoation = "10|0|0",
                                   .UpShipid1 = 11001,
                                   .UpShipPosition1 = "100|0|0",
                                   .UpShipRoation1 = "0|90|0",
                                   .MutualExclusion = "7002",
                                   .Scale1 = 1});
  SetMetaData(StdLotteryUpShipShow{.LotteryShopPage = 7002, .Isvalid = 1, .UpShipid1 = 13002, .Scale1 = 1});
  Receive(SM_WARSHIP_LIST, {.Warships = {Owned(11001)}});
  Frame();
  DrawCardsController::sIsPageOpen = nullptr;
  auto& draws = DrawCardsController::Instance();
  draws.InitCardModel();
  // With false the camera travels to its new place and is still on the way after half a second;
  // with true it is there at once.
  draws.SwitchCameraView(7001, false);
  Pass(0.5f);
  EXPECT_GT(glm::distance(Eye().position, {100, 20, -50}), 1) << "on its way";
  Pass(8);
  EXPECT_LT(glm::distance(Eye().position, {100, 20, -50}), 0.1f);
  for (const float rate : kFramesASecond) {
    // Puts the camera back to the row's angle of 0 for each rate, so the turns don't add up. The
    // same swipe of 200 turns it by 4.5 here, much less than the 16.8 at the quay.
    draws.SwitchCameraView(7001, true);
    Swipe(*this, {200, 0}, rate);
    EXPECT_NEAR(Near(Eye().Angles().y, 0), 4.5f, 1) << rate;
  }
  Drag({30, 0}, 200);
  // The drag is 6000 long, but the camera may turn only 10 degrees to either side. The remainder
  // makes an angle such as 355 into -5 before it is compared.
  EXPECT_LE(std::abs(std::remainder(Eye().Angles().y, 360.f)), 10);
  const auto isShipSeen = [](int page = 7001) { return GetSimpleShipController(Format("draw{0}_0", page))->Actvie(); };
  EXPECT_FALSE(isShipSeen(7002)) << "in the same place";
  DrawCardsController::Revert();
  Frame();
  EXPECT_LT(DistanceOfEye(), 30);
  EXPECT_FALSE(isShipSeen());
  // After Revert the ships are only hidden: switching back to the page shows them without
  // InitCardModel being called again.
  draws.SwitchCameraView(7001, true);
  EXPECT_TRUE(isShipSeen()) << "again";
}

// Every ship that the rules know, at every rank.
TEST_F(Showcase, AllShipsCanLieThere) {
  // The rows set by the fixture have to go first, so that the real tables are tested and not a
  // mixture.
  ForgetSetMetaData();
  OpenMetaData();
  int count = 0;
  for (auto [id, ship] : GetMetaDataMap<StdWarship>()) {
    if (ship->type > Ship_Type_Special) continue;   // forts stay at sea
    ++count;
    for (int rank = 1; rank <= ship->rank_max; ++rank) {
      // The first rank comes with a new list that holds only this ship; the higher ones come as
      // the server's news of a promotion, which must leave her at the quay.
      if (rank == 1) {
        Receive(SM_WARSHIP_LIST, {.Warships = {Owned(id)}});
        ShowShip(id);
      } else
        Receive(SM_WARSHIP_RANKUP, {.StdWarshipID = std::uint32_t(id), .Rank = std::uint32_t(rank)});
      Frame();
      ASSERT_EQ(Shown(), id);
    }
    const auto shown = DepotShipController::GetDepotShipController();
    // One unit in the world is ten of ShipL: a ship of 200 must measure 20, give or take 2.4.
    EXPECT_NEAR(shown->GetBodySize() * 10, ship->ShipL, ship->ShipL * 0.12f) << id;
    view::World world;
    ASSERT_TRUE(CollectWorld(world));
    EXPECT_EQ(world.actors.size(), 7u) << id;
    const view::Model hull = shown->GetActorBody()->Get<ModelRenderer>()->model;
    // The number of actors alone could be right without her, so her own hull is looked for among
    // them.
    EXPECT_TRUE(
        std::any_of(world.actors.begin(), world.actors.end(), [&](auto& actor) { return actor.model == hull; }));
  }
  // Guards against a table that is empty or cut short, with which the loop would pass unnoticed.
  // The number has to follow when the rules gain or lose a ship.
  EXPECT_EQ(count, 104);
}
