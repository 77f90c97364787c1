// Items that keep a lost ranked battle from costing points, for a while or some times.
#include "data/global/player/buff_items.h"
#include "messages/PROTO_LADDER.h"
#include "net/codec/handlers.h"
using namespace PROTO_LADDER;

inline namespace NetDataReceiver_Depot {
static void OnReceiveScoreInfo(const TSM_PROTECT_SCORE_INFO& msg) {
  Datas<BuffItems>().AddRageManagerItem(msg.ItemId, msg.DueTime, {msg.ResidueDailyCnt, msg.ResidueTotalCnt});
  OnReceiveRateManageItem();
}
static void OnReceiveScoreDue(const TSM_PROTECT_SCORE_NOTENOUGH& msg) {   // its time is over, or it was used up
  Datas<BuffItems>().DeleteManagerItemById(msg.ItemId);
  Datas<BuffItems>().PushExpiredBuffRecording(int(msg.ItemId));
  OnReceiveRateManageItem();
}

const Handlers kScoreCards{
    {SM_PROTECT_SCORE_INFO, OnReceiveScoreInfo},
    {SM_PROTECT_SCORE_DUE, OnReceiveScoreDue},
    {SM_PROTECT_SCORE_NOTENOUGH, OnReceiveScoreDue},
};
}
