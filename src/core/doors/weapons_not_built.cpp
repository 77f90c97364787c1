/*
 * The toast is the same for every weapon; nothing is changed.
 */
#include "core/doors/toasts.h"
#include "core/doors/weapons.h"
#include "engine/lang/localise.h"

void ShowWeaponUpStar(std::uint32_t) {
  ShowToast(Localise("ID_ResearchTree_StayTuned"));
  NOT_BUILT_YET("more stars for a weapon");
}
