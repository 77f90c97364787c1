// What floats over the chart: names of places, plates below ships, and the effect of a fight that has ended.
#pragma once
#include "ui/framework/screen.h"
#include "ui/hud/HUDContent.h"

// Three sets of items, told apart by what they float over: a grid, a march, or a fight that has
// ended. Grids are keyed by number and marches by the text of their map team, so the two can't
// share a set.
class SLGMapHUDManager : public Screen {
 public:
  SLGMapHUDManager();
  // Static, so SLGMapSubSystem can report a fight without having this screen at hand; it passes
  // the grid and one of two effects, for a victory or for any other outcome.
  static void PlayParticle(int gridId, const std::string& effect);

 private:
  struct WidgetGridHUDItem : HUDItem {
    void UpdateHUD(int gridId);
    void Fit();
    Child<Sprite> mBg{this, "Bg"}, mFlag{this, "Flag"};
    Child<Label> mLabel{this, "Label"};
  };
  struct WidgetMapTeamHUDItem : HUDItem {
    void UpdateHUD(const std::string& mapTeamId);
    void ClickDetials();
    Child<Label> mLabel{this, "Label"}, mTime{this, "Time"};
    Child<Texture> mHeadIcon{this, "HeadIcon"};
    Click mDetials{this, "Detials", &WidgetMapTeamHUDItem::ClickDetials, "ID_SLGWAR_MovingDetials"};
    std::string mMapTeam;
  };
  struct ParticleHUDItem : HUDItem {
    double mPlayTime = 0;
  };
  void Place();
  void PlaceNames();
  void PlaceTeams();
  void PlaceParticles();
  void OnPlay(int gridId, const std::string& effect);

  SLGHUDContent<int, WidgetGridHUDItem> mGridHUD{this, "HUDUI"};
  SLGHUDContent<std::string, WidgetMapTeamHUDItem> mMapTeamHUD{this, "HUDUIMap"};
  SLGHUDContent<int, ParticleHUDItem> mParticleHUD{this, "HUDUIParticle"};
  List<int> mPlayParticleList;   // grids
  WhileShown mMoves, mPlays;
};
