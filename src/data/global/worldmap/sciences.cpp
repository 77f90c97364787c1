// Keeps what a country has researched and decided, and what that does for escorts.
#include "data/global/worldmap/sciences.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGPolicy.h"
#include "tables/StdSLGPolicyBox.h"
#include "tables/StdSLGScience.h"
#include "tables/StdSLGScienceLv.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Keeps a country's sciences, policies and policy boxes, and works out from the rule tables which
// of their effects help escorts. A policy has two ids: PolicyStdid leads to its row in
// StdSLGPolicy, while PolicyID is the text that a box holds in Equip_PolicyID. The whole lists of
// boxes and policies have to arrive first, since the smaller updates only change entries that are
// already there.
void CountrySciences::UpdateSLGScienceInfo(const Ref<TCScience>& science) {
  PutBy(SLGScienceList, science, &TCScience::CountryID, &TCScience::ScienceID);
}
// UpdateSLGScienceInfo tells entries apart by country and science, but this search goes by the
// science alone.
Ref<TCScience> CountrySciences::GetSLGScienceInfo(int id) const {
  return FindBy(SLGScienceList, &TCScience::ScienceID, id);
}
bool CountrySciences::CheckSLGScienceHavePriority() const {
  return std::any_of(SLGScienceList.begin(), SLGScienceList.end(), [](auto& science) {
    // The table is asked only for preferred sciences. One without a row counts as unable to rise,
    // and so does one that has reached LvMax.
    const auto row = science->Is_Priority ? GetMetaData<StdSLGScience>(science->ScienceID) : Row<StdSLGScience>();
    return row && int(science->Lv) < row->LvMax;
  });
}

Ref<TPolicyBox> CountrySciences::FindPolicyBoxByid(std::uint32_t id) const {
  return FindBy(mSLGPolicyBoxList, &TPolicyBox::PolicyBoxID, id);
}
Ref<TPolicyBox> CountrySciences::FindPolicyBoxByEquip(const std::string& policy) const {
  return FindBy(mSLGPolicyBoxList, &TPolicyBox::Equip_PolicyID, policy);
}
Ref<TPolicyBox> CountrySciences::FindPolicyBoxByPolicyid(std::uint32_t id) const {
  // Two steps are needed, since boxes don't know the table's id: first the owned policy, then the
  // box that holds its PolicyID. A policy that isn't owned gives null.
  const Ref<TPolicy> policy = FindPolicyByid(id);
  return policy ? FindPolicyBoxByEquip(policy->PolicyID) : nullptr;
}
Ref<TPolicy> CountrySciences::FindPolicyByEquipid(const std::string& id) const {
  return FindBy(mSLGPolicyList, &TPolicy::PolicyID, id);
}
Ref<TPolicy> CountrySciences::FindPolicyByid(std::uint32_t id) const {
  return FindBy(mSLGPolicyList, &TPolicy::PolicyStdid, id);
}
int CountrySciences::GetPolicyEquipNumb() const {
  // A box without a policy's id is an empty one.
  return int(std::count_if(mSLGPolicyBoxList.begin(), mSLGPolicyBoxList.end(),
                           [](auto& box) { return !box->Equip_PolicyID.Get().empty(); }));
}

// Replaces the whole list: boxes that aren't in the new one are gone.
void CountrySciences::UpdateSlgPoliyBoxList(const List<Ref<TPolicyBox>>& boxes) { mSLGPolicyBoxList = boxes; }
void CountrySciences::UpdateBox(const TPolicyBox& box) {
  // The box is changed where it is, so whoever holds it sees the news. An unknown id is ignored.
  if (const Ref<TPolicyBox> own = FindPolicyBoxByid(box.PolicyBoxID)) {
    own->Equip_PolicyID = box.Equip_PolicyID;
    own->CountryID = box.CountryID;
  }
}
void CountrySciences::UpdateSlgPolicyBoxInfo(const TSCM_COUNTRY_POLICYBOX_INFO& info) {
  UpdateBox(*info.PolicyBox_Info);
}
void CountrySciences::UpdateSlgPolicyBoxEquip(const TSCM_COUNTRY_POLICY_PUBLISH& info) {
  // Boxes that the message doesn't name keep their policy.
  for (const auto& box : info.PolicyBox_List) UpdateBox(*box);
}
void CountrySciences::UpdateSlgPolicyList(const TSCM_COUNTRY_POLICY_LIST& info) { mSLGPolicyList = info.Policy_List; }
void CountrySciences::UpdateSlgPolicyInfo(const TSCM_COUNTRY_POLICY_INFO& info) {
  // Found by PolicyStdid, because PolicyID is among the fields that are overwritten. A box finds
  // the policy again only if its Equip_PolicyID matches the new one.
  const Ref<TPolicy> policy = FindPolicyByid(info.Policy_Info->PolicyStdid);
  if (!policy) return;
  policy->PolicyID = info.Policy_Info->PolicyID;
  policy->CountryID = info.Policy_Info->CountryID;
  policy->Surplus_Count = info.Policy_Info->Surplus_Count;
}

// Reads the columns BindEffect 1 to the given number and adds those whose effect is in the group
// for escorts. A missing row adds nothing, and an id of 0 or without a row in StdSLGEffect is
// skipped. It appends, so the caller can gather several rows in one list.
template <class T>
static void AddEscortEffects(List<EscortProperty>& bonuses, const Row<T>& row, int columns) {
  constexpr int kEscortEffects = 5;
  for (int i = 1; row && i <= columns; ++i) {
    const int id = NumberedColumn(row, "BindEffect", i);
    const auto effect = id ? GetMetaData<StdSLGEffect>(id) : Row<StdSLGEffect>();
    if (effect && effect->EffectGroup == kEscortEffects)
      bonuses.push_back({.propertyType = EscortProperty::Science, .propertyId = id});
  }
}
List<EscortProperty> CountrySciences::CacluteSciencePolicy() const {
  List<EscortProperty> bonuses;
  // The row's id is made of science and level: science 12 at level 3 is row 1203. Levels have to
  // stay below 100, or they would run into the next science's rows.
  for (const auto& science : SLGScienceList)
    AddEscortEffects(bonuses, GetMetaData<StdSLGScienceLv>(science->ScienceID * 100 + science->Lv), 4);
  return bonuses;
}
List<EscortProperty> CountrySciences::CaclutePolicyProperty() const {
  List<EscortProperty> bonuses;
  // Goes by the boxes, not by the policies: one that is owned but in no box brings nothing.
  for (const auto& box : mSLGPolicyBoxList) {
    const std::string& id = box->Equip_PolicyID;
    // An empty box is sorted out before the search, so that no policy is looked for under an empty
    // id.
    const Ref<TPolicy> policy = id.empty() ? nullptr : FindPolicyByEquipid(id);
    if (policy) AddEscortEffects(bonuses, GetMetaData<StdSLGPolicy>(policy->PolicyStdid), 2);
  }
  return bonuses;
}

List<Row<StdSLGPolicyBox>> GlobalDatas::PolicyBoxesOfType(int type) {
  return RowsWhere(&StdSLGPolicyBox::PolicyBoxType, type);
}
// Sorted by id, so the order doesn't hang on how the table is stored.
List<Row<StdSLGPolicy>> GlobalDatas::PoliciesOfType(int type) {
  return SortedBy(&StdSLGPolicy::id, RowsWhere(&StdSLGPolicy::PolicyBoxType, type));
}
