// The life of a report.
#include "reports/ReportScreen.h"

#include "core/doors/gaming_phone.h"
#include "core/doors/lobby.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/sound/ui_sound_player.h"
#include "core/timers.h"
#include "data/global/battle/skill_button_effects.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/framework/ui_manager.h"
#include "ui/lists/reading.h"

// Looked up by role id at each call. It may be empty, so who reads from it must check first, as
// PlayOutcome and OpenLessonsTask do.
static Ref<PROTO_MATCH::TReportPlayer> OwnEntry() {
  return Datas<BattleReports>().GetReportPlayer(Datas<Player>().RoleId());
}

void ReportScreen::ShowUI(const Any&) {
  constexpr float kPatience = 1.5f;   // seconds for the rest of a long report
  CameraEffectManager::EnableCameraBlur();
  // mIsLeft starts true and turns false only in InitAllData. A page that is restored before its
  // report ever came up therefore still takes the full way below.
  if (IsShowUIRestored() && !mIsLeft) return ComeBack();   // without another fanfare
  if (Datas<BattleReports>().MReceiveReportFinish) return InitAllData();
  GameManager::TimeManager().UnregisteTime(mPatience);   // it was covered meanwhile
  mPatience = GameManager::TimeManager().RegisteTime(kPatience, {this, &ReportScreen::InitAllData});
}

void ReportScreen::InitAllData() {
  ActiveRoot(true);
  LoadResource();
  ReadFromStart(*mRoot);
  // Windows of an earlier battle must go before ShowFirstPage and ReloadDatas run, since what
  // these call may queue new ones.
  mWindows.clear();
  mStandsSince = gClock.seconds;
  // This too comes before anything is queued: OpenOneByOne ends and drops its windows as soon as
  // it sees mIsLeft.
  mIsLeft = false;
  ShowFirstPage();
  ReloadDatas();
  PlayOutcome();
  Datas<WholeDatas>().ShowReport = true;
}

void ReportScreen::ComeBack() {   // from behind another page
  ActiveRoot(true);
  // The reading time starts anew, while the queue and the chosen page stay as they were.
  mStandsSince = gClock.seconds;
  ReloadDatas();
}

void ReportScreen::OpenLater(const Callback& window) {
  mWindows.push_back(window);
  // Only the call that finds the flag down starts the routine; later ones just add to the list
  // that it reads.
  if (!std::exchange(mIsOpening, true)) OpenOneByOne();
}
Routine ReportScreen::OpenOneByOne() {
  constexpr double kReads = 3;   // seconds
  while (!mWindows.empty()) {
    // With mStandsSince at 10 s, the first window opens at 13 s at the earliest. If ComeBack then
    // sets it to 20 s, the next one waits until 23 s.
    co_await Until([this] {
      const bool isOnTop = GameManager::UIManager().GetTopUI().Get() == this;
      return mIsLeft || (isOnTop && gClock.seconds - mStandsSince >= kReads);
    });
    // Taken out whole, so that a window which calls OpenLater adds to an empty list and the rest
    // go in ahead of it below. The list can be empty here because InitAllData may have cleared it
    // during the wait.
    const List<Callback> windows = std::exchange(mWindows, {});
    if (mIsLeft || windows.empty()) break;
    windows.front()();
    mWindows.insert(mWindows.begin(), windows.begin() + 1, windows.end());
    // Without this frame the report could still count as on top with its time already over, and
    // the next window would follow at once.
    co_await NextFrame();   // it is open by then
  }
  mIsOpening = false;
}

// Needs an entry in own. It picks the sound and the phone's light but not the banner, which the
// reports set themselves.
bool ReportScreen::HasGoneWell(const Report& report, const Ref<ReportPlayer>& own) const {
  return own->Camp == report.WinCamp;
}
void ReportScreen::PlayOutcome() {
  constexpr int kVictory = 71, kDefeat = 72;   // StdUiSound
  const auto own = OwnEntry();
  if (!own) return;
  const bool hasWon = HasGoneWell(*Datas<BattleReports>().MBattleReport, own);
  UISoundPlayer::PlayUISound(hasWon ? kVictory : kDefeat);
  GamingPhone::LightUp(hasWon ? GamingPhone::Victory : GamingPhone::Defeat, 3000);
}

void ReportScreen::ReloadDatas() {
  if (const auto report = Datas<BattleReports>().MBattleReport) Fill(*report, OwnEntry());
}

void ReportScreen::HideUI() {
  // 0 stands for no timer, so hiding twice doesn't take off the same one again.
  GameManager::TimeManager().UnregisteTime(std::exchange(mPatience, 0));   // who has left doesn't see it come up
  CameraEffectManager::DisableCameraBlur();
  Screen::HideUI();
}

void ReportScreen::OnClose() {
  // Set first, so that a waiting OpenOneByOne ends instead of opening a window over the next page.
  // The report is freed last, because GoBack still reads its battle type and the player's ship.
  mIsLeft = true;
  GameManager::UIManager().PopAllUIS1();
  GoBack();
  Datas<BattleReports>().SafeFreeBattleReport();
}

// A new captain's lesson goes on with his first task, for the type of ship that he has sailed.
static bool OpenLessonsTask() {
  constexpr int kDestroyer = 2;
  const auto report = Datas<BattleReports>().MBattleReport;
  if (!report || report->BattleType != WARSHIP::emBattleType_NewPlayerGuide) return false;
  Datas<SkillButtonEffects>().RemoveAllBattlePVESkillButtonEffect();
  const auto own = OwnEntry();
  // Without an entry or a row for the ship, the task is the one for destroyers.
  const auto ship = own ? FindMetaData<StdWarship>(int(own->Warship->StdWarShipID)) : Row<StdWarship>();
  return OpenByName("GuideTaskUILogic", ship ? ship->type : kDestroyer);
}
void ReportScreen::GoBack() {
  if (!OpenLessonsTask()) ReturnFromBattle();
}

void ReportBanner::Show(Outcome outcome) {
  // Failed counts as hasWon here: it has the ground of a defeat, but shows the win label with the
  // text for a battle that is over. Only Lost brings up the losing parts.
  const bool isOver = outcome == Over || outcome == Failed, hasWon = outcome != Lost;
  mResultBGL->spriteName = outcome == Won || outcome == Over ? "胜利_bg" : "失败_bg";
  mWinlabel->text = Localise(isOver ? "ID_BattlePeaksReady_PlayerStatus_GameOver" : "ID_BattleReport_Win");
  mResultBGL.SetActive(true);
  mWinlabel.SetActive(hasWon);
  mWinSys.SetActive(hasWon);
  mLoseLabel.SetActive(!hasWon);
  mLoseSys.SetActive(!hasWon);
}
void ReportBanner::Hide() {
  mResultBGL.SetActive(false);
  mWinlabel.SetActive(false);
  for (const Node* node : {&mWinSys, &mLoseLabel, &mLoseSys}) node->SetActive(false);
}
