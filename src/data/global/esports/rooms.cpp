// Keeps the rooms' list, and moves members about in the player's room.
#include "data/global/esports/rooms.h"

#include "core/doors/chat.h"
#include "core/lookups/chat_tabs.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESports.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Server messages about e-sports rooms end up here, in three places that may each hold the same
// room: the paged list, the room that was looked for, and the one the player is in. Status, count
// and map messages go through Known, which gathers those copies; member messages touch just the
// joined room. SetEsprotRoomInfo has to tidy that room first, as the member lookups read each Role
// without a check. When the player himself joins or changes camp, the chat tags follow. A list
// page starting at 20 drops the rooms from 20 up before it is appended.
void EsportsRooms::UpdateEsportsRoomList(const TSCM_ESPORTS_BASE_LIST& list) {
  EsportStartId = list.Ctl_ESportsID_Start;
  // A page that was asked for again takes the place of all behind it.
  std::erase_if(EsportRoomList, [this](auto& room) { return room->ESportsID >= EsportStartId; });
  EsportRoomList.insert(EsportRoomList.end(), list.ESPorts_Base_list.begin(), list.ESPorts_Base_list.end());
}
// A room whose type has no StdESports row is never shown, whatever the filters. The two filters
// add up: with both set, a room must have no password and be idle.
static bool Passes(const stESportsBase& room, const List<RoomFilter>& filters) {
  return FindMetaData<StdESports>(int(room.ES_Stdid)) &&
         !(filters.Contains(RoomFilter_Open) && !ToText(room.Password).empty()) &&
         !(filters.Contains(RoomFilter_Waiting) && room.ES_Status != ESportsStatus_Idle);
}
List<Ref<stESportsBase>> EsportsRooms::Shown(const List<RoomFilter>& filters) const {
  List<Ref<stESportsBase>> shown;
  // The found room is left out here and put on top after sorting, so it appears once, and even if
  // it fails the filters. With rooms 7, 3 and 5 listed and 5 found, the result is 5, 3, 7.
  for (const auto& room : EsportRoomList)
    if (Passes(*room, filters) && !(found && found->ESportsID == room->ESportsID)) shown.push_back(room);
  Sort(shown, [](auto& one, auto& other) { return one->ESportsID < other->ESportsID; });
  if (found) shown.insert(shown.begin(), found);
  return shown;
}
Ref<stESportsBase> EsportsRooms::GetEsportRoomBaseInfo(std::uint32_t id) const {
  return FindBy(EsportRoomList, &stESportsBase::ESportsID, id);
}
void EsportsRooms::EsportsRemoveRoom(std::uint32_t id) {
  std::erase_if(EsportRoomList, [=](auto& room) { return room->ESportsID == id; });
  // Without this, Shown would go on putting the removed room on top.
  if (found && found->ESportsID == id) found = nullptr;
}

static bool IsPlayer(const stESMember& member) { return ToText(member.Role->RoleID) == Datas<Player>().RoleId(); }
static int CampOf(int id) { return id == ESportsCamp_NULL ? int(ESportsCamp_Spare) : id; }   // both are the bench
static List<std::string> TagsOf(ESportsCamp camp) { return {"0", ToText(camp)}; }

// The room is kept by reference and tidied in place, so whoever else holds it sees the changed
// camps too.
void EsportsRooms::SetEsprotRoomInfo(const Ref<stESports>& room) {
  mEsprotRoomInfo = room;
  for (const auto& camp : room->ESCamps) {
    // Renaming the bench here lets lookups and PutIntoCamp find it under one id,
    // ESportsCamp_Spare.
    camp->ESCampID = std::uint32_t(CampOf(int(camp->ESCampID)));
    // Members without a role must go before the search for the player below, which reads
    // Role->RoleID of each.
    std::erase_if(camp->Members, [](auto& member) { return !member->Role; });
  }
  // Turns have a meaning just while ships are being banned and picked; those of an earlier phase
  // would otherwise linger.
  if (room->ES_Base->ES_Status != ESportStatus_BP) Datas<EsportsBanPick>().EsportTurnInfo.clear();
  if (const Ref<stESMember> me = GetEsportRoomMemebr(Datas<Player>().RoleId())) SetEsportChatTags(TagsOf(me->CampID));
}
// Leaving a room resets what belongs to it, the ready marks and the ban and pick state included.
// The list of rooms and the found one stay.
void EsportsRooms::ClearEsportsRoomInfo() {
  mEsprotRoomInfo = nullptr;
  CheckEsportsRoomInfo = false;
  mDefaultBanShips.clear();
  mEsportsRoomMemebrReady.Clear();
  Datas<EsportsBanPick>().Clear();
}

