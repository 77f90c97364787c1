/*
 * Shows one country in tabs: its state and officers, its fleets by rank and, for the player's own,
 * the fleets that wish to join. Opened through ShowFleetQuery, it is a search among a country's
 * fleets instead, without tabs. OnOpen settles the country and the mode, ShowUI drops lists that
 * are too old and sends the first requests, and the events of the answers run ReloadDatas, which
 * draws the current tab. Drawing asks in turn for what is still unknown; mAskedAbout and
 * mAskedFrom remember those requests, or each redraw would send them again.
 */
#include "world/country/DazuZaVareCountryDetailsUILogic.h"

#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/country_fleets.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/country_fleets.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FLEET_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGCountryJob.h"
#include "tables/StdSLGCountryLv.h"
#include "ui/chat/chat_texts.h"
#include "ui/common/dialogs/HelpUILogic.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
#include "ui/framework/ui_manager.h"
#include "world/country/AllianceAwardsShowUILogic.h"
#include "world/country/DazuZaVareIntegralList.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

const TemplateOf<DazuZaVareCountryDetailsUILogic> kTemplate{"DazuZaVareCountryDetailsFrame"};

enum Action : std::uint32_t { kNotice = 1, kKick = 4, kLetIn = 5 };   // StdSLGCountryJobAction
// The order is shared with mPanels and with the tab names in ReloadDatas, which are both used by
// index.
enum Tab { kDetails, kFleets, kApplications };

DazuZaVareCountryDetailsUILogic::DazuZaVareCountryDetailsUILogic()
    : mNews(this, &DazuZaVareCountryDetailsUILogic::ReloadDatas, OnDelegateReciveSLGCountryInfo,
            OnDelegateReciveSLGCountryJobInfo, OnDelegateReciveSLGCountryNotice, OnDelegateReciveSLGFleetInfos,
            OnDelegateReciveSLGCountryFleetRankInfo, OnDelegateReciveSLGCountryKickFleet,
            OnDelegateReciveSLGCountryFleetWaitInfo),
      mRoles(this, &DazuZaVareCountryDetailsUILogic::ReloadDatas, OnReceiveQueryRoleInfoBat),
      mLeft(this, &DazuZaVareCountryDetailsUILogic::OnLeft, OnDelegateReciveSLGLeaveCountry) {}

std::uint32_t DazuZaVareCountryDetailsUILogic::Id() const { return mStdCountry ? std::uint32_t(mStdCountry->id) : 0; }
bool DazuZaVareCountryDetailsUILogic::IsOwn() const { return Datas<Countries>().IsMySLGCountry(int(Id())); }
// True only in his own country and with a role there, so a caller who got true may read the role
// without checking it.
bool DazuZaVareCountryDetailsUILogic::May(std::uint32_t action) const {
  const auto role = Datas<Countries>().CountryRoleInfo();
  return IsOwn() && role && IsHaveKob(action, role->CJobRole);
}

namespace {
// An empty type that serves as a mark: as the parameter of Open it tells OnOpen that the search is
// wanted and not a given country.
struct FleetQuery {};
}
void DazuZaVareCountryDetailsUILogic::ShowFleetQuery() { Open<DazuZaVareCountryDetailsUILogic>(FleetQuery()); }

