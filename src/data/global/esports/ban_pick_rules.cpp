// What the rules allow in the player's room: ships, places, and who may do what.
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESports.h"
#include "tables/StdESportsBP.h"
#include "tables/StdESportsCamp.h"
#include "tables/StdESportsIdentity.h"
#include "tables/StdESportsMap.h"
#include "tables/StdESportsShipTypeLimit.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdWarship.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Answers what is allowed in the player's room by joining the live room with the rule tables, and
// keeps no state of its own. Room() gives the basic data, whose ES_Stdid leads to a StdESports
// row; the group ids there select the camps, identities and turns that apply. When the room or a
// row is missing, most answers fall back to 0, false or an empty list.
static Ref<stESportsBase> Room() {   // none: the player is in no room
  const auto room = Datas<EsportsRooms>().EsprotRoomInfo();
  return room ? room->ES_Base : nullptr;
}

List<std::uint32_t> GlobalDatas::GetEsportsBanWarships(int campId) {
  const auto camp = Datas<EsportsRooms>().GetEsportsRoomCamp(campId);
  return camp ? camp->BanShipList : List<std::uint32_t>();
}
std::uint32_t GlobalDatas::GetEsportsBanInfo(int camp, int index) {
  const List<std::uint32_t> ships = GetEsportsBanWarships(camp);
  return index >= 0 && index < int(ships.size()) ? ships[index] : 0;
}
// The room is asked for first, so outside of one not even the default bans apply. Inside, a ban by
// either camp holds for both.
bool GlobalDatas::IsEsportsShipBaned(std::uint32_t ship) {
  return Room() && (Datas<EsportsRooms>().mDefaultBanShips.Contains(ship) ||
                    GetEsportsBanWarships(ESportsCamp_Blue).Contains(ship) ||
                    GetEsportsBanWarships(ESportsCamp_Red).Contains(ship));
}
// Ask with a real ship: 0 would match a member who has not picked yet.
bool GlobalDatas::IsEsportsWarhipPicked(int camp, std::uint32_t ship) {
  return bool(FindBy(Datas<EsportsRooms>().GetEsportsRoomMembers(camp), &stESMember::ESWarshipStdid, ship));
}

// An e-sports ship has an id of its own; the type is found only through the StdWarship row it
// points to.
static int TypeOf(const Row<StdESportsWarship>& ship) {   // 0: the rules lack it
  const auto row = ship ? GetMetaData<StdWarship>(ship->WarshipStdid) : Row<StdWarship>();
  return row ? row->type : 0;
}
// Type 0 asks for every ship, including those whose type can't be found.
List<Row<StdESportsWarship>> GlobalDatas::GetEsportsWarshipByShipType(int type) {
  const auto all = EveryRow<StdESportsWarship>();
  return type == 0 ? all : Where(all, [=](auto& ship) { return TypeOf(ship) == type; });
}
// Goes from the chosen map to its limit row, then to the max_amount column numbered by the type.
int GlobalDatas::GetEsportsShipLimit(int type) {
  const auto room = Room();
  const auto map = room && room->ES_MapStdid ? GetMetaData<StdESportsMap>(room->ES_MapStdid) : Row<StdESportsMap>();
  const auto limits = map ? GetMetaData<StdESportsShipTypeLimit>(map->ShipLimit) : Row<StdESportsShipTypeLimit>();
  return limits ? NumberedColumn(limits, "max_amount", type) : 0;
}
int GlobalDatas::GetEsportsSelectdShipNum(int type) {
  int count = 0;
  for (const auto& member :
       Datas<EsportsRooms>().GetEsportsRoomMembers(GetEsportsMemeberCamp(Datas<Player>().RoleId())))
    count += member->ESWarshipStdid != 0 && TypeOf(GetMetaData<StdESportsWarship>(member->ESWarshipStdid)) == type;
  return count;
}

int GlobalDatas::GetEsportsRoomCampMemebrMaxCount(std::uint32_t roomType, int camp) {
  const auto type = GetMetaData<StdESports>(roomType);
  const auto row = type ? FirstRow<StdESportsCamp>(
                              [&](auto& row) { return row.CampGroupID == type->ESCampGroupID && row.ESCampID == camp; })
                        : Row<StdESportsCamp>();
  return row ? row->PlayerCountMax : 0;
}
// Places count from 1, which leaves 0 free to mean none. With places 1, 2 and 4 of five taken, the
// result is 3. Members without a camp and spare ones have no numbered places to fill.
std::uint32_t GlobalDatas::GetEsportsMemeberEmptyPos(int camp) {
  if (camp == ESportsCamp_NULL || camp == ESportsCamp_Spare || !Room()) return 0;
  const int places = GetEsportsRoomCampMemebrMaxCount(Room()->ES_Stdid, camp);
  for (int pos = 1; pos <= places; ++pos)
    if (!Datas<EsportsRooms>().GetEsportsRoomCampPosMemeber(camp, pos)) return pos;
  return 0;
}

