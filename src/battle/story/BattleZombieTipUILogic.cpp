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

void BattleZombieTipUILogic::Init() { HideTip(), HideMinTip(); }
void BattleZombieTipUILogic::HideTip() { mBannerFace.SetActive(false); }

Routine BattleZombieTipUILogic::Show(Row<StdPveDialog> row) {
  constexpr int kTheyWake = 1251;                 // Id: the view turns red
  constexpr float kStays = -1, kTakesAway = -2;   // CloseTime, else milliseconds
  const Place place = row->Provit == Whisper ? Line : Banner;
  const int shown = ++mShown[place];
  place == Line ? HideMinTip() : HideTip();
  if (row->CloseTime == kTakesAway) co_return;
  Write(*row);
  const float seconds = std::max(row->CloseTime / 1000, 0.f);
  if (const auto view = ScreenEffect::Instance(); view && row->Id == kTheyWake) view->EnableCameraBlood(seconds);
  const double end = gClock.scaledSeconds + seconds;
  for (bool isOver = row->CloseTime == kStays; !isOver; isOver = gClock.scaledSeconds >= end) {
    mTipNumer->text = ToText(int(std::max(end - gClock.scaledSeconds, 0.)));
    co_await NextFrame();
    if (shown != mShown[place] || !mTipNumer) co_return;
  }
  if (row->CloseTime != kStays) place == Line ? HideMinTip() : HideTip();
}

void BattleZombieTipUILogic::Write(const StdPveDialog& row) {
  if (row.Provit == Whisper) {
    mMiniTips.SetActive(true), mMiniTips->text = ToText(row.Detail);
    return;
  }
  mBannerFace.SetActive(true);
  mTips->text = ToText(row.Detail);
  mTipNumer.SetActive(row.Provit == Countdown), mTipNumer->text = "0";
  const bool hasPicture = row.Provit == Picture;
  mTipSprite.SetActive(hasPicture && !row.Head.empty()), mTipSprite->spriteName = row.Head;
  mTipSprite2.SetActive(hasPicture && !row.Heads.empty());
  GameUtil::CreateParticle2(&mTipSprite.Object(), row.ExtraEffect);
}
