// Pairs of which one holds.
#include "settings/OperationCustomPanel.h"

#include "engine/lang/localise.h"

// Lights the choice that holds in each pair and names both choices. The second of a pair is index
// 1, so a bool serves as the index; the handlers in the class turn the index back by the same
// rule.
const TemplateOf<OperationCustomPanel> kTemplate{"OperationCustomPanel"};

void OperationCustomPanel::ReloadDatas() {
  const auto show = [](TagUI<LabelledTag>& choices, bool isSecond, const char* first, const char* second) {
    choices.SetCurTagIndex(isSecond);
    choices.Fill(2, [&](LabelledTag& choice, int i) { choice.mLabel->text = Localise(i ? second : first); });
  };
  show(mSteering, GameQuality::AutoCtlMode(), "ID_HandCtl", "ID_AutoCtl");
  show(mCameraHand, GameQuality::RightHandCam(), "ID_LeftCam", "ID_RightCam");
  // Volley comes first here, so the setting is reversed: volley fire on gives index 0.
  show(mShootWay, !GameQuality::VolleyFire(), "ID_Setting_Volley", "ID_Setting_OneShot");
  mAimHelp->SetQuietly(GameQuality::CollimationHelp());
  mCameraSpeed->SetQuietly(GameQuality::BattleCamSpeed());
  mKeys->ShowUI();
}
