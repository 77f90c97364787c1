// Helpers come from the server page by page, launches all at once.
#include "port/casting/cast_lists.h"

#include "core/text/dates.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdWarship.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Fills two pop-ups, one with the helpers of a ship and one with the launches. The helpers gather
// in mFans: the grid asks for a page through AskForFans, and each answer is added and the grid
// filled to the new length. The launches are asked for when the list is shown and are read
// directly from the shared CastShips data.
const TemplateOf<NavalPortCastShipMyFans> kFans{"NavalPortCastShipMyFans"};
const TemplateOf<NavalPortCastShipEnterWaterRank> kLaunches{"NavalPortCastShipEnterWaterRank"};

void NavalPortCastShipMyFans::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mCurSelectCastshipId = *id;
}
void NavalPortCastShipMyFans::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Must come before Restart, since AskForFans counts on from the length of mFans: with 50 old
  // rows left, the first request would begin at 51.
  mFans.clear();
  mMyFansGrid.Restart();   // asks for the first page
}
// Ignores the grid's own number and goes by what has arrived. Ranks count from 1, so with 50 rows
// held it asks for 50 more from rank 51.
void NavalPortCastShipMyFans::AskForFans(int) {
  constexpr std::uint32_t kPage = 50;
  SendToServerCastShipAskRankEx(std::uint32_t(mCurSelectCastshipId), Datas<Player>().RoleId(),
                                ECastshipRankID_FansCastValue, std::uint32_t(mFans.size()) + 1, kPage);
}
void NavalPortCastShipMyFans::OnReceiveCastShipRankResultEx(const TSCM_CASTSHIP_RANK_RESULT_EX& result) {
  // An answer for another ship, perhaps one looked at before, would mix her helpers into this
  // list.
  if (int(result.CastshipStdID) != mCurSelectCastshipId) return;
  AddRanks(mFans, result.RankNode_List);
  mMyFansGrid.Fill(mFans.size());
}
void NavalPortCastShipMyFans::UpdateInfo(CastShipMyFansItem& item, int row) {
  const TRankNode& fan = *mFans[row];
  item.mPlace->text = ToText(fan.Rank);
  item.mPlayerName->text = ToText(fan.Role_Info->Role_Name);
  item.mServerName->text = GetServerName(fan.Role_Info->RoomSvrID, 0);
  item.mCastShipValue->text = GameUtil::SpiltMoney(fan.RankValue);
}

void NavalPortCastShipEnterWaterRank::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerCastShipDownWaterList();
}
void NavalPortCastShipEnterWaterRank::ReloadDatas() { mRankGrid.Fill(Datas<CastShips>().CastShipDownWaterList.size()); }
void NavalPortCastShipEnterWaterRank::UpdateInfo(CastShipEnterWaterRankItem& item, int row) {
  const TDownWater& launch = *Datas<CastShips>().CastShipDownWaterList[row];
  const auto cast = FindMetaData<StdCastship>(int(launch.CastshipStdID));
  // The launch names a row of StdCastship, and that row the finished warship. If either is
  // missing, the name stays empty but the row is still shown.
  const auto ship = FindMetaData<StdWarship>(cast ? cast->CastendWarshipId : 0);
  item.mPlayerName->text = ToText(launch.Role_Info->Role_Name);
  item.mServerName->text = GetServerName(launch.Role_Info->RoomSvrID, 0);
  item.mShipName->text = ship ? ToText(ship->name) : "";
  item.mTimeValue->text = ToText(LocalTime(launch.DownWater_Time), "yyyy/MM/dd HH:mm");
}
