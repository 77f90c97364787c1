// The first place is the player's own ship.
#include "career/stage/PVECarrerSelectShipUILogic.h"

#include "career/PveCareerMainUI.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/career/stages.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "guide/tasks/GuidTask.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdWarship.h"

// Lets the player pick the ships for a stage and writes them into the store. OnOpen turns the
// stage's id into mMapPoint and fills the base class's list from the stored line-up; the overrides
// then supply the range of stars and the limits by type. OnClickSureOkButton checks the types,
// saves the places and closes. The other methods read mMapPoint without a test, so the first
// opening has to bring a valid stage.
const TemplateOf<PVECarrerSelectShipUILogic> kTemplate{"PveCarrerFrameSub/PveCarreSelectShip"};

// Null stands for an empty place, whether the id is 0 or the store has no such ship.
static Ref<GuildBossShipAIData> ShipIn(const ShipAddData& place) {
  const auto ship = place.mShipId ? Datas<Warships>().GetWarship(place.mShipId) : nullptr;
  return ship ? New<GuildBossShipAIData>(ship, place.mShipAiId) : nullptr;
}
void PVECarrerSelectShipUILogic::OnOpen(const Any& param) {
  if (const int* stage = param.TryGet<int>()) mMapPoint = GetMetaData<StdCampaignCheckPoint>(*stage);
  const auto& lineUp = Datas<Career>().GetShipAddDatas(mMapPoint);
  List<Ref<GuildBossShipAIData>> places;
  for (int i = 0; i < PlacesToFill(*mMapPoint); ++i) places.push_back(ShipIn(lineUp[i]));
  InitShipList(places);
  SelectFleetBase::OnOpen(param);
}

void PVECarrerSelectShipUILogic::OnUpdate() {
  SelectFleetBase::OnUpdate();
  if (GuidTask::Current() != kGuideLineUp) return;
  // The guide waits here, pointing again at each update, until the first place is filled.
  if (!Places()[0]) return PointAtFirstShip();
  GuidTask::Pass(kGuideLineUp);
}

SelectFleetBase::Stars PVECarrerSelectShipUILogic::LimitShipStarOrType() {
  constexpr int kMostStars = 7;
  mSure.SetText(Localise("ID_OK"));   // the battle begins on the page of the stage
  // A minimum below 1 counts as 1, and a maximum of 0 means no limit: 0 and 0 give {1, 7}, while 3
  // and 5 stay as they are.
  return {std::max(mMapPoint->shipStarMin, 1), mMapPoint->shipStarMax ? mMapPoint->shipStarMax : kMostStars};
}
// True for types that the stage does not take: those past kLimitedTypes and those with a limit of
// 0. Ship_Type_ALL is no single type and has no limit to look up.
bool PVECarrerSelectShipUILogic::IsLimitType(int type) const {
  if (type == Ship_Type_ALL) return false;
  return type > kLimitedTypes || !MostShipsOfType(*mMapPoint, type);
}

Dict<int, int> PVECarrerSelectShipUILogic::Types() const {
  Dict<int, int> types;
  for (const auto& place : Places())
    if (place) ++types[place->ShipData->GetStdWarship()->type];
  return types;
}
void PVECarrerSelectShipUILogic::SetWarShipOtherData() {
  ShowTypeLimits(mTypeLimitItems, *mMapPoint, Types());
  mSelectDescLabel->text = Localise("ID_ShipType_NumLimit");
}

void PVECarrerSelectShipUILogic::OnClickSureOkButton() {
  // Checked before anything is written, so a refused line-up leaves the store as it was. With a
  // limit of 2, two ships of a type pass and three don't.
  if (AnyOf(Types(), [this](auto& type) { return type.second > MostShipsOfType(*mMapPoint, type.first); }))
    return ShowMessageError("ID_PVECarrer_Error_ShipTypeLimit");
  // Empty places are written too, with id 0; otherwise a ship taken out would stay in the store.
  for (int i = 0; i < int(Places().size()); ++i) {
    const auto& ship = Places()[i];
    const int id = ship ? int(ship->ShipId) : 0;
    Datas<Career>().UpdateShipDats(mMapPoint->id, id, id, i, i == 0 ? ShipAddData::Leader : ShipAddData::Ordinary,
                                   ship ? ship->ActionId() : 0);
  }
  Owner<PveCareerMainUI>().UpdateMineSelected();
  Close();
}
