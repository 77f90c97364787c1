/*
 * Shows a row as a banner or as a small line and takes it away when its time is up. Each of the
 * two places counts its showings in mShown; a Show that waits compares its own number with that
 * count and leaves once a newer row has come to the same place. A banner and a line can therefore
 * run side by side.
 */
#include "battle/story/BattleZombieTipUILogic.h"

#include <cmath>

#include "battle/hud/sights/ScreenEffect.h"
#include "battle/ships/ShipController.h"
#include "core/scenes/scene_objects.h"
#include "engine/scene/clock.h"
#include "tables/StdPveDialog.h"

namespace {
enum Kind { Countdown = 1001, Whisper, Picture };   // Provit
}   // namespace

void BattleZombieTipUILogic::Init() {
  HideTip();
  HideMinTip();
}
void BattleZombieTipUILogic::HideTip() { mBannerFace.SetActive(false); }

Routine BattleZombieTipUILogic::Show(Row<StdPveDialog> row, float left) {
  constexpr int kTheyWake = 1251;    // Id: the view turns red
  constexpr float kTakesAway = -2;   // CloseTime, else milliseconds
  const Place place = row->Provit == Whisper ? Line : Banner;
  // Counted before the early return below, so a row that merely takes away also ends the routine
  // still waiting there.
  const int shown = ++mShown[place];
  place == Line ? HideMinTip() : HideTip();
  if (row->CloseTime == kTakesAway) co_return;
  Write(*row);
  // Only a countdown takes the caller's time: with left 12 and CloseTime 5000 it runs for 12
  // seconds, a Whisper row for 5. Negative times become 0.
  const float seconds = row->Provit == Countdown && left > 0 ? left : std::max(row->CloseTime / 1000, 0.f);
  if (const auto view = ScreenEffect::Instance(); view && row->Id == kTheyWake) view->EnableCameraBlood(seconds);
  if (seconds == 0) co_return;   // it stays until another one comes
  const double end = gClock.scaledSeconds + seconds;
  while (gClock.scaledSeconds < end) {
    if (place == Banner) mTipNumer->text = ToText(int(end - gClock.scaledSeconds));
    co_await NextFrame();
    // Leaves without hiding, as the place may already belong to a newer row.
    if (shown != mShown[place] || !mTipNumer) co_return;
  }
  place == Line ? HideMinTip() : HideTip();
}

void BattleZombieTipUILogic::Write(const StdPveDialog& row) {
  if (row.Provit == Whisper) {
    mMiniTips.SetActive(true);
    mMiniTips->text = ToText(row.Detail);
    return;
  }
  mBannerFace.SetActive(true);
  mTips->text = ToText(row.Detail);
  mTipNumer.SetActive(row.Provit == Countdown);
  mTipNumer->text = "0";
  const bool hasPicture = row.Provit == Picture;
  mTipSprite.SetActive(hasPicture && !row.Head.empty());
  mTipSprite->spriteName = row.Head;
  mTipSprite2.SetActive(hasPicture && !row.Heads.empty());
  GameUtil::CreateParticle2(&mTipSprite.Object(), row.ExtraEffect);
}
