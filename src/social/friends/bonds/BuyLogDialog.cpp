// Every other line has a ground.
#include "social/friends/bonds/BuyLogDialog.h"

#include "core/text/dates.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMPANION.h"
#include "tables/StdItem_Stuff.h"
#include "ui/chat/chat_texts.h"
using namespace PROTO_COMPANION;

// Takes the partners' log into a list of its own, sorts it by time and has the grid make one row
// for each entry. The grid then calls ShowLog with an index into the sorted list, and ShowLog gets
// its sentence from WordsOf.
void BuyLogDialog::ReloadDatas() {
  mLogs = Datas<Companions>().PartnersLogs;
  // Strictly greater, since Sort needs an order in which two entries of the same time do not each
  // come before the other.
  Sort(mLogs, [](auto& a, auto& b) { return a->record_time > b->record_time; });
  mLogList.Fill(mLogs.size());
}

static std::string WordsOf(const LogUnit& log) {
  const std::string from = AsTyped(log.fromname.Get()), to = AsTyped(log.toname.Get()),
                    words = AsTyped(log.unParam2.Get());
  if (log.unLogType == ELogType_BuyItem) {
    // For a purchase unParam0 is the item's id. An id without a row in the table leaves the name
    // empty, and the line is still shown.
    const auto item = FindMetaData<StdItem_Stuff>(int(log.unParam0));
    return PutIn(Localise("ID_Partner_Log_Buy"), {from, item ? ToText(item->item_name) : "", ToText(log.unParam1)});
  }
  // Every type but a purchase is told as a gift. One without words has a text of its own, with no
  // place for a message.
  if (words.empty()) return PutIn(Localise("ID_Partner_log_Donate"), {from, to, ToText(log.unParam1)});
  return PutIn(Localise("ID_Partner_log_Donate_Msg"), {from, to, ToText(log.unParam1), words});
}
void BuyLogDialog::ShowLog(BuyLogItem& row, int index) {
  const LogUnit& log = *mLogs[index];
  row.mTimeLabel->text = ToText(LocalTime(std::int64_t(log.record_time)), "yyyy-MM-dd HH:mm");
  row.mLogLabel->text = WordsOf(log);
  row.mSprite.SetActive(index % 2 == 0);
}
