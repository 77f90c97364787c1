// Who serves where, what members learn, and what they wear.
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "messages/PROTO_MEMBER.h"
using namespace PROTO_MEMBER;

// Keeps what incoming messages tell about members: who serves in the group of each ship type, what
// the last member asked for can learn, and which skins are owned and worn. Groups are keyed from
// 1, though GetMemberProp takes types from 0. AddMemberShipGroup has to make a type's list first,
// since adding or exchanging a single id does nothing for a type without one.
void MemberGroups::AddCurGroup(const TGroupInfo& group) { mCurUserGroup[group.ship_type] = group.group_id; }
void MemberGroups::AddMemberShipGroup(const List<Ref<TShipGroup>>& groups) {
  std::uint32_t type = 0;
  for (const auto& group : groups) {
    // The position in the message is the type, so the first group is type 1. The entry is made
    // even for a group without units, so that single ids can join it later. Ids already there stay
    // until ClearMemberShipGroup.
    List<std::string>& ids = mMemberShipGroup[++type];
    if (group->ship_unit.empty()) continue;
    for (const auto& member : group->ship_unit[0]->unit)   // the rest isn't in use
      if (!ids.Contains(member->obj_id)) ids.push_back(member->obj_id);
  }
}
void MemberGroups::AddSingleMemberShipGroup(std::uint32_t type, const std::string& id) {
  auto* ids = mMemberShipGroup.TryGet(type);
  if (ids && !ids->Contains(id)) ids->push_back(id);
}
void MemberGroups::UpdateMemberShipGroup(std::uint32_t type, const std::string& newId, const std::string& oldId) {
  auto* ids = mMemberShipGroup.TryGet(type);
  if (!ids) return;
  if (const auto old = std::find(ids->begin(), ids->end(), oldId); old != ids->end()) ids->erase(old);
  // The new id goes to the end, whether or not the old one was found.
  ids->push_back(newId);
}

std::uint32_t MemberGroups::GetMemberShipGroup(const std::string& id) const {
  std::uint32_t count = 0;
  for (const auto& [type, ids] : mMemberShipGroup) count += ids.Contains(id);
  return count;
}
List<std::string> MemberGroups::GetMemberProp(std::uint32_t type) const { return ValueAt(mMemberShipGroup, type + 1); }
std::uint32_t MemberGroups::GetCommanderServiceShipType(const std::string& id, std::uint32_t shipType) const {
  std::uint32_t last = 0;
  // For one who serves on 2 and 5, asking for 5 gives 5, asking with 0 gives whichever is visited
  // first, and asking for 3 gives whichever is visited last.
  for (const auto& [type, ids] : mMemberShipGroup) {
    if (!ids.Contains(id)) continue;
    if (shipType == 0 || shipType == type) return type;
    last = type;
  }
  return last;
}

void MemberEducation::InitMemberEducation(const TSM_MEMBER_EDUCATION_INFO& info) {
  // Replaces the whole dictionary, so a late update for the member before finds no slot and is
  // dropped.
  mMemberEducationInfo = {{info.MemberID, info.EducationSlotInfo}};
}
static Ref<TMemberEducationSlot> SlotOf(const MemberEducation& education, const std::string& member,
                                        std::uint32_t slot) {
  return FindBy(ValueAt(education.mMemberEducationInfo, member), &TMemberEducationSlot::SlotId, slot);
}
void MemberEducation::UpdateMemberEducation(const std::string& member, std::uint32_t slotId,
                                            const List<Ref<TMemberEducationSkill>>& skills) {
  // The slot is shared with the dictionary, so writing through it is enough.
  if (const auto slot = SlotOf(*this, member, slotId)) slot->EducationSkillList = skills;
}
void MemberEducation::UpdateMemberEducationSelect(const std::string& member, std::uint32_t slotId,
                                                  std::uint32_t skill) {
  if (const auto slot = SlotOf(*this, member, slotId)) slot->SkillID = skill;
}

void MemberSkins::InitMemberSkin(const TSM_MEMBER_SKIN_INFO& info) {
  mMemberSkin.Clear();
  for (const auto& worn : info.EquipSkin) mMemberSkin[worn->MemberID] = worn->SkinStdID;
  mSkinList = info.SkinList;
}
void MemberSkins::AddMemberSkin(std::uint32_t skin) {
  if (!mSkinList.Contains(skin)) mSkinList.push_back(skin);
}
std::uint32_t MemberSkins::GetMemberSkinID(const std::string& member) const { return ValueAt(mMemberSkin, member); }
bool MemberSkins::GetMemberIsWearingSkinID(const std::string& member, std::uint32_t skin) const {
  // Asked with skin 0, this is true for a member who wears none.
  return GetMemberSkinID(member) == skin;
}
