/*
 * Keeps a mark on the battle's sight, and after three seconds lets a touch or the back key hide
 * the screen. MayGoOn decides both whether the sign to continue is shown and whether a touch
 * counts.
 */
#include "guide/lesson/GuideShipMoveUILogic.h"

#include "battle/hud/BattleUILogic.h"
#include "core/sound/ui_sound_player.h"
#include "engine/scene/clock.h"

const TemplateOf<GuideShipMoveUILogic> kTemplate{"GuideShipMoveFrame"};

void GuideShipMoveUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mSince = gClock.seconds;
  UISoundPlayer::PlayUISound("xinshouyindao59");
  // Sets the mark and the sign at once; mSince must be set before, as MayGoOn reads it.
  OnUpdate();
}
void GuideShipMoveUILogic::HideUI() {
  UISoundPlayer::Stop();
  Screen::HideUI();
}

void GuideShipMoveUILogic::OnUpdate() {
  const auto sight = GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "CamViewCollimation");
  mMark->SetWorldPosition(sight->WorldPosition());
  mContinue.SetActive(MayGoOn());
}

bool GuideShipMoveUILogic::MayGoOn() const {
  constexpr double kRest = 3;   // seconds that he should look
  return gClock.seconds - mSince >= kRest;
}
void GuideShipMoveUILogic::OnClickClose() {
  if (MayGoOn()) HideUI();
}
