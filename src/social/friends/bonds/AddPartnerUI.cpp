// One partner at a time, and one question.
#include "social/friends/bonds/AddPartnerUI.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRelationshipLevel.h"
#include "tables/StdRelationshipLimit.h"
#include "ui/cells/prices.h"
using namespace PROTO_COMPANION;

// Offers comrades who are close enough to become partners, and leads a question through its checks
// and dialogs. ReloadDatas builds the list first, because ShowHint chooses between rows and a hint
// by whether it is empty. Both buttons of a row end in Apply, which differs only by the type of
// bond, unless a question is already open and the second button takes it back. Nothing is sent
// before the player has agreed in a dialog.
const TemplateOf<AddPartnerUI> kTemplate{"FriendFrameSubUI/PartnerAddSubUI"};

static Row<StdRelationshipLevel> FirstLevel(int type) { return GetStdRelationShip(1, type); }
static bool IsPartner(int type) { return type == ERelationShip_Companion || type == ERelationShip_Companion2; }

void AddPartnerUI::ReloadDatas() {
  if (const auto keepsake = FirstLevel(ERelationShip_Companion2))
    mExpendTips->text = Localise("ID_Add_Partner_ExpendTips", keepsake->NeedItemNum);
  SetAddPartnerData();
  mRows.Fill(mAddPartnerData.size());
  ShowHint();
}
void AddPartnerUI::SetAddPartnerData() {
  const auto first = FirstLevel(ERelationShip_Companion);
  const auto limits = GetMetaData<StdRelationshipLimit>(1);
  mAddPartnerData.clear();
  if (first && limits)
    mAddPartnerData = Where(Datas<Companions>().GetCompanionDataList(ERelationShip_Battle), [&](auto& item) {
      return std::int64_t(item->Data->unValue) >= first->NeedFriendDegree &&
             int(item->Companion->unLevel) >= limits->applypartnerlevellimit;
    });
  const auto place = [](const FriendItemData& item) {
    // Whoever is here has 0, as has one without a Flag, and comes first. After them the smaller
    // offline_time leads, and equal times go by the lower unValue.
    return std::pair(item.Flag ? item.Flag->offline_time : 0, item.Data->unValue);
  };
  Sort(mAddPartnerData, [=](auto& a, auto& b) { return place(*a) < place(*b); });
}
void AddPartnerUI::ShowHint() {
  const auto partner = Datas<Companions>().GetPartnerData();
  const auto limits = GetMetaData<StdRelationshipLimit>(1);
  // A partner hides the candidates even if there are some, since only one partner is possible.
  const bool isHint = partner || mAddPartnerData.empty();
  mHaveObject.SetActive(!isHint);
  mNoHaveObject.SetActive(isHint);
  if (!isHint || !limits) return;
  // A partner takes precedence over an empty list, so the hint names the bond that exists.
  mNoHaveTips->text = partner
                          ? Format(ToText(limits->havepartnernulltext), Localise(FindBond(partner->Companion)->name))
                          : ToText(limits->havenopartnernulltext);
}

// A row

static bool WasAskedAsPartner(const std::string& roleId) {
  return IsPartner(ValueAt(Datas<Companions>().CompanionApplyDict2, roleId));
}
void AddPartnerUI::AddPartnerItem::InitData(const Ref<FriendItemData>& item) {
  ShowFriend(item);
  const bool wasAsked = WasAskedAsPartner(item->Data->role_id);
  // An open question leaves one button, which then takes it back; OnClickAddBosomButton makes the
  // same check, so text and deed agree.
  mAddFereButton.SetActive(!wasAsked);
  mAddBosomButton.SetText(Localise(wasAsked ? "ID_Apply_Cancel" : "ID_Apply_Bosom"));
}

static void Ask(const std::string& question, Callback agreed) {
  ShowDialog(DialogData(question, Localise("ID_OK"), std::move(agreed), Localise("ID_Cancel")));
}
static std::string KeepsakeOf(const StdRelationshipLevel& level) {
  const auto item = GetMetaData<StdItem_Stuff>(level.NeedItem);
  return item ? ToText(item->item_name) : "";
}
static bool HasKeepsake(const StdRelationshipLevel& level) {
  return int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(level.NeedItem))) >= level.NeedItemNum;
}
static void Apply(const std::string& roleId, int type) {
  // The other kind is needed because its keepsake may be in the bag instead of the wanted one.
  const int other = type == ERelationShip_Companion ? ERelationShip_Companion2 : ERelationShip_Companion;
  const auto wanted = FirstLevel(type), instead = FirstLevel(other);
  if (!wanted || !instead) return;
  // One open question to anybody, for either kind, stops a new one. Questions to become comrades
  // do not count.
  for (const auto& [role, asked] : Datas<Companions>().CompanionApplyDict2)
    if (IsPartner(asked))   // what that one has cost comes back
      return ShowToast(Localise("ID_Partner_Apply_Tips", GameUtil::GetCurrencyText(FirstLevel(asked)->CurrencyType)));
  // With a need of 0, HasKeepsake would hold for an empty bag and the question would cost nothing.
  if (wanted->NeedItemNum < 1) return;
  // The role and the level are copied into the callbacks, as the answer to the dialog comes after
  // this method has returned.
  const Callback send = AtPrice([wanted] { return HasKeepsake(*wanted); },   // without one it costs diamonds
                                [=] { SendToServerCompanionApply(roleId, type); });
  // The order matters: the right keepsake is used first, then a player with only the other one is
  // told so, and only a player with neither is offered to pay.
  if (HasKeepsake(*wanted)) return Ask(Localise("ID_Partner_Add_Tips"), send);
  if (HasKeepsake(*instead))
    return ShowToast(Localise("ID_Partner_Exchange_Item", KeepsakeOf(*instead), KeepsakeOf(*wanted)));
  Ask(Localise("ID_Partner_Add_Expend_Gold", Localise(FindBond(type)->name), wanted->CurrencyNum), [=] {
    // Checked on agreement and not before the dialog, so it is the money held at that moment that
    // counts: with a price of 100, 100 is enough and 99 brings the toast.
    if (GameUtil::GetCurrencyNum(wanted->CurrencyType) >= wanted->CurrencyNum) return send();
    ShowToast(Localise("ID_SixShip_CurrencyNotEnouth", GameUtil::GetCurrencyText(wanted->CurrencyType)));
  });
}
void AddPartnerUI::AddPartnerItem::OnClickAddFereButton() { Apply(mItem->Data->role_id, ERelationShip_Companion); }
void AddPartnerUI::AddPartnerItem::OnClickAddBosomButton() {
  // A copy, because the dialog may be answered when the row already shows somebody else.
  const std::string role = mItem->Data->role_id;
  if (!WasAskedAsPartner(role)) return Apply(role, ERelationShip_Companion2);
  Ask(Localise("ID_Partner_Cancel_Tips"), [role] { SendToServerCompanionCancel(role); });
}
