// Houses in which somebody of the crew waits to be won over, attempt by attempt; and all who can be won.
#pragma once
#include "engine/widgets/controls.h"
#include "handlers/crew/recruiting.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

struct RecruitPay;
struct StdMemberRecruitHouse;
namespace PROTO_MEMBER_RECRUIT {
struct TRecruitInfo;
}

class MemberRecruitUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  using House = Row<StdMemberRecruitHouse>;
  using Info = PROTO_MEMBER_RECRUIT::TRecruitInfo;

  struct Face : GUIGridCell {   // what both kinds of cells show
    void Init() override;
    bool ShowMember(const House& house);   // false: the rules lack him
    void ClickProp(SceneObject& button, bool isPressed);
    Child<Texture> mMember{this, "texMember"};
    Child<Label> mName{this, "lblName"}, mWork{this, "lblWork"};
    Child<Sprite> mShipType{this, "sprShipType"}, mStar{this, "sprStar"}, mGround{this, "sprBg"};
    Node mProp{this, "btnProp"};
    Click mPropButton{this, "btnProp", &Face::OnClickProp, "ID_MemberRecruit_4"};
    void OnClickProp() {}   // it is held
    House mHouse;
  };
  struct PrefabRecruit : Face {
    void Set(const Info& info);
    void ReFreshRecruitCost();
    int Attempts(const RecruitPay& pay) const;   // that one touch asks for
    void ClickRecruit();
    void Request(int way);
    Child<ProgressBar> mBar{this, "sldBar"};
    Child<Label> mValue{this, "lblRecruitValue"}, mRewarded{this, "lblRewarded", "ID_MemberRecruit_3"},
        mCost{this, "lblCost"};
    Child<Texture> mItemIcon{this, "texItemCost"};
    Child<Sprite> mCostIcon{this, "sprCost"};
    Node mCostRow{this, "Cost"}, mFree{this, "sprFree"}, mSparks{this, "goPar1"}, mManySparks{this, "goPar2"};
    Click mRecruit{this, "btnRecruit", &PrefabRecruit::ClickRecruit, "ID_MemberRecruit_1"};
    std::uint32_t mGetCnt = 0;
    int mNeeded = 0;   // attempts that surely win him
  };
  struct PrefabMember : Face {
    void Set(const House& house, std::uint32_t got);
    void ClickReSetCnt();
    Child<Label> mRecruitCnt{this, "lblRecruitCnt"}, mCost{this, "lblCost"};
    Child<Sprite> mCostIcon{this, "sprCost"};
    Node mCostRow{this, "Cost"};
    Click mReset{this, "btnReSetCnt", &PrefabMember::ClickReSetCnt, "ID_MemberRecruit_17"};
  };
  struct PrefabFunBtn : GUIGridCell {
    Child<Label> mName{this, "lblName"};
    Node mChosen{this, "goChoose"};
    Click mClick{this, ".", &PrefabFunBtn::OnClick};
    void OnClick() { Owner<MemberRecruitUILogic>().ClickFunBtn(Index() + 1); }
  };

  int Allowance() const;
  int CanRecruitCnt() const { return Allowance() - int(mRecruitCnt); }
  void ShowOffers();
  void ShowMember(PrefabMember& cell, int row);
  void ShowTab(bool isAll);
  void ClickSingle() { ShowTab(false); }
  void ClickAll() { ShowTab(true); }
  void ClickFunBtn(int shipType);
  void ClickChangeTen();
  void ClickFresh();
  void ClickHelp();

  void ReceiveAllInfo(const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RECRUIT_ALL_INFO& msg);
  void ReceiveInfo(const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RECRUIT_INFO& msg);
  void ReceiveRecruit(const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RECRUIT& msg);
  void ReceiveReSet(const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RESET_RECRUIT& msg);

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "lblTitle", "ID_MemberRecruit_1"}, mCount{this, "lblCount"},
      mRefreshCnt{this, "lblRefreshCnt"}, mFreshCost{this, "lblFreshCost"},
      mDesc{this, "lblDesc", "ID_MemberRecruit_21"};
  Child<Sprite> mFreshCostIcon{this, "sprFreshCost"};
  Node mSingle{this, "goSingle"}, mAll{this, "goAll"};
  Child<Label> mNobody{this, "lblAllRecruitDesc", "ID_MemberRecruit_19"},
      mFewTimes{this, "lblFewTimes", "ID_MemberRecruit_FewTimes"};
  Click mSingleButton{this, "btnSingle", &MemberRecruitUILogic::ClickSingle, "ID_MemberRecruit_9"};
  Click mAllButton{this, "btnAll", &MemberRecruitUILogic::ClickAll, "ID_MemberRecruit_10"};
  Click mChangeTen{this, "btnChangeTen", &MemberRecruitUILogic::ClickChangeTen};
  Click mFresh{this, "btnFresh", &MemberRecruitUILogic::ClickFresh, "ID_MemberRecruit_5"};
  Click mHelp{this, "btnHelp", &MemberRecruitUILogic::ClickHelp};
  Click mClose{this, "btnClose", &MemberRecruitUILogic::Close};
  GUIGrid<PrefabRecruit> mRecruits{this, "listGrdRecruit", "prefabRecruit"};
  GUIGrid<PrefabFunBtn> mShipTypes{this, "grdFun", "prefabFunBtn"};
  GUIGrid<PrefabMember> mMembers{this, "listGrdMembers", &MemberRecruitUILogic::ShowMember, "prefabMember"};
  WhileShown mStock{this, &MemberRecruitUILogic::ReloadDatas, OnReceiveStorageUpdate,
                    OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mAllInfo{this, &MemberRecruitUILogic::ReceiveAllInfo, OnDelegateReceiveServerMemberRecruitAllInfo};
  WhileShown mInfo{this, &MemberRecruitUILogic::ReceiveInfo, OnDelegateReceiveServerMemberRecruitInfo};
  WhileShown mAttempt{this, &MemberRecruitUILogic::ReceiveRecruit, OnDelegateReceiveServerMemberRecruit};
  WhileShown mReset{this, &MemberRecruitUILogic::ReceiveReSet, OnDelegateReceiveServerMemberRecruitReSet};

  List<Ref<Info>> mListInfos, mListAllInfo;   // the houses on offer; all that he has tried
  List<House> mShownMembers;
  std::uint32_t mFreshCnt = 0, mRecruitCnt = 0,
                mExtraCnt = 0;   // refreshes and attempts of today; more that he may make
  int mCurShipType = 1;
  bool mIsTen = false, mShowsAll = false;
};
