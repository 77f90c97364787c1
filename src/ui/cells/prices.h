// A price beside a button: its currency's icon, and the amount, red when the player has less.
#pragma once
#include "core/callback.h"
#include "data/global/items/cost.h"
#include "engine/scene/component.h"
#include "engine/widgets/touch_count.h"
#include "ui/framework/touch.h"

class Label;
class Sprite;
class Texture;
struct PriceTag;
struct Quote;

struct ShownPrice : Component {   // marks its label
  int currency = 0;               // or an item's id, where only an icon tells what he pays with
  std::string figure;             // that is paid so; other words have no currency
};
void NameCurrency(Label& price, int currency);   // of the figure that it shows now, so that a question can say it

void ShowPrice(const Cost& cost, Label& amount, Sprite& icon);    // a step that the rules don't know says so
void ShowPrice(const Cost& cost, Label& amount, Texture& icon);   // may be an item, of which it takes some
void ShowPrice(const Quote& quote, std::uint32_t count, Label& amount, Sprite& icon);   // "Free" when it is
void ShowReducedPrice(const Quote& quote, Label& amount, Sprite& icon);   // behind what it is without his voucher

std::string MarkedOnGold(bool isEnough, const std::string& price);   // within the words of a golden button

// Before he pays: shows the price as it is now. True: it isn't the one that he has read, and he is told so.
bool HasPriceChanged(const std::string& price, const std::function<void()>& show);
bool HasPriceChanged(const Label& price, const std::function<void()>& show);
void TellPriceChanged();

// The OK of a question about a price: whoever has read another one than `priceNow` gives by then is told so instead.
//   Ask(text, AtPrice([this] { return mBought; }, {this, &Attempts::Buy}));
template <std::invocable Price>
Callback AtPrice(Price priceNow, Callback pay) {
  return [priceNow, agreed = priceNow(), pay, button = gClicked] {
    if (!pay) return;   // its page has gone, and what `priceNow` asks there
    if (priceNow() != agreed) return TellPriceChanged();
    NoteAgreed(button);
    pay();
  };
}

// The same where the price stands on the page behind the question.
Callback AtPrice(const Label& price, Callback pay);

// A question, and below it what a yes costs; free: only the question.
std::string WithPrice(const std::string& question, const PriceTag& price);

// "Buy Supply Crate x5 for 60 Diamonds?"; `price` brings its blanks and its colour
std::string PurchaseQuestion(const std::string& price, int currency, const List<CostItem>& goods);

// "8折", "20% off": a price that is so many tenths of the usual one
std::string DiscountText(const char* key, int tenths);
