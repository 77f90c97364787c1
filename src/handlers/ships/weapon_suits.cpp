// Keeps the suits that are active.
#include "handlers/ships/weapon_suits.h"

#include "core/doors/toasts.h"
#include "data/global/ships/weapon_suits.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_WEAPON.h"
#include "net/codec/handlers.h"
using namespace PROTO_WEAPON;

// Mirrors the active weapon suits in ActiveWeaponSuitDic, keyed by StdID, and sends the requests
// that alter them, which first pass IsOwnShip.
inline namespace NetDataReceiver_Depot {
static void OnReceiveWeaponSuitList(const TSM_WEAPON_SUIT_LIST& msg) {
  auto& suits = Datas<WeaponSuits>().ActiveWeaponSuitDic;
  suits.Clear();
  // The list replaces everything held before. If a StdID comes twice, the first entry wins.
  for (const auto& suit : msg.WeaponSuits)
    if (!suits.Contains(suit->StdID)) suits[suit->StdID] = suit;
  OnDelegateReceiveMessageWeaponSuitList();
}
static void OnReceiveWeaponSuitUpdate(const TSM_WEAPON_SUIT_UPDATE& msg) {
  // Overwrites the suit, or adds it if it was not active before.
  Datas<WeaponSuits>().ActiveWeaponSuitDic[msg.WeaponSuit->StdID] = msg.WeaponSuit;
  OnDelegateReceiveMessageWeaponSuitProRefresh();
}

// More than a test: it also shows the toast on refusal, so call it once, right before sending.
// ShareData is set while another player's ship is shown.
static bool IsOwnShip() {
  const bool isOwn = !Datas<Weapons>().ShareData;
  if (!isOwn) ShowToast(Localise("ID_ShareShipBanOperate"));
  return isOwn;
}
// Needs no such check, since it asks for the list and alters no suit.
void SendWeaponSuitList() { Send(CM_WEAPON_SUIT_LIST); }
void SendWeaponSuitActive(std::uint32_t ship, std::uint32_t suit) {
  if (IsOwnShip()) Send(CM_WEAPON_SUIT_ACTIVATE, {.WeaponSuitStdID = suit, .WarshipStdID = ship});
}
void SendWeaponSuitProRefresh(std::uint32_t suit) {
  if (IsOwnShip()) Send(CM_WEAPON_SUIT_FRESH, {.WeaponSuitStdID = suit});
}
void SendWeaponSuitProRePlace(std::uint32_t suit) {
  if (IsOwnShip()) Send(CM_WEAPON_SUIT_REPLACE, {.WeaponSuitStdID = suit});
}
void SendWeaponSuitProDelete(std::uint32_t suit) {
  if (IsOwnShip()) Send(CM_WEAPON_SUIT_CLEAR, {.WeaponSuitStdID = suit});
}

const Handlers kWeaponSuits{{SM_WEAPON_SUIT_LIST, OnReceiveWeaponSuitList},
                            {SM_WEAPON_SUIT_UPDATE, OnReceiveWeaponSuitUpdate}};
}
