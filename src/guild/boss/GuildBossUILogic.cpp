// Its points come with a message that tells nobody: the page looks for new ones itself.
#include "guild/boss/GuildBossUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/numbers.h"
#include "core/text/server_time.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/hunted_boss.h"
#include "data/global/matches/team.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/hunts.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "guild/GuildMainUILogic.h"
#include "guild/boss/GuildBossAwardReceiveUILogic.h"
#include "guild/boss/GuildBossAwardUILogic.h"
#include "guild/boss/GuildBossFleetRankUILogic.h"
#include "guild/boss/GuildBossMemberRankUILogic.h"
#include "guild/prize_columns.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdFleetBossLayerAward.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdFleetBossSkill.h"
#include "tables/StdSkill.h"
#include "ui/common/help.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"
using namespace PROTO_FLEET_BOSS;

// Handed to kTab as its condition, so the tab depends on the FleetBoss switch.
static bool IsThere() { return GameUtil::IsFunctionActive(FunctionSwitch::FleetBoss); }
const TemplateOf<GuildBossUILogic> kTemplate{"GuildFrameSub/GuildBoss"};
const TabOf<GuildMainUILogic> kTab{T_FleetBoss, "BossTab", "ID_FleetBoss", typeid(GuildBossUILogic),
                                   nullptr,     nullptr,   IsThere};

static GuildBoss& Boss() { return Datas<GuildBoss>(); }
// An award of 1 means that the box waits; UpdateAwardInfo reads 2 as taken. Without award news, or
// with awardidpre 0, there is nothing to open and the way to a fight is free.
static bool HasBoxToOpen() {   // it comes before the next fight
  const auto box = Boss().BossAwardInfo;
  return box && box->awardidpre && box->award == 1;
}

void GuildBossUILogic::LoadResource() {
  // A second call must stop here, or the press callback below would be added again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  // A press callback rather than a click, because the tip is shown while the finger is down and
  // needs the release to go away.
  AddPressCallback(&mBossState.Object(), {this, &GuildBossUILogic::OnBossStatePress});
}
void GuildBossUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  Owner<GuildMainUILogic>().ShowSea(true);
  SendToServerBossInfo();
  AskForPoints();
}
// Undoes what ShowUI did to the owner's sea, which belongs to the guild's main screen and outlives
// this tab's turn.
void GuildBossUILogic::HideUI() {
  TabPage::HideUI();
  Owner<GuildMainUILogic>().ShowSea(false);
  mBeast.Hide();
}
// Both ShowUI and OnUpdate come through here, so showing the page restarts the pause too. Asked at
// second 100, the next question goes out on the first frame after second 160.
void GuildBossUILogic::AskForPoints() {
  constexpr double kPause = 60;   // seconds
  // Set before sending and whether or not an answer comes, so a silent server is asked once a
  // minute and not on each frame.
  mNextAsk = gClock.seconds + kPause;
  SendToServerBossUpdateHP();
}
void GuildBossUILogic::OnUpdate() {
  TabPage::OnUpdate();
  if (gClock.seconds > mNextAsk) AskForPoints();
  // ReloadDatas stores the Ref that it draws, so after one redraw the two are equal again until
  // Datas holds another message. Without that the page would be rebuilt each frame.
  if (Boss().FleetBOSSHP != mShownPoints) ReloadDatas();
  UpdateTimeInfo();
  mBeast.Update();
}
// Draws at once from what is at hand, then asks the server for the state that belongs to the new
// window.
void GuildBossUILogic::OnStateChange() {
  ReloadDatas();
  SendToServerBossInfo();
}
void GuildBossUILogic::ReloadDatas() {
  mShownPoints = Boss().FleetBOSSHP;
  UpdateBoss();
  UpdateTimeInfo();
  UpdateButton();
  UpdateBossTeamList();
  UpdateFleetMember();
  UpdateAwardInfo();
}

// The boss

