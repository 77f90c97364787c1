// Keeps what the server tells of convoys to raid, and of raids.
#include "handlers/worldmap/raids.h"

#include "data/global/worldmap/escorts.h"
#include "handlers/send_and_wait.h"
#include "handlers/worldmap/escorts.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;
using namespace PROTO_SOCIAL_SLG_FIGHT;

// Covers raids on other convoys: the list of targets, identifying one, attacking, and the records
// and fight data left afterwards. What must last is stored in Datas<Escorts>() before listeners
// are told; the result of a raid is only passed on. Requests and answers are separate messages,
// joined by the handlers in kRaids.
inline namespace NetDataReceiver_Depot {
static void OnReciveSLGPlunderList(const TSCM_ESCORT_PLUNDERLIST& msg) {
  Datas<Escorts>().PlunderList = msg.PlunderList;
  OnDelegateReciveSLGPlunderList();
}
static void OnReciveSLGPlunderIdentify(const TSCM_ESCORT_IDENTIFY& msg) {
  Datas<Escorts>().UpdateSLGPlunderList(msg);
  OnDelegateReciveSLGPlunderIdentify();
}
// The result isn't stored, so it goes to listeners as an argument; whoever isn't listening at that
// moment misses it.
static void OnReciveSLGPlunderResult(const TSCM_ESCORT_PLUNDER_RESULT& msg) { OnDelegateReciveSLGPlunderResult(msg); }
static void OnReciveSLGPlunderRecordList(const TSCM_ESCORT_PLUNDER_RECORD& msg) {
  Datas<Escorts>().PlunderReocrdList = msg.PlunderRecord;
  OnDelegateReciveSLGPlunderRecord();
}
// Adds one record under the text of its fight id, while the handler above replaces the whole list.
static void OnReciveSLGPlunderListRecordAdd(const TSCM_ESCORT_PLUNDER_ADD_RECORD& msg) {
  Datas<Escorts>().AddPlunderRecordList(ToText(msg.PlunderRecord->FightID), msg.PlunderRecord);
  OnDelegateReciveSLGPlunderRecordAdd();
}
static void OnReciveSLGENEMY_LIST(const TSCM_ESCORT_ENEMY_LIST& msg) {
  // Cleared first, because the message brings the full list and the loop only appends; without
  // this old enemies would stay and others appear twice.
  Datas<Escorts>().EnemyRoleList.clear();
  for (const auto& role : msg.EnemyRoleList) Datas<Escorts>().EnemyRoleList.push_back(ToText(role));
  OnDelegateReciveSLGPlunderList();   // which marks them
}
// The course of a fight comes apart from its record and is filed under the text of its fight id,
// the same form of key as for an added record.
static void OnReciveSLGFight(const TSCM_FIGHT_DATA& msg) {
  Datas<Escorts>().AddPlunderFightData(ToText(msg.FightID), msg);
  OnDelegateReciveSLGPlunderRecordFightData();
}

void SendSLGGetPlunderInfoList() { Send(CSM_ESCORT_SEARCH_PLUNDERLIST); }
void SendSLGGetPlunderRefershList() { Send(CSM_ESCORT_SEARCH_PLUNDER); }
void SendSLGPlunderIdentify(const std::string& escort) { Send(CSM_ESCORT_IDENTIFY, {.EscortId = escort}); }
// Sent with SendAndWait, unlike the other requests here. The waiting ends with the raid's result
// or with SCM_ESCORT_ERROR, as both are registered with HideWaiting; a new kind of answer would
// need it too.
void SendSLGPlunderItem(const std::string& escort, std::uint32_t commander, const List<std::uint32_t>& ships) {
  SendAndWait(CSM_ESCORT_PLUNDER_CARGO, {.EscortId = escort, .TeamData = TeamOfConvoy(commander, ships)});
}
void SendToServerBuyRobberyNum() { Send(CSM_ESCORT_BUY_PLUNDER_NUM); }
void SendGetSLGPlunderHistoryInfo() { Send(CSM_ESCORT_PLUNDER_RECORD); }
void SendSLGGetEscortENEMY_LIST() { Send(CSM_ESCORT_ENEMY_LIST); }
void SendGetSLGFight(const std::string& fight) { Send(CSM_FIGHT_DATA_144, {.FightId = fight}); }

const Handlers kRaids{
    {SCM_ESCORT_PLUNDERLIST, OnReciveSLGPlunderList},
    {SCM_ESCORT_IDENTIFY, OnReciveSLGPlunderIdentify},
    {SCM_ESCORT_PLUNDER_RESULT, OnReciveSLGPlunderResult, HideWaiting},
    {SCM_ESCORT_PLUNDER_RECORD, OnReciveSLGPlunderRecordList},
    {SCM_ESCORT_PLUNDER_ADD_RECORD, OnReciveSLGPlunderListRecordAdd},
    {SCM_ESCORT_ENEMY_LIST, OnReciveSLGENEMY_LIST},
    {SCM_FIGHT_DATA_144, OnReciveSLGFight},
};
}
