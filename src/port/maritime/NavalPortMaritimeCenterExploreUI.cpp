// The team that is being prepared lies in Datas<OceanCentre>().
#include "port/maritime/NavalPortMaritimeCenterExploreUI.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/port/building_levels.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_view.h"
#include "data/global/port/six_star_step.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "port/main/ShipChoiceUILogic.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdNPExplore.h"
#include "tables/StdNPExploreType.h"
#include "ui/common/help.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;
using PROTO_NAVALPORT_OCEANCENTRE::TSUPPORTLIST;

const TemplateOf<NavalPortMaritimeCenterExploreUI> kTemplate{"NavalPortMaritimeCenterExploreFrame"};
// Slots 0 to 2 hold the player's own ships; slot 3, equal to this number, is the friend's.
constexpr int kOwnShips = 3;

static OceanCentre& Centre() { return Datas<OceanCentre>(); }
static List<Row<StdNPExplore>> VoyagesOf(int area) {   // 0: of all seas; those that are open to the player
  List<Row<StdNPExplore>> voyages;
  for (const std::uint32_t id : Centre().mOceanCentreUnlockAreaList)
    if (const auto row = FindMetaData<StdNPExplore>(int(id)); row && (area == 0 || row->exploreType == area))
      voyages.push_back(row);
  return voyages;
}
// Each area comes once, in the order in which the unlocked voyages first name it: types 2, 1, 2
// give 2, 1.
static List<int> Areas() {
  List<int> areas;
  for (const auto& voyage : VoyagesOf(0))
    if (!areas.Contains(voyage->exploreType)) areas.push_back(voyage->exploreType);
  return areas;
}
// Null while no work is under way for the voyage. A finished work that hasn't been collected is
// still found, with another status.
static Ref<PortWorks::Work> WorkOf(const StdNPExplore& voyage) {
  return Datas<PortWorks>().GetOceanCentreExploreWorkData(std::uint32_t(voyage.exploreid));
}

void NavalPortMaritimeCenterExploreUI::OnOpen(const Any&) {
  // Clearing both makes ReloadDatas() fall back on the first area and its first voyage.
  mArea = 0;
  Centre().mOceanCentreExploreId = 0;
  mExploration.SetActive(true);
  mLent->HideUI();
}
void NavalPortMaritimeCenterExploreUI::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // These only ask. The screen is drawn from what OceanCentre holds, so the answers show at a
  // ReloadDatas() that comes after them.
  SendToServerOceanCentreGetUnlockArea();
  SendToServerOceanCentreGetAreaLastCount();
  SendToServerOceanCentreGetLockShip();
  SendToServerOceanCentreGetSupportShip();
}

// What was chosen may have gone with its event.
void NavalPortMaritimeCenterExploreUI::ReloadDatas() {
  const List<int> areas = Areas();
  // The area is settled before the voyage, since the voyages to choose from depend on it. If area
  // 2 has gone and 1 and 3 are left, 1 is taken.
  if (!areas.Contains(mArea)) mArea = areas.empty() ? 0 : areas[0];
  // VoyagesOf(0) would give the voyages of all seas, so having no area needs an empty list of its
  // own.
  const auto voyages = mArea ? VoyagesOf(mArea) : List<Row<StdNPExplore>>();
  // A reference into the shared data: the new id written here is what Voyage() and Work() read, so
  // it must be put right before ShowVoyage() runs.
  int& chosen = Centre().mOceanCentreExploreId;
  if (!AnyOf(voyages, [&](auto& voyage) { return voyage->exploreid == chosen; }))
    chosen = voyages.empty() ? 0 : voyages[0]->exploreid;
  ShowAreas();
  mVoyages.Fill(voyages.size(), [&](MaritimeExploreCell& cell, int i) {
    cell.ReloadData(*voyages[i], voyages[i]->exploreid == chosen);
  });
  ShowVoyage();
  // The lent ships are part of this screen and are refreshed from here, but only while they are in
  // view.
  if (mLent->IsVisible()) mLent->ReloadDatas();
}

