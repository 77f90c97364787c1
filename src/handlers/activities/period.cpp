// Keeps the voyage as the server tells it.
#include "handlers/activities/period.h"

#include "core/doors/toasts.h"
#include "data/global/activities/period.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_PERIODACTIVITY.h"
using namespace PROTO_PERIODACTIVITY;

inline namespace NetDataReceiver_Depot {
static void OnReceivePeriodActivityInfo(const TSM_SENDACTIVITYINFO& msg) {
  auto& voyage = Datas<PeriodActivity>();
  // Emptied first, so that a period missing from this message doesn't linger from an earlier one.
  voyage.PeriodInfoDict.Clear();
  for (const auto& period : msg.periodinfo) voyage.PeriodInfoDict[period->stdid] = period;
  // The skill choice is read from the first period alone; an empty list leaves the earlier choice
  // as it was.
  if (!msg.periodinfo.empty()) voyage.PeriodSelectSkillType = msg.periodinfo[0]->selskill;
  OnPeriodChange();
}
// Looks up a stored step by its period and its own id. The result is null for an unknown period,
// so callers test it before they write through it into the stored data.
static Ref<TMileageInfo> StepOf(std::uint32_t period, std::uint32_t step) {
  const auto info = ValueAt(Datas<PeriodActivity>().PeriodInfoDict, period);
  return info ? FindBy(info->mileageinfo, &TMileageInfo::mileageid, step) : nullptr;
}
static void OnReceivePeriodActivityGetAwards(const TSM_GETAWARDS& msg) {
  if (const auto step = StepOf(msg.stdid, msg.mileageid)) step->isgetawards = true;
  OnPeriodChange();
}
static void OnReceivePeriodActivityStartEvent(const TSM_STARTEVENT& msg) { OnPeriodEvent(msg.eventid); }
static void OnReceivePeriodActivityUpdateSailScore(const TSM_SAIL_SCORE& msg) {
  // The exchange stores the new total and hands back the old one. With 120 stored and 150
  // received, gain is 30 and 150 stays stored. This happens even when no toast follows, so the
  // total received at login becomes the base for the next gain.
  const int gain = int(msg.sail_score) - std::exchange(Datas<PeriodActivity>().PeriodSailScore, int(msg.sail_score));
  if (gain > 0 && Datas<Player>().HaveArriveDepotSence)   // what he has at his login isn't a gain
    ShowToast(Localise("ID_PeriodActivity_GetSailScore", gain));
  OnPeriodChange();
}
static void OnReceivePeriodEventResult(const TSM_EVENTCOMPLETE& msg) { OnPeriodEventEnd(msg.eventid, msg.isSuccess); }
static void OnReceivePeroidTaskAwards(const TSM_GETTASKAWARDS& msg) {
  // Only the tasks named in the message are replaced, matched by taskid; the step's other tasks
  // stay. Listeners are notified even if the step is unknown.
  if (const auto step = StepOf(msg.stdid, msg.mileageid))
    for (const auto& task : msg.tasklist) ReplaceBy(step->tasklist, task, &PROTO_PERIODACTIVITY::TTask::taskid);
  OnPeriodChange();
}
static void OnReceivePeriodActivityError(const TSM_PERIODACTIVITY_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerGetPeriodActivityInfo() { Send(CM_GETACTIVITYINFO); }
void SendToServerGetPeriodActivityAwards(std::uint32_t period, std::uint32_t step) {
  SendAndWait(CM_GETAWARDS, {.stdid = period, .mileageid = step});
}
void SendToServerPeriodActivityEvent(std::uint32_t period, std::uint32_t event, std::uint32_t choice) {
  SendAndWait(CM_EVENT, {.stdid = period, .eventid = event, .sel = choice});
}
void SendToServerNotHaveAwardEvent(std::uint32_t period, std::uint32_t step) {
  SendAndWait(CM_NOTHAVEAWARDEVENT, {.stdid = period, .mileageid = step});
}
void SendToServerGetTaskAwards(std::uint32_t period, std::uint32_t step) {
  Send(CM_GETTASKAWARDS, {.stdid = period, .mileageid = step});
}

// Requests sent with SendAndWait need HideWaiting on their replies and on the error. The full
// state and the task awards are asked for with plain Send, so their entries go without it.
const Handlers kPeriod{
    {SM_SENDACTIVITYINFO, OnReceivePeriodActivityInfo},
    {SM_GETAWARDS, OnReceivePeriodActivityGetAwards, HideWaiting},
    {SM_STARTEVENT, OnReceivePeriodActivityStartEvent, HideWaiting},
    {SM_SAIL_SCORE, OnReceivePeriodActivityUpdateSailScore},
    {SM_EVENTCOMPLETE, OnReceivePeriodEventResult, HideWaiting},
    {SM_GETTASKAWARDS, OnReceivePeroidTaskAwards},
    {SM_TASKCOMPLETE, [](const TSM_TASKCOMPLETE&) {}},   // the whole state comes too
    {SM_PERIODACTIVITY_ERROR, OnReceivePeriodActivityError, HideWaiting},
};
}
