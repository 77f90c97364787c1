// How roles and ships come into a battle and leave it.
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/ships/AIShipController.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/RemoteShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/ships/ship_model.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipMissile.h"
#include "core/device/path_manager.h"
#include "core/doors/gaming_phone.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/match_modes.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/markup.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/WARSHIP.h"
#include "net/codec/codec.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

constexpr float kQueueSeconds = 0.1f;   // between two ships that are built one by one
constexpr int kUsualShip = 11001;       // stands in for those that the rules don't know

// Ships

SceneObject& ShipControllerRoot() {
  static Weak<SceneObject> root;   // ends with its scene
  // When the old scene takes the root with it, the weak reference is empty and the next call makes
  // a new one. Ships and decoys both hang below it.
  if (!root) root = &Scene().NewObject("_Controllers_");
  return *root;
}

static Row<StdWarship> RowOf(TSM_INIT_WARSHIP& message) {
  if (const auto row = GetMetaData<StdWarship>(message.Warship->StdWarShipID)) return row;
  LogWarn(App, ">>>>>>> Ship Model {0} NOT Found, Use {1} as Default", message.Warship->StdWarShipID, kUsualShip);
  // The message itself is corrected, not just the row that is returned, so whoever reads the
  // ship's class from it later gets the same ship as the model.
  message.Warship->StdWarShipID = kUsualShip;
  return GetMetaData<StdWarship>(kUsualShip);
}

// The leader of the undead is larger than life.
static float ScaleOf(const TSM_INIT_ROLE& role, const StdWarship& ship) {
  constexpr int kLeader = 1;
  const auto undead = FindMetaData<StdGlobalVariables>(Variable::UndeadLeader);
  // Both must hold: the role is marked as leader and sails the very ship that the variable names.
  // Any other ship takes the scale of her own row.
  const bool isLeader = int(role.zombie_type) == kLeader && undead && undead->type_int == ship.id;
  return isLeader ? undead->type_float : ship.ModeScale;
}

// Needs an info with both role and warship, and throws otherwise. The caller owns the result;
// info->Controller only points to it. The own ship is tested for first, so the local player steers
// a PlayerShipController even offline, where all others are run by the computer.
std::unique_ptr<ShipController> CreateShipController(const Ref<NetPlayerInfo>& info, int mainPlayerIndex) {
  if (!info->Role || !info->Warship) throw GameError("Remote Role Or Warship is NULL");
  const Row<StdWarship> row = RowOf(*info->Warship);
  const bool isOwn = int(info->Role->Index) == mainPlayerIndex;
  std::unique_ptr<ShipController> ship;
  if (isOwn)
    ship = std::make_unique<PlayerShipController>(info, row);
  else if (PlayerShipController::sPlayMode == PlayMode_Offline)
    ship = std::make_unique<AIShipController>(info, row);
  else
    ship = std::make_unique<RemoteShipController>(info, row);
  info->Controller = ship.get();
  SceneObject& model = ShipControllerRoot().Adopt(NewShipModel(*row, ship->PlainLook()));
  // A scale of 0 or less counts as not given, and the model keeps the size it came with.
  if (const float scale = ScaleOf(*info->Role, *row); scale > 0) model.scale = glm::vec3(scale);
  ship->RemoteIndex = int(info->Warship->UnitIndex);
  ship->Init(nullptr, &model, PathManager::GetShipModeNewPath(row->res_id));
  ship->Trimmings.CreateAddtionParticles(*ship, "");
  ship->Wear(info->Warship->Skins);
  if (!isOwn) ship->OnDisappear();   // until the server reports her
  return ship;
}

// Roles

void ControllerManagerSubSystem::SetMainPlayerIndex(const TSM_SELF_HERO& hero) {
  // This has to be known before the player's ship is built: AddShip hands it to
  // CreateShipController, and while it is still -1 she would be taken for somebody else's.
  mMainPlayerIndex = int(hero.SelfRoleIndex);
  Relive.SupportTimes = int(hero.SuppertTimes);
  Relive.FreeRebornCount = int(hero.FreeRebornCount);
  Relive.VIPReliveTimes = int(hero.RebornCount);
}

// A line at the side of the screen, for the ship that the player looks after.
static void Notice(const std::string& text, int bulletType = -1) {
  constexpr float kSeconds = 3;
  if (const auto ship = PlayerShipController::GetActivePlayerController())
    ship->ABufferManager().AddLocBuffer({.mLocMsg = text, .mBulletType = bulletType}, kSeconds);
}
static void WelcomeLateComer(const TSM_INIT_ROLE& role) {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto ship = PlayerShipController::GetActivePlayerController();
  // The player's own arrival is no news to him, hence the comparison of role ids. Without an
  // active ship there is nobody to tell.
  const bool isFriend = ship && role.Camp == Datas<Arena>().GetMyLoadingCamp() && role.RoleID != ship->GetRoleID();
  if (isFriend && role.halfway && battle &&
      battle->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_ClanWars)
    Notice(Localise("ID_TerritorialWar_JoinArena_Notice", role.Name));
}

