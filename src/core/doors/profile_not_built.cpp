/*
 * Only the request by role id is answered here, with a toast instead of a page.
 */
#include "core/doors/profile.h"

#include "core/doors/toasts.h"
#include "engine/lang/localise.h"

void ShowProfile(const std::string&, std::uint32_t) {
  NOT_BUILT_YET("captains' own pages");
  ShowToast(Localise("ID_MilitarySuppliesLotteryNotYetEnabled"));
}
