// Fields that take typed text.
#include <SDL_clipboard.h>
#include <SDL_keyboard.h>

#include "engine/device/keyboard.h"
#include "engine/lang/letters.h"
#include "engine/lang/written.h"
#include "engine/view/theme.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/enter_button.h"
#include "engine/widgets/interface.h"

namespace {

// Turns keys, typed text and the pointer into a value, a caret and a selection, and has a Label
// draw them. mValue is kept in bytes, but mCaret and mAnchor count letters, so an edit converts to
// letters and back. Typing, pasting and erasing end in Replace, which asks Accepts about each new
// letter, calls Show and then tells onChange; Set does the same for a whole value. Show does
// nothing until Awake has found a label.
bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }
bool IsLatin(char32_t c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
constexpr char32_t kDamaged = 0xfffd;

}

Weak<InputField> InputField::Selected() {
  const Weak<SceneObject> selected = SelectedObject();
  const Weak<InputField> field = selected ? selected->Get<InputField>() : nullptr;
  return field && field->IsRunning() ? field : nullptr;
}
bool InputField::IsSelected() const { return SelectedObject().Get() == &Object(); }
void InputField::SetSelected(bool selected) {
  if (selected)
    SelectObject(&Object());
  else if (IsSelected())
    SelectObject(nullptr);
}

void InputField::Awake() {
  if (!label) {
    const List<Weak<Label>> below = Object().GetBelow<Label>(true);
    if (!below.empty()) label = below[0];
  }
  if (!label) return;
  // Kept before Show changes the label's colour, since hint and text are both tinted from it.
  mInk = label->color;
  label->supportEncoding = false;   // typed marks stay as they are
  label->maxLineCount = isMultiline ? 0 : 1;
  // Shrinking would draw letters smaller than fontSize, at which ShowPart measures them.
  if (label->overflow == Label::Overflow::Shrink) label->overflow = Label::Overflow::Clamp;
  if (mValue.empty() && defaultText.empty()) defaultText = label->text;
  mHasAwoken = true;
}

void InputField::Update() {   // the hint may have changed
  if (label && mValue.empty() && !IsSelected()) label->text = defaultText;
}

// `before` is what stands left of the letter, so the answer depends on the place: Set turns
// "1.5.2" into "1.52" for Float, and a '-' passes only at the front.
bool InputField::Accepts(char32_t letter, const std::u32string& before) const {
  if (letter == kDamaged || letter == 0x7f || (letter < ' ' && !(letter == '\n' && isMultiline))) return false;
  switch (validation) {
    case Accept::Everything: return true;
    case Accept::Integer: return IsDigit(letter) || (letter == '-' && before.empty());
    case Accept::Float:
      return IsDigit(letter) || (letter == '-' && before.empty()) || (letter == '.' && before.find('.') == before.npos);
    case Accept::Alphanumeric: return IsDigit(letter) || IsLatin(letter);
    case Accept::Username: return IsDigit(letter) || (letter >= 'a' && letter <= 'z');
    case Accept::Name:
      return letter >= 0x80 || IsLatin(letter) || (letter == ' ' && !before.empty() && before.back() != ' ');
  }
  return true;
}

// Each letter is checked against what was kept so far, not against `value`. mValue is set before
// onChange, so a listener reads the new one.
void InputField::Set(const std::string& value, bool notify) {
  std::u32string kept;
  for (const char32_t letter : ToLetters(WithoutNoMarks(value)))
    if (Accepts(letter, kept) && (characterLimit <= 0 || int(kept.size()) < characterLimit)) kept += letter;
  const std::string bytes = ToBytes(kept);
  const bool changes = bytes != mValue;
  mValue = bytes;
  mCaret = mAnchor = int(kept.size());
  Show();
  if (changes && notify && IsRunning()) onChange();
}

// Puts text in place of the selection, or at the caret if there is none; an empty text erases. The
// limit counts both sides and drops new letters, not old ones: with a limit of 5, "xyz" put into
// the middle of "abcd" gives "abxcd", with the caret at 3.
void InputField::Replace(const std::u32string& inserted) {
  std::u32string letters = ToLetters(mValue);
  // Both names refer to mCaret and mAnchor themselves, so they must be read before those are set
  // below.
  const auto [from, to] = std::minmax(mCaret, mAnchor);
  const std::u32string rest = letters.substr(std::min<std::size_t>(to, letters.size()));
  letters.resize(std::min<std::size_t>(from, letters.size()));
  for (const char32_t letter : inserted)
    if (Accepts(letter, letters) && (characterLimit <= 0 || int(letters.size() + rest.size()) < characterLimit))
      letters += letter;
  mCaret = mAnchor = int(letters.size());
  const std::string changed = ToBytes(letters + rest);
  const bool changes = changed != mValue;
  mValue = changed;
  Show();
  if (changes) onChange();
}

// Clamps both ends, so callers may pass INT_MAX for the end of the text.
void InputField::Select(int from, int to) {
  const int count = int(ToLetters(mValue).size());
  mAnchor = std::clamp(from, 0, count);
  mCaret = std::clamp(to, 0, count);
  Show();
}

std::string InputField::SelectedText() const {
  const auto [from, to] = std::minmax(mCaret, mAnchor);
  return ToBytes(std::u32string_view(ToLetters(mValue)).substr(from, to - from));
}

void InputField::HearText(std::string_view text) {
  std::u32string letters = ToLetters(text);
  // Accepts drops capitals here, so they become small first: "Bob" gives "bob", not "ob".
  if (validation == Accept::Username)
    for (char32_t& letter : letters)
      if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  Replace(letters);
}

