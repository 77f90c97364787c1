/*
 * Asks before a track is bought. The static Ask stores the row and opens the dialog with the
 * purchase as its action; the member Ask then fills the text, price and icon from that row.
 */
#include "events/passes/InvationCostDialogUILogic.h"

#include "core/device/edition.h"
#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "tables/StdInvitation.h"

const TemplateOf<InvationCostDialogUILogic> kTemplate{"InvationCostDialogFrame"};

using VeridaSDKTypeDefine::IsVerIdaSDK;   // abroad, all tracks of the carnival cost a currency of the game

static void Buy(const StdInvitation& track) {
  // When BuyTrack returns false, the recharge screen is opened.
  if (!BuyTrack(track, IsVerIdaSDK())) OpenByName("RechargeUILogic");
}
void InvationCostDialogUILogic::Ask(Row<StdInvitation> track) {
  // Stored before Open, since the member Ask() skips these labels without a track.
  GetUI<InvationCostDialogUILogic>().mTrack = track;
  Open<InvationCostDialogUILogic>(Ref<DialogData>(
      DialogData(track->name, Localise("ID_Shop_BuyTitle"), [=] { Buy(*track); }, Localise("ID_Cancel"))));
}
void InvationCostDialogUILogic::Ask() {
  NewDialogUILogic::Ask();
  if (!mTrack) return;
  mBrings->text = Localise("ID_CarnivalInvation_BuyTips", ToText(mTrack->name));
  mPrice->text = PriceOfTrack(*mTrack, IsVerIdaSDK());
  mIcon->spriteName = Format("tx_yaoqinghan{0}", mTrack->bgIcon);
}
