// Keeps what a country researches and decides.
#include "handlers/worldmap/sciences.h"

#include "data/global/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Mirrors a country's sciences and policies in Datas<CountrySciences>() and sends the requests
// that read or change them. Messages go from the table at the end to a handler, which updates the
// store and, in most cases, then raises a notification without arguments, so listeners read the
// new state from the store. The Send functions do not touch the store; a change shows there once
// the server's message has come.
inline namespace NetDataReceiver_Depot {
static void OnReciveSLGScienceList(const TSCM_COUNTRY_SCIENCE_LIST& msg) {
  // The list replaces the former one as a whole, whereas the message for one science goes through
  // an update method.
  Datas<CountrySciences>().SLGScienceList = msg.CScience_List;
  OnDelegateReciveSLGScienceList();
}
static void OnReciveSLGScienceInfo(const TSCM_COUNTRY_SCIENCE_INFO& msg) {
  Datas<CountrySciences>().UpdateSLGScienceInfo(msg.CScience_Info);
  OnDelegateReciveSLGScienceInfo();
}
static void OnReciveSLGPolicyBoxList(const TSCM_COUNTRY_POLICYBOX_LIST& msg) {
  Datas<CountrySciences>().UpdateSlgPoliyBoxList(msg.PolicyBox_List);
  OnDelegateReciveSLGPolicyBoxList();
}
// Updates the store without a notification, as the message for a single policy does; a screen that
// has to follow these must read the store again.
static void OnReciveSLGPolicyBoxInfo(const TSCM_COUNTRY_POLICYBOX_INFO& msg) {
  Datas<CountrySciences>().UpdateSlgPolicyBoxInfo(msg);
}
static void OnReciveSLGPolicyList(const TSCM_COUNTRY_POLICY_LIST& msg) {
  Datas<CountrySciences>().UpdateSlgPolicyList(msg);
  OnDelegateReciveSLGPolicyList();
}
static void OnReciveSLGPolicyInfo(const TSCM_COUNTRY_POLICY_INFO& msg) {
  Datas<CountrySciences>().UpdateSlgPolicyInfo(msg);
}
static void OnReciveSLGPolicyEquip(const TSCM_COUNTRY_POLICY_PUBLISH& msg) {
  Datas<CountrySciences>().UpdateSlgPolicyBoxEquip(msg);
  OnDelegateReciveSLGPolicyEquip();
}

void SendGetSLGScienceList(std::uint32_t country) { Send(CSM_COUNTRY_SCIENCE_LIST, {.CountryID = country}); }
// Money and items go out under the same message id. This form fills Expend_Currency and leaves the
// items unset.
void SendSLGScienceAddMoney(std::uint32_t country, std::uint32_t science, std::uint32_t currency,
                            std::uint32_t amount) {
  Send(CSM_COUNTRY_SCIENCE_ADDEXP, {.CountryID = country,
                                    .ScienceID = science,
                                    .Expend_Currency = TCurrency{.Currency_Type = currency, .Currency_Num = amount}});
}
// The counterpart of paying with money: the currency is sent empty and the items hold a single
// entry. Item 5 with a count of 3 travels as one TItem of Item_ID 5 and Item_Num 3, not as three
// entries.
void SendSLGScienceAddItem(std::uint32_t country, std::uint32_t science, std::uint32_t item, std::uint32_t count) {
  Send(CSM_COUNTRY_SCIENCE_ADDEXP,
       {.CountryID = country,
        .ScienceID = science,
        .Expend_Currency = TCurrency{},
        .Expend_Item = {PROTO_SOCIAL_SLG_COUNTRY::TItem{.Item_ID = item, .Item_Num = count}}});
}
void SendSLGSciencePriority(std::uint32_t country, std::uint32_t science, bool isPriority) {
  Send(CSM_COUNTRY_SCIENCE_PRIORITY, {.CountryID = country, .ScienceID = science, .Is_Priority = isPriority});
}
void SendSLGetPolicyList(std::uint32_t country) { Send(CSM_COUNTRY_POLICY_LIST, {.CountryID = country}); }
void SendSLGetPolicyBoxList(std::uint32_t country) { Send(CSM_COUNTRY_POLICYBOX_LIST, {.CountryID = country}); }
// The only request here without a country id. The boxes are sent as given, and the server's
// publish message comes back through OnReciveSLGPolicyEquip.
void SendSLpublishPolicy(const List<Ref<TPolicyBox>>& boxes) {
  Send(CSM_COUNTRY_POLICY_PUBLISH, {.PolicyBox_List = boxes});
}

const Handlers kSciences{
    {SCM_COUNTRY_SCIENCE_LIST, OnReciveSLGScienceList},     {SCM_COUNTRY_SCIENCE_INFO, OnReciveSLGScienceInfo},
    {SCM_COUNTRY_POLICYBOX_LIST, OnReciveSLGPolicyBoxList}, {SCM_COUNTRY_POLICYBOX_INFO, OnReciveSLGPolicyBoxInfo},
    {SCM_COUNTRY_POLICY_LIST, OnReciveSLGPolicyList},       {SCM_COUNTRY_POLICY_INFO, OnReciveSLGPolicyInfo},
    {SCM_COUNTRY_POLICY_PUBLISH, OnReciveSLGPolicyEquip},
};
}
