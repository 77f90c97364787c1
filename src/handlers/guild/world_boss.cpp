/*
 * Keeps the state of the world boss up to date from the server's messages and sends the player's
 * requests about it. A full info message replaces the stored one, and later messages change single
 * fields in it. After each of these OnWorldBossChange tells the screens to read Datas<WorldBoss>()
 * again.
 */
#include "handlers/guild/world_boss.h"

#include "core/doors/toasts.h"
#include "data/global/guild/bosses.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "net/codec/handlers.h"
using namespace PROTO_WORLDBOSS;

inline namespace NetDataReceiver_Depot {
static void OnReciveWorldBossInfo(const TSM_WORLDBOSS_INFO& msg) {
  Datas<WorldBoss>().WorldBossInfo = msg;
  OnWorldBossChange();
}
static void OnReciveWorldBossUpdate(const TSM_WORLDBOSS_UPDATE& msg) {
  // Until a full info has arrived there is nothing to change, and the new values are dropped. The
  // reference is const, but the info behind it is not, so this writes into the stored one.
  if (const auto& boss = Datas<WorldBoss>().WorldBossInfo) {
    boss->stdbossType_id = msg.stdbossType_id;
    boss->hpvalue = msg.hpvalue;
  }
  OnWorldBossChange();
}
static void OnReciveWorldBossEncourage(const TSM_WORLDBOSS_ENCOURAGE& msg) {
  if (const auto& boss = Datas<WorldBoss>().WorldBossInfo) boss->encourage_info = msg.encourage_info;
  OnWorldBossChange();
}
// Stores the times without firing OnWorldBossChange, so a screen doesn't hear of them through that
// notification.
static void OnReciveWorldBossTime(const TSM_WORLDBOSS_TIMEINFO& msg) { Datas<WorldBoss>().WorldBossTimeInfo = msg; }
static void OnReciveWorldBossError(const TSM_WORLDBOSS_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendServerWorldBossInfo() { Send(CM_WORLDBOSS_INFO); }
void SendServerWorldBossHp() { Send(CM_WORLDBOSS_HP); }
void SendServerWorldBossEnter(std::uint32_t ship, const List<Ref<PROTO_WORLDBOSS::TShipAi>>& escorts) {
  Send(CM_WORLDBOSS_ENTER, {.ship_id = ship, .shipai_list = escorts});
}
void SendServerWorldBossEncourage(std::uint32_t boost, std::uint32_t times) {
  Send(CM_WORLDBOSS_ENCOURAGE, {.encourage_id = boost, .times = times});
}

const Handlers kWorldBoss{{SM_WORLDBOSS_INFO, OnReciveWorldBossInfo},
                          {SM_WORLDBOSS_UPDATE, OnReciveWorldBossUpdate},
                          {SM_WORLDBOSS_ENCOURAGE, OnReciveWorldBossEncourage},
                          {SM_WORLDBOSS_TIMEINFO, OnReciveWorldBossTime},
                          {SM_WORLDBOSS_ERROR, OnReciveWorldBossError}};
}
