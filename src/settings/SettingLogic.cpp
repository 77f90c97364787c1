// Which group of settings is shown.
#include "settings/SettingLogic.h"

#include "engine/lang/localise.h"
#include "settings/GameSettingPanel.h"
#include "settings/InviteSettingPanel.h"
#include "settings/OtherSettingPanel.h"
#include "settings/PushSettingPanel.h"

const TemplateOf<SettingLogic> kTemplate{"SettingFrame"};

void SettingLogic::ReloadDatas() {
  static constexpr const char* names[] = {"ID_GameSetting", "ID_Setting_InviteSetting", "ID_Setting_PushSetting", "ID_OtherSetting"};
  mTagButtons.Fill(std::size(names), [](TagButton& tag, int i) { tag.mLabel->text = Localise(names[i]); });
  OnClickTagButton(mTagButtons.CurTagIndex());
}

void SettingLogic::OnClickTagButton(int tab) {
  switch (tab) {
    case 0: return PushUIBase(&*mGame);
    case 1: return PushUIBase(&*mInvite);
    case 2: return PushUIBase(&*mPush);
    default: return PushUIBase(&*mOther);
  }
}
