// Reads from the rules what red packets may hold.
#include "data/global/social/red_packets.h"

#include "data/global/records.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/queries.h"
#include "tables/StdRedPackage.h"

namespace {
// Holds the choices for red packets once they are built from the rules on first use. Rows are
// grouped by channel beforehand, because RedPacketShannelData takes its channel from the first row
// it gets.
struct Options : Facet {
  Dict<int, RedPacketShannelData> byChannel;
};
}

static Dict<int, List<Row<StdRedPackage>>> RowsByChannel() {
  Dict<int, List<Row<StdRedPackage>>> channels;
  for (const auto& row : RowsInARow<StdRedPackage>()) channels[row->channel_type].push_back(row);
  return channels;
}
const Dict<int, RedPacketShannelData>& GlobalDatas::RedPacketChannelDatas() {
  auto& options = Datas<Options>().byChannel;
  // Empty means not built yet; later calls skip the tables.
  if (options.Count() == 0)
    for (const auto& [channel, rows] : RowsByChannel()) options.Add(channel, RedPacketShannelData(rows));
  return options;
}
// Null if the rules have no row for that channel.
const RedPacketShannelData* GlobalDatas::GetRedPacketChannelData(int channel) {
  return RedPacketChannelDatas().TryGet(channel);
}
