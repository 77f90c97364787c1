// With whom the player has private talks: the latest first, kept on this device for each of his roles.
#pragma once
#include "data/global/store.h"

namespace PROTO_COMMON {
struct TRoleInfo;
}

inline namespace GlobalDatas {
struct HistoryMember {
  std::string RoleId;
  int GroupId = 0;                         // his server; 0: the player's own
  std::string ImId;                        // his account in the chat; empty: not known yet
  Ref<PROTO_COMMON::TRoleInfo> RoleInfo;   // none: not known yet
};

struct HistoryChatMembers : Facet {
  const List<Ref<HistoryMember>>& GetHistoryMembers();   // reads the file when first asked
  Ref<HistoryMember> GetHistoryMemebr(const std::string& roleId);
  Ref<HistoryMember> GetHistoryMemebrByIm(const std::string& account);
  void AddHistory(const std::string& roleId, int groupId = 0, const std::string& account = "");   // or to the front
  void RemoveHistory(const std::string& roleId);
  bool SetRole(const Ref<PROTO_COMMON::TRoleInfo>& role);   // who he is, and his account; false: he is none of them

 private:
  void LoadHistory();
  void SaveHistory() const;
  std::string mRole;   // whose partners these are
  List<Ref<HistoryMember>> mHistorys;
};
}
