// Gives presents.
#include "laboratory/officers/SupportOfficerAddIntimacyUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/cost.h"
#include "engine/lang/localise.h"
#include "handlers/crew/support_officers.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerIntimacy.h"
#include "ui/framework/objects.h"
using PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO;

// LoadResource ties the gift picker mItems to this screen: it asks AddIntimacyIsFull whether more
// fits, and tells ShowExp of each change. OnOpen keeps the officer, and ReloadDatas works out his
// next step and puts the gifts for it into mGifts, which the picker shows. OnClickUse reads the
// counts back by position and sends them. The server's answer comes in through Receive_INFO, which
// clears the choice and draws all again.
const TemplateOf<SupportOfficerAddIntimacyUILogic> kTemplate{"SupportOfficer/SupportOfficerAddIntimacyFrame"};

void SupportOfficerAddIntimacyUILogic::LoadResource() {
  // Without this return a second call would add ShowExp to onChange once more.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mItems->expText = "ID_SupportOfficer_Exp";
  mItems->whyNoMore = [this](std::int64_t exp) { return AddIntimacyIsFull(exp); };
  mItems->onChange += {this, &SupportOfficerAddIntimacyUILogic::ShowExp};
}
void SupportOfficerAddIntimacyUILogic::OnOpen(const Any& param) {
  // A param of another type leaves the earlier officer in place.
  if (const auto* officer = param.TryGet<Row<StdSupportOfficer>>()) mOfficer = *officer;
  mItems->Forget();
}
void SupportOfficerAddIntimacyUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mHearts.SetActive(false);
}

void SupportOfficerAddIntimacyUILogic::ReloadDatas() {
  if (!mOfficer) return;
  const auto own = Datas<SupportOfficers>().GetSupportOfficerData(mOfficer->ID);
  // An officer who isn't owned and one without a post both give 0, and so get the same text.
  const int shipType = own ? int(own->WarshipType) : 0;
  const OfficerIntimacy intimacy = IntimacyOf(mOfficer);
  const auto next = intimacy.Next();
  mPortrait->Show(mOfficer);
  mName->text = Localise("ID_SupportOfficer_Name", NameOfOfficer(mOfficer));
  mShip->text = Localise("ID_SupportOfficer_Ship",
                         shipType ? GameUtil::GetShipTypeNameLong(shipType) : Localise("ID_jianduizhaomu023"));
  mIntimacy->text = next ? Format("{0}/{1}", intimacy.points, next->EXP) : Localise("ID_SpecialDevices_IsMaxLevel");
  // With 30 points and a next step at 120 the label says 30/120 and the bar stands at 0.25;
  // without a next step it is full.
  mBar->Set(next ? float(intimacy.points) / float(next->EXP) : 1);
  mUse.SetActive(bool(next));
  RefleshNext(next);
  // Past the last step its gifts stay on show. The row is empty only if he has no steps at all.
  RefleshItems(next || intimacy.steps.empty() ? next : intimacy.steps.back());
}
void SupportOfficerAddIntimacyUILogic::RefleshNext(const Row<StdSupportOfficerIntimacy>& next) {
  mNext.SetActive(bool(next));
  if (!next) return;
  switch (next->UnlockType) {
    case OfficerIntimacy::Story: mNextUnlock->text = Localise("ID_SupportOfficer_Story"); break;
    case OfficerIntimacy::Property: mNextUnlock->text = Localise("ID_SupportOfficer_Prop"); break;
    case OfficerIntimacy::Item: mNextUnlock->text = Localise("ID_SupportOfficer_Item"); break;
    default: mNextUnlock->text = "";
  }
}
void SupportOfficerAddIntimacyUILogic::RefleshItems(const Row<StdSupportOfficerIntimacy>& step) {
  // Ids of 0 or less, and ids without an item row, are left out, so a place in mGifts needn't be
  // the place in GiveItem.
  mGifts.clear();
  for (const int id : step ? GetPropertyList<int>(step, "GiveItem") : List<int>())
    if (const auto item = id > 0 ? GetMetaData<StdItem_Stuff>(id) : Row<StdItem_Stuff>())
      mGifts.push_back({.Id = id, .Exp = item->item_to_xxx_param1});
  mItems->Show(mGifts);
}

// The last present may be worth more than he has room for; then it can't be given.
std::string SupportOfficerAddIntimacyUILogic::AddIntimacyIsFull(std::int64_t exp) const {
  const OfficerIntimacy intimacy = IntimacyOf(mOfficer);
  // To reach the highest exactly is allowed: with 90 points of 100, 10 more pass and 11 are
  // refused. An empty text means that there is room.
  return intimacy.points + exp > intimacy.Highest() ? Localise("ID_SupportOfficer_IntimacyIsFull") : "";
}
void SupportOfficerAddIntimacyUILogic::ShowExp() {
  mExp->text = Localise("ID_SupportOfficer_Exp", mItems->Exp());
  mUse->isEnabled = mItems->Exp() > 0;
}
void SupportOfficerAddIntimacyUILogic::OnClickUse() {
  const std::string refusal = AddIntimacyIsFull(mItems->Exp());
  if (!refusal.empty()) return ShowToast(refusal, Refusal);
  List<CostItem> chosen;
  // Each gift on show gets an entry, in the order of mGifts, because CountIn goes by the same
  // places.
  for (std::size_t i = 0; i < mGifts.size(); ++i) chosen.push_back({mGifts[i].Id, mItems->CountIn(int(i))});
  SendToServerSUPPORT_OFFICER_INTIMACY_UP(std::uint32_t(mOfficer->ID), chosen);
}
void SupportOfficerAddIntimacyUILogic::Receive_INFO(const TSM_SUPPORT_OFFICER_INFO& msg) {
  // The message may be about another officer; then the choice made here must stay.
  if (int(msg.SuOfficerData->SuOfficerStdid) != mOfficer->ID) return;
  mItems->Forget();
  ReloadDatas();
  UISoundPlayer::PlayUISound("ui_reward");
  Replay(mHearts);
}
