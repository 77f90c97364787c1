// Tables of nations.
#include "core/lookups/nations.h"

#include "core/device/edition.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/pick.h"
#include "core/switches.h"
#include "data/tables/queries.h"
#include "engine/widgets/picture.h"
#include "tables/StdCountryFlag.h"
#include "tables/StdCountrySorting.h"

// The names given here are endings of text keys: "Japan" becomes "ID_CountryName_Japan". Changing
// one means changing the key in the texts.
static std::string NameOf(const std::string& nation) { return Localise("ID_CountryName_" + nation); }

std::string GameUtil::GetCountryName(int country) {
  return NameOf(Pick(
      country, 1,
      {"Japan", "American", "Germany", "England", "France", "SovietUnion", "China", "Poland", "Italy", "Netherlands"},
      "None"));
}
std::string GameUtil::GetSLGCountryName(int country) {
  switch (country) {
    case 0: return NameOf("All");
    case 8: return NameOf("Poland");
    case 16: return NameOf("China");
    case 19: return NameOf("Italy");
    case 21: return NameOf("Japan");
    // 2 to 6 are in a row, from American to SovietUnion; numbers that neither this list nor a case
    // above knows, such as 1 or 7, become "Other".
    default: return NameOf(Pick(country, 2, {"American", "Germany", "England", "France", "SovietUnion"}, "Other"));
  }
}

std::string GameUtil::GetFlagName(int id, CountryType type, Weak<Sprite> sprite) {
  // The atlas is set before the row is looked up, so it changes even when the result is empty.
  // CountryType_Chat leaves it as it is.
  if (sprite && type == CountryType_Small) sprite->atlas = "UI_BannerSamll";
  if (sprite && type == CountryType_Large) sprite->atlas = "UI_Banner";
  const auto row = FindMetaData<StdCountryFlag>(id);
  if (!row || gSwitches.NationalFlagShow)
    return "";   // the launcher's switch works the other way round than its name says
  return type == CountryType_Large ? row->flag1 : type == CountryType_Small ? row->flag2 : row->flag3;
}

List<int> GameUtil::PlayersFlags() {   // those of the rules' list, up to the first without a picture
  List<int> flags;
  // Ids must run from 1 without a gap, as the first missing row ends the list.
  for (int i = 1; const auto row = FindMetaData<StdCountrySorting>(i); ++i) {
    // The column for this SDK type may put another flag in this place; a value below 1 means that
    // the row's own number is the flag.
    const int chosen = NumberedColumn(row, "Sdk", VeridaSDKTypeDefine::GetSDKType()), flag = chosen < 1 ? i : chosen;
    // While flags are switched off, GetFlagName is empty for the first one already, so the list
    // stays empty.
    if (GetFlagName(flag, CountryType_Small).empty()) break;
    flags.push_back(flag);
  }
  return flags;
}

std::string GameUtil::GetShipBanner(int region) {
  constexpr int kTaiwan = 5, kJapan = 15;
  // Must come before the table, which has banners for both regions: outside the domestic area 5
  // gives "Taiwan_r" and 15 "Japan_r".
  if ((region == kTaiwan || region == kJapan) && IsDomesticArea()) return "";
  return Pick(region, 1, {"Thailand_r",    "USA_r",       "Germany_r", "England_r",   "Taiwan_r",  "Russia_r",
                          "HongKong_r",    "Poland_r",    "Franch_r",  "Indonesia_r", "Macao_r",   "Malaysia_r",
                          "Philippines_r", "Singapore_r", "Japan_r",   "China_r",     "Russia2_r", "Korea_r",
                          "Italy_r",       "Vietnam_r",   "japan",     "NewZealand_r"});
}