static bool MayBorrow() {   // a friend's ship, as the fourth, and lend his own
  constexpr int kNever = 1000;
  const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(HAI_SHI_ZHONG_XIN);
  // Without the building nothing can be borrowed. kNever is passed as the fallback, a limit far
  // above ordinary science levels, so a missing variable keeps the fourth place shut.
  return building &&
         int(building->sciencelevel) >= GameUtil::GetStdGlobalVariablesInt(Variable::FourthExplorerScience, kNever);
}
void NavalPortMaritimeCenterExploreUI::ShowAreas() {
  const List<int> areas = Areas();
  const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(HAI_SHI_ZHONG_XIN);
  const int places = MaritimeHelper::GetSupportPosCountWithLevel(building ? int(building->sciencelevel) : 0);
  mAreas.Fill(areas.size(), [&](MaritimeAreaCell& cell, int i) {
    // While the lent ships are in view no area is marked, because their list has taken the place
    // of the voyages.
    cell.ReloadData(areas[i], areas[i] == mArea && !mLent->IsVisible());
  });
  mAssistButton.SetActive(MayBorrow());
  // Lit as long as a place for lending is free: 2 ships in 3 places light it, 3 in 3 don't.
  mRedPoint.SetActive(int(Centre().mOceanCentreOwnSupportList.size()) < places);
}
void NavalPortMaritimeCenterExploreUI::MaritimeAreaCell::ReloadData(int area, bool isChosen) {
  mArea = area;
  const auto row = FindMetaData<StdNPExploreType>(area);
  const auto voyages = VoyagesOf(area);
  // One voyage with a work is enough to make the area busy, and a finished work counts until it is
  // gone from the list.
  const bool isBusy = AnyOf(voyages, [](auto& voyage) { return bool(WorkOf(*voyage)); });
  mName->text = row ? ToText(row->typeName) : "";
  mInfo->text = row ? ToText(row->typeDes) : "";
  mState->text = Format(isBusy ? "[fcac20]{0}[-]" : "[60ff22]{0}[-]",
                        Localise(isBusy ? "ID_NavalPortOC_Exploring" : "ID_NavalPortOC_Free"));
  mSelect.SetActive(isChosen);
  mInProgress.SetActive(isBusy);
  mActivity.SetActive(AnyOf(voyages, [](auto& voyage) { return MaritimeHelper::GetActivityExploreIsOpen(*voyage); }));
}
void NavalPortMaritimeCenterExploreUI::MaritimeExploreCell::ReloadData(const StdNPExplore& voyage, bool isChosen) {
  const auto work = WorkOf(voyage);
  mId = voyage.exploreid;
  mBackground->path = PathManager::GetOceanCenterExplorerIcon(ToText(voyage.icon));
  mTitle->text = ToText(voyage.exploreName);
  mInfo->text = ToText(voyage.productName);
  mSelect.SetActive(isChosen);
  // Belonging to an event is enough here, whereas the area's sign depends on
  // GetActivityExploreIsOpen().
  mActivity.SetActive(MaritimeHelper::IsOfAnEvent(voyage));
  mFinished.SetActive(work && work->status == WorkStatus_finish);
}

// Looked up afresh each time from the shared id, so it follows the choice by itself. It is empty
// when nothing is chosen, and callers must test it before use.
Row<StdNPExplore> NavalPortMaritimeCenterExploreUI::Voyage() const {
  return FindMetaData<StdNPExplore>(Centre().mOceanCentreExploreId);
}
// Null both without a voyage and without a work; who needs to tell these apart must ask Voyage()
// first.
Ref<PortWorks::Work> NavalPortMaritimeCenterExploreUI::Work() const {
  const auto voyage = Voyage();
  return voyage ? WorkOf(*voyage) : nullptr;
}

