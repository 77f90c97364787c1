// All ships of a captain: how strong they are, the album that counts them by type, and what its levels pay.
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdShipCollect.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_WARSHIP;

namespace standin {
// Derives what a captain's ships amount to: the power of those asked for, their count by type, the
// albums he has completed and the experience that unlocks rewards. The ship list is the source, in
// which ships of rank 0 are passed over; counts and complete albums are worked out anew from it
// and kept in the messages sent to the client. Experience, paid rewards and the battle log are
// stored there too, but can't be derived again. A new ship must be in the list before it is
// counted in the album.
static void TellCollectionPowers(Room& room, const TCM_FIGHT_CAPACITY_WARSHIP_LIST& ask) {
  TSM_FIGHT_CAPACITY_WARSHIP_LIST powers;
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships)
    if (ship->Rank && ask.StdWarshipID.Contains(ship->StdWarshipID))
      powers.WarshipCapatitys.push_back(
          TWarshipCapacity{.StdWarshpID = ship->StdWarshipID, .Score = PowerOf(room, ship->StdWarshipID)});
  room.Send(SM_FIGHT_CAPACITY_WARSHIP_LIST, powers);
}

static List<std::uint32_t> OwnShips(Room& room) {
  List<std::uint32_t> ids;
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships)
    if (ship->Rank) ids.push_back(ship->StdWarshipID);
  return ids;
}
// Looks backwards through the promotions: the first row that names the ship among its FormWarship
// tells what she becomes.
static std::uint32_t SixStarsOf(int ship) {   // what she is raised to; 0: nothing
  const auto raised = FirstRow<StdNPWarshipPromote>([=](const StdNPWarshipPromote& row) {
    return GetPropertyList<std::int32_t>(Row(&row), "FormWarship").Contains(ship);
  });
  return raised ? std::uint32_t(raised->WarshipStdID) : 0;
}
static void CountByType(Room& room) {
  List<std::uint32_t> ships = OwnShips(room);
  // Walks a second copy of the list, because the first one shrinks meanwhile. If he has ship 10
  // and ship 60, which 10 is raised to, 60 is dropped and the pair counts once; 60 alone stays.
  for (const std::uint32_t id : OwnShips(room)) std::erase(ships, SixStarsOf(int(id)));   // both are one in the album
  std::map<std::uint32_t, std::uint32_t> counts;
  for (const std::uint32_t id : ships)
    if (const auto row = FindMetaData<StdWarship>(int(id))) ++counts[std::uint32_t(row->type)];
  auto& listed = room.Kept(SM_COLLECTION_INFO).CollectionWarship;
  // Built anew each time, so a type of which he has no ship left disappears. The map puts the
  // types in ascending order.
  listed.clear();
  for (const auto& [type, count] : counts) listed.push_back(TCollectionWarship{.WarshpType = type, .Cnt = count});
}
static void TellAlbum(Room& room) {
  // Ships may have come or gone since the last count, so it is repeated before the album is shown.
  CountByType(room);
  room.Tell(SM_COLLECTION_INFO);
}

static bool Has(const List<std::uint32_t>& own, int ship) {   // also raised to six stars
  return own.Contains(std::uint32_t(ship)) || own.Contains(SixStarsOf(ship));
}
// Albums of which he has every ship
static List<std::uint32_t> CompleteOnes(Room& room) {
  const List<std::uint32_t> own = OwnShips(room);
  List<std::uint32_t> complete;
  for (const auto& [id, row] : GetMetaDataMap<StdShipCollect>()) {
    const auto ships = GetPropertyList<std::int32_t>(row, "shipid");
    // Entries of 0 or less are empty places in the row and ask for no ship.
    if (std::all_of(ships.begin(), ships.end(), [&](int ship) { return ship <= 0 || Has(own, ship); }))
      complete.push_back(std::uint32_t(id));
  }
  return complete;
}
static void TellComplete(Room& room) {
  // At login the client gets the whole list; later ReviewAlbums sends just the differences.
  room.Kept(SM_WARSHIP_INIT_SHIPCOLLECT).ship_collect = CompleteOnes(room);
  room.Tell(SM_WARSHIP_INIT_SHIPCOLLECT);
}
void ReviewAlbums(Room& room) {
  auto& complete = room.Kept(SM_WARSHIP_INIT_SHIPCOLLECT).ship_collect;
  // The kept list is replaced first and the old one compared with it. From 1 and 2 to 2 and 3, the
  // client is told that 1 is gone and 3 is new.
  const auto before = std::exchange(complete, CompleteOnes(room));
  for (const std::uint32_t id : before)
    if (!complete.Contains(id)) room.Send(SM_WARSHIP_DEL_SHIPCOLLECT, {.collect_id = id});
  for (const std::uint32_t id : complete)
    if (!before.Contains(id)) room.Send(SM_WARSHIP_ADD_SHIPCOLLECT, {.collect_id = id});
}