void InputField::HearPress(bool pressed) {
  if (!pressed || !label) return;
  // LetterAt counts from the first letter shown, hence mFirst. An empty field may show the hint,
  // whose letters are no places in the value.
  const int letter = mValue.empty() ? 0 : mFirst + label->LetterAt(LastHitPoint());
  Select(letter, letter);
}
void InputField::HearDrag(glm::vec2) {
  if (label && !mValue.empty()) Select(mAnchor, mFirst + label->LetterAt(LastHitPoint()));
}
void InputField::HearSelect(bool selected) {
  Show();
  if (!selected && IsRunning()) onLeave();
}

// Searches below the parent first, then below each object further up, so the closest one wins
// where several share the name.
static Weak<SceneObject> NearestButton(const SceneObject& field, const std::string& name) {
  for (Weak<SceneObject> above = field.Parent(); above; above = above->Parent())
    for (const Weak<BoxCollider>& button : above->GetBelow<BoxCollider>())
      if (button->Object().name == name) return &button->Object();
  return nullptr;
}
static void PressBeside(SceneObject& field, const std::string& name) {
  constexpr int kEnterFinger = -6;   // the others stand in ui/gamepad
  const Weak<SceneObject> writing = &field, button = NearestButton(field, name);
  const auto place = button ? ClickPoint(*button) : std::nullopt;
  if (!place) return;
  PointerDown(kEnterFinger, *place);
  PointerUp(kEnterFinger, *place);
  // The press may have taken the selection away. The field gets it back unless another field has
  // it, or this one is gone or out of reach.
  if (!InputField::Selected() && writing && ReachPoint(*writing)) SelectObject(writing);
}

static void Enter(InputField& field) {
  const Weak<EnterButton> button = field.Object().Get<EnterButton>();
  if (button) return PressBeside(field.Object(), button->name);
  field.SetSelected(false);   // the next Enter goes on in the page
  field.onSubmit();
}

void InputField::HearKey(int key) {
  const bool selects = gHeldModifiers & KMOD_SHIFT;
  const auto moveTo = [&](int place) { Select(selects ? mAnchor : place, place); };
  if (gHeldModifiers & (KMOD_CTRL | KMOD_GUI)) return UseClipboard(key);
  switch (key) {
    case SDLK_BACKSPACE: return EraseBeside(-1);
    case SDLK_DELETE: return EraseBeside(1);
    case SDLK_LEFT: return moveTo(std::max(mCaret - 1, 0));
    case SDLK_RIGHT: return moveTo(mCaret + 1);
    case SDLK_HOME: return moveTo(0);
    case SDLK_END: return moveTo(INT_MAX);
    case SDLK_ESCAPE: return SetSelected(false);
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return isMultiline ? Replace(U"\n") : Enter(*this);
  }
}

// Without a selection it first selects the letter beside the caret: in "abc" with the caret at 2,
// Backspace moves the anchor to 1 and erases "b". With no letter on that side, nothing changes.
void InputField::EraseBeside(int step) {
  if (mCaret == mAnchor) mAnchor = std::clamp(mCaret + step, 0, int(ToLetters(mValue).size()));
  Replace(U"");
}

void InputField::UseClipboard(int key) {
  if (key == SDLK_a) return Select(0, INT_MAX);
  // A password can be pasted, but neither copied nor cut.
  if ((key == SDLK_c || key == SDLK_x) && !isPassword && mCaret != mAnchor)
    SDL_SetClipboardText(SelectedText().c_str());
  if (key == SDLK_x && !isPassword) Replace(U"");
  if (key != SDLK_v) return;
  char* text = SDL_GetClipboardText();
  if (text) HearText(text);
  SDL_free(text);
}

void InputField::Show() {
  if (!label || !mHasAwoken) return;
  std::u32string letters = ToLetters(mValue);
  if (limitLabel) limitLabel->text = IsSelected() ? Format("{0}/{1}", int(letters.size()), characterLimit) : "";
  // One mark for each letter, so that caret and anchor still fit.
  if (isPassword) letters.assign(letters.size(), U'•');
  const bool isHint = letters.empty() && !IsSelected();
  label->color = isHint ? mInk * Colour4{1, 1, 1, 0.55f} : mInk;
  label->caret = label->selected = -1;
  if (isHint) {
    mFirst = 0;
    label->text = defaultText;
    return;
  }
  ShowPart(letters);
  if (IsSelected()) {
    label->caret = mCaret - mFirst;
    // The anchor may lie left of the part shown. It then counts as its edge, since a negative
    // number means no selection.
    label->selected = std::max(mAnchor - mFirst, 0);
  }
}

// One line that is too long moves along with the caret.
void InputField::ShowPart(const std::u32string& letters) {
  const view::TextStyle style{.size = float(label->fontSize), .bold = label->bold};
  const auto fits = [&](int from, int to) {
    return isMultiline ||
           view::TextWidth(ToBytes(std::u32string_view(letters).substr(from, to - from)), style) <= label->width;
  };
  int end = int(letters.size());
  // The start moves right until the caret fits, then left while there is room, as after erasing;
  // last, the end is cut, but not before the caret. With 10 equally wide letters, room for 6 and
  // the caret at 8, mFirst goes from 0 to 2 and `end` from 10 to 8.
  mFirst = isMultiline || !IsSelected() ? 0 : std::clamp(mFirst, 0, mCaret);
  while (mFirst < mCaret && !fits(mFirst, mCaret)) ++mFirst;
  while (mFirst > 0 && fits(mFirst - 1, end)) --mFirst;
  while (end > mFirst + 1 && end > mCaret && !fits(mFirst, end)) --end;
  label->text = ToBytes(std::u32string_view(letters).substr(mFirst, end - mFirst));
}
