/*
 * Puts ships into a scene from template settings and lets keys act on them. The settings fill a
 * component, whose first update makes the ship: those on show are built directly, while the others
 * enter the battle through role and ship messages written here. Later updates watch the keys and
 * pass each on when it is let go. The component holds only a weak handle, so everything after the
 * making first asks whether the ship is still there. When the component goes, it takes the ship
 * away by the same road she came.
 */
#include "battle/control/TestShips.h"

#include <SDL_keycode.h>

#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/sights/DamageTip.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/SimpleShipController.h"
#include "core/doors/lobby.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "engine/assets/templates.h"
#include "engine/device/keyboard.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWarshipEquipSlot.h"
using namespace PROTO_ARENA_LOGIC;

const ComponentWord kWord{"TestShip", [](SceneObject& object, const TemplateSettings& settings) {
                            using Ship = TEST_ShipController;
                            static const Dict<std::string, Ship::TEST_ShipType> kinds{
                                {"player", Ship::TEST_Player},
                                {"depot", Ship::TEST_DepotPlayer},
                                {"watcher", Ship::TEST_GameWatcher},
                                {"simple", Ship::TEST_SimpleShip}};
                            Ship& ship = object.Add<Ship>();
                            // A kind that isn't in the table, "remote" among them, leaves the type
                            // at TEST_Remote.
                            if (const auto* kind = kinds.TryGet(settings.Text("kind"))) ship.mType = *kind;
                            // Without a number the ship stays -1, and StartInit refuses to make
                            // her.
                            ship.ProtoID = int(settings.Number("ship", -1));
                            ship.DecalID = int(settings.Number("paint"));
                            ship.HP = int(settings.Number("hp", 10000));
                            ship.DiveDown = settings.Has("dived");
                            ship.Die = settings.Has("sunk");
                          }};

// Unit and role share one number here. Only x and z of the place are used, and of its angles only
// the heading.
static TSM_INIT_WARSHIP MessageOf(int unit, int ship, int hp, const SceneObject& place) {
  const glm::vec3 at = place.WorldPosition();
  TSM_INIT_WARSHIP message{.RoleIndex = std::uint32_t(unit),
                           .UnitIndex = std::uint32_t(unit),
                           .Warship = TWarship{.StdWarShipID = std::uint32_t(ship), .Rank = 1},
                           .hp = std::uint32_t(hp),
                           .Position = Coordinate3D{.px = at.x, .pz = at.z},
                           .Orientation = std::uint32_t(place.Angles().y)};
  // Rows are found by ship * 100 + slot: ship 11012 with slot 3 looks for 1101203. A slot without
  // a row gets no weapon.
  for (int slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot)
    if (const auto row = FindMetaData<StdWarshipEquipSlot>(ship * 100 + slot))
      message.Weapons.push_back(TWarshipWeapon{
          .StdWeaponID = std::uint32_t(row->init_weapon_id), .Rank = 1, .EquipSlot = std::uint32_t(slot)});
  return message;
}

// Ships on show never enter the battle's list, so OnDestroy must end their controller itself.
Weak<ShipController> TEST_ShipController::Show() {
  const auto ship = AWarship::CreateDefaultWarship(std::uint32_t(ProtoID), true, 0);
  if (mType == TEST_SimpleShip) return CreateSimpleWarship(Format("Model{0}", Object().id), ship, &Object()).Get();
  CameraEffectManager::DisableCameraBloom();
  return ShowShipAtQuay(ship);
}
Weak<ShipController> TEST_ShipController::JoinBattle() {
  const bool isOwn = mType == TEST_Player;
  // Counts up to the first number without a ship: if 2 is taken, the next remote ship gets 3.
  int unit = isOwn ? 1 : 2;
  while (Battle().GetShipController(unit)) ++unit;
  // Comes before the role and the ship, so the battle already knows which index is the player's
  // when they arrive.
  if (isOwn) Battle().SetMainPlayerIndex({.SelfRoleIndex = std::uint32_t(unit)});
  Battle().CreatePlayer(TSM_INIT_ROLE{.Index = std::uint32_t(unit),
                                      .Camp = isOwn ? 1u : 2u,
                                      .Name = "Player",
                                      .RoleID = isOwn ? Datas<Player>().RoleId() : Format("test-{0}", unit)});
  Battle().ReceiveCreateWarship(MessageOf(unit, ProtoID, HP, Object()));
  // This is none if the ship hasn't been made by now, and StartInit then stops.
  return Battle().GetShipController(unit);
}

