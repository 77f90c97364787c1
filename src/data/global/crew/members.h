// The crew: members who serve on a type of ship, and commanders, who can lead any type. Types are EWarShipType, 1 to 6;
// commanders themselves have type 7.
#pragma once
#include "data/global/store.h"

namespace PROTO_MEMBER {
struct TGroupInfo;
struct TMemberEducationSkill;
struct TMemberEducationSlot;
struct TMemberProp;
struct TSM_MEMBER_EDUCATION_INFO;
struct TSM_MEMBER_SKIN_INFO;
struct TShipGroup;
}

inline namespace GlobalDatas {
struct Members : Facet {
  using TMemberProp = PROTO_MEMBER::TMemberProp;
  using ByShipType = Dict<std::uint32_t, List<Ref<TMemberProp>>>;
  static constexpr std::uint32_t kCommander = 10, kCommanderShipType = 7;   // member_type, ship_type

  // Everyone, by obj_id; and those who serve and those who don't, by their own ship_type. All hold the same records.
  Dict<std::string, Ref<TMemberProp>> mTotalMemberProp;
  ByShipType mMemberList_Service, mMemberList_NoService;
  List<std::uint32_t> mCommanderCanBuyList;   // commanders on sale, by std_id

  const Dict<std::string, Ref<TMemberProp>>& GetTotalMemberProp() const { return mTotalMemberProp; }
  Ref<TMemberProp> GetMemberProp(const std::string& objId) const;
  Ref<TMemberProp> GetMemberProp(int stdid) const;

  void SortAnew();   // by who serves: it may be told later
  void AddMemberProp(const Ref<TMemberProp>& prop);
  void RemoveMemberProp(const std::string& objId) { mTotalMemberProp.Remove(objId); }   // from no other list
  void ClearMemberData(const List<Ref<TMemberProp>>& props = {});   // these are sorted in at the first question
  Ref<TMemberProp> SetMemberPropLevel(const std::string& objId, std::uint32_t level, std::uint32_t levelExp);
  Ref<TMemberProp> SetMemberPropStage(const std::string& objId, std::uint32_t stage, std::uint32_t fail_cnt,
                                      std::uint32_t stage_exp_value);
  Ref<TMemberProp> SetMemberBreakThrogh(const std::string& objId, std::uint32_t rank);

  // To and from service. Only known types have lists to join.
  void AddMemberList_Service(std::uint32_t ship_type, const Ref<TMemberProp>& prop);
  void AddMemberList_NoService(std::uint32_t ship_type, const Ref<TMemberProp>& prop);
  void RemoveMemberList_Service(std::uint32_t ship_type, const std::string& obj_id);
  void RemoveMemberList_NoService(std::uint32_t ship_type, const std::string& obj_id);
  void SleepMemberProp(const std::string&) {}   // members keep their place when they rest
  void SleepCommonderProp(const std::string& objId);

  // `type` counts from 0 here: the tabs of the screens.
  void AddMemberPropList(std::uint32_t type, bool isService, const Ref<TMemberProp>& prop);
  List<Ref<TMemberProp>> GetMemberPropList(std::uint32_t type, bool isService, int memberType = -1);   // -1: all
  Ref<TMemberProp> GetServiceCommonder(std::uint32_t type) const;

  bool GetMemberIsServiceing(const std::string& obj_id) const;
  int GetMemberAllNotServedCount(const std::string& objId) const;   // without this one
  List<Ref<TMemberProp>> GetMembersWithStdId(int stdid) const;

  bool HasCommander(int commanderId) const;
  bool HasCommanderOf(int itemId) const;   // which stands for him
  Ref<TMemberProp> GetCommanderProp(int stdid) const;
  int GetCommanderCount() const;
  List<Ref<TMemberProp>> GetCommanderList() const;
  List<Ref<TMemberProp>> GetCommanderList(std::uint32_t type) const;   // who leads it, then who is free, then the rest
  bool GetHasCommanderServicingOnShipType(std::uint32_t shipType) const;
  void ResetCommanderCanBuyList(const List<std::uint32_t>& list) { mCommanderCanBuyList = list; }
  bool GetCommanderCanBuy(std::uint32_t stdid) const { return mCommanderCanBuyList.Contains(stdid); }

  // Red points, for a type of ship.
  bool GetHasCommanderCanGoBattleField(int shipType) const;
  bool GetHasBattleCommanderCanUpgrade(int shipType) const;
  bool GetHasBattleCommanderCanLevelUp(int shipType) const;

 private:
  bool Serves(const TMemberProp& prop) const;
  List<Ref<TMemberProp>> mTempMemberProp;   // came before the lobby, not sorted in yet
};
void MemberSort(List<Ref<PROTO_MEMBER::TMemberProp>>& memberProps);   // as lists show them

// Who serves in the group in use of each type of ship, commanders too.
struct MemberGroups : Facet {
  Dict<std::uint32_t, List<std::string>> mMemberShipGroup;   // obj_ids by type
  Dict<std::uint32_t, int> mCurUserGroup;                    // the group in use

  void AddCurGroup(const PROTO_MEMBER::TGroupInfo& groupInfo);
  void AddMemberShipGroup(const List<Ref<PROTO_MEMBER::TShipGroup>>& shipGroups);   // one for each type, in order
  void AddSingleMemberShipGroup(std::uint32_t type, const std::string& id);
  void UpdateMemberShipGroup(std::uint32_t type, const std::string& newId, const std::string& oldId);
  void ClearMemberShipGroup() { mMemberShipGroup.Clear(); }

  const Dict<std::uint32_t, List<std::string>>& GetMemberShipGroup() const { return mMemberShipGroup; }
  std::uint32_t GetMemberShipGroup(const std::string& findId) const;   // in how many groups
  List<std::string> GetMemberProp(std::uint32_t type) const;           // `type` counts from 0
  // Where a member serves; 0: nowhere. shipType is preferred when there are several.
  std::uint32_t GetCommanderServiceShipType(const std::string& obj_id, std::uint32_t shipType) const;
};

// What the member on screen can learn.
struct MemberEducation : Facet {
  // Of the last member asked for.
  Dict<std::string, List<Ref<PROTO_MEMBER::TMemberEducationSlot>>> mMemberEducationInfo;

  void InitMemberEducation(const PROTO_MEMBER::TSM_MEMBER_EDUCATION_INFO& info);
  void UpdateMemberEducation(const std::string& memberID, std::uint32_t slotID,
                             const List<Ref<PROTO_MEMBER::TMemberEducationSkill>>& educationSkillList);
  void UpdateMemberEducationSelect(const std::string& memberID, std::uint32_t slotID, std::uint32_t skillID);
};

struct MemberSkins : Facet {
  Dict<std::string, std::uint32_t> mMemberSkin;   // what each member wears
  List<std::uint32_t> mSkinList;                  // that the player owns

  void InitMemberSkin(const PROTO_MEMBER::TSM_MEMBER_SKIN_INFO& info);
  void UpdateMemberSkin(const std::string& MemberID, std::uint32_t SkinStdID) { mMemberSkin[MemberID] = SkinStdID; }
  void AddMemberSkin(std::uint32_t skinId);
  bool GetMemberSkinIsHave(std::uint32_t skinId) const { return mSkinList.Contains(skinId); }
  std::uint32_t GetMemberSkinID(const std::string& memberID) const;   // 0: none
  bool GetMemberIsWearingSkinID(const std::string& memberID, std::uint32_t skinId) const;
};
}
