// A whole team: her commander, and ten places in two rows. `Slot<TeamView> mTeam{this, "."};` Fragments `TeamCommander`
// and `FleetPlaces`.
#pragma once
#include "world/teams/EscorAddShipItem.h"
#include "world/teams/EscortCommanderItem.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TSLGTeamData;
}
namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarTeam;
}

class TeamView : public GUIGridCell {
 public:
  void ShowWarTeam(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // the player's, or anybody's
  void ShowSavedTeam(std::uint32_t commander, const List<std::uint32_t>& ships);
  void ShowTeam(const PROTO_SOCIAL_SLG_ESCORT::TSLGTeamData& team);      // that escorts somebody else's convoy
  void UpdateStrengths(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // while ships recover

 private:
  Slot<EscortCommanderItem> mCommonderItem{this, "LT_CommanderPanel"};
  GUIGrid<EscorAddShipItem> mEscortShipList{this, "SlotGrid", "AddShipItem"};
  Child<Label> mFront{this, "FrontTeamLable", "ID_SLGWAR_FrontTeamTitle"},
      mBack{this, "BackTeamLable", "ID_SLGWAR_BackTeamTitle"},
      mFrontTip{this, "FrontTeamLableDesc", "ID_SLGWAR_TeamPrompt"}, mRule{this, "RuleLable", "ID_SLGEscort_Rule"};
};

// What helps a war team for a while, and for how long. Fragment `TeamEffects`.
class TeamBuffs : public GUIGridCell {
 public:
  void ReloadDatas(const EscorShipItem::Effects& effects);
  bool Update();   // true: one has just ended

 private:
  struct Buff : GUIGridCell {
    void OnPress(SceneObject& object);
    Child<Texture> mBuffIcon{this, "BuffIcon"};
    Child<Label> mBuffTime{this, "BuffTime"};
    Click mTouch{this, ".", &Buff::OnPress};
    std::string mBuffdescribe;
    std::uint32_t mEnd = 0;
  };
  GUIGrid<Buff> mBufflist{this, "BuffGrid", "Buff"};
  EscorShipItem::Effects mEffects;
};
