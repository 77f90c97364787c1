#include "events/passes/InvationCostDialogUILogic.h"

#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "handlers/activities/carnival.h"
#include "tables/StdInvitation.h"

const TemplateOf<InvationCostDialogUILogic> kTemplate{"InvationCostDialogFrame"};

void InvationCostDialogUILogic::Ask(Row<StdInvitation> track) {
  GetUI<InvationCostDialogUILogic>().mTrack = track;
  Open<InvationCostDialogUILogic>(Ref<DialogData>(DialogData(
      track->name, Localise("ID_Shop_BuyTitle"), [id = track->ID] { SendServerBuyRecharge(std::uint32_t(id)); },
      Localise("ID_Cancel"))));
}
void InvationCostDialogUILogic::ReloadDatas() {
  NewDialogUILogic::ReloadDatas();
  if (!mTrack) return;
  mBrings->text = Localise("ID_CarnivalInvation_BuyTips", ToText(mTrack->name));
  mPrice->text = PriceOfTrack(*mTrack);
  mIcon->spriteName = Format("tx_yaoqinghan{0}", mTrack->bgIcon);
}
