// What was said in the lobby, by channel: the oldest first, which goes when a channel is full. An entry is a Ref to the
// message as it came: TSM_CHAT of several modules, invitations, red packets, horns …
#pragma once
#include <functional>

#include "data/global/store.h"
#include "engine/lang/any.h"

namespace PROTO_CHAT {
struct TSM_CHAT;
struct TSM_CHAT_LABA;
struct TSM_CHAT_COUNTRY;
}
namespace PROTO_CLIENT_GLOBAL_ROOM {
struct TSM_CHAT;
}
namespace PROTO_SALE_SHOP {
struct TSM_LABA;
}
namespace PROTO_SOCIAL_CHAT {
struct TSCM_CHAT_TEXT_PRIVATE;
}
namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TSCM_COUNTRY_CHAT;
}

inline namespace GlobalDatas {
// A private message, from this server or from another one.
struct WhisperData {
  bool IsLiveServerWhisper = true;
  Ref<PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE> OtherServerWhisperData;
  Ref<PROTO_CHAT::TSM_CHAT> ServerWhisperData;
};

// A line with a link in it.
struct ChatSpecial {
  Ref<PROTO_CHAT::TSM_CHAT> ChatData;
  std::string ClickText;
  Any Param;
  std::function<void(const Any&)> mChatSpecialCallback;   // gets Param
};

struct LobbyChat : Facet {
  List<Any> ComplexDataList;                                                // all but the world map's: 100
  List<Any> WorldDataList, BroadcastDatList, GuildDataList, TeamDataList;   // 50 each
  List<Ref<WhisperData>> WhisperDataList;                                   // 50
  List<Ref<PROTO_CHAT::TSM_CHAT_COUNTRY>> NationDatList;                    // 100
  List<Ref<PROTO_CLIENT_GLOBAL_ROOM::TSM_CHAT>> RoomChatDataList;           // of the player's room: 50
  List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_CHAT>>
      SLGMessageList;   // of the player's country on the world map: 50

  std::uint32_t ChatNationID = 0;   // whose talk the player reads; 0: his own nation's
  std::uint32_t NationRead() const;
  bool ChatRedPointSstatus = false, ChatInviteRedPoint = false;   // private messages, invitations of the guild
  Dict<std::string, int> GuildChatInviteCount;   // whom the player has invited since the chat was opened

  void UpdateChatMessage(const Any& message);   // files it by its class, and tells; not what blocked players say
  void ForgetGuild();                           // what was said in one that the player has left
  void ForgetTeam();                            // the same; calls for company stay

 private:
  void AddToRoom(const Ref<PROTO_CLIENT_GLOBAL_ROOM::TSM_CHAT>& chat);
  void File(const Any& message);
};
inline Notification<const Any&> OnMainUIChatContent;   // whatever was said or blown

// News of the auction and of crowd-funding, as if a player had blown a horn. None: there is nothing to tell.
Ref<PROTO_CHAT::TSM_CHAT_LABA> HornOfShop(const PROTO_SALE_SHOP::TSM_LABA& news);
}

// For the lobby's button, and whoever else asks
bool HasChatNews();
