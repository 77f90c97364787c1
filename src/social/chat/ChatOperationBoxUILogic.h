// What can be done with a player who was touched in the chat. It opens beside him.
#pragma once
#include "engine/widgets/controls.h"
#include "social/chat/lines/ChatRow.h"
#include "ui/framework/screen.h"

class ChatOperationBoxUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // ChatClickItemData
  void ReloadDatas() override;
  void OnClose() override { HideUI(); }
  const ChatClickItemData& Who() const { return mItemData; }

 private:
  struct Deed : GUIGridCell {
    void OnClick();
    Child<Label> mLabel{this, "Label"};
    Click mTouch{this, ".", &Deed::OnClick};
  };
  void SetPanelPosition();

  Node mBox{this, "Box"};
  Click mBeside{this, ".", &ChatOperationBoxUILogic::HideUI, nullptr, ""};
  Child<Label> mRoleName{this, "PlayerNameLabel"};
  Child<Sprite> mBackgound{this, "OperationBoxBackGround"};
  GUIGrid<Deed> mButtonGrid{this, "ButtonGrid"};
  ChatClickItemData mItemData;
  List<int> mDeeds;   // those that fit him
};
