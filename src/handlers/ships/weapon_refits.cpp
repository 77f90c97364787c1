// Keeps what a weapon's refit has brought.
#include "handlers/ships/weapon_refits.h"

#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WEAPON.h"
#include "net/codec/handlers.h"
using namespace PROTO_WEAPON;

// Stores the properties that the server reports for a weapon and sends the requests to roll,
// accept or transfer them. The requests change nothing themselves; a stored weapon changes only
// when OnReceiveWeaponUpdateProp gets the server's message.
inline namespace NetDataReceiver_Depot {
static void OnReceiveWeaponUpdateProp(const TSM_WEAPON_UPDATE_CHANGE_PROP& msg) {
  const auto weapon = Datas<Weapons>().GetWeapon(int(msg.WeaponID));
  if (!weapon) return;
  weapon->Weapon->ChangeProps = msg.ChangeProps;
  weapon->Weapon->FreshChangeProps = msg.FreshChangeProps;
  // Both lists have been replaced by now, whatever the reason. Reason only selects the listeners:
  // the number of CM_WEAPON_CHANGE picks the fresh notification, any other value the plain one.
  const bool isFresh = msg.Reason == CM_WEAPON_CHANGE.number;   // it answers that request
  (isFresh ? OnDelegateReceiveWeaponUpdateFreshChangeProps : OnDelegateReceiveWeaponUpdateChangeProps)(msg.WeaponID);
}

void OnSendToServerWeaponRefreshNewProperty(std::uint32_t weapon, const List<std::uint32_t>& locked) {
  Send(CM_WEAPON_CHANGE, {.WeaponID = weapon, .LockPropIndex = locked});
}
void OnSendToServerUseWeaponNewRefitProperty(std::uint32_t weapon) {
  Send(CM_WEAPON_CHANGE_PROP_REPLACE, {.WeaponID = weapon});
}
void OnSendToServerWeaponRefitPropertyTransfer(std::uint32_t from, std::uint32_t to) {
  Send(CM_WEAPON_CHANGE_TRANSFER, {.SrcWeaponID = from, .TarWeaponID = to});
}

const Handlers kWeaponRefits{{SM_WEAPON_UPDATE_CHANGE_PROP, OnReceiveWeaponUpdateProp}};
}