void ControllerManagerSubSystem::CreatePlayer(const Ref<TSM_INIT_ROLE>& role) {
  // For a role that is already listed only the report is taken over. Her name, camp and the rest
  // stay as they are, and so does the ship tied to the info.
  if (const auto known = GetNetPlayerInfo(int(role->Index))) return known->UpdateReport(role->Report);
  const auto info = New<NetPlayerInfo>();
  info->Role = role;
  // The report is moved out of the role, which keeps an empty one, so that the info holds the only
  // copy.
  info->UpdateReport(std::exchange(role->Report, {}));
  const int mode = Datas<Arena>().ArenaBattleMode();
  const bool hasHelpers = mode == emBattleType_FleetBoss || mode == emBattleType_DiamondBattle ||
                          mode == emBattleType_WorldBoss || mode == emBattleType_ClimbingTowerSingle;
  if (hasHelpers && role->is_ai == 1 && role->Camp == 1) role->Name = Localise("ID_GuildBossMyAiName");
  mPlayerInfos[int(role->Index)] = info;
  WelcomeLateComer(*role);
}

void ControllerManagerSubSystem::UnunitPlayer(int index) {
  // The ship is looked up while her role is still listed, since the look-up goes by role. Steps
  // that still wait for her are dropped as well, or they would run on a later ship whose role got
  // the same number.
  const auto ship = GetNetPlayerShipController(index);
  mPlayerInfos.Remove(index);
  mUntilShip.Remove(index);
  if (ship) RemoveShip(*ship);
}

// Steps that have to wait are kept in order under the role's number, and AddShip runs them once
// her ship is set up.
void ControllerManagerSubSystem::OnceShipIsHere(int role, std::function<void(ShipController&)> step) {
  if (const auto ship = GetNetPlayerShipController(role))
    step(*ship);
  else
    mUntilShip[role].push_back(std::move(step));
}

// Ships come. Where many do at once, one by one.

static bool BuildsOneByOne() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle && battle->map_mode == emMatchMode_GlobalPVE &&
         GameUtil::IsFunctionActive(FunctionSwitch::ShipsEnterOneByOne);
}

void ControllerManagerSubSystem::ReceiveCreateWarship(const Ref<TSM_INIT_WARSHIP>& message) {
  if (!BuildsOneByOne()) return CreateWarship(message);
  mCacheWarshipInits.push_back(message);
  // Only a ship that finds the queue empty is tried at once, and even she waits if the pause after
  // the last one isn't over.
  if (mCacheWarshipInits.size() == 1) CreateCacheWarship();
}

// News is kept only for units that are in the queue; for any other number the answer is null and
// the caller drops it. Asking for a waiting unit creates her entry if she has none.
auto ControllerManagerSubSystem::NewsOf(int unit) -> QueuedNews* {
  const bool isWaiting = std::any_of(mCacheWarshipInits.begin(), mCacheWarshipInits.end(),
                                     [&](auto& message) { return int(message->UnitIndex) == unit; });
  return isWaiting ? &mNews[unit] : nullptr;
}

void ControllerManagerSubSystem::CreateCacheWarship() {
  // The pause runs down by the frame's time and stops at -1. With frames of 0.016 seconds, 0.1
  // falls to 0.004 after six calls and to -0.012 after the seventh, which lets the next ship be
  // built.
  mCacheWarshipTime = std::max(mCacheWarshipTime - gClock.delta, -1.f);
  if (mCacheWarshipInits.empty() || mCacheWarshipTime >= 0) return;
  const auto message = mCacheWarshipInits[0];
  const int unit = int(message->UnitIndex);
  // She leaves the queue before she is built, so from here on NewsOf no longer counts her as
  // waiting.
  mCacheWarshipInits.erase(mCacheWarshipInits.begin());
  mCacheWarshipTime = kQueueSeconds;
  CreateWarship(message);
  // The news is copied and its entry removed before it is replayed, so nothing is left for a later
  // ship of that number. The order matters: her end comes last, because after it there is no ship
  // for the rest to act on.
  const QueuedNews news = mNews.Contains(unit) ? mNews[unit] : QueuedNews{};
  mNews.Remove(unit);
  if (news.appears) AppearPlayer(unit, *news.appears);
  if (const auto ship = GetShipController(unit); ship && news.hp) ship->UpdateHp(nullptr, 0, *news.hp, false, 0, false);
  if (news.death) DiePlayer(*news.death);
  if (news.isGone) DestroyPlayer(unit);
}

