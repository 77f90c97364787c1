// Counts the player's commanders of each country.
#include "crew/commanders/CommanderCollections.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "data/gains/countries.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCollect.h"
#include "tables/StdMemberCollectCond.h"
#include "tables/StdMemberRank.h"
#include "tables/StdSkill.h"

// Filters, orders and counts commanders by country, and shows which joint bonuses the chosen
// country has reached. mCountry is the state behind it all: Has and PlaceOf answer from it for one
// commander at a time, and Show draws the countries and conditions by it. Choosing a country fires
// onChange but redraws neither, so whoever listens has to call Show again, as the commander list
// does at the end of ReloadDatas.
static List<int> OwnCommanders() {
  List<int> ids;
  for (const auto& member : Datas<Members>().GetCommanderList()) ids.push_back(int(member->std_id));
  return ids;
}
static Row<StdMemberCollect> CountryRow(int country) { return FirstRow(&StdMemberCollect::MemberCountry, country); }

// Country 0, or one without a row, lets every commander through.
bool CommanderCollections::Has(int commander) const {
  const auto country = mCountry ? CountryRow(mCountry) : Row<StdMemberCollect>();
  return !country || MemberHelp::CommandersOf(country).Contains(commander);
}
// A commander outside the chosen country gets the length of its list, so in a country of three he
// gets 3 and sorts behind places 0 to 2.
int CommanderCollections::PlaceOf(int commander) const {
  const auto country = mCountry ? CountryRow(mCountry) : Row<StdMemberCollect>();
  if (!country) return commander;
  const List<int> members = MemberHelp::CommandersOf(country);
  return int(std::ranges::find(members, commander) - members.begin());
}
void CommanderCollections::Show() {
  ShowCountries();
  ShowConditions();
}

// Countries

void CommanderCollections::CountriGridButtonCall(int country) {
  // Choosing the same country again stops here, which spares the listeners a reload.
  if (country == mCountry) return;
  mCountry = country;
  // Closed before listeners run; ShowConditions refills the lines but doesn't open the list, so it
  // stays shut until OnClickOpen.
  mConditionList.SetActive(false);
  onChange();
}
void CommanderCollections::ShowCountries() {
  mAllSelected.SetActive(mCountry == 0);
  const auto rows = EveryRow<StdMemberCollect>();
  const List<int> own = OwnCommanders();
  mCountries.Fill(rows.size(), [&](ContryMemberCell& cell, int i) {
    const List<int> members = MemberHelp::CommandersOf(rows[i]);
    cell.mCountry = rows[i]->MemberCountry;
    cell.mName->text = ToText(rows[i]->Name);
    // Goes through the country's members and not the player's, so a commander held twice counts
    // once: two kinds held out of eight give 2/8.
    cell.mCount->text =
        Format("{0}/{1}", Where(members, [&](int id) { return own.Contains(id); }).size(), members.size());
    cell.mBG->spriteName = rows[i]->Icon;
    cell.mBG.SetActive(!AuditIsOpen());
    cell.mSelected.SetActive(mCountry == cell.mCountry);
  });
}

// What a country's commanders give together

static std::string NumberOf(int rank) {
  constexpr int kMarshal = 10;
  return rank == kMarshal ? Localise("ID_stdMember_yuanshuai") : ToText(rank);
}
static std::string NameOf(int rank) {
  // Rows are numbered one above the rank, so rank 0 is read from row 1. Without a row the bare
  // number is shown.
  const auto row = FindMetaData<StdMemberRank>(rank + 1);
  return row ? ToText(row->rank_name) : ToText(rank);
}
static std::string TextOf(const StdMemberCollectCond& condition, const std::string& rank) {
  enum { kCount = 1, kRank, kLevel, kRankAndLevel };   // DescriptionType
  // The type decides what each placeholder stands for: {0} is the count in kCount, but the rank in
  // kRank and the level in kLevel. A pattern must follow the order of its own case.
  const std::string pattern = ToText(condition.Description_);
  switch (condition.DescriptionType) {
    case kCount: return Format(pattern, condition.CollectNum);
    case kRank: return Format(pattern, rank, condition.CollectNum);
    case kLevel: return Format(pattern, condition.UnlockLv, condition.CollectNum);
    case kRankAndLevel: return Format(pattern, rank, condition.UnlockLv, condition.CollectNum);
    default: return "";
  }
}

void CommanderCollections::ShowConditions() {
  const auto country = mCountry ? CountryRow(mCountry) : Row<StdMemberCollect>();
  const auto conditions = country ? MemberHelp::BonusesOf(country) : List<Row<StdMemberCollectCond>>();
  mAllDescribe.SetActive(!country);
  mConditions.SetActive(!conditions.empty());
  // Conditions come only from a country's row, so past this line country can be dereferenced.
  if (conditions.empty()) return mConditionList.SetActive(false);
  mItemIcon.SetActive(country->Item100ID != 0);
  mItemIcon->path = GameUtil::GetItemIcon(country->Item100ID);
  mItemCount->text = Format("×{0}", country->Num100);
  const List<int> members = MemberHelp::CommandersOf(country);
  const auto own = Datas<Members>().GetCommanderList();
  mConditionLines.Fill(conditions.size(), [&](ConditionLine& line, int i) {
    const auto skill = FindMetaData<StdSkill>(conditions[i]->SkillID);
    const char* colour = MemberHelp::IsMet(*conditions[i], members, own) ? "[5A9A2A]" : "[B2B1B1]";
    const int rank = conditions[i]->UnlockRank;
    line.mText->text = colour + TextOf(*conditions[i], numbersRanks ? NumberOf(rank) : NameOf(rank));
    line.mSkill->text = colour + (skill ? ASkill::GetSkillDesc(skill->id, 1, 1, 0) : "");
  });
}
void CommanderCollections::OnClickOpen() { mConditionList.SetActive(!mConditionList.IsActive()); }
