// The bubble is as large as its text.
#include "ui/notices/BattleTipUILogic.h"

const TemplateOf<BattleTipUILogic> kTemplate{"BattleTipsFrame"};

void ShowBattleTip(const BattleTipData& Data, Weak<SceneObject> Owner) { GetUI<BattleTipUILogic>().Show(Data, Owner); }
void HideBattleTip() { GetUI<BattleTipUILogic>().HideUI(); }

void BattleTipUILogic::Show(const BattleTipData& data, Weak<SceneObject> owner) {
  // ReloadDatas takes text and line limit from mData, so the data must be kept before the bubble
  // is asked for.
  mData = data;
  ShowAfter(0.1f, owner, data.mType);
}

void BattleTipUILogic::ReloadDatas() {
  constexpr float kRim = 40;
  mTips->text = mData.Desc;
  mTips->maxLineCount = mData.MaxLines;
  // Measured after text and line limit are set, as both shape it. A printed width of 200.7 gives a
  // bubble of 200 + 40 = 240.
  const glm::vec2 printed = mTips->PrintedSize();
  mBg->width = std::trunc(printed.x) + kRim;
  mBg->height = std::trunc(printed.y) + kRim;
}