// Empty for an ordinary voyage and for an event without an end. If the event can't be found among
// the activities, the text says so; otherwise it gives the first and last date.
static std::string EventTime(const StdNPExplore& voyage) {
  if (!MaritimeHelper::IsOfAnEvent(voyage)) return "";
  const auto event =
      Datas<Activities>().GetActivityByActivityTypeAndId(PROTO_ACTIVITY::ID_OC_Explore, voyage.activityid);
  if (!event) return Localise("ID_NavalPortOC_ActivityUnavailable");
  if (SpanText(event->StartTime, event->StopTime).empty()) return "";   // it never ends
  const auto date = [](std::int64_t time) { return ToText(LocalTime(time), Localise("ID_Carnival_TimeString")); };
  return Localise("ID_NavalPortOC_ActivityTime", date(event->StartTime), date(event->StopTime));
}
void NavalPortMaritimeCenterExploreUI::ShowVoyage() {
  const auto voyage = Voyage();
  const auto work = Work();
  mDetail.SetActive(bool(voyage));
  // With the details hidden, what they contain can stay as it was.
  if (!voyage) return;
  const auto left = Centre().GetOceanCentreAreaLastCountData(std::uint32_t(voyage->exploreType));
  const float degree = MaritimeHelper::FullDegree(*voyage, MaritimeHelper::TeamOf(*voyage));
  // Any status but running counts as finished, the same split that OnClickExploreButton() makes.
  // The button's caption and its action must stay in step: no work starts a voyage, a running one
  // is sped up, any other is collected.
  const bool isFinished = work && work->status != WorkStatus_running;
  mActivityTime->text = EventTime(*voyage);
  mRemainTime->text = left ? Localise("ID_NavalPortOC_RemainTime", left->count) : "";
  mRate->text = MaritimeHelper::DegreeText(degree);
  mRecommandButton.SetActive(!work);
  mExploreButton.SetText(Localise(isFinished ? "ID_NavalPortOC_Collect"
                                  : work     ? "ID_NavalPortOC_SpeedUp"
                                             : "ID_MaritimeCenterExplore"));
  ShowTeam(*voyage);
  // The fraction is cut off, not rounded: a degree of 79.9 looks up the finds for 79.
  ShowRewards(*voyage, int(degree));
  // Fills in the time at once, so that a newly chosen voyage doesn't show the time of the last one
  // until the next update.
  OnUpdate();
}
void NavalPortMaritimeCenterExploreUI::OnUpdate() {
  Screen::OnUpdate();
  // The lent ships get their updates through this screen, so their countdowns rest while they are
  // hidden.
  if (mLent->IsVisible()) mLent->OnUpdate();
  const auto voyage = Voyage();
  const auto work = Work();
  if (!voyage) return;
  // The whole length, after the reductions, is shown only before the start; a running work is
  // counted down by its own clock.
  const std::int64_t whole = ReducedTime(voyage->exploreTime, SailsFaster, HAI_SHI_ZHONG_XIN);
  mTime->text = !work ? Localise("ID_NavalPortOC_ExploreTotalTime", GameUtil::FormatTimerString(whole))
                : work->status == WorkStatus_running
                    ? Localise("ID_NavalPortOC_ExploreTime", GameUtil::FormatTimerString(WorkClock(*work).Left()))
                    : Localise("ID_NavalPortOC_ExploreFinish");
}

// Once a work exists, the ships come from the work and no longer from the team being prepared,
// which was emptied when the voyage was sent off. Before that they come from the shared selection.
void NavalPortMaritimeCenterExploreUI::ShowTeam(const StdNPExplore& voyage) {
  const auto work = WorkOf(voyage);
  const auto shipAt = [&](int slot) -> Ref<AWarship> {
    if (slot == kOwnShips) {
      const auto& lent = Centre().mOceanCentreSupportShip;
      // Relies on TeamOf() putting the friend's ship last when the work has one.
      if (work) return work->ocsupportshipstdid ? MaritimeHelper::TeamOf(voyage).back() : nullptr;
      return lent ? MaritimeHelper::FriendsShip(lent->shipid, lent->shipquality) : nullptr;
    }
    // The work's list counts from 0 and the selection from 1: slot 2 is ocshipstdid[2] in a work,
    // but key 3 in the dictionary. A work with fewer ships leaves the slot empty.
    const std::uint32_t id = work ? (slot < int(work->ocshipstdid.size()) ? work->ocshipstdid[slot] : 0)
                                  : ValueAt(Centre().mOceanCentreSelectShipDic, std::uint32_t(slot + 1));
    return id ? GetAwarShip(int(id)) : nullptr;
  };
  // The bool adds 0 or 1, so there are three cells, or four when a friend's ship may come along.
  mShips.Fill(std::size_t(kOwnShips + MayBorrow()),
              [&](MaritimeAssistShipCell& cell, int i) { cell.ReloadData(shipAt(i), i == kOwnShips); });
}
void NavalPortMaritimeCenterExploreUI::MaritimeAssistShipCell::ReloadData(const Ref<AWarship>& ship, bool isFriends) {
  mFace->SetRootActive(bool(ship));
  mEmpty.SetActive(!ship);
  mEmptyLabel->text = Localise(isFriends ? "ID_NavalPortOC_SupportAdd" : "ID_NavalPortOC_ShipAdd");
  if (ship) mFace->Show(*ship);
}

