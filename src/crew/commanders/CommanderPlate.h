// Who a commander is: his picture, his name, some facts; and how to have him, or a way to show him to others. Fragment
// `CommanderPlate`.
#pragma once
#include "crew/commanders/CommanderInfoCell.h"
#include "crew/commanders/CommanderInfoShowInfo.h"
#include "crew/commanders/CommanderOffer.h"
#include "crew/commanders/ShareCommanderButton.h"

class CommanderPlate : public GUIGridCell {
 public:
  void Show(const CommanderInfoShowInfo& who, const Row<StdMemberProp>& row, const List<CommanderFact>& facts);
  Texture& Picture() const { return *mIconTexture; }
  void Update() { mShareButton->Update(); }   // in each frame

 private:
  Child<Texture> mIconTexture{this, "IconTexture"};
  Child<Label> mName{this, "CommonderName"}, mDescTitle{this, "DescTitle", "ID_JianJie"}, mDesc{this, "Description"},
      mNoDesc{this, "NoDescLabel", "ID_CommanderEquip_13"};
  GUIGrid<CommanderInfoCell> mInfoGrid{this, "InfoGrid"};
  Slot<CommanderOffer> mOffer{this, "GetNode"};
  Slot<ShareCommanderButton> mShareButton{this, "ShareButton"};
};
