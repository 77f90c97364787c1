// The rankings behind the lobby's button: families at the left, the lists of one above, the chosen one below.
#pragma once
#include <map>

#include "rankings/RankRewardShowUILogic.h"
#include "rankings/rank_lists.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
#include "ui/sharing/SNSShareUILogic.h"

class RankUIBase;

struct RankChoice {
  int kind = 0, which = 0;   // as in FindRankList
};
struct RankedPerson {
  std::string roleId, name;
  std::uint32_t group = 0;   // of servers; 0: the player's own
};

// What can be done about somebody in a list, beside the row that was touched.
class RankMenu : public GUIGridCell {
 public:
  void Show(const RankedPerson& person, RankMenuKind kind, const SceneObject& row);
  void Hide();
  bool IsOpenFor(const std::string& roleId) const { return mRoot->IsActive() && mPerson.roleId == roleId; }

 private:
  void OnCheckDetailsButton();
  void OnApplyForFriendButton();
  void OnPrivateChatButton();
  Child<Sprite> mBGSprite{this, "BGSprite"};
  Node mMenuGrid{this, "MenuGrid"};
  Click mMaskBoxCollider{this, "MaskBoxCollider", &RankMenu::Hide};
  Click mCheckDetails{this, "CheckDetails", &RankMenu::OnCheckDetailsButton, "ID_Friends_UserInfo"};
  Click mApplyForFriend{this, "ApplyForFriend", &RankMenu::OnApplyForFriendButton, "ID_Rank_ApplyFriend"};
  Click mPrivateChat{this, "PrivateChat", &RankMenu::OnPrivateChatButton, "ID_Friends_Chat"};
  RankedPerson mPerson;
};

class RankMainUILogic : public Screen {
 public:
  RankMainUILogic();
  ~RankMainUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  // An EClientRankTypeID as an int, or a RankChoice; none: the ladder, or the players
  void ShowUI(const Any& param = nullptr) override;
  void OnPushedAgain(const Any& param) override;
  void ReloadDatas() override;   // all but the list itself
  void OnUpdate() override;
  void ShowMenu(const RankedPerson& person, RankMenuKind kind, const SceneObject& row);
  bool IsMenuOpenFor(const std::string& roleId) const { return mMenu->IsOpenFor(roleId); }
  void ShowRows();   // anew: one of them is marked while its menu is open

 private:
  struct FamilyTag : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  void Choose(const RankList& list);
  void OnChooseFamily(int index);
  void OnChooseList(int index);
  void ShowList(const RankList& list);
  RankUIBase& PageOf(const RankList& list);
  void OnClickHelp();
  void OnClickWinningRate();
  void OnClickCheckReward();

  Click mCloseButton{this, "CloseButton", &RankMainUILogic::OnClose};
  Child<Label> mTitle{this, "Title"}, mNote{this, "Note"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<FamilyTag> mFamilyTags{this, "TagGrid", &RankMainUILogic::OnChooseFamily, "TagButton"};
  Node mListBar{this, "ListBar"};
  Child<Sprite> mListBack{this, "ListBack"};
  TagUI<FamilyTag> mListTags{this, "ListGrid", &RankMainUILogic::OnChooseList, "ListButton"};
  Child<Label> mMyRankLabel{this, "MyRankLabel"}, mMyRankValue{this, "MyRankValue"},
      mRefreshTimes{this, "RefreshTimes"};
  Node mTimeBackground{this, "TimeBackground"}, mRankContent{this, "RankContent"};
  Click mHelpButton{this, "HelpButton", &RankMainUILogic::OnClickHelp};
  Click mSNSShareButton{this, "SNSShareButton",
                        [] { SNSShareUILogic::CaptureScreenAndShowShare(SNSShareUILogic::RANKLIST); }, "ID_Share"};
  Click mWinningRateButton{this, "WinningRateButton", &RankMainUILogic::OnClickWinningRate};
  Click mCheckRewardButton{this, "CheckRewardButton", &RankMainUILogic::OnClickCheckReward};
  Click mStrongestKingButton{this, "StrongestKingButton", [] { OpenByName("KingStrongestMainUILogic"); }};
  Part<RankRewardShowUILogic> mRewards{this, "LadderRewardPanel"};
  Slot<RankMenu> mMenu{this, "Menu"};

  List<const RankFamilyTag*> mFamilies;
  List<const RankList*> mLists;   // of the chosen family
  std::map<const RankList*, std::unique_ptr<RankUIBase>> mPages;
  const RankList* mChosen = nullptr;
};
