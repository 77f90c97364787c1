// Fills the task's lines.
#include "reports/ReportTask.h"

#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdRandomWarshipTaskTask.h"

void ReportTask::Show(const Ref<PROTO_MATCH::TReportPlayer>& player, bool addsUpItems) {
  constexpr std::uint32_t kDone = 1;
  const auto task = player ? player->random_task : nullptr;
  // No player, no task and a task without a row in the table all end in an empty row, which hides
  // the whole fragment.
  const auto row = task ? FindMetaData<StdRandomWarshipTaskTask>(int(task->id)) : Row<StdRandomWarshipTaskTask>();
  SetRootActive(bool(row));
  if (!row) return;
  mTaskDesc->text = ToText(row->des1);
  mMeritCount->text = GameUtil::SpiltMoney(task->award_value);
  mTaskAwardCurrency.SetActive(!player->RTask_Awards.empty());
  // Only the first award has a place here; further ones aren't shown.
  if (!player->RTask_Awards.empty()) {
    const auto& award = *player->RTask_Awards[0];
    mCurrencyIcon->spriteName = GameUtil::GetCurrencyIcon(int(award.Type));
    mCurrencyName->text = GameUtil::GetCurrencyText(int(award.Type));
    mCurrencyCount->text = GameUtil::SpiltMoney(award.Count);
  }
  ShowItems(mTaskAwardGrid, addsUpItems ? SumsOf(player->RTask_Item) : player->RTask_Item);
  // Every state but kDone reads as unfinished.
  const bool isDone = task->state == kDone;
  mTaskFinishBG->spriteName = isDone ? "印_红" : "印_白";
  // The colour goes around the text as markup: a finished task gives "[fff2d8]", the localised
  // word, then "[-]", which ends the colour.
  mTaskFinishLabel->text =
      Format("[{0}]{1}[-]", isDone ? "fff2d8" : "b4b4b4", Localise(isDone ? "ID_Task_Finished" : "ID_Task_UnFinished"));
}
