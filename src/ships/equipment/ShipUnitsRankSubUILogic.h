// What can be done with one extra part: raise its rank, reform it or refine it.
#pragma once
#include "handlers/items/extra_parts.h"
#include "handlers/items/items.h"
#include "ships/equipment/ExtraCoin.h"
#include "ships/equipment/ShipUnitsPropertyItem.h"
#include "ships/equipment/part_rolls.h"
#include "ui/cells/RankLeaf.h"
#include "ui/cells/ShipResearchPartRankItem.h"
#include "ui/framework/screen.h"

// Binds the widgets of a screen with three tabs to their handlers and keeps its state between
// events: the tab, the rolls, and whether an effect is due. The part is not kept; Part() asks the
// owner's place each time, so a swap or a removal shows at once. Property cells call back through
// PropertyLocks, target buttons through their owner. Server answers come in through the WhileShown
// members at the end, which either redraw the screen or pass the answer to mRolls.
class QuickBuyMaterialUILogic;
struct StdExtraPart;
// Travels as an int and is cast back in ShowUI, so the numbers count: 1 opens rank, 2 reform, 3
// refine. Callers that pass numbers depend on this order.
enum class SelectTab { None, JinJieTab, GaiZaoTab, JingLianTab };   // rank, reform, refine

class ShipUnitsRankSubUILogic : public Screen, public PropertyLocks, public MaterialBuyer {
 public:
  // Defined in the .cpp, together with the destructor, because QuickBuyMaterialUILogic is just
  // declared here and mQuickBuy is a page of that type.
  ShipUnitsRankSubUILogic();
  ~ShipUnitsRankSubUILogic() override;
  void OnOpen(const Any& param) override;   // a SelectTab; it works on the place of the ShipUnitsUILogic
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override { GetOwner()->OnClose(); }
  void ReloadDatas() override;
  void ToggleLock(int property) override;
  void ShowQuickBuy(const CostItem& item) override;

 private:
  using Unit = PROTO_EXTRAPART::ExtraPartUnit;
  struct PartView : GUIGridCell {
    void Show(const Unit& part, int rank);
    Child<Texture> mIcon{this, "PartIcon"};
    Child<Label> mName{this, "PartName"};
    Child<Sprite> mStage{this, "Stage"};
    Slot<RankLeaf> mLeaf{this, "YeZi"};
  };
  struct Target : GUIGridCell {
    void OnClickSelect() { Owner<ShipUnitsRankSubUILogic>().SelectJingLianType(quality); }
    Click mSelf{this, ".", &Target::OnClickSelect};
    // Stays 0 until ShowWork gives each button its quality.
    int quality = 0;
  };

  Ref<Unit> Part() const;   // none: the place is empty
  Row<StdExtraPart> PartRow() const;
  // Call it just with a part in the place, as it reads the part and its row unchecked.
  bool IsHighest() const;
  void ShowPart(const Unit& part);
  void ShowAboard(const StdExtraPart& part);
  void ShowWork();
  void ShowCost(const Unit& part);
  void SelectJingLianType(int quality);
  // Goes by steps of 1 or -1 through the parts of the same ship and wraps round at both ends.
  void Turn(int by);

  void OnClickDoActionButton();
  void RankUp(const Unit& part);
  void OnClickExchangeTypeButton();
  // The same button opens and closes the list; a choice closes it too.
  void OnClickSelectTypeButton() { mTargets.SetActive(!mTargets.IsActive()); }
  void OnClickLeftSelectButton() { Turn(-1); }
  void OnClickRightSelectButton() { Turn(1); }
  void OnClickExChangeButton();
  void OnClickDisChangeButton();
  void OnClickViewButton();
  void OnClickHelpButton();
  void OnClickSelectGaiZaoProButton();
  void OnClickSuperJingLianButton();

  void OnExtraUpUpdate(const Ref<Unit>& part);
  void OnExtraPartRefineReturn(const PROTO_EXTRAPART::TSM_EXTRAPART_REFINE_RETURN& answer);
  // This answer carries no result, unlike that of a refine, so its arrival counts as success.
  // Errors take the path through OnRefused.
  void OnExtraPartReformReturn() { mRolls.Continue(true); }
  void OnRefused();

