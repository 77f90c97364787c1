// The choice counts once it is confirmed.
#include "ships/select/GuildBossShipActionUILogic.h"

#include "data/global/ships/AWarship.h"
#include "ships/select/SelectFleetBase.h"
#include "tables/StdWarship.h"

// Lets the player pick an order for one ship. Opening copies her current order into a pending id,
// and a touch replaces that id and redraws the icons and the text. The OK button hands it to the
// fleet screen that owns this page.
const TemplateOf<GuildBossShipActionUILogic> kTemplate{"GuildFrameSub/GuildBossShiplAction"};

void GuildBossShipActionUILogic::OnOpen(const Any& param) {
  if (const auto* ship = param.TryGet<Ref<GuildBossShipAIData>>()) {
    mShip = *ship;
    mCurSelectActionId = mShip->ActionId();
  }
}

void GuildBossShipActionUILogic::ReloadDatas() {
  const auto row = mShip ? mShip->ShipData->GetStdWarship() : Row<StdWarship>();
  mOrders = row ? OrdersFor(row->type) : List<GuildBossShipActionData>();
  const auto chosen = std::ranges::find(mOrders, mCurSelectActionId, &GuildBossShipActionData::ActionId);
  // An id that isn't among the orders gives the end of the list, so the index is one past the last
  // icon and the description stays empty.
  mActions.SetCurTagIndex(int(chosen - mOrders.begin()));
  mActions.Fill(mOrders.size(), [this](Action& cell, int i) { cell.mIcon->path = mOrders[i].Texture; });
  mDesc->text = chosen == mOrders.end() ? "" : Format("[b]{0}[/b]\n{1}", chosen->Name, chosen->Des);
}
void GuildBossShipActionUILogic::SelectAction(int index) {
  mCurSelectActionId = mOrders[index].ActionId;
  ReloadDatas();
}

void GuildBossShipActionUILogic::OnClickOkButton() {
  if (mShip) Owner<SelectFleetBase>().SetGuildBossShipAIData(mShip->ShipId, mCurSelectActionId);
  Close();
}
