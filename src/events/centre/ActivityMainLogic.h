// The activity centre: groups of activities, what is in the chosen one, and at the right the chosen activity's page.
#pragma once
#include "core/doors/screens.h"
#include "data/tables/meta_data.h"
#include "handlers/activities/activities.h"
#include "handlers/activities/capsules.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/ActivityPage.h"
#include "ui/lists/TagUI.h"

struct StdActivityGroup;

struct ActivityPath {   // where it opens; 0: as it was left
  int group = 0, part = 0, activity = 0;
  bool operator==(const ActivityPath&) const = default;
};

class ActivityMainLogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // an ActivityPath
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a way from one event to another
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;   // a window of its page goes first

 private:
  using TActivity = PROTO_ACTIVITY::TActivity;
  struct GroupTag : TagItem {
    void Show(const StdActivityGroup& group, bool hasNews);
    void Selected(bool isChosen) override;
    Child<Texture> mIcon{this, "texPageItem"};
    Child<Sprite> mGround{this, "sprBg"};
    Child<Label> mNormal{this, "lblNormal"}, mChosenName{this, "lblChoosed"};
    Node mNormalNode{this, "goNormal"}, mChosenNode{this, "goChoosed"}, mRedPoint{this, "RedPoint"};
  };
  struct ActivityTag : TagItem {
    void Show(const TActivity& activity);
    void Selected(bool isChosen) override;
    Node mPlain{this, "Item"}, mPictured{this, "OpenBoxItem"};
    Child<Label> mNormal{this, "lblNormal"}, mChosenName{this, "lblChoose"};
    Node mGround{this, "Item/Background"}, mRedPoint{this, "RedPoint"};
    Child<Texture> mPicture{this, "OpenBoxItem/Background"};
    Child<Label> mTitle{this, "Title"}, mSelectTitle{this, "SelectTitle"}, mState{this, "lblState"};
    Node mSelect{this, "SelectSpr"}, mStateNode{this, "sprState"};
    void OnTouch() { Owner<ActivityMainLogic>().mActivities.Selected(Index()); }
    Click mTouch{this, "Item", &ActivityTag::OnTouch}, mPictureTouch{this, "OpenBoxItem", &ActivityTag::OnTouch};
  };
  List<Ref<TActivity>> ActivitiesOf(int group, int part = 0) const;
  void OnList();
  void Choose();   // something that is there, as near to what was wanted as can be
  void ShowTags();
  void ShowPage();
  void ShowNews();
  void OnGroup(int tab);
  void OnPart(int tab);
  void OpenPart(int group, int part);
  void OnActivity(int tab);

  List<Ref<TActivity>> mListed;    // in their order
  List<int> mGroupIds, mPartIds;   // tabs
  List<Ref<TActivity>> mShown;     // of the chosen part
  ActivityPath mPath;
  std::map<std::pair<int, int>, ActivityPath> mLast;   // of each group, and of each of its parts; part 0: of all

  Child<Label> mTitle{this, "Title", "ID_Activity"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Texture> mGround{this, "BackgroundTex"};
  TagUI<GroupTag> mGroups{this, "PageGrid", &ActivityMainLogic::OnGroup, "Page1Item"};
  TagUI<GroupTag> mParts{this, "Page2Grid", &ActivityMainLogic::OnPart, "Page2Item"};
  Node mPartsNode{this, "goLeftItemPage2"};
  TagUI<ActivityTag> mActivities{this, "TagGrid", &ActivityMainLogic::OnActivity, "TagItme"};
  Click mNotices{this, "NoticeButton", [] { OpenByName("GameNoticeUILogic"); }, "ID_Notice"};
  Child<Label> mNothing{this, "Nothing", "ID_List_IsEmpty"};
  ActivityPages mPages{this, "RightWnd"};
  Click mCloseButton{this, "CloseButton", &ActivityMainLogic::OnClose};
  WhileShown mList{this, &ActivityMainLogic::OnList, OnReceiveActivityMainUIEntry};
  WhileShown mNews{this, &ActivityMainLogic::ShowNews, OnActivityPageDrawn, OnCapsuleChange};
};
