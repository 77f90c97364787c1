// One of the ship's four parts: its next rank. Parts of ships of six stars also take another property, which can be
// trained.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/amend_parts.h"
#include "handlers/ships/warships.h"
#include "ui/cells/PropertyItem.h"
#include "ui/cells/RankLeaf.h"
#include "ui/cells/ShipResearchPartRankItem.h"
#include "ui/framework/screen.h"

// Holds the page for one part together with the small views it is made of. Its own state is four
// fields: the part, the tab, the chosen plan and the mark for a redraw. Costs, last steps and
// amendments are asked of the ship each time and not stored, so a message from the server needs no
// more than a redraw to be seen. The messages are tied to the page through two members, one for
// ranks, which also plays effects, and one for the rest.
class AWarship;
class QuickBuyMaterialUILogic;
class ShipPartRemouldPlanSelectDialog;
struct StdAmendPartsPlan;
struct StdAmendPartsProp;

class ShipPartResearchUILogic : public Screen, public MaterialBuyer {
 public:
  // Both are defined in the .cpp, where the two dialogs held below as pages are complete types;
  // here they are only declared.
  ShipPartResearchUILogic();
  ~ShipPartResearchUILogic() override;
  void OnOpen(const Any& param) override;   // the part, an EWarshipPartIndex
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void OnClose() override;                             // back to the page
  void ReloadDatas() override { mIsChanged = true; }   // drawn once a frame: a rise brings many messages
  void OnSelectPlanCallback(Row<StdAmendPartsPlan> plan);
  void ShowQuickBuy(const CostItem& item) override;

 private:
  // The values serve as indices into mTags and are cast back from them, so the order here and
  // there must change together.
  enum class PartTagType { PART_RESEARCH, PART_REMOULD, PART_LEVELUP };
  // One view of the part at a given rank. The page has three: the present rank, the next one, and
  // a single one for when no rise is shown.
  struct PartView : GUIGridCell {
    void Show(const AWarship& ship, int part, int rank);
    Child<Sprite> mGround{this, "Sprite"}, mStage{this, "Stage"}, mIconGround{this, "PartIconBg"};
    Child<Texture> mIcon{this, "PartIcon"};
    Child<Label> mName{this, "PartName"};
    Node mRemouldBg{this, "RemouldBg"};
    Slot<RankLeaf> mLeaf{this, "YeZi"};
  };
  struct Tag : GUIGridCell {
    void OnChange() { Owner<ShipPartResearchUILogic>().OnTag(); }
    Child<Toggle> mToggle{this, ".", &Tag::OnChange};
    Node mRedPoint{this, "RedPoint"};
  };
  // Show has to be called before the other two: it sets the present value and blanks the fields
  // that they fill.
  struct AmendedProperty : GUIGridCell {
    void Show(const StdAmendPartsProp& now);
    void ShowPlan(const StdAmendPartsPlan& plan);   // what it would give instead
    void ShowTraining(const StdAmendPartsProp& now, bool isLast);
    Child<Label> mName{this, "PropertyLabel"}, mValue{this, "ValueLabel"}, mNextValue{this, "AddValueLabel"};
    Node mNew{this, "NewPropertyObject"}, mArrowEffect{this, "YRLA_ui_peijiangailiang_jiantou"};
    Child<Label> mNewName{this, "NewPropertyLabel"}, mNewValue{this, "NewValueLabel"};
  };

  void Draw();
  std::uint32_t AmendPartId(const AWarship& ship) const;
  Row<StdAmendPartsProp> Amendment(const AWarship& ship) const;   // none: the part has no other property yet
  bool IsLast(const AWarship& ship, PartTagType tag) const;
  // For the tab on show. The red points need the form above, since they ask about the other tabs
  // as well.
  bool IsLast(const AWarship& ship) const { return IsLast(ship, mTag); }
  Cost CostOf(const AWarship& ship, PartTagType tag) const;   // of the next step there
  Cost CostNow(const AWarship& ship) const { return CostOf(ship, mTag); }
  void ShowTags(const AWarship& ship);
  void ShowRedPoints(const AWarship& ship);
  void ShowPart(const AWarship& ship);
  void ShowProperties(AWarship& ship);
  void ShowAmendment(const AWarship& ship);
  void ShowPlan(const AWarship& ship);
  void ShowCost(const AWarship& ship);

