// One line of the chat, ready to be shown: whatever it carries becomes the same few things.
#pragma once
#include <functional>

#include "data/global/social/chat_messages.h"
#include "engine/scene/scene_object.h"

// Somebody whose face or row was touched.
struct ChatClickItemData {
  std::string mRoleID, mRoleName, mFleetName, mImId, mContent;   // mContent: what he said, for reports
  std::uint32_t mVip = 0, mLevel = 0;
  std::uint32_t GroupID = 0;     // his server; 0: the player's own
  int mChannel = -1;             // where he spoke
  bool isPartner = false;        // his row among the private talks was touched
  bool isFromAnywhere = false;   // the lobby doesn't know him: the social server befriends and blocks him
  Weak<SceneObject> mUIobj;      // the box opens beside it
};

namespace NewChatHelpUtil {
struct Invitation;
}

struct ChatRow {
  enum Look { Talk, OwnTalk, System, Tip };
  Look look = Talk;
  std::string time;               // stands above it; empty: the line before isn't long ago
  std::string head, name, rank;   // the speaker's picture, name and military rank
  std::string ladder, flag;       // sprites at his picture
  std::string text, note;         // the second one is small
  std::string icon;               // beside the text
  std::string button;             // its caption
  std::function<void()> act;      // of the button, or of the whole line
  std::function<void()> press;    // of the button alone, when the line does something else
  bool isLarge = false, isHorn = false;
  std::optional<ChatClickItemData> speaker;   // none: a touch on the face does nothing
};

// With the channel's name, on the tab that shows all of them.
ChatRow RowOf(const MessageAdapter& message, bool isAmongAll);
void MarkChannel(ChatRow& row, const std::string& mark);   // beside the name
ChatRow::Look LookOf(const MessageAdapter& message);
// With a button, for those who may have teams yet
void ShowInvitation(ChatRow& row, const NewChatHelpUtil::Invitation& invitation, const std::string& team,
                    std::function<void()> join);
std::string HeadPathOf(std::uint32_t icon);   // 0: a face for those who have none
std::string TimeBetween(const MessageAdapter* before, const MessageAdapter& message);   // empty: ten minutes or less
