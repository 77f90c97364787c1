// Keeps what the server tells of draws.
#include "handlers/activities/lottery_core.h"

#include "core/doors/toasts.h"
#include "data/global/activities/lottery_core.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "net/codec/handlers.h"
#include "ui/common/rewards.h"
using namespace PROTO_LOTTERY_CORE;

inline namespace NetDataReceiver_Depot {
// Makes a handler out of a message class and the store method that takes it. Because the method is
// a template argument and not a parameter, each instance is a plain function of one message and
// can stand in the table. The parentheses around the .* expression are needed, since a call binds
// more tightly than .*.
template <class Body, void (LotteryCore::*Update)(const Body&)>
static void Keep(const Body& msg) {
  (Datas<LotteryCore>().*Update)(msg);
  // Raised after the store was changed, so whoever listens for this class can read either the
  // message or the store.
  TypeEvent<Body>()(msg);
}
static void ReceiveLOTTERY_CORE_WAY(const TSCM_LOTTERY_CORE_WAY& msg) {
  Keep<TSCM_LOTTERY_CORE_WAY, &LotteryCore::UpdataLotteryInfo>(msg);
  // Comes last, so those who listen for the draw have run before the items left are shown.
  ShowItemsLeft();
}
// An error has nothing to store, so it does not go through Keep. It is still raised as an event,
// which lets a screen that awaits a draw learn that it failed.
static void ReceiveLOTTERY_CORE_ERROR(const TSCM_LOTTERY_CORE_ERROR& msg) {
  ForceErrorMsg(msg.error);
  TypeEvent<TSCM_LOTTERY_CORE_ERROR>()(msg);
}

void SendLOTTERY_CORE_SINGLE_INFO(std::uint32_t lottery) {
  Send(CSM_LOTTERY_CORE_SINGLE_INFO, {.StdLotteryCorelID = lottery});
}
void SendLOTTERY_CORE_WAY(std::uint32_t lottery, ELotteryWay way, std::uint32_t voucher) {
  Send(CSM_LOTTERY_CORE_WAY, {.StdLotteryCorelID = lottery, .LotteryWay = way, .DiscontItemId = voucher});
}
// Turns true into the single draw and false into ten. Take care to pass a real ELotteryWay for the
// other overload: a plain integer does not convert to the enum but does convert to bool, so 10
// would end up here as true and ask for a single draw.
void SendLOTTERY_CORE_WAY(std::uint32_t lottery, bool isSingle, std::uint32_t voucher) {
  SendLOTTERY_CORE_WAY(lottery, isSingle ? ELotteryWay_sigle : ELotteryWay_ten, voucher);
}
void SendLOTTERY_CORE_GET_STAGE_AWARD(std::uint32_t lottery, std::uint32_t stage) {
  Send(CSM_LOTTERY_CORE_GET_STAGE_AWARD, {.StdLotteryCorelID = lottery, .StageIdx = stage});
}
void SendLOTTERY_CORE_GLOBAL_INFO(std::uint32_t lottery) {
  Send(CSM_LOTTERY_CORE_GLOBAL_INFO, {.StdLotteryCorelID = lottery});
}
void SendLOTTERY_CORE_GLOBAL_STAGE_AWARD(std::uint32_t lottery, std::uint32_t stage) {
  Send(CSM_LOTTERY_CORE_GLOBAL_STAGE_AWARD, {.StdLotteryCorelID = lottery, .StageIdx = stage});
}
void SendLOTTERY_CORE_SHOW_LOG(std::uint32_t newestLog) { Send(CSM_LOTTERY_CORE_SHOW_LOG, {.LogID = newestLog}); }

// The class and the method of each Keep must agree, or the entry does not compile. A draw and an
// error have handlers of their own because they do more than store and tell.
const Handlers kLotteryCore{
    {SCM_LOTTERY_CORE_INFO, Keep<TSCM_LOTTERY_CORE_INFO, &LotteryCore::UpdataAllLotteryCoreInfo>},
    {SCM_LOTTERY_CORE_SINGLE_INFO, Keep<TSCM_LOTTERY_CORE_SINGLE_INFO, &LotteryCore::UpdataSingleLotteryCoreInfo>},
    {SCM_LOTTERY_CORE_WAY, ReceiveLOTTERY_CORE_WAY},
    {SCM_LOTTERY_CORE_STAGE_AWARD_UPDATE,
     Keep<TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE, &LotteryCore::UpdataLotteryStageAward>},
    {SCM_LOTTERY_CORE_GOT_REWARD, Keep<TSCM_LOTTERY_CORE_GOT_REWARD, &LotteryCore::UpdataLotteryCoreGotReward>},
    {SCM_LOTTERY_CORE_GLOBAL_INFO, Keep<TSCM_LOTTERY_CORE_GLOBAL_INFO, &LotteryCore::UpdateGLOBAL_INFO>},
    {SCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE,
     Keep<TSCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE, &LotteryCore::UpdateGLOBAL_STAGE_AWARD_UPDATE>},
    {SCM_LOTTERY_CORE_SHOW_LOG, Keep<TSCM_LOTTERY_CORE_SHOW_LOG, &LotteryCore::UpdateSHOW_LOG>},
    {SCM_LOTTERY_CORE_ERROR, ReceiveLOTTERY_CORE_ERROR}};
}
