// Manuals for one of the crew, several kinds at once, with what he becomes by them. Opened with his obj_id.
#pragma once
#include "data/global/crew/growth.h"
#include "engine/widgets/picture.h"
#include "handlers/crew/crew.h"
#include "ui/cells/MemberPropertyItem.h"
#include "ui/common/PopUp.h"

// Holds the popup's widgets and the little state behind them: whom it is about, and in the cells
// how many of a kind are chosen. A cell asks the popup, through Owner, how much is still of use,
// and the popup adds up the cells. OnOpen has to set the id before ReloadDatas can show him.
class MemberUseItemUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PrefabItem : GUIGridCell {
    Child<Texture> mIcon{this, "texItemIcon"};
    Child<Sprite> mBg{this, "sprBg"};
    Child<Label> mCount{this, "lblCount"}, mChosen{this, "CountLabel"};
    Child<Slider> mSlider{this, "CountSlider", &PrefabItem::OnChooseItemChanged};
    Node mAdd{this, "PlusButton"}, mMinus{this, "MinusButton"};
    // Bound to the same buttons as mAdd and mMinus, on which Init puts the repeated callbacks;
    // both ways end in the same methods.
    Click mAddButton{this, "PlusButton", &PrefabItem::ClickAdd},
        mMinusButton{this, "MinusButton", &PrefabItem::ClickMinus};
    void Init() override;
    void Reflesh(int itemId);
    void Choose(int count);   // as many of them as he has a use for
    // May ask for one more than is held, as ClickMinus may ask for -1; Choose clamps both.
    void ClickAdd() { Choose(mChooseCount + 1); }
    void ClickMinus() { Choose(mChooseCount - 1); }
    void OnChooseItemChanged();
    void OnPress(SceneObject& pressed, bool isPressed);
    int Held() const;
    // mExp is what one manual gives, 0 if its row is missing. ChosenExp multiplies it by
    // mChooseCount.
    int mItemId = 0, mExp = 0, mChooseCount = 0;
  };
  Ref<PROTO_MEMBER::TMemberProp> Member() const;
  std::int64_t ChosenExp() const;
  int MostUseful(const PrefabItem& item) const;   // beside the others
  void RefleshExp();
  void ShowProperties(GUIGrid<MemberPropertyItem>& rows, int level, int stage);
  void ClickSure();
  void CallToServer();
  void ReceiveLevelUp(const Ref<PROTO_MEMBER::TMemberProp>& member);

  Child<Label> mTitle{this, "lblTitle", "ID_MemberUseItem"}, mName{this, "lblName"}, mStatus{this, "lblStatus"},
      mLevel{this, "lblLevel"}, mType{this, "lblType"};
  Child<Texture> mHead{this, "texMemberHead"};
  Child<Sprite> mStar{this, "sprStarLV"}, mTypeSprite{this, "sprType"}, mBGQuality{this, "sprBGQuality"},
      mQuality{this, "sprQuality"};
  Child<Label> mCurLv{this, "lblCurLvValue"}, mNextLv{this, "lblNextLvValue"}, mExp{this, "lblExp"},
      mSurplus{this, "lblUpLvSurplusExpValue"}, mGetExp{this, "lblGetExpValue"};
  Child<ProgressBar> mExpBar{this, "sldExp"};
  GUIGrid<MemberPropertyItem> mNow{this, "grdCurSkill", "goPropertyItemCur"},
      mNext{this, "grdNextSkill", "goPropertyItemnext"};
  GUIGrid<PrefabItem> mItems{this, "listGrdItems", "prefabItem"};
  Click mSure{this, "btnSure", &MemberUseItemUILogic::ClickSure, "ID_Room_Password_sure"};
  Click mCloseButton{this, "btnClose", &MemberUseItemUILogic::Close};
  WhileShown mRisen{this, &MemberUseItemUILogic::ReceiveLevelUp, OnReceiveLevelUp};
  // The id is kept in place of the record, so that Member() looks up the present one.
  std::string mMemberId;
};
