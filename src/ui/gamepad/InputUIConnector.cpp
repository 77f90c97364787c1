// The screen on top has the gamepad.
#include "ui/gamepad/InputUIConnector.h"

#include <cmath>

#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "ui/framework/lookup.h"
#include "ui/framework/screen.h"
#include "ui/framework/singletons.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"

// Turns the gamepad's events into moves and presses on the screen on top. If that screen has
// registered nodes under its name, left and right walk along them and Y sets off the current one;
// otherwise the directions and A go to gLight. The name is asked for anew at each event, so
// control passes to another screen as soon as that is on top, and each keeps its own index in
// mUIs.
InputUIConnector& InputUIConnector::Instance() { return TSingleton<InputUIConnector>::GetInstance(); }

static std::string CurrentScreen() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  return top ? top->GetUIID() : "";
}
static bool IsLobby() { return CurrentScreen() == "DepotMainUILogic"; }
// True away from the helm, and at the helm while a page is open.
static bool IsUI() { return !IsAtTheHelm() || gHasPage; }

void InputUIConnector::RegisterItem(const std::string& sign, Node node, int defauleIndex) {
  // Asked before the node is added, since mUIs[sign] creates the entry: afterwards the sign would
  // be known in any case and defauleIndex would never be used.
  if (!mUIs.Contains(sign)) mUIs[sign].index = defauleIndex;
  mUIs[sign].nodes.push_back(std::move(node));
}

// Null if the screen on top has registered nothing, by which the callers choose between its nodes
// and the light. The pointer leads into mUIs, so don't rely on it after calling a node's function,
// which may register or clear.
InputUIConnector::Focus* InputUIConnector::CurrentFocus() { return mUIs.TryGet(CurrentScreen()); }

static std::string PageInHand() { return IsUI() ? CurrentScreen() : ""; }
bool InputUIConnector::IsMeantForIt(E_InputHandle handle) {   // a button may go down at the helm, or on another page
  // The four presses and the four releases must be numbered in the same order: C_Button_X + 2
  // writes place 2, and Up_Button_X + 2 reads it. A button pressed at the helm notes "", so its
  // release on a page that has opened since is ignored.
  if (handle >= C_Button_X && handle <= C_Button_Y) mPressedOn[handle - C_Button_X] = PageInHand();
  return handle < Up_Button_X || handle > Up_Button_Y || mPressedOn[handle - Up_Button_X] == PageInHand();
}

void InputUIConnector::OnEventHandle(E_InputHandle handle) {
  // Comes before the check of pages, so that the light is let go even if the press has opened
  // another page.
  if (handle == Up_Button_A) return gLight.Release();
  if (!IsMeantForIt(handle)) return;
  // Has to come before the switch: a field that Press selects below must stay selected.
  if (IsUI() && InputField::Selected()) SelectObject(nullptr);   // he goes on
  switch (handle) {
    case C_DPAD_Left: return Push({-1, 0});
    case C_DPAD_Right: return Push({1, 0});
    case C_DPAD_Up: return Push({0, 1});
    case C_DPAD_Down: return Push({0, -1});
    case P_AXIS_Left:
    case P_AXIS_Right:
    case P_AXIS_Up:
    case P_AXIS_Down: return void(LooksAbout());   // still
    case C_Button_A: return Press();
    case Up_Button_Y: return Confirm();
    case Up_Button_B: return GoBack();
    case Up_Button_X:
      if (IsLobby()) OpenByName("SettingLogic");
      return;
    default: return;
  }
}

