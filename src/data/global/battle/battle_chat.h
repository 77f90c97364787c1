// The chat during a battle: what was said, the player's quick phrases, and what the player wants to hear.
#pragma once
#include "data/global/store.h"

struct StdFightChatQukwords;
struct StdFightChatTitle;
namespace PROTO_ARENA_CHAT {
struct TSM_CHAT;
}
namespace PROTO_SETTING {
struct TQuickChat;
}

inline namespace GlobalDatas {
struct BattleChats : Facet {
  List<Ref<PROTO_SETTING::TQuickChat>> mBattleChatQuicks;   // one for each page; page n belongs to title n + 1
  bool mChatDataLoad = false;                               // the quick phrases have come
  List<Ref<PROTO_ARENA_CHAT::TSM_CHAT>> BattleChat;         // accepted in this battle; its screen empties it
  int BattleChatChannel = 1;                                // EChatChannel: the camp

  void UpdateBattleChatQucikSettings(const List<Ref<PROTO_SETTING::TQuickChat>>& quicks);
  // Unless the player doesn't want to hear it. What the battle's own server passes on to all, he hears only while he
  // writes to all himself.
  void AddBattleChat(const PROTO_ARENA_CHAT::TSM_CHAT& chat, bool isFromChatService = false);
  Ref<PROTO_SETTING::TQuickChat> GetQuickChatByPage(int page) const;
  const List<Ref<PROTO_SETTING::TQuickChat>>& GetQuickAllChats() const { return mBattleChatQuicks; }
  List<Row<StdFightChatTitle>> GetOpenedStdFightChatDatas() const;   // titles whose page has come
};

List<Row<StdFightChatTitle>> GetStdFightChatDatas();
List<Row<StdFightChatQukwords>> GetStdFightChatQukwordsDatas(int page);
int GetBattleChatMode(int mode);   // the group of battles (BATTLE_TYPE) that share a page of phrases

// What this edition has.
bool IsBattleChatFunctionOpen();
bool IsBattleChatAllFunctionOpen();
bool IsMemberTaskFunctionOpen();

// What the player wants; remembered between runs. All are on at first.
bool BattleChatIsOpen();
bool BattleChatAllIsOpen();         // what both camps say
bool BattleChatBarIsOpen();         // the line to write in
int BattleChatPage(int chatMode);   // of phrases, for that group of battles
void SetBattleChatPage(int chatMode, int page);
void SetBattleChatOpen(bool open);
void SetBattleChatAllOpen(bool open);
void SetBattleChatBarOpen(bool open);
}
