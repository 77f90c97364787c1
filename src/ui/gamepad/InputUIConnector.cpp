// The screen on top has the gamepad.
#include "ui/gamepad/InputUIConnector.h"

#include <algorithm>

#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
#include "ui/framework/lookup.h"
#include "ui/framework/screen.h"
#include "ui/framework/singletons.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/free_focus.h"
#include "ui/gamepad/menu_keys.h"

InputUIConnector& InputUIConnector::Instance() { return TSingleton<InputUIConnector>::GetInstance(); }

static std::string CurrentScreen() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  return top ? top->GetUIID() : "";
}
static bool IsLobby() { return CurrentScreen() == "DepotMainUILogic"; }
static bool IsUI() { return !IsAtTheHelm() || gHasPage; }

void InputUIConnector::RegisterItem(const std::string& sign, Node node, int defauleIndex) {
  if (!mUIs.Contains(sign)) mUIs[sign].index = defauleIndex;
  mUIs[sign].nodes.push_back(std::move(node));
}

InputUIConnector::Focus* InputUIConnector::CurrentFocus() { return mUIs.TryGet(CurrentScreen()); }

static std::string PageInHand() { return IsUI() ? CurrentScreen() : ""; }
bool InputUIConnector::IsMeantForIt(E_InputHandle handle) {   // a button may go down at the helm, or on another page
  if (handle >= C_Button_X && handle <= C_Button_Y) mPressedOn[handle - C_Button_X] = PageInHand();
  return handle < Up_Button_X || handle > Up_Button_Y || mPressedOn[handle - Up_Button_X] == PageInHand();
}

void InputUIConnector::OnEventHandle(E_InputHandle handle) {
  if (!std::exchange(mIsInHand, true)) mHastyAt = gClock.seconds;   // first he sees what A would press
  mBackTo.reset();
  if (!IsMeantForIt(handle)) return void(mHastyAt = gClock.seconds);
  if (IsUI() && InputField::Selected()) SelectObject(nullptr);   // he goes on
  switch (handle) {
    case C_DPAD_Left: return MoveFocus(-1);
    case C_DPAD_Right: return MoveFocus(1);
    case C_DPAD_Up: return MoveFreely({0, 1});
    case C_DPAD_Down: return MoveFreely({0, -1});
    case Up_Button_A: return Press();
    case Up_Button_Y: return Confirm();
    case Up_Button_B: return GoBack();
    case Up_Button_X:
      if (IsLobby()) OpenByName("SettingLogic");
      return;
    default: return;
  }
}

static void Highlight(const InputUIConnector::Node& node, bool isOn) {
  if (node.obj && node.SetHighlight) node.SetHighlight(*node.obj, isOn);
}

// Whoever holds it sees what A would do before he presses it.
void InputUIConnector::OnEventHandleAxis(E_InputHandle, float x, float y) {
  constexpr double kGap = 0.2;   // seconds
  if (std::ranges::any_of(FingersDown(), [](const TouchPoint& touch) { return touch.id >= 0; })) mIsInHand = false;
  if (const std::string screen = IsUI() ? CurrentScreen() : ""; screen != mScreen) Enter(screen);
  if ((x || y) && IsUI() && !IsLessonInView()) Scroll(std::abs(x) > std::abs(y) ? -x : y);
  if (gClock.seconds < mNextOffer && gClock.seconds > mNextOffer - kGap) return;
  mNextOffer = gClock.seconds + kGap;
  const bool isFree = mIsInHand && IsUI() && !CurrentFocus();
  if (isFree && IsBack()) return;
  const bool looksOn = IsLessonInView() || IsBattleInView();   // what he sees isn't a page of buttons
  OfferButton(!isFree ? Offer::Nothing : looksOn ? Offer::Golden : Offer::Any);
}

void InputUIConnector::Scroll(float push) const {
  constexpr float kPace = 20;   // steps a second
  ScrollList(push * kPace * gClock.unscaledDelta);
}

void InputUIConnector::Enter(const std::string& screen) {
  mScreen = screen;
  mOnTopSince = gClock.seconds;
  const glm::vec2* pressed = mPressed.TryGet(screen);
  mBackTo = pressed ? std::optional(*pressed) : std::nullopt;
  if (mIsInHand) ForgetLitButton();   // what comes up may leave it in view
}
// Out of a window, he is where he was.
bool InputUIConnector::IsBack() {
  if (!IsTooSoon()) mBackTo.reset();   // what slides in later doesn't draw him away
  if (!mBackTo || !LightButtonAt(*mBackTo)) return false;
  mBackTo.reset();
  return true;
}

void InputUIConnector::MoveFreely(glm::vec2 direction) {
  if (IsUI() && !IsLessonInView() && !CurrentFocus()) MoveToNextButton(direction);
}

void InputUIConnector::MoveFocus(int by) {
  Focus* focus = IsUI() ? CurrentFocus() : nullptr;
  if (!focus) return MoveFreely({by, 0});
  if (focus->index + by < 0 || focus->index + by >= int(focus->nodes.size())) return;
  Highlight(focus->nodes[focus->index], false);
  focus->index += by;
  const Node node = focus->nodes[focus->index];   // its function may register anew
  Highlight(node, true);
  node.func();
  if (by < 0 && focus->index == 0) node.ScrollToStart();
}

// He meant what lay there until now.
bool InputUIConnector::IsTooSoon() const {
  const bool isDrawnAway = gDrawnAwayAt <= gClock.seconds && gClock.seconds - gDrawnAwayAt < kGlance;
  return isDrawnAway || gClock.seconds - mOnTopSince < kGlance;
}
void InputUIConnector::Press() {
  if (!IsUI() || CurrentFocus()) return;
  if (IsTooSoon() || gClock.seconds - mHastyAt < kGlance) return void(mHastyAt = gClock.seconds);
  if (const auto place = PlaceOfLitButton()) {
    mPressed[mScreen] = *place;
    NotePress(*gKeyFocus, IsChosenByKeys());
  }
  if (!PressLitButton() && !IsLitByKeys() && !GoldenButton()) PressGround();
  if (InputField::Selected()) ForceToast({.mDesc = Localise("ID_Pad_NoLetters")});
}

static bool CanStartBattle() {   // no lesson, list or question lies over the button
  const Weak<SceneObject> lobby = GameManager::UIManager().GetTopUI()->GetGameObject();
  const Weak<SceneObject> button = lobby ? GetUIGameObject(*lobby, "PlayButton") : nullptr;
  return button && ClickPoint(*button);
}
void InputUIConnector::Confirm() {
  if (IsLobby()) return CanStartBattle() && !IsTooSoon() ? StartToMatchGame(1) : void();
  const Focus* focus = CurrentFocus();
  if (!focus || focus->index < 0 || focus->index >= int(focus->nodes.size())) return;
  const Node node = focus->nodes[focus->index];
  if (node.obj && node.obj->IsActiveInHierarchy()) node.func();
}

void InputUIConnector::GoBack() {
  if (!IsUI() || IsTooSoon()) return;
  if (CurrentScreen() == "GameMatchUILogic")
    Send(PROTO_MATCH::CM_ROOM_MATCH_CANCEL);
  else if (!PressWayOut())
    GameManager::OnBackKey();   // the lobby asks whether to leave the game
}
