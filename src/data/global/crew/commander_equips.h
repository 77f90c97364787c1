// What commanders wear: pieces of equipment, each with its own id (SID), in numbered slots.
#pragma once
#include "data/global/store.h"

struct StdMemberCEquipItem;
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
struct TMemberEquipSlotInfo;
struct TMemberProp;
struct TSM_MEMBER_EQUIP;
struct TSM_MEMBER_EQUIP_BREAK;
struct TSM_MEMBER_EQUIP_GOT;
struct TSM_MEMBER_EQUIP_SLOT_LIST;
struct TSM_MEMBER_EQUIP_STAR_UP;
}

inline namespace GlobalDatas {
struct CommanderEquips : Facet {
  using TMemberEquipInfo = PROTO_MEMBER::TMemberEquipInfo;

  Dict<std::string, Ref<TMemberEquipInfo>> DicAllCommanderEquip;                          // by SID
  Dict<std::string, Ref<PROTO_MEMBER::TMemberEquipSlotInfo>> DicCommanderEquipSlotInfo;   // by commander
  List<std::uint32_t> ListCommanderEquipGot;   // kinds that the player ever had, for the handbook

  void UpdateAllCommanderEquip(const List<Ref<TMemberEquipInfo>>& list);
  void UpdateCommanderEquipSlotInfo(const PROTO_MEMBER::TSM_MEMBER_EQUIP_SLOT_LIST& list);
  void UpdateCommanderEquipGot(const PROTO_MEMBER::TSM_MEMBER_EQUIP_GOT& data);
  void CommanderEquip(const PROTO_MEMBER::TSM_MEMBER_EQUIP& equip);   // puts on and takes off
  void EquipBreak(const PROTO_MEMBER::TSM_MEMBER_EQUIP_BREAK& equipBreak);
  void EquipStarUp(const PROTO_MEMBER::TSM_MEMBER_EQUIP_STAR_UP& starUp);

  Ref<TMemberEquipInfo> GetCommanderEquipInfo(const std::string& equipID) const;
  Ref<PROTO_MEMBER::TMemberEquipSlotInfo> GetCommanderEquipSlotInfo(const std::string& commaderSID) const;
  bool CommanderEquipIsGot(std::uint32_t equipStdID) const { return ListCommanderEquipGot.Contains(equipStdID); }
  List<Ref<TMemberEquipInfo>> GetAllCommaderEquips() const;
  List<Ref<TMemberEquipInfo>> GetCanEquipsWithType(int equipType) const;
  List<Ref<TMemberEquipInfo>> GetCanEquipsWithType(const List<int>& types) const;

  bool CommanderEquipIsEquiped(const TMemberEquipInfo& memberEquipInfo) const;
  List<std::string> GetCommandersEquiped(const TMemberEquipInfo& memberEquipInfo) const;   // names of who wears it
  int CompareEquipInfos(const TMemberEquipInfo& x, const TMemberEquipInfo& y) const;       // below 0: x comes first
  List<Ref<TMemberEquipInfo>> GetSortedEquips() const;                                     // in that order
};

bool CommanderEquipMaxStar(const Ref<PROTO_MEMBER::TMemberEquipInfo>& memberEquipInfo);
List<std::string> CommanderEquipLimit(const Row<StdMemberCEquipItem>& stdEquip);   // who may wear it, in words
bool CommanderEquipCanEquip(const PROTO_MEMBER::TMemberProp& memberProp,
                            const PROTO_MEMBER::TMemberEquipInfo& memberEquipInfo);
}
