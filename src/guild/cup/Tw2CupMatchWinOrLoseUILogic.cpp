/*
 * Shows whether the fleet advanced or dropped out: ShowUI hides both signs and starts Tell, which
 * after half a second reveals the one that the stored result calls for, and only then does OnClose
 * work, which also clears that result.
 */
#include "guild/cup/Tw2CupMatchWinOrLoseUILogic.h"

#include "core/doors/territorial_war.h"
#include "data/global/guild/clan_war_cup.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_CW_CUP.h"

const TemplateOf<Tw2CupMatchWinOrLoseUILogic> kTemplate{"Tw2CupMatchWinOrLoseFrame"};
void ShowCupResult() { Open<Tw2CupMatchWinOrLoseUILogic>(); }

void Tw2CupMatchWinOrLoseUILogic::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  mWon.SetActive(false);
  mLost.SetActive(false);
  mIsTold = false;
  Tell();
}
Routine Tw2CupMatchWinOrLoseUILogic::Tell() {
  co_await Seconds(0.5f);   // it comes unasked: a touch meant for what lay below must not close it
  // Set before the result is looked at, so that the popup can be closed even when there is none.
  mIsTold = true;
  const auto& result = Datas<ClanWarCup>().CwcupWinOrLose;
  if (!result) co_return;
  const Node& shown = result->WinOrLose ? mWon : mLost;
  shown.SetActive(true);
  shown->scale = glm::vec3(1.6f);
  TweenScale::Begin(*shown, 0.25f, glm::vec3(1));
}
void Tw2CupMatchWinOrLoseUILogic::OnClose() {
  if (!mIsTold) return;
  Datas<ClanWarCup>().CwcupWinOrLose = nullptr;
  Close();
}