void GuildBossUILogic::UpdateBoss() {
  const auto fighting = Boss().BossFightTeamInfo;
  // The message may be there with an empty team id; that too counts as nobody fighting.
  const bool isFought = fighting && !fighting->teamid.Get().empty();
  mBossState->spriteName = isFought ? "boss_tz" : "boss_xx";
  mBossStateLabel->text = Localise(isFought ? "ID_FleetBoss_Battle" : "ID_FleetBoss_Free");

  const auto boss = HuntedBoss();
  // Without a hunted boss the state above is still right, but name, bar, beast and skills stay as
  // they were.
  if (!boss) return;
  const int layer = HuntedLayer();
  const float most = float(BossPoints(*boss, layer)), points = float(Boss().FleetBOSSHP->hp);
  // Points of 0 are drawn as a full layer, and more than the layer holds is cut. With most at
  // 5000, 0 gives 5000, 1200 gives 1200 and 6000 gives 5000.
  const float left = points > 0 ? std::min(points, most) : most;
  mBossName->text = Localise(boss->Name);
  // The layer in the points message is one behind the one compared here. With HighestLevel 10, a
  // layer of 8 gives 9 < 10 and the numbered text; 9 gives 10 < 10, which fails, and the text for
  // the highest level.
  mLayerLabel->text = int(Boss().FleetBOSSHP->layer) + 1 < boss->HighestLevel ? Localise("ID_FleetBoss_Level", layer)
                                                                              : Localise("ID_HigestLevel");
  // A layer without points would divide by zero; the bar is then full.
  mAllProgressBar->Set(most > 0 ? left / most : 1);
  mAllProgressValue->text = Format("{0}/{1}", GameUtil::ConvertUnit(left), GameUtil::ConvertUnit(most));
  mBeast.Show(*boss);

  constexpr int kLists = 10000, kMost = 5;
  // List and layer are packed into one key: list 3 at layer 12 is row 30012. Layers must stay
  // below kLists, or they would run into the next list.
  const auto known = FindMetaData<StdFleetBossSkill>(boss->SkillList * kLists + layer);
  List<Row<StdSkill>> skills;
  // Without a row the loop does not start and the grid is filled with no cells. The first column
  // below 1 ends the list, so skills after a gap are not shown; an id without a StdSkill row is
  // merely passed over.
  for (int i = 1; known && i <= kMost; ++i) {
    const int id = NumberedColumn(known, "FleetBossSkill_", i);
    if (id < 1) break;
    if (const auto skill = FindMetaData<StdSkill>(id)) skills.push_back(skill);
  }
  mSkills.Fill(skills.size(), [&](GuildBossSkillItem& cell, int i) { cell.Init(skills[i]); });
}
// The row is kept for OnPress, which needs its name and id for the tip.
void GuildBossUILogic::GuildBossSkillItem::Init(Row<StdSkill> skill) {
  mStdSkill = skill;
  mBg->spriteName = skill->iconback;
  Show(PathManager::GetSkillIconPath(skill->icon), true);
}
void GuildBossUILogic::GuildBossSkillItem::OnPress(SceneObject& pressed, bool isPressed) {
  if (isPressed && mStdSkill)
    ShowSixStarShipSkillTip({.Title = mStdSkill->name, .Desc = ASkill::GetSkillDesc(mStdSkill->id, 1, 1, 0)}, &pressed);
}

// Runs on each frame as well as on each redraw, so the countdown moves without news. Until the
// hunt is known the label stays as it is.
void GuildBossUILogic::UpdateTimeInfo() {
  const auto hunt = Boss().BossPveInfo;
  if (!hunt) return;
  const bool isOpen = hunt->state == eBOSSSTATE_OPEN;
  // An open hunt counts to its end, a closed one to its start, and any other state to the start of
  // the next one.
  const std::uint32_t target = isOpen                            ? hunt->endtime
                               : hunt->state == eBOSSSTATE_CLOSE ? hunt->starttime
                                                                 : hunt->starttimenext;
  // Widened to a signed type before subtracting, so a target 60 seconds gone gives -60, which the
  // test of left < 0 below relies on.
  const std::int64_t left = std::int64_t(target) - CurServerTime();
  const std::string key = isOpen ? "ID_FleetBossWaitEnd" : "ID_FleetBossWaitOpen";
  mTimeBg->spriteName = isOpen ? "活动倒计时-绿色底版" : "活动倒计时-红色底版";
  // States beyond eBOSSSTATE_REST show no text. An open hunt with 90 seconds left uses
  // ID_FleetBossWaitEndDesc with the time; at 0 it still does, and from -1 on it uses
  // ID_FleetBossWaitEnd without one, until the server tells of a new state.
  mTimeLabel->text = hunt->state > eBOSSSTATE_REST ? ""
                     : left < 0                    ? Localise(key)
                                                   : Localise(key + "Desc", GameUtil::FormatVavUzTimerString(left));
}
void GuildBossUILogic::UpdateButton() {
  const auto hunt = Boss().BossPveInfo;
  const bool isInTeam = bool(Boss().BossTeamInfo);
  // The way to a new fight needs an open window; the way back to one's own team does not. Outside
  // the window and without a team neither is shown.
  mNoTeam.SetActive(hunt && hunt->state == eBOSSSTATE_OPEN && !isInTeam);
  mTeamIng.SetActive(hunt && isInTeam);
}

