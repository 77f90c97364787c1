// Collections of ships that the player has completed, ships of six stars, and the parts that make these better.
#pragma once
#include "data/global/store.h"

struct Std6StarWarshipRank;
struct StdAmendPartsProp;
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

// Ships of six stars are made from others.
List<int> GetSixStarCanUpgradeShipList(std::uint32_t promoteID);
Row<StdNPWarshipPromote> GetSixShipIdByFiveShipId(int shipId);
int GetPromoteFromShip(int shipId);   // the id of that row; 0: none
Row<Std6StarWarshipRank> GetStd6StarWarShipRankByID(int shipId, int rank);
Row<StdAmendPartsProp> GetSixShipAmendPartProp(std::uint32_t warShipId, int level, int propId);
}
