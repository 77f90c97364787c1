// Training: one of the crew gains levels by what he is fed, or a rank by copies of himself. Opened with his obj_id; the
// arrows lead to the next one of those who serve with him, or wait with him.
#pragma once
#include "crew/MemberFeeding.h"
#include "crew/MemberPromotion.h"
#include "crew/NewMemberBreachUI.h"
#include "ui/cells/NewMemberRectangleItem.h"

class NewMemberUpLvUI : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;

  Ref<PROTO_MEMBER::TMemberProp> GetCurUpLvStageMember() const;   // none: he is gone
  void Feed(const List<std::string>& food) { mUpLvPanel->Feed(food); }
  void PlayEffect();                                          // he has risen
  void ShowTips(bool isShown) { mTips.SetActive(isShown); }   // that others leave for it

 private:
  void ShowMember(const std::string& objId);
  void SwitchUpLvMember(int step);
  void OnClickUpButton() { SwitchUpLvMember(-1); }
  void OnClickNextButton() { SwitchUpLvMember(1); }
  void OnClickSwitchUpLvButton();
  void ShowPanel();
  void OnReceiveStageUp();
  void OnReceiveBreakThrogh();
  bool IsBreach() const;   // he has come as far as he can without a breakthrough

  Slot<NewMemberRectangleItem> mMemberItem{this, "Who/MemberItem"};
  Child<Label> mDescriptionValue{this, "DescriptionValue"}, mMaxSign{this, "MaxSign"}, mTips{this, "UpLvTipsLabel"};
  Click mUpButton{this, "UpButton", &NewMemberUpLvUI::OnClickUpButton};
  Click mNextButton{this, "NextButton", &NewMemberUpLvUI::OnClickNextButton};
  Part<MemberFeeding> mUpLvPanel{this, "UpLvPanel"};
  Part<MemberPromotion> mUpStagePanel{this, "UpStagePanel"};
  Part<NewMemberBreachUI> mBreachUI{this, "MemberBreach"};
  Click mSwitchUpLvButton{this, "SwitchUpLvButton", &NewMemberUpLvUI::OnClickSwitchUpLvButton};
  Node mSwitchRedPoint{this, "SwitchUpLvButton/RedPoint"}, mEffect{this, "Effect"};
  WhileShown mChanges{this, &NewMemberUpLvUI::ReloadDatas, OnReceiveMemberGet, OnReceiveMemberDelete};
  WhileShown mBroken{this, &NewMemberUpLvUI::OnReceiveBreakThrogh, OnReceiveServerMemeberBreakThrogh};
  WhileShown mRisen{this, &NewMemberUpLvUI::OnReceiveStageUp, OnReceiveStageUpEffect};

  std::string mMemberId;
  List<std::string> mNeighbours;   // that the arrows lead through
  bool mIsUpStage = false;
  bool mHasRisen = false;   // somebody: who is shown last is looked at afterwards
};
