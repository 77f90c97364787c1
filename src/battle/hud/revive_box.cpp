// Counts until the player's ship comes back, and offers to hurry.
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleInfoLogic.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/currency.h"
#include "data/global/matches/arena.h"
#include "handlers/arena/combat.h"
#include "handlers/arena/session.h"
#include "messages/PROTO_ARENA_LOADING.h"

constexpr std::uint32_t kClanWar = 10;   // EMatch_Type_ClanWars: each return costs one of the clan's supports

static bool IsClanWar() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle && battle->BattleManagerBattleType == kClanWar;
}

void ReviveBox::Init() { mReliveObj.SetActive(false); }

void ReviveBox::Update() {
  const ReliveOffer& offer = Battle().Relive;
  const auto ship = PlayerShipController::GetMainPlayerController();
  const bool isShown = offer.HeroReliveCD >= 0 && ship && ship->IsDie();
  mReliveObj.SetActive(isShown);
  if (!isShown) return;
  mReliveLabel->text = Localise(IsClanWar() ? "ID_ReliveNowUseSupport" : "ID_Battle_ReliveTime");
  mTime->text = Format("{0}", int(offer.HeroReliveCD + 0.5f));
  const bool isSold = offer.Price > 0;
  mReliveButton.SetActive(isSold ? offer.CanBuy : offer.HeroControlReliveCD < 0);
  mReliveButton.SetText(isSold ? Localise("ID_PVPMoba_ReliveTitle", offer.Price) : Localise("ID_Battle_ReliveBtn"));
  mLeaveButton.SetActive(IsClanWar() && !offer.CanBuy);
}

void ReviveBox::OnClickReliveNow() {
  OnSendToServerRelivePlayerNow(0);
  Battle().Relive.HeroReliveCD = -1;
}
void ReviveBox::OnClickBattleLeaveButton() {
  SendToServerQuiteArena();
  Battle().Relive.HeroReliveCD = -1;
}
