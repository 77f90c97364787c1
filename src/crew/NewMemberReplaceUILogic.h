// Who could take somebody's post, or one that is free, and the change itself. Opened with the obj_id of the one who
// serves, or with the number of the free post.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/crew/crew.h"
#include "ui/cells/NewMemberRectangleItem.h"
#include "ui/framework/screen.h"

class NewMemberReplaceUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;

 private:
  struct Candidate : NewMemberRectangleItem {
    Click mReplaceButton{this, "RelapceButton", &Candidate::OnClickReplaceButton, "ID_Member_Replace"};
    void OnClickReplaceButton() { Owner<NewMemberReplaceUILogic>().OnClickMemberItemRelace(*this); }
  };
  void ListCandidates();
  void ShowCandidate(Candidate& row, int i);
  void OnClickMemberItemRelace(Candidate& row);
  void OnReceiveReplace();
  Routine PlaySwap(std::string gone);

  Slot<NewMemberRectangleItem> mReplaceMemberItem{this, "UpPanel/MemberItem"};
  Child<Label> mFreePost{this, "UpPanel/FreePost"};
  GUIGrid<Candidate> mMemberItems{this, "MembnerListPanel", &NewMemberReplaceUILogic::ShowCandidate, "CandidateItem"};
  Node mEffect{this, "Effect"};
  WhileShown mChanges{this, &NewMemberReplaceUILogic::OnReceiveReplace, OnReceiveMemberReplace};

  int mPost = 0;                   // MEMBER_TYPE
  std::string mServing;            // obj_ids; empty: nobody has that post yet
  List<std::string> mCandidates;   // who has come off takes the place of who has gone on
};
