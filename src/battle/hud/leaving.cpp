/*
 * Takes the player out of a battle and remembers which one it was. OfferToLeave asks him if need
 * be, and LeaveAtOnce notes the battle's id in gLeftBattle, tells the server and ends the game
 * here. When a battle begins, TellWhoHadLeft compares its id with the noted one.
 */
#include "battle/hud/leaving.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/session.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/matches/arena.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "ui/framework/lookup.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/pad_mark.h"

static std::string gLeftBattle;
static std::string OwnBattle() {   // empty: none, or another player's
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle && !Datas<Arena>().GameWatch ? battle->battle_id.Get() : "";
}
void LeaveAtOnce() {
  gLeftBattle = OwnBattle();
  SendToServerQuiteArena();
  Battle().PlayerGameEnd(1);
}

// The exchange clears the id whatever the comparison gives, so he is told once at most. Without
// the first test, two empty ids would count as the same battle.
void TellWhoHadLeft() {
  if (!gLeftBattle.empty() && std::exchange(gLeftBattle, "") == OwnBattle())
    ForceToast({.mDesc = Localise("ID_Battle_LeavingUnheard"), .mTime = kToastToRead});
}

static bool IsAfloat() {
  const auto own = PlayerShipController::GetMainPlayerController();
  return own && !own->IsDie();
}
// Who was sunk when asked and is afloat when he agrees gets the question again. That call notes
// him as afloat, so his next yes goes through.
void AskToLeave(const std::string& question, const Callback& leave) {
  AskBeforeLeaving(question, [question, leave, wasAfloat = IsAfloat()] {
    !wasAfloat&& IsAfloat() ? AskToLeave(question, leave) : leave();
  });
}

void OfferToLeave() {
  if (Datas<Arena>().GameWatch) return LeaveAtOnce();
  const bool isMission = BattleMode() == WARSHIP::emBattleType_MyCareer;
  AskToLeave(Localise(isMission ? "ID_PveCarrer_BattleEndTip" : "ID_GlobalPveBattleExitQuitTips"), LeaveAtOnce);
}

void ShowWayOut(SceneObject& wayOut, bool isShown) {
  wayOut.SetActive(isShown);
  const bool isMeant = gHand == Hand::Pad && IsBattleInView() && !gHasHelm;
  ShowPadMark(*GetUIGameObject(wayOut, "PadMark"), isMeant ? "B" : "");
}
