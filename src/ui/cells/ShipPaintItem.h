// A paint in a list: its picture, whom it is for, and whether the player has it. Fragment `PaintCell`. Derive from it
// and say what a touch does.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct StdPainting;

enum PaintTime { Paint_Time_7Day, Paint_Time_30Day, Paint_Time_AllDay };   // how long it is bought for
int DaysOf(const StdPainting& paint, PaintTime time);                      // 0: for ever

// A hull paint as that ship wears it, so much higher and wider than others; ship 0: by itself.
void ShowPaintPicture(Texture& picture, int look, int ship, int height = 80);

class ShipPaintItem : public GUIGridCell {
 public:
  void InitPainting(const StdPainting& paint,
                    bool showOriginal = false);                     // showOriginal: not as the player made it look
  void InitAlone(const StdPainting& paint);                         // outside of lists: without "new" and lock
  void SetGivePaintDay(const StdPainting& paint, PaintTime time);   // a gift: for how long
  void ShowOnShip(int Ship) { ShowPaintPicture(*mPaintTex, mLook, Ship); }
  void Hightlight(bool IsChosen) { mHightlightSprite.SetActive(IsChosen); }
  int PaintId() const { return mPaintId; }

 protected:
  virtual void OnTouch();   // a paint above the player's level only says so
  virtual void OnClickPaint() {}
  Child<Texture> mPaintTex{this, "Texture"};

 private:
  void Show(const StdPainting& paint, int look);
  bool IsLocked() const;

  Child<Label> mPaintName{this, "SkinName"}, mHaveOwn{this, "HaveOwn"}, mZhuanShuName{this, "ZhuanShuName"};
  Child<Sprite> mQuality{this, "Quality"};
  Node mHightlightSprite{this, "HightlightSprite"}, mNew{this, "New"}, mZhuanShuBg{this, "ZhuanShuBg"},
      mLock{this, "LockSprite"}, mFantasticSprite{this, "FantasticSprite?"};
  Click mTouch{this, ".", &ShipPaintItem::OnTouch};
  int mPaintId = 0, mLook = 0;   // of StdPainting
};
