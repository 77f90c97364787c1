// Sorts the packs, and remembers choices as "pack:0,2,-1,-1,-1,-1:end;" for each pack.
#include "data/global/shops/chain_packs.h"

#include <algorithm>

#include "core/device/game_prefs.h"
#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "tables/StdChainPack.h"
#include "tables/StdFeelPack.h"
#include "tables/Std_ALLGift_Classify.h"

// Sorts packs for the shop and keeps the player's picks on the device. The classify table gives
// the shelves, while ChainEventsOn gathers the packs that have a state in ChainPackDic into events
// by activity and keeps those that belong on a shelf. StateOf, IsSoldOut and PeriodOf then answer
// for a single pack. The picks are indices into the lists from OptionsFor; ChoicesFor and
// NoteChoice both start from ReadChoices, so a piece it rejects is gone from the stored text after
// the next NoteChoice.
List<Row<Std_ALLGift_Classify>> GlobalDatas::ChainShelves(int primaryType) {
  List<Row<Std_ALLGift_Classify>> shelves;
  for (const auto& row : RowsWhere(&Std_ALLGift_Classify::PrimaryType, primaryType)) {
    if (row->SecondaryType < 1 || row->ReallyID != 0 || !Std_ALLGift_ClassifyIsOpen(row)) continue;
    const auto same = std::ranges::find(shelves, row->SecondaryType, [](auto& shelf) { return shelf->SecondaryType; });
    if (same == shelves.end())
      shelves.push_back(row);
    else
      *same = row;   // the last one names it
  }
  return shelves;
}

// The pack's place is the table row whose ReallyID is its id. A pack without such a row stands on
// no shelf.
static bool StandsOn(const StdChainPack& pack, const Std_ALLGift_Classify& shelf) {
  const auto place = GetReallyIDStd_ALLGift_Classify(pack.id);
  return place && place->PrimaryType == shelf.PrimaryType &&
         (place->SecondaryType == shelf.SecondaryType || place->BelongToSecondaryType == shelf.SecondaryType);
}
List<ChainEvent> GlobalDatas::ChainEventsOn(const Std_ALLGift_Classify& shelf) {
  Dict<int, ChainEvent> events;
  // A pack without a table row is left out here, so every event holds at least one pack and
  // packs[0] below exists.
  for (const auto& [id, state] : Datas<Gifts>().ChainPackDic)
    if (const auto pack = GetMetaData<StdChainPack>(int(id))) events[pack->activityid].push_back(pack);
  List<ChainEvent> shown;
  for (auto& [activity, packs] : events) {
    // Must come before packs[0] is taken: the pack with the lowest index speaks for the whole
    // event with its viplv, rank and sort.
    packs = SortedBy(&StdChainPack::index, packs);
    const StdChainPack& first = *packs[0];
    // One pack on the shelf is enough to bring the whole event, including packs that have no place
    // there themselves.
    const bool isListed = AnyOf(packs, [&](auto& pack) { return StandsOn(*pack, shelf); });
    if (isListed && first.viplv <= int(Datas<Recharge>().CurVIPLV) && first.rank <= Datas<Player>().MilitaryRank())
      shown.push_back(packs);
  }
  Sort(shown, [](auto& one, auto& other) { return one[0]->sort < other[0]->sort; });
  return shown;
}

Ref<PROTO_CHAIN_PACK::TPack> GlobalDatas::StateOf(const StdChainPack& pack) {
  return ValueAt(Datas<Gifts>().ChainPackDic, std::uint32_t(pack.id));
}
bool GlobalDatas::IsSoldOut(const StdChainPack& pack) {
  const auto state = StateOf(pack);
  return state && int(state->BuyCount) >= pack.limit_count;
}

// 0 if the activity is unknown; ReadChoices takes 0 as "no end" and keeps such choices.
static std::uint32_t EventEnd(const StdChainPack& pack) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(pack.activityid);
  return activity ? activity->StopTime : 0;
}
Period GlobalDatas::PeriodOf(const StdChainPack& pack) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(pack.activityid);
  if (!activity) return {};
  Period period{activity->StartTime, activity->StopTime};
  if (pack.RestartType <= 0) return period;
  Period run = period;
  GameUtil::GetStartAndEndTimestamp(pack.RestartType, run.start, run.end, std::uint32_t(pack.ResetDate));
  // The part of the current run that lies within the event: an event from 100 to 1000 and a run
  // from 900 to 1500 give 900 to 1000.
  return {std::max(period.start, run.start), std::min(period.end, run.end)};
}

// Choices

List<Row<StdFeelPack>> GlobalDatas::OptionsFor(const StdChainPack& pack, int place) {
  // Places count from 0 but the columns from 1, so place 0 asks for number 1. The order by id
  // matters, as a stored choice is a position in this list.
  const int group = NumberedColumn(GetMetaData<StdChainPack>(pack.id), "free", place + 1);
  return group ? SortedBy(&StdFeelPack::id, RowsWhere(&StdFeelPack::gift, group)) : List<Row<StdFeelPack>>();
}

static std::string ChoicesKey() {   // he pays for what he has chosen himself
  return Format("{0}_{1}", ToText(PrefsType_OptionalGiftActive), Datas<Player>().RoleId());
}
static Dict<int, std::pair<ChainChoices, std::int64_t>> ReadChoices() {   // by pack, with the event's end
  Dict<int, std::pair<ChainChoices, std::int64_t>> all;
  for (const std::string& piece : Split(GamePrefs::GetString(ChoicesKey()), ";")) {
    const List<std::string> parts = Split(piece, ":");
    // Also skips an empty piece, such as what may follow the last semicolon.
    if (parts.size() != 3) continue;
    const List<std::string> options = Split(parts[1], ",");
    const auto end = ParseOrZero<std::int64_t>(parts[2]);
    ChainChoices choices;
    // A piece needs exactly six options. An end of 0 never runs out; any other end that has passed
    // drops the piece.
    if (options.size() != choices.size() || (end && end < CurServerTime())) continue;
    for (std::size_t i = 0; i < choices.size(); ++i) choices[i] = ParseOrZero(options[i]);
    all[ParseOrZero(parts[0])] = {choices, end};
  }
  return all;
}
ChainChoices GlobalDatas::ChoicesFor(const StdChainPack& pack) {
  ChainChoices choices;
  choices.fill(-1);
  const auto all = ReadChoices();
  if (const auto* kept = all.TryGet(pack.id)) choices = kept->first;
  for (int place = 0; place < int(choices.size()); ++place) {
    const int count = int(OptionsFor(pack, place).size());
    // The order of these two tests matters. With one option, a kept 2 first becomes 0 and so
    // passes the next test; with three options, a kept 3 is out of range and becomes -1. With no
    // options, whatever was kept becomes -1.
    if (count == 1) choices[place] = 0;
    if (choices[place] >= count) choices[place] = -1;
  }
  return choices;
}
void GlobalDatas::NoteChoice(const StdChainPack& pack, int place, int option) {
  // The text is written anew as a whole, so the other packs' choices must be read first or they
  // would be lost. ChoicesFor supplies this pack's other places; place must be 0 to 5.
  auto all = ReadChoices();
  ChainChoices choices = ChoicesFor(pack);
  choices[place] = option;
  all[pack.id] = {choices, EventEnd(pack)};
  std::string text;
  for (const auto& [id, kept] : all) {
    const auto& [c, end] = kept;
    text += Format("{0}:{1},{2},{3},{4},{5},{6}:{7};", id, c[0], c[1], c[2], c[3], c[4], c[5], end);
  }
  GamePrefs::SetString(ChoicesKey(), text);
}
