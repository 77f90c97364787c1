// A support officer's skins: how he looks in each and what it adds. Opened with his row.
#pragma once
#include "core/type_events.h"
#include "engine/widgets/picture.h"
#include "ui/framework/screen.h"

// Declares the screen on which an officer's skins are looked at and worn. Its state is the
// officer's row and the ID of the chosen skin; cells report a touch by that ID, and everything
// below the list is derived from it. Two server messages refresh the screen while it is shown, and
// the choice outlives them because only OnOpen resets it.
struct StdSupportOfficer;
struct StdSupportOfficerSkinBase;
namespace PROTO_SUPPORT_OFFICER {
struct TSM_SUPPORT_OFFICER_INFO;
struct TSM_SUPPORT_OFFICER_SKIN_APPEND;
}

class SupportOfficerSkinUILogic : public Screen {
 public:
  static void OpenUI(const Row<StdSupportOfficer>& officer);   // unless skins aren't open yet
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // The edge belongs to the choice and is set by SkinSelect, while the wear mark and the lock come
  // from the player's data in ReFlesh.
  struct PrefabSkin : GUIGridCell {
    void ReFlesh(const Row<StdSupportOfficerSkinBase>& skin, const Row<StdSupportOfficer>& officer);
    void OnClick();
    Child<Sprite> mBg{this, "sprBg"};
    Child<Label> mName{this, "lblName"};
    Child<Texture> mPicture{this, "texSkin"};
    Node mEdge{this, "sprEdge"}, mWear{this, "sprWear"}, mLock{this, "sprLock"};
    Click mTouch{this, ".", &PrefabSkin::OnClick};
    // Kept for the touch and for SkinSelect, which compares its Id with the chosen one.
    Row<StdSupportOfficerSkinBase> mSkin;
  };
  struct PrefabSkinAttr : GUIGridCell {
    Child<Label> mDesc{this, "lblDesc"};
  };
  void SkinSelect(int skin);
  void RefreshAttrs(const Row<StdSupportOfficerSkinBase>& skin);
  // True puts the chosen skin on, false takes it off.
  void Equip(bool isWorn);
  void OnClickWear() { Equip(true); }
  void OnClickTakeOff() { Equip(false); }

  Child<Label> mTitle{this, "lblTitle", "ID_PokemenSkin_AttTitle"},
      mSkinTitle{this, "lblSkinTitle", "ID_PetSkinPropTitle"}, mGetDesc{this, "lblGetDesc"};
  GUIGrid<PrefabSkin> mSkins{this, "listGrdSkins", "prefabSkin"};
  GUIGrid<PrefabSkinAttr> mSkinAttrs{this, "listGrdSkinAttr", "prefabSkinAttr"};
  Click mWear{this, "btnWear", &SupportOfficerSkinUILogic::OnClickWear, "ID_PokemenSkin_Wear"},
      mTakeOff{this, "btnTakeOff", &SupportOfficerSkinUILogic::OnClickTakeOff, "ID_PokemenSkin_TakeOff"},
      mClose{this, "btnClose", &SupportOfficerSkinUILogic::Close};
  // INFO and SKIN_APPEND can change what is worn or owned, so both rebuild the cells and the
  // buttons.
  WhileShown mChanges{this, &SupportOfficerSkinUILogic::ReloadDatas,
                      TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO>(),
                      TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_SKIN_APPEND>()};
  // Stays empty until a row is passed to OnOpen, and ReloadDatas does nothing while it is empty.
  Row<StdSupportOfficer> mOfficer;
  int mCurSelectSkinID = 0;   // 0: the first one
};