  void OnTag();
  void OnClickResearch();
  void ResearchPart(const AWarship& ship);
  void Remould();
  void OnClickFastAddPartButton();
  void OnClickShowSelectPlanDialog();
  void OnClickNextButton() { Turn(1); }
  void OnClickPreButton() { Turn(-1); }
  // Takes steps of 1 or -1. A step back by more than the number of parts could leave the index
  // negative.
  void Turn(int by);
  void OnPartUpate(const Ref<AWarship>& ship);
  void OnHelpButtonClick();

  Node mCommonObject{this, "Common"}, mCanStage{this, "CanStage"}, mEffects{this, "PartResearchCondition"};
  // The first two are shown within mCommonObject, and mMaxPart whenever that is hidden.
  Slot<PartView> mSourPart{this, "BasicPartItemSource"}, mNowPart{this, "BasicPartItemNow"}, mMaxPart{this, "PartsMax"};
  GUIGrid<PropertyItem> mPropertyList{this, "Propertys", "PropertyItem"};
  Slot<AmendedProperty> mRemouldProperty{this, "RemouldPropertyItem"};
  Node mTagButtonsPanel{this, "TagButtonPanel"};
  Slot<Tag> mTags[3]{{this, "PartResearchTagButton"}, {this, "PartRemouldTagButton"}, {this, "PartLevelUpTagButton"}};
  // ShowCost fills these from the front, so a cost of more than five items would show only its
  // first five.
  Slot<ShipResearchPartRankItem> mStuffItems[5]{{this, "PartResearchItem1"},
                                                {this, "PartResearchItem2"},
                                                {this, "PartResearchItem3"},
                                                {this, "PartResearchItem4"},
                                                {this, "PartResearchItem5"}};
  Click mPlanItem{this, "PartRemouldPlanItem", &ShipPartResearchUILogic::OnClickShowSelectPlanDialog};
  Node mHavePlan{this, "PartRemouldPlan"}, mNoPlan{this, "NoPlan"};
  Child<Texture> mPlanIcon{this, "PartRemouldPlan/StuffIcon"};
  Child<Label> mPlanName{this, "PartRemouldPlan/StuffName"};
  Child<Label> mLevelTips{this, "PartLevelUpTips"}, mMaxLabel{this, "MaxSign"};
  Child<Label> mMoneyNum{this, "PartResearchGoldValueLabel"};
  Child<Sprite> mMoneyType{this, "PartResearchGold"};
  Click mButton{this, "PartResearchButton", &ShipPartResearchUILogic::OnClickResearch};
  Node mGlow{this, "YRLA_ui_tupo_anniu"};
  Click mFastAddPartButton{this, "FastAddPartButton", &ShipPartResearchUILogic::OnClickFastAddPartButton};
  Click mNext{this, "NextButton", &ShipPartResearchUILogic::OnClickNextButton};
  Click mPre{this, "PreButton", &ShipPartResearchUILogic::OnClickPreButton};
  Click mHelpButton{this, "BtnHelp", &ShipPartResearchUILogic::OnHelpButtonClick};
  Page<ShipPartRemouldPlanSelectDialog> mPlanSelectDialog{this, "CenterAnchor"};
  Page<QuickBuyMaterialUILogic> mQuickBuy{this, "CenterAnchor"};
  // Kept apart from the messages below because a new rank brings sound, effects and perhaps a
  // pause, where the others only need a redraw.
  WhileShown mRankUps{this, &ShipPartResearchUILogic::OnPartUpate, OnDelegateReceivePartUpdate};
  // The storage is among them because the items held decide the red points, the look of the button
  // and its glow.
  WhileShown mAmendments{this, &ShipPartResearchUILogic::ReloadDatas, OnDelegateReceiveAmendPartInfo,
                         OnDelegateReceiveAmendpartList, OnReceiveStorageUpdate};

  bool mIsChanged = false;
  // Counts from 0 and goes straight into the keys of the tables, so it must stay below
  // AWarship::kParts.
  int mPartIndex = 0;
  // Survives hiding and turning; ShowTags corrects it when the part on show lacks that tab.
  PartTagType mTag = PartTagType::PART_RESEARCH;
  // Empty while none is chosen. Hiding, turning to another part and remoulding all clear it.
  Row<StdAmendPartsPlan> mCurSelectPlan;
};
