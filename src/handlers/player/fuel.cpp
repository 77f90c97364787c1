// What the server sells of fuel. How much the player has: currencies.cpp.
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/player/player.h"
#include "messages/PROTO_STAMINA.h"
#include "net/codec/handlers.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_STAMINA;

inline namespace NetDataReceiver_Depot {
static void OnReceiveStaminaBuyInfo(const TSM_STAMINA_BUY_INFO& msg) {
  Datas<Player>().PlayerStaminaBuyInfo = msg;
  GameManager::UIManager().Reflesh();
}
static void OnReceiveStaminaError(const TSM_STAMINA_ERROR& msg) { ShowErrorMsg(msg.Error); }

const Handlers kFuel{
    {SM_STAMINA_BUY_INFO, OnReceiveStaminaBuyInfo},
    {SM_STAMINA_ERROR, OnReceiveStaminaError},
};
}
