// A ship that isn't the player's is a silhouette.
#include "port/casting/NavalPortCastShipCollectUILogic.h"

#include "core/device/path_manager.h"
#include "core/text/dates.h"
#include "data/global/records.h"
#include "data/global/ships/casting.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdWarship.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Shows all great ships of the rules as a collection, with those that the player has launched in
// full colour. ReloadDatas counts the launched ones for the title and fills the list, where each
// item looks up the player's own record by the id of its row. A click on a launched ship hands its
// picture to ShowLarge.
const TemplateOf<NavalPortCastShipCollectUILogic> kTemplate{"NavalPortCastShipCollectUILogic"};

static CastShipRecord OwnShip(int id) { return ValueAt(Datas<CastShips>().CastShipSelfShipDic, std::uint32_t(id)); }
static bool IsLaunched(int id) {
  const auto ship = OwnShip(id);
  // A record alone isn't enough: a ship still being cast has one too, but only
  // ECastshipStatus_GetSuccess counts as launched.
  return ship && ship->Castship_Status == ECastshipStatus_GetSuccess;
}

void NavalPortCastShipCollectUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // An empty path hides the large picture, so the screen opens without one left from last time.
  ShowLarge("");
}
void NavalPortCastShipCollectUILogic::ReloadDatas() {
  const auto ships = EveryRow<StdCastship>();
  const auto launched = std::ranges::count_if(ships, [](const auto& row) { return IsLaunched(row->Id); });
  mTitle->text = Localise("ID_CastShip_Collect_Title", launched, ships.size());
  mCollectList.Fill(ships.size(), [&](CollectShipItem& item, int i) { item.Show(*ships[i]); });
}
void NavalPortCastShipCollectUILogic::CollectShipItem::Show(const StdCastship& row) {
  mId = row.Id;
  const auto warship = FindMetaData<StdWarship>(row.CastendWarshipId);
  const auto ship = OwnShip(row.Id);
  const bool isLaunched = IsLaunched(row.Id);
  mShipName->text = warship ? ToText(warship->name) : "";
  mShipIcon->path = PathManager::GetCastShipSystemIcon(row.DesignPicture);
  mShipIcon->color = isLaunched ? Colour4{} : Colour4{0.25f, 0.25f, 0.25f, 1};
  mHighLight.SetActive(isLaunched);
  // isLaunched implies that there is a record, so it must be asked before ship is used.
  mFirstSign.SetActive(isLaunched && ship->Rank_Castime_End == 1);
  // Three cases: a launched ship with a known time shows it, one that is begun but not launched
  // shows the casting text, and the rest stay empty, also a launched one whose time is 0.
  mSailTime->text = isLaunched && ship->DownWaterTime
                        ? Localise("ID_CastShip_SailTime", ToText(LocalTime(ship->DownWaterTime), "yyyy-MM-dd HH:mm"))
                    : ship && ship->Castship_Status >= ECastshipStatus_Casting && !isLaunched
                        ? Localise("ID_CastShip_Casting")
                        : "";
}
void NavalPortCastShipCollectUILogic::CollectShipItem::OnClick() {
  // A silhouette doesn't react to clicks.
  if (IsLaunched(mId)) Owner<NavalPortCastShipCollectUILogic>().ShowLarge(mShipIcon->path);
}
void NavalPortCastShipCollectUILogic::ShowLarge(const std::string& picture) {
  mBigShowPanel.SetActive(!picture.empty());
  mBigShipIcon->path = picture;
}
