// Gives each of the ship's skills its button.
#include "battle/hud/BattleSkillLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

// Decides which button each skill gets and keeps the bar in step with the ship. OnUpdate compares
// the active ship and its number of skills with what InitSkills last laid out, and lays the bar
// out again when either differs. SlotFor turns a skill into a slot by way of the tables below and
// two running counters. The skills come from the active controller, while the camera, the guns and
// the death check use the main player's ship from Own, which can be absent.
static Weak<PlayerShipController> Own() { return PlayerShipController::GetMainPlayerController(); }

// Skills that have a place of their own, by their type or by where they come from.
namespace {
constexpr int kNone = -1, kOrdinary = -2, kOfShip = -3;   // the next free one of its kind
// A pair of key and result. HasWeaponsFor uses it too, with a weapon type in place of the slot.
struct Place {
  int what, slot;
};
}
constexpr Place kByType[] = {{46, 12}, {47, 13}, {77, 11}, {90, 11}, {1001, kNone}, {1003, kNone}};
constexpr Place kBySource[] = {{21, 11}, {11, kOfShip}, {8, 14}, {14, 0}, {27, 15}, {5, kNone}};
constexpr Place kOfCommander[] = {{53, 11}, {75, 11}, {38, kNone}, {42, kNone}, {59, 7}, {60, 8}, {29, 7}};

static const Place* Find(std::span<const Place> places, int what) {
  for (const Place& place : places)
    if (place.what == what) return &place;
  return nullptr;
}

static int PlaceOf(const StdSkill& skill) {
  // The first rule that fits wins: type, then commander, then source, then star. A skill of type
  // 46 from source 8 therefore goes to slot 12 and not to 14.
  if (const Place* place = Find(kByType, skill.type)) return place->slot;
  if (skill.Skill_Source == 3 && skill.skill_type == 2) {
    const Place* place = Find(kOfCommander, skill.type);
    // A commander's skill that the table does not list goes to slot 8.
    return place ? place->slot : 8;
  }
  if (const Place* place = Find(kBySource, skill.Skill_Source)) return place->slot;
  return skill.star >= 10001 ? 11 : kOrdinary;
}

// Skills that fire weapons which the ship lacks get no button.
static bool HasWeaponsFor(const StdSkill& skill, const ShipController& ship) {
  static constexpr Place weapons[] = {{1, Ship_Weapon_MainWeapon}, {3, Ship_Weapon_Torpedo},
                                      {6, Ship_Weapon_TorpedoFly}, {8, Ship_Weapon_BomberFly},
                                      {10, Ship_Weapon_WaterBomb}, {100, Ship_Weapon_Missile}};
  const Place* weapon = Find(weapons, skill.type);
  // Types outside the table need no weapon.
  if (!weapon) return true;
  for (const Ref<ActorController>& one : ship.GetAllWeapons())
    if (one->WeaponType == weapon->slot) return true;
  return false;
}

int BattleSkillLogic::SlotFor(SkillBase& skill, ShipController& ship) {
  const StdSkill& row = *skill.SkillInfo();
  if (!HasWeaponsFor(row, ship)) return kNone;
  const int place = PlaceOf(row);
  // Such skills count up from slot 9, so the first two take 9 and 10. On a ship of the special
  // type they join the ordinary ones, which count up from 0.
  if (place == kOfShip && ship.GetShipType() != Ship_Type_Special) return mNextOfShip++;
  return place == kOrdinary || place == kOfShip ? mNextOrdinary++ : place;
}

void BattleSkillLogic::InitSkills(ShipController& ship) {
  // The bar is emptied first and BindSkill wakes the buttons that get a skill, so none keeps one
  // of the former ship.
  for (auto& button : mSkillButtons) button->DisableUI();
  mNextOrdinary = 0, mNextOfShip = 9;
  SkillManager& skills = ship.ASkillManager();
  for (int i = 0; i < skills.GetSkillCount(); ++i) {
    const Weak<SkillBase> skill = skills.GetSkillByIndex(i);
    const int slot = SlotFor(*skill, ship);
    // Drops the skills without a place, and also those whose counter has run past the last button.
    // When two share a slot, the later one stays.
    if (slot >= 0 && slot < int(std::size(mSkillButtons))) mSkillButtons[slot]->BindSkill(skill);
    // The tables keep this type out of the bar, because its button belongs to the gun view.
    if (skill->SkillInfo()->type == 1003) mAntiAircraftGunButton->BindSkill(skill);
  }
  mShown = &ship, mSkillCount = skills.GetSkillCount();
}