void ControllerManagerSubSystem::CreateWarship(const Ref<TSM_INIT_WARSHIP>& message) {
  const auto info = GetNetPlayerInfo(int(message->RoleIndex));
  if (!info || !message->Warship) return;
  // The spectator's controller has to exist before the ship is added, because AddShip offers each
  // new ship to it.
  if (Datas<Arena>().GameWatch && !GameWatchController::GetGameWatchController()) GameWatchController::Create();
  // This comes before either branch: AddShip takes no message and reads everything from
  // info->Warship.
  info->Warship = message;
  // The unit's number decides: a known one is brought up to date, and a ship is built only for a
  // new one.
  if (const auto known = GetShipController(int(message->UnitIndex)))
    RefreshShip(*known, message);
  else
    AddShip(info);
  // Goes out for each ship that is built or refreshed, afloat or not; the message carries the Dead
  // mark.
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerDie, message);
}

void ControllerManagerSubSystem::ChangeWarship(const TSM_CHANGE_WARSHIP& message) {
  // This calls CreateWarship directly and so passes by the queue: the ship is dealt with at once,
  // even where others wait their turn.
  CreateWarship(Decode<TSM_INIT_WARSHIP>(Encode(message)));   // both have the same fields
}

static void TakeFlags(ActorController& actor, const List<Ref<TFightFlag>>& told) {   // any other is over
  FightFlags flags;
  // Known flags all start as false, then those told are written over them. If she has 2000 and
  // 2001 and the message names only 2001 as true, 2000 ends up false.
  for (const auto& [flag, isSet] : actor.ActorFlags()) flags[flag] = false;
  for (const auto& flag : told) flags[int(flag->id)] = flag->value;
  actor.UpdateNetFlags(flags);
}
// Flak and racks go by their ship's figures.
static void RefreshWeapon(ActorController& weapon, const TWarshipWeapon& news) {
  TakeFlags(weapon, news.flags);
  if (weapon.WeaponType != Ship_Weapon_AircraftGun && weapon.WeaponType != Ship_Weapon_WaterBomb)
    weapon.UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(news.props));
  if (const auto launcher = dynamic_cast<ShipMissile*>(&weapon)) launcher->SetFireIndex(int(news.param));
}

// After a reconnection this is the only news of her. Her place comes with reports of moves.
void ControllerManagerSubSystem::RefreshShip(ShipController& ship, const Ref<TSM_INIT_WARSHIP>& message) {
  TakeFlags(ship, message->flags);
  ship.UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(message->props));
  ship.Player().SetCurHp(int(message->hp));
  // The old effects come off the ship and her weapons first, or those that CreateBuffList makes
  // from the info would be added to them.
  ship.RemoveBuffer(BufferType::WarShip);
  ship.RemoveBuffer(BufferType::Airforce);
  for (auto& weapon : ship.GetAllWeapons()) weapon->RemoveBuffer(BufferType::WarShip);
  // Weapons and skills are matched by slot and by id; news of one that this ship doesn't have is
  // passed over.
  for (auto& news : message->Weapons)
    if (const auto weapon = ship.GetWeaponBySlot(int(news->EquipSlot))) RefreshWeapon(*weapon, *news);
  ship.CreateBuffList(*ship.Player().NetInfo);
  for (auto& news : message->Skills)
    if (const auto skill = ship.ASkillManager().GetSkillByID(int(news->StdSkillID))) {
      skill->SetTimesLeft(int(news->count_left));
      skill->SetCommonCD(news->cd);
    }
  // The client may have missed a sinking or a return, so her state is set either way, and OnRevive
  // runs even for a ship that never died here. Diving is set only for one that lives.
  if (message->Dead)
    ship.OnDie();
  else
    ship.OnRevive(false, 0);
  if (!message->Dead) ship.SetDivingDown(message->Dive);
  ship.ResetDamage();
}

