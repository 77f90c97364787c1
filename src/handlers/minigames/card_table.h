// What the card game's own server says of the table, and what the player does there.
#pragma once
#include "engine/lang.h"

namespace PROTO_DDZ_ARENA_BATTLE {
// Names alone are enough for the references below; a listener that reads a message's fields
// includes the header of PROTO_DDZ_ARENA_BATTLE itself.
struct TSCM_DDZ_BRIGHT_CARD;
struct TSCM_DDZ_CALL_POINT;
struct TSCM_DDZ_CALL_TURN;
struct TSCM_DDZ_CARD_OUT;
struct TSCM_DDZ_CARD_OUT_PASS;
struct TSCM_DDZ_CARD_OUT_TURN;
struct TSCM_DDZ_DEAL_CARDS;
struct TSCM_DDZ_MULTIPLE_ADD;
struct TSCM_DDZ_REPORT_CLASSIC;
struct TSCM_DDZ_TRUSTEE;
struct TSCM_DDZ_USE_ITEM;
}

inline namespace NetDataReceiver_Poker {
// The table's state is in Datas<Landlord>() before they are called.
inline Notification<> OnDelegateReciveClassicLandArenaInfoRES, OnDelegateReciveClassicLandArenaInfo;
// The cards come with the message and are not put into Datas<Landlord>() by its handler, so a
// listener must take what it needs during the call.
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_DEAL_CARDS&> OnDelegateReciveClassicLandDealCards;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_BRIGHT_CARD&> OnDelegateReciveClassicLandBright;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CALL_TURN&> OnDelegateReciveClassicTurnCallLand;
// LootLandScore already takes this call in: after a call of 1, a call of 2 finds 2 there, so a
// listener can't learn from it what the highest was before.
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CALL_POINT&> OnDelegateReciveClassicLandLootLand;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_MULTIPLE_ADD&> OnDelegateReciveClassicLandAddScord;
// CurLandTurn has the new turn by now, as with the turn to call.
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT_TURN&> OnDelegateReciveClassicLandTurnLandOutCard;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT&> OnDelegateReciveClassicLandOutCard;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT_PASS&> OnDelegateReciveClassicLandPassCard;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_TRUSTEE&> OnDelegateReciveClassicLandTrustee;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_USE_ITEM&> OnDelegateReciveClassicLandUseProp;
inline Notification<const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_REPORT_CLASSIC&> OnDelegateReciveClassicLandReport;

void SendServerCalssicLandArenaInfoRES();   // how everything stands
void SendServerCalssicLandBright(std::uint32_t seat);
void SendServerCalssicLandDealCardsReady(std::uint32_t seat);
// The bid goes out as it is, without being compared with LootLandScore.
void SendServerClassicLandLootLand(std::uint32_t turn, std::uint32_t seat, int bid);
void SendServerClassicLandAddScord(std::uint32_t seat, int multipleAdd);   // EMultipleAdd
void SendServerClassicLandOutCardReady(std::uint32_t seat);
// The cards go out in the order given, and whether they may be played isn't tested here.
void SendServerClassicLandOutCard(std::uint32_t turn, std::uint32_t seat, const List<int>& cards);
void SendServerClassicLandPassCard(std::uint32_t turn, std::uint32_t seat);
void SendServerClassicLandTrustee(std::uint32_t seat, bool isTrustee);
}
