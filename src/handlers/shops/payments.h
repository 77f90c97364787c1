// Purchases with real money: Pay(product) from a button, and nothing else. The servers send what was bought.
#pragma once
#include "core/callback.h"

namespace PROTO_RECHARGE {
struct TItemInfo;
}

// `product` is a record of Datas<Recharge>(); its button says PriceText(*product). Taps that come too soon are refused.
void Pay(const Ref<PROTO_RECHARGE::TItemInfo>& product);

void LetPayAgain(const PROTO_RECHARGE::TItemInfo& product);   // at once: he has said no, and nothing was paid

// Offers that the server must allow before they are paid: their screens ask in their module's way,
//   if (MayAskToBuy(product)) Send(CM_PACK_BUY, …);
// and its answer, which names what it is about, goes to PayAllowed: one answer pays for one question.
bool MayAskToBuy(
    const Ref<PROTO_RECHARGE::TItemInfo>& product);   // false: another answer is due; the player reads that
void PayAllowed(bool isAllowed,
                const Ref<PROTO_RECHARGE::TItemInfo>& product);   // product none: the store hasn't got it

// Orders that another module's server numbers: the mall's. One order waits at a time, whoever asked. Their numbers are
// for goods of their own, and pay for nothing else.
bool MayOrder();                                                  // false: one waits already, and the player reads that
void BeginOrder(const Ref<PROTO_RECHARGE::TItemInfo>& product);   // as it goes out
// It has its number, and for some stores a token; a number counts once.
void PayOrder(const std::string& orderId, const std::string& token = "", bool isMalls = false);
void DropOrder();
void ForgetPayments();   // tests begin without any; the client remembers them as long as it runs

// "Buy 60 Super Diamonds for ¥ 6?" Whatever goods are called, their name hides no price, and no touch that was meant
// for something else says yes.
void AskToPay(const std::string& name, const std::string& price, Callback buy, Callback cancel = {});

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveRechargeItems;        // what is on offer
inline Notification<> OnReceiveRechargeItemStatus;   // whether it was bought before
inline Notification<> OnReceiveRechargeSuccess;      // the servers know that he has paid
inline Notification<float> OnPaid;                   // the same, and how much, in whole units of money
}
