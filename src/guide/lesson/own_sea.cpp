// Says what a battle server would say.
#include "guide/lesson/own_sea.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/AIShipController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillBase.h"
#include "battle/weapons/ShipBattery.h"
#include "core/device/game_quality.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROLE.h"
#include "net/session/net_subsystem.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_LOGIC;

// Builds the messages that create roles and warships and hands them straight to Battle(). The
// constructor first replaces the send of the global link, then sets the offline mode and the
// arena's data, and only then adds and tunes the player's ship. AddEnemy puts ships into that same
// battle, so it needs an OwnSea that is alive. The destructor clears the battle and puts mode and
// link back.
constexpr int kOwnUnit = 1, kOwnShip = 16004, kOwnHull = 30000, kEnemyHull = 25000;
constexpr std::uint32_t kOwnCamp = 1, kEnemyCamp = 2;

// The unit number serves as index of both the role and its warship, so each ship needs its own:
// the player has 1, the lesson's enemies 2 and 3.
static void AddShip(int unit, std::uint32_t camp, const std::string& name, const std::string& roleId, int ship,
                    int hull, glm::vec3 place, float heading, int portrait = 0) {
  constexpr int kSlots = 30;
  const auto index = std::uint32_t(unit);
  Battle().CreatePlayer(
      TSM_INIT_ROLE{.Index = index, .Camp = camp, .Name = name, .RoleID = roleId, .headicon = std::uint32_t(portrait)});
  // Only x and z are passed on. Orientation is a whole unsigned number, so a heading must not be
  // negative and loses its fraction.
  TSM_INIT_WARSHIP message{.RoleIndex = index,
                           .UnitIndex = index,
                           .Warship = TWarship{.StdWarShipID = std::uint32_t(ship), .Rank = 1},
                           .hp = std::uint32_t(hull),
                           .Position = Coordinate3D{.px = place.x, .pz = place.z},
                           .Orientation = std::uint32_t(heading)};
  // Slot 3 of ship 16004 is row 1600403. A slot without a row, or with an empty equip_slot, gets
  // no weapon.
  for (int slot = 1; slot <= kSlots; ++slot) {
    const auto row = FindMetaData<StdWarshipEquipSlot>(ship * 100 + slot);
    if (row && !row->equip_slot.empty())
      message.Weapons.push_back(TWarshipWeapon{
          .StdWeaponID = std::uint32_t(row->init_weapon_id), .Rank = 1, .Level = 1, .EquipSlot = std::uint32_t(slot)});
  }
  Battle().ReceiveCreateWarship(message);
  const auto made = Battle().GetShipController(unit);
  made->Player().SetMaxHp(hull);
  made->Player().SetCurHp(hull);
}

// She handles well and sees far; her guns are ready again soon.
static void Tune(PlayerShipController& ship) {
  constexpr float kReload = 5, kShellSpeed = 70;
  ShipPlayer& can = ship.Player();
  can.mShipMoveSpeed = 10;
  can.mShipRotateSpeed = 35;
  can.mStopAccFactor = 0.2f;
  can.mMoveAccFactor = 0.7f;
  can.mMaxFiringRange = 400;
  can.mBatteryRotateSpeed = 100;
  can.mDetectionRange = 10000;
  for (const auto* weapons : {&ship.MainBatterys(), &ship.Torpedos()})
    for (const auto& weapon : *weapons)
      if (const auto skill = weapon->GetSkillBase()) {
        skill->UpdateCD(kReload, false);
        skill->ClearSkillCD();
      }
  for (const auto& gun : ship.MainBatterys()) gun->SetBulletSpeed(kShellSpeed);
  // Stays off until the lesson turns it on in LookTo or Fight.
  ship.ResponseInput = false;
}

OwnSea::OwnSea() : mServers(gLink) {
  // The lambda keeps its own copy of the old send, so it doesn't end up calling itself. Commands
  // for the arena are dropped; the others still go out.
  gLink.send = [servers = mServers.send](Command command, std::string body) {
    if (NetSubSystem::ServerOf(command) != CON_Arena) servers(command, std::move(body));
  };
  PlayerShipController::sPlayMode = PlayMode_Offline;
  const auto& player = Datas<Player>();
  const std::string role = player.RoleId(), name = player.PlayerInfo ? ToText(player.PlayerInfo->Name) : "";
  Datas<Arena>().ArenaLoadingInfo = TSM_LOADING_INFO{
      .players = {ArenaPlayer{.roleid = role, .rolename = name, .index = kOwnUnit, .rolecamp = kOwnCamp}}};
  Battle().SetMainPlayerIndex({.SelfRoleIndex = kOwnUnit});
  AddShip(kOwnUnit, kOwnCamp, name, role, kOwnShip, kOwnHull, {25, 0, 131}, 180, player.PlayerStdHeadIconID);
  Tune(*PlayerShipController::GetMainPlayerController());
  Battle().PlayerGameReady(3);
  GameQuality::HushAudioBGMusic();
}

OwnSea::~OwnSea() {
  // This comes while arena commands are still dropped, so none that clearing may cause gets out.
  // The link is restored last.
  Battle().Clear();
  Datas<Arena>().ArenaLoadingInfo = nullptr;
  PlayerShipController::sPlayMode = PlayMode_Online;
  gLink = mServers;
}

Weak<AIShipController> OwnSea::AddEnemy(int unit, int ship, glm::vec3 place, float heading) {
  const auto row = GetMetaData<StdWarship>(ship);
  AddShip(unit, kEnemyCamp, row ? ToText(row->name) : "", Format("lesson-{0}", unit), ship, kEnemyHull, place, heading);
  // Null if the battle holds no AIShipController for this unit; the lesson tests for that before
  // it uses her.
  const auto enemy = dynamic_cast<AIShipController*>(Battle().GetShipController(unit).Get());
  if (!enemy) return nullptr;
  enemy->SetReady(true);
  enemy->SetVisible(false, false);   // at once, and not as one who has been lost from sight
  enemy->UpdateTeamInfo();
  return enemy;
}