void DazuZaVareCountryDetailsUILogic::OnOpen(const Any& param) {
  if (const auto* country = param.TryGet<Row<StdSLGCountry>>()) mStdCountry = *country;
  mIsQuery = param.TryGet<FleetQuery>();
  // The search takes the player's own country, or country 1 if he belongs to none.
  if (const auto role = Datas<Countries>().CountryRoleInfo(); mIsQuery)
    mStdCountry = GetMetaData<StdSLGCountry>(role && role->CountryID ? int(role->CountryID) : 1);
  mSearch->onFind = [this] { ReloadDatas(); };
  // With -1 no tab is current, so ReloadDatas hides all three panels and shows the query panel
  // alone.
  mTabs.SetCurTagIndex(mIsQuery ? -1 : int(kDetails));
}
void DazuZaVareCountryDetailsUILogic::ShowUI(const Any& param) {
  auto& countries = Datas<Countries>();
  auto& fleets = Datas<CountryFleets>();
  // The lists are shared by all countries and dropped together once they reach the allowed age.
  // With an age of 60 and lists from 1000, they are kept at 1059 and cleared at 1060.
  if (CurServerTime() - countries.SLGTime >= GameUtil::GetStdGlobalVariablesInt(Variable::CountryListsAge, 60)) {
    fleets.FleetCaptainInfos.Clear();
    fleets.FleetMemberInfos.Clear();
    fleets.CountryFleetRankInfos.Clear();
    countries.SLGTime = CurServerTime();
  }
  // Both memories start afresh, because the lists may just have been emptied. A leftover
  // mAskedFrom of 0 would hold back the first page, and old entries in mAskedAbout would keep
  // captains from being asked for again.
  mAskedFrom = -1;
  mAskedAbout.Clear();
  Screen::ShowUI(param);
  // The third tab exists only for his own country, so only then are its applicants needed.
  if (IsOwn()) SendToServerSLGCountryFLEET_WAIT_LIST(Id());
  SendSLGGetCountryInfo(Id());
  SendSLGGetCountryJobInfo(Id());
}

void DazuZaVareCountryDetailsUILogic::ReloadDatas() {
  if (!mStdCountry) return;
  const std::size_t waiting = Applicants().size();
  const std::string tabs[] = {
      Localise("ID_StdSLGCountry_Details03"), Localise("ID_StdSLGCountry_Details10"),
      Localise("ID_SLG_paihangbang003") + (waiting ? Format(" ({0})", waiting) : std::string())};
  // A foreign country gets just the first two tabs; the applicants come last so that they can be
  // left off.
  mTabs.Fill(IsOwn() ? 3 : 2, [&](LabelledTag& tab, int i) { tab.mLabel->text = tabs[i]; });
  for (int i = 0; i < 3; ++i) mPanels[i].SetActive(i == mTabs.CurTagIndex());
  mQueryPanel.SetActive(mIsQuery);
  mTitle->text = ToText(mStdCountry->des);
  mFlag->spriteName = mStdCountry->CountryFlag;
  // The query draws its own list and has no current tab for the switch below.
  if (mIsQuery) return ShowQuery();
  switch (mTabs.CurTagIndex()) {
    case kDetails: return ShowDetails();
    case kFleets: return ShowFleets();
    case kApplications: return ShowApplicants();
  }
}

// The country

void DazuZaVareCountryDetailsUILogic::ShowDetails() {
  const auto role = Datas<Countries>().CountryRoleInfo();
  mNoticeButton.SetActive(May(kNotice));
  mLeave.SetActive(IsOwn() && !Datas<Countries>().IsSLGMySelfCountryKing());
  ShowOfficers();
  const auto country = Datas<Countries>().GetSLGCountryInfo(Id());
  ShowLevel();
  mFleetNum->text = country ? Localise("ID_StdSLGCountry_Details18", country->Fleet_Count, mStdCountry->FleetNum) : "";
  const std::string notice = country ? ToText(country->Notice) : "";
  mNotice->text = country && notice.empty() ? Localise("ID_StdSLGCountry_Details22") : notice;
  const std::int64_t due = Datas<CountryFleets>().SlGRankingDueTime;
  mDueTime->text = due <= CurServerTime()
                       ? Localise("ID_SLG_paihangbang011")
                       : Localise("ID_SLG_paihangbang010", ToText(LocalTime(due), "yyyy/MM/dd HH:mm"));
}

void DazuZaVareCountryDetailsUILogic::ShowLevel() {
  const auto country = Datas<Countries>().GetSLGCountryInfo(Id());
  const int number = country ? int(country->Lv) : 0, now = country ? int(country->Exp) : 0;
  const auto level = country ? FindMetaData<StdSLGCountryLv>(number) : Row<StdSLGCountryLv>();
  const int full = level ? level->ExpMax : 0;
  // The top is reached when the experience is full and the table has no next level. If there is a
  // next level, a full bar merely stays at 1.
  const bool isTop = country && now >= full && !FindMetaData<StdSLGCountryLv>(number + 1);
  mLevel->text = country ? Localise("ID_StdSLGCountry_Details17", number) : "";
  // 300 of 400 fills the bar to 0.75. An ExpMax of 0 never gets to the division.
  mExpBar->Set(isTop ? 1 : full > 0 ? std::min(float(now) / float(full), 1.f) : 0);
  mExp->text = isTop   ? Localise("ID_SLG_Level_is_full")
               : level ? Localise("ID_StdSLGCountry_Details19", now, full)
                       : "";
}

