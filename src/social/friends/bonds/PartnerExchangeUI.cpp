// The shelves are those of any shop; above them stands how close the two are.
#include "social/friends/bonds/PartnerExchangeUI.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SHOP.h"
#include "social/friends/NewFriendUILogic.h"
#include "social/friends/bonds/bonds.h"

// Adds the partner's side to an ordinary shop page: ReloadDatas and OnUpdate let ShopStuffUILogic
// do its work and then see to the closeness and the buttons. MyReload fetches mPartnerData, which
// the send and receive buttons work with, so it must have found a partner before they are used.
const TemplateOf<PartnerExchangeUI> kTemplate{"FriendFrameSubUI/PartnerExchangeSubUI"};

// What the caller passes is ignored, as the page has one fixed shop.
void PartnerExchangeUI::ShowUI(const Any&) {
  constexpr int mShopId = 290;
  ShopStuffUILogic::ShowUI(mShopId);
}
void PartnerExchangeUI::ReloadDatas() {
  ShopStuffUILogic::ReloadDatas();
  MyReload();
}
void PartnerExchangeUI::OnUpdate() {
  ShopStuffUILogic::OnUpdate();
  mCloseness->Run();
}

// Without a partner the bond's part of the page is left as it was; leaving the page is up to
// OnReceiveCompanionUpdate.
void PartnerExchangeUI::MyReload() {
  mPartnerData = Datas<Companions>().GetPartnerData();
  if (!mPartnerData) return;
  mCloseness->Show(mPartnerData->Companion);
  mPrivilegeButton.SetText(Localise(FindBond(mPartnerData->Companion)->privileges));
  const bool waits = mPartnerData->Companion->unTempIntimacy != 0;
  mReceiveButton->normalSprite = waits ? "收2" : "收";
  mReceiveEffect.SetActive(waits);
}

// Asks Companions again, because mPartnerData still holds the partner of the last reload.
void PartnerExchangeUI::OnReceiveCompanionUpdate() {
  Datas<Companions>().GetPartnerData() ? ReloadDatas() : OnClickBackButton();
}

void PartnerExchangeUI::OnClickBackButton() { Owner<NewFriendUILogic>().OpenPage(Friend_Relation); }
void PartnerExchangeUI::OnClickPrivilegeButton() { Owner<NewFriendUILogic>().ShowPartnerPrivilegeDialog(); }
void PartnerExchangeUI::OnClickSendButton() { mDonateDialog->Offer(mPartnerData); }
void PartnerExchangeUI::OnClickReceiveButton() {
  // With nothing waiting, a toast is shown and no request goes out.
  if (!mPartnerData->Companion->unTempIntimacy) return ShowToast(Localise("ID_Partner_NoIntimacy"));
  SendToServerCompanionReceiveIntimacy(mPartnerData->Data->role_id);
}
void PartnerExchangeUI::OnClickLogButton() {
  // The dialog opens without waiting for the answer, and BuyLogDialog reloads when the log comes
  // in.
  SendToserverCompanionLog();
  PushUIBase(&*mBuyLogDialog);
}
