// Whom the player doesn't want to hear: a list for the lobby that all accounts of this device share, and one for the
// battle.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct ChatBlacklists : Facet {
  Dict<std::string, bool> BattleShieldPlayerInfo;   // by the names of those in the team; true: silenced

  const Dict<std::string, std::string>& ChatBlacklist();   // names by role id; read from its file when first asked for
  void AddToChatBlacklist(const std::string& roleID, const std::string& name);
  void ClearChatBlacklist();   // and its file

  bool bIsAllPlayerShield() const;

 private:
  std::optional<Dict<std::string, std::string>> mChatBlacklist;
};

bool ChackBlacklist(const std::string& roleID);   // on that list, or on the next
bool CheckSocialFriendBlackList(const std::string& relationID);
bool CheckBlackList(const std::string& roleId);   // on any list: nothing that he says is shown
List<std::string> BlockedRoles();                 // of all lists
// Goes by the account, which the chat service writes: whoever is blocked may call himself something else in his lines.
struct MessageAdapter;
bool IsSilenced(const MessageAdapter& line);
}