Ref<stESportsBase> EsportsRooms::CurrentBase(std::uint32_t id) const {
  return mEsprotRoomInfo && mEsprotRoomInfo->ES_Base->ESportsID == id ? mEsprotRoomInfo->ES_Base : nullptr;
}
List<Ref<stESportsBase>> EsportsRooms::Known(std::uint32_t id) const {
  List<Ref<stESportsBase>> known;
  // A room may be known as up to three separate objects, and a change to one doesn't reach the
  // others. If two of these are the same object, it is in the result twice, which does no harm as
  // the callers just assign values.
  for (const auto& room : {GetEsportRoomBaseInfo(id), found, CurrentBase(id)})
    if (room && room->ESportsID == id) known.push_back(room);
  return known;
}
void EsportsRooms::UpdateEsportsRoomStatus(const TSCM_ESPORTS_UPDATE_STATUS& status) {
  for (const auto& room : Known(status.ESportsID)) room->ES_Status = status.ES_Status;
  const auto room = CurrentBase(status.ESportsID);
  // The times and the ban and pick state concern the joined room alone; for other rooms the status
  // is enough.
  if (!room) return;
  room->ES_Status_tm_start = status.ES_Status_tm_start;
  room->ES_Status_tm_stop = status.ES_Status_tm_stop;
  auto& turns = Datas<EsportsBanPick>();
  // Back at idle or below, nothing of the last round may carry over into the next.
  if (room->ES_Status <= ESportsStatus_Idle) {
    turns.EsportTurnInfo.clear();
    turns.Clear();
  }
  if (room->ES_Status != ESportStatus_ChooseMap) turns.IsEsportsMapRandom = true;
}
void EsportsRooms::UpdateEsportsRoomMemberCount(const TSCM_ESPORTS_UPDATE_MEMBER_COUNT& status) {
  for (const auto& room : Known(status.ESportsID)) room->ReadyCount_now = status.Member_Count;
}
void EsportsRooms::UpdateEsportsRoomMap(const TSCM_ESPORTS_UPDATE_MAP& status) {
  for (const auto& room : Known(status.ESportsID)) room->ES_MapStdid = status.MapID;
}
void EsportsRooms::SwapEsportsRoomMaster(std::uint32_t id, const std::string& oldMaster, const std::string& newMaster) {
  const auto room = CurrentBase(id);
  const Ref<stESMember> master = GetEsportRoomMemebr(newMaster);
  // The new master must already be a member, and the old one must match, unless none is set. A
  // message about a change that no longer fits is thus ignored. The master shares the member's
  // Role object rather than having a copy.
  if (room && master && (!room->Master || ToText(room->Master->RoleID) == oldMaster)) room->Master = master->Role;
}

// The id is taken as it stands, without CampOf. The bench has to be asked for as
// ESportsCamp_Spare, the id it is stored under.
Ref<stESCamp> EsportsRooms::GetEsportsRoomCamp(int camp) const {
  return mEsprotRoomInfo ? FindBy(mEsprotRoomInfo->ESCamps, &stESCamp::ESCampID, camp) : nullptr;
}
// The list is a copy, empty when there is no such camp or no room, but its members are the shared
// ones: changing a member changes the room, changing the list doesn't.
List<Ref<stESMember>> EsportsRooms::GetEsportsRoomMembers(int camp) const {
  const auto found = GetEsportsRoomCamp(camp);
  return found ? found->Members : List<Ref<stESMember>>();
}
Ref<stESMember> EsportsRooms::GetEsportsRoomCampPosMemeber(int camp, std::uint32_t pos) const {
  return FindBy(GetEsportsRoomMembers(camp), &stESMember::CampPos, pos);
}
Ref<stESMember> EsportsRooms::GetEsportRoomMemebr(const std::string& roleId) const {
  if (mEsprotRoomInfo)
    for (const auto& camp : mEsprotRoomInfo->ESCamps)
      for (const auto& member : camp->Members)
        if (ToText(member->Role->RoleID) == roleId) return member;
  return nullptr;
}

