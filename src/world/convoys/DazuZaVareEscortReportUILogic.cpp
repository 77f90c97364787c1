/*
 * Lists the player's running and finished convoys. ShowUI asks the server for them, and when the
 * list arrives its event runs ReloadDatas, which fills the grid from the shared Escorts store.
 * Each cell keeps a reference to its convoy, so that OnUpdate can rewrite just the times without
 * filling the goods again. The two buttons of a cell send requests that name the convoy by its
 * EscortId.
 */
#include "world/convoys/DazuZaVareEscortReportUILogic.h"

#include "core/doors/dialogs.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/worldmap/escorts.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/escorts.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tables/StdSLGEscortLevel.h"
#include "ui/common/help.h"
#include "world/convoys/convoy_infos.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

const TemplateOf<DazuZaVareEscortReportUILogic> kTemplate{"DazuZaVareEscortReportFrame"};

DazuZaVareEscortReportUILogic::DazuZaVareEscortReportUILogic()
    : mNews(this, &DazuZaVareEscortReportUILogic::ReloadDatas, OnDelegateReciveSLGEscortingList) {}

void DazuZaVareEscortReportUILogic::ShowUI(const Any& param) {
  SendSLGEscortItemList();
  Screen::ShowUI(param);
}
void DazuZaVareEscortReportUILogic::ReloadDatas() {
  const auto& convoys = Datas<Escorts>().EscrotIngList;
  mConvoys.Fill(convoys.size(), [&](Convoy& convoy, int i) { convoy.Show(convoys[std::size_t(i)]); });
}
void DazuZaVareEscortReportUILogic::OnUpdate() {
  for (int i = 0; i < mConvoys.Size(); ++i) mConvoys[i].UpdateTime();
}

void DazuZaVareEscortReportUILogic::Convoy::Show(const Ref<TEscort>& escort) {
  mEscort = escort;
  ShowCargo(escort->CargoLevel, escort->CargoStdId, escort->CompleteCargoStdId);
  const auto level = FindMetaData<StdSLGEscortLevel>(escort->CargoLevel);
  // Hurrying needs a level row that allows it and a convoy still under way. Otherwise the button
  // is hidden, and price and icon are emptied too, so nothing stays from a convoy shown here
  // before.
  const bool canHurry = level && level->IsCanFastComplete == 1 && escort->Status == EEscorting;
  mClaim.SetActive(escort->Status == EEscortComplete);
  mHurry.SetActive(canHurry);
  mPrice->text = canHurry ? ToText(level->Num1) : "";
  mPriceIcon->spriteName = canHurry ? GameUtil::GetNewCurrencyIcon(level->CostID1) : "";
  mFoundOut->text = escort->ShowInfos.empty() ? ""
                                              : Localise("ID_SLG_EscortFoundOut") + "\n" +
                                                    TextOfConvoyInfos(escort->ShowInfos, ConvoyReader::Owner);
  mFoundOut->Fit();
  UpdateTime();
}
void DazuZaVareEscortReportUILogic::Convoy::UpdateTime() {
  // RestTime is a moment on the server's clock, not a duration. With RestTime 1000 and a clock at
  // 940, 60 is left; at 1001 the difference is -1 and the time is over. The cast comes before the
  // subtraction so that the result can fall below zero.
  const std::int64_t left = std::int64_t(mEscort->RestTime) - CurServerTime();
  mTime->text = left < 0 || mEscort->Status == EEscortComplete
                    ? Localise("ID_SLG_PlunderTimeOver")
                    : Localise("ID_SLG_EscortTimeLeft", GameUtil::FormatTimerStringClock(left));
}
void DazuZaVareEscortReportUILogic::Convoy::ClickGetReward() {
  if (mEscort->Status == EEscortComplete) SendSLGEscortGetReward(mEscort->EscortId);
}
void DazuZaVareEscortReportUILogic::Convoy::ClickFastComplete() {
  // The dialog's action takes a copy of the id, because by the time he agrees this cell may show
  // another convoy.
  const std::string id = ToText(mEscort->EscortId),
                    currency = GameUtil::GetCurrencyText(GetMetaData<StdSLGEscortLevel>(mEscort->CargoLevel)->CostID1);
  ShowNewDialog(DialogData(Localise("ID_SLG_kuaisuwancheng", mPrice->text, currency), Localise("ID_OK"),
                           {&Owner<DazuZaVareEscortReportUILogic>(), [id] { SendSLGPlunderFastComplete(id); }},
                           Localise("ID_Cancel")));
}
void DazuZaVareEscortReportUILogic::ClickHelp() { ShowHelp("ID_SLG_miaoshu005"); }
