// The player's fleet, and the ship chosen in the lobby.
#pragma once
#include "data/global/store.h"

class AWarship;
struct StdWarship;
namespace PROTO_WARSHIP {
struct TSM_WARSHIP_TO_ITEMS;
}

inline namespace GlobalDatas {
struct Warships : Facet {
  List<Ref<AWarship>> mWarships;   // one for each StdWarshipID, in order of arrival

  void AddWarship(const Ref<AWarship>& warship);   // takes the place of the one with the same id
  void RemoveWarship(int warshipID);
  void ClearWarship();   // and whose loans end when; the chosen one stays
  int GetWarshipCount() const { return int(mWarships.size()); }
  const List<Ref<AWarship>>& GetWarshipList() const { return mWarships; }
  Ref<AWarship> GetWarshipByIndex(int index) const;   // none: there are fewer
  Ref<AWarship> GetWarship(int stdWarshipID) const;
  List<Ref<AWarship>> GetWarShipListByType(int t) const;   // EWarShipType; ships on loan only count as such
  int GetLimitWarShipList() const;                         // how many of them are on loan

  bool HasShipOf(int itemId) const;   // which stands for her
  Ref<AWarship> GetHaveWarship(int stdId) const { return GetWarship(stdId); }
  Ref<AWarship> GetWarShipByStdId(int stdId) const { return GetWarship(stdId); }
  void SetZoom(int stdId, std::uint32_t zoomLv);   // how large she is shown in battles
  bool GetWarShipHaveSkinById(int warShipId, int skinId) const;
  Ref<AWarship> GetAllWarshipDataById(int shipid);   // made up to be looked at, once; none: there is no such ship
  Dict<std::uint32_t, Ref<AWarship>> GetHaveOwnShipDic() const;   // without those that are only listed
  Ref<AWarship> UsableShip(int stdWarshipID) const;   // that one, else the first that can sail; none: there is none

  // The chosen ship. None chosen yet: that of the last run, else the first that can sail.
  Ref<AWarship> SelectPlayerShip();
  void SetSelectPlayerShip(const Ref<AWarship>& ship);   // none: forgets the ship, but keeps her id
  void ForgetChoiceIfGone();                             // while a line was lost
  int SelectPlayerShipID();
  void SetSelectPlayerShipID(int id);   // remembered between runs

  void AddLimitShip(int shipId, std::uint32_t time);   // on loan, for so many seconds; 0 changes nothing
  void DeleteLimitShipById(int ShipId) { mLimitShipList.Remove(ShipId); }
  float GetLimitShipById(int shipId) const;   // when that ends, in seconds of GameTime; 0: never

  std::uint32_t RemainDryDriveTime = 0;   // test drives that are left
  bool CanTryDriveWarship(int shipStdId) const;

  int PaintingHideData = 0;   // see core/lookups/theme_paintings.h

  // From messages to the screens that show them later.
  bool GetWarShipControl = false;   // a new ship is kept here instead of being shown at once
  Row<StdWarship> CackAppendWarship;
  bool WarShipToItemControl = false;   // the same for a ship that became items
  bool ItemToItemControl = false;      // nobody is told of ships and commanders that became items
  List<Ref<PROTO_WARSHIP::TSM_WARSHIP_TO_ITEMS>> WarShipToItems;

 private:
  Ref<AWarship> mSelectPlayerShip;
  int mSelectPlayerShipID = 0;   // 0: not read yet
  Dict<int, float> mLimitShipList;
  Dict<int, Ref<AWarship>> mAllWarshipDatas;
};
}