void BattleSkillLogic::ReloadDatas() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  InitSkills(*ship);
  const bool isCarrier = ship->IsHangMu();
  mBulletView.SetActive(!isCarrier && !ship->IsQianTing());
  const bool hasGuns = Own() && Own()->HaveAntiAircraftGun() && !Datas<Arena>().IsGameWatch;
  mOpenAntiAircraftGun.SetActive(GameUtil::IsAntiAircraftGunOpen(hasGuns));
  ShowGunView(Own() && Own()->IsCameraAntiAircraftGun());
  SetPlayerDie(!Own() || Own()->IsDie());
}

void BattleSkillLogic::SetPlayerDie(bool isDead) {
  // Goes on only when the buttons still show the opposite state, so calling it in each frame costs
  // little.
  if (mButtonsObj.IsActive() != isDead) return;
  mButtonsObj.SetActive(!isDead);
  if (isDead) GameLoseFocus();
}
void BattleSkillLogic::GameLoseFocus() {
  // A held weapon fires from Update as long as its press is set, so the press is taken away here
  // when no release may come.
  for (auto& button : mSkillButtons) button->SetPress(false);
  mAntiAircraftGunButton->SetPress(false);
}

void BattleSkillLogic::OnUpdate() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  // Done before the buttons are updated, so they already work with the skills of the present ship.
  if (ship != mShown || ship->ASkillManager().GetSkillCount() != mSkillCount) ReloadDatas();
  SetPlayerDie(!Own() || Own()->IsDie());
  for (auto& button : mSkillButtons) button->Update();
  mAntiAircraftGunButton->Update();
}

// The camera

void BattleSkillLogic::OnClickCameraZoom() {
  if (Own()) Own()->TriggerCameraKickoffMode(false);
}
void BattleSkillLogic::OnClickTopView() {
  if (Own()) Own()->TriggerCameraTopViewMode();
}
void BattleSkillLogic::OnClickBulletView() {
  if (!Own()) return;
  // When the camera follows a shell already, or is away from the ship, the touch leads back;
  // otherwise it binds the camera to the fired shell.
  if (Own()->GetCamFollow()->GetCameraForwardType() == FiredBullet_Type || !Own()->IsCameraLookAtShip())
    Own()->UnbindFiredBulletCamera(true);
  else
    Own()->BindFiredBulletCamera();
}

void BattleSkillLogic::ShowGunView(bool isOpen) {
  // The two groups take turns: one is always hidden while the other shows.
  mButtleButtons.SetActive(!isOpen), mAntiAircraftGunButtons.SetActive(isOpen);
}
void BattleSkillLogic::OnClickOpenAircraftGun() {
  if (!Battle().IsGameStart() || !Own()) return;
  ShowGunView(true);
  Own()->SwitchAntiAircraftGunCamera();
  Send(CM_AIRDEFENSE_OPEN_SCOPE, {.CltTime = float(gClock.seconds), .WeaponType = Ship_Weapon_AircraftMachineGun});
}
void BattleSkillLogic::OnClickCloseAircraftGun() {
  ShowGunView(false);
  // The button vanishes with the view, so its press is ended here. This and the change of view
  // happen even without an own ship; the camera and the message need one.
  mAntiAircraftGunButton->SetPress(false);
  if (!Own()) return;
  Own()->SwitchShipCamera();
  Send(CM_AIRDEFENSE_CLOSE_SCOPE, {.CltTime = float(gClock.seconds), .WeaponType = Ship_Weapon_AircraftMachineGun});
}
