// The map of an e-sports room: whoever may choose it takes one from a list, or lets the lot decide once.
#pragma once
#include <optional>

#include "handlers/matches/esports.h"
#include "ui/cells/DropDown.h"

struct StdESportsMap;

class MatchMap : public GUIGridCell {
 public:
  void Init() override;
  void Show();
  void Update();   // in each frame
  void EndLot();   // at once, on the map that the server drew

 private:
  void ShowPicture(int map);   // of StdESportsMap; 0: none yet
  void OnReciveRamdomMapId(std::uint32_t map);
  void RandomMap();
  void ClickRadomMap();
  void ClickMapSure();

  struct Lot {
    List<Row<StdESportsMap>> maps;
    std::uint32_t drawn = 0;    // where it stops
    int count = 0, last = -1;   // steps; the map that was shown last
    double next = 0;            // seconds of the clock
  };
  std::optional<Lot> mLot;
  bool mAsked = false;         // by this player: he tells the room what was drawn
  std::uint32_t mPicked = 0;   // from the list, before the room has heard of it
  List<Row<StdESportsMap>> mMaps;

  Node mPart{this, "MapPart"}, mMapBg{this, "MapBG"}, mOperateMask{this, "OperateMask"};
  Child<Texture> mMap{this, "Map"};
  Child<Label> mMapName{this, "MapName"}, mMapOfPicks{this, "MapOfPicks"};   // above the ships
  Slot<DropDown> mMapPopList{this, "MapSelect"};
  Click mSelectRandom{this, "SelectRandom", &MatchMap::ClickRadomMap, "ID_StdESportsLanguage_028"};
  Click mPickMapSureBtn{this, "PickMapSureBtn", &MatchMap::ClickMapSure, "ID_StdESportsLanguage_029"};
  WhileShown mRandom{this, &MatchMap::OnReciveRamdomMapId, OnDelegateReciveEsportRoomMapRandom};
};
