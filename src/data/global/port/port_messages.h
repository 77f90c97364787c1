// What happened in the home port, who likes it, and the names that such messages are made of.
#pragma once
#include "data/global/store.h"

namespace PROTO_NAVALPORTMESSAGE {
struct NPMessageData;
}
namespace PROTO_NAVALPORTROLE {
struct TSM_NP_WORKLIKE_INFO;
}

inline namespace GlobalDatas {
struct PortMessages : Facet {
  using Message = PROTO_NAVALPORTMESSAGE::NPMessageData;

  List<Ref<Message>> mNavalPortMessageList, mNavalPortMessageLikeList;   // LikeList: visits
  bool HasNews = false;                                                  // since the list was open last
  std::uint32_t WorkLikeCount = 0;                                       // of the player's works
  Ref<PROTO_NAVALPORTROLE::TSM_NP_WORKLIKE_INFO> WorkLikeInfo;           // what the player likes

  List<Ref<Message>>& GetNavalPortMessageList() { return mNavalPortMessageList; }
  List<Ref<Message>>& GetNavalPortMessageLikeList() { return mNavalPortMessageLikeList; }
  List<Ref<Message>> GetSortedNavalPortMessageList(bool filtDianZan, int maxCount) const;   // true: no visits
  bool CheckFriendWrokHasLiked(const std::string& workId) const;
};

constexpr std::uint32_t kPortLiked = 1008;   // the kind of message that visitors leave

// The whole of it, as its kind says it
std::string GetNavalPortMessageText(const Ref<PROTO_NAVALPORTMESSAGE::NPMessageData>& data);
// The pieces of a message; empty or 0 when it lacks them
std::string GetNavalPortMessageFormater(const Ref<PROTO_NAVALPORTMESSAGE::NPMessageData>& data);
int GetIntNavalPortMessageParam(const Ref<PROTO_NAVALPORTMESSAGE::NPMessageData>& data, int idx);
std::string GetStringNavalPortMessageParam(const Ref<PROTO_NAVALPORTMESSAGE::NPMessageData>& data, int idx);

// Names by id; empty: unknown
std::string GetMemberNameWithMemberId(int id);
std::string GetCommanderNameWithCommanderId(int id);
std::string GetBuildingNameWithBuildingId(int id);
std::string GetWarshipName(int id);
std::string GetWeaponName(int id);
std::string GetBuildingSkinName(int id);
std::string GetRoleRankName(int id);
std::string GetItemNameWithItemId(int id);
std::string GetNavalPortBufferName(int id);
std::string GetNavalPortExploreName(int exploreId);   // "Reef-North"
}
