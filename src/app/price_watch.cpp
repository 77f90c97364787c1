// Reads prices as a player does: the sign of a currency, and a number beside it.
#include "app/price_watch.h"

#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"

// Starts from the purse as it stands, so only what changes from here on is measured.
PriceWatch::PriceWatch() : mPurse(Datas<Currencies>().CurrencyDic) { OnPurseChange += {this, &PriceWatch::OnChange}; }

static int CurrencyOf(const std::string& sign) {   // 0: none, or fuel, which comes back by itself
  constexpr int kLast = 33;                        // of ECurrencyType
  // The first type whose old or new icon has this name wins. An empty name is kept out, as it
  // tells nothing about a currency.
  for (int type = 1; type <= kLast && !sign.empty(); ++type)
    if (sign == GameUtil::GetCurrencyIcon(type) || sign == GameUtil::GetNewCurrencyIcon(type)) return type;
  return 0;
}

static std::optional<std::int64_t> NumberIn(const std::string& text) {   // "28,0000"
  const std::string digits = Replace(StripMarkup(text), ",", "");
  // After the commas are gone only digits may be left: "28,0000" is 280000, while "x3" and "5/10"
  // are no number.
  const bool isNumber = !digits.empty() && digits.find_first_not_of("0123456789") == digits.npos;
  return isNumber ? std::optional(ParseOrZero<std::int64_t>(digits)) : std::nullopt;
}
static std::optional<std::int64_t> NumberBeside(const SceneObject& sign) {
  constexpr float kAcross = 110, kUp = 12;   // units of the screen
  std::optional<std::int64_t> found;
  float nearest = kAcross;
  for (const Weak<Label>& label : Scene().Top().GetBelow<Label>()) {
    const glm::vec2 by = PlaceOnScreen(label->Object()) - PlaceOnScreen(sign);
    // Nearest is measured across only, and starts at the limit: of two numbers 70 and 40 away, the
    // one at 40 wins, whichever comes first. A label without a number leaves the limit as it was.
    if (!label->Object().IsActiveInHierarchy() || std::abs(by.y) > kUp || std::abs(by.x) >= nearest) continue;
    if (const auto number = NumberIn(label->text)) found = number, nearest = std::abs(by.x);
  }
  return found;
}

// A price within something else that can be touched belongs to that.
static bool MayBelongTo(const SceneObject& sign, const SceneObject& button) {
  // Climbs from the sign itself to the first object that can be touched. A sign with none above it
  // may belong to whatever button was pressed.
  const SceneObject* owner = &sign;
  while (owner && !owner->Get<Touchable>()) owner = owner->Parent().Get();
  return !owner || button.IsBelow(*owner);
}

std::optional<PriceWatch::Price> PriceWatch::PriceBeside(const SceneObject& button, glm::vec2 point) {
  constexpr float kNear = 170;
  std::optional<Price> found;
  float nearest = kNear;
  for (const Weak<Sprite>& sign : Scene().Top().GetBelow<Sprite>()) {
    const float distance = glm::distance(PlaceOnScreen(sign->Object()), point);
    // The icon is looked up only for a visible sign that is nearer than the best so far; 0 spares
    // the search for a number.
    const int currency = distance < nearest && sign->Object().IsActiveInHierarchy() ? CurrencyOf(sign->spriteName) : 0;
    const auto amount = currency && MayBelongTo(sign->Object(), button) ? NumberBeside(sign->Object()) : std::nullopt;
    if (!amount || *amount == GameUtil::GetCurrencyNum(currency)) continue;   // what he has isn't a price
    // The distance shrinks only here, so a nearer sign without a price doesn't hide one further
    // off.
    found = Price{currency, *amount, button.name}, nearest = distance;
  }
  return found;
}

void PriceWatch::Press(glm::vec2 point) {
  // Comes before the new price is stored: what was paid since the last press belongs to the old
  // one.
  Compare();
  const auto button = ObjectAt(point);
  const auto price = button ? PriceBeside(*button, point) : std::nullopt;
  if (price) mPrice = price;   // else it may be the answer to a question about the one before
  mPressed = gClock.seconds;
}
bool PriceWatch::IsOpen() const {
  constexpr double kAnswer = 0.25;   // seconds
  // After a press at 10 s this holds until 10.25 s, and not at all while no price is known.
  return mPrice && gClock.seconds < mPressed + kAnswer;
}

void PriceWatch::OnChange() {
  for (const auto& [type, amount] : Datas<Currencies>().CurrencyDic) {
    const std::int64_t* before = mPurse.TryGet(type);
    // Only losses count, and they add up: 500, then 300, then 250 makes 250 paid. A currency seen
    // for the first time has nothing to compare with.
    if (type != 0 && before && amount < *before) mPaid[type] += *before - amount;
    mPurse[type] = amount;
  }
}

void PriceWatch::Compare() {
  // Takes the payments out, so each is judged once.
  const auto all = std::exchange(mPaid, {});
  for (const auto& [type, paid] : all) {
    if (!mPrice)
      LogInfo(App, "pays {0} of currency {1}, of which no price told", paid, type);
    else if (type != mPrice->currency || paid != mPrice->amount)
      LogError(App, "{0} costs {1} of currency {2}, but {3} of {4} were taken", mPrice->button, mPrice->amount,
               mPrice->currency, paid, type);
  }
  // A price is used up by a payment. If nothing was paid it stays, for the touch that answers a
  // question.
  if (all.Count()) mPrice.reset();
}
