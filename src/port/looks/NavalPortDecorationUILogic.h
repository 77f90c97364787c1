// What the port's buildings wear, by kinds of buildings.
#pragma once
#include "port/looks/DecorationUI.h"
#include "port/looks/RenewalUI.h"
#include "ui/lists/TagUI.h"

// Lists the port's buildings by type in a grid and leads on from there to two parts that belong to
// this same screen: one decorates a building, the other renews a skin. A click in a building's
// cell goes through Owner to ShowDecorateUI, and ShowRenewal hands a skin's id to the renewal
// part. A change of type and the skin events in mChanges both end in ReloadDatas, so there is one
// way to redraw.
class NavalPortDecorationUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }   // the bay shows what is tried on
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // what lies on top
  void HideUI() override;

  void ShowDecorateUI(int buildId);
  void ShowRenewal(int skin) { mRenewalUI->ShowUI(skin); }

 private:
  struct DecorationTypeCell : LabelledTag {
    void Selected(bool isChosen) override { mHighlight.SetActive(isChosen); }
    Node mHighlight{this, "Highlight"};
  };
  struct DecorationBuildingCell : GUIGridCell {
    void ReloadData(int building);
    void ShowTime();
    // The decoration part belongs to the screen and not to the cell, so the cell only passes on
    // the id it holds.
    void OnClickGoButton() { Owner<NavalPortDecorationUILogic>().ShowDecorateUI(mBuildId); }
    Child<Texture> mHeadIcon{this, "HeadIcon"};
    Child<Label> mName{this, "NameLabel"}, mUse{this, "UseLabel"}, mTime{this, "TimeLabel"}, mDesc{this, "DescLabel"};
    Click mGoButton{this, "GoButton", &DecorationBuildingCell::OnClickGoButton, "ID_Check"};
    int mBuildId = 0;
  };
  // The index is dropped because ReloadDatas takes no argument: a change of type redraws just as a
  // server event does.
  void OnType(int) { ReloadDatas(); }

  Child<Label> mTitle{this, "TitleLabel", "ID_NavalPort_Skin_Title"};
  Click mCloseButton{this, "CloseButton", &NavalPortDecorationUILogic::OnClose};
  Node mCategory{this, "Category"};
  TagUI<DecorationTypeCell> mTypes{this, "TypeGrid", &NavalPortDecorationUILogic::OnType, "Type"};
  GUIGrid<DecorationBuildingCell> mBuildings{this, "CategoryGrid", "Building"};
  Part<DecorationUI> mDecorateUI{this, "Decoration"};
  Part<RenewalUI> mRenewalUI{this, "Renewal"};
  // A skin that is added, updated or deleted can change what the cells show, so each of these
  // events redraws the whole screen instead of one cell.
  WhileShown mChanges{this,
                      &NavalPortDecorationUILogic::ReloadDatas,
                      OnReceiveNavalPortSkinListCallback,
                      OnReceiveNavalPortSkinAddCallback,
                      OnReceiveNavalPortSkinUpdateCallback,
                      OnReceiveNavalPortSkinDeleteCallback,
                      OnDelegateReceiveNavalPortBuildingSkinChange};
};
