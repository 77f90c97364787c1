// Each result stays for two seconds after the latest of its kind.
#include "battle/hud/news/AttackHitResultInfo.h"

#include "battle/control/ActorController.h"
#include "battle/control/battle_events.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/effect_notices.h"
#include "core/random.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBuffer.h"
#include "tables/StdNotice.h"
using namespace PROTO_ARENA_LOGIC;

constexpr float kStays = 2;   // seconds
constexpr float kStep = 74;   // from one to the next, at its left

// A second call must not get past the first line, or NoteEnemy would be subscribed twice. All
// entries start hidden, because OnUpdate hides only those whose time runs out.
void AttackHitResultInfo::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  OnWoundedBy += {this, &AttackHitResultInfo::NoteEnemy};
  for (auto& info : mHitInfos) info->SetRootActive(false);
  for (auto& info : mDisInfos) info->SetRootActive(false);
  for (auto& notice : mNotices) notice->SetRootActive(false);
  for (auto& wound : mWounds) wound->SetRootActive(false);
}

// mHitCount doesn't include this hit yet, so the sound has its chance at the 1st, 4th and 7th of a
// run. A run lasts until UpdateInfo sets the count back to 0.
void AttackHitResultInfo::Show(AttackHitInfo& info, const std::string& icon, int sound) {
  // At each third hit, two times in five
  if (sound != 0 && info.mHitCount % 3 == 0 && RandomRange(0, 5) % 3 == 0)
    PlayerShipController::PlayerAddLocEffectNotify(sound);
  // The age starts anew only with a run, so the entry slides in once, while the time below
  // restarts at each hit and makes it pop again.
  if (info.mHitCount == 0) info.mAge = 0;
  info.mShowInfoTime = kStays;
  info.mBG->spriteName = icon;
  info.mCount->text = Format("x{0}", ++info.mHitCount);
  info.SetRootActive(true);
  info.mParticleNew->Rewind();
  info.mParticleNew->Play();
}
// A kind that isn't in the table shows nothing. The slot is an index into the array passed in, so
// the tables below must stay within its size.
void AttackHitResultInfo::Show(Slot<AttackHitInfo>* slots, std::span<const Result> results, std::uint32_t kind) {
  if (!bInitUI) return;
  for (const Result& result : results)
    if (result.kind == kind) Show(*slots[result.slot], result.icon, result.sound);
}

// Kinds with the same slot share one count and the latest icon: two torpedoes and then a missile,
// each within two seconds of the last, show "x3" with the missile. Slot 0 is left to OnBuff.
void AttackHitResultInfo::OnHit(const Any& hit) {
  static constexpr Result results[] = {{Ship_Weapon_MainWeapon, 1, "shell", kShellHitsNotice},
                                       {Ship_Weapon_Torpedo, 2, "torpedo", kTorpedoHitsNotice},
                                       {Ship_Weapon_TorpedoFly, 2, "torpedo", kTorpedoHitsNotice},
                                       {Ship_Weapon_BomberFly, 1, "strike", kShellHitsNotice},
                                       {Ship_Weapon_WaterBomb, 3, "mine", kMineHitsNotice},
                                       {Ship_Weapon_Missile, 2, "missile", kMissileHitsNotice}};
  Show(mHitInfos, results, hit.Get<Ref<TSM_BEATTACK>>()->BulletType);
}
// A miss_type of 3 isn't listed and shows nothing. Where the sound is 0, Show plays none.
void AttackHitResultInfo::OnMiss(const Any& miss) {
  enum { BouncedOff, Torpedo, Mine, DodgedMissile = 4 };   // miss_type
  static constexpr Result results[] = {{BouncedOff, 0, "armour", 0},
                                       {Torpedo, 1, "torpedo", 0},
                                       {Mine, 2, "mine", 0},
                                       {DodgedMissile, 1, "missile", kMissileDodgedNotice}};
  Show(mDisInfos, results, std::uint32_t(miss.Get<Ref<TSM_ATTACK_MISS>>()->miss_type));
}
// All buffs share slot 0, so two different ones in quick succession show "x2" with the second
// one's icon.
void AttackHitResultInfo::OnBuff(const Any& buff) {
  const auto row = GetMetaData<StdBuffer>(buff.Get<int>());
  if (bInitUI && row && !row->notify_icon.empty()) Show(*mHitInfos[0], row->notify_icon, 0);
}

