// Supplies of the sea war: they repair teams, hurry them on, make them stronger, or tear down what defends a grid.
#pragma once
#include "engine/widgets/picture.h"
#include "handlers/items/items.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarTeam;
}
struct StdSLGWarItem;

class NationalWarUseItemUILogic : public Screen {
 public:
  enum Kind { Recover = 1, Hurry, Demolish, Strengthen };   // StdSLGWarItem.Type
  static void Show(int kind, const List<std::string>& teams);
  static void ShowForGrid(int kind, std::uint32_t grid);

  NationalWarUseItemUILogic();
  void ReloadDatas() override;
  void OnUpdate() override;

 protected:
  void Begin(int kind, const List<std::string>& teams);

 private:
  using Team = PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;
  struct Goods : GUIGridCell {
    void OnClick();
    Slot<SimpleItemBase> mItem{this, "Item"};
    Child<Label> mEffect{this, "Effect"}, mStock{this, "Stock"};
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Goods::OnClick};
  };
  struct Formation : GUIGridCell {
    void Show(const Team& team, int kind, bool isChosen);
    void OnClick();
    Child<Label> mName{this, "Id"}, mState{this, "Label"};
    Child<ProgressBar> mBar{this, "Bar"};
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Formation::OnClick};
  };
  bool IsForAll() const;   // the chosen item helps every team, and none is named
  void ChooseItem(int item);
  void ListTeams();
  void OnUse();
  void ReceiveUseItem();

  Child<Label> mTitle{this, "Title"}, mTips{this, "TipsLabel"};
  GUIGrid<Goods> mGoods{this, "GoodsGrid", "Goods"};
  GUIGrid<Formation> mFormations{this, "FormationGrid", "Formation"};
  Click mClose{this, "CloseButton", &NationalWarUseItemUILogic::OnClose},
      mUse{this, "UseButton", &NationalWarUseItemUILogic::OnUse, "ID_SlGWar_huifu004"};
  WhileShown mUsed, mNews, mStorage{this, &NationalWarUseItemUILogic::ReloadDatas, OnReceiveStorageUpdate};

  int mKind = Recover;
  std::uint32_t mGrid = 0;   // 0: it is about teams
  List<Row<StdSLGWarItem>> mItems;
  List<Ref<Team>> mTeams;
  List<std::string> mAsked, mChosen;   // for whom the page was opened, and whom the item shall help
  int mItem = 0;
};

class SLGWarSpeedUpUseItemUILogic : public NationalWarUseItemUILogic {   // hurries teams on
 public:
  void OnOpen(const Any& param) override;
};