// Callers take the member out of the old camp first, and set CampID themselves; this just adds to
// the camp's list.
void EsportsRooms::PutIntoCamp(const Ref<stESMember>& member, int camp) {   // servers may leave out empty ones
  if (!mEsprotRoomInfo) return;
  Ref<stESCamp> found = GetEsportsRoomCamp(CampOf(camp));
  if (!found) mEsprotRoomInfo->ESCamps.push_back(found = stESCamp{.ESCampID = std::uint32_t(CampOf(camp))});
  found->Members.push_back(member);
}
Ref<stESMember> EsportsRooms::RemoveEsportRoomMember(const std::string& roleId) {
  const Ref<stESMember> member = GetEsportRoomMemebr(roleId);
  // A member found means there is a room, so mEsprotRoomInfo needs no check of its own. The local
  // reference keeps the member alive once the camps have let go, and EsportsRoomSwitchPos puts
  // that same object back.
  if (member)
    for (const auto& camp : mEsprotRoomInfo->ESCamps) std::erase(camp->Members, member);
  return member;
}
void EsportsRooms::AddEsportRoomMember(const Ref<stESMember>& member) {
  // Taking out an entry with the same role id first keeps a member from sitting in two camps when
  // the server tells of him twice. The new member must have a Role.
  RemoveEsportRoomMember(member->Role->RoleID);
  PutIntoCamp(member, member->CampID);
  if (!IsPlayer(*member)) return;
  // For the player's own arrival, messages kept from before are dropped ahead of the login, so
  // that the chat starts empty.
  for (const char* tag : {"0", "1"})
    if (const auto tab = GameUtil::GetSocialChatTagTypeClass(SocialChatTagType::ESPORT, tag))
      SocialChatSubSystem::RemoveMessageGroup(GameUtil::GetSocialChatMessageFeature(*tab));
  SetEsportChatTags(TagsOf(member->CampID));
  SocialChatSubSystem::LoginChatRoom(SocialChatSubSystem::SocialChannelToRoomId(SocialChatChannel_ESPORT),
                                     TagsOf(member->CampID));
}
void EsportsRooms::EsportsRoomSwitchPos(const TSCM_ESPORTS_CAMP_POS_GOTO& pos) {
  const Ref<stESMember> member = RemoveEsportRoomMember(pos.Member_RoleID);
  // Someone who isn't in the room can't be moved, and nothing has changed by then.
  if (!member) return;
  PutIntoCamp(member, pos.New_CampID);
  // The exchange stores the new camp and compares the old one in a single step. Moving from place
  // 1 to 3 within a camp gives false, and the chat is left alone.
  const bool changesCamp = std::exchange(member->CampID, pos.New_CampID) != pos.New_CampID;
  member->CampPos = pos.New_CampPos;
  if (!changesCamp || !IsPlayer(*member)) return;
  SetEsportChatTags(TagsOf(pos.New_CampID));
  const std::int64_t room = SocialChatSubSystem::SocialChannelToRoomId(SocialChatChannel_ESPORT);
  // Old and new room are the same on purpose: what changes is the tags, and with them the camp's
  // part of the chat.
  SocialChatSubSystem::SwitchChatRoom(room, room, TagsOf(pos.New_CampID));
}
void GlobalDatas::SetEsportChatTags(const List<std::string>& tags) {
  SocialChatSubSystem::SetSocialChannelTags(SocialChatChannel_ESPORT, tags);
}

void EsportsRooms::EsportsRoomMemeberReady(const std::string& roleId, bool isReady) {
  if (const auto member = GetEsportRoomMemebr(roleId)) member->IsReady = isReady;
  // Kept by role id as well, so the mark holds even if the member isn't in the room's data.
  // IsEsportsRoomMemeberReady reads this one, not the member's IsReady.
  mEsportsRoomMemebrReady[roleId] = isReady;
}
bool EsportsRooms::IsEsportsRoomMemeberReady(const std::string& roleId) const {
  return ValueAt(mEsportsRoomMemebrReady, roleId);
}
void EsportsRooms::UpdateEsportsRoomMemberSkill(const std::string& roleId, std::uint32_t id) {
  if (const auto member = GetEsportRoomMemebr(roleId)) member->ESkillGroupStdid = id;
}
void EsportsRooms::UpdateEsportsRoomMemberPokemon(const std::string& roleId, std::uint32_t id) {
  if (const auto member = GetEsportRoomMemebr(roleId)) member->ESPokemonStdid = id;
}
void EsportsRooms::UpdateEsportsRoomMemberSpecialDevice(const std::string& roleId, std::uint32_t id) {
  if (const auto member = GetEsportRoomMemebr(roleId)) member->ESpecialDeviceStdid = id;
}
void EsportsRooms::UpdateEsportsRoomMemberCommander(const std::string& roleId, std::uint32_t id) {
  if (const auto member = GetEsportRoomMemebr(roleId)) member->ESCommanderStdid = id;
}
void EsportsRooms::UpdateEsportsRoomMemberIdentify(const std::string& roleId, std::uint32_t identity) {
  if (const auto member = GetEsportRoomMemebr(roleId)) member->identity = identity;
}
void EsportsRooms::UpdateEsportsRoomMemberOnline(const std::string& roleId, bool online) {
  // The flag sits in the Role, which the room's Master may share after SwapEsportsRoomMaster, so
  // it changes there as well.
  if (const auto member = GetEsportRoomMemebr(roleId)) member->Role->IsOnline = online;
}
