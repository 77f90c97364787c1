// All rewards that wait in other places: one golden button takes them all.
#pragma once
#include "data/global/shops/one_key.h"
#include "handlers/shops/cards.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/PopUp.h"

class OneKeyUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct OneKeyItem : GUIGridCell {
    void UpdataItem(const OneKeyReward& reward);
    void OnClickReceive();
    void OnClickGoTo();
    Child<Label> mName{this, "NameLabel"};
    GUIGrid<SimpleItemBase> mRewards{this, "RewardGrid", "RewardItem"};
    Click mReceiveBtn{this, "ReceiveButton", &OneKeyItem::OnClickReceive, "ID_Receive"};
    Click mGoToBtn{this, "GoToButton", &OneKeyItem::OnClickGoTo, "ID_GoToFinish"};
    OneKeyReward mReward;
  };
  void Take(const OneKeyReward& reward);
  void OnClickOneKeyBtn();

  Child<Label> mTitle{this, "TitleName", "ID_Friend_OneKeyReceive"};
  GUIGrid<OneKeyItem> mItems{this, "LoginOneKeyGrid", "OneKeyItem"};
  Click mOneKeyBtn{this, "OnekeyButton", &OneKeyUILogic::OnClickOneKeyBtn, "ID_Friend_OneKeyReceive"};
  Click mCloseButton{this, "CloseButton", &OneKeyUILogic::Close};
  List<OneKeyReward> mShown;   // without those that were taken here: not every answer tells at once
};
