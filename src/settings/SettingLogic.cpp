// Which group of settings is shown.
#include "settings/SettingLogic.h"

#include "core/doors/battle.h"
#include "data/global/battle/battle_chat.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "settings/BattleChatSettingPanel.h"
#include "settings/GameSettingPanel.h"
#include "settings/InviteSettingPanel.h"
#include "settings/OperationCustomPanel.h"
#include "settings/OtherSettingPanel.h"
#include "settings/PushSettingPanel.h"
#include "ui/common/lobby_entries.h"

// Builds a row of tab buttons and pushes the page that belongs to the touched one. ReloadDatas
// lists the tabs in mTabs, labels a button for each and then shows the current one.
// OnClickTagButton turns a button's place back into a tab through that list.
const TemplateOf<SettingLogic> kTemplate{"SettingFrame"};
const LobbyEntry kEntry{"SettingButton", nullptr, "SettingLogic", FunctionPreviewHelper::SheZhi};

namespace {
// The values index names in ReloadDatas, so both must keep one order.
enum Tab { Game, Invite, Operation, Push, BattleChat, Other };
}   // namespace

void SettingLogic::ReloadDatas() {
  static constexpr const char* names[] = {
      "ID_GameSetting",         "ID_Setting_InviteSetting", "ID_Setting_OperationSetting",
      "ID_Setting_PushSetting", "ID_BattleChatSetting",     "ID_OtherSetting"};
  mTabs = {Game, Invite, Operation, Push, BattleChat, Other};
  // Without battle chat the later button moves up: button 4 then gives mTabs[4], which is Other
  // (5), and so names[5].
  if (!IsBattleChatFunctionOpen()) std::erase(mTabs, int(BattleChat));
  mTagButtons.Fill(mTabs.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(names[mTabs[i]]); });
  OnClickTagButton(mTagButtons.CurTagIndex());
}

void SettingLogic::OnClickTagButton(int index) {
  const int tab = mTabs[index];
  mLayoutButton.SetActive(tab != BattleChat);
  switch (tab) {
    case Game: return PushUIBase(&*mGame);
    case Invite: return PushUIBase(&*mInvite);
    case Operation: return PushUIBase(&*mOperation);
    case Push: return PushUIBase(&*mPush);
    case Other: return PushUIBase(&*mOther);
    default: return PushUIBase(&*mBattleChat);
  }
}
void SettingLogic::OnClicnLayoutButton() { EditBattleLayout(); }
