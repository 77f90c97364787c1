// Between two reports the clock of the place that is fought over goes on.
#include "battle/control/controller_manager.h"
#include "battle/hud/flag_bars.h"
#include "battle/hud/modes.h"
#include "core/scenes/scene_objects.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// The lights of a side, the marks along the bar and both fills count by this number.
constexpr int kStages = 3;
constexpr std::uint32_t kAttackers = 1;   // the camp

static bool HasStages() { return BattleMode() == WARSHIP::emBattleType_FlagDefine; }

void StageBar::Init() { mBar.SetActive(false); }

void StageBar::Side::Show(bool attacks, int stage) {
  mType->spriteName = attacks ? "attack" : "armour";
  // Stage is the number of places taken. At stage 1 the attackers have light 0 lit and the
  // defenders lights 1 and 2, so each place is lit on just one side.
  for (int i = 0; i < kStages; ++i)   // a light for each place that this side holds
    mActions[i]->color =
        (attacks ? i < stage : i >= stage) ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{0.3f, 0.36f, 0.42f, 1};
}

void StageBar::CreateFlagMultistage(const Any& body) {
  const auto& flag = *body.Get<Ref<TSM_INIT_FLAG_MULTISTAGE>>();
  // In other modes mTimes stays empty, and that keeps the bar hidden in Update.
  if (!HasStages()) return;
  mTimes = flag.TimeCount;
  mCurrentStage = int(flag.stage);
  mSeconds = flag.progress / 1000.f;
  // Taken and contested exclude each other, and both are false while no camp is there.
  mIsTaken = flag.CampID != 0 && !flag.suspended;
  mIsContested = flag.CampID != 0 && flag.suspended;
  Show();
}

void StageBar::UpdateFlagMultistage(const Any& body) {
  const auto& update = *body.Get<Ref<TSM_FLAG_UPDATE_MULTISTAGE>>();
  if (!HasStages()) return;
  const int taken = int(update.stage);
  // Must run before mCurrentStage is overwritten. Going from 1 to 2 plays the effect on mark 1,
  // the place just won; the upper bound keeps the index inside the marks.
  if (taken > mCurrentStage && taken <= kStages)
    GameUtil::CreateParticle(&mBattleModeOTT[taken - 1].Object(), "YRLA_fx_ui_BattleUI_zhanlingdedao");
  mCurrentStage = taken;
  mSeconds = update.CampID ? update.progress / 1000.f : 0;
  mIsTaken = update.CampID != 0 && !update.suspended;
  mIsContested = update.CampID != 0 && update.suspended;
  Show();
}

void StageBar::Update() {
  mBar.SetActive(!mTimes.empty() && Battle().IsGameStart());   // until then its place says what is waited for
  if (!mBar.IsActive()) return;
  // Only an undisturbed capture runs on; a contested one stands still. The next report replaces
  // the sum, so small drifts don't pile up.
  if (mIsTaken) mSeconds += gClock.delta;
  // Past the last stage there is no time to look up, and a time under a second counts as one, so
  // the division holds.
  const float wanted = mCurrentStage < int(mTimes.size()) ? std::max(mTimes[mCurrentStage] / 1000.f, 1.f) : 1;
  const float part = std::min(mSeconds / wanted, 1.f);
  // Places taken plus the share of the current one: stage 1, half done, gives 1.5 / 3 = 0.5.
  mBattleModeWhiteG->fillAmount = (mCurrentStage + (mIsTaken || mIsContested ? part : 0)) / kStages;
}

void StageBar::Show() {
  const bool isAttacking = Datas<Arena>().GetMyLoadingCamp() == kAttackers;   // the own side stands on the left
  BattleModeA->Show(isAttacking, mCurrentStage);
  BattleModeB->Show(!isAttacking, mCurrentStage);
  mBattleModeRedG->fillAmount = std::min(float(mCurrentStage) / kStages, 1.f);
  for (int i = 0; i < kStages; ++i) {
    const bool isContested = i == mCurrentStage && mIsContested;
    mBattleModeOTT[i]->spriteName = i < mCurrentStage ? "buffbox/bad" : "buffbox";
    mBattleModeOTT[i]->color = isContested ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{};
  }
}
