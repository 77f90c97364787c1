// The second enemy is found: a mark round the sight says where to keep her, and the adjutant speaks. After a moment a
// touch leads on.
#pragma once
#include "ui/framework/screen.h"

class GuideShipMoveUILogic : public Screen {
 public:
  void ShowUI(const Any& param = {}) override;
  void HideUI() override;
  void OnUpdate() override;
  void OnClose() override { OnClickClose(); }
  bool MayGoOn() const;

 private:
  void OnClickClose();

  Node mMark{this, "YRLA_ui_yindao_zhunxin"}, mContinue{this, "Continue"};
  Click mBackground{this, "Background", &GuideShipMoveUILogic::OnClickClose};
  double mSince = 0;   // by the clock
};
