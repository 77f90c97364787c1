// Keeps the guilds that wait for a country.
#include "handlers/worldmap/country_fleets.h"

#include "data/global/records.h"
#include "data/global/worldmap/country_fleets.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

inline namespace NetDataReceiver_Depot {
static void OnReceiveReciveFLEET_WAIT_LIST(const TSCM_COUNTRY_FLEET_WAIT_LIST& msg) {
  const auto isNew = [](const Ref<TFleetWait>& fleet) {
    return !FindBy(Datas<CountryFleets>().FleetWaits, &TFleetWait::FleetID, fleet->FleetID);
  };
  const bool areNew = std::any_of(msg.FleetWait_List.begin(), msg.FleetWait_List.end(), isNew);
  Datas<CountryFleets>().UpdateFleetWaitInfos(msg.FleetWait_List);
  if (areNew) OnDelegateReciveSLGCountryFleetWaitInfo();
}

const Handlers kCountryFleets{
    {SCM_COUNTRY_FLEET_WAIT_LIST, OnReceiveReciveFLEET_WAIT_LIST},
};
}
