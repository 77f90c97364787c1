// Keeps the list in a file: "id,name|id,name|".
#include "data/global/social/chat_blacklist.h"

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "data/global/records.h"
#include "data/global/social/chat_messages.h"
#include "data/global/social/friends.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"

// Loads the lobby's blacklist from its file once, keeps it in memory and rewrites the whole file
// after an addition. The free functions join this list with the ones that Friends holds:
// CheckBlackList asks ChackBlacklist, which asks ChatBlacklist and so triggers the loading.
static std::string FileOf() { return PathManager::GetPersistentPath() + "BlackListFile"; }

static Dict<std::string, std::string> Read(const std::string& content) {
  Dict<std::string, std::string> names;
  for (const std::string& piece : Split(content, "|")) {
    const List<std::string> parts = Split(piece, ",");
    // A piece without a name is skipped, and of two pieces with the same id the later wins:
    // "7,Ann|9|" gives only 7 with the name Ann.
    if (parts.size() > 1 && !parts[0].empty()) names[parts[0]] = parts[1];
  }
  return names;
}
// The separators can't be part of a field, so the name "a,b|c" is written as "a b c". The list in
// memory keeps the real name until the file is read again.
static std::string Written(const std::string& part) { return Replace(Replace(part, "|", " "), ",", " "); }

const Dict<std::string, std::string>& ChatBlacklists::ChatBlacklist() {
  if (!mChatBlacklist) mChatBlacklist = Read(GameUtil::GetStringFromFile(FileOf()));
  return *mChatBlacklist;
}
void ChatBlacklists::AddToChatBlacklist(const std::string& id, const std::string& name) {
  // This check also loads the list, which the lines below rely on when they dereference it.
  // Whoever is blocked among the friends' relations already isn't added here.
  if (ChackBlacklist(id)) return;
  (*mChatBlacklist)[id] = name;
  std::string content;
  for (const auto& [role, called] : *mChatBlacklist) content += Written(role) + "," + Written(called) + "|";
  GameUtil::SaveByteToFile(FileOf(), content);
}
void ChatBlacklists::ClearChatBlacklist() {
  // Sets an empty list rather than none, so the next question doesn't read the file again.
  mChatBlacklist.emplace();
  GameUtil::DeleteFile(FileOf());
}

bool ChatBlacklists::bIsAllPlayerShield() const {
  for (const auto& [name, isSilenced] : BattleShieldPlayerInfo)
    if (!isSilenced) return false;
  // With nobody in the team the answer is false, though the loop found no one who may speak.
  return BattleShieldPlayerInfo.Count() > 0;
}

bool GlobalDatas::ChackBlacklist(const std::string& id) {
  return Datas<ChatBlacklists>().ChatBlacklist().Contains(id) || CheckSocialFriendBlackList(id);
}
bool GlobalDatas::CheckSocialFriendBlackList(const std::string& id) {
  using namespace PROTO_SOCIAL_FRIEND;
  const Friends& friends = Datas<Friends>();
  if (FindBy(friends.FriendSocialRelationBlackList, &TRelation::RelationID, id)) return true;
  // Blocked people may also stand among the ordinary relations, marked by their type, so the
  // separate list isn't enough.
  const auto blocked =
      AllBy(friends.FriendDatas.SocialFriendRelationDatas, &TRelation::RelationType, ERELATION_TYPE_Black);
  return bool(FindBy(blocked, &TRelation::RelationID, id));
}
bool GlobalDatas::CheckBlackList(const std::string& id) {
  return ChackBlacklist(id) || Datas<Friends>().ChackFriendBlackList(id);
}

List<std::string> GlobalDatas::BlockedRoles() {
  const Friends& friends = Datas<Friends>();
  List<std::string> roles;
  for (const auto& [role, name] : Datas<ChatBlacklists>().ChatBlacklist()) roles.push_back(role);
  for (const auto& blocked : friends.FriendBlackList) roles.push_back(blocked->role_id);
  for (const auto& blocked : friends.FriendSocialRelationBlackList) roles.push_back(blocked->RelationID);
  return roles;
}
bool GlobalDatas::IsSilenced(const MessageAdapter& line) {
  // Matches a blocked role to the sender through the account that is known for that role. A role
  // without known data, or a line without a sender, doesn't match.
  const auto speaks = [&](const std::string& role) {
    const auto known = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, role);
    return known && !line.SenderId().empty() && known->IM_Accid == line.SenderId();
  };
  return CheckBlackList(line.RoleId()) || CheckBlackList(line.SenderId()) || AnyOf(BlockedRoles(), speaks);
}
