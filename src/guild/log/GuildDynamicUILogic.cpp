// Days stand above their events.
#include "guild/log/GuildDynamicUILogic.h"

#include "core/text/dates.h"
#include "data/global/guild/guild.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "guild/log/event_texts.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

// Turns the paged events into rows for the list, with a heading wherever the day changes. Answers
// and news both pass through mEvents first, then ReloadDatas rebuilds all rows from it, so rows
// are never patched singly.
const TemplateOf<GuildDynamicUILogic> kTemplate{"GuildFrameSub/DynamicPanel"};

void GuildDynamicUILogic::ShowUI(const Any& param) {
  GuildDialog::ShowUI(param);
  mEvents.Begin();
}
void GuildDynamicUILogic::ReloadDatas() {
  Datas<Guild>().HasNewDynamic = false;
  mRows.clear();
  std::string day;
  for (const auto& event : mEvents.All()) {
    const std::string text = TextOfEvent(*event);
    // Skipped before the day is compared, so a day whose events all lack a text gets no heading.
    if (text.empty()) continue;
    const std::string itsDay = ToText(LocalTime(event->event_time), Localise("ID_jianduidongtai"));
    // The exchange remembers the new day while comparing the old one. The first event always gets
    // its heading, as day starts out empty.
    if (std::exchange(day, itsDay) != itsDay) mRows.push_back({itsDay, nullptr});
    mRows.push_back({text, event});
  }
  // The two counts differ: three readable events over two days make five rows.
  mDynamics.Fill(mRows.size(), mEvents.All().size());
}
void GuildDynamicUILogic::ShowRow(DynamicItem& cell, int row) {
  if (row >= int(mRows.size())) return;
  cell.ReloadDatas(mRows[row]);
  cell.mBGItem.SetActive(row % 2);
}
void GuildDynamicUILogic::DynamicItem::ReloadDatas(const Row& row) {
  const bool isEvent = bool(row.event);
  mDataTime.SetActive(isEvent);
  mDateValue.SetActive(isEvent);
  mDynamicTimeTitle.SetActive(!isEvent);
  // Headings pass 0, so a reused cell doesn't keep the level of an earlier event.
  mVIPItem->SetRechargeVIPLV(isEvent ? row.event->vip_level : 0);
  (isEvent ? mDateValue : mDynamicTimeTitle)->text = row.text;
  if (isEvent) mDataTime->text = ToText(LocalTime(row.event->event_time), "HH:mm");
}

void GuildDynamicUILogic::ReceiveGuildDynamic(const TSM_DYNAMIC& answer) {
  mEvents.Receive(answer.start_index, answer.dynamic);
  ReloadDatas();
}
void GuildDynamicUILogic::OnReceiveAddDynamic(const TSM_ADD_DYNAMIC& news) {
  mEvents.Push(news.dynamic);
  mDynamics.GrowOnTop();
  ReloadDatas();
}
