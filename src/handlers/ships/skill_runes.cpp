// Keeps runes, and tells which ones came.
#include "handlers/ships/skill_runes.h"

#include "core/doors/toasts.h"
#include "data/global/ships/skill_runes.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_SKILL_RUNES;

inline namespace NetDataReceiver_Depot {
static void ShowGetRunesTips(std::uint32_t item) {
  const auto row = GetMetaData<StdItem_Stuff>(int(item));
  if (row)
    ShowToast({.mDesc = Localise("ID_Info_GainStuff", row->item_name, 1),
               .mMsgType = Positive,
               .mItemToastData = ItemToastData{.itemId = row->id, .mNumber = 1}});
}

// The whole list comes in several messages; this one goes before them.
static void ReceiveSKILL_RUNES_INFO_INIT() {
  Datas<SkillRunes>().RunesInfos.Clear(), Datas<SkillRunes>().RunesSlotInfos.Clear();
}
static void ReceiveSKILL_RUNES_INFO(const TSM_SKILL_RUNES_INFO& msg) {
  Datas<SkillRunes>().ReceiveSKILL_RUNES_INFO(msg);
  OnReceiveSKILL_RUNES_INFO();
}
static void ReceiveSKILL_RUNES_GET(const TSM_SKILL_RUNES_GET& msg) { ShowGetRunesTips(msg.ItemStdId); }
static void ReceiveSKILL_RUNES_APPEND(const TSM_SKILL_RUNES_APPEND& msg) {
  Datas<SkillRunes>().AddRunes(msg.RunesInfo);
  ShowGetRunesTips(msg.ItemStdId);
  OnReceiveSKILL_RUNES_INFO();
}

static void ReceiveSKILL_RUNES_INLAY(const TSM_SKILL_RUNES_INLAY& msg) {
  Datas<SkillRunes>().SetRunesApply(msg);
  OnReceiveSKILL_RUNES_INLAY(msg.SkillStdId);
}
static void ReceiveSKILL_RUNES_DOWN(const TSM_SKILL_RUNES_DOWN& msg) {
  Datas<SkillRunes>().SetRunesDown(msg);
  OnReceiveSKILL_RUNES_DOWN(msg.SkillStdId);
}
static void ReceiveSKILL_RUNES_LOCK(const TSM_SKILL_RUNES_LOCK& msg) {
  Datas<SkillRunes>().SetRunesLock(msg);
  OnReceiveSKILL_RUNES_LOCK(msg.RunesSID);
}
static void ReceiveSKILL_RUNES_SOLT_STAR_UP(const TSM_SKILL_RUNES_SOLT_STAR_UP& msg) {
  Datas<SkillRunes>().SetRunesSlotInfo(msg);
  OnReceiveSKILL_RUNES_SOLT_STAR_UP(msg.SkillStdId);
}
static void ReceiveSKILL_RUNES_OPEN(const TSM_SKILL_RUNES_OPEN& msg) {
  Datas<SkillRunes>().UpdateRunesSlotInfo(msg.SkillInfo);
  OnReceiveSKILL_RUNES_OPEN(msg.SkillInfo->SkillStdId);
}
static void ReceiveSKILL_RUNES_ERROR(const TSM_SKILL_RUNES_ERROR& msg) { ShowErrorMsg(msg.error, true); }

void SendSKILL_RUNES_INFO() { Send(CM_SKILL_RUNES_INFO); }
void SendSKILL_RUNES_INLAY(std::uint32_t skill, const std::string& rune) {
  Send(CM_SKILL_RUNES_INLAY, {.SkillStdId = skill, .RunesSID = rune});
}
void SendSKILL_RUNES_DOWN(std::uint32_t skill, const std::string& rune) {
  Send(CM_SKILL_RUNES_DOWN, {.SkillStdId = skill, .RunesSID = rune});
}
void SendSKILL_RUNES_LOCK(std::uint32_t skill, const std::string& rune, bool isLock) {
  Send(CM_SKILL_RUNES_LOCK, {.SkillStdId = skill, .RunesSID = rune, .IsLock = isLock});
}
void SendSKILL_RUNES_BREAK(const List<std::string>& runes) {
  Send(CM_SKILL_RUNES_BREAK, {.RunesSID = {runes.begin(), runes.end()}});
}
void SendSKILL_RUNES_SOLT_STAR_UP(std::uint32_t skill) { Send(CM_SKILL_RUNES_SOLT_STAR_UP, {.SkillStdId = skill}); }
void SendSkillRunesOpen(std::uint32_t skill) { Send(CM_SKILL_RUNES_OPEN, {.SkillStdId = skill}); }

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