// These slots are the ones OnHit uses: a torpedo plane shot down just after two shell hits turns
// "x2" into "x3" and the icon into flak.
void AttackHitResultInfo::OnAircraftShotDown(const Any& kind) {
  static constexpr Result results[] = {{BomberAirforce, 2, "flak", kShellHitsNotice},
                                       {TorpedoAirforce, 1, "flak", kShellHitsNotice},
                                       {Fighter, 2, "flak", kShellHitsNotice}};
  Show(mHitInfos, results, std::uint32_t(kind.Get<int>()));
}
void AttackHitResultInfo::Show(std::span<Slot<Notice>> places,
                               const std::string& text) {   // dropped while all are taken
  for (auto& place : places)
    if (place->mShowInfoTime <= 0) {
      place->mText->text = text;
      place->mShowInfoTime = kStays;
      return place->SetRootActive(true);
    }
}
// Notices with a Priority go to mWounds, with the weapon if it is known, the others to mNotices,
// so neither kind takes the other's places. Empty texts are dropped before they can occupy one.
void AttackHitResultInfo::OnNotice(const Any& notice) {
  const auto row = FindMetaData<StdNotice>(notice.Get<int>());
  if (!bInitUI || !row || std::string(row->describe).empty()) return;
  const std::string text = row->describe;
  if (!row->Priority) return Show(mNotices, text);
  Show(mWounds, mWoundedBy.empty() ? text : Localise("ID_Battle_WithWeapon", text, mWoundedBy));
}

void AttackHitResultInfo::AttackHitInfo::UpdateInfo() {
  if (mShowInfoTime <= 0) return;
  mShowInfoTime -= gClock.delta;
  mAge += gClock.delta;
  // Falls from 1 to 0 within 0.2 seconds. A tenth of a second after a hit it gives 0.5, so the
  // scale is 1.2 on its way from 1.4 to 1; the slide likewise goes from 40 over 20 to 0.
  const auto left = [](float seconds) { return glm::clamp(1 - seconds / 0.2f, 0.f, 1.f); };
  GetGameObject()->scale = glm::vec3(1 + 0.4f * left(kStays - mShowInfoTime));   // pops at each result
  mBG.Object().position.x = mHome + 40 * left(mAge);                             // slides in at the first one
  if (mShowInfoTime <= 0) {
    // The next hit then begins a new run at "x1" and slides in again.
    mHitCount = 0;
    SetRootActive(false);
  }
}

void AttackHitResultInfo::OnUpdate() {
  List<SceneObject*> shown;
  const auto update = [&](AttackHitInfo& info) {
    info.UpdateInfo();
    // Checked after the update, so an entry that has just ended leaves the row in the same frame
    // and the others close up.
    if (info.mShowInfoTime > 0) shown.push_back(info.GetGameObject().Get());
  };
  for (auto& info : mHitInfos) update(*info);
  for (auto& info : mDisInfos) update(*info);
  // Hits come first, then misses: three entries stand at 0, -74 and -148.
  for (std::size_t i = 0; i < shown.size(); ++i) shown[i]->position.x = -kStep * i;
  const auto end = [](Notice& notice) {
    // The time is counted down only while it is above 0, so each notice is hidden once; its place
    // is then free for Show.
    if (notice.mShowInfoTime > 0 && (notice.mShowInfoTime -= gClock.delta) <= 0) notice.SetRootActive(false);
  };
  for (auto& notice : mNotices) end(*notice);
  for (auto& wound : mWounds) end(*wound);
}
