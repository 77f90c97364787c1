// Codes from events and from the publisher.
#include "messages/PROTO_GIFTCODE.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::gift_codes {
using namespace PROTO_GIFTCODE;

// Answers a gift code with a result, and gives the items of the one valid code once for each room.
const NumberName kCodeUsed{"code {0}"};
static EError Judge(Room& room, const std::string& code) {
  if (code == "USED") return EError_Used;
  if (code != "WELCOME") return EError_Invalid;
  // The mark is set in the same step that reads it, before anything is given, so a repeated code
  // gets EError_Exchanged and no items.
  if (std::exchange(room.Number(kCodeUsed, code), 1)) return EError_Exchanged;
  constexpr std::uint32_t kDiamonds = 2102, kEnsign = 1502123;   // the portrait that comes by code
  Give(room, kDiamonds, 100);
  Give(room, kEnsign, 1);
  return EError_Success;
}
static void TakeCode(Room& room, const TCM_EXCHANGE& ask) {
  room.Send(SM_EXCHANGE, {.error = Judge(room, std::string(ask.giftcode))});
}
const Answers kCodes{{CM_EXCHANGE, TakeCode}};
}
