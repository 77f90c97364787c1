// The server decides what is in a packet; it is opened once.
#include "lobby/launch/launch_gifts.h"

#include "data/global/player/lobby_state.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Opens the red packet of a launch and shows what was in it. Both screens send the cast ship's id
// and the owner's role id to the server and find the answer in CastShipRedPacketGrab of CastShips,
// where PacketOf checks that it belongs to the launch shown. The exhibition shows the last launch
// and clears it away once a packet was opened; the other screen also loads the packet's log page
// by page.
const TemplateOf<CastShipExhibitionUILogic> kExhibition{"CastShipExhibitionFrame"};
const TemplateOf<NavalPortCastShipRedPacketUILogic> kPacket{"NavalPortCastShipRedPacketUI"};

// This takes CastendWarshipId, while the launch screen takes castshowwarshipid of the same row.
static Row<StdWarship> WarshipOf(std::uint32_t castShipId) {
  const auto cast = FindMetaData<StdCastship>(int(castShipId));
  return FindMetaData<StdWarship>(cast ? cast->CastendWarshipId : 0);
}
// Another launch's packet may still be there.
static Ref<TSCM_CASTSHIP_VIDEO_REDPACKET_GRAB_RES> PacketOf(std::uint32_t castShipId, const std::string& owner) {
  const auto grab = Datas<CastShips>().CastShipRedPacketGrab;
  // The ship alone is not enough, as two players can launch the same one.
  const bool isIt = grab && grab->CastshipStdID == castShipId && grab->Master_Role_Info->RoleID.Get() == owner;
  return isIt ? grab : nullptr;
}

void CastShipExhibitionUILogic::ReloadDatas() {
  const auto launch = Datas<CastShips>().DownWaterInfo;
  const auto ship = launch ? WarshipOf(launch->CastshipStdID) : Row<StdWarship>();
  if (!ship) return Close();
  mOwner->text = ToText(launch->Role_Info->Role_Name);
  mShipName->text = ToText(ship->name);
  SnapShotResManager::SetSnapshotTextureRes(*ship, *mPicture);
  const auto packet = PacketOf(launch->CastshipStdID, launch->Role_Info->RoleID);
  // The button and the gain exclude each other; when the answer arrives, this method runs again
  // and swaps them.
  mOpenButton.SetActive(!packet);
  mGain.SetActive(bool(packet));
  if (!packet) return;
  mCount->text = Format("x{0}", packet->Currency_Count);
  mMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(int(packet->Currency_Type));
}
void CastShipExhibitionUILogic::OnClickOpen() {
  if (const auto launch = Datas<CastShips>().DownWaterInfo)
    SendToServerCastShipRedPacketGrab(launch->CastshipStdID, launch->Role_Info->RoleID);
}
void CastShipExhibitionUILogic::OnClose() {
  auto& ships = Datas<CastShips>();
  // Closed without a packet, the launch stays in DownWaterInfo and can be shown again.
  if (ships.CastShipRedPacketGrab) {   // all of the launch was seen
    ships.DownWaterInfo = nullptr;
    ships.CastShipRedPacketGrab = nullptr;
    Datas<LobbyState>().EnterWaterShow = true;
  }
  Close();
}

void NavalPortCastShipRedPacketUILogic::ShowCastShipRedPacketUI(std::uint32_t ship, const std::string& owner) {
  auto& screen = GetUI<NavalPortCastShipRedPacketUILogic>();
  // Both must be set before the screen is pushed, since ShowUI looks for the packet by them.
  screen.mCastShipStdId = ship;
  screen.mOwnerRoleId = owner;
  PushUI(screen, nullptr);
}
void NavalPortCastShipRedPacketUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // A packet that is already here is not asked for again, but takes the same way as one that has
  // just arrived.
  if (PacketOf(mCastShipStdId, mOwnerRoleId)) return OnReceiveRedPacketGrab();
  mLogDataList.clear();   // of another packet
  mLogGrid.Restart();
  SendToServerCastShipRedPacketGrab(mCastShipStdId, mOwnerRoleId);
}
void NavalPortCastShipRedPacketUILogic::ReloadDatas() {
  const auto packet = PacketOf(mCastShipStdId, mOwnerRoleId);
  const auto ship = WarshipOf(mCastShipStdId);
  mTitle->text = packet ? Localise("ID_CastShip_RedPacketTitle", packet->Master_Role_Info->Role_Name) : "";
  mShipName->text = ship ? ToText(ship->name) : "";
  mCount->text = packet ? Format("x{0}", packet->Currency_Count) : "";
  mMoneyIcon.SetActive(bool(packet));
  mEffect.SetActive(bool(packet));
  if (packet) mMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(int(packet->Currency_Type));
}
void NavalPortCastShipRedPacketUILogic::OnReceiveRedPacketGrab() {
  ReloadDatas();
  mLogDataList.clear();
  mLogGrid.Restart();   // asks for the first page
}
void NavalPortCastShipRedPacketUILogic::AskForLog(int from) {
  constexpr int kPage = 100, kLast = 100;
  // Pages from 0 and from 100 are asked for, one from 200 is not, so full pages end at 200 rows.
  // Before the packet is here, nothing is asked.
  if (from <= kLast && PacketOf(mCastShipStdId, mOwnerRoleId))
    SendToServerCastShipRedPacketLog(mCastShipStdId, mOwnerRoleId, std::uint32_t(from), kPage);
}
void NavalPortCastShipRedPacketUILogic::OnReceiveRedPacketLog(const TSCM_CASTSHIP_VIDEO_REDPACKET_LOG& log) {
  // With 100 rows loaded, a page that begins at 100 is added, while one that begins at 0 or 200 is
  // dropped. This keeps the rows in order and without gaps.
  if (log.Begin_Index == mLogDataList.size())   // a page that comes twice counts once
    mLogDataList.insert(mLogDataList.end(), log.Logs.begin(), log.Logs.end());
  mLogGrid.Fill(mLogDataList.size());
}
void NavalPortCastShipRedPacketUILogic::OnUpdateLogItem(RedPacketLogItem& item, int row) {
  const TRedPacketLog& log = *mLogDataList[row];
  item.mName->text = ToText(log.Role_Info->Role_Name);
  item.mCount->text = Format("{0} x{1}", GameUtil::GetCurrencyText(int(log.Currency_Type)), log.Currency_Count);
}
