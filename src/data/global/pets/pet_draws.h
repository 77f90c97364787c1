// What the next draw of pets costs. One object is shown and sent.
#pragma once
#include <optional>

#include "engine/lang.h"

namespace PROTO_POKEMON {
enum ELotteryWay : std::int32_t;
}

inline namespace GlobalDatas {
struct PetDraw {
  int currency = 0, fullPrice = 0;   // ECurrencyType
  int price = 0;                     // with the discount, without a ticket
  int discount = 10;                 // tenths of the full price
  int ticket = 0;                    // the best one that fits, of StdItem_Stuff; 0: none
  int ticketCount = 0, ticketPrice = 0;

  bool IsFree() const { return fullPrice < 1; }
  int Due() const { return ticket ? ticketPrice : price; }
  bool CanPay() const;
};
std::optional<PetDraw> NextPetDraw(PROTO_POKEMON::ELotteryWay way);   // none: the server hasn't told of it yet

// A card that makes ten draws cheaper and has run out: how many tenths it would ask for. None: there is none.
std::optional<int> LapsedPetDrawCard();
std::string SurePetText();   // after how many draws a rare one is sure
}
