// The developers' console, as they see it.
#include "core/console.h"
#include "core/console_command.h"
#include "core/game_manager.h"
#include "ui/framework/screen.h"

// Passes a typed command to the ConsoleSubSystem and can unfold a list of what may be typed. Both
// the list and the OK button reach the subsystem through this function, which dereferences what
// Find returns, so it must be registered before either is used.
static ConsoleSubSystem& Console() { return *GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager); }

namespace {
// The typed text stays for the next time.
class ConsoleGUI : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
  // The list starts folded whenever the data is reloaded.
  void ReloadDatas() override { mCommandList.SetActive(false); }

 private:
  void OnClickCommands() {
    // The text is rebuilt at each touch, from the general commands and then the subsystem's own,
    // so it has to be emptied first or it would grow.
    mCommandList->text = "";
    for (const auto& infos : {ConsoleCommands(), Console().CommandInfos()})
      for (const auto& [command, description] : infos)
        mCommandList->text += Format("[00ff00]{0}[-] : {1}\n", command, description);
    mCommandList.SetActive(!mCommandList.IsActive());
  }
  void OnClickOK() {
    // The screen closes before the command runs. The field is read after that, so its value has to
    // outlast Close.
    Close();
    Console().ConsoleOKCallback(mCommand->Value());
  }

  Child<InputField> mCommand{this, "CommandInput"};
  Child<Label> mCommandList{this, "CommandList"};
  Click mCommands{this, "CmdsButton", &ConsoleGUI::OnClickCommands};
  Click mOK{this, "OKButton", &ConsoleGUI::OnClickOK};
  Click mCancel{this, "CancelButton", &ConsoleGUI::Close};
};
}   // namespace
static const TemplateOf<ConsoleGUI> kTemplate{"ConsoleGUI"};
