// All kinds of pets: those that the player has had are lit, the others dark.
#pragma once
#include "handlers/crew/pets.h"
#include "handlers/items/items.h"
#include "ui/lists/TabPage.h"

class PetHandBookUILogic : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PetHandBookItem : GUIGridCell {
    void UpdateItem(int kind);
    void OnClickItem();
    Child<Texture> mItemIcon{this, "ItemIcon"};
    Child<Sprite> mBGSprite{this, "BGSprite"};
    Child<Label> mItemName{this, "ItemName"}, mStateLabel{this, "StateLabel"}, mNumLabel{this, "NumLabel"},
        mGetway{this, "Getway"};
    Click mClick{this, ".", &PetHandBookItem::OnClickItem};
    int mId = 0;
  };
  void JumpPetID(int kind);
  void OnClickCollect();
  void OnClickComposeAll();

  Child<Label> mTitle{this, "PetHandbookTitle", "ID_PetHandbookTitle"};
  GUIGrid<PetHandBookItem> mPetGrid{this, "PetGrid", "PetItem"};
  Click mCollect{this, "btnCollect", &PetHandBookUILogic::OnClickCollect, "ID_PetCollect_Collect"};
  Click mComposeAll{this, "btnComposeAll", &PetHandBookUILogic::OnClickComposeAll, "一键合成"};
  WhileShown mChanges{this, &PetHandBookUILogic::ReloadDatas, OnReceiveStorageUpdate, OnDelegateReceivePokemonAppend};
  List<int> mPetHandBookIds;
};
