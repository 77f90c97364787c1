// What the player's country researches, and the policies that it puts into its slots (boxes).
#pragma once
#include "data/global/worldmap/escort_bonuses.h"

struct StdSLGPolicy;
struct StdSLGPolicyBox;
namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TCScience;
struct TPolicy;
struct TPolicyBox;
struct TSCM_COUNTRY_POLICYBOX_INFO;
struct TSCM_COUNTRY_POLICY_INFO;
struct TSCM_COUNTRY_POLICY_LIST;
struct TSCM_COUNTRY_POLICY_PUBLISH;
}

inline namespace GlobalDatas {
struct CountrySciences : Facet {
  using TCScience = PROTO_SOCIAL_SLG_COUNTRY::TCScience;
  using TPolicyBox = PROTO_SOCIAL_SLG_COUNTRY::TPolicyBox;
  using TPolicy = PROTO_SOCIAL_SLG_COUNTRY::TPolicy;

  List<Ref<TCScience>> SLGScienceList;
  List<Ref<TPolicyBox>> mSLGPolicyBoxList;
  List<Ref<TPolicy>> mSLGPolicyList;   // that the country owns

  void UpdateSLGScienceInfo(const Ref<TCScience>& scienceInfo);
  Ref<TCScience> GetSLGScienceInfo(int id) const;
  bool CheckSLGScienceHavePriority() const;   // one that is preferred can still rise

  Ref<TPolicyBox> FindPolicyBoxByid(std::uint32_t policyBoxID) const;
  Ref<TPolicyBox> FindPolicyBoxByEquip(const std::string& equipid) const;   // by the policy in it
  Ref<TPolicyBox> FindPolicyBoxByPolicyid(std::uint32_t policyID) const;    // by its StdSLGPolicy
  Ref<TPolicy> FindPolicyByEquipid(const std::string& policyID) const;
  Ref<TPolicy> FindPolicyByid(std::uint32_t policyID) const;   // by its StdSLGPolicy
  int GetPolicyEquipNumb() const;                              // boxes in use

  void UpdateSlgPoliyBoxList(const List<Ref<TPolicyBox>>& policyboxlist);
  void UpdateSlgPolicyBoxInfo(const PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_POLICYBOX_INFO& info);
  void UpdateSlgPolicyBoxEquip(const PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_POLICY_PUBLISH& info);
  void UpdateSlgPolicyList(const PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_POLICY_LIST& info);
  void UpdateSlgPolicyInfo(const PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_POLICY_INFO& info);

  // What they do for escorts.
  List<EscortProperty> CacluteSciencePolicy() const;
  List<EscortProperty> CaclutePolicyProperty() const;

 private:
  void UpdateBox(const TPolicyBox& box);
};

// The rules, by the type of box that they belong to.
List<Row<StdSLGPolicyBox>> PolicyBoxesOfType(int policyBoxType);
List<Row<StdSLGPolicy>> PoliciesOfType(int policyBoxType);
}
