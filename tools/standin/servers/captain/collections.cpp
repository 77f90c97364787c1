// All ships of a captain: how strong they are, the album that counts them by type, and what its levels pay.
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_WARSHIP;

namespace standin {
// Answers only for ships that were asked for and have a rank; the others are left out of the list.
// Level 5 at rank 3 scores 5 * 8000 + 3 * 2050 = 46150.
static void TellPowers(Room& room, const TCM_FIGHT_CAPACITY_WARSHIP_LIST& ask) {
  TSM_FIGHT_CAPACITY_WARSHIP_LIST powers;
  for (const auto& ship : room.Said(SM_WARSHIP_LIST).Warships)
    if (const auto row = GetMetaData<StdWarship>(ship->StdWarshipID, false);
        row && ship->Rank && ask.StdWarshipID.Contains(ship->StdWarshipID))
      powers.WarshipCapatitys.push_back(TWarshipCapacity{
          .StdWarshpID = ship->StdWarshipID, .Score = std::uint32_t(row->level) * 8000 + ship->Rank * 2050});
  room.Send(SM_FIGHT_CAPACITY_WARSHIP_LIST, powers);
}

// Counts afresh from the list of ships at each request, skipping those of rank 0. Only the counts
// are replaced: the album's experience and its paid levels stay as they were.
static void TellAlbum(Room& room) {
  auto& album = room.Said(SM_COLLECTION_INFO);
  std::map<std::uint32_t, std::uint32_t> counts;
  for (const auto& ship : room.Said(SM_WARSHIP_LIST).Warships)
    if (const auto row = GetMetaData<StdWarship>(ship->StdWarshipID, false); row && ship->Rank)
      ++counts[std::uint32_t(row->type)];
  album.CollectionWarship.clear();
  for (const auto& [type, count] : counts)
    album.CollectionWarship.push_back(TCollectionWarship{.WarshpType = type, .Cnt = count});
  room.Send(SM_COLLECTION_INFO, album);
}

static void PayLevel(Room& room, const TCM_COLLECTION_GET_REWARD& ask) {
  auto& album = room.Said(SM_COLLECTION_INFO);
  const auto level = GetMetaData<StdCollectionLevel>(ask.CollectionLevelStdID, false);
  // A level pays once: it must exist, its experience must be reached, and it must not be in the
  // list of paid ones.
  const bool isDue = level && std::uint32_t(level->Requirement_Exp) <= album.CollectionExp &&
                     !album.CollectionRewardStdID.Contains(ask.CollectionLevelStdID);
  // Noted in the kept album, so that asking again is refused.
  if (isDue) album.CollectionRewardStdID.push_back(ask.CollectionLevelStdID);
  // Goes out in either case, so a refusal is answered too, with GetSuccess false.
  room.Send(SM_COLLECTION_GET_REWARD, {.GetSuccess = isDue, .CollectionRewardStdID = ask.CollectionLevelStdID});
  if (isDue) GiveAll(room, level, "item_id_", "item_num_");
}

const Answers kCollections{{CM_FIGHT_CAPACITY_WARSHIP_LIST, TellPowers},
                           {CM_COLLECTION_INFO, TellAlbum},
                           {CM_COLLECTION_GET_REWARD, PayLevel}};
}
