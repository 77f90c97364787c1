// Colours a price.
#include "ui/cells/prices.h"

#include <limits>

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "core/text/enumeration.h"
#include "data/global/player/money.h"
#include "data/global/shops/quote.h"
#include "data/prices/price_tag.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/skin.h"
#include "tables/StdItem_Stuff.h"

// Writes prices into labels beside their icons, words questions about them, and stops a purchase
// whose price has changed since it was read. The overloads for a Quote go through the one for a
// Cost and a Sprite, which sets icon, text and colour. NameCurrency runs after the text is set,
// because ShownPrice keeps a copy of the figure as it is shown; whoever rewrites that figure has
// to name it again. For labels, a change of price means a change of the text, not of a number.
const ComponentWord kWord{"ShownPrice", AddPlain<ShownPrice>};
void NameCurrency(Label& price, int currency) {
  auto& shown = price.Object().GetOrAdd<ShownPrice>();
  shown.currency = currency;
  shown.figure = price.text;
}

// Bare letters on a golden button are dark, and their red is one that can be read there.
constexpr Colour4 kLackingOnGold = ColourOf(0xa6, 0x0d, 0x05);
// The tag spells out kLackingOnGold, so the two have to be changed together.
std::string MarkedOnGold(bool isEnough, const std::string& price) {
  return isEnough ? price : "[a60d05]" + price + "[-]";
}
static Colour4 ColourOn(const Label& amount, bool isEnough, const Colour4& elsewhere) {
  const Weak<Sprite> ground = amount.Object().GetInParents<Sprite>();
  const Colour4 ink = ground ? CaptionColour(ground->spriteName, Button::State::Normal) : Colour4();
  // The ground is known by its ink, not by its name: any sprite whose caption has the colour of
  // "primary" counts as golden.
  const bool isGold = ink == CaptionColour("primary", Button::State::Normal);
  if (!isGold || amount.effectStyle == Label::Effect::Outline) return elsewhere;
  return isEnough ? ink : kLackingOnGold;
}

void ShowPrice(const Cost& cost, Label& amount, Sprite& icon) {
  const std::string sign = GameUtil::GetCurrencyIcon(cost.currency);   // younger currencies have only the new one
  icon.spriteName = sign.empty() ? GameUtil::GetNewCurrencyIcon(cost.currency) : sign;
  amount.text = cost ? GameUtil::SpiltMoney(std::uint32_t(cost.money)) : Localise("ID_Data_Error");
  NameCurrency(amount, cost.currency);
  amount.color = ColourOn(amount, GameUtil::GetCanAffordPrice(cost.money, cost.currency),
                          GameUtil::GetPriceColorWhiteAndRed(cost.money, cost.currency));
}

void ShowPrice(const Cost& cost, Label& amount, Texture& icon) {
  List<CostItem> bill;
  AddTo(bill, cost);
  // Nothing to pay with leaves label and icon as they were; of a longer bill only the first entry
  // is shown.
  if (bill.empty()) return;
  icon.path = GameUtil::GetItemIcon(bill[0].itemId);
  amount.text = GameUtil::SpiltMoney(std::uint32_t(bill[0].mCount));
  NameCurrency(amount, bill[0].itemId);
  amount.color =
      ColourOn(amount, bill[0].Held() >= bill[0].mCount, GameUtil::GetLabelColorEnough(bill[0].mCount, bill[0].Held()));
}

void TellPriceChanged() { ShowToast(Localise("ID_webShopPriceChanged")); }
bool HasPriceChanged(const std::string& price, const std::function<void()>& show) {
  // A copy, because `price` may be the label's own text, which show() rewrites; through the
  // reference the new text would be compared with itself.
  const std::string read = price;
  show();
  if (price != read) TellPriceChanged();
  return price != read;
}
bool HasPriceChanged(const Label& price, const std::function<void()>& show) {
  return HasPriceChanged(price.text, show);
}

Callback AtPrice(const Label& price, Callback pay) {
  // Only a reference is kept, so the label has to live as long as `pay` is set, which is checked
  // before the text is read again.
  return AtPrice([&price] { return price.text; }, std::move(pay));
}

void ShowPrice(const Quote& quote, std::uint32_t count, Label& amount, Sprite& icon) {
  constexpr std::uint64_t kMost = std::numeric_limits<int>::max();   // nobody can have more
  // Multiplied in 64 bits and capped before it becomes an int: 50,000 times 100,000 is
  // 5,000,000,000 and is shown as 2,147,483,647.
  ShowPrice(Cost(quote.currency, int(std::min(std::uint64_t(quote.price) * count, kMost))), amount, icon);
  // After ShowPrice, which would overwrite the word. It isn't named again, so ShownPrice still
  // holds the figure and not "free".
  if (quote.price == 0) amount.text = Localise("ID_Shop_free");
}
void ShowReducedPrice(const Quote& quote, Label& amount, Sprite& icon) {
  ShowPrice(quote, 1, amount, icon);
  const std::uint32_t before = quote.WithoutVoucher().price;
  // 80 with the voucher and 100 without it give "[s]100[/s] 80"; a free price, or one that is no
  // lower, stays as ShowPrice wrote it.
  if (!quote.price || quote.price >= before) return;
  amount.text = Format("[s]{0}[/s] {1}", GameUtil::SpiltMoney(before), amount.text);
  // The text is no longer the one that ShowPrice named, so the stored figure has to follow it.
  NameCurrency(amount, quote.currency);
}

std::string WithPrice(const std::string& question, const PriceTag& price) {
  List<std::string> parts;
  // Items that the tables lack are left out. If they were all and there is no money to pay either,
  // the question comes back alone.
  for (const PriceTag::Item& part : price.items)
    if (const auto item = GetMetaData<StdItem_Stuff>(part.id))
      parts.push_back(Counted(item->item_name, ToText(part.count)));
  if (price.money > 0)
    parts.push_back(
        Format("{0} {1}", GameUtil::SpiltMoney(std::uint32_t(price.money)), GameUtil::GetCurrencyText(price.currency)));
  return parts.empty() ? question : question + "\n" + Localise("ID_Question_Price", EnumerateAll(parts));
}

std::string PurchaseQuestion(const std::string& price, int currency, const List<CostItem>& goods) {
  List<std::string> names;
  for (const CostItem& one : goods) {
    const std::string name = GameUtil::GetItemName(one.itemId);
    names.push_back(one.mCount > 1 ? Counted(name, ToText(one.mCount)) : name);
  }
  return Localise("ID_Activity_PurchaseTips", price, GameUtil::GetCurrencyText(currency), EnumerateAll(names));
}

// Passes both forms, 8 and 100 - 10 * 8 = 20, so that the text of each language can use the one it
// needs.
std::string DiscountText(const char* key, int tenths) { return Localise(key, tenths, 100 - 10 * tenths); }
