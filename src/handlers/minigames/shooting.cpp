/*
 * Hands what the server says of the target range to its screen, and sends the player's shots and
 * requests. Of the messages only the info is stored, in Datas<SmallGames>().StInfo; items, hits
 * and log go straight to the listeners. A shot puts up the waiting screen, and the handlers are
 * registered with HideWaiting for its end.
 */
#include "handlers/minigames/shooting.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/minigames/small_games.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SHOOTING.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_SHOOTING;

inline namespace NetDataReceiver_Depot {
static void OnItems(const TSM_SHOOTINGITEMLIST& msg) { OnReceiveShootItemListDelegate(msg); }
void TellHit(const HitItem& hit) {
  const auto item = FindMetaData<StdItem_Stuff>(int(hit.id));
  // An id that the table of goods doesn't have is passed over without a toast.
  if (item) ShowToast(Localise("ID_Info_GainStuff", item->item_name, hit.num), Positive);
}
static void OnHits(const TSM_HITITEMLIST& msg) {
  OnReceiveHitItemListDelegate(msg);
  // Counted after the call, so a listener that unsubscribes while it is told is gone by now, and
  // toasts take over.
  if (!OnReceiveHitItemListDelegate.Count())   // he has left
    for (const auto& hit : msg.items) TellHit(*hit);
}
static void OnLog(const TSM_SHOOTINGLOG& msg) { OnReceiveShootLogDelegate(msg); }
static void OnInfo(const TSM_SHOOTINGINFO& msg) {
  constexpr std::uint32_t kForAScreen = 1;   // Opt up to here
  Datas<SmallGames>().StInfo = msg;
  // StInfo is stored whatever Opt says, but 0 and 1 alone are announced; from 2 on the change is
  // silent.
  if (msg.Opt <= kForAScreen) OnReceiveShootInfoDelegate();
}
static void OnError(const PROTO_SHOOTING::TSM_ERROR& msg) {
  ForceErrorMsg(msg.error);
  OnReceiveShootErrorDelegate();
}

void SendToServerShootOpen() { Send(CM_SHOOTING_OPEN, {}); }
void SendToServerShootClose() { Send(CM_SHOOTING_CLOSE); }
void SendToServerShoot() {
  Send(CM_SHOOTING, {});
  ShowWaitingUI();
}
void SendToServerShootEffectEnd() { Send(CM_SHOOTING_EFFECT_END); }
void SendToServerShootInfo() { Send(CM_SHOOTING_INFO); }

const Handlers kShooting{{SM_SHOOTINGITEMLIST, OnItems, HideWaiting},
                         {SM_HITITEMLIST, OnHits, HideWaiting},
                         {SM_SHOOTINGINFO, OnInfo, HideWaiting},
                         {SM_SHOOTINGLOG, OnLog, HideWaiting},
                         {PROTO_SHOOTING::SM_ERROR, OnError, HideWaiting}};
}
