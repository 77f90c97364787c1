// Keeps whom the server tells about.
#include "handlers/worldmap/country_roles.h"

#include "data/global/worldmap/countries.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Asks the server about one role and keeps the answer in Datas<Countries>().
inline namespace NetDataReceiver_SLG {
static void OnReciveSLGRoleInfo(const TSCM_COUNTRY_ROLE_INFO& msg) {
  // An answer without a role stores nothing, yet the notification follows, so listeners must check
  // whether the role is there.
  if (msg.Role_Info) Datas<Countries>().AddSLGRoleInfo(msg.Role_Info);
  OnDelegateReciveSLGCountryRoleInfo();
}
void SendToServerCountryRoleInfo(const std::string& roleId) { Send(CSM_COUNTRY_ROLE_INFO, {.RoleID = roleId}); }

const Handlers kCountryRoles{{SCM_COUNTRY_ROLE_INFO, OnReciveSLGRoleInfo}};
}
