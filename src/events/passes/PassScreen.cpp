// Draws the head, opens pages, shows what has come.
#include "events/passes/PassScreen.h"

#include "core/doors/ships.h"
#include "core/text/dates.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/esports/season.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/passes/shows.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/WARSHIP.h"
#include "tables/StdESportsSeason.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/event_ends.h"
#include "ui/common/help.h"
using namespace PROTO_CARNIVAL_PARTY;

void PassScreen::OnOpen(const Any& param) {
  const auto* wish = param.TryGet<OpenCombatParam>();
  // A group of 0 counts as none given, so the last one shown stays.
  if (const int* group = wish ? &wish->groupId : param.TryGet<int>(); group && *group) mGroup = *group;
  // Falls back to the first pass only while no group has been set.
  if (const auto passes = Passes(); !mGroup && !passes.empty()) mGroup = passes[0];
  // Each opening begins at the template's own first page, whatever page was left open.
  mPage = mFirst;
}
void PassScreen::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  AskForSeason();
  AskForPasses();
}
// The answers come later and redraw the frame through mChanges. The mall is asked only if at least
// one of the passes is sold there.
void PassScreen::AskForPasses() {
  for (const auto type : {eInvitation, eTask, eLevelPackage}) SendServerCarnivalListInfo(type);
  if (AnyOf(Passes(), IsPassInMall)) WebShopRequest::RequestGoodsOf(WebShopGift_CarnivalTask);
}
void PassScreen::AskForSeason() {
  // The season record is fetched only for the season's pass, and only while there is none yet.
  // ShowName leaves name and dates blank until it comes.
  if (mGroup == SeasonPass() && !Datas<EsportsSeason>().EsportSeasonInfo) SendEsportSeasonInfo();
}
void PassScreen::HideUI() {
  mWheelPage->HideUI();
  Screen::HideUI();
}

void PassScreen::OnUpdate() {
  if (const auto row = GetStdInvitationGroup(mGroup)) LeaveWithEvent(*this, row->ActivityID);
}
void PassScreen::ReloadDatas() {
  const auto passes = Passes();
  // The chosen tab is derived from mGroup, so it stays right when the list of passes changes its
  // order.
  for (int i = 0; i < int(passes.size()); ++i)
    if (passes[i] == mGroup) mPasses.SetCurTagIndex(i);
  mPasses.SetActive(passes.size() > 1);
  // A single pass needs no tabs: the bar is hidden and filled with none.
  mPasses.Fill(passes.size() > 1 ? passes.size() : 0, [&](PeaksTaskTagItem& tag, int i) {
    tag.Show(NameOfPass(passes[i]), IsInvationGroupRedpoint(std::uint32_t(passes[i])));
  });
  mMoney->SetAllCurrency(Money());
  mAchievementNews.SetActive(Datas<::Tasks>().SetRedPointShow(ETaskType_Achievement));
  ShowHead();
  ShowPage();
}
List<int> PassScreen::Money() const { return {WARSHIP::ECurrencyType_SuperDiamond, WARSHIP::ECurrencyType_Diamond}; }
int PassScreen::RankingType() const {
  const auto row = GetStdInvitationGroup(mGroup);
  return row ? row->RankType : 0;
}
void PassScreen::OnPass(int tab) {
  // The tab is a place in Passes(), the same list the tabs were filled from. The group is set
  // first because AskForSeason compares it.
  mGroup = Passes()[tab];
  AskForSeason();
  ReloadDatas();
}

// The season's pass takes its name and dates from the season record instead of the group. A time
// that can't be read gives an empty day.
void PassScreen::ShowName() {
  const auto dayOf = [](const std::string& time) {
    const auto day = ReadTime(time);
    return day ? ToText(*day, "yyyy/MM/dd") : "";
  };
  mName->text = NameOfPass(mGroup);
  mDates->text = Dates();
  if (mGroup != SeasonPass()) return;
  const auto& record = Datas<EsportsSeason>().EsportSeasonInfo;
  const auto season =
      record ? FindMetaData<StdESportsSeason>(int(record->StdESportsSeasonID)) : Row<StdESportsSeason>();
  mName->text = season ? Localise(season->seasonName) : "";
  mDates->text = season ? dayOf(season->startTime) + "—" + dayOf(season->EndTime) : "";
}
void PassScreen::ShowHead() {
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
  const auto row = GetStdInvitationGroup(mGroup);
  // At least 1, because the progress divides by it. Exp 30 of 100 points gives 0.3; a row with 0
  // points, or no row, gives a step of 1.
  const int step = row ? std::max(row->ExpPoints, 1) : 1, experience = pass ? int(pass->Exp) : 0;
  ShowName();
  mTimeLeft->text = TimeLeftOfPass(mGroup);
  mLevel->text = Localise("ID_UtilityLV_1", pass ? pass->Level : 0);
  mExperience->text = Localise("ID_PeaksCombat_Exp", experience, step);
  mProgress->Set(float(experience) / float(step));
  mAddLevels.SetActive(SellsLevels());
  mRanking.SetActive(RankingType() > 0);
  mArt->path = Format("Gui/Textures/pass_{0}", mGroup);
  ShowBest();
}
// Which ship is free, and which one he would pay for.
static std::string ShipsOfTracks(int group) {
  std::string text;
  for (const auto& track : GetCarnivalInvitationsByLimitPreview(std::uint32_t(group))) {
    // Filled in by the call below with the level that brings the ship, and printed with it.
    int level = 0;
    const auto ship = FindMetaData<StdWarship>(GetInvationAwardsNearlyShipShow(group, track->ID, 0, level));
    // Tracks without a ship get no line. The line break goes before each further entry, so the
    // text doesn't end with one.
    if (!ship) continue;
    if (!text.empty()) text += "\n";
    text += Localise("ID_PeaksCombat_ShipOfTrack", track->name, level, ship->name);
  }
  return text;
}
// A ship takes precedence over a picture. With neither, picture and text are hidden and mShip is
// 0, which also hides the button.
void PassScreen::ShowBest() {
  const PassShowcase best = ShowcaseOfPass(mGroup);
  const bool hasOne = best.ship || !best.picture.empty();
  mShip = best.ship;
  mShipPicture.SetActive(hasOne);
  mShipDesc.SetActive(hasOne);
  mShipButton.SetActive(mShip != 0);
  if (mShip)
    SetShipPicture(*GetMetaData<StdWarship>(mShip), *mShipPicture);
  else
    mShipPicture->path = "Gui/Textures/NewPeaksBattle/" + best.picture;
  // With a ship the text lists the ships of all tracks, one line each; with a picture it names
  // only the level.
  mShipDesc->text = mShip ? ShipsOfTracks(mGroup) : Localise("ID_PeaksCombat_ShipRewardDesc", best.level);
}
bool PassScreen::SellsLevels() const { return !GetCarnivalLevelPackages(mGroup).empty(); }
void PassScreen::OnShip() {
  // Guards against a number with no row in the ship table.
  if (const auto ship = GetMetaData<StdWarship>(mShip))
    ShipResearchMax::ShipMax(std::uint32_t(mShip), std::uint32_t(ship->rank_max));
}

