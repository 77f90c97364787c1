// Keeps the support officers, and knows how they look.
#include "data/global/crew/support_officers.h"

#include <climits>

#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerFormula.h"
#include "tables/StdSupportOfficerSkinBase.h"
#include "tables/StdSupportOfficerStarUP.h"
using namespace PROTO_SUPPORT_OFFICER;

// Holds the player's officers as the messages report them, keyed by SuOfficerStdid, and answers
// questions about them. A full list replaces the dictionary, single records are added or
// overwritten through Put, and a new name or ship type is written into the stored record. The
// queries take an officer's rule row and look up the player's record by its ID. Without a record
// the player doesn't have him, and they fall back to a default such as level 0 or the plain
// picture.
void SupportOfficers::Put(const Ref<TSupportOfficerData>& officer) {
  mSupportOfficerData[officer->SuOfficerStdid] = officer;
}
Ref<TSupportOfficerData> SupportOfficers::Known(std::uint32_t id) const {
  const auto officer = GetSupportOfficerData(id);
  if (!officer) LogError(Data, "no support officer data found for id {0}", id);
  return officer;
}
void SupportOfficers::UpdateSUPPORT_OFFICER_LIST(const TSM_SUPPORT_OFFICER_LIST& msg) {
  mSupportOfficerData.Clear();
  for (const auto& officer : msg.SuOfficerList) Put(officer);
}
void SupportOfficers::UpdateSUPPORT_OFFICER_INFO(const TSM_SUPPORT_OFFICER_INFO& msg) { Put(msg.SuOfficerData); }
void SupportOfficers::UpdateSUPPORT_OFFICER_APPEND(const TSM_SUPPORT_OFFICER_APPEND& msg) {
  for (const auto& officer : msg.pokemon_data) Put(officer);
}
void SupportOfficers::UpdateSUPPORT_OFFICER_UPDATE_NAME(const TSM_SUPPORT_OFFICER_UPDATE_NAME& msg) {
  // The shared record is changed in place, so whoever holds the same Ref sees the new name. An
  // unknown id is logged and the message dropped.
  if (const auto officer = Known(msg.SuOfficerStdId)) officer->SuOfficerName = msg.Name;
}
void SupportOfficers::UpdateSUPPORT_OFFICER_CHANGE(const TSM_SUPPORT_OFFICER_CHANGE& msg) {
  if (const auto officer = Known(msg.SuOfficerStdId)) officer->WarshipType = msg.WarshipType;
}
void SupportOfficers::UpdateSUPPORT_OFFICER_SKIN_LIST(const TSM_SUPPORT_OFFICER_SKIN_LIST& msg) {
  SupportOfficerSkinList = msg.SkinList;
}
void SupportOfficers::UpdateSUPPORT_OFFICER_SKIN_APPEND(const TSM_SUPPORT_OFFICER_SKIN_APPEND& msg) {
  if (!SupportOfficerSkinList.Contains(msg.SkinID)) SupportOfficerSkinList.push_back(msg.SkinID);
}

Ref<TSupportOfficerData> SupportOfficers::GetSupportOfficerData(int id) const {
  return ValueAt(mSupportOfficerData, id);
}
// The first match in the dictionary's order wins, so the answer is definite only while no two
// officers have the same WarshipType.
Ref<TSupportOfficerData> SupportOfficers::GetSupportOfficerShipTypeData(int shipType) const {
  for (const auto& [id, officer] : mSupportOfficerData)
    if (int(officer->WarshipType) == shipType) return officer;
  return nullptr;
}
Ref<TPropInfo> SupportOfficers::GetSupportOfficerProp(const Officer& officer, int propId) const {
  const auto own = GetSupportOfficerData(officer->ID);
  return own ? FindBy(own->SuOfficerProp, &TPropInfo::propid, propId) : nullptr;
}
// Properties at levels 3, 5 and 2 make level 10; an officer the player lacks has level 0.
int SupportOfficers::GetSupportOfficerLevel(const Officer& officer) const {
  const auto own = GetSupportOfficerData(officer->ID);
  int level = 0;
  if (own)
    for (const auto& prop : own->SuOfficerProp) level += prop->proplv;
  return level;
}
constexpr int kLastStar = 6;
SupportStarUp SupportOfficers::GetSupportStarUpData(const Officer& officer, const Row<StdSupportOfficerStarUP>& stars,
                                                    bool preview) const {
  const auto own = GetSupportOfficerData(officer->ID);
  // The star picks the numbered columns: at star 3 the third needexper and skillID are read. An
  // officer not yet owned is shown as if at star 1.
  const int star = preview ? kLastStar : own ? int(own->SuOfficerStar) : 1;
  return {.needexper = NumberedColumn(stars, "needexper", star), .skillID = NumberedColumn(stars, "skillID", star)};
}

