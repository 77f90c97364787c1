// Offers to exchange some items for others, and how often the player took them.
#pragma once
#include "data/global/store.h"

namespace PROTO_ACTIVITY {
struct TActivity;
}
namespace PROTO_EXCHANGE {
struct TExchange;
struct TExchangeData;
}

inline namespace GlobalDatas {
struct Exchange : Facet {
  Dict<int, List<Ref<PROTO_EXCHANGE::TExchange>>> ListTExchange;               // by activity
  Dict<std::uint32_t, Ref<PROTO_EXCHANGE::TExchangeData>> StdTExchangeDatas;   // by ExchangeID

  Ref<PROTO_EXCHANGE::TExchangeData> GetTExchangeData(std::uint32_t exchangeId) const;
  std::uint32_t TimesTaken(const PROTO_EXCHANGE::TExchangeData& offer) const;
  bool CanExchange(const PROTO_EXCHANGE::TExchangeData& offer) const;   // it is left, and the player has the costs
  bool CanExchangeNow(const PROTO_EXCHANGE::TExchange& taken) const;    // of the activity centre: at its hours, too
  bool FriendExchangeRedPiont() const;                                  // the player can afford one
};
Ref<PROTO_ACTIVITY::TActivity> GetNewExchangeActivity();   // none: there is none

// Whether an offer makes itself known; remembered between runs.
bool GetFriendExchangeRedmine(const std::string& exchangeID);
void SetFriendExchangeRedmine(const std::string& exchangeID, int flag);   // 1: yes
bool IsExchangeReminderOn(std::uint32_t exchange);   // of the activity centre, for all who play on this device
void SetExchangeReminder(std::uint32_t exchange, bool isOn);
}

// For the lobby's button, and whoever else asks
bool IsNewExchangeDue();
bool HasNewExchangeNews();
