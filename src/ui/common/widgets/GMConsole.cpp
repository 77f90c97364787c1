// Where operators type commands: each line goes to the server as chat, and the latest line of chat is shown below. Open
// it with the console's command "gm"; only builds for developers have it.
#ifndef NDEBUG
#include "core/doors/chat.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_CHAT.h"
#include "ui/common/widgets/operator_lines.h"
#include "ui/framework/screen.h"

namespace {
class GMConsole : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& Param) override {
    Screen::ShowUI(Param);
    GameManager::RegisteMsgFunc({this, &GMConsole::SetTipArean}, MsgType_Arena, MsgCmd_BattleChat);
  }
  void HideUI() override {
    Screen::HideUI();
    GameManager::UnRegisteMsgFunc({this, &GMConsole::SetTipArean}, MsgType_Arena, MsgCmd_BattleChat);
  }

 private:
  void SendCommond() {
    const std::string line = mInput->Value();
    if (line.empty()) return;
    SendOperatorLine(line);
    mInput->Set("");
  }
  void SetTip(const PROTO_CHAT::TSM_CHAT& chat) { mTip->text = chat.Text; }
  void SetTipArean(const Any& chat) {
    if (const auto* line = chat.TryGet<Ref<PROTO_ARENA_CHAT::TSM_CHAT>>()) mTip->text = (*line)->Text;
  }

  Child<Label> mTip{this, "Content/Text"};
  Child<InputField> mInput{this, "Content/InputField"};
  Click mButton{this, "Content/Button", &GMConsole::SendCommond};
  Click mClose{this, "CloseButton", &GMConsole::Close};
  WhileShown mChat{this, &GMConsole::SetTip, OnReceiveChatContent};
};
}   // namespace
static const TemplateOf<GMConsole> kTemplate{"GMConsole"};
#endif
