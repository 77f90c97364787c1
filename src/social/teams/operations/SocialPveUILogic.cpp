// Whoever is in a team comes to its battle first.
#include "social/teams/operations/SocialPveUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/lookups/operation_scenes.h"
#include "core/lookups/ship_grades.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/carnival/week_pve.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "social/teams/operations/SocialPveRewardIntroduceFrame.h"
#include "social/teams/operations/SocialPveTeamSelectShipFrame.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEType.h"
#include "tables/StdGlobalTypeAll.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"
using PROTO_GLOBAL_PVE::PVE_STATUS_PASS;

// Lets the player browse battles against the computer by type, family and level, and create, seek
// or join a team for one. Two values steer the screen, mCurSelectPveTagType and mCurSelectItemId:
// clicks change them, ask the server for the number of seekers and redraw through ReloadDatas.
// ShowChosen then derives mStdGlobalPVE and mLevels, which the parts below it read. What the
// server tells is read from Datas at each drawing, so missing entries show as 0 or empty.
static const TemplateOf<SocialPveUILogic> kTemplate{"SocialPveFrame"};

// A team of another kind counts as none here, so its mode is never taken for the id of a battle.
static Ref<PROTO_SOCIAL_TEAM::stTeam> OwnTeam() {   // against the computer; none: he has no such team
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  return info && info->Team->Team_Type == PROTO_SOCIAL_TEAM::ETeamType_PVE ? info->Team : nullptr;
}

// OnOpen depends on this order too: the first type with battles becomes the first choice.
static List<Row<StdGlobalPVEType>> Types() {   // in the order of their tabs
  return SortedBy(&StdGlobalPVEType::Id, EveryRow<StdGlobalPVEType>());
}

void SocialPveUILogic::LoadResource() {
  Screen::LoadResource();
  mDifficulty->onChosen = [this](int i) {
    if (!OperationOf(std::uint32_t(mLevels[i].battle))) return;
    // This goes through Choose, which clears mIsLevelChosen when the id changes. The flag is
    // therefore set afterwards, and ShowChosen runs once more to put the level's name in place of
    // the prompt.
    UpdatePveItemSelect(std::uint32_t(mLevels[i].battle));
    mIsLevelChosen = true;
    ShowChosen();
  };
}
void SocialPveUILogic::OnOpen(const Any& param) {
  const int* type = param.TryGet<int>();
  const auto team = OwnTeam();
  // The team's battle replaces any earlier choice, and its level counts as chosen because the team
  // has settled it.
  if (const auto battle = team ? OperationOf(team->Team_Mode) : Row<StdGlobalPVE>()) {
    mCurSelectPveTagType = battle->PVEType;
    mCurSelectItemId = team->Team_Mode;
    mIsLevelChosen = true;
  } else {
    // Tries the types in turn until one yields a battle: if type 1 has none and type 2 begins with
    // battle 201, it stops at 201. A battle chosen earlier is kept.
    for (const auto& first : Types())
      if (!mCurSelectItemId) ChooseType(first->Id);
  }
  // A type asked for by the opener wins over the choice so far, even over the team's battle. If
  // its tab is already the chosen one, the battle stays as it is.
  if (type && *type > 0 && mCurSelectPveTagType != *type) ChooseType(*type);
}
void SocialPveUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendServerWEEK_PVE_INFO();
  AskForSeekers();
}
// Sends nothing while no battle is chosen. Called on showing, on each change of choice and then
// regularly from OnUpdate.
void SocialPveUILogic::AskForSeekers() {   // charts are opened, not searched for
  if (mCurSelectItemId && mCurSelectPveTagType != kSealedCharts) SendToServerSocialTeamPVESearchNum(mCurSelectItemId);
}
void SocialPveUILogic::OnClose() {
  // Everything is popped before the depot opens; the other way round the depot would go too.
  GameManager::UIManager().PopAllUIS();
  OpenByName("DepotMainUILogic");
}

// The list

