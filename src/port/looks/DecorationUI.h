// Tries skins on one building, which stands in the bay behind: buys them, puts them on and takes them off.
#pragma once
#include "handlers/port/port_buildings.h"
#include "handlers/port/port_skins.h"
#include "port/looks/SkinPrice.h"
#include "ui/framework/screen.h"

// A page inside NavalPortDecorationUILogic, which opens it with the building's id as an int,
// passes its updates on and is reached through Owner for paying and closing.
class DecorationUI : public Screen {
 public:
  void OnOpen(const Any& building) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void HideUI() override;

 private:
  struct DecorationCell : GUIGridCell {
    void ReloadData(const StdNPSkinBuild& skin, bool isChosen);
    // The cell's index is also the skin's place in mSkinList, as the grid is filled from that list
    // in order.
    void OnClickCell() { Owner<DecorationUI>().Choose(Index()); }
    Child<Label> mName{this, "NameLabel"}, mState{this, "StateLabel"};
    Child<Texture> mIcon{this, "Icon"};
    Node mChosen{this, "Highlight"};
    Click mTouch{this, ".", &DecorationCell::OnClickCell};
  };
  List<Row<StdNPSkinBuild>> CalcSkinList() const;
  Row<StdNPSkinBuild> Chosen() const;
  // The reload moves the highlight and tries the skin on in the bay.
  void Choose(int index) {
    mSelectIndex = index;
    ReloadDatas();
  }
  void OnClickUse();
  void OnClickPay();
  void OnClickClose();

  Click mCloseButton{this, "CloseButton", &DecorationUI::OnClickClose};
  Child<Label> mTitle{this, "TitleLabel"},
      mListTitle{this, "DecorationListLabel", "ID_NavalPort_Skin_DecorationListLabel"};
  GUIGrid<DecorationCell> mSkins{this, "DecorationGrid", "DecorationCell"};
  Node mInfo{this, "DecorationInfo"};
  Child<Label> mName{this, "DecorationNameLabel"}, mAbout{this, "DecoratioDescLabel"}, mTime{this, "TimeLabel"};
  Node mTimeNode{this, "TimeNode"};
  Slot<SkinPrice> mPrice{this, "Price"};
  Click mUse{this, "UseButton", &DecorationUI::OnClickUse};
  Click mPay{this, "PayButton", &DecorationUI::OnClickPay, "ID_NavalPort_Skin_RenewalSkin"};
  // These redraw from the list as it stands. A skin just bought changes its state but keeps its
  // place until the page is opened again.
  WhileShown mChanges{this,
                      &DecorationUI::ReloadDatas,
                      OnReceiveNavalPortSkinAddCallback,
                      OnReceiveNavalPortSkinUpdateCallback,
                      OnReceiveNavalPortSkinDeleteCallback,
                      OnDelegateReceiveNavalPortBuildingSkinChange};
  // The index is valid only for the present mSkinList, so OnOpen sets both together.
  int mBuildId = 0, mSelectIndex = 0;
  List<Row<StdNPSkinBuild>> mSkinList;   // as it was when the page came up: nothing moves under the finger
};
