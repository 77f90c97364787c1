/*
 * Leads through two pictures with one handler for touches and the back key. ShowUI begins with the
 * way to the beacon; the first touch turns to the holding and starts its clock, and a later one
 * closes the screen once three seconds have passed. The sign of mKeepsSince tells which picture is
 * shown.
 */
#include "guide/lesson/GuideShipKeepInAreaUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"

const TemplateOf<GuideShipKeepInAreaUILogic> kTemplate{"GuideShipKeepInAreaFrame"};

void GuideShipKeepInAreaUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mKeepsSince = -1;
  mGetInObject.SetActive(true);
  mKeepInObject.SetActive(false);
  UISoundPlayer::PlayUISound("xinshouyindao48");
}
void GuideShipKeepInAreaUILogic::HideUI() {
  UISoundPlayer::Stop();
  Screen::HideUI();
}

void GuideShipKeepInAreaUILogic::InitKeepInUI() {
  mKeepsSince = gClock.seconds;
  mGetInObject.SetActive(false);
  mKeepInObject.SetActive(true);
  UISoundPlayer::PlayUISound("xinshouyindao49");
}
void GuideShipKeepInAreaUILogic::OnClickClose() {
  constexpr double kRest = 3;   // seconds that he should look
  if (mKeepsSince < 0) return InitKeepInUI();
  if (gClock.seconds - mKeepsSince >= kRest) Close();
}

void GuideShipKeepInAreaUILogic::OnUpdate() {   // twice as fast as in a battle
  constexpr float kFull = 60;                   // seconds
  if (mKeepsSince < 0) return;
  // After 10 seconds held is 20: the bar stands at a third and the label at 00:20. From 30 seconds
  // on the bar stays full while the label counts on.
  const float held = 2 * float(gClock.seconds - mKeepsSince);
  mKeepingBar->Set(std::min(held / kFull, 1.f));
  const int seconds = int(held) % 60, minutes = int(held) / 60;
  mKeepingLabel->text = Format("{0} {1}{2}:{3}{4}", Localise("ID_FLAG_TIME_MyTeam"), minutes < 10 ? "0" : "", minutes,
                               seconds < 10 ? "0" : "", seconds);
}
