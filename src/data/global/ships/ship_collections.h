// Collections of ships that the player has completed, ships of six stars, and the parts that make these better.
#pragma once
#include "data/global/store.h"

struct Std6StarWarshipRank;
struct StdAmendPartsProp;
struct StdCollectionLevel;
struct StdCollectionange;
struct StdNPWarshipPromote;
struct StdShipCollect;
namespace PROTO_AMENDPART {
struct TAmendPart;
}
namespace PROTO_WARSHIP {
struct TSM_COLLECTION_INFO;
struct TSM_WARSHIP_INIT_SHIPCOLLECT;
}

inline namespace GlobalDatas {
struct ShipCollections : Facet {
  Ref<PROTO_WARSHIP::TSM_COLLECTION_INFO> CollectionInfo;   // the album; none: not asked for yet
  std::uint32_t CollectionOldExp = 0;                       // before what the lobby has yet to show; 0: nothing

  Ref<PROTO_WARSHIP::TSM_WARSHIP_INIT_SHIPCOLLECT> ShipCollect;          // none before the server has told
  Dict<std::uint32_t, Ref<PROTO_AMENDPART::TAmendPart>> AmendPartDict;   // by AmendPartStdId

  List<Row<StdShipCollect>> GetOwnShipGroupCollect() const;
  Row<StdAmendPartsProp> GetSixShipAmendPartProp(std::uint32_t amendPartId) const;   // as it is now
};

List<Row<StdShipCollect>> GetAllShipGroupType();
List<int> GetCollectShips(const Row<StdShipCollect>& collect);
std::string CollectionBonusText(const StdShipCollect& collect);   // "Armour +5%, Speed +2%"
struct CollectedShips {
  int have = 0, all = 0;   // those of six stars count for what they were
};
CollectedShips CountCollected(const Row<StdShipCollect>& collect);

// The levels that the album's experience leads to
List<Row<StdCollectionLevel>> CollectionLevels();
struct CollectionProgress {
  Row<StdCollectionLevel> now, next;   // the same at the top; none now: not even the first is reached
};
CollectionProgress CollectionLevelAt(std::uint32_t experience);
Row<StdCollectionange> CollectionBadgeOf(int level);
bool IsCollectionRewardDue();

// Ships of six stars are made from others.
List<int> GetSixStarCanUpgradeShipList(std::uint32_t promoteID);
Row<StdNPWarshipPromote> GetSixShipIdByFiveShipId(int shipId);
int GetPromoteFromShip(int shipId);   // the id of that row; 0: none
Row<Std6StarWarshipRank> GetStd6StarWarShipRankByID(int shipId, int rank);
Row<StdAmendPartsProp> GetSixShipAmendPartProp(std::uint32_t warShipId, int level, int propId);
}
