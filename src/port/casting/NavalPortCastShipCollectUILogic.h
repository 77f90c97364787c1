// All great ships: what the player has launched, and what is still a plan.
#pragma once
#include "ui/common/PopUp.h"

// A popup with a grid of ship cells and one larger picture. Each cell takes a StdCastship row
// through Show and answers a click in OnClick. A click on BigShipBg passes ShowLarge an empty
// name, which stands for no picture, while PlayButton and CloseButton both end in Close.
struct StdCastship;

class NavalPortCastShipCollectUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct CollectShipItem : GUIGridCell {
    void Show(const StdCastship& row);
    void OnClick();
    Child<Texture> mShipIcon{this, "ShipIcon"};
    Child<Label> mShipName{this, "ShipName"}, mSailTime{this, "SailTime"},
        mFirstLabel{this, "FirstLabel", "ID_CastShip_ServerFirst"};
    Node mHighLight{this, "HighLight"}, mFirstSign{this, "FirstSign"};
    Click mClick{this, ".", &CollectShipItem::OnClick};
    int mId = 0;
  };
  void ShowLarge(const std::string& picture);   // empty: none

  Child<Label> mTitle{this, "Title"};
  GUIGrid<CollectShipItem> mCollectList{this, "Grid", "CollectShipItem"};
  Node mBigShowPanel{this, "BigShipPanel"};
  Child<Texture> mBigShipIcon{this, "BigShipIcon"};
  void OnClickBigShowMask() { ShowLarge(""); }
  Click mBigShowMask{this, "BigShipBg", &NavalPortCastShipCollectUILogic::OnClickBigShowMask};
  Click mPlayButton{this, "PlayButton", &NavalPortCastShipCollectUILogic::Close, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipCollectUILogic::Close};
};
