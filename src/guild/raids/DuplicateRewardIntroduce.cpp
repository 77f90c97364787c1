// The first victory over a raid pays more than those that follow.
#include "guild/raids/DuplicateRewardIntroduce.h"

#include "data/global/matches/guild_pve.h"
#include "data/global/matches/match_records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "guild/prize_columns.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "tables/StdPVE.h"
#include "tables/StdPVEAward.h"
#include "tables/StdPVERoundAward.h"
#include "ui/cells/prizes.h"

// Lists the prizes of one raid as rows of a grid. OnOpen keeps the raid's number, and ReloadDatas
// builds mEntries from the tables, by rounds or by result, before it fills the grid; ShowEntry
// then reads them by row. An entry without prizes is drawn as a title, so code that adds entries
// must leave empty groups out unless a title is meant.
const TemplateOf<DuplicateRewardIntroduce> kTemplate{"GuildFrameSub/RaidPrizes"};

enum { kByResult = 1, kByRounds };   // AwardType; all others: no prizes

// The title, the texts and the award row all depend on this one test, so they cannot disagree
// about which victory is meant.
static bool IsFirstVictory(const StdPVE& raid, bool isPassed) {
  return !isPassed && raid.PVEType == PROTO_PVE_ROOM::PlotMode && raid.AwardType == kByResult;
}
// With FirstWinAwardPropId 101 and AwardWinPropId 102, a plot raid gives 101 until it is passed
// and 102 afterwards; other modes give 102 from the start. Raids not paid by result give 0.
int AwardOfRaid(const StdPVE& raid, bool isPassed) {
  if (raid.AwardType != kByResult) return 0;
  return IsFirstVictory(raid, isPassed) ? raid.FirstWinAwardPropId : raid.AwardWinPropId;
}

void DuplicateRewardIntroduce::OnOpen(const Any& param) {
  if (const int* raid = param.TryGet<int>()) mCurSelectDuplicateid = std::uint32_t(*raid);
}
void DuplicateRewardIntroduce::ReloadDatas() {
  const auto info = Datas<GuildPve>().GetPveInfo(mCurSelectDuplicateid);
  const auto raid = FindMetaData<StdPVE>(int(mCurSelectDuplicateid));
  // Until both the store and the table know the raid, the dialog keeps what it shows.
  if (!info || !raid) return;
  const bool isPassed = info->pve->status == PROTO_PVE_ROOM::PVE_STATUS_PASS;
  mEntries.clear();
  raid->AwardType == kByRounds ? AddRounds(*raid) : AddAwards(*raid, isPassed);
  mTitle->text = Localise(IsFirstVictory(*raid, isPassed) ? "ID_Pve_FirstReward" : "ID_Pve_AccessReward");
  mRows.Fill(mEntries.size());
}
void DuplicateRewardIntroduce::AddAwards(const StdPVE& raid, bool isPassed) {
  // If no row is found, PrizesIn returns an empty list for each group and no entry is added.
  const auto row = FindMetaData<StdPVEAward>(AwardOfRaid(raid, isPassed));
  const auto add = [&](const std::string& name, const std::string& desc, const char* ids, const char* counts) {
    if (const auto prizes = PrizesIn(row, ids, counts); !prizes.empty())
      mEntries.push_back({Localise(name), Localise(desc), prizes});
  };
  const bool isFirst = IsFirstVictory(raid, isPassed);
  add(isFirst ? "ID_Pve_FirstReward" : "ID_Pve_AccessReward",
      isFirst ? "ID_Pve_FirstRewarded_Desc" : "ID_Pve_BeRewarded_Desc", "MustAwardId_{0}", "MustAwardCount_{0}");
  add("ID_Pve_RandomReward", "ID_Pve_RandomReward_Desc", "AccessAwardId_{0}", "AccessAwardCount_{0}");
  add("ID_Pve_FleetReward", "ID_Pve_FleetReward_Desc", "FleetAwardId_{0}", "FleetAwardCount_{0}");
}
void DuplicateRewardIntroduce::AddRounds(const StdPVE& raid) {
  const auto rounds = RowsWhere(&StdPVERoundAward::group, raid.RoundAwardGroupId);
  const auto add = [&](const char* title, const char* ids, const char* counts) {
    // The empty prize list is what makes this a title. It is added even if no round below pays
    // anything.
    mEntries.push_back({Localise(title), "", {}});
    for (const auto& round : rounds)
      if (const auto prizes = PrizesIn(round, ids, counts); !prizes.empty())
        mEntries.push_back({Localise("ID_Pve_RoundAward", round->PVERoundAward), "", prizes});
  };
  add("ID_Pve_PersonalAward", "Personal{0}Reward", "Personal{0}RewardNum");
  add("ID_Pve_FleetAward", "Fleet{0}Reward", "Fleet{0}RewardNum");
}
void DuplicateRewardIntroduce::ShowEntry(DuplicateRewardItem& cell, int row) {
  const Entry& entry = mEntries[row];
  cell.mTitle.SetActive(entry.prizes.empty());
  cell.mItem.SetActive(!entry.prizes.empty());
  // A cell can serve as title or as item, so both labels get the name and the active node decides
  // which one counts.
  cell.mRewardTitle->text = cell.mRewardName->text = entry.name;
  cell.mRewardDesc->text = entry.desc;
  ShowPrizes(cell.mPrizes, entry.prizes);
}
