#include "handlers/shops/gift_codes.h"

#include "core/doors/toasts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_GIFTCODE.h"
#include "net/codec/handlers.h"
using namespace PROTO_GIFTCODE;

void SendToServerCDKey(const std::string& code) { Send(PROTO_GIFTCODE::CM_EXCHANGE, {.giftcode = code}); }

static const char* TextOf(EError answer) {
  switch (answer) {
    case EError_Success: return "ID_Activity_CDkey_Success";
    case EError_Busy: return "ID_Activity_CDkey_Busy";
    case EError_Used: return "ID_Activity_CDkey_Used";
    case EError_Expire: return "ID_Activity_CDkey_Expire";
    case EError_Invalid: return "ID_Activity_CDkey_Invalid";
    case EError_Timeout: return "ID_Activity_CDkey_Timeout";
    case EError_Exchanged: return "ID_Activity_CDkey_Exchanged";
    case EError_NotMatchChannel: return "ID_Activity_CDkey_NotMatchChannel";
    case EError_Premature: return "ID_Activity_CDkey_Ineffective";
    case EError_InvalidPackage: return "ID_InvalidGift";
    case EError_Already: return "ID_Activity_CDkey_Already";
    default: return "ID_Activity_CDkey_Unknow";
  }
}
static void OnReceiveCDKeyResult(const TSM_EXCHANGE& msg) {
  ShowToast(Localise(TextOf(msg.error)), msg.error == EError_Success ? Positive : Refusal);
}
const Handlers kGiftCodes{{SM_EXCHANGE, OnReceiveCDKeyResult}};
