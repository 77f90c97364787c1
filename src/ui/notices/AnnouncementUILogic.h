// What is new, as full pictures with buttons that lead there. The lobby opens it once after the login.
#pragma once
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

namespace PROTO_ACTIVITY {
struct TJumpButton;
struct TJumpPhoto;
}

class AnnouncementUILogic : public Screen {
 public:
  void ReloadDatas() override;
  void OnClose() override;   // it doesn't come by itself again in this run

 private:
  using TJumpPhoto = PROTO_ACTIVITY::TJumpPhoto;
  struct JumpButton : GUIGridCell {
    void Show(const PROTO_ACTIVITY::TJumpButton& button, glm::vec2 page);
    void ClickJumpBtn();
    Child<Texture> mPicture{this, "."};
    Click mButton{this, ".", &JumpButton::ClickJumpBtn};
    int mTarget = 0;
    std::string mParam;
  };
  void ChoosePage(int index);
  void OnChangeIsPopupToggle();

  Child<Label> mTitle{this, "Title", "ID_Annoucement_Title"};
  Child<Texture> mBackGround{this, "texBackGround"};
  TagUI<LabelledTag> mButtons{this, "listGrdBtn", &AnnouncementUILogic::ChoosePage, "prefabBtn"};
  GUIGrid<JumpButton> mJumpButtons{this, "JumpButtons", "goJumpBtn"};
  Node mPageDown{this, "texPageDown"};   // there are more tabs below
  Child<Toggle> mIsPopupToggle{this, "IsPopupToggle", &AnnouncementUILogic::OnChangeIsPopupToggle};
  Click mClose{this, "btnClose", &AnnouncementUILogic::OnClose};
  List<Ref<TJumpPhoto>> mPages;
};
