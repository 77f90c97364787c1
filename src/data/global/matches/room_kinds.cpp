// Wishes are given up from the last one on.
#include "data/global/matches/room_kinds.h"

#include "core/lookups/battle_names.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdGlobalRoom.h"

using Kind = StdGlobalRoom;
using Field = std::int32_t Kind::*;

// Finds the row of StdGlobalRoom that fits a kind after one of its values has changed. Like
// compares the columns it is given, as member pointers, and takes the first row that agrees in all
// of them. GetRoomChoices lists the values on offer; GetRoomKindWith and GetRoomKindIn turn a wish
// into a row, trying again with fewer columns if the full set finds none.
static Row<Kind> Like(const Kind& kind, const List<Field>& same) {   // the first in the table
  return FirstRow<Kind>([&](const Kind& row) {
    return std::ranges::all_of(same, [&](Field column) { return row.*column == kind.*column; });
  });
}

int GlobalDatas::ValueOf(const Kind& kind, RoomWish wish) {
  return wish == RoomWish::Battle ? kind.BattleMode : wish == RoomWish::Map ? kind.MapId : kind.PlayType;
}
List<RoomChoice> GlobalDatas::GetRoomChoices(const Kind& kind, RoomWish wish) {
  List<RoomChoice> choices;
  for (const auto& row : EveryRow<Kind>()) {
    // A battle mode needs only the same PlayMode, a play type also the same battle mode, and a map
    // both of these and the same play type.
    const bool isSameFight = wish == RoomWish::Battle || row->BattleMode == kind.BattleMode;
    const bool isSamePlay = wish != RoomWish::Map || row->PlayType == kind.PlayType;
    if (row->PlayMode != kind.PlayMode || !isSameFight || !isSamePlay) continue;
    const int value = ValueOf(*row, wish);
    const RoomChoice choice{value, wish == RoomWish::Battle ? GameUtil::GetRoomBattleModeName(value)
                                   : wish == RoomWish::Map  ? ToText(row->MapName)
                                                            : GameUtil::GetPlayTypeName(value)};
    // Choices are equal by value alone, so the name from the first such row stays.
    if (!choices.Contains(choice)) choices.push_back(choice);
  }
  return choices;
}

Row<Kind> GlobalDatas::GetRoomKindWith(const Kind& kind, RoomWish wish, int value) {
  Kind wished = kind;
  (wish == RoomWish::Battle ? wished.BattleMode : wish == RoomWish::Map ? wished.MapId : wished.PlayType) = value;
  // The wished column is in every attempt, so a row that is found has the value asked for. A new
  // battle mode may cost the play type and then the map, a new play type only the map; a new map
  // must fit exactly.
  List<List<Field>> attempts{{&Kind::PlayMode, &Kind::BattleMode, &Kind::MapId, &Kind::PlayType}};
  if (wish == RoomWish::Battle) attempts.push_back({&Kind::PlayMode, &Kind::BattleMode, &Kind::MapId});
  if (wish == RoomWish::Battle) attempts.push_back({&Kind::PlayMode, &Kind::BattleMode});
  if (wish == RoomWish::Play) attempts.push_back({&Kind::PlayMode, &Kind::BattleMode, &Kind::PlayType});
  for (const auto& same : attempts)
    if (const auto row = Like(wished, same)) return row;
  return Row<Kind>();
}
Row<Kind> GlobalDatas::GetRoomKindIn(RoomMode mode, const Kind& like) {
  Kind wished = like;
  wished.PlayMode = mode;
  // Given up from the back: the map, the play type, then the battle mode. PlayMode is never
  // dropped, so the result is empty only if that mode has no row.
  List<Field> same{&Kind::PlayMode, &Kind::BattleMode, &Kind::PlayType, &Kind::MapId};
  while (same.size() > 1 && !Like(wished, same)) same.pop_back();
  return Like(wished, same);
}

List<int> GlobalDatas::GetRoomSizes(const Kind& kind) {
  List<int> sizes;
  // Sizes 5, 3, 0, 0, 0 give 5 and 3. Empty sides are left out, so an index tells the side only if
  // no zero comes before it.
  for (const int size : {kind.NumTeam1, kind.NumTeam2, kind.NumTeam3, kind.NumTeam4, kind.NumTeam5})
    if (size > 0) sizes.push_back(size);
  return sizes;
}
std::string GlobalDatas::RoomSizeText(int one, int other) { return Localise("ID_Room_RoomPlayerNum", one, other); }