void GuildBossUILogic::OnClickSinglePersonButton() {
  if (HasBoxToOpen()) return ShowToast(Localise("ID_FleetBoss_AwardCheck"));
  // The ship page is pushed only when there is a boss to fight; otherwise the click does nothing.
  if (HuntedBoss()) PushUIBase(&*mShips);
}
void GuildBossUILogic::OnClickCreatePerson() {
  if (HasBoxToOpen()) return ShowToast(Localise("ID_FleetBoss_AwardCheck"));
  SendToServerCreateBossTeam();
}
void GuildBossUILogic::OnClickReturnButton() { ShowBossTeamUILogic(); }
void GuildBossUILogic::OnClickHelpButton() { ShowHelp("ID_FleetBossHelpButtonDesc"); }
void GuildBossUILogic::OnBossStatePress(SceneObject& pressed, bool isPressed) {
  const auto fighting = Boss().BossFightTeamInfo;
  // The release is handled before the fight is looked at: the fight may end while the finger is
  // down, and the tip must still go.
  if (!isPressed) return HideBattleTip();
  if (!fighting || fighting->teamid.Get().empty()) return;
  std::string names;
  // The comma goes before each name but the first, which finds names still empty.
  for (const auto& member : fighting->member) names += (names.empty() ? "" : ",") + ToText(member->rolename);
  ShowBattleTip({names, Tip_Right_Bottom}, &pressed);
}

// Who fights it

void GuildBossUILogic::UpdateBossTeamList() {
  // The selection is found by team id and not by position, so it stays on the same team when the
  // list changes its order or length.
  const auto& teams = Boss().BossTeamInfoSimpS;
  mTeams.Fill(teams.size(),
              [&](GuildBossTeamItem& cell, int i) { cell.UpdateInfo(*teams[i], ToText(teams[i]->teamid) == mTeamId); });
  mTeamIsNull.SetActive(teams.empty());
}
void GuildBossUILogic::GuildBossTeamItem::UpdateInfo(const TTeamInfoSimp& team, bool isSelected) {
  constexpr int kPlaces = 5;
  constexpr Colour4 kOwn{246 / 255.f, 215 / 255.f, 107 / 255.f, 1};
  const auto boss = HuntedBoss();
  const auto own = Boss().BossTeamInfo;
  mTeamId = team.teamid;
  mSelect.SetActive(isSelected);
  // The table's MaxMember is the number of places; kPlaces stands in while the boss is not known.
  mName->text = Format("{0}({1}/{2})", ToText(team.captainname), team.num, boss ? boss->MaxMember : kPlaces);
  // The other branch sets the plain colour again, since a cell that showed the own team may be
  // filled with another one later.
  mName->color = own && ToText(own->teamid) == mTeamId ? kOwn : Colour4();
}
// Purely local: it moves the mark and sends nothing.
void GuildBossUILogic::SelectBossTeam(const std::string& teamId) {
  mTeamId = teamId;
  UpdateBossTeamList();
}
void GuildBossUILogic::JoinBossTeam(const std::string& teamId) {
  // The unopened box is tested first, so a player with both hindrances is told of the box. The
  // team is selected and sent for only after both tests.
  if (HasBoxToOpen()) return ShowToast(Localise("ID_FleetBoss_AwardCheck"));
  if (Datas<Team>().IsTheTeam()) return ShowToast(Localise("ID_BossTeamYouHaveTeam"), Refusal);
  SelectBossTeam(teamId);
  SendToServerJoinBossTeam(teamId);
}

