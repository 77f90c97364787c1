// Draws the port that is shown, and leads on from it.
#include "port/main/NavalPortMainUILogic.h"

#include "core/doors/port.h"
#include "core/game_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/port/building_tasks.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_works.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "handlers/player/currencies.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "port/guide/GuideManager.h"
#include "port/place/NavalPortController.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdNPRewardBuff.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/lookup.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/light.h"

// Draws whichever port is being looked at and leads from one's own port to a friend's and back.
// ReloadDatas first chooses the PortView, and the other Reload methods draw their panels from it.
// A visit takes three steps: SetFriendData notes who is asked for, OnReceiveNavalPortRoleInfo
// takes his port and starts the clouds, and SetNavalPortOwner makes him the visited friend and
// refreshes the screens. OnUpdate keeps clocks and red points going between reloads.
const TemplateOf<NavalPortMainUILogic> kTemplate{"NavalPortMainFrame"};
static Routine BackToBay() {   // from whatever lies over it
  auto& screens = GameManager::UIManager();
  const Weak<UIBase> bay = &GetUI<NavalPortMainUILogic>();
  // Takes off one screen at a time and waits a frame after each try, popping nothing while the
  // manager is still changing. It also ends if the bay itself has been closed, as the bay could
  // then never come to the top.
  for (; IsOpenByName("NavalPortMainUILogic") && screens.GetTopUI() != bay; co_await NextFrame())
    if (!screens.IsChanging()) screens.PopUIPlugin();
}
const QuickUI::Jump kPort{QuickUI_PersionNavaport, [](const Any&) {
                            // Within the port it is enough to uncover the bay; from elsewhere the
                            // clouds cover the change of scene.
                            if (IsInNavalPort()) return void(BackToBay());
                            CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL);
                          }};
const QuickUI::Jump kSpeedUp{QuiickUI_Building_SpeedUp,
                             [](const Any&) { NavalPortMainUILogic::ShowNavalPortQuickSpeedUp(); }};

void NavalPortMainUILogic::ShowNavalPort(bool showFromDepotUI) { Open<NavalPortMainUILogic>(showFromDepotUI); }

void NavalPortMainUILogic::ShowNavalPortQuickSpeedUp() {
  if (!NavalPortController::GetController().GetCameraStateFree()) return;
  const PortView port = OwnPort();
  // Upgrades are looked through first, so a production is offered only if no upgrade is listed.
  // With neither, nothing opens.
  for (const auto& works : {port.Upgrades(), port.Productions()})
    if (!works.empty()) return void(Open<NavalPortSpeedUpFrameUILogic>(ToText(works[0]->workid)));
}

void NavalPortMainUILogic::OnOpen(const Any&) {
  mHideQueueBuild = mHideQueueProduce = false;
  // Without a reset the screen is coming back from a page that covered it, and the visited friend
  // has to be kept or the player would find himself at home.
  if (!bResetUIBase) return;
  mCheckBuildInfo = nullptr;   // each entry begins at home
  mFriendData = mAsked = nullptr;
}
void NavalPortMainUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  mNavalPortCurrency->SetClickable();
  mBuildSelect->ShowUI();
  HideBufferTips();
  SendToServerGetCurrency({WARSHIP::ECurrencyType_Building_Capital});
  AskForEarnings();
  NavalPortController& eye = NavalPortController::GetController();
  bResetUIBase ? eye.FadeInTarget() : eye.ExitBuilding();   // whatever has closed the page that covered the bay
}

void NavalPortMainUILogic::AskForEarnings() {
  using namespace NavalPortHelper;
  // Earnings are asked for only from these three buildings, and only from those the player has
  // unlocked.
  for (const int building : {SHANG_HUI, HUA_GONG_CHANG, WU_ZI_ZHONG_XIN})
    if (Datas<PortBuildings>().GetIsBuildingUnlocked(std::uint32_t(building))) SendToServerGetEarnings(building);
}

