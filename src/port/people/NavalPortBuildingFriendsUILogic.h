// Friends' ports: what they enjoy there, and whether something can be liked. Beside them stand those who might become a
// friend, and those who want to.
#pragma once
#include "data/global/social/friends.h"
#include "handlers/port/port_buildings.h"
#include "handlers/social/friends.h"
#include "ui/cells/PersonCard.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// The window keeps two things of its own, the last search and the surveys; the lists of people are
// read afresh from Friends at each reload.
class NavalPortBuildingFriendsUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }   // the bay waits for the port that is asked for
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

  static void ItemsDataSort(List<Ref<FriendItemData>>& friends);   // who is here, then who left last

 private:
  // The values double as positions of the tags, so a new page needs its name at the same place in
  // ReloadDatas.
  enum NAVALPORT_FRIEND_PAGE { SHOW_FRIEND, MAKE_FRIEMD, HANDLE_FRIEND };
  // The dot is set for every tag at each reload, but can light up for HANDLE_FRIEND alone.
  struct FriendTag : LabelledTag {
    Node mRedPoint{this, "RedPoint"};
  };
  // A cell whose buff has no row hides itself, so the grid may count more cells than can be seen.
  struct NavalPortBufferCell : GUIGridCell {
    void Init() override;
    void ReloadData(std::uint32_t buff);
    void OnPressIconBtn(SceneObject& icon, bool isPressed);
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"};
    std::uint32_t mItemId = 0;   // StdNPRewardBuff
  };
  // One cell serves all three pages, and ReloadData switches the buttons by page: visit for
  // friends, add for proposals, agree and refuse for requests. The touches read mFriendData
  // without a test, so the cell must be filled before its buttons can be used.
  struct NavalPortFriendCell : PersonCard {
    void ReloadData(const Ref<FriendItemData>& item, int page);
    void OnClickVisitButton();
    void OnClickAddButton();
    void Answer(int choice);
    void OnClickAgreeButton();
    void OnClickDisAgreeButton();
    Child<Label> mLikeStatus{this, "LikeStatus"};
    GUIGrid<NavalPortBufferCell> mBuffs{this, "BufferGrid", "Buffer"};
    Click mVisit{this, "VisitButton", &NavalPortFriendCell::OnClickVisitButton, "ID_NavalPortMain_Friend_Visit"};
    Click mAdd{this, "AddButton", &NavalPortFriendCell::OnClickAddButton, "ID_NavalPortMain_Friend_Recommand"};
    Click mAgree{this, "AgreeButton", &NavalPortFriendCell::OnClickAgreeButton, "ID_NavalPortMain_Friend_Agree"};
    Click mDisAgree{this, "DisAgreeButton", &NavalPortFriendCell::OnClickDisAgreeButton,
                    "ID_NavalPortMain_Friend_DisAgree"};
    Ref<FriendItemData> mFriendData;
  };
  // The default values also stand for "asked, but not answered yet". Such a survey shows no like
  // text and no buffs, just as an answer without either would.
  struct Survey {
    bool canLike = false;
    List<std::uint32_t> buffs;
  };

  List<Ref<FriendItemData>> Listed() const;
  // Not const, since it may add an entry and send a request. Use the reference at once: an answer
  // overwrites the entry, and OnOpen clears them all.
  const Survey& SurveyOf(const std::string& role);
  void OnClickTitleGrid(int page);
  void OnClickSearchButton();
  void OnReceiveFriendFind(const PROTO_FRIEND::TSM_FRIEND_FIND_ADD& found);
  void OnRevieveRequestFriendBuffer(const PROTO_NAVALPORTROLE::TSM_NP_REQUEST_FRIENDSURVEY& survey);

  Child<Label> mTitle{this, "TitleLabel", "ID_NavalPortMain_Friend"};
  Click mCloseButton{this, "CloseButton", &NavalPortBuildingFriendsUILogic::Close};
  Child<Label> mLikeNumber{this, "LikeNumber"}, mFriendNumber{this, "FriendNumber"};
  TagUI<FriendTag> mPages{this, "TagGrid", &NavalPortBuildingFriendsUILogic::OnClickTitleGrid, "TagButton"};
  Node mSearchCell{this, "ResearchCell"};
  Child<Label> mNoFriend{this, "NoFriend", "ID_Friends_NotFriend"};
  Child<InputField> mInput{this, "FindFriendInput"};
  Click mSearchButton{this, "SearchButton", &NavalPortBuildingFriendsUILogic::OnClickSearchButton,
                      "ID_NavalPortMain_Friend_Find"};
  GUIGrid<NavalPortFriendCell> mGrid{this, "FriendsGrid"};
  // A changed friend or new proposals touch lists, tags and counts alike, so both lead to the full
  // reload.
  WhileShown mChanges{this, &NavalPortBuildingFriendsUILogic::ReloadDatas, OnReceiveFriendRecommend,
                      OnReceiveFriendUpdate};
  // The event has to be named with its scope, because inside this class the plain name means the
  // member function just before it.
  WhileShown mFound{this, &NavalPortBuildingFriendsUILogic::OnReceiveFriendFind,
                    NetDataReceiver_Depot::OnReceiveFriendFind};
  WhileShown mSurveyed{this, &NavalPortBuildingFriendsUILogic::OnRevieveRequestFriendBuffer,
                       OnDelegateReceiveNavalRequestFriendBuffer};

  Ref<FriendItemData> mFriendFindData;   // by the last search
  Dict<std::string, Survey> mSurveys;    // by role; each is asked for once a showing
};
