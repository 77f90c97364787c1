// Keeps quick phrases, and lets in what the player wants to hear.
#include "data/global/battle/battle_chat.h"

#include "core/device/game_prefs.h"
#include "core/doors/battle.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_SETTING.h"
#include "messages/WARSHIP.h"
#include "tables/StdFightChatQukwords.h"
#include "tables/StdFightChatTitle.h"
#include "tables/StdFunctionSwitch.h"
using namespace PROTO_ARENA_CHAT;
using PROTO_SETTING::TQuickChat;

void BattleChats::UpdateBattleChatQucikSettings(const List<Ref<TQuickChat>>& pages) {
  mChatDataLoad = true;
  for (const auto& page : pages) {
    const auto own = GetQuickChatByPage(page->page);
    if (!own) mBattleChatQuicks.push_back(page);
    if (!own) continue;
    own->name = page->name;
    for (const auto& phrase : page->info) PutBy(own->info, phrase, &PROTO_SETTING::TQuickChatWhich::index);
  }
}
Ref<TQuickChat> BattleChats::GetQuickChatByPage(int page) const {
  return FindBy(mBattleChatQuicks, &TQuickChat::page, page);
}
List<Row<StdFightChatTitle>> BattleChats::GetOpenedStdFightChatDatas() const {
  return Where(GetStdFightChatDatas(), [&](auto& title) { return bool(GetQuickChatByPage(title->id - 1)); });
}

static bool WantsToHear(const TSM_CHAT& chat, bool hearsAll) {
  if (!IsBattleChatFunctionOpen() || !BattleChatIsOpen()) return false;
  const bool isShielded = ValueAt(Datas<ChatBlacklists>().BattleShieldPlayerInfo, chat.RoleName);
  if (chat.Type != emChatChannel_All) return !isShielded && IsTeammateInBattle(chat.RoleId);
  if (!hearsAll || !IsBattleChatAllFunctionOpen()) return false;
  const bool isOwn = ToText(chat.RoleId) == Datas<Player>().RoleId();
  return isOwn || (BattleChatAllIsOpen() && !isShielded);
}
void BattleChats::AddBattleChat(const TSM_CHAT& chat, bool isFromChatService) {
  if (!WantsToHear(chat, isFromChatService || BattleChatChannel != emChatChannel_Camp)) return;
  BattleChat.push_back(chat);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BattleChat, BattleChat.back());
}

List<Row<StdFightChatTitle>> GlobalDatas::GetStdFightChatDatas() { return EveryRow<StdFightChatTitle>(); }
List<Row<StdFightChatQukwords>> GlobalDatas::GetStdFightChatQukwordsDatas(int page) {
  return SortedBy(&StdFightChatQukwords::id, RowsWhere(&StdFightChatQukwords::Tab, page));
}
int GlobalDatas::GetBattleChatMode(int mode) {   // BATTLE_TYPE
  using namespace WARSHIP;
  static const Dict<int, int> kGroups{{emBattleType_CTF, 1},        {emBattleType_FightDeath, 1},
                                      {emBattleType_Head, 1},       {emBattleType_Die, 1},
                                      {emBattleType_FlagDefine, 1}, {emBattleType_Crystal, 1},
                                      {emBattleType_Moba, 1},       {emBattleType_ESportsSeason, 1},
                                      {emBattleType_MobaPVE, 2},    {emBattleType_PVE, 3}};
  const int* group = kGroups.TryGet(mode);
  return group ? *group : 4;
}

static std::string PageKeyOf(int chatMode) {
  return Format("BattleModeChat_{0}_{1}", chatMode, Datas<Player>().RoleId());
}
int GlobalDatas::BattleChatPage(int chatMode) { return GamePrefs::GetInt(PageKeyOf(chatMode)); }
void GlobalDatas::SetBattleChatPage(int chatMode, int page) { GamePrefs::SetInt(PageKeyOf(chatMode), page); }

static bool IsOn(int functionSwitch) {
  const auto row = GetMetaData<StdFunctionSwitch>(functionSwitch);
  return row && row->status > 0;
}
bool GlobalDatas::IsBattleChatFunctionOpen() { return IsOn(FunctionSwitch::BattleChat); }
bool GlobalDatas::IsBattleChatAllFunctionOpen() { return IsOn(FunctionSwitch::BattleChatToAll); }
bool GlobalDatas::IsMemberTaskFunctionOpen() { return IsOn(FunctionSwitch::CrewTasks); }

static std::string KeyOf(const char* choice) { return choice + Datas<Player>().RoleId(); }
static bool Wants(const char* choice) { return GamePrefs::GetInt(KeyOf(choice), 1) > 0; }
bool GlobalDatas::BattleChatIsOpen() {
  return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::LiaoTian) && Wants("BattleChat_");
}
bool GlobalDatas::BattleChatAllIsOpen() { return Wants("BattleChatAll_"); }
bool GlobalDatas::BattleChatBarIsOpen() { return Wants("BattleChatBar_"); }
void GlobalDatas::SetBattleChatOpen(bool open) { GamePrefs::SetInt(KeyOf("BattleChat_"), open); }
void GlobalDatas::SetBattleChatAllOpen(bool open) { GamePrefs::SetInt(KeyOf("BattleChatAll_"), open); }
void GlobalDatas::SetBattleChatBarOpen(bool open) { GamePrefs::SetInt(KeyOf("BattleChatBar_"), open); }
