// Reads the records of goods.
#include "data/global/market/goods_payload.h"

#include "data/tables/market.h"
#include "data/tables/meta_data.h"
#include "engine/lang/base64.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WEAPON.h"
#include "net/codec/codec.h"
#include "tables/StdItem_Stuff.h"

// Turns the text that a listing carries into a record: base64 to bytes, then bytes to the message
// type that the caller names. The typed functions each fix one such type, while
// DeSerializerGoodsByGoodsInfo picks among them by the item's kind and wraps the result in an Any.
// Text that can't be read gives null from the typed functions and an empty Any from the general
// one, so callers must test what they get.
template <class T>
static Ref<T> Read(const std::string& data) {   // a damaged record is no fault of ours: none, without a word
  const auto bytes = FromBase64(data);
  // Text that isn't base64 ends here, before the decoder sees it.
  if (!bytes) return nullptr;
  try {
    // Only a GameError counts as a damaged record; any other exception goes on to the caller.
    return Decode<T>(*bytes);
  } catch (const GameError&) {
    return nullptr;
  }
}

// This and the functions below are for callers that already know the kind of goods. The type named
// here must be the one that the record was written as.
Ref<PROTO_WEAPON::TWeaponData> GlobalDatas::DeSerializerWeaponData(const std::string& data) {
  return Read<PROTO_WEAPON::TWeaponData>(data);
}
Ref<PROTO_EXTRAPART::ExtraPartUnit> GlobalDatas::DeSerializerExtraPartData(const std::string& data) {
  return Read<PROTO_EXTRAPART::ExtraPartUnit>(data);
}
Ref<PROTO_MEMBER::TMemberEquipInfo> GlobalDatas::DeSerializerCommanderEquipData(const std::string& data) {
  return Read<PROTO_MEMBER::TMemberEquipInfo>(data);
}
Ref<PROTO_KEEPSAKE::TKeepsake> GlobalDatas::DeSerializerExclusiveData(const std::string& data) {
  return Read<PROTO_KEEPSAKE::TKeepsake>(data);
}
Ref<PROTO_SPECIAL_DEVICE::TDevice_info> GlobalDatas::DeSerializerSpecialDeviceData(const std::string& data) {
  return Read<PROTO_SPECIAL_DEVICE::TDevice_info>(data);
}
Ref<PROTO_SKILL_RUNES::TRunesInfo> GlobalDatas::DeSerializerSkillRunesData(const std::string& data) {
  return Read<PROTO_SKILL_RUNES::TRunesInfo>(data);
}
Ref<PROTO_LABORATORY::TTacticalManual> GlobalDatas::DeSerializerLaboratoryManualData(const std::string& data) {
  return Read<PROTO_LABORATORY::TTacticalManual>(data);
}
Ref<PROTO_ITEM::TCltItemInfo> GlobalDatas::DeSerializerItemInfoData(const std::string& data) {
  return Read<PROTO_ITEM::TCltItemInfo>(data);
}
Ref<PROTO_POKEMON::TPokemonData> GlobalDatas::DeSerializerPokemonData(const std::string& data) {
  return Read<PROTO_POKEMON::TPokemonData>(data);
}

template <class T>
static Any Found(const Ref<T>& record) {
  // Turns a null record into an empty Any instead of an Any that holds a null Ref, so one test on
  // the Any is enough.
  return record ? Any(record) : Any();
}

Any GlobalDatas::DeSerializerGoodsByGoodsInfo(std::uint32_t itemId, const std::string& data, std::uint32_t isItemTo) {
  // Goods that stack share one record type whatever the item is, so this comes before the item's
  // row is looked up and works even for an item without one.
  if (isItemTo != 1) return Found(DeSerializerItemInfoData(data));
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  // The row is needed to learn the kind. Empty data is turned away here, without an attempt to
  // decode it.
  if (!item || data.empty()) return {};
  // The kind in the item table decides the record type, since the listing itself only says whether
  // the goods are one of a kind. A further kind needs a case here as well as its own typed
  // function.
  switch (item->item_type) {
    case GoodsKind::Weapon: return Found(DeSerializerWeaponData(data));
    case GoodsKind::ExtraPart: return Found(DeSerializerExtraPartData(data));
    case GoodsKind::Pet: return Found(DeSerializerPokemonData(data));
    case GoodsKind::Device: return Found(DeSerializerSpecialDeviceData(data));
    case GoodsKind::Keepsake: return Found(DeSerializerExclusiveData(data));
    case GoodsKind::Rune: return Found(DeSerializerSkillRunesData(data));
    case GoodsKind::OfficerGear: return Found(DeSerializerCommanderEquipData(data));
    case GoodsKind::Book: return Found(DeSerializerLaboratoryManualData(data));
    // A kind without a case gives the same empty result as a record that can't be read, so callers
    // can't tell the two apart.
    default: return {};
  }
}
