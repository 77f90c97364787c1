// Factories where wrecks are salvaged; their parts make a ship. index: the factory in StdFactory.
#pragma once
#include "data/global/store.h"

namespace PROTO_WARSHIPFACTORY {
struct SalvagePosUnit;
struct TSM_WARSHIPFACTORY_INFO;
struct TSM_WARSHIPFACTORY_SPLITJOINT;
struct TSM_WARSHIPFACTORY_SPLITJOINTLIST;
}

inline namespace GlobalDatas {
struct ShipFactory : Facet {
  using Salvage = PROTO_WARSHIPFACTORY::SalvagePosUnit;

  Ref<PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_INFO> mShipFactoryInfo;
  Dict<int, List<Ref<Salvage>>> mShipFactorySalvageStates;   // what was found, and isn't in its place yet
  Dict<int, Ref<PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SPLITJOINTLIST>> mShipFactorySplitStates;   // the ship so far
  Dict<int, int> mShipFactoryGameStates;   // 1: to begin, 2: under way, 3: the ship waits

  void UpdateShipFactoryStates(
      const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SPLITJOINT& update);   // a part got its place

  // What was found there is a part of the ship.
  bool HasSalvageItem(int index, int pos, int& part) const;
  bool HasSalvageItem(int index, int pos) const;
  bool HasSalvageItemForSplit(int index, int part) const;
  bool HasCanSplitItem(int index) const;
  Ref<Salvage> GetSalvageItem(int index, int pos) const;   // a part or an item

  bool HasSplitArea(int index, int part) const;   // its place is free
  bool CanSalvageItemSplit(int index, int pos) const;
  bool CanSplitAreaSplit(int index, int part) const;
  int GetSplitedNumber(int index) const;
};
}