void TEST_ShipController::StartInit() {
  // Stands before the test of the ship number, because a watcher needs none.
  if (mType == TEST_GameWatcher) return void(GameWatchController::Create());
  if (ProtoID == -1) return LogError(App, "ship id is null");
  mShipCtl = IsOnShow() ? Show() : JoinBattle();
  if (!mShipCtl) return;
  // Show takes no hit points, so for ships on show this is where HP comes in.
  mShipCtl->Player().SetMaxHp(HP);
  mShipCtl->Player().SetCurHp(HP);
  if (DecalID) mShipCtl->SetShipAppearance(std::uint32_t(DecalID), true);
  mShipCtl->OnAppear();
  mShipCtl->SetReady(true);
  // Diving and sinking come last, on a ship that has appeared and is ready.
  if (DiveDown) mShipCtl->ShipDivingDown(true);
  if (Die) mShipCtl->OnDie();
}

void TEST_ShipController::Update() {
  if (PlayerShipController::sPlayMode != PlayMode_Offline) return Destroy(Weak<SceneObject>(&Object()));
  // The flag is set before the attempt, so a start that fails isn't tried again each frame.
  if (!std::exchange(mIsMade, true)) return StartInit();
  if (!mShipCtl || (mHeld && gHeldKeys.contains(mHeld))) return;
  // mHeld is emptied before the key acts, so one press acts once.
  if (mHeld) Obey(std::exchange(mHeld, 0));
  constexpr int kKeys[] = {'1', '2', '3', '4', '5', '6', '7', '8', SDLK_F1, SDLK_F2};
  // With several keys down the last in the list wins: 1 and 3 together give 3.
  for (const int key : kKeys)
    if (gHeldKeys.contains(key)) mHeld = key;
}
void TEST_ShipController::OnDestroy() {
  // Battle() goes through the GameManager, which may be gone already when the program closes.
  if (!mShipCtl || !GameManager::Exists()) return;
  if (IsOnShow())
    mShipCtl->DestroyController();
  else
    Battle().UnunitPlayer(mShipCtl->RemoteIndex);
}

// Winner and weapon keep their 0, which names the player's own ship.
static void TellSunk(const std::string& winner, const std::string& other, int count) {
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerKillInfo, BattleDeathNotice{winner, other, true, count});
}
void TEST_ShipController::Obey(int key) {
  constexpr int kLost = 100;
  // None for ships that aren't the player's; F1 and F2 then do nothing.
  const auto own = dynamic_cast<PlayerShipController*>(mShipCtl.Get());
  switch (key) {
    case '1': return mShipCtl->OnDie();
    case '2': return mShipCtl->OnRevive(true, 0);
    case '3': return mShipCtl->OnBeHited(nullptr);
    case '4': return TellSunk("Player 1", "Player 2", 1);
    case '5': return mShipCtl->UpdateHp(nullptr, -kLost, mShipCtl->Player().CurHp() - kLost, true, Tip_Common, true);
    case SDLK_F1:
      if (own) own->BindFiredBulletCamera();
      return;
    case SDLK_F2:
      if (own) own->UnbindFiredBulletCamera(true);
      return;
    // Keys 6, 7 and 8 come here and give counts of 1, 2 and 3.
    default: return TellSunk("222", "111", key - '5');
  }
}
