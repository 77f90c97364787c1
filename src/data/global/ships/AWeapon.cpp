// Reads a weapon's record and its row of the rules.
#include "data/global/ships/AWeapon.h"

#include "data/gains/AProperty.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdPropShow.h"
#include "tables/StdWeapon.h"

// Reads a weapon through the server's record and the rules' row for its kind. The property sets
// for now, the next step and the maximum are built on first request and kept; nothing here notices
// a change in the record, so whoever makes one must call SetPropertyChanged. Buffs aren't kept:
// each call of GetWeaponBuff parses the row's texts again.
Ref<AWeapon> AWeapon::CreateWeapon(std::uint32_t kind, std::uint32_t slot, std::uint32_t ship, std::uint32_t level,
                                   std::uint32_t rank) {
  return New<AWeapon>(
      Record{.StdWeaponID = kind, .Rank = rank, .Level = level, .EquipedWarshipStdID = ship, .EquipedSlot = slot});
}

std::uint32_t AWeapon::StdWeaponID() const { return Weapon->StdWeaponID; }
std::uint32_t AWeapon::WeaponID() const { return Weapon->WeaponID; }
std::uint32_t AWeapon::Rank() const { return Weapon->Rank; }
std::uint32_t AWeapon::Level() const { return Weapon->Level; }
bool AWeapon::IsMaxLevel() const { return Rank() == kMaxRank && Level() == kMaxLevel; }
Row<StdWeapon> AWeapon::GetStdWeapon() const { return GetMetaData<StdWeapon>(StdWeaponID()); }
int AWeapon::GetStdWeaponType() const {
  const auto row = GetStdWeapon();
  return row ? row->Type : 0;
}

Ref<AProperty> AWeapon::GetWeaponProperty() {
  if (!mWeaponProperty) mWeaponProperty = AProperty(GetStdWeapon(), Rank(), Level());
  return mWeaponProperty;
}
Ref<AProperty> AWeapon::GetWeaponNextProperty() {
  if (IsMaxLevel()) return GetWeaponProperty();
  // Rank 3, level 4 goes to rank 3, level 5; rank 3, level 10 goes to rank 4, level 1.
  const bool isRankUp = Level() == kMaxLevel;
  if (!mWeaponNextProperty)
    mWeaponNextProperty = AProperty(GetStdWeapon(), Rank() + isRankUp, isRankUp ? 1 : Level() + 1);
  return mWeaponNextProperty;
}
Ref<AProperty> AWeapon::GetWeaponMaxProperty() {
  if (!mWeaponMaxProperty) mWeaponMaxProperty = AProperty(GetStdWeapon(), kMaxRank, kMaxLevel);
  return mWeaponMaxProperty;
}
// The maximum goes too: ranks don't alter it, but another kind does.
void AWeapon::SetPropertyChanged() { mWeaponProperty = mWeaponNextProperty = mWeaponMaxProperty = nullptr; }

// The row lists them in three texts, "301|302", "5|" and "1250|"; the latter two may be shorter.
static std::string PieceOf(const std::string& text, std::size_t at) {
  const List<std::string> pieces = Split(text, "|");
  // A text with too few pieces gives an empty one, which ReadBuff turns into 0 or no amount.
  return at < pieces.size() ? pieces[at] : "";
}

static WeaponBuff ReadBuff(const StdWeapon& weapon, std::size_t at) {
  WeaponBuff buff{.MBuffUnlockId = ParseOrZero(PieceOf(weapon.unlock_buff, at)),
                  .MBuffId = ParseOrZero(PieceOf(weapon.unlock_buffid, at))};
  const std::string amount = PieceOf(weapon.unlock_buffattr, at);   // in hundredths of a per cent
  // "1250" becomes "12.5%". Without an amount the text stays empty instead of showing "0%".
  if (!amount.empty()) buff.MBuffAtt = Format("{0}%", ParseOrZero<float>(amount) / 100);
  if (const auto show = GetMetaData<StdPropShow>(buff.MBuffId)) {
    buff.MBuffDesc = show->Name;
    buff.MBuffIcon = show->AttrIcon;
  }
  return buff;
}

AWeaponBuff::AWeaponBuff(Row<StdWeapon> weapon) {
  if (!weapon || weapon->unlock_buffid.empty()) return;
  // The ids decide how many buffs there are; the other two texts are only read at the same places.
  const std::size_t count = Split(weapon->unlock_buffid, "|").size();
  for (std::size_t i = 0; i < count; ++i) MWeaponBuffs.push_back(ReadBuff(*weapon, i));
}
AWeaponBuff AWeapon::GetWeaponBuff() const { return AWeaponBuff(GetStdWeapon()); }
