// The picks of the day, which greet him in the workshop until he has had enough of them. A touch shows one on his ship.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/common/PopUp.h"

// Declares a pop-up with two grids of paint cards, one for each group of picks, and the test that
// tells a caller whether it is due. Both grids share one cell type, which remembers its paint's id
// between being filled and being touched.
struct StdPainting;

class ShipPaintAdUI : public PopUp {
 public:
  static bool IsDue();
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // Init has to run before a touch means anything, since mPaint is 0 until then. The cell reaches
  // the workshop through its owner, both for the ship in the picture and for the choice.
  struct SubPaintTuiJian : GUIGridCell {
    void Init(const StdPainting& paint);
    void OnClickObJect();
    Child<Texture> mPaintIcon{this, "PaintIcon"};
    Child<Label> mNew{this, "New/Label", "ID_ShipPaintText"}, mSubZhuangShuName{this, "SubZhuanShu"},
        mPaintName{this, "SubPaintName"};
    Child<Sprite> mPaintQuality{this, "Quality"};
    Click mSelf{this, ".", &SubPaintTuiJian::OnClickObJect};
    int mPaint = 0;
  };
  void OnClickPopUpButton();

  Child<Label> mCaptainsTitle{this, "JianZhangTuiJian/SubTitle", "ID_Paint_JZ_TuiJian"},
      mOfficialTitle{this, "GuanFangTuiJian/SubTitle", "ID_Paint_GF_TuiJian"};
  Node mOfficial{this, "GuanFangTuiJian"};
  GUIGrid<SubPaintTuiJian> mCaptainsPicks{this, "JianZhangGrid", "TuiJianItem"},
      mOfficialPicks{this, "GuanFangGrid", "GuanFangItem"};
  Child<Toggle> mPopUpButton{this, "PopupButton", &ShipPaintAdUI::OnClickPopUpButton, "ID_LoginAD_TodayNoPopup"};
  Click mKnownButton{this, "KnownButton", &ShipPaintAdUI::Close, "ID_LoginAD_Know"};
  Click mCloseButton{this, "AdCloseButton", &ShipPaintAdUI::Close};
};
