// Each result stays for two seconds after the latest of its kind.
#include "battle/hud/AttackHitResultInfo.h"

#include "battle/ships/PlayerShipController.h"
#include "core/random.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBuffer.h"
using namespace PROTO_ARENA_LOGIC;

constexpr float kStays = 2;

void AttackHitResultInfo::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  for (auto& info : mHitInfos) info->SetRootActive(false);
  for (auto& info : mDisInfos) info->SetRootActive(false);
}

void AttackHitResultInfo::Show(AttackHitInfo& info, const std::string& icon, int sound) {
  // mHitCount is still the count before this hit, so a voice is possible at the first, fourth and
  // seventh of a run. Of the draws 0 to 4, 0 and 3 pass: two in five.
  if (sound != 0 && info.mHitCount % 3 == 0 && RandomRange(0, 5) % 3 == 0)
    PlayerShipController::PlayerAddLocEffectNotify(sound);
  info.mShowInfoTime = kStays;
  info.mBG->spriteName = icon;
  info.mCount->text = Format("x{0}", ++info.mHitCount);
  info.SetRootActive(true);
}
// A kind without a row shows nothing. Kinds may share a slot: hits of 3, 6 and 11 all go to slot
// 2, where they add to one count and the latest sets the icon.
void AttackHitResultInfo::Show(Slot<AttackHitInfo>* slots, std::span<const Result> results, std::uint32_t kind) {
  if (!bInitUI) return;
  for (const Result& result : results)
    if (result.kind == kind) Show(*slots[result.slot], result.icon, result.sound);
}

void AttackHitResultInfo::OnHit(const Any& hit) {
  static constexpr Result results[] = {{1, 1, "shell", 2045},  {3, 2, "torpedo", 2046}, {6, 2, "torpedo", 2046},
                                       {7, 1, "strike", 2045}, {9, 3, "mine", 2047},    {11, 2, "attack", 7025}};
  Show(mHitInfos, results, hit.Get<Ref<TSM_BEATTACK>>()->BulletType);
}
void AttackHitResultInfo::OnMiss(const Any& miss) {
  static constexpr Result results[] = {
      {0, 0, "armour", 0}, {1, 1, "torpedo", 0}, {2, 2, "mine", 0}, {4, 1, "attack", 7026}};
  Show(mDisInfos, results, std::uint32_t(miss.Get<Ref<TSM_ATTACK_MISS>>()->miss_type));
}
void AttackHitResultInfo::OnBuff(const Any& buff) {
  const auto row = GetMetaData<StdBuffer>(int(buff.Get<std::uint32_t>()));
  // Slot 0 of the hits is in no row of OnHit, so buffs keep a count of their own.
  if (bInitUI && row && !row->notify_icon.empty()) Show(*mHitInfos[0], row->notify_icon, 0);
}

void AttackHitResultInfo::OnUpdate() {
  const auto pass = [](AttackHitInfo& info) {
    if (info.mShowInfoTime <= 0) return;
    info.mShowInfoTime -= gClock.delta;
    // Swells for the first 0.2 seconds: with 2 seconds left the scale is 1.4, with 1.9 it is 1.2,
    // and from 1.8 on it is 1.
    info.GetGameObject()->scale =
        glm::vec3(1 + 0.4f * glm::clamp(info.mShowInfoTime - kStays + 0.2f, 0.f, 0.2f) / 0.2f);
    // The run ends with the display, so the next hit starts again at x1.
    if (info.mShowInfoTime <= 0) info.mHitCount = 0, info.SetRootActive(false);
  };
  for (auto& info : mHitInfos) pass(*info);
  for (auto& info : mDisInfos) pass(*info);
}
