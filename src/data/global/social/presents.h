// Presents between friends: given, received, asked for, and thanked for.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_PRESENT {
struct TActionRole;
struct TPresent;
struct TPresentGive;
}

inline namespace GlobalDatas {
struct Presents : Facet {
  using Present = PROTO_SOCIAL_PRESENT::TPresent;
  using Gift = PROTO_SOCIAL_PRESENT::TPresentGive;

  List<Ref<Present>> FriendPresentAllList;
  List<Ref<Gift>> FriendPresentGiftAllList;
  List<Ref<Present>> MySelfGiftPresentList;      // given
  List<Ref<Gift>> MySelfRecvPresentList;         // received
  List<Ref<Present>> MySelfSendAskPresentList;   // that the player asked for
  List<Ref<Present>> MySelfRecvAskPresentList;   // that others ask for
  List<Ref<Present>> MySelfRecvThanktList;
  List<Ref<PROTO_SOCIAL_PRESENT::TActionRole>> MySelfActionList;   // how often today, by friend

  std::uint32_t CheckMySelfGiftPresentForRole(const std::string& roleId) const;   // gifts to that friend today
  std::uint32_t SendAskForPresentForRole(const std::string& roleId) const;        // requests
  void AddGifgPresentMySelfAction(const std::string& roleId, int count);
  void AddAskPresentMySelfAction(const std::string& roleId, int count);

  Ref<Gift> GetMySelfRecvPresentByPresentId(std::uint32_t id) const;
  void AddMySelfRecvPresentCanGet(const Ref<Gift>& present);   // only one that waits to be taken
  void UpdateMySelfRecvPresent(const Ref<Gift>& present);
  void UpdateMySelfRecvPresent(std::uint32_t presentId, int getStatus, std::uint32_t time);   // EGetStatus
  void RemoveMySelfRecvPresent(std::uint32_t presentId);
  List<Ref<Gift>> MySelfRecvPresentListIsanGet() const { return MySelfRecvPresentList; }

  void UpdataMySelfSendAskPresent(const Ref<Present>& present);
  void UpdataRecvAskPresent(const Ref<Present>& present);
  void RemoveMySelfRecvAskPresent(std::uint32_t presentId);

  bool PresentFriendPoint() const;      // one waits to be taken
  bool AskPresentFriendPoint() const;   // there are new requests
  void SeeAskPresents() const;          // the player has seen them; remembered between runs
};

std::int64_t SecondsLeft(const PROTO_SOCIAL_PRESENT::TPresent& present);   // that it stays; 0 or less: it is gone
}
