// Tips count down, stay dark for a moment, and go.
#include "battle/hud/news/mode_tips.h"

#include <cmath>

#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/doors/battle.h"
#include "data/global/player/tasks.h"
#include "data/tables/meta_data.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdBuffer.h"
#include "tables/StdNoviceGuidanceRound.h"
#include "tables/StdPveDialog.h"
#include "tables/StdTaskManage.h"
using Kind = BATTLE_INFO_PVE_INFO_TYPE;

// Keeps the tips on bosses, transports and countdowns, and the tasks of the guide battles.
// Handlers add, change or remove entries in mPvpInfoList; Update drops the old ones, brings the
// grid to the same size and writes every cell anew from the list. A tip's endTime is a length in
// seconds counted from startTime, not a moment, and below 0 the tip has no end. Tasks go their own
// way: ShowGuideTasks works them out from the tables and mTaskEnds, in Init and in every Update.
constexpr float kTellsTransport = 8, kTellsBoss = 10, kGoes = 2, kTaskGoes = 1.2f;   // seconds
constexpr int kZombiesCome = 1249;                                                   // of StdPveDialog
static bool IsOfBoss(int buff) { return IsOneOf(buff, {360, 362, 364}); }

void ModeTips::Init() {   // what counts down may be told of before the panel is shown
  OnReceiveHandleAdjustEnvValueTimeTips += {this, &ModeTips::OnTimeTips};
  OnReceiveHandleAdjustEnvValueZombieTime += {this, &ModeTips::OnZombieTime};
  mZSXJObject.SetActive(false);
  mZSXJTips->text = Localise("ID_ZSXJTips");
  mPvpInfo.Fill(0, [](BattleInfoPvpInfo&, int) {});
  ShowGuideTasks();
}

void ModeTips::AddPVPInfo(Kind type, const std::string& name, float seconds, const std::string& roleid,
                          std::uint32_t param) {
  if (!name.empty()) mPvpInfoList.push_back({type, name, roleid, gClock.seconds, seconds, param});
}
void ModeTips::RemovePveTimeTipsInfo(Kind type, std::uint32_t param) {
  // Only the first match goes, which suits OnTimeTips, as it removes the old tip before it adds
  // one.
  const auto at = std::find_if(mPvpInfoList.begin(), mPvpInfoList.end(),
                               [&](auto& tip) { return tip.type == type && tip.param == param; });
  if (at != mPvpInfoList.end()) mPvpInfoList.erase(at);
}

std::string ModeTips::TextOf(const BattleInfoPvpInfoData& tip) {
  // Ten seconds begun 3.4 seconds ago leave 6.6, told as 7. Once the time is over the result would
  // fall below 0, so it is held there.
  const int left = std::max(WholePart(std::ceil(tip.endTime - (gClock.seconds - tip.startTime))), 0);
  // For a countdown the name is itself the pattern, the dialog's Detail, and the seconds are put
  // into it.
  if (tip.type == Kind::TimeTips) return Format(tip.name, left);
  if (tip.type == Kind::TRANSPORT) return Localise("ID_Moba_PVP_TransAppearInfo", tip.name);
  if (BattleMode() == WARSHIP::emBattleType_Moba || tip.endTime < 0)
    return Localise("ID_Moba_PVP_BossAppearInfo1", tip.name);
  return Localise("ID_Moba_PVP_BossAppearInfo", tip.name, left);
}

static std::string SignOf(Kind type, std::uint32_t dialog) {
  if (type != Kind::TimeTips) return type == Kind::BOSS ? "crown" : "ship";
  const auto row = FindMetaData<StdPveDialog>(int(dialog));
  // Types 1 and 2 get the tick, 3 and 4 the notice; a missing row or another type falls back to
  // the timer.
  if (!row || row->TipsType < 1 || row->TipsType > 4) return "timer";
  return row->TipsType <= 2 ? "tick" : "notice";
}
void ModeTips::Update() {
  const auto isOver = [](const BattleInfoPvpInfoData& tip, float later) {
    return tip.endTime >= 0 && gClock.seconds - tip.startTime > tip.endTime + later;
  };
  // A transport's tip shows for 8 seconds, stays in the list unseen until 10 and then goes. Until
  // then the handlers can still find and change it.
  std::erase_if(mPvpInfoList, [&](auto& tip) { return isOver(tip, kGoes); });
  // There must be as many cells as tips, for the loop below uses one index for both. The empty
  // callback is enough, as that loop writes what the cells show.
  if (int(mPvpInfoList.size()) != mPvpInfo.Size()) mPvpInfo.Fill(mPvpInfoList.size(), [](BattleInfoPvpInfo&, int) {});
  for (int i = 0; i < mPvpInfo.Size(); ++i) {
    const BattleInfoPvpInfoData& tip = mPvpInfoList[i];
    mPvpInfo[i].SetRootActive(!isOver(tip, 0));
    mPvpInfo[i].mBg->spriteName = tip.type == Kind::BOSS ? "killrow/ally" : "killrow/enemy";
    mPvpInfo[i].mSign->spriteName = SignOf(tip.type, tip.param);
    mPvpInfo[i].mLabel->text = TextOf(tip);
  }
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (ship && ship->IsDie()) mZSXJObject.SetActive(false);
  ShowGuideTasks();
}