void NavalPortMaritimeCenterExploreUI::ShowRewards(const StdNPExplore& voyage, int degree) {
  const auto finds = MaritimeHelper::FindsAt(voyage.AwardGroupID1, degree);
  // The usual finds and the better ones share one grid, the usual first. What accidents bring is
  // taken from the second group and doesn't depend on the degree.
  List<MaritimeAwardItem> items = finds.usual;
  items.insert(items.end(), finds.better.begin(), finds.better.end());
  const auto show = [](GUIGrid<Reward>& grid, const List<MaritimeAwardItem>& all) {
    grid.Fill(all.size(), [&](Reward& cell, int i) { cell.UpdataInfo(int(all[i].mItemId), int(all[i].mItemNum)); });
  };
  show(mRewards, items);
  show(mAccidents, MaritimeHelper::GetMaritimeAccidentAward(voyage.AwardGroupID2));
}

// Choosing

void NavalPortMaritimeCenterExploreUI::ClearTeam() {
  Centre().mOceanCentreSelectShipDic.Clear();
  Centre().mOceanCentreSupportShip = nullptr;
}
void NavalPortMaritimeCenterExploreUI::OnClickAreaCell(int area) {
  // The voyage isn't set here: if the one chosen belongs to another area, ReloadDatas() moves on
  // to the first of this one.
  mArea = area;
  mExploration.SetActive(true);
  mLent->HideUI();
  ClearTeam();
  ReloadDatas();
}
void NavalPortMaritimeCenterExploreUI::OnClickExploreCell(int voyage) {
  Centre().mOceanCentreExploreId = voyage;
  // A team is put together for one voyage, since the degree of a ship depends on it, so another
  // voyage starts with empty slots.
  ClearTeam();
  ReloadDatas();
}
void NavalPortMaritimeCenterExploreUI::OnClickAssistButton() {
  // Read before anything is switched: it tells that the lent ships are in view now, and so that
  // the voyages are to be shown next.
  const bool showsVoyages = mLent->IsVisible();
  mExploration.SetActive(showsVoyages);
  showsVoyages ? mLent->HideUI() : mLent->ShowUI();
  if (!showsVoyages) ClearTeam();   // he may lend one of them
  ReloadDatas();
}

