/*
 * Fills the tabs and the cards from the Tasks data, and fills them again when the server sends
 * news. The tabs go first, since InitDayTaskTag settles mCurTaskType and ShowCards fetches its
 * challenges by it. News of a single challenge takes another path: a card that gets another
 * challenge in its place turns over to it, and the rest are simply filled again.
 */
#include "tasks/challenges/DayTaskUILogic.h"

#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/welfare_tabs.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_SPECIALTASK.h"
using namespace PROTO_SPECIALTASK;

const TemplateOf<DayTaskUILogic> kTemplate{"DayTaskFrame"};

void DayTaskUILogic::ReloadDatas() {
  InitDayTaskTag();
  ShowCards();
  const auto info = Datas<Tasks>().SpecialTaskFreshInfo;
  mTimesInfo->text = info && info->refreshtotalnummax
                         ? Localise("ID_DayTask_Times", info->refreshsurplusnum, info->refreshtotalnummax)
                         : "";
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Month);
  mMonthCardXunzhangTip.SetActive(!card || !card->Remain);
}

void DayTaskUILogic::InitDayTaskTag() {
  mKinds.clear();
  for (const auto& [kind, ids] : Datas<Tasks>().GetDicSpecialTask()) mKinds.push_back(kind);
  // The chosen kind is kept while it still exists, or else the first one is taken. With kinds 2
  // and 5, a choice of 5 gives tab 1; once 5 is gone, the choice becomes 2 and tab 0. With no
  // kinds at all it is -1.
  auto chosen = std::ranges::find(mKinds, mCurTaskType);
  if (chosen == mKinds.end()) chosen = mKinds.begin();
  mCurTaskType = chosen == mKinds.end() ? -1 : *chosen;
  mTypes.SetCurTagIndex(int(chosen - mKinds.begin()));
  mTypes.Fill(mKinds.size(), [this](LabelledTag& tag, int i) {
    tag.mLabel->text = Localise(Format("ID_DayTaskTypeName{0}", mKinds[i]));
  });
}
void DayTaskUILogic::OnTaskTypeTagClick(int index) {
  mCurTaskType = mKinds[index];
  ShowCards();
}

void DayTaskUILogic::ShowCards() {
  const auto tasks = Datas<Tasks>().GetSpecialTaskByType(mCurTaskType);
  mCards.Fill(tasks.size(), [&](DayTaskItemButton& card, int i) {
    // A card in the middle of its turn is left alone, so that a reload doesn't cut into the
    // effect.
    if (!card.IsTurning()) card.ReloadData(tasks[i]);
  });
}

void DayTaskUILogic::OnTaskUpdate(const TSM_SPECIALTASK_UPDATE& news) {
  const auto tasks = Datas<Tasks>().GetSpecialTaskByType(mCurTaskType);
  // Cards and challenges are matched by place, and their counts can differ until ShowCards fits
  // the grid, so the shorter one ends the loop. This must come before ShowCards: once a card is
  // filled with the new challenge, Shows is true and nothing would turn.
  for (int i = 0; i < std::min(mCards.Size(), int(tasks.size())); ++i)
    if (tasks[i]->id == news.newtask->id && !mCards[i].Shows(*tasks[i])) mCards[i].PlayFreshCardEffect(tasks[i]);
  ShowCards();
}

void DayTaskUILogic::OnClickMonthXunZhangGo() { OpenByName("WelfareUILogic", WelfarePage{MONTHCARD}); }
