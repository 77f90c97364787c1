// What the player's country researches and decides. It stands in Datas<CountrySciences>().
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_COUNTRY {
// Lets screens ask for a country's sciences and policies, change them, and hear when the stored
// copy has changed. The notifications carry no data, so listeners read the store.
struct TPolicyBox;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveSLGScienceList, OnDelegateReciveSLGScienceInfo;
inline Notification<> OnDelegateReciveSLGPolicyBoxList, OnDelegateReciveSLGPolicyList, OnDelegateReciveSLGPolicyEquip;

// The caller names the country in each request but the publishing of policies.
void SendGetSLGScienceList(std::uint32_t country);
void SendSLGScienceAddMoney(std::uint32_t country, std::uint32_t science, std::uint32_t currency, std::uint32_t amount);
void SendSLGScienceAddItem(std::uint32_t country, std::uint32_t science, std::uint32_t item, std::uint32_t count);
void SendSLGSciencePriority(std::uint32_t country, std::uint32_t science, bool isPriority);
void SendSLGetPolicyList(std::uint32_t country);
void SendSLGetPolicyBoxList(std::uint32_t country);
void SendSLpublishPolicy(const List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TPolicyBox>>& boxes);
}
