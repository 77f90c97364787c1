// Lines of the chat service. Each is kept once, and filed under every tab that shows it.
#pragma once
#include "core/doors/chat.h"
#include "data/global/store.h"

namespace CHAT_SERVICE {
struct ChatMessage;
struct MessageInfoExt;
struct RoleInfoExt;
}

inline namespace GlobalDatas {
struct MessageAdapter {
  explicit MessageAdapter(const CHAT_SERVICE::ChatMessage& message);

  Ref<CHAT_SERVICE::ChatMessage> Message;
  Ref<CHAT_SERVICE::MessageInfoExt> MessageExt;   // channel, kind and sender; none: damaged
  const std::string& MsgId() const;
  const std::string& SenderId() const;   // his account
  const std::string& TalkId() const;     // the room, the group, or the partner's account
  std::int64_t Seconds() const;          // Unix time
  int Channel() const;                   // -1: damaged, as is the kind
  SocialChatType ChatType() const;
  Ref<CHAT_SERVICE::RoleInfoExt> Sender() const;   // none: the game
  std::string RoleId() const;
  bool IsOwn() const;
  std::string Text() const;   // as typed; empty for cards
};

struct MessageGroupList {
  List<Ref<MessageAdapter>> Messages;   // the oldest first
  List<Ref<MessageAdapter>> GetListBykey(const std::string& talk) const;
  bool HasMessage(const Ref<MessageAdapter>& message) const { return Messages.Contains(message); }
};

struct MessageFeature : Facet {
  enum Place { Last, Older };   // Older: where its time belongs
  // False: it is there already. A tab may be left out.
  bool AddMessage(const Ref<MessageAdapter>& message, Place place = Last, int notUnder = -1);
  Ref<MessageAdapter> GetMessage(const std::string& id) const;
  const MessageGroupList& GetMessageGroup(std::uint32_t tab) const;   // GameUtil::GetSocialChatMessageFeature
  void RemoveMessage(const Ref<MessageAdapter>& message);             // from all tabs
  void RemoveMessageGroup(std::uint32_t tab);
  void RemoveMessageGroupByKey(std::uint32_t tab, const std::string& talk);

  // Talks whose older lines were fetched
  void SetHistoryQurried(const std::string& talk) { mHistoryQurried[talk] = true; }
  void RemoveHistoryQurried(const std::string& talk) { mHistoryQurried.Remove(talk); }
  bool IsHistoryQurried(const std::string& talk) const { return mHistoryQurried.Contains(talk); }

 private:
  std::unordered_map<std::string, Ref<MessageAdapter>> mMessages;   // by their ids
  Dict<std::uint32_t, MessageGroupList> mMessageGroups;
  Dict<std::string, bool> mHistoryQurried;
};
}

// Players can't speak as the game does: its kinds of lines need the service's stamp, receipts come from oneself.
bool IsGenuine(const MessageAdapter& message, const std::string& ownAccount);
