// Keeps what the player takes into battles.
#include "handlers/battle/arena_items.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "core/type_events.h"
#include "data/global/battle/arena_items.h"
#include "data/global/records.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_ITEM;
using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;

inline namespace NetDataReceiver_Depot {
static void OnReceiveServerARENA_ITEM_LIST(const TSM_ARENA_ITEM_LIST& msg) {
  Datas<ArenaItems>().arenaItems = msg.ArenaItems;
  TypeEvent<TSM_ARENA_ITEM_LIST>()(msg);
}
static void Change(const TSM_ARENA_ITEM_UPDATE& msg) {
  for (const auto& item : msg.ArenaItems) Datas<ArenaItems>().UpdateArenaItem(item, true);
  TypeEvent<TSM_ARENA_ITEM_UPDATE>()(msg);
}
// After a battle (reason 1), what was used up is bought again, a second later.
static void OnReceiveServerARENA_ITEM_UPDATE(const TSM_ARENA_ITEM_UPDATE& msg) {
  if (msg.Reason != 1) return Change(msg);
  GameManager::TimeManager().RegisteTime(1, [msg] {
    Datas<ArenaItems>().AutoBuyNumSeconds = 0;
    Change(msg);
  });
}
template <class Message>
static void ChangeModes(const Message& msg) {
  for (const auto& mode : msg.ArenaItemModes) Datas<ArenaItems>().UpdateArenaItemMode(mode);
  TypeEvent<Message>()(msg);
}
static void OnReceiveServerARENA_ITEM_AUTO_BUY(const TSM_ARENA_ITEM_ERROR& msg) { ShowErrorMsg(msg.ErrorID); }

static void OnReceiveArenaSpecialEffectList(const TSCM_ARENA_SPECIAL_EFFECT_LIST& msg) {
  Datas<ArenaSpecialEffects>().mArenaSpecialEffects = msg.SpecialEffects;
  OnDelegateReceiveMessageArenaSpecialEffectList();
}
static void OnReceiveArenaSpecialEffectAdd(const TSCM_ARENA_SPECIAL_EFFECT_ADD& msg) {
  PutBy(Datas<ArenaSpecialEffects>().mArenaSpecialEffects, msg.SpecialEffect, &TSpecialEffect::ID);
  OnDelegateReceiveMessageArenaSpecialEffectList();
}
static void OnReceiveArenaSpecialEffectUpdate(const TSCM_ARENA_SPECIAL_EFFECT_UPDATE& msg) {
  for (const auto& effect : msg.SpecialEffect)
    ReplaceBy(Datas<ArenaSpecialEffects>().mArenaSpecialEffects, effect, &TSpecialEffect::ID);
  OnDelegateReceiveMessageArenaSpecialEffectList();
}
static void OnReceiveArenaSpecialEffectError(const TSCM_ARENA_SPECIAL_EFFECT_ERROR& msg) {
  ShowErrorMsg(msg.Error, true);
}

void OnSendToServerARENA_ITEM_LIST() { Send(CM_ARENA_ITEM_LIST); }
void OnSendToServerARENA_ITEM_MODE(const Ref<TArenaItemMode>& mode) {
  Send(CM_ARENA_ITEM_MODE, {.ArenaItemMode = mode});
}
void OnSendToServerARENA_ITEM_AUTO_BUY(std::uint32_t arenaItem, std::uint32_t autoBuyNum) {
  Send(CM_ARENA_ITEM_AUTO_BUY, {.ArenaItemID = arenaItem, .AutoBuyNum = autoBuyNum});
}
void OnSendToServerARENA_ITEM_SELL(std::uint32_t arenaItem, std::uint32_t count) {
  Send(CM_ARENA_ITEM_SELL, {.ArenaItemID = arenaItem, .Count = count});
}
void SendArenaSpecialEffectList() { Send(CSM_ARENA_SPECIAL_EFFECT_LIST); }
void SendArenaSpecialEffectEquipReport(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_EQUIP, {.SpecialEffectStdID = effect});
}
void SendArenaSpecialEffectUnEquipReport(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_UNEQUIP, {.SpecialEffectStdID = effect});
}
void SendArenaSpecialEffectEquipKillEffect(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_SHOW_EQUIP, {.SpecialEffectStdID = effect});
}
void SendArenaSpecialEffectUnEquipKillEffect(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_SHOW_UNEQUIP, {.SpecialEffectStdID = effect});
}

const Handlers kArenaItems{
    {SM_ARENA_ITEM_LIST, OnReceiveServerARENA_ITEM_LIST},
    {SM_ARENA_ITEM_UPDATE, OnReceiveServerARENA_ITEM_UPDATE},
    {SM_ARENA_ITEM_MODE_LIST, ChangeModes<TSM_ARENA_ITEM_MODE_LIST>},
    {SM_ARENA_ITEM_MODE_UPDATE, ChangeModes<TSM_ARENA_ITEM_MODE_UPDATE>},
    {SM_ARENA_ITEM_ERROR, OnReceiveServerARENA_ITEM_AUTO_BUY},
    {SCM_ARENA_SPECIAL_EFFECT_LIST, OnReceiveArenaSpecialEffectList},
    {SCM_ARENA_SPECIAL_EFFECT_ADD, OnReceiveArenaSpecialEffectAdd},
    {SCM_ARENA_SPECIAL_EFFECT_UPDATE, OnReceiveArenaSpecialEffectUpdate},
    {SCM_ARENA_SPECIAL_EFFECT_ERROR, OnReceiveArenaSpecialEffectError},
};
}
