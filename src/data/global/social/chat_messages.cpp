// Files lines by what their senders say of them.
#include "data/global/social/chat_messages.h"

#include "core/lookups/chat_tabs.h"
#include "core/text/role_names.h"
#include "core/text/typed_text.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/record_json.h"
using namespace CHAT_SERVICE;
using enum SocialChatType;

// Who a line comes from stands in SenderId, which the service writes. All else its sender says of himself.
MessageAdapter::MessageAdapter(const ChatMessage& message)
    : Message(message), MessageExt(FromJson<MessageInfoExt>(message.Ext)) {
  constexpr std::size_t kLongestServer = 20;
  const auto sender = Sender();
  // A damaged extension, or a line that names no sender, has nothing to tidy up.
  if (!sender) return;
  const auto& player = Datas<Player>().PlayerInfo;
  // The player's own lines show his present name, even if they were written under an older one.
  // Names of others are their own claim, so they are put on one line and cut.
  sender->RoleName = IsOwn() && player ? player->Name.Get() : NameManager::Cut(OnOneLine(sender->RoleName.Get()));
  sender->ServerName = OnOneLine(sender->ServerName.Get(), kLongestServer);
  // A line from another account that claims the player's role id loses it, so RoleId() doesn't
  // give it out as the player's.
  if (!IsOwn() && sender->RoleId == Datas<Player>().RoleId()) sender->RoleId = "";
}
const std::string& MessageAdapter::MsgId() const { return Message->MsgId; }
const std::string& MessageAdapter::SenderId() const { return Message->SenderId; }
const std::string& MessageAdapter::TalkId() const { return Message->TalkId; }
// The stamp counts milliseconds: 5999 gives 5.
std::int64_t MessageAdapter::Seconds() const { return std::int64_t(Message->TimeStamp / 1000); }
int MessageAdapter::Channel() const { return MessageExt ? int(MessageExt->Channel) : -1; }
SocialChatType MessageAdapter::ChatType() const { return SocialChatType(MessageExt ? int(MessageExt->ChatType) : -1); }
Ref<RoleInfoExt> MessageAdapter::Sender() const { return MessageExt ? MessageExt->RoleInfoExt : nullptr; }
std::string MessageAdapter::RoleId() const { return Sender() ? ToText(Sender()->RoleId) : ""; }
// Without the first test, a line with no sender would count as the player's own whenever CurUser
// is empty too.
bool MessageAdapter::IsOwn() const { return !SenderId().empty() && SenderId() == SocialChatSubSystem::CurUser(); }
std::string MessageAdapter::Text() const {
  return Message->MessageType == EContent_Text ? OnOneLine(Message->Attach.Get()) : "";
}

bool IsGenuine(const MessageAdapter& message, const std::string& ownAccount) {
  switch (message.ChatType()) {
    case SYSTEAM:
    case NEW:
    case REDPACK:
    case LABA: return message.Message->IsFromServer;
    case REDPACKGET:
    case REDPACKASKRE:
    case TIP: return message.SenderId() == ownAccount;
    // A damaged line has the kind -1 and passes here too; AddMessage then keeps it by its id but
    // puts it under no tab.
    default: return true;
  }
}

// The tabs

