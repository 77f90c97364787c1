// Keeps what the server tells of the player's convoys.
#include "handlers/worldmap/escorts.h"

#include "core/doors/toasts.h"
#include "data/global/worldmap/escorts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

// Mirrors the player's convoys, the cargoes on offer and the day's counts in Datas<Escorts>(),
// notifying listeners after each change. Requests go out through the functions that send and are
// answered by the handlers in kEscorts. TeamOfConvoy is shared with the raids, which send their
// ships in the same form.
inline namespace NetDataReceiver_Depot {
static void OnReciveSLGEscortInfo(const TSCM_ESCORT_INFO& msg) {
  Datas<Escorts>().EscortInfo = msg;
  OnDelegateReciveSLGEscortInfo();
}
// Mind the similar names: convoys under way are in EscrotIngList, while EscortList, filled by the
// next handler, holds the cargoes on offer.
static void OnReciveSLGEscortList(const TSCM_ESCORT_LIST& msg) {
  Datas<Escorts>().EscrotIngList = msg.EscortList;
  OnDelegateReciveSLGEscortingList();
}
static void OnReciveSLGCargoList(const TSCM_ESCORT_CARGOLIST& msg) {
  Datas<Escorts>().EscortList = msg.CargoList;
  OnDelegateReciveSLGEscortList();
}
// Stores nothing; it is only a signal to listeners.
static void OnReciveSLGEscortStart(const TSCM_ESCORT_START&) { OnDelegateReciveSLGEscortStart(); }
// Hands the changed convoys to the store instead of replacing the list, but raises the same
// notification as the full list.
static void OnReciveSLGEscortUpdateList(const TSCM_ESCORT_UPDATE& msg) {
  Datas<Escorts>().UpdateEscortingList(msg.EscortList);
  OnDelegateReciveSLGEscortingList();
}
static void OnReciveSLGEscortGetReward(const TSCM_ESCORT_GET_REWARD_SUCCESS&) {
  ShowToast(Localise("ID_SLG_Sscort_GetRewardSucess"), Positive);
}
static void OnReciveSLGReadFightRecord(const TSCM_ESCORT_UPDATE_NOREAD_FIGHT_NUM& msg) {
  // EscortInfo is null until the day's counts have come. The number is then dropped, though
  // listeners are still notified.
  if (const auto& today = Datas<Escorts>().EscortInfo) today->NoReadFightRecord = msg.NoReadFightNum;
  OnDelegateReciveSLGReadFightRecord();
}
static void OnReciveSLGEscortError(const TSCM_ESCORT_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendSLGGetEscortInfo() { Send(CSM_ESCORT_INFO); }
void SendSLGEscortItemList() { Send(CSM_ESCORT_LIST); }
void SendSLGGetEscortItemList() { Send(CSM_ESCORT_SEARCH_CARGOLIST); }
void SendSLGRefershEscortItem() { Send(CSM_ESCORT_SEARCH_CARGO); }
// The order of the ships is their place in the team, counted from 0: ships 40 and 12 become Index
// 0 with 40 and Index 1 with 12. No ships give an empty list.
PROTO_SOCIAL_SLG_ESCORT::TCltTeamData TeamOfConvoy(std::uint32_t commander, const List<std::uint32_t>& ships) {
  PROTO_SOCIAL_SLG_ESCORT::TCltTeamData team{.CommandID = commander};
  for (std::uint32_t place = 0; place < ships.size(); ++place)
    team.FightWarshipList.push_back(
        PROTO_SOCIAL_SLG_ESCORT::TCltFightWarship{.Index = place, .WarshipStdId = ships[place]});
  return team;
}
void SendSLGEscortStart(std::uint32_t cargo, std::uint32_t commander, const List<std::uint32_t>& ships) {
  Send(CSM_ESCORT_CARGO, {.CargoIndexId = cargo, .TeamData = TeamOfConvoy(commander, ships)});
}
void SendSLGEscortGetReward(const std::string& escort) { Send(CSM_ESCORT_GET_REWARD, {.EscortId = escort}); }
void SendSLGPlunderFastComplete(const std::string& escort) { Send(CSM_ESCORT_FAST_COMPLETE, {.EscortId = escort}); }

// The error also hides the waiting sign, because a raid is sent with SendAndWait and may be
// answered by this error instead of a result.
const Handlers kEscorts{
    {SCM_ESCORT_INFO, OnReciveSLGEscortInfo},
    {SCM_ESCORT_LIST, OnReciveSLGEscortList},
    {SCM_ESCORT_CARGOLIST, OnReciveSLGCargoList},
    {SCM_ESCORT_START, OnReciveSLGEscortStart},
    {SCM_ESCORT_UPDATE, OnReciveSLGEscortUpdateList},
    {SCM_ESCORT_GET_REWARD_SUCCESS, OnReciveSLGEscortGetReward},
    {SCM_ESCORT_UPDATE_NOREAD_FIGHT_NUM, OnReciveSLGReadFightRecord},
    {SCM_ESCORT_ERROR, OnReciveSLGEscortError, HideWaiting},
};
}
