// Who serves on a type of ship: the commander, the crew by their posts, what they give together, and more of the one
// that was touched.
#pragma once
#include "crew/CommanderItem.h"
#include "engine/widgets/layout.h"
#include "handlers/crew/commander_equips.h"
#include "handlers/crew/crew.h"
#include "ui/cells/MemberPropertyItem.h"
#include "ui/cells/NewMemberItem.h"
#include "ui/framework/screen.h"

// Holds the widgets of the crew screen and the little state behind them: the type last shown and
// the selected post. Widgets are tied to the scene by their paths, and touches on cards and
// buttons come back to the handlers here. The messages in mChanges lead to ReloadDatas, which
// draws from the store again, so a handler that sends the player elsewhere needn't patch single
// widgets afterwards.
class NewMemberServiceUI : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;
  void OnClose() override;
  void OnClickCommander();
  // Draws nothing itself; the next ReloadDatas looks the post up, and may choose another if nobody
  // holds it.
  void SelectPost(std::uint32_t memberType) { mSelectedPost = memberType; }   // when it is shown again

 private:
  struct ServiceCard : NewMemberItem {   // a post, and who has it
    Node mVacant{this, "Vacant"};
    Child<Label> mVacantPost{this, "Vacant/Label"};
    Click mClick{this, ".", &ServiceCard::OnClickItem};
    void OnClickItem() { Owner<NewMemberServiceUI>().OnClickPost(*this); }
  };
  struct SkillLine : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  int Type() const;                                  // from 0
  Ref<PROTO_MEMBER::TMemberProp> Selected() const;   // whoever holds the selected post
  void Select(const PROTO_MEMBER::TMemberProp& member);
  void OnClickPost(const ServiceCard& card);   // a free one: who is to take it
  void ReloadMembers();
  void ReloadGroupProperty();
  void ReloadDetails();
  // This and ReloadCommanderData fill the same labels, so ReloadDetails calls one or the other,
  // after it has made sure that somebody is selected.
  void ReloadMemberData(const PROTO_MEMBER::TMemberProp& info);
  void ReloadCommanderData(const PROTO_MEMBER::TMemberProp& info);
  void ShowSkills(const PROTO_MEMBER::TMemberProp& info);
  // Takes a Ref, not the member himself, because it is also called with nobody selected.
  void ShowButtons(const Ref<PROTO_MEMBER::TMemberProp>& info);
  void OnClickRecruitButton();
  void OnClickUpLevelButton();
  void OnClickReplaceButton();
  void OnClickNotServedButton();

  Slot<CommanderItem> mCommanderItem{this, "LT_CommanderPanel"};
  // ReloadMembers makes a card for each post, vacant or not, so an index here is a member_type.
  GUIGrid<ServiceCard> mMemberItems{this, "MemberGrid", "MemberItem"};
  Node mNobody{this, "NobodyServes"};
  Child<Label> mNobodyLabel{this, "NobodyServes/EmptyLabel", "ID_Member_NobodyServes"};
  Click mRecruitButton{this, "NobodyServes/GoButton", &NewMemberServiceUI::OnClickRecruitButton,
                       "ID_NewMemberFrameMemberRecruit"};
  Child<Label> mTotalsLabel{this, "GroupAllPrpetyLabel", "ID_Member_GroupTotalProperty"};
  GUIGrid<MemberPropertyItem> mPropertyItems{this, "AllPropertyGrid", "AllPropertyItem"};

  Node mDetails{this, "Details"}, mExplanation{this, "Explanation"};   // while nobody is chosen
  Child<Label> mNamelLabel{this, "Details/NameLabel"}, mPropertyAndSkillLabel{this, "PropertyAndSkillLabel"};
  Child<Label> mSkillDesLabel{this, "SkillDesLabel"}, mBuffLabel{this, "BuffLabel"};
  GUIGrid<MemberPropertyItem> mPropertyAndSkill{this, "PropertyGrid", "PropertyItem"};
  GUIGrid<MemberPropertyItem> mBuffs{this, "BuffGrid", "BuffItem"};
  GUIGrid<SkillLine> mSkillItems{this, "SkillGrid", "SkillNameLabel"};
  Child<Table> mPropertyTable{this, "PropertyTable"};
  Click mUpLevelButton{this, "UpLevelButton", &NewMemberServiceUI::OnClickUpLevelButton, "ID_Member_Cultivate"};
  Click mReplaceButton{this, "ReplaceButton", &NewMemberServiceUI::OnClickReplaceButton, "ID_Member_Replace"};
  Click mNotServedButton{this, "NotServedButton", &NewMemberServiceUI::OnClickNotServedButton};
  Node mUpLevelRedPoint{this, "UpLevelButton/RedPoint"}, mReplaceRedPoint{this, "ReplaceButton/RedPoint"};
  WhileShown mChanges{this,
                      &NewMemberServiceUI::ReloadDatas,
                      OnReceiveMemberGet,
                      OnReceiveMemberReplace,
                      OnReceiveMemberSleep,
                      OnReceiveStageUpEffect,
                      OnReceiveServerMemeberBreakThrogh};

  // Type() counts from 0, so -1 matches none: the first ReloadDatas takes the type for a new one
  // and chooses whom to show.
  int mShownType = -1;
  std::uint32_t mSelectedPost = 0;   // a member_type: who takes somebody's place is selected too
};
