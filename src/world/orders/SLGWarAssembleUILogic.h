// Gatherings that players of the country have called, beside the map; and the country's chat.
#pragma once
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
#include "world/country/CountryChat.h"

namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP {
struct TFightGroup;
}

class SLGWarAssembleUILogic : public Screen {
 public:
  SLGWarAssembleUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Rally = PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::TFightGroup;
  // UpdateItem has to run before either click can work, since both read mInfo without a check.
  struct Item : GUIGridCell {
    void UpdateItem(const Ref<Rally>& rally);
    void OnClickDetailsBtn();
    void OnClickFastLook();
    Child<Label> mTypeName{this, "typename"}, mFleetname{this, "Fleetname"}, mTime{this, "Time"},
        mChatInfo{this, "ChatInfo"};
    Click mDetailsBtn{this, "DetailsBtn", &Item::OnClickDetailsBtn},
        mFastLook{this, "FastLook", &Item::OnClickFastLook, "ID_SlgBtnFastLook"};
    Ref<Rally> mInfo;
  };
  void ShowItem(Item& item, int row);
  // The index is ignored because ReloadDatas reads it from mTabs. The chat is refreshed on a
  // change to any tab, even one that hides it.
  void OnTab(int) {
    ReloadDatas();
    mChatUI->Refresh();
  }

  TagUI<LabelledTag> mTabs{this, "TabGrid", &SLGWarAssembleUILogic::OnTab};
  // Holds the gatherings in spite of its node's name, and gives way to mChatNode on the chat tab.
  Node mList{this, "ChatScrollView"};
  GUIGrid<Item> mWarInfoGrid{this, "WarInfoGrid", &SLGWarAssembleUILogic::ShowItem, "WarChatItem"};
  Node mChatNode{this, "MapChat"};
  Slot<CountryChat> mChatUI{this, "MapChat"};
  Click mClose{this, "CloseButton", &SLGWarAssembleUILogic::OnClose};
  WhileShown mNews, mChanges;
  // Row n of mWarInfoGrid shows entry n, so the two have to change together.
  List<Ref<Rally>> mRallies;
};
