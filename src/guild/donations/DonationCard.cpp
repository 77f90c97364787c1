// What anybody gives changes how many there are, never what the player has chosen.
#include "guild/donations/DonationCard.h"

#include "core/doors/dialogs.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "guild/GuildDialog.h"
#include "handlers/guild/guild.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/QuickUI.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
using namespace PROTO_CLIENT_FLEET;

void GuildScienceDonateItem::Init() {
  mCount->onChange = [this] { ShowCount(); };
}
void GuildScienceDonateItem::Begin() {
  mIsSecond = false;
  mCount->SetRange({.most = 1});
  mCount->SetCount(1);
}

static bool IsFine(int goods) {
  constexpr int kCommon = 3;   // item_quality, at most
  const auto item = FindMetaData<StdItem_Stuff>(goods);
  return item && item->item_quality > kCommon;
}
void GuildScienceDonateItem::UpdataInfo(int science, const DonationChoice& choice, int place) {
  // Stores the new target and compares the old one in one step. Only a change of target starts the
  // card anew; a mere refresh keeps the count and the way to give.
  if (std::exchange(mScience, science) != science) Begin();
  mChoice = choice;
  // For a science the position decides, so that the first card is common and the later ones are
  // fine; for the guild's level it is the item's quality, from 4 up.
  const bool isFine = science ? place > 0 : IsFine(choice.first.what);
  mBackground->spriteName = isFine ? "战队_战旗极品" : "战队_战旗普通";
  mSelectToggle.SetActive(MayUse(choice.second));
  // The second way may have gone with the new choice; the card then falls back to the first before
  // anything is drawn from it.
  if (mIsSecond && !MayUse(choice.second)) Begin();
  ShowGoods();
}
void GuildScienceDonateItem::ShowGoods() {
  const Donation& goods = Chosen();
  const bool isMoney = goods.type == EDonateTYpe_Currency;
  // For a currency, goods.what is a currency's number and not an item's, so it must not be looked
  // up in the item table.
  const auto item = isMoney ? Row<StdItem_Stuff>() : FindMetaData<StdItem_Stuff>(goods.what);
  const std::string prefix = goods.type == EDonateTYpe_Fleet_Currency ? Localise("ID_PactShadow") : "";
  const std::string name = isMoney ? GameUtil::GetCurrencyText(goods.what)
                           : item  ? prefix + ToText(item->item_name)
                                   : "";
  const std::int64_t held = GetHeldFor(goods);
  mFlagDonateTitle->text = name;
  mCurrencyIcon.SetActive(isMoney);
  mFlagOrdinary.SetActive(!isMoney);
  if (isMoney) mCurrencyIcon->spriteName = GameUtil::GetCurrencyIcon(goods.what);
  if (item) mFlagOrdinary->path = GameUtil::GetItemIcon(item);
  mHaveVelue->text = GameUtil::SpiltMoney(held);
  // Turns red as soon as the player holds less than a single step.
  mHaveVelue->color = held < goods.step ? Colour4{1, 0.39f, 0.32f, 1} : Colour4();
  mGetWayLabel.SetActive(bool(item) && prefix.empty());
  if (item) mGetWayLabel->text = Localise(IsFine(goods.what) ? "ID_Guild_GetWay2" : "ID_Guild_GetWay1");
  // Set on each refresh, because the upper end is what the player holds just now.
  mCount->SetRange({.step = goods.step,
                    .least = goods.step,
                    .most = held,
                    .isWhole = isMoney || !prefix.empty(),
                    .isMoney = isMoney || !prefix.empty()});
  ShowCount();
}
void GuildScienceDonateItem::ShowCount() {   // and what it brings
  const Donation& goods = Chosen();
  // Counts whole steps, but at least one: with a step of 100, a count of 250 gives 2, and a count
  // of 0 still shows what one step would bring.
  const std::int64_t times = std::max<std::int64_t>(mCount->Count() / goods.step, 1);
  mDonateCountLabel->text = GameUtil::SpiltMoney(mCount->Count());
  mExpVelue->text = Format("+{0}", times * goods.exp);
  mGuildCoinVelue->text = "+" + GameUtil::SpiltMoney(times * goods.points);
}
void GuildScienceDonateItem::OnClickSelectToggle() {
  mIsSecond = !mIsSecond;
  // Least and most are the same here to bring the count to one step; ShowGoods then opens the
  // range up to what he holds.
  mCount->SetRange({.step = Chosen().step, .least = Chosen().step, .most = Chosen().step});   // one step of it
  ShowGoods();
}

// Offers the ways listed for these goods; where the table has none, a dialog leads to the military
// supplies instead.
static void ShowWaysTo(int goods) {
  constexpr int kFineGoods = 2007, kWaysToCommon = 12, kWaysToFine = 13;   // the latter: of Stdshopskip
  const auto ways = GetSkipData(goods == kFineGoods ? kWaysToFine : kWaysToCommon, MaterialType::Other);
  if (!ways.empty()) return MemberGetApproachUILogic::ShowSkipShopUI(ways);
  AskInGuild(DialogData(
      Localise("ID_GuildGotoJunXun"), Localise("ID_OK"), [] { QuickUI::ShowQuickUI(QuickUI_MilitarySupplies); },
      Localise("ID_Cancel")));
}
void GuildScienceDonateItem::OnClickDonateButton() {
  // Copied, like count and science: the dialog may call give later, when the card already shows
  // something else, and give must send what was confirmed.
  const Donation goods = Chosen();
  const int count = int(mCount->Count()), science = mScience;
  // Only items for the guild's level lead to the ways to get them; with a science as the target a
  // short supply is not caught here.
  if (science == 0 && goods.type == EDonateTYpe_Item && GetHeldFor(goods) < goods.step) return ShowWaysTo(goods.what);
  const auto give = [=] {
    if (science == 0) return OnSendToServerGuildDonate(goods.what, count);
    OnSendToServerFleetScienceAddExp(std::uint32_t(science), std::uint32_t(goods.what), count,
                                     std::uint32_t(goods.type), std::uint32_t(goods.list));
  };
  constexpr int kDiamonds = 1;
  // Diamonds are sent only after a confirmation. This path returns early, so the count stays as
  // chosen, whereas below it goes back to one step.
  if (goods.type == EDonateTYpe_Currency && goods.what == kDiamonds)
    return AskInGuild(DialogData(Localise("ID_GuildGoldConfirm", count, GameUtil::GetCurrencyText(kDiamonds)),
                                 Localise("ID_OK"), give, Localise("ID_Cancel")));
  give();
  mCount->SetCount(goods.step);   // who touches again gives the same once more, and not something else of his
  ShowGoods();
}