static void SortByDegree(List<Ref<AWarship>>& ships, const StdNPExplore& voyage) {   // the best first
  // Each ship is rated as a team of one. Ships with equal degrees keep the order they came in.
  std::ranges::stable_sort(ships, std::greater(), [&](const Ref<AWarship>& ship) {
    return MaritimeHelper::CalcExploreDegree(voyage, {ship});
  });
}
static std::string DegreeOf(const StdNPExplore& voyage, const Ref<AWarship>& ship) {   // what she adds by herself
  // With a grossValue of 100, a degree of 130 is shown as 100 and one of -5 as 0; the sorting uses
  // the unclamped numbers.
  return MaritimeHelper::DegreeText(
      std::clamp(MaritimeHelper::CalcExploreDegree(voyage, {ship}), 0.f, float(voyage.grossValue)));
}
void NavalPortMaritimeCenterExploreUI::ChooseShip(int slot) {
  const auto voyage = Voyage();
  if (!voyage) return;
  // A voyage with a work, even a finished one, keeps its ships, so the refusal comes before either
  // kind of choice.
  if (Work()) return ShowToast(Localise("ID_eError_NavalPortOC_Exploring"), Refusal);
  if (slot == kOwnShips) return ChooseFriendsShip();
  const std::uint32_t place = std::uint32_t(slot + 1);
  auto& team = Centre().mOceanCentreSelectShipDic;
  List<Ref<AWarship>> ships = MaritimeHelper::FreeShips();
  // Ships standing at other places are taken out, so nobody sails twice. The one at this very
  // place stays, to be shown as chosen.
  std::erase_if(ships, [&](auto& ship) {
    for (const auto& [at, id] : team)
      if (at != place && id == ship->StdWarshipID()) return true;
    return false;
  });
  SortByDegree(ships, *voyage);
  // Brings the present ship to the front and leaves the others sorted by degree, which is why it
  // must follow the sorting.
  std::ranges::stable_partition(ships, [&](auto& ship) { return ship->StdWarshipID() == ValueAt(team, place); });
  ShipChoice choice{.title = "ID_NavalPortOC_SelectOwnShip",
                    .mark = "ID_Activity_Recommend",
                    .chosen = int(ValueAt(team, place)),
                    .onChosen = [this, place](int i, int ship) {
                      (void)i;
                      Centre().mOceanCentreSelectShipDic[place] = std::uint32_t(ship);
                      ReloadDatas();
                    }};
  // Counts the slots without a ship. With one of three filled, the first two ships of the list get
  // the mark, if they add anything; with a full team none does. It goes down for each ship, marked
  // or not.
  int free = kOwnShips - int(team.Count());
  for (const auto& ship : ships) {
    const bool isRecommended = free-- > 0 && MaritimeHelper::CalcExploreDegree(*voyage, {ship}) > 0;
    choice.ships.push_back({.ship = ship, .note = DegreeOf(*voyage, ship), .isReady = isRecommended});
  }
  Open<ShipChoiceUILogic>(choice);
}
void NavalPortMaritimeCenterExploreUI::ChooseFriendsShip() {
  // The list of friends' ships has to come from the server first. The flag remembers that the
  // player asked, and OnFriendsShips() goes on from there.
  mIsAskingFriends = true;
  SendToServerOceanCentreGetSupportList(std::uint32_t(Centre().mOceanCentreExploreId));
}
void NavalPortMaritimeCenterExploreUI::OnFriendsShips() {
  const auto voyage = Voyage();
  // The flag is taken down whatever follows, so one question opens one window at most, and a list
  // that arrives unasked opens none.
  if (!std::exchange(mIsAskingFriends, false) || !voyage) return;
  ShipChoice choice{.title = "ID_NavalPortOC_SelectSupportShip",
                    .onChosen = [this, offered = Centre().mOceanCentreFriendSupportList](int i, int) {
                      Centre().mOceanCentreSupportShip = offered[i];
                      ReloadDatas();
                    }};
  for (const Ref<TSUPPORTLIST>& offer : Centre().mOceanCentreFriendSupportList) {
    const Ref<AWarship> ship = MaritimeHelper::FriendsShip(offer->shipid, offer->shipquality);
    // An offer whose ship can't be made is added all the same, because places in the choice must
    // match those in the copied offers. The choice window leaves such an entry out.
    choice.ships.push_back({ship, ship ? Format("{0}  {1}", offer->rolename, DegreeOf(*voyage, ship)) : ""});
  }
  Open<ShipChoiceUILogic>(choice);
}

void NavalPortMaritimeCenterExploreUI::OnClickRecommandButton() {
  const auto voyage = Voyage();
  if (!voyage) return;
  List<Ref<AWarship>> ships = MaritimeHelper::FreeShips();
  SortByDegree(ships, *voyage);
  auto& team = Centre().mOceanCentreSelectShipDic;
  // Replaces all the player's own ships at once, also those he picked himself; a friend's ship
  // stays. With two free ships only places 1 and 2 are filled, and the start is refused until the
  // third is there.
  team.Clear();
  for (int i = 0; i < std::min<int>(kOwnShips, int(ships.size())); ++i)
    team[std::uint32_t(i + 1)] = ships[i]->StdWarshipID();
  ReloadDatas();
}
void NavalPortMaritimeCenterExploreUI::OnClickExploreButton() {
  const auto voyage = Voyage();
  if (!voyage) return;
  const std::uint32_t id = std::uint32_t(voyage->exploreid);
  if (const auto work = Work()) {
    // The same button serves three states: a running work is offered for speeding up, any other
    // work is collected, and without one the team sets out.
    if (work->status == WorkStatus_running) return void(Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid)));
    return SendToServerOceanCentreCollect(ToText(work->workid), id);
  }
  List<std::uint32_t> ships;
  for (const auto& [slot, ship] : Centre().mOceanCentreSelectShipDic) ships.push_back(ship);
  // All three own ships are needed; the friend's is optional and may be null.
  if (int(ships.size()) < kOwnShips) return ShowToast(Localise("ID_eError_NavalPortOC_ShipAllSet"), Refusal);
  // Taken before ClearTeam(), which sets the shared one to null. The own ships are already copied
  // to the local list, so the message still carries the whole team.
  const auto lent = Centre().mOceanCentreSupportShip;
  ClearTeam();
  SendToServerOceanCentrePruduce(id, ships, lent);
}
void NavalPortMaritimeCenterExploreUI::OnClickHelpButton() {
  ShowHelp("ID_NavalPortOC_RuleText", "ID_NavalPortOC_RuleTitle");
}
