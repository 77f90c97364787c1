// The chart that lies in the map's scene: depths, whose colour lies over which grid, and what is chosen.
#pragma once
#include <memory>

#include "data/global/worldmap/war_grids.h"
#include "engine/lang.h"

class SceneObject;
namespace view {
struct SeaChart;
}

class Map {
 public:
  explicit Map(SceneObject& sheet);
  void SetOwn(int country);   // its waters shine
  // A grid that falls changes colour like a wave from the side of its new country.
  void SetCountry(int gridId, int country, bool isFalling = false);
  void SetMapTitleBreach(int gridId, bool hasRoom);   // it pulses softly
  void Choose(const List<int>& grids);                // none: nothing is chosen
  // Mist over the whole chart, which single grids are cleared of. The war needs none yet.
  void CreateFog();
  void AddMaskPoint(Cell cell);      // it is seen
  void RemoveMaskPoint(Cell cell);   // no more
  void Update();
  const view::SeaChart& Chart() const { return *mChart; }

 private:
  int ToneOf(int country);   // its place among the chart's colours
  int EighthTowards(Cell cell, int tone) const;
  std::shared_ptr<view::SeaChart> mChart;
  List<int> mCountries;   // ids, in the order of the chart's colours
  List<int> mFalling;     // ids
  float mPulseTime = 0;
};
