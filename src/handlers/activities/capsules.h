// Machines for capsules: Datas<SmallGames>().GachaDic.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnCapsuleChange;     // whatever a machine holds, has given or sold
inline Notification<int> OnCapsuleTried;   // how many levels it has risen; less than 0: it fell
inline Notification<> OnCapsuleOffer;      // Gacha::awardInfo is there
inline Notification<> OnCapsuleUnpaid;     // he has too few coins

void AskCapsuleMachine(std::uint32_t machine);   // of StdCapsule; once
void DrawCapsule(std::uint32_t machine);
void RaiseCapsule(std::uint32_t machine, bool isProtected);
void AskCapsuleOffer(std::uint32_t machine);
void TakeCapsuleOffer(std::uint32_t machine, std::uint32_t place);   // in its award, from 0
void BuyWithFragments(std::uint32_t machine, std::uint32_t tab,
                      std::uint32_t goods);   // of StdCapsuleExchange, StdCapsuleCommodity
}