void ControllerManagerSubSystem::AddShip(const Ref<NetPlayerInfo>& info) {
  const TSM_INIT_WARSHIP& message = *info->Warship;
  const glm::vec3 place{message.Position->px, message.Position->py, message.Position->pz};
  mControllers.push_back(CreateShipController(info, mMainPlayerIndex));
  // The reference is to the ship herself, not to her slot in the list, so it stays good if the
  // list grows while the steps below run.
  ShipController& ship = *mControllers.back();
  ship.UpdateTeamInfo();
  ship.SetPosition(place);
  ship.SetRotation({0, float(message.Orientation), 0});
  // A ship that arrives after the start is ready at once; PlayerGameStart won't come again for
  // her.
  ship.SetReady(bGameStart);
  BattleMapController::MapInstance().AddController(ship);
  if (const auto spectator = GameWatchController::GetGameWatchController()) spectator->ConsiderShip(ship);
  // Makes up for a change that UpdatePlayerInfoCamp noted before there was a ship. The mark is
  // cleared in the same stroke, so it is acted on once.
  if (std::exchange(info->ZombieChange, false)) ship.OnChangeZombie();
  if (message.Dead) ship.OnDie();
  if (message.Dive) ship.ShipDivingDown(true);
  ship.ResetDamage();
  // The list is taken out before the first step runs, so each step runs once, and one that asks
  // for OnceShipIsHere again doesn't disturb the loop. The steps come this late so that they find
  // her placed, on her side, and sunk or dived if she is.
  for (const auto& step : std::exchange(mUntilShip[int(info->Role->Index)], {})) step(ship);
  if (ship.IsMobaBoss())
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticeMobaBossAppear, Weak<ShipController>(&ship));
  else if (ship.IsMobaTransport())
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticeMobaTransAppear, Localise(ship.GetPlayerRoleName()));
}

// Ships go

void ControllerManagerSubSystem::RemoveShip(ShipController& ship) {
  // Whoever aims at her or follows her is told while she is still whole.
  OnShipRemoved(ship);
  Guard("the end of a ship", [&] { ship.DestroyController(); });
  // Her place is searched for only now, as the calls above may have changed the list. If she is no
  // longer in it, there is nothing left to give up.
  const auto at = std::find_if(mControllers.begin(), mControllers.end(), [&](auto& one) { return one.get() == &ship; });
  if (at == mControllers.end()) return;
  ::Destroy(std::move(*at));   // whoever is at work on her may finish
  mControllers.erase(at);
}

void ControllerManagerSubSystem::DestroyPlayer(int index) {
  const auto ship = GetShipController(index);
  if (!ship) {
    if (QueuedNews* news = NewsOf(index)) news->isGone = true;
    return;
  }
  const int mode = Datas<Arena>().ArenaBattleMode();
  if (mode == emBattleType_Moba && !ship->IsMobaThirdPart()) return;   // towers stay as ruins
  // The role goes with her ship, and CreateWarship ignores messages for a role that isn't listed,
  // so another ship needs CreatePlayer first. In the zombie mode the role stays and can get a new
  // ship directly.
  if (mode != emBattleType_Zombie) mPlayerInfos.Remove(int(ship->Player().NetInfo->Role->Index));
  RemoveShip(*ship);
}

void ControllerManagerSubSystem::AppearPlayer(int index, bool appears) {
  const auto ship = GetShipController(index);
  if (!ship) {
    // Only the latest word is kept: if she appears and vanishes again while waiting, she is built
    // and stays hidden.
    if (QueuedNews* news = NewsOf(index)) news->appears = appears;
  } else if (appears) {
    ship->OnAppear();
  } else {
    ship->OnDisappear();
  }
}

static std::string NameOf(const ShipController& ship) { return AsWritten(Localise(ship.GetPlayerRoleName())); }
void ControllerManagerSubSystem::UpdatePlayerHP(int index, int source, int change, int hp, int type, bool showEffect) {
  if (const auto ship = GetShipController(index)) {
    const auto hitter = GetShipController(source);
    const bool isOurs = hitter && hitter == PlayerShipController::GetActivePlayerController();
    // Only wounds that an enemy deals to the player's own ship are passed on; damage without a
    // known source, or from his own side, is not.
    if (ship->IsMainActor() && hitter && !hitter->IsTeam()) OnWoundedBy(NameOf(*hitter));
    ship->UpdateHp(Weak<ActorController>(hitter.Get()), change, hp, isOurs, type, showEffect);
  } else if (QueuedNews* news = NewsOf(index)) {
    // The server sends the health that is left, so the newest value replaces the one before: after
    // 900 and then 650 she starts with 650, and the changes need not be added up.
    news->hp = hp;
  }
}

