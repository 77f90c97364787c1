// The screen on top has the gamepad.
#include "ui/gamepad/InputUIConnector.h"

#include "core/doors/match.h"
#include "core/game_manager.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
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

void InputUIConnector::OnEventHandle(E_InputHandle handle) {
  switch (handle) {
    case C_DPAD_Left: return MoveFocus(-1);
    case C_DPAD_Right: return MoveFocus(1);
    case C_DPAD_Up: return MoveFreely({0, 1});
    case C_DPAD_Down: return MoveFreely({0, -1});
    case Up_Button_A:
      if (IsUI() && !CurrentFocus() && !PressLitButton() && !PressGoldenButton()) PressGround();
      return;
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

void InputUIConnector::MoveFreely(glm::vec2 direction) {
  if (IsUI() && !CurrentFocus()) MoveToNextButton(direction);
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

void InputUIConnector::Confirm() {
  if (IsLobby()) return StartToMatchGame(1);
  const Focus* focus = CurrentFocus();
  if (!focus || focus->index < 0 || focus->index >= int(focus->nodes.size())) return;
  const Node node = focus->nodes[focus->index];
  if (node.obj && node.obj->IsActiveInHierarchy()) node.func();
}

void InputUIConnector::GoBack() {
  if (!IsUI()) return;
  if (CurrentScreen() == "GameMatchUILogic")
    Send(PROTO_MATCH::CM_ROOM_MATCH_CANCEL);
  else
    GameManager::OnBackKey();   // the lobby asks whether to leave the game
}
