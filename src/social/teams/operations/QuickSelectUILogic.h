// Ship, commander and pet for a battle of the week, in one window. Who fought in another of these battles can't come
// along.
#pragma once
#include "match/preparation/CompanionCards.h"
#include "social/teams/operations/SocialPveTeamSelectShipFrame.h"
#include "ui/lists/TagUI.h"

class QuickSelectUILogic : public SocialPveTeamSelectShipFrame {
 public:
  void OnOpen(const Any& param) override;

 private:
  bool IsLimitShip(const AWarship& ship) const override;
  void OnClickSureOk() override;
  void OnTag(int index);
  void ShowCompanions();

  TagUI<LabelledTag> mTags{this, "WhatTags", &QuickSelectUILogic::OnTag};
  Node mTabs[3]{{this, "ShipTab"}, {this, "CommanderTab"}, {this, "PetTab"}};
  Child<Label> mNobody[2]{{this, "NoCommander", "ID_QuickSelect_NoCommander"}, {this, "NoPet", "ID_QuickSelect_NoPet"}};
  Slot<CompanionCards> mCommanders{this, "CommanderTab"}, mPets{this, "PetTab"};
};
