// Increases: a ship goes through a map of layers, node by node; each node that succeeds adds to her properties, up to a
// limit. Ships go by their StdWarship id; layers and nodes count from 1.
#pragma once
#include "core/map_tree.h"
#include "data/global/store.h"

namespace PROTO_WARSHIP_INCREASE {
struct TIncreaseProp;
struct TIncreasePropIdx;
struct TSM_WARSHIP_INCREASE;
struct TSM_WARSHIP_INCREASE_INFO;
struct TSM_WARSHIP_INCREASE_PROP;
}

inline namespace GlobalDatas {
struct WarshipIncrease : Facet {
  using TIncreaseProp = PROTO_WARSHIP_INCREASE::TIncreaseProp;

  Dict<std::uint32_t, Ref<PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE_INFO>> WarshipIncreaseInfos;   // the maps

  bool AreWarshipIncreasePropsUnknown(std::uint32_t warshipId) const;   // though she has some
  void SetWarshipIncreaseProperty(std::uint32_t warshipId,
                                  const PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE_PROP& prop);
  // Tells how one try went.
  void SetWarshipIncrease(std::uint32_t warshipId, const PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE& prop);
  Ref<PROTO_WARSHIP_INCREASE::TIncreasePropIdx> GetWarshipIncreaseMapNode(std::uint32_t warship, std::uint32_t layer,
                                                                          std::uint32_t index) const;

  // All that she gained.
  List<Ref<TIncreaseProp>> GetWarshipIncreasePropertys(std::uint32_t warshipId) const;
  Ref<TIncreaseProp> GetWarshipIncreasePropertyByIndex(std::uint32_t warshipId, int index) const;
  Ref<TIncreaseProp> GetWarshipIncreasePropertyByPropId(std::uint32_t warshipId, std::uint32_t propId) const;

  // What she gained on this map, and what that was when the map's screen last looked.
  void SetCurIncreseProp(std::uint32_t key, const PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE_INFO& info);
  void IncreaseCurIncreseProp(std::uint32_t warshipId, std::uint32_t propId, float propValue);
  List<Ref<TIncreaseProp>> GetCurIncreaseProps(std::uint32_t warship) const;
  List<Ref<TIncreaseProp>> GetLastIncreaseProps(std::uint32_t warship) const;
  Ref<TIncreaseProp> GetCurIncreasePropByPropId(std::uint32_t warship, std::uint32_t propId) const;
  void SaveCurIncreaseToLast(std::uint32_t warship);

  // Nodes that may be tried. Their ids: layout * 1000 + layer * 100 + index.
  const MapTree& GetWarshipIncreaseReachableData(std::uint32_t warship);
  bool IsWarshipIncreaseReachable(std::uint32_t warship, std::uint32_t from, std::uint32_t to) const;
  bool IsWarshipIncreseMapNodeCanReachable(std::uint32_t warship, std::uint32_t layer, std::uint32_t index);
  bool IsIncreaseHightlayer(std::uint32_t warshipId) const;   // she is on the last layer
  bool IsIncreaseHightlayer(std::uint32_t warshipId, int layer) const;

  bool IsIncreaseFinish(std::uint32_t warshipId) const;
  bool IncresaeItemStage(std::uint32_t warshpid) const;   // half way or more: tries cost more

 private:
  void Gain(std::uint32_t warship, const TIncreaseProp& bonus);

  Dict<std::uint32_t, Ref<PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE_PROP>> mWarshipIncreaseProperty;
  Dict<std::uint32_t, List<Ref<TIncreaseProp>>> mCurIncreaseProp, mLastIncreaseProp;
  Dict<std::uint32_t, MapTree> mReachableData;
};
float GetWarshipIncreasePropMax(std::uint32_t warshipId, int prop);
}
