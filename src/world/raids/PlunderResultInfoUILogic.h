// How a raid ended, and what it brought.
#pragma once
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TSCM_ESCORT_PLUNDER_RESULT;
}

class PlunderResultInfoUILogic : public Screen {
 public:
  static void Show(const Ref<PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_PLUNDER_RESULT>& result);
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  Child<Label> mTitle{this, "Title", "ID_SLG_PlunderReslutTitle"}, mResultLabel{this, "ResultLabel"},
      mDesc{this, "ResultDesc"};
  Child<Sprite> mGround{this, "ResultBg"};
  Node mScrollView{this, "ScrollView"};
  GUIGrid<SimpleItemBase> mGoods{this, "ItemGrid", "Item"};
  // Both buttons lead to OnClose; only the OK button is given a text key here, the other passes
  // nullptr.
  Click mClose{this, "Close", &PlunderResultInfoUILogic::OnClose, nullptr, "SLGClick"},
      mOk{this, "OKButton", &PlunderResultInfoUILogic::OnClose, "ID_SLG_PlunderResult_OK", "SLGClick"};
  // Set by Show before the screen opens and kept until the next Show. While it is empty,
  // ReloadDatas returns before it touches a widget.
  Ref<PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_PLUNDER_RESULT> mResult;
};
