// Keeps the state of the PVE career.
#include "handlers/career/career.h"

#include "core/doors/toasts.h"
#include "data/global/career/career.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "net/codec/handlers.h"
#include "tables/StdCampaignCheckPoint.h"
using namespace PROTO_MYCAREER;
using namespace PROTO_MYCAREER_PACK;

// Carries the PVE career between the server and Datas<Career>(). A handler for news writes the
// state first and then raises its notification, which has no arguments, so listeners must find the
// new state already there. Error handlers only show the message and leave the state as it was. The
// send functions fill in one request each and change nothing here; what they bring about comes
// back through the handlers in kCareer.
inline namespace NetDataReceiver_Depot {
static void OnRecivePVECarrerInfo(const TSCM_MYCAREER_INFO& msg) {
  Datas<Career>().AddAreanInfos(msg);
  OnDelegateRecivePVECarrerInfo();
}
static void OnRecivePVECareerUpdateInfo(const TSCM_MYCAREER_CUSTOMS& msg) {
  // UpdateAreanInfos returns the stages to announce. Their toasts are queued as actions and not
  // shown here, so each action holds its own copy of stage, as the loop's variable is gone when it
  // runs.
  for (const auto& stage : Datas<Career>().UpdateAreanInfos(msg))
    Datas<Career>().PushPveCarrerAction(
        [stage] { ForceToast({.mDesc = Localise("ID_PveCarrer_LevelUnLockTip", stage->name), .mMsgType = Positive}); });
  OnDelegateRecivePVECarrerUpdateInfo();
}
static void OnRecivePVECarrerCarrerBossTimes(const TSCM_MYCAREER_BOSS_TIMES& msg) {
  Datas<Career>().AddOrUpdateBossTimes(msg);
  OnDelegateRecivePVECarrerBossTimes();
}
static void OnRecivePVECarrerSeaUnLock(const TSCM_MYCAREER_OPEN_SEA& msg) {
  // This message is merged by the same name as the area info, but it raises its own notification,
  // so listeners can tell an unlocking from an ordinary answer.
  Datas<Career>().AddAreanInfos(msg);
  OnDelegateRecivePVECarrerSeaUnLock();
}
static void OnRecivePVECarrerCarrerEndBattleId(const TSCM_MYCAREER_END_CUSTOMSID& msg) {
  Datas<Career>().EndBattleId = int(msg.customsid);
  OnDelegateRecivePVECarrerEndBattleId();
}
static void OnReciveSCM_MYCAREER_GETAWARD(const TSCM_MYCAREER_GETAWARD& msg) {
  Datas<Career>().UpdateAreanInfo(msg);
  OnDelegateReciveMycareerGetAward();
}
static void OnReciveSCM_MYCAREER_WELFARE_INFO(const TSCM_MYCAREER_WELFARE_INFO& msg) {
  for (const auto& welfare : msg.welfareinfo) {
    // Both tables are keyed by difficulty, not by stage. Difficulties that the message doesn't
    // mention keep their old values.
    Datas<Career>().endTime[welfare->difftype] = welfare->time;
    Datas<Career>().payNumber[welfare->difftype] = int(welfare->getAward_cnt);
  }
  OnDelegateReciveWelfareInfo();
}
static void OnReciveSCM_MYCAREER_WELFARE_GETAWARD(const TSCM_MYCAREER_WELFARE_GETAWARD& msg) {
  // The answer names a stage while the counts are kept by difficulty, so the stage's row gives the
  // key. An unknown stage leaves the counts alone, but the notification still goes out.
  if (const auto stage = GetMetaData<StdCampaignCheckPoint>(int(msg.customs_id)))
    Datas<Career>().payNumber[int(stage->difficultyLevel)] = int(msg.getAward_cnt);
  OnDelegateReciveWelfareGetAward();
}
static void OnRecivePVECareerError(const TSCM_MYCAREER_ERROR& msg) { ForceErrorMsg(msg.error); }

static void OnRecivePVECarrerPack(const TSM_LIST& msg) {
  // Replaces the whole list and leaves PveCarrerPackShow untouched. Only the update of a single
  // pack sets that flag, though both raise the same notification, so listeners need the flag to
  // tell them apart.
  Datas<Career>().PveCarrerPackList = msg.packs;
  OnDelegateRecivePVECarrerPackUpdate();
}
static void OnRecivePVECarrerPackUpdate(const TSM_UPDATE& msg) {
  PutBy(Datas<Career>().PveCarrerPackList, msg.pack, &TPack::ID);
  Datas<Career>().PveCarrerPackShow = true;
  OnDelegateRecivePVECarrerPackUpdate();
}
static void OnRecivePVECarrerPackError(const TSM_ERROR& msg) { ForceErrorMsg(msg.error); }

void SendServerPVECareerAreanInfo(std::uint32_t area, int difficulty) {
  // The number is cast to EDiffType without a check, so the caller must pass a valid one.
  Send(CSM_MYCAREER_INFO, {.domain_id = area, .diff_type = EDiffType(difficulty)});
}
void SendServerPVECareerAreanUnLock() { Send(CSM_MYCAREER_OPEN_SEA); }
// One request covers both a fight and an instant win, and useItem tells them apart. The escorts
// are empty unless the caller names some.
void SendServerPVECareerBattleStart(std::uint32_t stage, std::uint32_t ship, std::uint32_t useItem,
                                    const List<Ref<TWarshipInfo>>& escorts) {
  Send(CSM_MYCAREER_BATTER, {.customs_id = stage, .shipid = ship, .useItem = useItem, .warshiplist = escorts});
}
void SendCSM_MYCAREER_GETAWARD(std::uint32_t stage) { Send(CSM_MYCAREER_GETAWARD, {.customs_id = stage}); }
void SendCSM_MYCAREER_WELFARE_INFO() { Send(CSM_MYCAREER_WELFARE_INFO); }
void SendCSM_MYCAREER_WELFARE_GETAWARD(std::uint32_t stage, int type) {
  Send(CSM_MYCAREER_WELFARE_GETAWARD, {.customs_id = stage, .getAward_type = EGetAwardType(type)});
}
void SendCSM_MYCAREER_WELFARE_GET_END(std::uint32_t stage) {
  Send(CSM_MYCAREER_WELFARE_GET_END, {.customs_id = stage});
}

// Two protocols meet in this table: the SCM_MYCAREER rows belong to the career itself, and the
// plain SM_LIST, SM_UPDATE and SM_ERROR to its packs. A message has an effect here only through
// its row, so a new handler needs one too.
const Handlers kCareer{
    {SCM_MYCAREER_INFO, OnRecivePVECarrerInfo},
    {SCM_MYCAREER_CUSTOMS, OnRecivePVECareerUpdateInfo},
    {SCM_MYCAREER_BOSS_TIMES, OnRecivePVECarrerCarrerBossTimes},
    {SCM_MYCAREER_OPEN_SEA, OnRecivePVECarrerSeaUnLock},
    {SCM_MYCAREER_END_CUSTOMSID, OnRecivePVECarrerCarrerEndBattleId},
    {SCM_MYCAREER_WELFARE_INFO, OnReciveSCM_MYCAREER_WELFARE_INFO},
    {SCM_MYCAREER_WELFARE_GETAWARD, OnReciveSCM_MYCAREER_WELFARE_GETAWARD},
    {SCM_MYCAREER_GETAWARD, OnReciveSCM_MYCAREER_GETAWARD},
    {SCM_MYCAREER_ERROR, OnRecivePVECareerError},
    {SM_LIST, OnRecivePVECarrerPack},
    {SM_UPDATE, OnRecivePVECarrerPackUpdate},
    {SM_ERROR, OnRecivePVECarrerPackError},
};
}
