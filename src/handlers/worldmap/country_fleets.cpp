// Keeps what is told of a country's guilds.
#include "handlers/worldmap/country_fleets.h"

#include "data/global/records.h"
#include "data/global/worldmap/country_fleets.h"
#include "messages/PROTO_FLEET_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Asks the server about fleets, their members and those waiting to join a country, and stores the
// answers in Datas<CountryFleets>(). Listeners are notified after storing; for the waiting list
// this happens only if it names a fleet not known before. Agreeing or rejecting sends a request
// and leaves the stored list as it is.
inline namespace NetDataReceiver_Depot {
static void OnReceiveReciveFLEET_WAIT_LIST(const TSCM_COUNTRY_FLEET_WAIT_LIST& msg) {
  const auto isNew = [](const Ref<TFleetWait>& fleet) {
    return !FindBy(Datas<CountryFleets>().FleetWaits, &TFleetWait::FleetID, fleet->FleetID);
  };
  // Must be worked out before the update below, which brings the new fleets into the store being
  // searched. With 3 and 5 stored, a message with 5 and 8 notifies because of 8; one with only 3
  // is stored in silence.
  const bool areNew = std::any_of(msg.FleetWait_List.begin(), msg.FleetWait_List.end(), isNew);
  Datas<CountryFleets>().UpdateFleetWaitInfos(msg.FleetWait_List);
  if (areNew) OnDelegateReciveSLGCountryFleetWaitInfo();
}

static void OnReceiveReciveFleetInfo(const PROTO_FLEET_COMMON::TSM_QUERY_FLEET_INFO& msg) {
  Datas<CountryFleets>().UpdateFleetInfos(msg.fleet);
  OnDelegateReciveSLGFleetInfos();
}
static void OnReceiveReciveFleetMemberInfo(const PROTO_FLEET_COMMON::TSM_QUERY_FLEET_MEMBER_INFO& msg) {
  Datas<CountryFleets>().UpdateFleetMemberInfos(msg.fleetid, msg.member);
  OnDelegateReciveSLGFleetMemberInfos();
}

void SendToServerFleetInfo(const List<std::string>& fleets) {
  // An empty list would ask for nothing, so no message is sent. The message wants Text, and the
  // range constructor converts each id.
  if (!fleets.empty())
    Send(PROTO_FLEET_COMMON::CM_QUERY_FLEET_INFO, {.fleetid = List<Text>(fleets.begin(), fleets.end())});
}
void SendToServerFleetMemberInfo(const std::string& fleet) {
  Send(PROTO_FLEET_COMMON::CM_QUERY_FLEET_MEMBER_INFO, {.fleetid = fleet});
}
void SendToServerSLGCountryFLEET_WAIT_LIST(std::uint32_t country) {
  Send(CSM_COUNTRY_FLEET_WAIT_LIST, {.CountryID = country});
}
void SendToServerSLGCountryENTER_AGREE(std::uint32_t country, const std::string& fleet) {
  Send(CSM_COUNTRY_ENTER_AGREE, {.CountryID = country, .FleetID = fleet});
}
void SendToServerSLGCountryFLEET_WAIT_REJECT(std::uint32_t country, const std::string& fleet) {
  Send(CSM_COUNTRY_ENTER_REJECT, {.CountryID = country, .FleetID = fleet});
}

const Handlers kCountryFleets{
    {PROTO_FLEET_COMMON::SM_QUERY_FLEET_INFO, OnReceiveReciveFleetInfo},
    {PROTO_FLEET_COMMON::SM_QUERY_FLEET_MEMBER_INFO, OnReceiveReciveFleetMemberInfo},
    {SCM_COUNTRY_FLEET_WAIT_LIST, OnReceiveReciveFLEET_WAIT_LIST},
};
}