void NavalPortMainUILogic::ReloadDatas() {
  // Both are needed. The port's data arrives before the clouds have closed, and mFriendData is set
  // only behind them, so one's own port goes on being drawn until then. After the return home the
  // data is still there, but mFriendData is null and one's own port is chosen again.
  mPort = mCheckBuildInfo && mFriendData ? PortOf(*mCheckBuildInfo) : OwnPort();
  // From here on everything reads mPort, the signs through Port(), so it has to be chosen before
  // any panel is drawn.
  NavalPortController::GetController().Show(mPort);
  mNavalPortCurrency->SetRootActive(mPort.isOwn);
  ReloadBufferData();
  ReloadRoleInfo();
  ReloadQueueInfo();
  ReloadTaskInfo();
  ReloadOptionButtonState();
  if (mBuildSelect->IsVisible()) mBuildSelect->ReloadDatas();
}

void NavalPortMainUILogic::ReloadBufferData() {
  mBufferGrid.Fill(mPort.buffs.size(), [&](NavalPortBufferCell& cell, int i) { cell.ReloadData(*mPort.buffs[i]); });
}

void NavalPortMainUILogic::ShowOwner(const std::string& name, int head, int level, int vip) {
  mUserName->text = name;
  mHeadTexture->path = GameUtil::BigHeadIcon(head);
  mLevelSprint->spriteName = Format("stars/{0}", level);
  mPlayerVip->UpdateVIP(vip);
}
void NavalPortMainUILogic::ReloadRoleInfo() {
  const Player& player = Datas<Player>();
  if (!player.PlayerInfo) return;
  // The rank is taken from the player's own data, so it is hidden on a visit, where the count of
  // likes is shown instead.
  mRankTexture.SetActive(mPort.isOwn);
  mRankTexture->path = GameUtil::GetMilitaryRankIcon(player.MilitaryRank());
  mLikeCount.SetActive(!mPort.isOwn);
  mLikeCountLabel->text = Format("×{0}", Datas<PortMessages>().WorkLikeCount);
  mQuiteButton.SetText(Localise(mPort.isOwn ? "ID_NavalPortClose" : "ID_Room_return"));
  // ReloadDatas chooses another's port only while mFriendData is set, so the second branch can
  // read it without a check.
  if (mPort.isOwn)
    ShowOwner(ToText(player.PlayerInfo->Name), player.PlayerStdHeadIconID, int(player.PlayerInfo->Level),
              player.PlayerVIPLevel);
  else
    ShowOwner(ToText(mFriendData->name), int(mFriendData->head_icon), int(mFriendData->role_level),
              int(mFriendData->vip_level));
}

static void ShowWorks(GUIGrid<NavalPortQueneCell>& grid, const List<Ref<PortView::Work>>& works, const PortView& port) {
  grid.Fill(works.size(), [&](NavalPortQueneCell& cell, int i) {
    cell.GetGameObject()->name = Format("Template{0}", i);
    cell.ReloadData(*works[i], port);
  });
}
void NavalPortMainUILogic::ReloadQueueInfo() {
  // May still be null, and the titles then show 0 places.
  const auto places = Datas<PortWorks>().workQuenuInfo;
  const auto upgrades = mPort.Upgrades(), productions = mPort.Productions();
  if (mPort.isOwn) {
    mBuildQueueTitle->text =
        Localise("ID_Navalport_WorkQueue_Building", upgrades.size(), places ? places->queuenum_building : 0);
    mTechQueueTitle->text =
        Localise("ID_Navalport_WorkQueue_Producing", productions.size(), places ? places->queuenum_Produce : 0);
  } else {
    // A friend's titles count what is listed: with two upgrades and the list folded the title says
    // 0, while in one's own port it still says 2.
    mBuildQueueTitle->text = Localise("ID_Navalport_WorkQueue_Building_Friend", mHideQueueBuild ? 0 : upgrades.size());
    mTechQueueTitle->text =
        Localise("ID_Navalport_WorkQueue_Producing_Friend", mHideQueueProduce ? 0 : productions.size());
  }
  // A folded list is filled with no works, so it has no cells for the countdown or the like effect
  // to find.
  ShowWorks(mBuildQueueGrid, mHideQueueBuild ? List<Ref<PortView::Work>>() : upgrades, mPort);
  ShowWorks(mTechQueueGrid, mHideQueueProduce ? List<Ref<PortView::Work>>() : productions, mPort);
  // Comes after both grids are filled, since their new sizes decide where the parts of the table
  // go.
  mQueueTable->Reposition();
}