void SocialPveUILogic::ReloadDatas() {
  mHotTimeDesc2->text = HotHoursToday();
  ShowTags();
  ShowBattles();
  ShowChosen();
}
void SocialPveUILogic::ShowTags() {
  const auto types = Types();
  mTags.Fill(types.size(), [&](SocialPveTagItem& tag, int i) {
    tag.mType = types[i]->Id;
    tag.mLabel->text = types[i]->Name;
    tag.mSelect.SetActive(types[i]->Id == mCurSelectPveTagType);
  });
}
// One row stands for a whole family. It shows the chosen level if that is in the family, otherwise
// the first: with levels 11, 12, 13 and 12 chosen, the row is battle 12 and marked, while a family
// of 21 and 22 shows 21.
void SocialPveUILogic::ShowBattles() {
  const auto families = FamiliesOf(mCurSelectPveTagType);
  mItems.Fill(families.size(), [&](SocialPveItem& item, int i) {
    const auto levels = LevelsOf(*families[i]);
    const bool isChosen = levels.Contains(int(mCurSelectItemId));
    item.UpdateInfo(*OperationOf(isChosen ? mCurSelectItemId : std::uint32_t(levels[0])), isChosen);
  });
}
void SocialPveUILogic::SocialPveItem::UpdateInfo(const StdGlobalPVE& battle, bool isChosen) {
  mSocialPveId = std::uint32_t(battle.Id);
  mPveIcon->path = PathManager::GetPvePicPath(battle.Picture);
  mPveName->text = battle.Name;
  mCostNum->text = std::to_string(battle.CostStamina);
  mQualityBg->spriteName = PlayerShipHelper::GetPveDifficultyName(battle.quality);
  mSelect.SetActive(isChosen);
  // An empty reason means that the battle is open; the lock and the download mark both go by it.
  const std::string lock = WhyLocked(battle);
  mUnLock.SetActive(!lock.empty());
  mLockLabel->text = lock;
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(mSocialPveId);
  const bool isPassed = known && (*known)->status == PVE_STATUS_PASS;
  // Only two types can show as finished, and the leader of the week needs this week's pass besides
  // the general status.
  mFinish.SetActive(isPassed && (battle.PVEType == kWaves ||
                                 (battle.PVEType == kLeaderOfTheWeek && Datas<WeekPve>().WeekPveIsPass(mSocialPveId))));
  // Reads mFinish, so that must be set first. Locked or finished battles don't ask for a download.
  mNeedDownload.SetActive(lock.empty() && !mFinish.IsActive() && LacksSceneOf(mSocialPveId));
  int type = 0;   // the only one that may come
  // The advice is a list of type#number pairs parted by commas. "4#2" names one type and gives 4;
  // "1#2,3#1" has a comma and gives no icon. Text without # is parsed whole, and if that isn't a
  // number no icon is shown.
  const bool isLimited = battle.PVEType == kTrials && battle.RecommendedNumber.find(',') == std::string::npos &&
                         TryParse(battle.RecommendedNumber.substr(0, battle.RecommendedNumber.find('#')), type);
  mLimitShipType.SetActive(isLimited);
  if (isLimited) mLimitShipType->spriteName = PlayerShipHelper::GetShipType(type);
}
void SocialPveUILogic::ChooseType(int type) {   // one without battles leaves the chosen battle as it is
  mCurSelectPveTagType = type;
  if (const auto families = FamiliesOf(type); !families.empty()) Choose(std::uint32_t(LevelsOf(*families[0])[0]));
}
// Choosing the same battle again keeps the player's choice of level; only another id takes it
// back.
void SocialPveUILogic::Choose(std::uint32_t id) {
  if (std::exchange(mCurSelectItemId, id) != id) mIsLevelChosen = false;
}
// A click on the present tab does nothing. Otherwise the choice comes first, since both the
// question to the server and the drawing go by it.
void SocialPveUILogic::UpdatePveTag(int type) {
  if (mCurSelectPveTagType == type) return;
  ChooseType(type);
  AskForSeekers();
  ReloadDatas();
}
void SocialPveUILogic::UpdatePveItemSelect(std::uint32_t id) {
  Choose(id);
  AskForSeekers();
  ReloadDatas();
}

// The chosen battle

