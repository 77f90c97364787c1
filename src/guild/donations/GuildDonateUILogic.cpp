// Shows what the donations go to at the moment.
#include "guild/donations/GuildDonateUILogic.h"

#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "guild/GuildMainUILogic.h"
#include "guild/donations/GuildChangeDonateTypeUILogic.h"
#include "guild/log/event_texts.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetScience.h"
using namespace PROTO_CLIENT_FLEET;

const TemplateOf<GuildDonateUILogic> kTemplate{"GuildFrameSub/DonatePanel"};
const TabOf<GuildMainUILogic> kTab{T_Donate_ID, "DonateTab", "ID_Guild_GuildDonate", typeid(GuildDonateUILogic),
                                   IsGuildGiftDue};

// Gives mRecords the means to ask for a page, so that it needs to know nothing of donations; the
// answer comes back through OnReceiveGuildDayRecord.
GuildDonateUILogic::GuildDonateUILogic()
    : mRecords([](int start, int count) { OnSendToServerGuildAskDayRecord(EDynamicType_Donate, start, count); }) {}

// Only opening sets the cards back to one step of the first way. ReloadDatas runs on much other
// news and must leave the player's count alone.
void GuildDonateUILogic::OnOpen(const Any&) {
  for (int i = 0; i < mDonateItems.Size(); ++i) mDonateItems[i].Begin();
}
void GuildDonateUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  mRecords.Begin();
  ShowRecords();
}

void GuildDonateUILogic::ReloadDatas() {
  const auto guild = Datas<Guild>().GuildInfo;
  if (!guild) return;
  const int science = int(guild->DonateChangeID);
  // Jobs are compared by their numbers: ViceCaptain and those with a lower number see the button.
  mChangeDonateTypeButton.SetActive(Datas<Guild>().GetGuildMemberJob(Datas<Player>().RoleId()) <=
                                    EFleetJob_ViceCaptain);
  science ? ReloadGuildScienceInfo(science) : ReloadGuildLevelInfo();
  const auto donations = DonationsFor(science);
  mDonateItems.Fill(donations.size(),
                    [&](GuildScienceDonateItem& card, int i) { card.UpdataInfo(science, donations[i], i); });
}
static std::string FiguresOf(std::int64_t exp, std::int64_t needed) {
  // A need of 0 or less stands for the highest level, which has no next one to count towards.
  return needed > 0 ? Format("{0}/{1}", exp, needed) : Localise("ID_GuildScience_MaxLevel");
}
void GuildDonateUILogic::ReloadGuildLevelInfo() {
  // Dereferenced without a check, so call it only once GuildInfo is known to be there, as
  // ReloadDatas does.
  const TSM_FLEET_INFO& guild = *Datas<Guild>().GuildInfo;
  mDonateNameLabel->text = Localise("ID_Guild_Level");
  mDonateNameValue->text = ToText(guild.level);
  mEffectValue->text = Format("{0}/{1}", Datas<Guild>().GuildMemberCount(), guild.max_member);
  mExpValue->text = FiguresOf(guild.exp, guild.max_exp);
  mExp->Show(guild.exp, guild.max_exp);
}
void GuildDonateUILogic::ReloadGuildScienceInfo(int id) {
  const ScienceState science = GetScienceState(id);
  // A science without a row leaves the labels and the bar as they were.
  if (!science.row) return;
  mDonateNameLabel->text = ToText(science.row->name);
  mDonateNameValue->text = ToText(science.level);
  // A guild level that is still missing takes the place of the effect, so the player sees what
  // holds the science back.
  mEffectValue->text = science.missingGuildLevel
                           ? Localise("ID_GuildScience_LevelUP_NeedLevel", science.missingGuildLevel)
                           : GetScienceEffect(science, ScienceWords::Page);
  mExpValue->text = FiguresOf(science.exp, science.needed);
  mExp->Show(science.exp, science.needed);
}
void GuildDonateUILogic::RefreshUI(ERefreshUI, const Any& detail) {
  const auto guild = Datas<Guild>().GuildInfo;
  // Comes before ReloadDatas, which hands the same figures to the bar through Show. It is done
  // only while the donations go to the guild's level, since the bar otherwise shows a science.
  if (guild && detail && !guild->DonateChangeID) mExp->ShowGain(guild->exp, guild->max_exp);
  ReloadDatas();
}
void GuildDonateUILogic::ShowChangeTypeDialog() { Open<GuildChangeDonateTypeUILogic>(); }

// Today's donations

void GuildDonateUILogic::ShowRecords() {
  mTexts.clear();
  for (const auto& record : mRecords.NewestFirst()) {
    // The first two values name the goods and are needed. The third is optional: "1" marks fleet
    // money, and a record without it counts as ordinary goods.
    if (record->param.size() < 2) continue;
    const bool isFleetMoney = record->param.size() > 2 && record->param[2].Get() == "1";
    const std::string goods = GoodsText(record->param[0], record->param[1], isFleetMoney);
    if (!goods.empty())
      mTexts.push_back(Format("[489ECF]{0}[-] {1} {2}", record->operater_name, Localise("ID_Guild_Donate1"), goods));
  }
  // The two numbers may differ: the first counts the lines to show, the second also the records
  // skipped above.
  mRows.Fill(mTexts.size(), mRecords.All().size());
}
void GuildDonateUILogic::ShowRecord(ToDayDonateRecordItem& cell, int row) {
  // A row beyond the texts keeps its old line instead of reading past the end.
  if (row < int(mTexts.size())) cell.mDateValue->text = mTexts[row];
  cell.mBackground.SetActive(row % 2);
}
void GuildDonateUILogic::OnReceiveGuildDayRecord(const TSM_DAY_RECORD& answer) {
  // The delegate serves other kinds of records too, and theirs must not get into this list.
  if (answer.type != EDynamicType_Donate) return;
  mRecords.Receive(answer.start_index, answer.dynamic);
  ShowRecords();
}
void GuildDonateUILogic::OnReceiveNewRecord(const TSM_ADD_DAY_RECORD& news) {
  if (news.type != EDynamicType_Donate) return;
  mRecords.Push(news.dynamic);
  // The order is to store the record, make room on top, and only then build the texts and fill the
  // rows from them.
  mRows.GrowOnTop();
  ShowRecords();
}
