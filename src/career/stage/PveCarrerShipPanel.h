// A ship that the computer sails: what she is and what she can. She stands out from the dark beside it. Its parameter
// is a PveCarrerOpenShipParam.
#pragma once
#include "career/stage/stage_ships.h"
#include "ui/framework/screen.h"

class PveCarrerShipPanel : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct PveCarrerSkillItem : GUIGridCell {
    void UpdateItem(int skill, int rank, int level);
    Child<Texture> mIcon{this, "SkilIcon"};
    Child<Sprite> mGround{this, "SkillBg"};
    Child<Label> mDesc{this, "Desc"};
  };
  void AdjustInfo();
  void CutAs(const Weak<class Panel>& list);

  Click mMask{this, "Mask", &PveCarrerShipPanel::OnClose};
  Node mClipPanel{this, "ClipPanel"}, mInfo{this, "Info"};
  Child<Sprite> mGround{this, "BG"};
  Child<Label> mTitle{this, "Title"}, mDesc{this, "Info/Desc"};
  Slot<MapCareerShipItem> mShip{this, "ShipItem"};
  GUIGrid<PveCarrerSkillItem> mSkills{this, "SkillGrid", "SkillItem"};
  PveCarrerOpenShipParam mParam;
  Weak<SceneObject> mCopy;   // of the touched cell, over the dark
};
