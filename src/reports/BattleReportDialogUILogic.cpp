// Collects the reasons.
#include "reports/BattleReportDialogUILogic.h"

#include "core/doors/toasts.h"
#include "engine/lang/localise.h"
#include "handlers/matches/tip_off.h"
#include "messages/PROTO_MATCH.h"

static const TemplateOf<BattleReportDialogUILogic> kTemplate{"BattleReportDialogFrame"};

void BattleReportDialogUILogic::ShowUI(const Any& player) {
  if (const auto* one = player.TryGet<Ref<PROTO_MATCH::TReportPlayer>>()) mReportPlayer = *one;
  if (!mReportPlayer) return Close();
  Screen::ShowUI(player);
  mDiolageTitle->text = Localise("ID_BattleReport_PlayerName", ToText(mReportPlayer->RoleName));
  if (IsShowUIRestored()) return;   // what he ticked stays
  for (auto* toggle : mToggles) (*toggle)->Set(false);
  mTipOffList.clear();
}

void BattleReportDialogUILogic::OnReportButtonClick() {
  if (mTipOffList.empty()) return ShowToast(Localise("ID_ReportList_Empty"));
  SendToServerReportPlayer(mReportPlayer->RoleName.Get(), mReportPlayer->RoleID.Get(), mTipOffList);
  Close();
}
