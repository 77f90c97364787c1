// What red packets may hold, for each channel of the chat and each kind of packet.
#pragma once
#include "data/global/store.h"

struct StdRedPackage;

inline namespace GlobalDatas {
enum ERedPacketChannelType { EPacketType_Default, EPacketType_Broadcast, EPacketType_Fleet, EPacketType_Public };
enum ERedPacketType { EType_Ordinary = 1, EType_Luck, EType_Password };

// One choice, and what the player made of it.
struct RedPacketData {
  int id = 0;
  std::string Desc;
  int MoneyType = 0;   // ECurrencyType; the same as CurrencyType
  int CurrencyType = 0, ConsumeType = 0, ConsumeRatio = 0, limitType = 0;
  int MinMoney = 0, MaxMoney = 0, MinNumber = 0, MaxNumber = 0, AddMoney = 0, AddNumber = 0;
  int Reward = 0, RewardCurrencyType = 0, RewardProportion = 0, Algorithm = 0;
  int CurrentMoney = 0, CurrentNumber = 0;   // at first the most that is allowed
};

// How much of its own currency a packet holds for that price.
inline int WorthOfPacket(int price, int ratio, int algorithm) {
  return algorithm == 0 ? price * ratio : ratio != 0 ? price / ratio : 0;
}

using RedPacketTypeData = List<RedPacketData>;   // the choices for one kind of packet
struct RedPacketShannelData {
  int mChannel = EPacketType_Default;
  Dict<int, RedPacketTypeData> RedPacketTypes;   // by ERedPacketType, in the order of the rules

  RedPacketShannelData() = default;
  explicit RedPacketShannelData(const List<Row<StdRedPackage>>& data);   // the rows of one channel
};
}
