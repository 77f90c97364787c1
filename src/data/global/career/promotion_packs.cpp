/*
 * Finds the first pack in the career's list that is neither finished nor expired, and words the
 * time it has left; without such a pack the text is empty.
 */
#include "data/global/career/promotion_packs.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/career/career.h"
#include "messages/PROTO_MYCAREER_PACK.h"
using namespace PROTO_MYCAREER_PACK;

Ref<TPack> GlobalDatas::RunningCareerPack() {
  for (const auto& pack : Datas<Career>().PveCarrerPackList)
    if (pack->BuyStatus != EPackStatus_finish && pack->ExpireTime > CurServerTime()) return pack;
  return nullptr;
}
std::string GlobalDatas::CareerPackTime() {
  const auto pack = RunningCareerPack();
  return pack ? GameUtil::TimeLeft(std::int64_t(pack->ExpireTime) - CurServerTime()) : "";
}
