// Which group of settings is shown.
#include "settings/SettingLogic.h"

#include "data/global/battle/battle_chat.h"
#include "engine/lang/localise.h"
#include "settings/BattleChatSettingPanel.h"
#include "settings/GameSettingPanel.h"
#include "settings/InviteSettingPanel.h"
#include "settings/OtherSettingPanel.h"
#include "settings/PushSettingPanel.h"

const TemplateOf<SettingLogic> kTemplate{"SettingFrame"};

void SettingLogic::ReloadDatas() {
  static constexpr const char* names[] = {"ID_GameSetting", "ID_Setting_InviteSetting", "ID_Setting_PushSetting",
                                          "ID_OtherSetting", "ID_BattleChatSetting"};
  const std::size_t count = std::size(names) - !IsBattleChatFunctionOpen();
  mTagButtons.Fill(count, [](TagButton& tag, int i) { tag.mLabel->text = Localise(names[i]); });
  OnClickTagButton(mTagButtons.CurTagIndex());
}

void SettingLogic::OnClickTagButton(int tab) {
  switch (tab) {
    case 0: return PushUIBase(&*mGame);
    case 1: return PushUIBase(&*mInvite);
    case 2: return PushUIBase(&*mPush);
    case 3: return PushUIBase(&*mOther);
    default: return PushUIBase(&*mBattleChat);
  }
}
