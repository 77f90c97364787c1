// Keeps the runes, and what lies in which slot.
#include "handlers/ships/skill_runes.h"

#include "core/doors/toasts.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_SKILL_RUNES;

// Keeps runes and slots in Datas<SkillRunes>() as the server reports them, and shows a toast for
// each rune gained. Most handlers write to the store and then raise a notification, usually
// without arguments, so listeners have to read the store again. Requests change nothing on the
// client by themselves. This function makes the toast for one piece of an item, and shows nothing
// if the item has no row in its table.
static void ShowGetRunesTips(std::uint32_t itemId) {
  if (const auto item = GetMetaData<StdItem_Stuff>(int(itemId)))
    ShowToast({.mDesc = Localise("ID_Info_GainStuff", ToText(item->item_name), 1),
               .mMsgType = Positive,
               .mItemToastData = ItemToastData{.itemId = item->id, .mNumber = 1}});
}

inline namespace NetDataReceiver_Depot {
// Empties the store without telling anyone; listeners hear of it when the next SM_SKILL_RUNES_INFO
// comes.
static void ReceiveSKILL_RUNES_INFO_INIT() { Datas<SkillRunes>().ForgetAll(); }
static void ReceiveSKILL_RUNES_INFO(const TSM_SKILL_RUNES_INFO& msg) {
  Datas<SkillRunes>().ReceiveSKILL_RUNES_INFO(msg);
  OnReceiveSKILL_RUNES_INFO();
}
static void ReceiveSKILL_RUNES_INLAY(const TSM_SKILL_RUNES_INLAY& msg) {
  Datas<SkillRunes>().SetRunesApply(msg);
  OnReceiveSKILL_RUNES_INLAY();
}
static void ReceiveSKILL_RUNES_DOWN(const TSM_SKILL_RUNES_DOWN& msg) {
  Datas<SkillRunes>().SetRunesDown(msg);
  OnReceiveSKILL_RUNES_DOWN();
}
static void ReceiveSKILL_RUNES_LOCK(const TSM_SKILL_RUNES_LOCK& msg) {
  Datas<SkillRunes>().SetRunesLock(msg);
  OnReceiveSKILL_RUNES_LOCK();
}
static void ReceiveSKILL_RUNES_SOLT_STAR_UP(const TSM_SKILL_RUNES_SOLT_STAR_UP& msg) {
  Datas<SkillRunes>().SetRunesSlotInfo(msg);
  OnReceiveSKILL_RUNES_SOLT_STAR_UP();
}
static void ReceiveSKILL_RUNES_OPEN(const TSM_SKILL_RUNES_OPEN& msg) {
  // Without SkillInfo there is neither a slot to update nor a SkillStdId to pass on, so the
  // message is dropped and nobody is told.
  if (!msg.SkillInfo) return;
  Datas<SkillRunes>().UpdateRunesSlotInfo(msg.SkillInfo);
  OnReceiveSKILL_RUNES_OPEN(msg.SkillInfo->SkillStdId);
}
// Only shows the toast; the store stays as it was. It is SM_SKILL_RUNES_APPEND that brings a rune
// to keep.
static void ReceiveSKILL_RUNES_GET(const TSM_SKILL_RUNES_GET& msg) { ShowGetRunesTips(msg.ItemStdId); }
static void ReceiveSKILL_RUNES_APPEND(const TSM_SKILL_RUNES_APPEND& msg) {
  ShowGetRunesTips(msg.ItemStdId);
  // The toast has been shown by now, whether or not the rune itself came along. No notification
  // follows, so an open list of runes doesn't learn of the new one from here.
  if (msg.RunesInfo) Datas<SkillRunes>().AddRunes(msg.RunesInfo);
}
static void ReceiveSKILL_RUNES_ERROR(const TSM_SKILL_RUNES_ERROR& msg) { ForceErrorMsg(msg.error); }

void SendSKILL_RUNES_INFO() { Send(CM_SKILL_RUNES_INFO); }
void SendSKILL_RUNES_INLAY(std::uint32_t skill, const std::string& rune) {
  Send(CM_SKILL_RUNES_INLAY, {.SkillStdId = skill, .RunesSID = rune});
}
void SendSKILL_RUNES_DOWN(std::uint32_t skill, const std::string& rune) {
  Send(CM_SKILL_RUNES_DOWN, {.SkillStdId = skill, .RunesSID = rune});
}
// Sends the state that is wanted, not a switch to the other one, so asking twice for the same
// state asks for nothing new.
void SendSKILL_RUNES_LOCK(std::uint32_t skill, const std::string& rune, bool isLocked) {
  Send(CM_SKILL_RUNES_LOCK, {.SkillStdId = skill, .RunesSID = rune, .IsLock = isLocked});
}
void SendSKILL_RUNES_BREAK(const List<std::string>& runes) {
  TCM_SKILL_RUNES_BREAK ask;
  // The ids are copied one by one into the message's own list. An empty list isn't held back: the
  // request then goes out without any runes.
  for (const std::string& rune : runes) ask.RunesSID.push_back(rune);
  Send(CM_SKILL_RUNES_BREAK, ask);
}
// Names only the skill, not a rune: what grows is the slot. The answer goes into the store through
// SetRunesSlotInfo.
void SendSKILL_RUNES_SOLT_STAR_UP(std::uint32_t skill) { Send(CM_SKILL_RUNES_SOLT_STAR_UP, {.SkillStdId = skill}); }
void SendSkillRunesOpen(std::uint32_t skill) { Send(CM_SKILL_RUNES_OPEN, {.SkillStdId = skill}); }

// The entry for SM_SKILL_RUNES_INFO_INIT has a handler without a parameter, as nothing is read
// from that message.
const Handlers kSkillRunes{{SM_SKILL_RUNES_INFO_INIT, ReceiveSKILL_RUNES_INFO_INIT},
                           {SM_SKILL_RUNES_INFO, ReceiveSKILL_RUNES_INFO},
                           {SM_SKILL_RUNES_INLAY, ReceiveSKILL_RUNES_INLAY},
                           {SM_SKILL_RUNES_DOWN, ReceiveSKILL_RUNES_DOWN},
                           {SM_SKILL_RUNES_LOCK, ReceiveSKILL_RUNES_LOCK},
                           {SM_SKILL_RUNES_SOLT_STAR_UP, ReceiveSKILL_RUNES_SOLT_STAR_UP},
                           {SM_SKILL_RUNES_OPEN, ReceiveSKILL_RUNES_OPEN},
                           {SM_SKILL_RUNES_GET, ReceiveSKILL_RUNES_GET},
                           {SM_SKILL_RUNES_APPEND, ReceiveSKILL_RUNES_APPEND},
                           {SM_SKILL_RUNES_ERROR, ReceiveSKILL_RUNES_ERROR}};
}
