// Red packets, gifts of money in the chat.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct RedPacketShannelData;

struct RedPackets : Facet {
  bool RedPacketStatus = true;      // their buttons are there
  std::int64_t RankAwardTime = 0;   // when their ranking pays, by the server's clock
};

const Dict<int, RedPacketShannelData>& RedPacketChannelDatas();   // what may be sent, by channel
const RedPacketShannelData* GetRedPacketChannelData(int channelType);
}