// Bosses

void ModeTips::OnMobaBossAppear(const Any& body) {
  const auto boss = body.Get<Weak<ShipController>>();
  if (!boss) return;
  // Outside Moba the tip has no end of its own: it stays until OnMobaBossDie takes it away or a
  // buff gives it a time.
  const float seconds = BattleMode() == WARSHIP::emBattleType_Moba ? kTellsBoss : -1;
  AddPVPInfo(Kind::BOSS, Localise(boss->GetPlayerRoleName(false)), seconds, boss->GetRoleID());
}
void ModeTips::OnMobaTransAppear(const Any& name) {
  AddPVPInfo(Kind::TRANSPORT, name.Get<std::string>(), kTellsTransport);
}

// Ships of the computer may be without a role, as all other tips are.
bool ModeTips::IsAbout(const BattleInfoPvpInfoData& tip, const ShipController& boss) {
  const std::string name = Localise(boss.GetPlayerRoleName(false));
  return tip.type == Kind::BOSS && tip.roleid == boss.GetRoleID() && tip.name == name;
}

// The boss can't be hurt for as long as the buff lasts: her tip tells how long.
void ModeTips::OnMobaBossBuff(const Any& body) {
  const auto boss = body.Get<Weak<ShipController>>();
  if (!boss) return;
  for (const BufferEffect& buff : boss->ABufferManager().GetBuffers())
    for (auto& tip : mPvpInfoList)
      if (IsOfBoss(buff.mID) && IsAbout(tip, *boss)) {
        // Starts the tip afresh with the buff's length. One that had no end gets one here, and
        // goes kGoes seconds after it.
        tip.startTime = gClock.seconds;
        tip.endTime = buff.CDTime;
      }
}
void ModeTips::OnMobaBossDie(const Any& body) {
  const auto boss = body.Get<Weak<ShipController>>();
  if (boss) std::erase_if(mPvpInfoList, [&](auto& tip) { return IsAbout(tip, *boss); });
}

// What the server counts down

void ModeTips::OnTimeTips(const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE& value) {
  const auto dialog = FindMetaData<StdPveDialog>(int(value.id));
  RemovePveTimeTipsInfo(Kind::TimeTips, value.id);   // it may be told again
  // With 0 seconds the old tip is taken away and none follows.
  if (dialog && value.param != 0) AddPVPInfo(Kind::TimeTips, dialog->Detail, float(value.param), "", value.id);
}
void ModeTips::OnZombieTime(const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE& value) {
  // Made signed before the subtraction: 100 - 130 has to give -30 and no tip, where unsigned
  // numbers could wrap to a huge wait.
  const std::int64_t left = std::int64_t(value.id) - Battle().GetGameLastTime();
  if (value.id != 0 && left > 0) ShowPveDialog(kZombiesCome, float(left));
}

void ModeTips::OnZSXJTips() { mZSXJObject.SetActive(true); }
void ModeTips::OnHideZSXJTips() { mZSXJObject.SetActive(false); }

// Tasks of a player's first battles

static List<int> GuideTasks() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || battle->map_type != WARSHIP::emBattleType_NewPlayerGuide) return {};
  const auto round = FindMetaData<StdNoviceGuidanceRound>(int(battle->map_id));
  List<int> tasks = round ? GetPropertyList<int>(round, "GroupTask") : List<int>();
  // The list ends at its first 0: 11, 12, 0, 0 leaves 11 and 12. Without a 0 nothing is cut.
  tasks.resize(std::find(tasks.begin(), tasks.end(), 0) - tasks.begin());
  return tasks;
}
static bool IsDone(int task) {
  const auto* known = Datas<Tasks>().NewGuideShipTaskDic.TryGet(std::uint32_t(task));
  return known && (*known)->status == PROTO_TASKMANAGE::ETaskStatus_complete;
}

// One that is done keeps its tick for a moment.
void ModeTips::ShowGuideTasks() {
  List<int> shown;
  for (const int task : GuideTasks()) {
    if (!FindMetaData<StdTaskManage>(task)) continue;
    // An open task pushes its end 1.2 seconds ahead each time. Once it is done the end stands
    // still, so the task shows with its tick for just that long. One already done when first met
    // has no entry and doesn't appear; Contains is asked first so that the lookup doesn't add one.
    if (!IsDone(task)) mTaskEnds[task] = gClock.seconds + kTaskGoes;
    if (mTaskEnds.Contains(task) && gClock.seconds < mTaskEnds[task]) shown.push_back(task);
  }
  mGuideTask.Fill(shown.size(), [&](BattleGuideTask& cell, int i) {
    cell.mName->text = GetMetaData<StdTaskManage>(shown[i])->taskName;
    cell.mSprFlag.SetActive(IsDone(shown[i]));
  });
}
