// Takes over what the platform tells, and knows who may take which package.
#include "data/global/player/platform_privileges.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_VIVUDEZBLUEVIP.h"
#include "messages/PROTO_VIVUDEZQGAMEGIFT.h"
#include "tables/StdBlueDiamond.h"
#include "tables/StdQQgame.h"

void PlatformPrivileges::SetBluePowerData(const Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO>& data) {
  // Kept even when it is null: IsTaken then finds no member package taken, while the flags and the
  // level below stay as last told.
  mBluePowerData = data;
  if (!data) return;
  IsBlueVip = data->is_blue_vip;
  IsBlueYearVip = data->is_blue_year_vip;
  IsBlueSuperVip = data->is_super_blue_vip;
  BlueVipLevel = data->blue_vip_level;
}
bool PlatformPrivileges::HasToRenew() const {
  const auto& reminder = mRenewalReminder;
  return reminder &&
         (reminder->vip_ExpirationTips || reminder->year_vip_ExpirationTips || reminder->super_vip_ExpirationTips);
}

template <class Row>
static PrivilegePackage PackageOf(const Row& row) {
  // Serves the rows of both tables, which share these columns. `Lv` counts as a rank for growth
  // packages only; the 0 of the others lets every rank pass in WhyNot.
  return {.id = row.indexid,
          .kind = PrivilegePackage::Kind(row.Package),
          .rank = row.Package == PrivilegePackage::Growth ? row.Lv : 0,
          .items = ItemsIn(row, "id", "Num")};
}
List<PrivilegePackage> GlobalDatas::MemberPackages(PrivilegePackage::Member member, PrivilegePackage::Kind kind) {
  List<PrivilegePackage> packages;
  for (const auto& row : SortedBy(&StdBlueDiamond::indexid, RowsWhere<StdBlueDiamond>([=](auto& row) {
         return row.BlueDiamondtypid == member && row.Package == kind;
       }))) {
    packages.push_back(PackageOf(*row));
    // PackageOf leaves the member at Anybody. Without this line WhyNot would ask for no
    // membership, and IsTaken would look into the record of the game hall.
    packages.back().member = member;
    // Only the ordinary daily packages are told apart by the level of the membership; 0 makes
    // WhyNot skip that check for the rest.
    if (member == PrivilegePackage::Normal && kind == PrivilegePackage::Daily)
      packages.back().level = row->BlueDiamondlv;
  }
  return packages;
}
// The member stays at Anybody, which sends IsTaken to QQPowerData and spares these packages the
// membership checks.
List<PrivilegePackage> GlobalDatas::GameHallPackages(PrivilegePackage::Kind kind) {
  List<PrivilegePackage> packages;
  for (const auto& row :
       SortedBy(&StdQQgame::indexid, RowsWhere<StdQQgame>([=](auto& row) { return row.Package == kind; })))
    packages.push_back(PackageOf(*row));
  return packages;
}

bool GlobalDatas::IsTaken(const PrivilegePackage& package) {
  const auto& his = Datas<PlatformPrivileges>();
  const auto id = std::uint32_t(package.id);
  // Two records are kept, one for the game hall and one for members, and the same id may stand in
  // both tables. Without its record a package counts as not taken.
  if (package.member == PrivilegePackage::Anybody) return his.QQPowerData && his.QQPowerData->record.Contains(id);
  return his.BluePowerData() && his.BluePowerData()->record.Contains(id);
}
// The first obstacle found is the one he is told, so the order matters: membership, level, rank,
// and last whether he has taken it already.
const char* GlobalDatas::WhyNot(const PrivilegePackage& package) {
  using P = PrivilegePackage;
  const auto& his = Datas<PlatformPrivileges>();
  if (package.member == P::Normal && !his.IsMember()) return "ID_QQ_BlueDiamond_NotOpen";
  if (package.member == P::Yearly && !his.IsBlueYearVip) return "ID_QQ_BlueDiamond_NotYearBlue";
  if (package.member == P::Super && !his.IsBlueSuperVip) return "ID_QQ_BlueDiamond_NotSuperBlue";
  // The level must match and not merely be reached: at level 3 only the package of level 3 is his.
  // A level of 0 counts as 1, so a member without a level still gets the first.
  if (package.level && package.level != std::max(int(his.BlueVipLevel), 1)) return "ID_QQ_BlueDiamond_NotLevel";
  // The rank is 0 until the role is known, which holds back the packages that need one.
  if (package.rank > int(Datas<Player>().MilitaryRank())) return "ID_QQ_GuildLow";
  if (!IsTaken(package)) return nullptr;
  return package.kind == P::Daily ? "ID_QQ_DayDown" : package.kind == P::Newcomer ? "ID_QQ_OnceDown" : "ID_QQ_GrowDown";
}
