// Keeps which rewards for the first purchase were taken.
#include "handlers/activities/first_recharge.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/activities/beginners.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "net/codec/handlers.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_FIRST_RECHARGE;

inline namespace NetDataReceiver_Depot {
static void OnReciveTSCM_FIRST_RECHARGE_INFO(const TSCM_FIRST_RECHARGE_INFO& msg) {
  Datas<FirstRecharge>().ReceiveThreeDayRewardInfoFunc(msg);
  const bool isOpen = IsOpenByName("ReceiveThreeDayRewardUILogic");
  // The flag is raised only when the server asks for the box and the reward screen is not open
  // already. It is set before the notification, so listeners find it in place, and a message
  // without PopBox leaves an earlier flag as it was.
  if (msg.PopBox && !isOpen) Datas<FirstRecharge>().isReceiveThreeDayRewardShow = true;
  OnReceiveServerOnReciveTSCM_FIRST_RECHARGE_INFO();
}
static void OnReciveTSCM_FIRST_RECHARGE_GET_AWARD(const TSCM_FIRST_RECHARGE_GET_AWARD& msg) {
  // An award that comes before any info has nowhere to go and is left out. GetDay is the key
  // handed to PutBy.
  if (const auto info = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo)
    PutBy(info->GetInfo, msg.GetAward, &GetAwardInfo::GetDay);
  // There is no notification for a taken reward; the screens are refreshed through the UI manager
  // instead, and only once the player has arrived in the lobby.
  if (Datas<Player>().HaveArriveDepotSence) GameManager::UIManager().Reflesh();
}
static void OnReciveTSCM_FIRST_RECHARGE_ERROR(const TSCM_FIRST_RECHARGE_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Nothing is marked as taken here; that happens when the server's award message comes back.
void OnSendToServerFIRST_RECHARGE_GET_AWARD(std::uint32_t day) { Send(CSM_FIRST_RECHARGE_GET_AWARD, {.GetDay = day}); }

const Handlers kFirstRecharge{
    {SCM_FIRST_RECHARGE_INFO, OnReciveTSCM_FIRST_RECHARGE_INFO},
    {SCM_FIRST_RECHARGE_GET_AWARD, OnReciveTSCM_FIRST_RECHARGE_GET_AWARD},
    {SCM_FIRST_RECHARGE_ERROR, OnReciveTSCM_FIRST_RECHARGE_ERROR},
};
}
