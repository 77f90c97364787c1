/*
 * Judges from the pictures and texts around a button whether it bears a price. HasPrice first
 * gathers the signs of money below the button's parent and looks for one that stands on the button
 * or just above it. Failing that, a button with a "primary" face passes if it lies in a popup or
 * sheet with another enabled button, and that window shows a sign of money anywhere or is a
 * question with a number in it.
 */
#include "ui/gamepad/paying.h"

#include <algorithm>
#include <set>

#include "data/global/player/money.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/gamepad/question.h"

static bool IsCurrency(const std::string& sprite) {
  // Gathered once, at the first call, and kept for all later ones.
  static const auto signs = [] {
    constexpr int kTypes = 30;   // more than there are
    std::set<std::string> all{"gem", "supergem", "gold", "oil"};
    for (int type = 0; type < kTypes; ++type)
      all.insert({GameUtil::GetCurrencyIcon(type), GameUtil::GetNewCurrencyIcon(type)});
    // Should a type have no icon, its empty name would make every sprite without a name count as a
    // currency.
    all.erase("");
    return all;
  }();
  return signs.contains(sprite);
}
static bool NamesMoney(const std::string& text) {   // the marks stand for the currencies' signs
  return std::ranges::any_of(std::initializer_list<const char*>{"¥", "USD", "[goldicon]", "[selvericon]", "[diamond]"},
                             [&](const char* mark) { return text.find(mark) != text.npos; });
}

static bool NamesNumber(const std::string& text) { return text.find_first_of("0123456789") != text.npos; }
static bool IsAmount(const Texture& item) {   // a small picture beside a number
  constexpr float kInText = 32;
  if (item.path.empty() || item.width > kInText) return false;
  for (const auto& beside : item.Object().Parent()->Children())
    if (const Weak<Label> label = beside->Get<Label>(); label && NamesNumber(label->text)) return true;
  return false;
}

static List<const SceneObject*> SignsBelow(const SceneObject& root) {
  List<const SceneObject*> signs;
  for (const Weak<Texture>& item : root.GetBelow<Texture>())
    if (IsAmount(*item)) signs.push_back(&item->Object());
  for (const Weak<Sprite>& sprite : root.GetBelow<Sprite>())
    if (IsCurrency(sprite->spriteName)) signs.push_back(&sprite->Object());
  for (const Weak<Label>& label : root.GetBelow<Label>())
    if (NamesMoney(label->text)) signs.push_back(&label->Object());
  return signs;
}

static bool StandsOn(const SceneObject& sign, const Bounds& button) {   // or just above it
  constexpr float kAbove = 24;
  // Only the sign's own place counts, not its extent. With the button's top at 50, a sign at 74
  // still belongs to it, one at 75 does not.
  const glm::vec2 place = PlaceOnScreen(sign);
  return place.x >= button.left && place.x <= button.right && place.y >= button.bottom &&
         place.y <= button.top + kAbove;
}

// What lies over a page; pages themselves show what he has and what all kinds of things cost.
static Weak<SceneObject> WindowOf(const SceneObject& button) {
  // The climb begins at the parent, so the button's own face is not taken for a window, and the
  // nearest window wins.
  for (Weak<SceneObject> above = button.Parent(); above; above = above->Parent()) {
    const Weak<Sprite> face = above->Get<Sprite>();
    if (face && (face->spriteName.starts_with("popup") || face->spriteName.starts_with("sheet"))) return above;
  }
  return nullptr;
}
// "Buy 3 for 300 gold?" Whatever a question counts may be its price.
static bool Counts(const SceneObject& question) {
  return std::ranges::any_of(question.GetBelow<Label>(), [](const Weak<Label>& label) {
    // Numbers on buttons are left out: a "10" on an answer is no price, one in the question's text
    // may be.
    return !label->Object().GetInParents<Button>() && NamesNumber(label->text);
  });
}
static bool HasOtherButton(const SceneObject& window, const SceneObject& button) {   // else it is the way out
  return std::ranges::any_of(window.GetBelow<Button>(), [&](const Weak<Button>& other) {
    return &other->Object() != &button && other->isEnabled;
  });
}

bool HasPrice(const SceneObject& button) {
  constexpr float kCard = 120;   // so high, it leads to what it shows
  const Bounds bounds = BoundsOnScreen(button);
  const Weak<Button> face = button.Get<Button>();
  if (!face || bounds.Size().y >= kCard) return false;
  const Weak<SceneObject> around = button.Parent();
  const auto isOnIt = [&](const SceneObject* sign) { return StandsOn(*sign, bounds); };
  // The parent is searched because a price is often a sibling of its button. Where several buttons
  // share that parent, the place on the screen decides whose sign it is.
  if (std::ranges::any_of(SignsBelow(around ? *around : button), isOnIt)) return true;
  const Weak<SceneObject> window = face->normalSprite.starts_with("primary") ? WindowOf(button) : nullptr;
  const bool isQuestion = bool(button.GetInParents<Question>());
  return window && HasOtherButton(*window, button) && (!SignsBelow(*window).empty() || (isQuestion && Counts(*window)));
}
