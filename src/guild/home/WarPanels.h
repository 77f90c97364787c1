// The war for areas and the guilds' cup, on the guild's home page: one of them is shown, and leads to the other.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_CW_CUP {
// Declares the two war panels, which share the same shape: a full refresh, a clock-only refresh
// and an onSwitch callback through which the owner swaps one for the other. Neither panel knows
// the other. The message types are only named here because the cells take them by reference.
struct TFleetInfoSimple;
}
namespace PROTO_FLEET_CLANWARS {
struct TArea;
}

class GuildTerritorialWar1Panel : public GUIGridCell {
 public:
  void RefreshTerritorialInfo();
  void ShowTimeLeft();
  // May stay empty: OnSwitch checks it first, and the button then does nothing.
  std::function<void()> onSwitch;

 private:
  // One area of the map. It keeps no data of its own, so UpdateData must set every part again
  // whenever the grid reuses a cell.
  struct AreaMapItem : GUIGridCell {
    void UpdateData(const PROTO_FLEET_CLANWARS::TArea& area, bool isOwn);
    Child<Sprite> mAreaSprite{this, "MapSprite"}, mStateSprite{this, "StateSprite"};
    Child<Label> mNameLabel{this, "NameLabel"}, mAreaStateLabel{this, "StateLabel"};
    Node mSelectSprite{this, "SelectSprite"};
  };
  void ShowCupButtons();
  void OnSwitch() {
    if (onSwitch) onSwitch();
  }
  Child<Label> mRemainTime{this, "RemainTime"};
  GUIGrid<AreaMapItem> mAreas{this, "AreaMapGrid", "AreaMapItem"};
  // These two get their targets in the constructor, which spares this header the includes for the
  // doors they open.
  Click mTerritorialWarButton;
  Click mTW2BattleInfoButton;
  Click mTerritoriaWar2Button{this, "TerritoriaWar2Button", &GuildTerritorialWar1Panel::OnSwitch,
                              "ID_TerritoriaWar2ButtonText"};

 public:
  GuildTerritorialWar1Panel();
};

class GuildTerritorialWar2Panel : public GUIGridCell {
 public:
  GuildTerritorialWar2Panel();
  void RefreshTerritorialInfo();
  void ShowTimeLeft();
  std::function<void()> onSwitch;

 private:
  // A team's cell sets both colours on each update, so a reused cell doesn't keep the marks of the
  // team before.
  struct GuildTW2TeamItem : GUIGridCell {
    void UpdateInfo(const PROTO_CW_CUP::TFleetInfoSimple& team);
    Child<Label> mNameLabel{this, "NameLabel"};
    Child<Sprite> mBg{this, "bg"};
  };
  void OnSwitch() {
    if (onSwitch) onSwitch();
  }
  Child<Label> mStatus{this, "TerritoriaWarButtonLabel"}, mRemainTime{this, "RemainTime"},
      mStartTime{this, "StartTime"};
  GUIGrid<GuildTW2TeamItem> mTeams{this, "TeamGrid", "TeamItem"};
  Click mTerritoriaWar1Button{this, "TerritoriaWar1Button", &GuildTerritorialWar2Panel::OnSwitch,
                              "ID_TW2TerritoriaWar1ButtonText"};
  Click mTw2RewardButton, mTW2BattleInfoButton, mTW2BattleEnterButton;
};
bool IsCupOn();   // it is what the guild is up to

class CupChampionBuff : public GUIGridCell {   // explained while it is held
  void Init() override;
  void OnPress(SceneObject& pressed, bool isPressed);
};
