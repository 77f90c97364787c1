// Keeps the count within what the guild has, also while others take from it.
#include "guild/stores/GuildDistributionMoneyUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/tables/item_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetSupplies.h"
#include "tables/StdItem_Stuff.h"

const TemplateOf<GuildDistributionMoneyUILogic> kTemplate{"GuildFrameSub/MoneyBox"};

constexpr std::uint32_t kSilver = ItemId::Gold;   // the guild's own money

void GuildDistributionMoneyUILogic::LoadResource() {
  // A second pass would add the onLeave handler again, and it would then run twice for each edit.
  if (IsInitUI()) return;
  GuildDialog::LoadResource();
  mInput->validation = InputField::Accept::Integer;
  mInput->onLeave += {this, &GuildDistributionMoneyUILogic::OnSubmitInputValue};
  // The stepper calls this from its buttons only. SetCount doesn't, so writing a typed number into
  // the stepper doesn't come back here.
  mCount->onChange = [this] { ShowCount(); };
}
void GuildDistributionMoneyUILogic::OnOpen(const Any& param) {
  // A parameter of another type leaves the former gift in place.
  if (const Gift* gift = param.TryGet<Gift>()) mGift = *gift;
  mCount->SetCount(1);
  mInput->SetQuietly("1");
}

// What isn't in store but on sale is bought on the way: as many as are handed out at a time.
std::uint64_t GuildDistributionMoneyUILogic::Held() const {
  // Stock comes before sale. An entry with a count of 0 falls through to the supply row: with Sale
  // 1 and DistributionNum 20 the limit is then 20, and with no sale it is 0.
  const auto held = Datas<Guild>().GetGuildShareItem(mGift.item);
  const auto supply = FindMetaData<StdFleetSupplies>(mGift.item);
  if (held && held->llCount) return held->llCount;
  return supply && supply->Sale == 1 ? std::uint64_t(supply->DistributionNum) : 0;
}
void GuildDistributionMoneyUILogic::ReloadDatas() {
  const auto member = Datas<Guild>().GetFleetMemberInfo(mGift.roleId);
  const auto item = FindMetaData<StdItem_Stuff>(mGift.item);
  // The texts below read both the member and the item's row, so the dialog closes if either is
  // missing.
  if (!member || !item) return Close();
  const bool isMoney = mGift.item == kSilver;
  const std::uint64_t held = Held();
  mTitleLabel->text = Localise(isMoney ? "ID_Guild_DistributionMoney" : "ID_Distribution_Items");
  mMoneyTypeSprite.SetActive(isMoney);
  if (isMoney) mMoneyTypeSprite->spriteName = GameUtil::GetCurrencyIcon(item->item_to_xxx_param1);
  mMoneyLabel->text = isMoney ? GameUtil::GetGuildCurrencyText(int(kSilver)) : ToText(item->item_name);
  mMoneyValue->text = GameUtil::SpiltMoney(std::int64_t(held));
  if (!held)
    mDescription->text = Localise(isMoney ? "ID_Guild_MoneyTip" : "ID_Guild_SuppliesTip");
  else
    mDescription->text = isMoney ? Localise("ID_Guild_MoneyDes", ToText(member->name))
                                 : Localise("ID_Guild_SuppliesDes", ToText(item->item_name), ToText(member->name));
  constexpr std::int64_t kSteps = 10000;
  // Money moves by 10000 from a least of 1, goods by 1 from a least of 0. The top needn't be a
  // whole step: with 25000 held, the count goes 1, 10001, 20001, 25000.
  mCount->SetRange({.step = isMoney ? kSteps : 1, .least = isMoney, .most = std::int64_t(held), .isMoney = isMoney});
  // Reading the field again fits it to the new limit: 50 in the field becomes 30 when only 30 are
  // left. While the field is selected its text is left alone; onLeave does this later.
  if (!mInput->IsSelected()) OnSubmitInputValue();   // else he is writing it
}
// The stepper's least for money is 1 even when nothing is held, so that case is written as 0 here.
void GuildDistributionMoneyUILogic::ShowCount() { mInput->SetQuietly(Held() ? ToText(mCount->Count()) : "0"); }
void GuildDistributionMoneyUILogic::OnSubmitInputValue() {
  // Text that parses to zero, or to a negative number, becomes 1 before the stepper applies its
  // top. With 40 held, 999 becomes 40, and ShowCount writes that back.
  mCount->SetCount(std::max<std::int64_t>(ParseOrZero<std::int64_t>(mInput->Value()), 1));
  ShowCount();
}

void GuildDistributionMoneyUILogic::OnClickOKButton() {
  if (!Held()) return ShowToast(Localise("ID_Guild_MoneyTip"));
  // This must come before OnSubmitInputValue, which would turn the 0 into 1 and hand one out.
  if (ParseOrZero<std::int64_t>(mInput->Value()) == 0) return;   // the lower button of goods ends at none
  // The field may still hold a number that hasn't been fitted to the range, so this is done once
  // more before sending.
  OnSubmitInputValue();
  OnSendToServerGuildShareItem(mGift.item, std::uint64_t(mCount->Count()), mGift.roleId);
  Close();
}
