// Draws of all kinds: what the player drew, and his rewards for many draws. Each answer is told as a TypeEvent of its
// class, after the store has it.
#pragma once
#include "core/type_events.h"

namespace PROTO_LOTTERY_CORE {
enum ELotteryWay : std::int32_t;
struct TSCM_LOTTERY_CORE_ERROR;
struct TSCM_LOTTERY_CORE_GLOBAL_INFO;
struct TSCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE;
struct TSCM_LOTTERY_CORE_GOT_REWARD;
struct TSCM_LOTTERY_CORE_INFO;
struct TSCM_LOTTERY_CORE_SHOW_LOG;
struct TSCM_LOTTERY_CORE_SINGLE_INFO;
struct TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE;
struct TSCM_LOTTERY_CORE_WAY;
}

inline namespace NetDataReceiver_Depot {
// `lottery` is a row of StdLotteryCore, `stage` counts from 0.
void SendLOTTERY_CORE_SINGLE_INFO(std::uint32_t lottery);
void SendLOTTERY_CORE_WAY(std::uint32_t lottery, PROTO_LOTTERY_CORE::ELotteryWay way, std::uint32_t voucher);
void SendLOTTERY_CORE_WAY(std::uint32_t lottery, bool isSingle, std::uint32_t voucher);   // else ten
void SendLOTTERY_CORE_GET_STAGE_AWARD(std::uint32_t lottery, std::uint32_t stage);
void SendLOTTERY_CORE_GLOBAL_INFO(std::uint32_t lottery);
void SendLOTTERY_CORE_GLOBAL_STAGE_AWARD(std::uint32_t lottery, std::uint32_t stage);
void SendLOTTERY_CORE_SHOW_LOG(std::uint32_t newestLog);
}
