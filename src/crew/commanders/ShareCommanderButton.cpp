// Asks, and shares.
#include "crew/commanders/ShareCommanderButton.h"

#include "core/doors/dialogs.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/ships/player_share.h"
#include "messages/PROTO_PLAYERSHARE.h"

// Asks before sharing a commander, then holds back further shares while a pause runs that all
// buttons have in common.
constexpr float kPause = 10;         // seconds
static double gLastShared = -1000;   // on the clock; one pause for all commanders

// Shared at 100 and now at 104, 6 seconds are left and the sprite is filled to 0.6. The far
// negative start leaves no pause before the first share.
float ShareCommanderButton::PauseLeft() const { return std::max(0.f, kPause - float(gClock.seconds - gLastShared)); }
void ShareCommanderButton::Update() {
  const float left = PauseLeft();
  mPause->fillAmount = left / kPause;
  mSecondsLeft->text = left > 0 ? FormatTexts("{0:0.0}", {left}) : "";
}
void ShareCommanderButton::OnClickShareButton() {
  if (PauseLeft() > 0) return;
  // The id is copied when the question is asked, so a later Show can't change what is sent. The
  // pause starts on OK, not on the click; cancelling costs nothing.
  const auto share = [id = std::uint32_t(mStdId)] {
    gLastShared = gClock.seconds;
    SendToServerOneKeyShare(PROTO_PLAYERSHARE::E_ShareType_Member, id);
  };
  ShowDialog(DialogData(Localise("ID_Fenxiang_queren"), Localise("ID_OK"), share, Localise("ID_Cancel")));
}
