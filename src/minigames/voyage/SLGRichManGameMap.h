// The board: one country's spaces and scenery at a time, and the ships on them.
#pragma once
#include "engine/widgets/scroll_view.h"
#include "minigames/voyage/SLGRichManGameLattice.h"
#include "minigames/voyage/SLGRichManGamePlayer.h"

class SLGRichManGameMap : public GUIGridCell {
 public:
  void Init() override;
  void Refresh();                         // a room: its spaces, and the ships of who is in it
  void Follow(const std::string& role);   // where the server says he is now
  void UpDateMap(int lattice);            // shows that space's country
  bool IsShown(int lattice) const;
  glm::vec3 PlaceOf(int lattice) const;
  SLGRichManGameLattice* GetLattice(int lattice);   // none: its country isn't shown
  SLGRichManGamePlayer* PlayerOf(const std::string& role);
  List<SLGRichManGamePlayer*> Players();
  List<std::string> PlayersOn(int lattice);
  void ReloadNames();

  void SetStopState(bool isStopped) { mIsStopped = isStopped; }   // ships wait, while the die rolls
  bool IsStopped() const { return mIsStopped; }
  void LeaveResponse(int lattice);   // the player's ship, under way
  void Pass(int lattice, int step);
  void RefreshPlayerNum();
  void ShowLorR();                  // the ways back to the player's ship, while she is out of sight
  Routine PlayCloud(int lattice);   // it goes on in another country, behind clouds
  Routine FireRocket(int from, int to);

 private:
  struct Scenery : GUIGridCell {
    Child<Texture> mTexture{this, "Texture"};
  };
  struct Sight {
    int country, icon;
    glm::vec3 place;
  };
  void ReadMap();
  void Fit();                                        // eleven columns are in view, on narrow screens too
  void MeasureShore();                               // how far the view may go
  float PlaceAcross(const glm::vec3& place) const;   // on the board, which moves under the view
  void MoveMap(const glm::vec3& place, bool isAtOnce = false);
  void Regression();
  void MoveClouds(bool isClosing);

  Child<ScrollView> mBoard{this, "Board"};
  Child<Widget> mShore{this, "Shore"};
  Click mLRegression{this, "LRegression", &SLGRichManGameMap::Regression},
      mRRegression{this, "RRegression", &SLGRichManGameMap::Regression};
  Node mMapPanel{this, "MapPanel"}, mAllBuff{this, "AllBuff"}, mCloud{this, "Cloud"};
  GUIGrid<Scenery> mSceneries{this, "MapPanel/Ground", "Scenery"};
  GUIGrid<SLGRichManGameLattice> mLattices{this, "MapPanel/Spaces", "Lattice"};
  GUIGrid<SLGRichManGamePlayer> mPlayers{this, "MapPanel/Ships", "Player"};
  Child<Texture> mCountry{this, "Country"};
  Child<Label> mCountryName{this, "CountryName"};
  Node mEffectParent{this, "EffectParent"};
  Dict<int, glm::vec3> mPlaces;
  List<Sight> mSights;
  int mCountryID = 0;
  bool mIsStopped = false;
};