void ControllerManagerSubSystem::DiePlayer(const TSM_DIE& die) {
  const auto ship = GetShipController(int(die.Index));
  if (!ship) {
    // The first report of her death counts and later ones are ignored. It is copied, because the
    // caller's message won't outlast the wait.
    if (QueuedNews* news = NewsOf(int(die.Index)); news && !news->death) news->death = TSM_DIE(die);
    return;
  }
  // Read before OnDie, which changes it. A death that is reported twice, or that a refresh has
  // already shown, brings no second announcement.
  const bool isNew = !ship->IsDie();
  ship->OnDie();
  ship->Player().NetInfo->Warship->Dead = true;
  // Despite its name, BeKilledIndex is the ship that sank her; Index is the victim. If nobody has
  // that number, the killer is empty and ShowKill words it as a loss without one.
  if (isNew) ShowKill(*ship, GetShipController(int(die.BeKilledIndex)), int(die.BulletType));
}

// For a loss without a known killer: poison and volcano have sentences of their own, and anything
// else is put down to an unknown one.
static std::string LostTo(int bulletType, const std::string& loser) {
  return bulletType == SunkByPoison    ? Localise("ID_PoisonKill", loser)
         : bulletType == SunkByVolcano ? Localise("ID_LavaKill", loser)
                                       : Localise("ID_TeamKill", Localise("ID_Unknown"), loser);
}

// Adds the weapon to a finished sentence. A number that isn't in the table leaves the sentence as
// it was.
std::string WithWeapon(const std::string& deed, int weapon) {
  static const Dict<int, const char*> weapons{{Ship_Weapon_MainWeapon, "ID_WeaponSlot_MainWeapon"},
                                              {Ship_Weapon_ViceWeapon, "ID_WeaponSlot_ViceWeapon"},
                                              {Ship_Weapon_Torpedo, "ID_WeaponSlot_Torpedo"},
                                              {Ship_Weapon_TorpedoFly, "ID_WeaponSlot_TorpedoFly"},
                                              {Ship_Weapon_BomberFly, "ID_WeaponSlot_BomberFly"},
                                              {Ship_Weapon_WaterBomb, "ID_WeaponSlot_WaterBomb"},
                                              {Ship_Weapon_DeepBomb, "ID_WeaponSlot_DeepBomb"},
                                              {Ship_Weapon_Missile, "ID_WeaponSlot_Missile"},
                                              {SunkByFire, "ID_BattleZhaoHuo"},
                                              {SunkByFlood, "ID_BattleLouShui"}};
  const auto name = weapons.TryGet(weapon);
  return name ? Localise("ID_Battle_WithWeapon", deed, Localise(*name)) : deed;
}

// Who sank whom goes to the lists of the battle's screen, and who sank the player to his report.
void ControllerManagerSubSystem::ShowKill(ShipController& victim, Weak<ShipController> killer, int bulletType) {
  const std::string loser = Localise(victim.GetPlayerRoleName());
  if (victim.IsMainActor()) {
    GamingPhone::LightUp(GamingPhone::Defeat, 1000);
    // With a killer the report names her, her class and the weapon; without one LostTo words it
    // from the cause alone.
    Datas<BattleState>().SunkBy =
        killer ? WithWeapon(Localise("ID_SunkBy", NameOf(*killer), ToText(killer->ShipData()->name)), bulletType)
               : LostTo(bulletType, loser);
  }
  // With a killer the notice goes out even for a summoned victim. Without one, a summoned ship's
  // end passes without a line.
  if (killer)
    GameManager::HandleMessage(
        MsgType_Arena, MsgCmd_NoticePlayerDie,
        BattleKillShowNotice{killer->Player().NetInfo->Role, victim.Player().NetInfo->Role, bulletType});
  else if (!victim.IsSummonAI())
    Notice(LostTo(bulletType, loser), bulletType);
  // The player's own success is shown on top of the general notice, and summoned ships don't count
  // towards it.
  if (killer && killer == PlayerShipController::GetActivePlayerController() && !victim.IsSummonAI()) {
    GamingPhone::LightUp(GamingPhone::Victory, 1000);
    GameManager::HandleMessage(
        MsgType_Arena, MsgCmd_PlayerKillInfo,
        BattleDeathNotice{killer->GetPlayerRoleName(), victim.GetPlayerRoleName(), true, 1, 0, bulletType});
  }
  // From here on it is about bosses alone. Their end is announced even if nobody is known to have
  // sunk them: the name is then the one for unknown, and the killer's unit is 0.
  if (!victim.IsMobaBoss()) return;
  const std::string who = killer ? killer->GetPlayerRoleName() : Localise("ID_Unknown");
  GameManager::HandleMessage(
      MsgType_Arena, MsgCmd_NoticeMobaLocal,
      BattleKillNoticeData{KILL_BOSS, who, victim.GetPlayerRoleName(), 0, killer ? killer->RemoteIndex : 0});
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticeMobaBossDie, Weak<ShipController>(&victim));
}