// As a mouse wheel does: the list that he is in, or that there is.
void InputUIConnector::OnEventHandleAxis(E_InputHandle, float x, float y) {
  constexpr float kPace = 20, kBeside = 320;   // steps a second; units
  if ((!x && !y) || !IsUI() || IsLessonInView()) return;
  // The stronger axis counts, sideways with its sign turned. With y at 1 and x at 0.5, a frame of
  // 0.05 seconds gives 1 * 20 * 0.05 = 1 step.
  const float steps = (std::abs(x) > std::abs(y) ? -x : y) * kPace * gClock.unscaledDelta;
  const glm::vec2 lit = gKeyFocus ? PlaceOnScreen(*gKeyFocus) : glm::vec2(0);
  // Tries the lit button, the middle, then 320 units to the right and to the left. The first point
  // with something to scroll under it gets all the steps.
  for (const glm::vec2 point : {lit, {0, 0}, {kBeside, 0}, {-kBeside, 0}})
    if (!HitAt(point).scrolls.empty()) return PointerScrolled(point, steps);
}

// The object may be gone by now, and a node may come without SetHighlight.
static void Highlight(const InputUIConnector::Node& node, bool isOn) {
  if (node.obj && node.SetHighlight) node.SetHighlight(*node.obj, isOn);
}
void InputUIConnector::Move(glm::vec2 way) {
  Focus* focus = CurrentFocus();
  if (!focus) return gLight.Move(way);
  const int by = int(way.x);
  // Up and down have x = 0 and end here. The row doesn't wrap: with three nodes and index 2, a
  // push to the right would give 3 and is dropped.
  if (!by || focus->index + by < 0 || focus->index + by >= int(focus->nodes.size())) return;
  Highlight(focus->nodes[focus->index], false);
  focus->index += by;
  const Node node = focus->nodes[focus->index];   // its function may register anew
  Highlight(node, true);
  node.func();
  if (by < 0 && focus->index == 0) node.ScrollToStart();
}
void InputUIConnector::Push(glm::vec2 way) {
  if (!IsLessonInView() && !LooksAbout()) Move(way);
}

void InputUIConnector::Press() {
  // Where nodes are registered, A does nothing: moving has set them off already, and Y does so
  // again.
  if (!IsUI() || CurrentFocus()) return;
  gLight.Press();
  if (InputField::Selected()) ForceToast({.mDesc = Localise("ID_Pad_NoLetters")});
}

static bool CanStartBattle() {   // no lesson, list or question lies over the button
  const Weak<SceneObject> lobby = GameManager::UIManager().GetTopUI()->GetGameObject();
  const Weak<SceneObject> button = lobby ? GetUIGameObject(*lobby, "PlayButton") : nullptr;
  return button && ClickPoint(*button);
}
void InputUIConnector::Confirm() {
  // The lobby returns even if no battle can start, so Y never reaches a registered node there.
  if (IsLobby()) {
    if (CanStartBattle()) PlayAtOnce();
    return;
  }
  const Focus* focus = CurrentFocus();
  // The index may still be the one given to RegisterItem, which doesn't check it against the
  // number of nodes.
  if (!focus || focus->index < 0 || focus->index >= int(focus->nodes.size())) return;
  const Node node = focus->nodes[focus->index];
  // Unlike Move, this leaves a node alone if its object is gone or hidden.
  if (node.obj && node.obj->IsActiveInHierarchy()) node.func();
}

static bool PressWayOut() {   // of a battle, for who only looks on
  constexpr int kPad = -5;    // a finger of its own
  if (!IsBattleInView()) return false;
  // A button counts only if its parent is called "WayOut" and it can be clicked now. The first
  // such one is pressed and ends the search.
  for (const Weak<Button>& button : Scene().Top().GetBelow<Button>()) {
    const Weak<SceneObject> place = button->Object().Parent();
    const auto point = place && place->name == "WayOut" ? ClickPoint(button->Object()) : std::nullopt;
    if (!point) continue;
    PointerDown(kPad, *point);
    PointerUp(kPad, *point);
    return true;
  }
  return false;
}
void InputUIConnector::GoBack() {
  // The way out is tried first, and the back key follows only if no such button was pressed. At
  // the helm without a page, B does nothing here.
  if (IsUI() && !PressWayOut()) GameManager::OnBackKey();   // the lobby asks whether to leave the game
}