void NavalPortMainUILogic::ReloadTaskInfo() {
  const BuildingTaskData& tasks = Datas<BuildingTaskData>();
  mTaskRedPoint.SetActive(tasks.GetTaskRedPoint());
  mTasks.SetActive(mPort.isOwn && !AuditIsOpen());
  mTaskGrid.Fill(tasks.MainWinTaskList.size(),
                 [&](NavalPortTasKCell& cell, int i) { cell.ReloadData(tasks.MainWinTaskList[i]); });
  if (mPort.isOwn) GuideManager::ReFreshGuideNaval();
}
void NavalPortMainUILogic::ReloadOptionButtonState() {
  mDecorateButton.SetActive(mPort.isOwn);
  mMessageButton.SetActive(mPort.isOwn);
}

void NavalPortMainUILogic::OnUpdate() {
  Screen::OnUpdate();
  for (auto* queue : {&mBuildQueueGrid, &mTechQueueGrid})
    for (int i = 0; i < queue->Size(); ++i) (*queue)[i].CountDown();
  // The first buff that is over redraws the whole screen. It has to return there, because
  // ReloadDatas refills the very grid this loop walks; the rest of this update is skipped.
  for (int i = 0; i < mBufferGrid.Size(); ++i)
    if (mBufferGrid[i].IsOver()) return ReloadDatas();
  // The time left never falls below zero: an end at 1000 with the server at 1005 gives 0, not -5.
  if (mBufferTip.IsActive())
    mBufferTipTitle->text =
        Localise("ID_NavalPortMain_BufferTime",
                 GameUtil::FormatTimerStringClock(std::max<std::int64_t>(mBufferEndTime - CurServerTime(), 0)));
  mFriendRedPoint.SetActive(ApplyFriendPointIgnoreOil());
  mMessageRedPoint.SetActive(mPort.isOwn && Datas<PortMessages>().HasNews);
  UpdateTouchUpdateTimer();
}

void NavalPortMainUILogic::ShowBufferTips(std::uint32_t id, std::int64_t endTime) {
  mBufferTip.SetActive(true);
  // Only the end is kept here; OnUpdate writes the time left into the title for as long as the tip
  // is active.
  mBufferEndTime = endTime;
  if (const auto row = GetMetaData<StdNPRewardBuff>(int(id))) mBufferTipDesc->text = ToText(row->buffdes);
}

// A panel slides in or out, and leaves a handle where it went.
void NavalPortMainUILogic::PlayTweenEffect(TweenPosition& panel, const Click& show, bool isShown) {
  // Playing forwards carries the panel out, so showing it plays the tween backwards; the handle is
  // active only while the panel is away.
  panel.Play(!isShown);
  show.SetActive(!isShown);
}

void NavalPortMainUILogic::ShowControls(bool isShown) {
  // Only the alpha changes and no node is switched off, so each control keeps its own active state
  // for when the screen is shown again.
  if (const Weak<Panel> panel = mRoot ? mRoot->Get<Panel>() : nullptr) panel->alpha = isShown ? 1 : 0;
}

// Visits

