// A new ship on a card: her picture, what she is, what she is good at.
#pragma once
#include "ui/cells/ShipFlage.h"
#include "ui/common/OneByOne.h"

class AWarship;
struct StdWarship;

class GetWarShipUILogic : public OneByOne<Screen> {
 public:
  explicit GetWarShipUILogic(const char* closeCaption = "ID_OK");
  ~GetWarShipUILogic() override;
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return isHidePreUI; }
  void SetIsHidePreUI(bool hides) { isHidePreUI = hides; }
  void OnOpen(const Any& param) override;   // Row<StdWarship>; none: the one before
  void ReloadDatas() override;
  void OnClose() override;

 protected:
  Row<StdWarship> mShip;

 private:
  void ShowMarks(const Ref<AWarship>& own);
  Child<Texture> mShipIcon{this, "ShipIcon"};
  Child<Sprite> mShipFamily{this, "FamilyIcon"}, mShipLevelStar{this, "LevelStar"},
      mStarLevelSlot{this, "StarLevelSlot?"};
  Child<Sprite> mShipType{this, "ShipType?"}, mShipElite{this, "ShipElite?"};
  Child<Label> mShipName{this, "ShipName"}, mShipTypeName{this, "ShipTypeName"}, mShipDetail{this, "ShipDetail"};
  Child<Label> mShipFightTypeLabel{this, "ShipFightTypeLabel"};
  Child<Label> mTitleEffectLabel{this, "TitleEffectLabel", "ID_EffectText_GetShip"};
  Click mCloseButton;
  bool isHidePreUI = false;
};

// The newer one covers the screen; a touch anywhere closes it.
class NewGetWarShipUILogic : public GetWarShipUILogic {
 public:
  NewGetWarShipUILogic() : GetWarShipUILogic("ID_ModeSelect_CloseTips") {}
  void ReloadDatas() override;
  void HideUI() override;

 private:
  Node mModel{this, "Picture/Ship"};
  Child<Texture> mBackdrop{this, "BGCollider"};
  Click mTouchAnywhere{this, "BGCollider", &NewGetWarShipUILogic::OnClose};
  Slot<ShipFlage> warshipFlage{this, "shipFlage"};
};
