// One paint takes the looks of another: both are chosen, confirmed, and then seen.
#pragma once
#include "handlers/ships/skins.h"
#include "ships/paints/PaintFacts.h"
#include "ships/paints/paint_list.h"
#include "ui/cells/ShipPaintItem.h"
#include "ui/common/PopUp.h"

struct Restyling {
  int kept = 0, look = 0;   // of StdPainting; the same twice: it gets its own looks back
};

// At the workshop's side: a place for each of the two.
class RestyleSlots : public GUIGridCell {
 public:
  void Clear();
  void Show(PaintFilter::Purpose purpose);   // which of them is chosen now
  void Take(int paint);                      // for that one
  const Restyling& Chosen() const { return mChosen; }

 private:
  struct Half : GUIGridCell {
    void Show(int paint, bool isOriginal);
    void OnClick();
    Node mMark{this, "FistAttSelectS|SecondWGSelectS"}, mAdd{this, "FirstAdd|SecondAdd"};
    Child<Label> mAddLabel{this, "Label", "ID_Member_UnOwnTipLabel"};
    Slot<ShipPaintItem> mItem{this, "FirstAttItem|SecondWGItem"};
    Click mSelf{this, ".", &Half::OnClick};
  };
  void OnClickFantasticButton();

  Slot<Half> mKept{this, "FirstAtt"}, mLook{this, "SecondWaiGuan"};
  Click mFantasticButton{this, "FantasticButton", &RestyleSlots::OnClickFantasticButton, "ID_Fantastic"};
  Restyling mChosen;
  PaintFilter::Purpose mPurpose = PaintFilter::ToKeep;
};

class ShipPaintFantasticUI : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickFantasticButton();
  void Send();

  Child<Label> mGoldCount{this, "GoldCount"}, mWarnLabel{this, "WarnLabel"};
  Child<Sprite> mGoldNeedIcon{this, "GoldNeedIcon"};
  Slot<PaintFacts> mKept{this, "Kept"};
  Slot<ShipPaintItem> mShowPaint{this, "ShowPaint"};
  Click mButton{this, "Button", &ShipPaintFantasticUI::OnClickFantasticButton, "ID_OK"};
  Click mCloseButton{this, "Close", &ShipPaintFantasticUI::Close};
  Restyling mAsked;
};

class PaintFantasticUILogic : public PopUp {
 public:
  void InitUI(const Restyling& done) { mDone = done; }
  void ReloadDatas() override;

 private:
  Child<Label> mTitleLabel{this, "TitleLabel"};
  Slot<ShipPaintItem> mItem{this, "Item"};
  Click mMask{this, "Mask", &PaintFantasticUILogic::Close};
  WhileShown mChanges{this, &PaintFantasticUILogic::ReloadDatas, OnReceiveSkinUpdate};   // the success may come first
  Restyling mDone;
};
