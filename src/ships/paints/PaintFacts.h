// All that is told about one paint: how it looks, whom it is for, what it gives. Fragment `PaintFacts`.
#pragma once
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "ui/cells/PropertyItem.h"

class AProperty;
struct StdPainting;
namespace PROTO_SKIN {
struct TSkinInlayData;
}

// A place for an inlay, and the property that is set into it.
class InlayPaintPropertyItem : public GUIGridCell {
 public:
  void UpdateInfo(const Ref<PROTO_SKIN::TSkinInlayData>& inlay);   // none: it is free

 private:
  Child<Label> mPiantInlayPropName{this, "PropertyLabel"}, mPiantInlayPropValue{this, "ValueLabel"};
};

class PaintFacts : public GUIGridCell {
 public:
  // On her: with the suit that she has activated. Kept: what stays when its looks change. AsMade: in its own looks.
  enum Told { OnHer, Kept, AsMade };
  void InitPaintInfo(const StdPainting& paint, Told told = OnHer);

 private:
  void ShowSection(const Node& section, const Child<Label>& text, const std::string& content);
  void ShowProperties(const StdPainting& paint);
  void ShowInlays(const StdPainting& paint);

  Child<Sprite> mPaintBg{this, "PaintBg"};
  Child<Label> mPaintName{this, "PaintName"};
  Node mFantasticSprite{this, "FantasticSprite"};
  Child<Table> mFacts{this, "Facts"};
  Node mWaiGuan{this, "WaiGuan"}, mJianJie{this, "JianJie"}, mZhuanShu{this, "ZhuanShu"}, mTaoZhuang{this, "TaoZhuang"};
  Child<Label> mLook{this, "WaiGuan/SubDesc"}, mAbout{this, "JianJie/SubDesc"}, mShips{this, "ZhuanShu/SubDesc"},
      mSuits{this, "TaoZhuang/SubDesc"};
  Node mShuXing{this, "ShuXing"}, mInlayProp{this, "InlayProp"};
  GUIGrid<PropertyItem> mPropertyList{this, "Propertys", "PropertyItem"};
  GUIGrid<InlayPaintPropertyItem> mInlays{this, "grdPaintInlay", "PropertyItem"};
  int mPaint = 0;
};