int GlobalDatas::GetEsportsMemeberCamp(const std::string& role) {
  const auto member = Datas<EsportsRooms>().GetEsportRoomMemebr(role);
  return member ? member->CampID : ESportsCamp_NULL;
}
bool GlobalDatas::IsEsportRoomMaster(const std::string& role) {
  return Room() && ToText(Room()->Master->RoleID) == role;
}
// Counts the members of every camp. Being in no room counts as 0 members and so is also true.
bool GlobalDatas::IsEsportsRoomLastMember() {
  std::size_t members = 0;
  if (const auto room = Datas<EsportsRooms>().EsprotRoomInfo())
    for (const auto& camp : room->ESCamps) members += camp->Members.size();
  return members <= 1;
}
bool GlobalDatas::IsEsportsMemeberIndentify(const std::string& role, int identity) {
  const auto member = Datas<EsportsRooms>().GetEsportRoomMemebr(role);
  // Every bit asked for must be set: 5 needs both 1 and 4, so a member with only 4 fails. Asking
  // for 0 is true of any member found.
  return member && (int(member->identity) & identity) == identity;
}

static bool Grants(const StdESportsIdentity& row, ESEAuthority authority) {
  switch (authority) {
    case SelectMap: return row.IsCanSelectMap > 0;
    case StartGame: return row.IsCanStart > 0;
    case StopGame: return row.IsCanStop > 0;
    case Kick: return row.IsCanKick > 0;
    case Ban: return row.IsCanBan > 0;
    case PickSelf: return row.IsCanPickToSelf > 0;
    // Decided by which identity the row describes, not by a column of permissions.
    case SwapMaster: return row.ESIdentityID == ESIdentity_Master;
    case SwapShip: return row.IsCanSwapShip > 0;
    case SwapWithNoShip: return row.IsCanSwapNoShip > 0;
    default: return false;   // nobody has these
  }
}
static List<Row<StdESportsIdentity>> IdentitiesOfRoom() {
  const auto type = Room() ? GetMetaData<StdESports>(Room()->ES_Stdid) : Row<StdESports>();
  return type ? RowsWhere(&StdESportsIdentity::ESIdentityGroupID, type->ESIdentityGroupID)
              : List<Row<StdESportsIdentity>>();
}
// Here the identity must equal the row's id as a whole, so a combination of bits matches only a
// row with that very id. Should several rows match, the last decides. SwapWithNoShip is always
// refused in this form.
bool GlobalDatas::IsEsporsMemeberHasAuthority(int identity, ESEAuthority authority) {
  bool has = false;
  for (const auto& row : IdentitiesOfRoom())
    if (row->ESIdentityID == identity) has = authority != SwapWithNoShip && Grants(*row, authority);
  return has;
}
// A member may hold several identities at once, and one that grants the authority is enough.
// SwapMaster depends on the master bit instead, though at least one row of the room must still
// match him.
bool GlobalDatas::IsEsporsMemeberHasAuthority(const std::string& role, ESEAuthority authority) {
  const bool isMaster = IsEsportsMemeberIndentify(role, ESIdentity_Master);
  for (const auto& row : IdentitiesOfRoom())
    if (IsEsportsMemeberIndentify(role, row->ESIdentityID) &&
        (authority == SwapMaster ? isMaster : Grants(*row, authority)))
      return true;
  return false;
}

List<Row<StdESportsMap>> GlobalDatas::GetEsportsRoomMaps(int group) {
  return RowsWhere(&StdESportsMap::ESMapGroupID, group);
}
// Turn numbers repeat between groups, so the room type's BPGroupID has to match as well.
Row<StdESportsBP> GlobalDatas::GetEsportsBpData(std::uint32_t roomType, int turn) {
  const auto type = GetMetaData<StdESports>(roomType);
  if (!type) return Row<StdESportsBP>();
  return FirstRow<StdESportsBP>([&](auto& row) { return row.BPGroupID == type->BPGroupID && row.Turn == turn; });
}
