/*
 * Fills the card from a row, then waits for a touch (CloseType 0) or for its time to pass; the
 * game's end or a newer card ends the wait as well. All cards use the same screen, so mShown tells
 * whose turn it is.
 */
#include "battle/story/GuideStepTipsUILogic.h"

#include "battle/control/controller_manager.h"
#include "battle/story/BattleStop.h"
#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "engine/scene/clock.h"
#include "tables/StdPvePicture.h"

const TemplateOf<GuideStepTipsUILogic> kTemplate{"GuideStepTipsFrame"};

Routine GuideStepTipsUILogic::Show(Row<StdPvePicture> card) {
  ShowUI();
  const int shown = ++mShown;
  // Lives in the routine, so a battle that is held stays held until Show ends, whichever way that
  // happens.
  const BattleStop stop(card->StopBattleField == 1);
  const double begin = gClock.scaledSeconds;
  const bool byTouch = card->CloseType == 0;
  mIsTouched = false;
  mPicture->path = PathManager::GetGuidePath(card->PictureName);
  mTitle->text = ToText(card->Title);
  mDescription->text = ToText(card->Detail);
  mTapSign.SetActive(byTouch);
  if (!card->PictureEffect.empty()) GameUtil::CreateParticle2(&*mEffect, card->PictureEffect);
  UISoundPlayer::PlayUISound(card->DetailSound);
  co_await Until([this, card, shown, begin, byTouch] {
    // Cut to whole seconds: a CloseTime of 2500 is over after 2.
    const int wholeSeconds = card->CloseTime / 1000;
    return shown != mShown || Battle().IsGameEnd() ||
           (byTouch ? mIsTouched : gClock.scaledSeconds - begin >= wholeSeconds);
  });
  // After a newer Show, hiding here would take away that one's card.
  if (shown == mShown) HideUI();
}