static std::string HelpText(const StdGlobalPVE& battle) {   // how often it pays to help others
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(std::uint32_t(battle.Id));
  const auto* charts = Datas<SocialTeam>().SocialPveChallent.TryGet(kSealedCharts);
  if (battle.PVEType == kSealedCharts)
    return Localise("ID_TriggerGlobalPVE_Count", charts && *charts ? (*charts)->help_count : 0);
  return battle.HelpTimes > 0 ? Localise("ID_SocialPVEHelpAwardTimes", known ? (*known)->HelpAwardTimes : 0) : "";
}
void SocialPveUILogic::ShowChosen() {
  mStdGlobalPVE = OperationOf(mCurSelectItemId);
  // An unknown battle leaves the lower part as it was. ShowChart reads the row without a check, so
  // it may only be called past this point.
  if (!mStdGlobalPVE) return;
  const StdGlobalPVE& battle = *mStdGlobalPVE;
  mPveName->text = battle.Name;
  mPveDesc->text = battle.Describe;
  mLevels = LevelsToChoose(battle);
  mDifficulty->SetRootActive(!mLevels.empty());
  // Without levels there is nothing to pick, and OnClickSearchTeam would otherwise ask for a level
  // that can't be given.
  if (mLevels.empty()) mIsLevelChosen = true;
  // Until the player has picked a level the place is -1 and the drop-down shows a prompt, although
  // mCurSelectItemId already names a battle.
  const int level = mIsLevelChosen ? PlaceAmong(mLevels, battle.Id) : -1;
  mDifficulty->Show(level < 0 ? Localise("ID_SocialPve_DifficultDesc") : mLevels[level].name, NamesOf(mLevels), level);

  constexpr std::size_t kMost = 4;   // of the next reward
  const auto items = PreviewOf(battle);
  mRewards.Fill(std::min(items.size(), kMost),
                [&](NewSimpleItemBase& cell, int i) { cell.UpdateData(items[i].id, std::to_string(items[i].count)); });
  mHelpAwardCount->text = HelpText(battle);
  mCalmpDescBtn.SetActive(battle.PVEType == kTrials || battle.PVEType == kLeaderOfTheWeek ||
                          battle.PVEType == kMasters);
  ShowChart();
  ShowSeekers();
  InitPveTeamInviteChat();
  UpdateTeamButton();
}
// Sealed charts show the chart and how many the player owns; other battles show seekers and teams.
// Each part is switched both ways, because the same widgets serve the next choice.
void SocialPveUILogic::ShowChart() {   // in place of those who look for a team
  const bool isSealed = mStdGlobalPVE->PVEType == kSealedCharts;
  const auto chart = std::uint32_t(mStdGlobalPVE->OpenItemId);
  mChart->SetRootActive(isSealed);
  if (isSealed) mChart->UpdateData(chart, std::to_string(Datas<Storage>().GetStuffCountByStdID(chart)));
  mSeekers->SetRootActive(!isSealed);
  mCurPlayerNum.SetActive(!isSealed);
  mCurTeamNumLabel.SetActive(!isSealed);
  mCurTeamNum.SetActive(!isSealed);
}
void SocialPveUILogic::ShowSeekers() {
  const auto* known = Datas<SocialTeam>().SocialTeamPveSearchNum.TryGet(mCurSelectItemId);
  std::string ships;   // as the rules write advice
  std::uint32_t seekers = 0;
  // All six types are written, also those without seekers. With 3 seekers for type 2 and 1 for
  // type 5, the text is "1#0,2#3,3#0,4#0,5#1,6#0" and the total 4.
  for (int type = 1; type <= 6; ++type) {
    const auto one =
        known ? FindBy((*known)->ShipTypeNum, &PROTO_SOCIAL_TEAM_PVE::TSEARCHNUM::shiptype, std::uint32_t(type))
              : nullptr;
    ships += Format("{0}{1}#{2}", type > 1 ? "," : "", type, one ? one->num : 0);
    seekers += one ? one->num : 0;
  }
  mCurPlayerNum->text = Format("{0}  [EEAA4E]{1}[-]", Localise("ID_SocialPVECurPlayerLabel"), seekers);
  mSeekers->ShowAdvice(ships);
  mCurTeamNum->text = std::to_string(known ? (*known)->TeamNum : 0);
}

void SocialPveUILogic::InitPveTeamInviteChat() {
  constexpr std::size_t kMost = 30;
  // Only calls for exactly this battle are listed; those for another level of the same family
  // appear when that level is chosen.
  const auto calls = Datas<SocialTeam>().GetSocialPveInviteInfoList(mCurSelectItemId);
  mInvitations.Fill(std::min(calls.size(), kMost), [&](SocialPveTeamInviteChat& row, int i) {
    // The row keeps its call, as OnClickLink takes the team and the battle from it.
    row.mData = calls[i];
    const auto& team = *calls[i]->Chat_TeamInfo;
    row.mTeamInfo->text =
        Format("{0}[EEAA4E]【{1}】[-][c8dcf0]{2}[-]  {3}/{4}", ToText(team.Team_Name), ToText(calls[i]->Role->SvrName),
               ToText(calls[i]->Role->RoleName), team.Member_Count, team.Member_CountMax);
  });
}
void SocialPveUILogic::SocialPveTeamInviteChat::OnClickLink() {
  // The battle comes from the call and not from the present choice, so the scene is checked for
  // that one before the request to enter goes out.
  if (!HasSceneFor(mData->Chat_TeamInfo->PVEID)) return;
  SendToServerSocialTeamEnter(mData->Chat_TeamInfo->TeamID, mData->Chat_TeamInfo->PVEID);
}