void GuildBossUILogic::UpdateFleetMember() {
  constexpr std::size_t kPlaces = 10;
  const auto all = Boss().BossPersonalInfo;
  List<Ref<TPERSONAINFO>> best;
  // Members without damage are left out before sorting, so a list of names with no damage at all
  // shows the empty sign rather than ten zeros.
  if (all) best = Where(all->info, [](auto& member) { return member->fleetbossdamage > 0; });
  Sort(best, [](auto& a, auto& b) { return a->fleetbossdamage > b->fleetbossdamage; });
  // Shows at most ten: with 14 who did damage the best ten get cells, with 4 just those four.
  mRanks.Fill(std::min(best.size(), kPlaces), [&](GuildBossRankItem& cell, int i) { cell.UpdateInfo(*best[i], i); });
  mFleetRankIsNull.SetActive(best.empty());
}
// The place counts from 0: place 0 reads "1." and has the first sign, place 3 reads "4." and has
// none. The test of place < 3 also keeps the index inside kSigns.
void GuildBossUILogic::GuildBossRankItem::UpdateInfo(const TPERSONAINFO& member, int place) {
  constexpr const char* kSigns[] = {"胜率榜_21", "胜率榜_22", "胜率榜_23"};
  mSort->text = Format("{0}.", place + 1);
  mName->text = member.rolename;
  mHurt->text = view::GroupedNumber(std::int64_t(member.fleetbossdamage));
  mBG.SetActive(place < 3);
  if (place < 3) mBG->spriteName = kSigns[place];
}
void GuildBossUILogic::OnClickFleetButton() { Open<GuildBossFleetRankUILogic>(); }
void GuildBossUILogic::OnClickMemberRankButton() { Open<GuildBossMemberRankUILogic>(); }

// What it brings

static void ShowBox(const StdFleetBossLayerAward& box, Texture& icon, Label& name) {
  icon.path = PathManager::GetItemIconPath(box.item_icon);
  // The layer is worked out from the box's Id, so the name needs no layer from the caller and
  // serves both boxes alike.
  name.text = Localise("ID_FleetBoss_LevelAward", LayerOfBox(box.Id));
}
void GuildBossUILogic::UpdateAwardInfo() {
  constexpr int kTaken = 2;
  const auto award = Boss().BossAwardInfo;
  // No award news, or an id without a row, both end as an empty row, and then the mCurBoxNull sign
  // takes the place of icon and name.
  const auto box = award ? FindMetaData<StdFleetBossLayerAward>(int(award->awardidpre)) : Row<StdFleetBossLayerAward>();
  const bool isTaken = box && award->award == kTaken;
  mCurBoxIcon.SetActive(bool(box));
  mCurBoxName.SetActive(bool(box));
  mCurBoxNull.SetActive(!box);
  mIsAward.SetActive(isTaken);
  mGlow.SetActive(HasBoxToOpen());
  mCurBoxLabel->text = Localise(box ? "ID_FleetBossAwardDesc2" : "ID_FleetBossAwardDesc1");
  if (box) ShowBox(*box, *mCurBoxIcon, *mCurBoxName);
  // Grey marks a box already taken. The plain colour has to be set otherwise, or the next box
  // would stay grey.
  mCurBoxIcon->color = mCurBoxName->color = isTaken ? Colour4{0.5f, 0.5f, 0.5f, 1} : Colour4();

  const auto boss = HuntedBoss();
  // The second box is that of the layer after the one in the points message. Where the table has
  // none, the whole node is hidden.
  const auto next = boss ? FindMetaData<StdFleetBossLayerAward>(BoxOfLayer(*boss, int(Boss().FleetBOSSHP->layer) + 1))
                         : Row<StdFleetBossLayerAward>();
  mNextBox.SetActive(bool(next));
  if (next) ShowBox(*next, *mNextBoxIcon, *mNextBoxName);
}
void GuildBossUILogic::OnClickReceive() {
  // Opens for a taken box as well as a waiting one.
  if (const auto award = Boss().BossAwardInfo) Open<GuildBossAwardReceiveUILogic>(int(award->awardidpre));
}
void GuildBossUILogic::OnClickReceiveLayer2() {
  // The same reckoning as in UpdateAwardInfo, so the click opens the box that is drawn; change
  // both together.
  if (const auto boss = HuntedBoss())
    Open<GuildBossAwardReceiveUILogic>(BoxOfLayer(*boss, int(Boss().FleetBOSSHP->layer) + 1));
}
void GuildBossUILogic::OnClickFleetHelpButton() {
  const auto boss = HuntedBoss();
  // Here the layer goes in without the added 1, unlike for the next box; 0 is passed when no boss
  // is known.
  Open<GuildBossAwardUILogic>(boss ? BoxOfLayer(*boss, int(Boss().FleetBOSSHP->layer)) : 0);
}
