// Finds and replaces the modes' parts.
#include "data/global/carnival/festival_pve.h"

#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEParam.h"
using namespace PROTO_FESTIVAL_PVE;
namespace {
// The numbers match the PVEType column and FestivalMode in festival_rules.h, so they have to
// change together.
enum PVEType { Tower = 1, Survival, Monster };
}   // namespace

// An entry holds only its ID, and the table tells its mode. Entries whose ID has no row are passed
// over.
Ref<TFestivalPveInfo> FestivalPve::EntryOf(int type) const {
  if (FestivalPveInfo)
    for (const auto& entry : FestivalPveInfo->FestivalPveInfo) {
      const auto row = GetMetaData<StdFestivalPVE>(entry->FestivalPveID);
      if (row && row->PVEType == type) return entry;
    }
  return nullptr;
}
Ref<TFestivalPveInfo> FestivalPve::GetClimbingTowerData() const { return EntryOf(Tower); }
Ref<TFestivalPveInfo> FestivalPve::GetTeamSurvivalData() const { return EntryOf(Survival); }
Ref<TFestivalPveInfo> FestivalPve::GetMonsterNianData() const { return EntryOf(Monster); }
Ref<TLayer> FestivalPve::GetClimbingTowerData(std::uint32_t layer) const {
  const auto entry = GetClimbingTowerData();
  return entry && entry->ClimbingTower ? FindBy(entry->ClimbingTower->Layers, &TLayer::Layer, layer) : nullptr;
}

// Finds the old entry by the part that it carries, not by its type in the table as EntryOf does.
// The whole entry is replaced, and if none carries that part the new data is dropped.
template <class Part>
static void Replace(const Ref<TSCM_FESTIVAL_PVE_INFO>& info, const Ref<TFestivalPveInfo>& data,
                    Part TFestivalPveInfo::* part) {
  if (!info) return;
  // The loop needs the reference: assigning to a copy would leave the list as it was.
  for (auto& entry : info->FestivalPveInfo)
    if ((*entry).*part) return void(entry = data);
}
void FestivalPve::SetClimbingTowerData(const Ref<TFestivalPveInfo>& data) {
  Replace(FestivalPveInfo, data, &TFestivalPveInfo::ClimbingTower);
}
void FestivalPve::SetTeamSurvivalData(const Ref<TFestivalPveInfo>& data) {
  Replace(FestivalPveInfo, data, &TFestivalPveInfo::TeamSurvival);
}
void FestivalPve::SetMonsterNianData(const Ref<TFestivalPveInfo>& data) {
  Replace(FestivalPveInfo, data, &TFestivalPveInfo::MonsterNian);
}
void FestivalPve::SetClimbingTowerData(const Ref<TLayer>& data) {
  // The test does two things: it keeps a floor that isn't known yet from being added, and it
  // proves that the tower and its part exist before they are dereferenced.
  if (GetClimbingTowerData(data->Layer)) PutBy(GetClimbingTowerData()->ClimbingTower->Layers, data, &TLayer::Layer);
}

void FestivalPve::UpdatePveInfo(const TSCM_FESTIVAL_PVE_UPDATE& info) {
  for (const auto& entry : info.FestivalPveInfo) {
    // These are separate tests, not alternatives, so an entry is offered for each part that it
    // carries.
    if (entry->ClimbingTower) SetClimbingTowerData(entry);
    if (entry->TeamSurvival) SetTeamSurvivalData(entry);
    if (entry->MonsterNian) SetMonsterNianData(entry);
  }
}
void FestivalPve::UpdatePveBuyJoinNum(const TSCM_FESTIVAL_PVE_BUY_JOIN_NUM& info) {
  const auto tower = GetClimbingTowerData(), survival = GetTeamSurvivalData();
  const auto layer = GetClimbingTowerData(info.Layer);
  // A layer can only come from an existing tower, so tower needs no test of its own. The number is
  // the new total for today and replaces the old one.
  if (layer && tower->FestivalPveID == info.FestivalPVEID) layer->TodayBuyNum = info.BuyJoinNum;
  if (survival && survival->TeamSurvival && survival->FestivalPveID == info.FestivalPVEID)
    survival->TeamSurvival->TodayBuyNum = info.BuyJoinNum;
}

// Goods are keyed by ShopStdID, the same key by which GetFestivalPVEShopGood finds them.
void FestivalPve::UpdateFestivalPVEShop(const Ref<TGoods>& good) { PutBy(mFestivalPVEShop, good, &TGoods::ShopStdID); }
Ref<TGoods> FestivalPve::GetFestivalPVEShopGood(std::uint32_t id) const {
  return FindBy(mFestivalPVEShop, &TGoods::ShopStdID, id);
}

bool IsFestivalBattleDue() {
  const auto festival = GetMetaData<StdFestivalPVEParam>(1);
  const std::int64_t now = CurServerTime();
  // The times are text in the table. An end that can't be read becomes 0, and the festival then
  // counts as over.
  return festival && ParseOrZero<std::int64_t>(festival->StartTime) < now &&
         now < ParseOrZero<std::int64_t>(festival->EndTime);
}
