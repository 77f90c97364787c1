// Finds extra parts by what they are and where they are fitted.
#include "data/global/items/extra_parts.h"

#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExtraPart.h"
using Part = PROTO_EXTRAPART::ExtraPartUnit;

// Keeps the player's parts in one list with partid as the key, and answers each question by
// filtering that list afresh. Ship id 0 stands for a part that isn't fitted, so free parts come
// from the same query as those of a ship. The type of a part is found only in its StdExtraPart
// row, which is why the queries by type look up a row for each part.
void ExtraParts::AddExtraPart(const Ref<Part>& part) { PutBy(mExtraPartList, part, &Part::partid); }
void ExtraParts::DelExtraPart(const std::string& id) { RemoveBy(mExtraPartList, &Part::partid, id); }
Ref<Part> ExtraParts::GetExtraPart(const std::string& id) const { return FindBy(mExtraPartList, &Part::partid, id); }

int ExtraParts::GetExtrpPartCount(int kind) const { return int(AllBy(mExtraPartList, &Part::stdpartid, kind).size()); }
Ref<Part> ExtraParts::HaveSubPartPropertyBYId(const std::string& id, int property) const {
  const Ref<Part> part = GetExtraPart(id);
  // An unknown part and a part without the property both give null, so the caller can't tell them
  // apart.
  return part && FindBy(part->props, &PROTO_EXTRAPART::PropUnit::propid, property) ? part : nullptr;
}
List<Ref<Part>> ExtraParts::GetExtraPartsSubListByShipId(std::uint32_t ship) const {
  return AllBy(mExtraPartList, &Part::warshipid, ship);
}

static Row<StdExtraPart> RowOf(const Ref<Part>& part) { return GetMetaData<StdExtraPart>(part->stdpartid); }
List<Ref<Part>> ExtraParts::GetExtrapartsSubListByType(int type) const {
  // Begins with the free parts, so fitted ones never appear. A part whose row is missing has no
  // type and drops out.
  return Where(GetExtraPartsSubListByShipId(0), [=](const Ref<Part>& part) {
    const auto row = RowOf(part);
    return row && row->type == type;
  });
}

List<Ref<Part>> ExtraParts::GetViceEquipListByType(int type) const {
  // Type 0 skips the filter by type, so parts without a row get as far as the search, with an
  // empty name.
  const List<Ref<Part>> parts = type ? GetExtrapartsSubListByType(type) : GetExtraPartsSubListByShipId(0);
  return Where(parts, [](const Ref<Part>& part) {
    const auto row = RowOf(part);
    return Datas<Storage>().IsSearched(row ? ToText(row->name) : "");
  });
}
