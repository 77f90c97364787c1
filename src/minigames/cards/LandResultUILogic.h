// The result of a hand in full: who has won what, and how the multiple came about.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_DDZ_ARENA_BATTLE {
struct TPlayerReport;
struct TSCM_DDZ_REPORT_CLASSIC;
}

// The report is handed over when the screen opens and kept by reference; rows and lines are filled
// from it.
class LandResultUILogic : public Screen {
 public:
  using Result = PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_REPORT_CLASSIC;
  // OnOpen looks for exactly a Ref<Result> in its parameter, so the type passed here must stay the
  // same as the one asked for there.
  static void OpenUI(const Ref<Result>& report) { Open<LandResultUILogic>(report); }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Report = PROTO_DDZ_ARENA_BATTLE::TPlayerReport;
  // One player's line. It keeps nothing of the report, so its click has to ask the owning screen.
  struct PrefabHuman : GUIGridCell {
    void Show(const Report& report, const Result& result);
    void ClickMutiply();
    Node mLandlord{this, "sprDiZhu"};
    Child<Label> mName{this, "lblName"}, mScore{this, "lblScore"}, mMultiple{this, "lblMultiple"},
        mBaseBean{this, "lblBaseBean"}, mBean{this, "lblBean"};
    Click mBtnMultiple{this, "btnMultiple", &PrefabHuman::ClickMutiply};
  };
  struct Line : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  void ShowMultiples();
  void HideMultiples() { mMultiply.SetActive(false); }

  // Null until a report has come; ReloadDatas tests it before use.
  Ref<Result> mResult;
  Child<Label> mHeads[6]{
      {this, "lblNameDesc", "ID_DDZ_jiesuan01"},     {this, "lblScoreDesc", "ID_DDZ_jiesuan02"},
      {this, "lblMultipleDesc", "ID_DDZ_jiesuan03"}, {this, "lblBeanDesc", "ID_DDZ_jiesuan04"},
      {this, "lblBaseBeanDesc", "ID_DDZ_fuwufei"},   {this, "lblBottomDesc", "ID_DDZ_jiesuanfanhui"}};
  // ReloadDatas shows at most one of the first two; the third is the list of multiples, hidden on
  // opening.
  Node mSuccess{this, "goSuccess"}, mFail{this, "goFail"}, mMultiply{this, "prefabMultiply"};
  GUIGrid<PrefabHuman> mPeople{this, "grdHuman", "prefabHuman"};
  Child<Label> mMultiplyTitle{this, "lblDesc", "ID_DDZ_beishuxiangqing"};
  GUIGrid<Line> mLines{this, "grdMul", "lblMul"};
  // Two backgrounds: the outer one closes the screen, the one within the list puts away just the
  // list.
  Click mBack{this, "goBg", &LandResultUILogic::Close},
      mMultiplyBack{this, "prefabMultiply/goBg", &LandResultUILogic::HideMultiples};
};