static List<std::uint32_t> TabsOf(const MessageAdapter& message) {
  using Tab = SocialChatTagType;
  const SocialChatType type = message.ChatType();
  // Reads MessageExt unchecked, so the caller must rule out damaged lines first, as AddMessage
  // does. Only "0" and "1" count as tags; with anything else hasTag is false.
  const bool isSecond = message.MessageExt->ChatTag == "1", hasTag = isSecond || message.MessageExt->ChatTag == "0";
  const auto tab = [](Tab tab) { return std::uint32_t(tab); };
  const auto tagged = [&](Tab tab) { return GameUtil::GetSocialChatMessageFeature({tab, isSecond ? "1" : "0"}); };
  switch (message.Channel()) {
    case SocialChatChannel_ALL:
      // An invitation to all servers shows under the team tab alone, while one on the server
      // channel below also shows under ALL.
      if (type == SOCIALTEAMINVATE) return {tab(Tab::TEAM)};
      return {tab(Tab::ALL), tab(Tab::ALLSERVER)};
    case SocialChatChannel_SERVER: return {tab(Tab::ALL), tab(type == TEAMINVATE ? Tab::TEAM : Tab::SERVER)};
    case SocialChatChannel_FLEET: return {tab(Tab::ALL), tab(Tab::FLEET)};
    case SocialChatChannel_PRIVATE: return {tab(Tab::ALL), tab(Tab::PRIVATE)};
    case SocialChatChannel_COUNTRY: return {tab(Tab::ALL)};
    case SocialChatChannel_ROOM:
      // A room line tagged "1" goes to the room tab and to the key made of that tab and "1"; an
      // untagged one goes to the room tab only.
      if (!hasTag) return {tab(Tab::ROOM)};
      return {tab(Tab::ROOM), tagged(Tab::ROOM)};
    case SocialChatChannel_ROOMTEAM: return {tab(Tab::ROOMTEAM)};
    case SocialChatChannel_AREANALL: return {tab(Tab::AREANALL)};
    case SocialChatChannel_AREANMINE: return {tab(Tab::AREANALL), tab(Tab::AREANMINE)};
    case SocialChatChannel_ESPORT:
      // Tag "1" gives two tabs and tag "0" one. Without a tag the list is empty, so the line is
      // kept but shown nowhere.
      if (isSecond) return {tagged(Tab::ESPORT), tab(Tab::FLEETESPORTS)};
      return hasTag ? List<std::uint32_t>{tagged(Tab::ESPORT)} : List<std::uint32_t>();
    default: return {};
  }
}

bool MessageFeature::AddMessage(const Ref<MessageAdapter>& message, Place place, int notUnder) {
  // The emplace both looks for the id and stores the line, so a repeated id stops here before any
  // tab gets it twice. A line without an id is refused, since it couldn't be told from others.
  if (message->MsgId().empty() || !mMessages.emplace(message->MsgId(), message).second) return false;
  if (!message->MessageExt) return true;
  for (const std::uint32_t tab : TabsOf(*message)) {
    // Leaves out just this tab; the message still counts as known by its id.
    if (int(tab) == notUnder) continue;
    auto& lines = mMessageGroups[tab].Messages;
    const auto isLater = [&](const auto& line) { return line->Message->TimeStamp > message->Message->TimeStamp; };
    // An older line goes before the first one with a later time, thus behind those of the same
    // time: a new 20 among 10, 20, 30 lands between 20 and 30. Last compares nothing, so the
    // caller must bring such lines in order of time.
    lines.insert(place == Last ? lines.end() : std::find_if(lines.begin(), lines.end(), isLater), message);
  }
  return true;
}
Ref<MessageAdapter> MessageFeature::GetMessage(const std::string& id) const {
  const auto found = mMessages.find(id);
  return found == mMessages.end() ? nullptr : found->second;
}
const MessageGroupList& MessageFeature::GetMessageGroup(std::uint32_t tab) const {
  // A tab without lines gets this shared empty group, so a lookup neither fails nor adds a group
  // to the map.
  static const MessageGroupList none;
  const MessageGroupList* group = mMessageGroups.TryGet(tab);
  return group ? *group : none;
}
List<Ref<MessageAdapter>> MessageGroupList::GetListBykey(const std::string& talk) const {
  return Where(Messages, [&](const Ref<MessageAdapter>& message) { return message->TalkId() == talk; });
}

void MessageFeature::RemoveMessage(const Ref<MessageAdapter>& message) {
  mMessages.erase(message->MsgId());
  // The tabs hold the same Ref as the map of ids, so comparing Refs finds the line in each of
  // them.
  for (auto& [tab, group] : mMessageGroups) std::erase(group.Messages, message);
}
// Other tabs keep their copies; the same line may come again.
void MessageFeature::RemoveMessageGroup(std::uint32_t tab) {
  // The ids must go first, while the group still lists them; an id left behind would make
  // AddMessage refuse that line later.
  for (const auto& message : GetMessageGroup(tab).Messages) mMessages.erase(message->MsgId());
  mMessageGroups.Remove(tab);
}
void MessageFeature::RemoveMessageGroupByKey(std::uint32_t tab, const std::string& talk) {
  MessageGroupList* group = mMessageGroups.TryGet(tab);
  if (!group) return;
  const auto isGone = [&](const Ref<MessageAdapter>& message) { return message->TalkId() == talk; };
  // Takes the ids out before erase_if drops the lines that carry them. The group itself stays,
  // even if it is empty then.
  for (const auto& message : group->Messages)
    if (isGone(message)) mMessages.erase(message->MsgId());
  std::erase_if(group->Messages, isGone);
}