// Its team

bool SocialPveUILogic::IsSearching() const {
  // Only a search for the battle on show counts. Someone who seeks a team for battle 12 and looks
  // at 13 isn't searching here.
  const auto& own = Datas<SocialTeam>().SocialMemberMatchInfo;
  return own && own->IsSearch && own->PVEId == mCurSelectItemId;
}
void SocialPveUILogic::UpdateTeamButton() {
  // Stands before the null check because Attempts clears itself when given no battle.
  mAttempts->Show(mStdGlobalPVE);
  if (!mStdGlobalPVE) return;
  const bool isLocked = !CanGatherFor(*mStdGlobalPVE), isSearching = IsSearching();
  const auto team = OwnTeam();
  // Locked shows only the lock label. In a team the way back appears only at the team's own
  // battle, and elsewhere none of these buttons do. Without a team it is either cancelling the
  // search or creating and seeking.
  const bool isFree = !isLocked && !team && !isSearching;
  const bool canSearch = mStdGlobalPVE->PVEType != kLeaderOfTheWeek && mStdGlobalPVE->PVEType != kSealedCharts;
  mLockLabel.SetActive(isLocked);
  mReturnTeam.SetActive(!isLocked && team && team->Team_Mode == mCurSelectItemId);
  mCancelSearch.SetActive(!isLocked && !team && isSearching);
  mCreateTeam.SetActive(isFree);
  mSearchTeam.SetActive(isFree && canSearch);
}
void SocialPveUILogic::OnUpdate() {
  constexpr float kPause = 5;   // seconds
  // Counted from the stored start of the search, so the time goes on correctly if the screen was
  // closed meanwhile.
  const int waited = int(GameTime() - Datas<SocialTeam>().SearchBegan);
  mSearchState->text =
      IsSearching() ? Localise("ID_SocialPVEFindTeamWaitingTime", GameUtil::FormatTimerStringMinuteSecond(waited)) : "";
  // The time left shrinks by each update's delta: with 0.01 left and a delta of 0.02 it falls to
  // -0.01, the numbers are asked for and the pause starts again at 5.
  if ((mUpdateServerListTime -= gClock.delta) > 0) return;
  mUpdateServerListTime = kPause;
  AskForSeekers();
}

void SocialPveUILogic::OnClickCreateTeam() {
  if (!HasSceneFor(mCurSelectItemId)) return;
  // Asks for a team of whatever kind, not just OwnTeam, so a player in another sort of team
  // creates none.
  if (!Datas<SocialTeam>().SocialTeamInfo) SendToServerSocialTeamPVECreate(mCurSelectItemId);
}
// Seeking needs a level picked on purpose, which creating doesn't ask for. Nothing is sent from
// here: the ship window starts the search when its choice is confirmed.
void SocialPveUILogic::OnClickSearchTeam() {
  if (!HasSceneFor(mCurSelectItemId)) return;
  if (!mIsLevelChosen) return ShowMessageError("ID_GlobalPve_SelectDifficulty");
  if (!Datas<SocialTeam>().SocialTeamInfo) Open<SocialPveTeamSelectShipFrame>(int(mCurSelectItemId));
}
void SocialPveUILogic::OnClickReturnTeam() {
  Close();
  OpenByName("SocialPveTeamUILogic");
}
// The cast matters: the window looks for an int in its parameter, and the id is unsigned here.
void SocialPveUILogic::OnClickAward() { Open<SocialPveRewardIntroduceFrame>(int(mCurSelectItemId)); }
void SocialPveUILogic::OnHelp() { ShowHelp("ID_SocialPveUIHelp"); }
// Reached from a button that ShowChosen shows for trials, leaders of the week and masters. The
// text is two parts, instanceDes and BossDes, each under its own heading.
void SocialPveUILogic::ClickClampDetials() {
  ShowHelp(Localise("ID_GlobalPve_Clamp1Desc") + "\n" + ToText(mStdGlobalPVE->instanceDes) + "\n\n" +
               Localise("ID_GlobalPve_Clamp2Desc") + "\n" + ToText(mStdGlobalPVE->BossDes),
           Localise("ID_GlobalPve_ClampTitleDesc"));
}