// The role's own record goes before the captain's name in the fleet store. A known fleet is put in
// front, as "fleet·name". While neither is known the name is empty, until the answers to AskAbout
// bring a redraw.
static std::string NameOfHolder(const TCJobRole& job) {
  const auto role = RoleInList(job.RoleID);
  const auto fleet = ValueAt(Datas<CountryFleets>().FleetCaptainInfos, ToText(job.FleetID));
  const std::string name = role ? ToText(role->Name) : fleet ? ToText(fleet->captainname) : "";
  return fleet && !name.empty() ? Format("{0}·{1}", fleet->fleetname, name) : name;
}
static int SeatsOf(const StdSLGCountryJob& job) {
  constexpr int kSovereign = 1;
  // The post with id 1 keeps a seat even if the table gives it none, so it is shown as vacant at
  // least.
  return job.Id == kSovereign ? std::max(job.CountMax, 1) : job.CountMax;
}
void DazuZaVareCountryDetailsUILogic::ShowOfficers() {   // each post has its seats, whoever comes in which order
  const auto holders = Datas<Countries>().GetSLGCountryJobInfo(Id());
  struct Seat {
    Row<StdSLGCountryJob> job;
    Ref<TCJobRole> holder;
  };
  List<Seat> seats;
  List<std::string> fleets;
  for (const auto& job : SortedBy(&StdSLGCountryJob::Id, EveryRow<StdSLGCountryJob>())) {
    // A holder without a fleet id doesn't count, and his seat shows as vacant.
    const auto those =
        Where(holders, [&](const auto& one) { return int(one->CJobID) == job->Id && !ToText(one->FleetID).empty(); });
    // A post with three seats and one holder gives one name and two vacancies. Holders beyond the
    // number of seats aren't shown.
    for (int i = 0; i < SeatsOf(*job); ++i)
      seats.push_back({job, std::size_t(i) < those.size() ? those[std::size_t(i)] : nullptr});
  }
  mOfficers.Fill(seats.size(), [&](Officer& cell, int i) {
    const auto& [job, holder] = seats[std::size_t(i)];
    if (holder) fleets.push_back(holder->FleetID);
    cell.mJob->text = ToText(job->des1);
    cell.mName->text = holder ? NameOfHolder(*holder) : "[8D9096]" + ToText(job->Vacancydes1);
  });
  // The list is gathered by the Fill above, so it is complete only from here on.
  AskAbout(fleets);
}

void DazuZaVareCountryDetailsUILogic::ClickNotice() {
  constexpr int kLongest = 100;
  SimpleInputUILogic::AskForPublicText(
      SendToServerSetCountryNotice, kLongest,
      Localise("ID_StdSLGCountry_Details15") + " · " + Localise("ID_StdSLGCountry_Details16"));
}
void DazuZaVareCountryDetailsUILogic::ClickLeave() {
  ShowDialog(DialogData(Localise("ID_SLG_tuichujiandui"), Localise("ID_OK"),
                        {this,
                         [this] {
                           // The role is looked up when he agrees, not when the dialog opens, as
                           // it may have changed or gone in between.
                           const auto role = Datas<Countries>().CountryRoleInfo();
                           if (role) SendSLGLeaveCountry(Id(), role->FleetID);
                         }},
                        Localise("ID_Cancel")));
}
void DazuZaVareCountryDetailsUILogic::OnLeft() { GameManager::UIManager().PopAllUIS(); }   // to the lobby
void DazuZaVareCountryDetailsUILogic::ClickAwards() {
  mAwards->SetRanking(AllianceAwardsShowUILogic::Members);
  PushUIBase(&*mAwards);
}
void DazuZaVareCountryDetailsUILogic::ClickHelp() { ShowHelp("ID_SLG_jianduixiangqing_bangzhu"); }

// Her fleets