// Pages

std::string PassScreen::NameOf(Page page) const {
  // In the order of Page, whose values index this list.
  static constexpr const char* kNames[] = {"ID_PeaksCombat_Task", "ID_PeaksCombat_RewardDesc",
                                           "ID_Carnival_InvationLottery"};
  return Localise(kNames[page]);
}
void PassScreen::ShowPage() {
  const auto group = std::uint32_t(mGroup);
  const bool hasWheel = !WheelsOf(mGroup).empty();
  const bool isDue = IsIntegrationWarorderRedPoint(IntegrationWarorderRedPointId::COMBAT, mGroup);
  // Corrected before anything below reads mPage: a change of pass can leave the wheel chosen for a
  // group that has none.
  if (mPage == Wheel && !hasWheel) mPage = Levels;
  mPages[Wheel].SetActive(hasWheel);
  mLevelInfo.SetActive(mPage != Wheel);   // a wheel knows no levels
  for (const Page page : {Tasks, Levels, Wheel}) {
    mPages[page]->SetQuietly(page == mPage);
    mPageNames[page]->text = NameOf(page);
  }
  mNews[Tasks].SetActive(IsHasCarnivalTaskCanGetReward(group));
  mNews[Levels].SetActive(isDue);
  mNews[Wheel].SetActive(false);
  // Each redraw shows one page and hides the other two, so the pages never overlap.
  mPage == Tasks ? mTaskPage->ShowPass(mGroup) : mTaskPage->HideUI();
  mPage == Levels ? mLevelPage->ShowPass(mGroup) : mLevelPage->HideUI();
  mPage == Wheel ? mWheelPage->ShowPass(mGroup) : mWheelPage->HideUI();
  const auto tracks = GetCarnivalInvitationsByLimitPreview(group);
  // Level 1 stands for the whole track: if it is locked for at least one of them, there is still
  // something to unlock.
  mUnlock.SetActive(mPage != Wheel && AnyOf(tracks, [&](auto& track) {
                      return StateOfLevel(group, std::uint32_t(track->ID), 1) == LevelReward::Locked;
                    }));
  mPrice->text = PriceToUnlock(mGroup);
  mClaim.SetActive(mPage == Levels);
  // Uses the same answer as the red point on the levels' tab, so the point and the button always
  // agree.
  mClaim->isEnabled = isDue;
}
// The handler isn't told which toggle changed, so it looks for one that is on and isn't the
// current page. A toggle that merely went off finds none and changes nothing.
void PassScreen::OnPage() {
  for (int page = 0; page < 3; ++page)
    if (mPages[page]->Value() && page != mPage) {
      mPage = page;
      return ShowPage();
    }
}
void PassScreen::OnClaim() { SendServerGetCarnivalLevelReward(std::uint32_t(mGroup)); }
void PassScreen::OnRanking() { OpenByName("PeaksCombatRankUILogic", OpenCombatParam{.groupId = mGroup}); }
std::string PassScreen::Help() const {
  const auto row = GetStdInvitationGroup(mGroup);
  // Returns the group's own help text if it has one, otherwise the common one. Templates can
  // override it.
  return row && !row->FunctionDescribe.empty() ? row->FunctionDescribe : "ID_PeaksCombat_Help";
}
void PassScreen::OnHelp() { ShowHelp(Help()); }

// News

void PassScreen::OnLevelUp(const Any& group) {
  // News of a pass other than the one in view is passed over.
  if (group.Get<int>() != mGroup) return;
  // The level purchase is closed whether or not the new level is celebrated.
  mBuyLevels->HideUI();
  if (CelebratesLevels()) ShowNewPassLevels(mGroup, Datas<Carnival>().GetLastCarnivalLevel(std::uint32_t(mGroup)));
}
void PassScreen::OnOpened(const Any& track) { ShowOpenTrack(*track.Get<Ref<TInvitation>>()); }
void PassScreen::OnPrizes(const Any& prizes) { ShowPassPrizes(prizes.Get<List<CarnivalBigSignData>>()); }
