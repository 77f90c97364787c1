// One of the player's ships for a place of a saved team.
#pragma once
#include "ships/select/SelectShipBase.h"

class SavedTeamEditor;

class EscorSelectShipFrame : public SelectShipBase {
 public:
  static void ChooseFor(SavedTeamEditor& editor, int place);

 private:
  Stars LimitShipStarOrType() override;
  bool IsLimitShip(const AWarship& ship) const override;
  std::string MarkOf(const AWarship& ship) const override;   // the team of the board of voyages that has her
  void OtherUpdate() override;
  void OnSelectPlayShip(const Ref<AWarship>& ship, bool) override { mChosen = ship; }
  void OnClickSureOk() override;

  SavedTeamEditor* mEditor = nullptr;
  int mPlace = 0;
  Ref<AWarship> mChosen;   // none: the place stays as it is
};