void DazuZaVareCountryDetailsUILogic::FleetRow::Show(const std::string& id) {
  // The buttons of the row act on this id, so it has to be set even when nothing else is known of
  // the fleet.
  mFleetId = id;
  StandsFor(*mRoot, id);
  // May be missing until the captain's info arrives. The fields stay blank meanwhile, and the
  // redraw that the answer causes fills them.
  const auto fleet = ValueAt(Datas<CountryFleets>().FleetCaptainInfos, id);
  mName->text = fleet ? ToText(fleet->fleetname) : "";
  mLevel->text = fleet ? Localise("ID_StdSLGCountry_Details17", fleet->lv) : "";
  mCaptain->text = fleet ? ToText(fleet->captainname) : "";
  mNumber->text = fleet ? Format("{0}/{1}", fleet->membernum, fleet->membernummax) : "";
  mMotto->text = fleet && !ToText(fleet->manifesto).empty() ? ToText(fleet->manifesto) : Localise("ID_paihangbang001");
}
void DazuZaVareCountryDetailsUILogic::FleetRow::OnSeeFleet() { DazuZaVareIntegralList::Show(mFleetId); }

void DazuZaVareCountryDetailsUILogic::ShowFleets() {
  mFleetRanks.clear();
  if (const auto* rows = Datas<CountryFleets>().CountryFleetRankInfos.TryGet(Id()))
    for (const auto& [rank, row] : *rows) mFleetRanks.push_back(row);
  // Sorted before the grid is filled, because FillRank uses a row's place as the index into this
  // list.
  Sort(mFleetRanks, [](auto& a, auto& b) { return a->Rank < b->Rank; });
  mRanks.Fill(mFleetRanks.size());
  // With no fleet known there is no last row whose FillRank could ask, so the first page has to be
  // asked for here.
  if (mFleetRanks.empty()) AskForFleets();
  List<std::string> fleets;
  for (const auto& row : mFleetRanks)
    if (!row->Value.empty()) fleets.push_back(row->Value[0]);
  AskAbout(fleets);
}
void DazuZaVareCountryDetailsUILogic::AskAbout(const List<std::string>& fleets) {
  List<std::string> unknown;
  // The exchange marks the fleet and gives back the former mark, so a fleet goes into the list
  // just once until ShowUI clears the marks. Without it, a fleet that gets no answer would be
  // asked for with every redraw.
  for (const std::string& fleet : fleets)
    if (!Datas<CountryFleets>().FleetCaptainInfos.Contains(fleet) && !std::exchange(mAskedAbout[fleet], true))
      unknown.push_back(fleet);
  SendToServerFleetInfo(unknown);
}
void DazuZaVareCountryDetailsUILogic::AskForFleets() {   // the next page
  constexpr int kPage = 13;
  const auto country = Datas<Countries>().GetSLGCountryInfo(Id());
  const int known = int(mFleetRanks.size()), all = country ? int(country->Fleet_Count) : 0;
  // While the country's info is missing, all is 0 and nothing is asked. A page that starts where
  // the last request did is already on its way.
  if (known >= all || mAskedFrom == known) return;
  mAskedFrom = known;
  // Both ends are places counted from 0 and belong to the page. For 30 fleets the requests are 0
  // to 12, 13 to 25 and 26 to 29, the last one cut short by min.
  SendSLGGetCountryFleetRankInfo(Id(), std::uint32_t(known), std::uint32_t(std::min(known + kPage, all) - 1));
}
void DazuZaVareCountryDetailsUILogic::ShowRank(Rank& row, const TRankRow& rank) {
  const auto role = Datas<Countries>().CountryRoleInfo();
  const std::string fleet = rank.Value.empty() ? "" : ToText(rank.Value[0]);
  // The values are, in order, the fleet's id, its contribution and a mark that reads "delete" for
  // a fleet that is gone. Each is checked for, since a row may hold fewer.
  const bool isGone = rank.Value.size() > 2 && ToText(rank.Value[2]) == "delete";
  row.Show(fleet);
  row.mContribution->text = rank.Value.size() > 1 ? ToText(rank.Value[1]) : "";
  const bool hasMedal = rank.Rank >= 1 && rank.Rank <= 3;
  // Ranks 1 to 3 show a medal instead of a number. Rank 7 would give paiming_4, but the sprite is
  // hidden for it.
  row.mMedal->spriteName = Format("paiming_{0}", std::min(rank.Rank, 4u));
  row.mMedal.SetActive(hasMedal);
  row.mPlace->text = hasMedal ? "" : ToText(rank.Rank);
  row.mGone.SetActive(isGone);
  // He needs the right to do so, and his own fleet and those already gone can't be chosen.
  row.mKick.SetActive(!isGone && May(kKick) && role && ToText(role->FleetID) != fleet);
}
void DazuZaVareCountryDetailsUILogic::FillRank(Rank& row, int place) {
  ShowRank(row, *mFleetRanks[std::size_t(place)]);
  // The row of the last known fleet asks for the next page, and the answer's event fills the list
  // anew.
  if (place + 1 == int(mFleetRanks.size())) AskForFleets();
}
void DazuZaVareCountryDetailsUILogic::Rank::OnKick() {
  const std::string fleet = mFleetId;   // the row may show another one when the answer comes
  const std::uint32_t country = Owner<DazuZaVareCountryDetailsUILogic>().Id();
  ShowDialog(DialogData(
      Localise("ID_SLG_paihangbang012", AsTyped(mName->text)), Localise("ID_OK"),
      [=] { SendToServerKickFleet(fleet, country); }, Localise("ID_Cancel")));
}

