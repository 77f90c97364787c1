// What all ships share: who they are, their model and the paint on it.
#include "battle/ships/ShipController.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/hud/sights/DamageTip.h"
#include "battle/hud/sights/ScreenEffect.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/ship_model.h"
#include "battle/weapons/ShipBattery.h"
#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/ship_names.h"
#include "core/lookups/theme_paintings.h"
#include "core/random.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/widgets/label.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdAntiGunPosition.h"
#include "tables/StdDiamondBattleName.h"
#include "tables/StdWarship.h"

// Holds the part of a ship that doesn't depend on who steers her. CreatePlayer must come first,
// since it makes the ShipPlayer that most of the code here uses without a test; Init then ties her
// to a model. Facts about who she is are read from the server's role data on demand, and updates
// from the server change her stats, flags and health. In each frame OnLateUpdate brings sinking,
// diving, wake, fading and shield up to date. The measures fall back to plain values while there
// is no mesh component.
ShipController::ShipController() = default;
ShipController::~ShipController() = default;

void ShipController::CreatePlayer(const Ref<NetPlayerInfo>& info, Row<StdWarship> row) {
  // Only the first call counts; a later one with other data changes nothing.
  if (mPlayer) return;
  mPlayer = std::make_unique<ShipPlayer>(*this, row);
  mPlayer->NetInfo = info;
  if (info && info->Warship) {
    const List<std::uint32_t>& skins = info->Warship->Skins;
    // The skins she brings choose which model is loaded in place of the usual one.
    ReplaceModelRes = GameUtil::GetShipModelResPathByPainting({skins.begin(), skins.end()});
  }
  mLook = mShownLook = PlainLook();
  if (row && mPlayer->AntiGunPosition) AntiAircraftCameraFOV = mPlayer->AntiGunPosition->Camera_Perspective;
  // Without ship data the player exists all the same, but health and diving keep their initial
  // values.
  if (!info || !info->Warship) return;
  mPlayer->SetMaxHp(int(info->Warship->hp));
  mPlayer->SetCurHp(int(info->Warship->hp));
  // Sent in thousandths: 2500 becomes 2.5.
  mPlayer->mShipDivingTime = info->Warship->DiveTime / 1000.f;
  SetDivingDown(info->Warship->Dive);
}

void ShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  mCacheGameObject = model;
  mCacheResPath = path;
  ActorController::Init(owner, model, path);
}

void ShipController::DestroyController() {
  // What hangs on her is put away first; the model itself is destroyed last.
  Trimmings.Clear();
  for (auto& group : mAirGroups) group->DestroyController();
  for (Attached* effect : {&mDamageSmoke, &mWreckSmoke, &mSteam, &mShieldBubble, &mZombieChange}) effect->Hide();
  ActorController::DestroyController();
  Destroy(mCacheGameObject);
}

// Who she is

bool ShipController::IsQianTing() const { return GetShipType() == Ship_Type_QianTing; }
bool ShipController::IsHangMu() const { return GetShipType() == Ship_Type_HangMu; }

static const PROTO_ARENA_LOGIC::TSM_INIT_ROLE& RoleOf(const ShipController& ship) {
  // One empty role stands in for a missing one, so the getters below need no null tests. Otherwise
  // the result refers into the player's NetInfo and shouldn't be kept beyond it.
  static const PROTO_ARENA_LOGIC::TSM_INIT_ROLE nobody;
  const Ref<NetPlayerInfo> info = ship.ShipData() ? ship.Player().NetInfo : nullptr;
  return info && info->Role ? *info->Role : nobody;
}
bool ShipController::IsAIShip() const { return RoleOf(*this).is_ai == 1; }
// The source counts only for a ship that is an AI at all.
bool ShipController::IsSummonAI() const { return IsAIShip() && RoleOf(*this).ai_source == 1; }
bool ShipController::IsAIControl() const { return RoleOf(*this).is_ai_control == 1; }
std::uint32_t ShipController::GetCamp() const { return RoleOf(*this).Camp; }
std::string ShipController::GetRoleID() const { return RoleOf(*this).RoleID.Get(); }
// In the royale others go by the name of a rank, which their sinkings earn them.
std::string ShipController::GetPlayerRoleName(bool withSymbols) const {
  const bool isHidden = Datas<Arena>().ArenaBattleMode() == WARSHIP::emBattleType_DiamondBattle && !IsMainActor();
  const auto info = ShipData() ? mPlayer->NetInfo : nullptr;
  // The rows are counted from one sinking more than she has: none gives row 1, four give row 5. If
  // there is no such row, her own name is used after all.
  const auto rank = isHidden && info ? FindMetaData<StdDiamondBattleName>(info->GetPlayerKillCount() + 1)
                                     : Row<StdDiamondBattleName>();
  if (!rank) return Localise(RoleOf(*this).Name.Get());
  return withSymbols ? std::string(rank->Name) : StripMarkup(std::string(rank->Name));
}

