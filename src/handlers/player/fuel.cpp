// What the server sells and gives of fuel. How much the player has: currencies.cpp.
#include "handlers/player/fuel.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/text/server_time.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_STAMINA.h"
#include "net/codec/handlers.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_STAMINA;

// Keeps the server's fuel offers: the buying info in Datas<Player>(), the hours of free fuel in
// Datas<DailyGains>().StaminaGetInfo under their ID. A new list replaces the hours, and a result
// marks one of them as taken. Both end in the same notification without arguments, so listeners
// must read the data to see what changed.
inline namespace NetDataReceiver_Depot {
static void OnReceiveStaminaBuyInfo(const TSM_STAMINA_BUY_INFO& msg) {
  Datas<Player>().PlayerStaminaBuyInfo = msg;
  GameManager::UIManager().Reflesh();
}
static void OnReceiveStaminaGetList(const TSM_STAMINA_GET_LIST& msg) {
  const auto asGameTime = [&](std::uint32_t time) {
    // Carries the distance from the server's CurTime over to GameTime(): with CurTime 1000 and
    // GameTime() 50, a time of 1600 becomes 650, and a past one such as 900 becomes 50, which is
    // now. The signed 64 bits matter, as 900 - 1000 would wrap round in unsigned 32 bits.
    return std::uint32_t(std::max(std::int64_t(time) - std::int64_t(msg.CurTime), std::int64_t(0)) +
                         std::int64_t(GameTime()));
  };
  auto& gains = Datas<DailyGains>();
  gains.StaminaGetInfo.Clear();
  for (const auto& hours : msg.List) {
    hours->BeginTime = asGameTime(hours->BeginTime);
    hours->EndTime = asGameTime(hours->EndTime);
    gains.AddStaminaGetInfo(int(hours->ID), hours);
  }
  OnDelegateReceiveStaminaGetResult();
}
static void OnReceiveStaminaGetResult(const TSM_STAMINA_GET& msg) {
  // An ID that isn't in the kept list marks nothing, but listeners are told all the same.
  if (const auto taken = ValueAt(Datas<DailyGains>().StaminaGetInfo, int(msg.ID))) taken->IsGeted = true;
  OnDelegateReceiveStaminaGetResult();
}
static void OnReceiveStaminaError(const TSM_STAMINA_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerStaminaGet(std::uint32_t id) { Send(CM_STAMINA_GET, {.id = id}); }

const Handlers kFuel{
    {SM_STAMINA_BUY_INFO, OnReceiveStaminaBuyInfo},
    {SM_STAMINA_GET_LIST, OnReceiveStaminaGetList},
    {SM_STAMINA_GET, OnReceiveStaminaGetResult},
    {SM_STAMINA_ERROR, OnReceiveStaminaError},
};
}