void DazuZaVareCountryDetailsUILogic::ShowQuery() {
  ShowFleets();
  // A search finds only what has been loaded, so here each answer asks for the next page without
  // waiting for a row to be filled. ShowFleets has already asked if the list was empty.
  if (!mFleetRanks.empty()) AskForFleets();   // until all are known
  // Has to be ready before mFound is filled, because FillFound takes its rows from this list by
  // place.
  mFindFleetInfo = Where(mFleetRanks, [this](const auto& row) { return mSearch->Finds(*row); });
  mFound.Fill(mFindFleetInfo.size());
}
void DazuZaVareCountryDetailsUILogic::FillFound(Rank& row, int place) {
  ShowRank(row, *mFindFleetInfo[std::size_t(place)]);
}

// Who wants to join

// Those of a country that he has left stay in the store.
List<Ref<TFleetWait>> DazuZaVareCountryDetailsUILogic::Applicants() const {
  return AllBy(Datas<CountryFleets>().FleetWaits, &TFleetWait::CountryID, Id());
}
void DazuZaVareCountryDetailsUILogic::ShowApplicants() {
  const auto waits = Applicants();
  List<std::string> fleets;
  for (const auto& wait : waits) fleets.push_back(wait->FleetID);
  mApplicants.Fill(waits.size());
  AskAbout(fleets);
}
void DazuZaVareCountryDetailsUILogic::FillApplicant(Applicant& row, int place) {
  // The place counts in a list that is gathered anew here, so it fits only while the store is as
  // it was at the Fill. Whoever changes the store has to redraw, as Decide does.
  const std::string fleet = Applicants()[std::size_t(place)]->FleetID;
  const auto role = Datas<Countries>().CountryRoleInfo();
  // May comes first because it also makes sure that there is a role; without one the second half
  // isn't reached.
  const bool mayDecide = May(kLetIn) && ToText(role->FleetID) != fleet;   // nobody lets in his own
  row.Show(fleet);
  row.mAgree.SetActive(mayDecide);
  row.mRefuse.SetActive(mayDecide);
}
// Both answers take this path and differ only in the request sent. The applicant leaves the store
// at once, without waiting for the server, and the redraw comes last because it may give this row
// another fleet.
void DazuZaVareCountryDetailsUILogic::Applicant::Decide(void (*decide)(std::uint32_t, const std::string&)) {
  auto& screen = Owner<DazuZaVareCountryDetailsUILogic>();
  decide(screen.Id(), mFleetId);
  Datas<CountryFleets>().RemoveFleetWaitInfos(mFleetId);
  screen.ReloadDatas();
}
void DazuZaVareCountryDetailsUILogic::Applicant::OnAgree() { Decide(SendToServerSLGCountryENTER_AGREE); }
void DazuZaVareCountryDetailsUILogic::Applicant::OnRefuse() { Decide(SendToServerSLGCountryFLEET_WAIT_REJECT); }
