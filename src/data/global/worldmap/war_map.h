// The war on the world map: who holds which grid. Known only while the player looks at the map; it begins anew with
// each visit.
#pragma once
#include <set>

#include "data/global/store.h"
#include "data/global/worldmap/war_grids.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TCountryInfo;
struct TGridInfo;
struct TSCM_SLGWAR_ROLE_INFO;
}

inline namespace GlobalDatas {
struct WarMap : Facet {
  using Country = PROTO_SOCIAL_SLG_WAR::TCountryInfo;
  using Grid = PROTO_SOCIAL_SLG_WAR::TGridInfo;

  bool IsOpen = false;                                              // the player looks at it
  Ref<PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_ROLE_INFO> MySLGRoleInfo;   // none: not told yet
  List<Ref<Country>> SLGMapCountryInfos;                            // in the order in which they came

  std::uint32_t MyCountryId() const;   // 0: none, or not told yet
  Ref<Country> MySLGCountryInfo() const;
  Ref<Country> GetSLGMapCountryInfo(std::uint32_t countryId) const;
  Ref<Country> GetSLGMapCountryInfoGridId(std::uint32_t gridId) const;   // whose capital stands there
  void AddSLGMapCountryInfos(const List<Ref<Country>>& countries);

  Ref<Grid> GetMapGridInfo(int gridId) const;
  void AddMapGridInfo(const List<Ref<Grid>>& grids);
  void UpdateMapGridInfo(const Ref<Grid>& grid);
  void SlgwarGridGiveUp(std::uint32_t countryId, std::uint32_t gridId);

  bool IsMapGridReachable(int start, int end) const;   // by waters that are all ours, up to the last one

  // Capitals and cities cover several grids. One that stands alone is its own centre.
  int GetAreanCenter(int gridId) const;
  List<int> GetGridAreans(int gridId) const;

  // Each grid is asked for once, as long as the connection holds.
  List<std::uint32_t> GetMapGridRequestList(const List<std::uint32_t>& grids) const;
  void SetMapGridRequestList(const List<std::uint32_t>& grids);
  void ForgetRequests() { mMapGridDataRequest.Clear(); }

 private:
  void AddArea(int centre, int building);
  std::set<int> OwnWaters() const;

  Dict<int, Ref<Grid>> mMapGridInfo;
  Dict<int, List<int>> mAreans;   // by their centres
  Dict<int, int> mCenters;        // by grid
  Dict<std::uint32_t, bool> mMapGridDataRequest;
};
}