// What the server tells

void ShipController::UpdateNetPropertys(const FightProps& props) { mPlayer->UpdatePropertys(props); }

void ShipController::UpdateNetFlags(const FightFlags& flags) {
  ActorController::UpdateNetFlags(flags);
  // TryGet gives null for a flag that this update doesn't carry, and then nothing changes.
  if (const bool* shakes = flags.TryGet(kShake)) Shake(*shakes);
  if (const bool* stop = flags.TryGet(kWaterFortressStop); stop && !IsRemote())
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_SetShipAutoMoveByFlag, *stop);
}

void ShipController::UpdateHp(Weak<ActorController> hitter, int change, int hp, bool showTip, int type,
                              bool showEffect) {
  // Set before anything is shown, so that all that follows sees the new health.
  mPlayer->SetCurHp(hp);
  if (showTip || IsMainActor()) OnDamageShown(*this, type, change);
  ResetDamage();
  const auto screen = ScreenEffect::Instance();
  const bool isFollowed = PlayerShipController::GetActivePlayerController().Get() == this;
  // The screen reacts only for the ship the camera is about, only to a loss and not once she is
  // dead.
  if (screen && isFollowed && change < 0 && showEffect && !IsDie()) screen->ShowHit(*this, hitter);
  if (type == Tip_Detonation) PlayDetEffect();
  if (showTip) ShowSham(change, hp);
  // A change of 0 is reported as well; only a gain is left out.
  if (IsMobaTower() && change < 1)
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_TowerHpReduce, Weak<ShipController>(this));
}

// Model and measures

Weak<SceneObject> ShipController::GetActorBody() const {
  return mMeshComponent ? mMeshComponent->GetCachedShipBody() : nullptr;
}
void ShipController::SetPosition(glm::vec3 place) {
  // The height asked for is ignored: she lies at her own water height, so callers may pass any y.
  ActorController::SetPosition({place.x, mPlayer->mWaterHeight, place.z});
}
void ShipController::SetRotation(glm::vec3 degrees) { GetActorBody()->SetAngles(degrees); }
glm::vec3 ShipController::GetBodyRotation() const { return GetActorBody() ? GetActorBody()->Angles() : glm::vec3(0); }
glm::vec3 ShipController::GetCenterPos() const {
  // Without a model her plain position has to do.
  return mMeshComponent ? mMeshComponent->GetCachedShipCenter()->WorldPosition() : GetPosition();
}
float ShipController::GetBodySize() const { return mMeshComponent ? mMeshComponent->GetBodySize() : 0; }

int ShipController::GetHitPart(glm::vec3 place) const {
  enum { Bow, Stern, Middle, kParts };
  if (!mMeshComponent) return RandomRange(0, kParts);
  // Measures how far the hit lies ahead of her middle along her heading. For a length of 100 a
  // third is 33, so beyond 16.5 it is the bow, below -16.5 the stern, and the 33 between are the
  // middle.
  const float ahead = glm::dot(place - GetCenterPos(), Ahead(GetBodyRotation().y)), third = GetBodySize() * 0.33f;
  return ahead > third / 2 ? Bow : ahead < -third / 2 ? Stern : Middle;
}

// Friends only while somebody's skill makes them targets.
bool ShipController::MayBeAimedAt() const {
  // A ship that is dead or out of sight loses her aiming collider in OnLateUpdate through this.
  if (IsDie() || !IsVisible()) return false;
  const auto active = PlayerShipController::GetActivePlayerController();
  return !IsTeam() || IsTeammatesCanAttack() || (active && active->IsCanAimFriend());
}

void ShipController::OnLateUpdate() {
  UpdateDieAnimation();
  UpdateShipDivingDown(gClock.delta);
  if (mMeshComponent) mMeshComponent->ActiveAimedCollider(MayBeAimedAt());
  UpdateWake();
  UpdateList();
  UpdateFading();
  SetWarShipShieldHP(!IsDie() && mPlayer->HasShield());
  Trimmings.Update(*this);
}

// Her wake

void ShipController::UpdateWake() {
  if (!mShipWave) return;
  const float most = std::max(mPlayer->mShipMoveSpeed, 0.1f);
  // Her own player's wake is never spared. Those of others are left out at low quality or while
  // they are dived.
  const bool isSpared = !IsMainActor() && (GameQuality::Quality() == Quality_Low || bRealDivingDown);
  // The wake takes a share of her top speed from 0 to 1, and going astern counts like going ahead:
  // -5 of 10 gives 0.5. The floor of 0.1 above avoids a division by zero.
  mShipWave->speed = IsDie() || isSpared ? 0 : glm::clamp(std::abs(GetShipMoveSpeed()) / most, 0.f, 1.f);
}
