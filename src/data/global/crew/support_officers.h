// Support officers: each helps one type of ship. The player makes them from items.
#pragma once
#include "core/lookups/ui_source_data.h"
#include "data/global/store.h"

struct CostItem;
struct StdSupportOfficer;
struct StdSupportOfficerStarUP;
namespace PROTO_SUPPORT_OFFICER {
struct TPropInfo;
struct TSM_SUPPORT_OFFICER_APPEND;
struct TSM_SUPPORT_OFFICER_CHANGE;
struct TSM_SUPPORT_OFFICER_INFO;
struct TSM_SUPPORT_OFFICER_LIST;
struct TSM_SUPPORT_OFFICER_SKIN_APPEND;
struct TSM_SUPPORT_OFFICER_SKIN_LIST;
struct TSM_SUPPORT_OFFICER_UPDATE_NAME;
struct TSupportOfficerData;
}

inline namespace GlobalDatas {
struct SupportStarUp {
  int needexper = 0, skillID = 0;
};

struct SupportOfficers : Facet {
  using Officer = Row<StdSupportOfficer>;
  using TSupportOfficerData = PROTO_SUPPORT_OFFICER::TSupportOfficerData;

  Dict<std::uint32_t, Ref<TSupportOfficerData>> mSupportOfficerData;   // by SuOfficerStdid
  List<std::uint32_t> SupportOfficerSkinList;                          // that the player owns

  void UpdateSUPPORT_OFFICER_LIST(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_LIST& msg);
  void UpdateSUPPORT_OFFICER_INFO(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO& msg);
  void UpdateSUPPORT_OFFICER_APPEND(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_APPEND& msg);
  void UpdateSUPPORT_OFFICER_UPDATE_NAME(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_UPDATE_NAME& msg);
  void UpdateSUPPORT_OFFICER_CHANGE(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_CHANGE& msg);
  void UpdateSUPPORT_OFFICER_SKIN_LIST(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_SKIN_LIST& msg);
  void UpdateSUPPORT_OFFICER_SKIN_APPEND(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_SKIN_APPEND& msg);

  Ref<TSupportOfficerData> GetSupportOfficerData(int id) const;   // none: the player hasn't this one
  bool IsHaveSupportOfficer() const { return mSupportOfficerData.Count() > 0; }
  Ref<TSupportOfficerData> GetSupportOfficerShipTypeData(int shipType) const;
  Ref<PROTO_SUPPORT_OFFICER::TPropInfo> GetSupportOfficerProp(const Officer& officer, int propId) const;
  int GetSupportOfficerLevel(const Officer& officer) const;   // of all properties together
  // What the next star asks for, and its skill. `preview`: of the last star.
  SupportStarUp GetSupportStarUpData(const Officer& officer, const Row<StdSupportOfficerStarUP>& stars,
                                     bool preview) const;
  static List<CostItem> InvitationOf(const Officer& officer);   // what he is made from
  bool SupportOfficerCanCompose(const Officer& officer) const;
  bool IsSuppotOfficerComposeTip() const;   // one can be made

  bool IsHaveSupportOfficerSkin(int skin) const { return SupportOfficerSkinList.Contains(skin); }
  bool IsWearSupportOfficerSkin(const Officer& officer, int skin) const;
  std::string GetSupportOfficerHead(const Officer& officer) const;
  UISourceData GetSupportOfficerShow(const Officer& officer) const;

 private:
  void Put(const Ref<TSupportOfficerData>& officer);
  Ref<TSupportOfficerData> Known(std::uint32_t id) const;   // logs when there is none
};
}
