// Reads what red packets may hold.
#include "data/global/social/red_packet_options.h"

#include "data/tables/meta_data.h"
#include "tables/StdRedPackage.h"

// Turns the rule rows of one channel into choices grouped by kind of packet. OptionOf copies a row
// and starts the player's amounts at their upper limits; the constructor then files the copies by
// packet_type.
static RedPacketData OptionOf(const StdRedPackage& row) {
  return {.id = row.id,
          .Desc = row.Detail,
          .MoneyType = row.currency_type,
          .CurrencyType = row.currency_type,
          .ConsumeType = row.consume_type,
          .ConsumeRatio = row.consume_ratio,
          .limitType = row.LimitType,
          .MinMoney = row.min_money,
          .MaxMoney = row.max_money,
          .MinNumber = row.package_min_num,
          .MaxNumber = row.package_max_num,
          .AddMoney = row.plus_currency,
          .AddNumber = row.plus_package,
          .Reward = row.reward,
          .RewardCurrencyType = row.reward_currency,
          .RewardProportion = row.reward_proportion,
          .Algorithm = row.algorithm,
          .CurrentMoney = row.max_money,
          .CurrentNumber = row.package_max_num};
}
RedPacketShannelData::RedPacketShannelData(const List<Row<StdRedPackage>>& rows) {
  // Without rows mChannel keeps its default and the loop below adds nothing, so the result is
  // empty but usable.
  if (rows.empty())
    LogError(Data, "a channel without red packets");
  else
    mChannel = rows[0]->channel_type;
  // Rows of types 1, 2, 1 give two choices under 1 and one under 2.
  for (const auto& row : rows) RedPacketTypes[row->packet_type].push_back(OptionOf(*row));
}