void NavalPortMainUILogic::OnReceiveNavalPortRoleInfo(const PROTO_NAVALPORTROLE::TSM_NP_NAVALPORT_INFO& told) {
  const std::string role = ToText(told.roleid);
  // A port is taken in two cases: it is the one asked for, or it is news of the one already
  // visited. Only the first brings the clouds.
  const bool isAsked = mAsked && ToText(mAsked->role_id) == role;
  if (!isAsked && (!mFriendData || ToText(mFriendData->role_id) != role)) return;   // he has gone home meanwhile
  mCheckBuildInfo = told;
  // Returns without a redraw, since SetNavalPortOwner has yet to make him the visited friend.
  if (isAsked) return CloudFadeEffect::FadeIn(CloudFadeEffect::PLAYERPORT_TO_FRIENDPORT);
  ReloadDatas();
}
void NavalPortMainUILogic::SetNavalPortOwner(bool isPlayerNavalPort) {
  touchUpdateTimer = 0;
  // Emptying mAsked matters: later news of the same friend then counts as a refresh and doesn't
  // start the clouds again. On the way home mFriendData becomes null, which is what makes
  // ReloadDatas choose one's own port.
  mFriendData = isPlayerNavalPort ? nullptr : std::exchange(mAsked, nullptr);
  if (!isPlayerNavalPort)
    for (const char* screen : {"NavalPortBuildingFriendsUILogic", "NavalPortBuildingMessageUILogic"})
      if (IsOpenByName(screen)) CloseByName(screen);
  // Has to follow the change of mFriendData, by which the port to draw is chosen.
  GameManager::UIManager().Reflesh();
}

void NavalPortMainUILogic::UpdateTouchUpdateTimer() {
  constexpr float kOld = 300;   // seconds
  if (mPort.isOwn) return;
  touchUpdateTimer += gClock.delta;
  // Asks again only when more than 300 seconds have passed and exactly one finger is down, so a
  // screen nobody touches sends nothing. The timer runs on meanwhile: without a touch at 310
  // nothing happens, and a touch at 340 sends at once and starts again from 0.
  if (touchUpdateTimer <= kOld || FingersDown().size() != 1) return;
  touchUpdateTimer = 0;
  // The answer comes to OnReceiveNavalPortRoleInfo as news of the friend already visited, and so
  // redraws without clouds.
  SendToServerNavalPortRoleCheckInfo(mPort.roleId, false);
}

void NavalPortMainUILogic::OnReceiveNavalPortWorkLikeResult(const PROTO_NAVALPORTROLE::TSM_NP_WORKLIKE_RESULT& result) {
  if (!result.is_success || mPort.isOwn) return;
  // The result names only the work, which may stand in either queue, so both are searched.
  for (auto* queue : {&mBuildQueueGrid, &mTechQueueGrid})
    for (int i = 0; i < queue->Size(); ++i)
      if ((*queue)[i].GetWorkId() == ToText(result.workid)) (*queue)[i].ShowHandActorEffect();
}

void NavalPortMainUILogic::OnBeginUp(std::uint32_t id) {
  const auto building = NavalPortController::GetController().GetBuilding(int(id));
  // The controller holds the buildings of the port that is shown, so on a visit the same id would
  // find the friend's building and play the effect there.
  if (building && mPort.isOwn) building->PlayBeginUpEffect();
}
void NavalPortMainUILogic::OnEndUp(std::uint32_t id) {
  const auto building = NavalPortController::GetController().GetBuilding(int(id));
  if (building && mPort.isOwn) building->PlayEndUpEffect();
}

// Ways on

static bool IsBusy() { return NavalPortController::GetController().IsBusy(); }

void NavalPortMainUILogic::OnClickQuit() {
  if (IsBusy()) return;
  // From a friend's port the way leads to one's own port first, not straight to the depot.
  CloudFadeEffect::FadeIn(mPort.isOwn ? CloudFadeEffect::NAVAL_TO_DEPOT : CloudFadeEffect::FRIENDPORT_TO_PLAYERPORT);
}
void NavalPortMainUILogic::OnClose() {
  if (!mPort.isOwn) return OnClickQuit();
  gLight.Lead(*GetUIGameObject(*GetGameObject(), "QuiteButton"));
}
void NavalPortMainUILogic::OnClickDecorateButton() {
  if (!IsBusy()) OpenByName("NavalPortDecorationUILogic");
}
void NavalPortMainUILogic::OnClickFriendButton() {
  if (!IsBusy()) OpenByName("NavalPortBuildingFriendsUILogic");
}
void NavalPortMainUILogic::OnClickMessageButton() {
  if (!IsBusy()) OpenByName("NavalPortBuildingMessageUILogic");
}
void NavalPortMainUILogic::OnClickTaskButton() {
  if (!IsBusy()) OpenByName("BuildingTaskUILogic");
}