  Node mCommon{this, "Common"}, mOther{this, "Other"};
  // mOnly is bound to the same node as mOther: one fills it, the other shows or hides it.
  Slot<PartView> mNow{this, "BasicPartItemSource"}, mNext{this, "BasicPartItemNow"}, mOnly{this, "Other"};
  Child<Sprite> mStars{this, "LevelStar"};
  Child<Texture> mShipPlan{this, "ShipPlan"}, mPartAboardIcon{this, "PartAboardIcon"};
  Node mPartAboard{this, "PartAboard"};
  Slot<PartProperties> mProperties{this, "Rows"};
  Click mPre{this, "PreButton", &ShipUnitsRankSubUILogic::OnClickLeftSelectButton},
      mFollowing{this, "NextButton", &ShipUnitsRankSubUILogic::OnClickRightSelectButton};
  Click mView{this, "ViewButton", &ShipUnitsRankSubUILogic::OnClickViewButton},
      mHelp{this, "HelpButton", &ShipUnitsRankSubUILogic::OnClickHelpButton};
  Click mExchange{this, "ExchangeButton", &ShipUnitsRankSubUILogic::OnClickExChangeButton, "ID_Member_Replace"};
  Node mBetter{this, "ExchangeButton/RedPoint"};
  Click mDischange{this, "DischangeButton", &ShipUnitsRankSubUILogic::OnClickDisChangeButton, "ID_Member_Dischange"};

  Child<Label> mCostTitle{this, "ResearcheStuffLabel"}, mStops{this, "LessMaterialTips"}, mDone{this, "LastneedNum"};
  GUIGrid<ShipResearchPartRankItem> mStuffItems{this, "StuffGrid", "PartResearchItem"};
  Click mTarget{this, "SelectLevelButton", &ShipUnitsRankSubUILogic::OnClickSelectTypeButton};
  Node mTargets{this, "SelectBox"};
  // Button i stands for quality Purple + i, so their order here must follow the order of the
  // qualities.
  Slot<Target> mTargetItems[3]{{this, "LevelBtn1"}, {this, "LevelBtn2"}, {this, "LevelBtn3"}};
  Click mTen{this, "OneKeyLotteryButton", &ShipUnitsRankSubUILogic::OnClickExchangeTypeButton};
  Click mWanted{this, "SelectGZBtn", &ShipUnitsRankSubUILogic::OnClickSelectGaiZaoProButton, "ID_UnitGaiZaoSelect"};
  Click mSuper{this, "SuperJingLianBtn", &ShipUnitsRankSubUILogic::OnClickSuperJingLianButton, "ID_UnitSuperJingLian"};
  Child<Label> mMoney{this, "PartResearchGoldValueLabel"}, mMoneyHint{this, "PartResearchGold/Tip"},
      mMaxSign{this, "MaxSign", "ID_WeaponMaxLevel"};
  Child<Sprite> mMoneyType{this, "PartResearchGold"};
  Slot<ExtraCoin> mInstead{this, "go_ExteraCoin"};
  Click mAction{this, "PartResearchButton", &ShipUnitsRankSubUILogic::OnClickDoActionButton};
  Node mTenGlow{this, "AnimationTen"};
  Node mRisen{this, "YRLA_ui_peijianshengji2"}, mRolled{this, "YRLA_ui_hecheng2"};
  Page<QuickBuyMaterialUILogic> mQuickBuy{this, "PartUpBuyMaterialDialog"};

  WhileShown mUpdates{this, &ShipUnitsRankSubUILogic::OnExtraUpUpdate, OnDelegateReceiveExtraUpUpdate};
  WhileShown mRefines{this, &ShipUnitsRankSubUILogic::OnExtraPartRefineReturn, OnDelegateReceiveExtraPartRefineReturn};
  WhileShown mReforms{this, &ShipUnitsRankSubUILogic::OnExtraPartReformReturn, OnDelegateReceiveExtraPartReformReturn};
  WhileShown mErrors{this, &ShipUnitsRankSubUILogic::OnRefused, OnReceiveExtraPartError};
  // Stock can change while the screen is open, for instance by a purchase, and the costs are then
  // drawn again.
  WhileShown mMaterials{this, &ShipUnitsRankSubUILogic::ReloadDatas, OnReceiveStorageUpdate};

  // Outlives a hide, so showing the screen again without a tab returns to the last one.
  SelectTab mTab = SelectTab::JinJieTab;
  PartRolls mRolls;
  // Also cleared when the screen is shown, on a refusal, on a lock in the reform tab and when the
  // choice of wanted properties opens.
  bool mIsAsked = false;   // the next change of the part is what the player has paid for
};