List<CostItem> SupportOfficers::InvitationOf(const Officer& officer) {
  const auto recipe = FindMetaData<StdSupportOfficerFormula>(officer->FormulaID);
  return recipe ? ItemsIn(*recipe, "item_id_", "item_num_", INT_MIN) : List<CostItem>();
}
// The recipe has to be checked on its own: without one InvitationOf is empty, no item would be
// found lacking, and the officer would seem ready to be made.
bool SupportOfficers::SupportOfficerCanCompose(const Officer& officer) const {
  return FindMetaData<StdSupportOfficerFormula>(officer->FormulaID) && !GetSupportOfficerData(officer->ID) &&
         !AnyOf(InvitationOf(officer), [](auto& item) { return !item.IsInStore(); });
}
bool SupportOfficers::IsSuppotOfficerComposeTip() const {   // of those who are listed
  return bool(FirstRow<StdSupportOfficer>(
      [&](auto& officer) { return officer.IfShow == 1 && SupportOfficerCanCompose(Row(&officer)); }));
}

// SkinID 0 means that he wears none, so no row is looked up for it.
static Row<StdSupportOfficerSkinBase> SkinOf(const Ref<TSupportOfficerData>& own) {
  return own && own->SkinID ? GetMetaData<StdSupportOfficerSkinBase>(own->SkinID) : Row<StdSupportOfficerSkinBase>();
}
// Asking for skin 0 is true of an owned officer who wears no skin.
bool SupportOfficers::IsWearSupportOfficerSkin(const Officer& officer, int skin) const {
  const auto own = GetSupportOfficerData(officer->ID);
  return own && int(own->SkinID) == skin;
}
std::string SupportOfficers::GetSupportOfficerHead(const Officer& officer) const {
  const auto skin = SkinOf(GetSupportOfficerData(officer->ID));
  return skin ? skin->rarepic1 : officer->Picture + "_head";
}
static std::string EffectOf(const Row<StdSupportOfficerStarUP>& stars,
                            int reached) {   // of the highest star that has one
  // Goes down from the star reached: at star 4, with only SpeciaEffect2 filled, it tries 4 and 3
  // and returns the second. The cap keeps it from asking for a column past the last star.
  for (int star = std::min(reached, kLastStar); stars && star >= 1; --star) {
    const Any effect = GetProperty(stars, Format("SpeciaEffect{0}", star));
    if (const auto* name = effect.TryGet<std::string>(); name && !name->empty()) return *name;
  }
  return "";
}
// A worn skin replaces both the picture and the star effect. Its still picture is preferred, and
// its frames are used only when Bigpicture is empty.
UISourceData SupportOfficers::GetSupportOfficerShow(const Officer& officer) const {
  const auto own = GetSupportOfficerData(officer->ID);
  if (!own) return {.ResName = officer->Picture};
  if (const auto skin = SkinOf(own))
    return skin->Bigpicture.empty() ? UISourceData{.Type = UISourceData::Frames, .ResName = skin->GifName}
                                    : UISourceData{.ResName = skin->Bigpicture};
  return {.ResName = officer->Picture,
          .Param = EffectOf(GetMetaData<StdSupportOfficerStarUP>(officer->RankId), own->SuOfficerStar)};
}
