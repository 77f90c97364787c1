// Sciences and donations, by the rules.
#include "data/global/guild/science.h"

#include "data/gains/property_values.h"
#include "data/global/guild/guild.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/tables/item_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetLevel.h"
#include "tables/StdFleetScience.h"
#include "tables/StdFleetScienceDonate.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"
using namespace PROTO_CLIENT_FLEET;

// Joins the rules of the guild's sciences with the guild's own progress, and lists what can be
// donated to them. GetScienceState gathers level and needs, and GetScienceEffect turns such a
// state into words. DonationsFor builds the choices, and GetHeldFor and MayUse then tell for a
// single donation how much there is and whether the player may give it.
ScienceState GetScienceState(int id) {
  ScienceState state{.row = FindMetaData<StdFleetScience>(id)};
  const auto guild = Datas<Guild>().GuildInfo;
  const auto science = Datas<Guild>().GetGuildScience(std::uint32_t(id));
  // The row is filled in already, so a science that the guild lacks can still be shown by its
  // rules, just not as known.
  if (!state.row || !science || !guild) return state;
  state.isKnown = true;
  state.level = std::min(int(science->ScienceLevel), int(state.row->MaxLevel));
  state.exp = science->ScienceExp;
  // Reads what the next level asks for; anything negative counts as 0.
  const auto next = [&](const char* column) { return std::max(NumberedColumn(state.row, column, state.level + 1), 0); };
  // At the highest level there is no next one, so needed keeps its starting value and the guild's
  // level isn't checked either.
  if (state.level < state.row->MaxLevel) state.needed = next("exp");
  // Holds the level that is required, not the difference: a guild of level 3 facing a demand for 5
  // gets 5.
  if (state.needed > 0 && int(guild->level) < next("fleet_level")) state.missingGuildLevel = next("fleet_level");
  return state;
}
bool AreSciencesOpen() {
  const auto guild = Datas<Guild>().GuildInfo;
  const auto level = guild ? FindMetaData<StdFleetLevel>(guild->level) : Row<StdFleetLevel>();
  return level && level->Science_open == 1;
}

enum ScienceKind { HarbourExp = 0, Reserves = 1, Places = 11, Wheel = 12, Skill = 13, WarPlaces = 14 };

static double SkillValue(int skillId, int level) {   // in percent
  const PropertyData given = GameUtil::GetScienceProperty(skillId, level);
  const auto shown = FindMetaData<StdPropShow>(given.ID);
  // A conversion of practically 0 counts as unset and falls back to 0.01, so a value of 250 reads
  // as 2.5.
  return double(given.Value) * (shown && std::abs(shown->Conversion) > 0.000001 ? double(shown->Conversion) : 0.01);
}
std::string GetScienceEffect(const ScienceState& science, ScienceWords words) {
  // The row must be set. A science at level 0 is described by what its first level would give.
  const int level = std::max(science.level, 1), value = NumberedColumn(science.row, "result_value", level);
  const bool isRow = words == ScienceWords::Row;
  if (value < 1) return "";
  switch (science.row->result_type) {
    case HarbourExp:
      return Localise(isRow ? "ID_GuildScience_LevelUP_NavalPortExp" : "ID_GuildScience_ExpAdvance", value);
    case Reserves: return Localise("ID_GuildScience_LevelUP_AddExperience", value);
    case Places:
      // The row's words wrap the finished amount in a second text; elsewhere one text does.
      return isRow ? Localise("ID_GuildScience_KJXG", Localise("ID_GuildScience_YBDY", value))
                   : Localise("ID_GuildScience_MaxMember", value);
    case WarPlaces:
      return isRow ? Localise("ID_GuildScience_KJXG", Localise("ID_GuildScience_ZSDY", value))
                   : Localise("ID_GuildScience_ZSMaxMember", value);
    // The level picks the text itself, so each level needs its own: level 3 uses the id that ends
    // in _3.
    case Wheel: return Localise(Format("ID_GuildScience_LevelUP_AddLotteryProbability_{0}", level));
    // Here the value is the id of a skill and not an amount, so the number shown has to be looked
    // up for the level.
    case Skill: return Localise(ToText(science.row->effect), NumberText(SkillValue(value, level), "0.0"));
    default: return Localise("ID_GuildScience_LevelUP_MaxNum", value);
  }
}

static List<DonationChoice> ForLevel() {
  constexpr int kDonations = 24;   // item_type
  List<DonationChoice> all;
  // Each item of the kind is a choice with only a first donation: one piece, with param2 as its
  // integral and param1 as its exp.
  for (const auto& item : RowsWhere(&StdItem_Stuff::item_type, kDonations))
    all.push_back(
        {.first = {EDonateTYpe_Item, item->id, 1, int(item->item_to_xxx_param2), int(item->item_to_xxx_param1)}});
  return all;
}
static Donation InColumn(const Row<StdFleetScienceDonate>& row, int place, int list) {
  const auto column = [&](const char* name) { return NumberedColumn(row, name, place); };
  // At least one piece is asked for, even if the rules give 0.
  return {column("donate_type"),     column("donate_type_value"), std::max(column("donate_type_num"), 1),
          column("donate_integral"), column("donate_exp"),        list};
}
List<DonationChoice> DonationsFor(int science) {
  if (science == 0) return ForLevel();
  const auto row = FindMetaData<StdFleetScience>(science);
  const auto ways = row ? FindMetaData<StdFleetScienceDonate>(row->upgrade_Id) : Row<StdFleetScienceDonate>();
  if (!ways) return {};
  // Two choices with two donations each: places 1 and 11 share the first list, 2 and 22 the
  // second.
  return {{InColumn(ways, 1, ways->donationlist1), InColumn(ways, 11, ways->donationlist1)},
          {InColumn(ways, 2, ways->donationlist2), InColumn(ways, 22, ways->donationlist2)}};
}

static bool IsGuildMoney(int item) { return item == ItemId::Gold || item == ItemId::Diamonds; }
std::int64_t GetHeldFor(const Donation& donation) {
  if (donation.type == EDonateTYpe_Currency) return GameUtil::GetCurrencyNum(donation.what);
  // Gold and diamonds of the guild lie in its share pool; all other items are counted in the
  // player's storage.
  if (donation.type != EDonateTYpe_Fleet_Currency || !IsGuildMoney(donation.what))
    return std::int64_t(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(donation.what)));
  const auto held = Datas<Guild>().GetGuildShareItem(std::uint32_t(donation.what));
  // What the pool doesn't list counts as 0.
  return held ? std::int64_t(held->llCount) : 0;
}
bool MayUse(const Donation& donation) {
  constexpr int kDiamonds = 1, kGold = 2;   // currencies that an item stands for
  // Type 0 is an empty donation and can't be used; what isn't the guild's needs no permission.
  if (donation.type != EDonateTYpe_Fleet_Currency) return donation.type != 0;
  const auto item = FindMetaData<StdItem_Stuff>(donation.what);
  const bool isMoney = item && (item->item_to_xxx_param1 == kDiamonds || item->item_to_xxx_param1 == kGold);
  // The guild's money needs a post with FleetGoldShow, while its other goods need only be known to
  // the rules.
  return item && (!isMoney || Datas<Guild>().GetState("FleetGoldShow"));
}
