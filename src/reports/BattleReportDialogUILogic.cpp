// Collects the reasons.
#include "reports/BattleReportDialogUILogic.h"

#include "core/doors/toasts.h"
#include "engine/lang/localise.h"
#include "handlers/matches/tip_off.h"
#include "messages/PROTO_MATCH.h"

// Gathers the complaint against the player handed to OnOpen, then sends his name, his id and the
// ticked reasons to the server.
static const TemplateOf<BattleReportDialogUILogic> kTemplate{"BattleReportDialogFrame"};

void BattleReportDialogUILogic::OnOpen(const Any& player) {
  mReportPlayer = player.Get<Ref<PROTO_MATCH::TReportPlayer>>();
  mDiolageTitle->text = Localise("ID_BattleReport_PlayerName", ToText(mReportPlayer->RoleName));
  // Toggles and list are reset together; otherwise a reason from the last opening could show
  // without counting.
  for (auto* toggle : mToggles) (*toggle)->SetQuietly(false);
  mTipOffList.clear();
}

void BattleReportDialogUILogic::OnReportButtonClick() {
  // With no reason ticked nothing is sent, and the window stays open.
  if (mTipOffList.empty()) return ShowToast(Localise("ID_ReportList_Empty"));
  SendToServerReportPlayer(mReportPlayer->RoleName.Get(), mReportPlayer->RoleID.Get(), mTipOffList);
  Close();
}
