// How her hit points show: soot on the hull in two stages, smoke, fire and a list; a blast when a magazine goes up; the
// bubble of a shield.
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/world/ShakeEffect.h"
#include "engine/world/model.h"
#include "tables/StdGhostResource.h"
#include "tables/StdWarship.h"

constexpr float kSoot[] = {0, 0.3f, 0.5f}, kList[] = {0, 1.5f, 5};   // by stage; degrees
constexpr float kWreckDarkness = 0.75f;

static int StageOf(float health) { return health > 0.5f ? 0 : health > 0.25f ? 1 : 2; }

static void Clean(const Weak<SceneObject>& body) {
  if (const auto hull = body ? body->Get<ModelRenderer>() : nullptr) hull->Clean();
}

void ShipController::ResetDamage() {
  const int stage = StageOf(float(mPlayer->CurHp()) / std::max(mPlayer->MaxHp(), 1));
  if (stage == mDamageStage) return;
  if (mDamageStage == 0) mListsToPort = RandomRange(0, 2) == 0;
  mDamageStage = stage;
  ShowOnHull("_DamageAlpha", kSoot[stage]);
  if (stage == 0) Clean(GetActorBody());
  if (stage == 0 || IsDie())
    mDamageSmoke.Hide();
  else if (const auto body = GetActorBody())
    mDamageSmoke.Keep(stage == 1 ? "damage_light" : "damage_heavy", *body, {0, GetDeckHeight(), 0});
}

// A burnt patch that stays until she is whole again.
void ShipController::Scorch(glm::vec3 place) {
  constexpr float kLeast = 3.5f, kMost = 7;   // metres
  const auto hull = GetActorBody() ? GetActorBody()->Get<ModelRenderer>() : nullptr;
  if (hull && IsVisible()) hull->Scorch(place, RandomRange(kLeast, kMost));
}

void ShipController::ShowOnHull(const char* property, float value) {
  for (auto& material : GetCachedMaterials(MaterialsOf::AllButAircraft)) material->numbers[property] = value;
}

float ShipController::GetDeckHeight() const {   // metres, as all that stands on her body
  const auto deck = mMeshComponent ? mMeshComponent->GetDeckParticlePos(2) : nullptr;
  return deck ? deck->position.y : 0;
}

// She rolls in the swell, large ones less, and lists when she has been hit. The picture alone leans: guns and what she
// steers by stay level.
void ShipController::UpdateList() {
  const auto hull = GetActorBody() ? GetActorBody()->Get<ModelRenderer>() : nullptr;
  if (!hull || IsMobaTower()) return;
  mList = Ease(mList, IsDie() ? 0 : kList[mDamageStage] * (mListsToPort ? 1.f : -1.f), gClock.delta * 0.4f);
  const bool sways = !IsDie() && GameQuality::Quality() != Quality_Low;
  const float time = float(gClock.seconds) + RemoteIndex * 1.7f, size = sways ? 12 / std::max(GetBodySize(), 5.f) : 0;
  hull->lean =
      glm::vec2(0.5f * size * std::sin(time * 0.9f), mList + 1.3f * size * std::sin(time * 0.7f)) + LeanOfAction();
}

// A hidden one dissolves within a second, and one that is found comes up quickly.
void ShipController::UpdateFading() {
  for (Attached* effect : {&mDamageSmoke, &mShieldBubble}) effect->SetSeen(IsVisible());
  if (mFadesTo == mShownPart) return;
  const float step = gClock.delta * (mFadesTo > mShownPart ? 4 : 1);
  mShownPart = mFadesTo > mShownPart ? std::min(mShownPart + step, mFadesTo) : std::max(mShownPart - step, mFadesTo);
  ShowOnHull("_Alpha", mShownPart);
}

void ShipController::PlayDetEffect() {
  const List<std::string> names = Split(GameUtil::GetStdGlobalVariablesString(Variable::Detonations), "|");
  const int type = GetShipType();
  const std::size_t size = type == Ship_Type_HangMu || type == Ship_Type_ZhanLieJian   ? 0
                           : type == Ship_Type_XunYangJian                             ? 1
                           : type == Ship_Type_QuZhuJian || type == Ship_Type_QianTing ? 2
                                                                                       : names.size();
  if (size < names.size() && IsVisible() && GetActorBody())
    ParticleManager::SpawnOn(names[size], *GetActorBody(), Play_Default, {0, GetDeckHeight(), 0});
}

// A heavy hit may look like the last one to who fired it, while she has the buff for that.
void ShipController::ShowSham(int change, int hp) {
  constexpr int kSham = 115;
  constexpr double kPause = 10;
  const std::int64_t lost = std::abs(std::int64_t(change));
  if (lost * 100 < 60 * (hp + lost) || gClock.seconds < mShamAgain || !HasOwnShip()) return;
  if (!ABufferManager().GetBufferById(kSham, BufferType::WarShip)) return;
  mShamAgain = gClock.seconds + kPause;
  GameManager::HandleMessage(
      MsgType_Arena, MsgCmd_PlayerKillInfo,
      BattleDeathNotice{
          .DName = GetPlayerRoleName(), .WRed = true, .InKillCount = 1, .weapon = Ship_Weapon_MainWeapon});
}

void ShipController::Shake(bool on) {
  const auto body = GetActorBody();
  if (!body || (!on && !body->Get<ShakeEffect>())) return;
  ShakeEffect& shake = body->GetOrAdd<ShakeEffect>();
  shake.SetEnabled(false);   // from its beginning
  shake.SetEnabled(on);
}

void ShipController::OnChangeZombie() {
  constexpr float kUsual = 26;   // units long
  const auto row = GetMetaData<StdGhostResource>(1);
  if (!row || !IsVisible() || !GetActorBody()) return;
  mZombieChange.Show(row->TransformResource, *GetActorBody(), glm::vec3(0), Play_Default);
  if (const auto light = mZombieChange.Effect()) light->scale *= GetBodySize() / kUsual;
}

void ShipController::SetWarShipShieldHP(bool show) {
  if (!show)
    mShieldBubble.Hide();
  else if (GetActorBody())
    mShieldBubble.Keep("YRLA_fx_zhihuiguanxuqiu_yellow", *GetActorBody());
}

// What a wreck looks like

void ShipController::ShowWreck(bool isWreck) {
  ShowOnHull("_Darkness", isWreck ? kWreckDarkness : 1);
  if (!isWreck) {
    mWreckSmoke.Hide();
    mSteam.Hide();
    Clean(GetActorBody());
    mDamageStage = 0;   // shown afresh
    return ResetDamage();
  }
  mDamageSmoke.Hide();
  const glm::vec3 place = GetPosition();
  mWreckSmoke.ShowAt(ShipData()->die_smoke_particle, {place.x, 0.5f, place.z});
  if (IsMainActor() && GameQuality::Quality() != Quality_Low)
    mSteam.ShowAt("YRLA_fx_chenchuan", {place.x, 0.05f, place.z});
}