// A new ship earns experience, and may be the last one of an album.
void CountInAlbum(Room& room, std::uint32_t ship) {
  constexpr std::uint32_t kForEachStar = 15;
  const auto row = FindMetaData<StdWarship>(int(ship));
  if (!row) return;
  // The counts must be fresh before the loop below picks the entry of the ship's type to send.
  CountByType(room);
  auto& album = room.Kept(SM_COLLECTION_INFO);
  // A ship of level 4 brings 4 * 15 = 60.
  album.CollectionExp += kForEachStar * std::uint32_t(row->level);
  for (const auto& type : album.CollectionWarship)
    if (type->WarshpType == std::uint32_t(row->type))
      room.Send(SM_COLLECTION_UPDATE_INFO, {.CollectionExp = album.CollectionExp, .CollectionWarship = type});
  ReviewAlbums(room);
}

// The handbook puts those first that he sails most. Old battles are forgotten.
void LogBattle(Room& room, std::uint32_t ship, std::uint32_t match, std::uint32_t type) {
  constexpr std::size_t kLogged = 100;
  auto& log = room.Kept(SM_COLLECTION_INFO).WarshipReportLog;
  TSM_COLLECTION_UPDATE_WARSHIP_REPORT told{
      .AddWarshipReport = TWarshipReportLog{
          .ReportTime = std::uint32_t(room.time()), .WarshipStdId = ship, .MatchMode = match, .BattleType = type}};
  // The log is ordered from oldest to latest. At 100 entries the first makes room, and the client
  // is told which one to drop along with the new one.
  if (log.size() >= kLogged) {
    told.DelWarshipReport = log[0];
    log.erase(log.begin());
  }
  log.push_back(told.AddWarshipReport);
  room.Send(SM_COLLECTION_UPDATE_WARSHIP_REPORT, told);
}

static void LogFollowsShip(Room& room, std::uint32_t from, std::uint32_t to) {
  // Without a new ship (0) the battles keep the old id, so they aren't credited to a ship that
  // doesn't exist.
  for (const auto& battle : room.Kept(SM_COLLECTION_INFO).WarshipReportLog)
    if (to && battle->WarshipStdId == from) battle->WarshipStdId = to;
}
const Belongings kBattles{LogFollowsShip};

static void PayLevel(Room& room, const TCM_COLLECTION_GET_REWARD& ask) {
  auto& album = room.Kept(SM_COLLECTION_INFO);
  const auto level = FindMetaData<StdCollectionLevel>(ask.CollectionLevelStdID);
  // Experience is compared but not spent, so a single total can unlock several levels; the list of
  // paid ones is what prevents a second payment.
  const bool isDue = level && std::uint32_t(level->Requirement_Exp) <= album.CollectionExp &&
                     !album.CollectionRewardStdID.Contains(ask.CollectionLevelStdID);
  // The level is marked as paid before its goods are given. The client gets an answer in either
  // case, with GetSuccess false if nothing was due.
  if (isDue) album.CollectionRewardStdID.push_back(ask.CollectionLevelStdID);
  room.Send(SM_COLLECTION_GET_REWARD, {.GetSuccess = isDue, .CollectionRewardStdID = ask.CollectionLevelStdID});
  if (isDue) GiveAll(room, level, "item_id_", "item_num_");
}

const Answers kCollections{{CM_FIGHT_CAPACITY_WARSHIP_LIST, TellCollectionPowers},
                           {CM_COLLECTION_INFO, TellAlbum},
                           {CM_COLLECTION_GET_REWARD, PayLevel}};
const Events kAlbumDays{{EachLogin, TellComplete}};
}
