// What the platform that the player came from grants: a membership with its levels, and packages for members. Lists,
// buttons and red points all ask `WhyNot`.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/store.h"

namespace PROTO_VIVUDEZBLUEVIP {
struct TSM_VIVUDEZBLUEVIP_REFRESHINFO;
struct TSM_VIVUDEZBLUEVIP_RENEWALSREMIND;
}
namespace PROTO_VIVUDEZQGAMEGIFT {
struct TSM_VIVUDEZQGAMEGIFT_REFRESHINFO;
}

inline namespace GlobalDatas {
struct PlatformPrivileges : Facet {
  bool IsBlueVip = false, IsBlueYearVip = false, IsBlueSuperVip = false;
  std::uint32_t BlueVipLevel = 0;
  Ref<PROTO_VIVUDEZQGAMEGIFT::TSM_VIVUDEZQGAMEGIFT_REFRESHINFO> QQPowerData;
  Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_RENEWALSREMIND> mRenewalReminder;   // the last one; none: none came

  bool IsMember() const { return IsBlueVip || IsBlueYearVip || IsBlueSuperVip; }
  bool HasToRenew() const;   // a membership of his is about to end
  Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO> BluePowerData() const { return mBluePowerData; }
  void SetBluePowerData(
      const Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO>& data);   // none: the rest stays

 private:
  Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO> mBluePowerData;
};

struct PrivilegePackage {
  enum Kind { Daily = 1, Newcomer, Growth };
  enum Member { Anybody, Normal, Yearly, Super };
  int id = 0;
  Kind kind = Daily;
  Member member = Anybody;   // who may take it
  int level = 0;             // of an ordinary membership, for daily ones; 0: any
  int rank = 0;              // that he needs
  List<CostItem> items;
};
List<PrivilegePackage> MemberPackages(PrivilegePackage::Member member, PrivilegePackage::Kind kind);
List<PrivilegePackage> GameHallPackages(PrivilegePackage::Kind kind);   // for all who came through it
bool IsTaken(const PrivilegePackage& package);
const char* WhyNot(
    const PrivilegePackage& package);   // the key of what keeps him from taking it; none: it waits for him
}
