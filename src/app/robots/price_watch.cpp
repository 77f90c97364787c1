// Reads the screen as a player does.
#include "app/robots/price_watch.h"

#include <algorithm>
#include <numeric>

#include "core/doors/waiting.h"
#include "data/global/player/currencies.h"
#include "data/global/records.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/label.h"
#include "handlers/player/lobby_entry.h"

PriceWatch::PriceWatch() : mPurse(Datas<Currencies>().CurrencyDic) {
  OnPurseChange += {this, &PriceWatch::OnChange};
  OnReceiveDepotServerEndNext += {this, &PriceWatch::OnLobbyIsBack};
}
// What he paid as the line broke is told only now, many touches after he read its price.
void PriceWatch::OnLobbyIsBack() {
  // Takes the purse over as it now stands, so the difference isn't booked as a payment, and drops
  // what was still waiting to be explained.
  mPurse = Datas<Currencies>().CurrencyDic;
  mPaid.Clear();
}

static void ReadNumbers(const std::string& text, std::set<std::int64_t>& numbers) {   // "28,0000" is one
  std::string digits;
  // The added space ends a number that stands last in the text.
  for (const char letter : text + " ") {
    if (std::isdigit(static_cast<unsigned char>(letter))) digits += letter;
    // A comma neither adds to a number nor ends it: "28,0000" is 280000, but "5/10" gives 5 and
    // 10. Other letters with no digits before them are skipped, or they would put in a 0.
    if (std::isdigit(static_cast<unsigned char>(letter)) || letter == ',' || digits.empty()) continue;
    numbers.insert(ParseOrZero<std::int64_t>(digits));
    digits.clear();
  }
}
static std::set<std::int64_t> NumbersOnScreen() {
  std::set<std::int64_t> numbers;
  for (const Weak<Label>& label : Scene().Top().GetBelow<Label>())
    if (label->Object().IsActiveInHierarchy()) ReadNumbers(StripMarkup(label->text), numbers);
  return numbers;
}

void PriceWatch::Press(const std::string& button) {
  constexpr std::size_t kRemembered = 4, kWhileHeWaits = 20;   // on a slow line he goes on touching
  // Judges what was paid while the oldest looks are still there; the loop below may drop them.
  Compare();
  const std::size_t most = IsPaying() || HasOpenPayment() ? kWhileHeWaits : kRemembered;
  while (mLooks.size() >= most) mLooks.erase(mLooks.begin());
  mLooks.push_back({button, NumbersOnScreen()});
}

void PriceWatch::OnChange() {
  constexpr int kFuel = 0;        // comes back by itself
  constexpr double kLogin = 30;   // seconds, in which all is told anew
  const auto& purse = Datas<Currencies>().CurrencyDic;
  // Fewer currencies than before mean that the purse is being filled anew, so the old amounts are
  // no measure.
  if (purse.Count() < mPurse.Count()) {
    mPurse.Clear();
    mLogin = gClock.seconds;
  }
  for (const auto& [type, amount] : purse) {
    // For 30 s no amount counts as the one before, so losses are taken over in silence.
    const std::int64_t* before = gClock.seconds > mLogin + kLogin ? mPurse.TryGet(type) : nullptr;
    if (type != kFuel && before && amount < *before) {
      Payment& payment = mPaid[type];
      // Parts stay apart, since Stood tries them singly as well as summed. The button is the one
      // touched last before the first part.
      payment.parts.push_back(*before - amount);
      if (payment.button.empty() && !mLooks.empty()) payment.button = mLooks.back().button;
    }
    mPurse[type] = amount;
  }
}

bool PriceWatch::Stood(const List<std::int64_t>& parts) const {
  const auto stood = [&](std::int64_t amount) {
    return AnyOf(mLooks, [=](const Look& look) { return look.numbers.contains(amount); });
  };
  // Parts of 300 and 200 are explained if 500 stood on a remembered screen, or if both 300 and 200
  // did.
  if (stood(std::accumulate(parts.begin(), parts.end(), std::int64_t(0))) || std::ranges::all_of(parts, stood))
    return true;
  // For an amount taken repeatedly: three parts of 90 also pass if 270, 360 or another multiple up
  // to 900 stood there.
  for (std::int64_t n = std::int64_t(parts.size()); n <= 10 && std::ranges::count(parts, parts[0]) > 1; ++n)
    if (stood(n * parts[0])) return true;   // luck spared some of ten attempts
  return false;
}

void PriceWatch::Compare() {
  constexpr int kPatience = 3;   // touches
  if (!NewData::IsComplete()) return;
  for (auto& [type, payment] : mPaid) {
    if (payment.parts.empty()) continue;
    const bool isExplained = Stood(payment.parts);
    // An unexplained payment waits through two touches, while more parts may join it, and is
    // reported at the third.
    if (!isExplained && ++payment.touches < kPatience) continue;
    if (!isExplained)
      LogError(App, "took {0} of currency {1}, which stood nowhere: {2}",
               std::accumulate(payment.parts.begin(), payment.parts.end(), std::int64_t(0)), type, payment.button);
    // Emptied, not erased, because the loop is still walking through mPaid. This also sets the
    // touches and the button back for the next payment.
    payment = {};
  }
}
