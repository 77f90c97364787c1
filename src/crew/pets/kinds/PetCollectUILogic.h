// Groups of kinds: each kind gives a reward once, and enough of a group with enough stars give properties for good.
#pragma once
#include "crew/pets/kinds/ShowPropUILogic.h"
#include "handlers/crew/pets.h"

class PetCollectUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;
  void OnClose() override {}   // only its button closes it

 private:
  struct PrefabPet : GUIGridCell {
    void Update(int kind);
    void OnbtnClaimRewardClick() { SendServerPOKEMON_GET_AWARD(std::uint32_t(mKind)); }
    void OnbtnPreviewRewardClick();
    Child<Texture> mPet{this, "texPet"};
    Child<Label> mName{this, "lblPetName"}, mGeted{this, "lblPetGeted", "ID_PetCollect_Geted"},
        mNotGet{this, "lblPetNotGet", "ID_PetCollect_NotGet"};
    Child<Sprite> mStar{this, "sprStar"};
    Node mGlow{this, "goPar"};
    Click mClaim{this, "btnClaimReward", &PrefabPet::OnbtnClaimRewardClick, "ID_PetCollect_ClaimReward"};
    Click mPreview{this, "btnPreviewReward", &PrefabPet::OnbtnPreviewRewardClick, "ID_PetCollect_PreviewReward"};
    int mKind = 0;
  };
  struct PrefabProp : GUIGridCell {
    Child<Label> mDesc{this, "lblPropDesc"};
  };
  struct PrefabPetGroup : GUIGridCell {
    void Update(int group);
    void Show() { ShowOrHide(true); }
    void Hide() { ShowOrHide(false); }
    void ShowOrHide(bool isOpen);
    Child<Sprite> mBanner{this, "texTitileBg"};
    Child<Label> mGroupName{this, "lblGroupName"}, mPropDesc{this, "lblPropTitle", "ID_PetCollect_PropDesc"};
    Node mInfo{this, "goInfo"};
    Click mShow{this, "btnShow", &PrefabPetGroup::Show}, mHide{this, "btnHide", &PrefabPetGroup::Hide};
    GUIGrid<PrefabPet> mPets{this, "listGrdPet", "prefabPet"};
    GUIGrid<PrefabProp> mProps{this, "listGrdProp", "prefabProp"};
  };
  void OnbtnHelpClick();
  void OnbtnInfoClick();

  Child<Label> mTitle{this, "lblTitle", "ID_PetCollect"};
  GUIGrid<PrefabPetGroup> mGroups{this, "listGrdGroups", "prefabPetGroup"};
  Part<ShowPropUILogic> mShowProp{this, "winShowProp"};
  Click mCloseButton{this, "btnClose", &PetCollectUILogic::Close};
  Click mHelpButton{this, "btnHelp", &PetCollectUILogic::OnbtnHelpClick};
  Click mInfoButton{this, "btnInfo", &PetCollectUILogic::OnbtnInfoClick, "ID_PetCollect_ShowPropTitle"};
  WhileShown mChanges{this, &PetCollectUILogic::ReloadDatas, OnReceiveServerPOKEMON_GET_AWARD};
};
