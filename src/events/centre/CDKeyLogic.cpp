// A gift code is typed in and sent, without blanks around it.
#include <regex>

#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/gift_codes.h"
#include "ui/lists/ActivityPage.h"

// Reads the typed code on a click, checks it and sends it on. Draw is empty because the labels get
// their texts where they are declared.
class CDKeyLogic : public ActivityPage {
  void Draw() override {}
  void OnClickOkButton();
  Child<InputField> mCDKeyInput{this, "CDKeyInput"};
  Child<Label> mReceiveGifts{this, "ReceiveGiftsLabel", "ID_Activity_ReceiveGifts"},
      mDesc{this, "CDkeyDesc", "ID_ConversionCodeGetWayDis"};
  Click mOKButton{this, "OkButton", &CDKeyLogic::OnClickOkButton, "ID_Activity_Exchange"};
};
const TemplateOf<CDKeyLogic> kTemplate{"ActivityFrameSub/CDKeyPanel"};
const ActivityPageOf<CDKeyLogic> kPage{PROTO_ACTIVITY::ID_CDKey};

void CDKeyLogic::OnClickOkButton() {
  constexpr int kSent = 23;   // StdUiSound
  // Played before the checks, so a refused code is heard too.
  UISoundPlayer::PlayUISound(kSent);
  static const std::regex kCode("[A-Za-z0-9]+");
  const std::string code(Trim(mCDKeyInput->Value()));
  // Tested apart from the pattern, which would also refuse empty input but with the message about
  // the format.
  if (code.empty()) return ShowToast(Localise("ID_Activity_CDkey_Empty"), Refusal);
  // The whole text must fit: "AB12" passes, "AB-12" doesn't.
  if (!std::regex_match(code, kCode)) return ShowToast(Localise("ID_Activity_CDkey_FormatError"), Refusal);
  SendToServerCDKey(code);
}
