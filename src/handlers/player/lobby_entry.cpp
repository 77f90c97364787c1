// The login queue, and both ends of the player's data.
#include "handlers/player/lobby_entry.h"

#include "core/game_manager.h"
#include "data/global/player/currencies.h"
#include "data/global/player/login_account.h"
#include "data/global/ships/warships.h"
#include "handlers/ask_again.h"
#include "handlers/items/items.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/handlers.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ROOM_MAIN;

inline namespace NetDataReceiver_Depot {
void SendToServerClientReady() { Send(CM_READY); }

static void OnReceiveHandleReceiveLoginDepotWait(const TSM_WAIT& msg) {
  OnReceiveServerLoginWait(msg);
  LogInfo(Net, "{0} players are ahead in the queue, for {1} s", msg.waitcount, msg.waittime);
}
struct Arrival : Facet {
  bool isOver = false;
};
bool NewData::IsComplete() { return Datas<Arrival>().isOver; }
static void OnReceiveHandleReceiveDepotDataBegin() {
  NewData::Begin();
  Datas<Arrival>().isOver = false;
}
// What he sold, used or raised as a line broke is in no other message: open pages would go on to offer it, or show the
// price of a step that he has taken.
static void ShowWhatIsLeft() {
  OnReceiveStorageUpdate({});
  OnDelegateReceiveWarShipUpdate(nullptr);
  OnPurseChange();
  GameManager::UIManager().Reflesh();
}
static void OnReceiveHandleReceiveDepotDataEnd() {
  Datas<Arrival>().isOver = true;
  Datas<Warships>().ForgetChoiceIfGone();
  OnReceiveDepotServerEnd();
  OnReceiveDepotServerEndNext();
  ShowWhatIsLeft();
  AskAgain();
}
static void OnReceiveHandleReceiveDepotWebToken(const TSM_WEB_TOKEN& msg) {
  Datas<Account>().sQuilletWebToken = msg.token.Get();
}

const Handlers kLobbyEntry{
    {SM_WAIT, OnReceiveHandleReceiveLoginDepotWait},
    {SM_DATA_BEGIN, OnReceiveHandleReceiveDepotDataBegin},
    {SM_DATA_END, OnReceiveHandleReceiveDepotDataEnd},
    {SM_WEB_TOKEN, OnReceiveHandleReceiveDepotWebToken},
};
}
