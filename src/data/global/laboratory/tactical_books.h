// Tactical books: each type of ship has slots for them, and layouts (projects) that the player saved.
#pragma once
#include "data/global/store.h"

namespace PROTO_LABORATORY {
struct TLabProjectInfo;
struct TSlotInfo;
struct TSlotTypeInfo;
struct TTacticalManual;
}

inline namespace GlobalDatas {
struct TacticalBooks : Facet {
  using TTacticalManual = PROTO_LABORATORY::TTacticalManual;
  using TLabProjectInfo = PROTO_LABORATORY::TLabProjectInfo;
  using TSlotInfo = PROTO_LABORATORY::TSlotInfo;
  using TSlotTypeInfo = PROTO_LABORATORY::TSlotTypeInfo;

  List<Ref<TSlotTypeInfo>> mSlotTypeInfo;   // what each type of ship has in its slots

  // Books, by their own id (SID).
  void UpdateTactical(const Ref<TTacticalManual>& data);
  Ref<TTacticalManual> GetTTacticalManual(const std::string& sid) const;
  void RemoveTactical(const std::string& sid) { mTacticalManuals.Remove(sid); }
  List<std::string> GetTacticalSIDList() const;
  int GetTacticalCount() const { return int(mTacticalManuals.Count()); }
  List<std::string> GetNoEquipTacticalSID(std::uint32_t shipType) const;   // that no other type of ship uses
  List<std::string> GetFilterTacticalSkillId(const List<std::string>& dataList, int skillId) const;   // 0: all
  float GetTacticalBookScore(const std::string& sid) const;

  // Layouts. ProjectID 0: the first of that type of ship.
  int GetProjectFindIndex(std::uint32_t projectID, std::uint32_t shipType) const;   // -1: there is none
  void UpdateProject(const Ref<TLabProjectInfo>& projectInfo);
  void RemoveProject(std::uint32_t projectID, std::uint32_t shipType);
  void ForgetProjects() { mProjectInfo.clear(); }
  void RemoveProjectSlot(std::uint32_t projectID, std::uint32_t shipType, const std::string& sid);
  List<Ref<TSlotInfo>> GetProjectAllSlotSID(std::uint32_t projectID, std::uint32_t shipType) const;
  Ref<TLabProjectInfo> GetTacticalBookProject(std::uint32_t projectID, std::uint32_t shipType) const;
  List<Ref<TLabProjectInfo>> GetShipTypeProjectList(std::uint32_t shipType) const;
  int GetTacticalBookProjectCount() const { return int(mProjectInfo.size()); }

  // Slots in use.
  void UpdateEquipShipTypeTacticalBookSlotList(const Ref<TSlotTypeInfo>& info);
  void ClearEquipShipTypeTacticalBookSlot(std::uint32_t shipType);
  void UpdateEquipShipTypeTacticalBookSlot(std::uint32_t shipType, std::uint32_t slotID, const std::string& sid);
  List<Ref<TSlotInfo>> GetEquipShipTypeTacticalBookSlotList(std::uint32_t shipType) const;
  int GetEquipShipTypeTacticalBookNum(std::uint32_t shipType) const;
  // Its type of ship; 0: none.
  std::uint32_t IsEquipTacticalBook(const std::string& manualSID, std::uint32_t shipType) const;

 private:
  Dict<std::string, Ref<TTacticalManual>> mTacticalManuals;
  List<Ref<TLabProjectInfo>> mProjectInfo;
};

bool IsTowSlotArrayEquals(const List<Ref<PROTO_LABORATORY::TSlotInfo>>& slotInfo1,
                          const List<Ref<PROTO_LABORATORY::TSlotInfo>>& slotInfo2);   // in any order
float GetTacticalBookQualityPropScore(int quality);
float GetTacticalBookMainAndSecondaryPropScore(bool isMainProp);
}
