// Groups cards by value, and finds plays from the groups.
#include "data/cards/land_game_logic.h"

#include "engine/lang.h"

namespace Game::Land {
using enum LandPoker::Type;
constexpr int kAce = 14;   // the highest value in a line

static Cards WholeDeck() {
  Cards deck;
  for (const int colour : {COLOR_DIAMOND, COLOR_CLUB, COLOR_HEART, COLOR_SPADE})
    for (int value = 1; value <= 13; ++value) deck.push_back(colour + value);
  deck.push_back(COLOR_BLACK_JOKER);
  deck.push_back(COLOR_RED_JOKER);
  return deck;
}
const Cards LandPoker::cardData = WholeDeck();

int GetCardColor(int card) { return card & 0xF0; }
int GetCardLogicValue(int card) {
  const int value = card & 0x0F;
  return value == 0 ? 0 : GetCardColor(card) == 0x40 ? value + 2 : value < 3 ? value + 13 : value;
}
bool IsValidCard(int card) {
  const int value = card & 0x0F;
  return card == COLOR_BLACK_JOKER || card == COLOR_RED_JOKER ||
         (GetCardColor(card) <= COLOR_SPADE && value >= 1 && value <= 13);
}

// Helpers on lists of plays

static bool IsLower(const CardType& a, const CardType& b) { return a.Value() < b.Value(); }
Plays LandGameLogic::LowestFirst(Plays plays) {
  Sort(plays, IsLower);
  return plays;
}
static void SortHighestFirst(Plays& plays) {
  Sort(plays, [](const CardType& a, const CardType& b) { return b.Value() < a.Value(); });
}
static void Append(Cards& cards, const Cards& more) { cards.insert(cards.end(), more.begin(), more.end()); }
static void Append(Plays& plays, const Plays& more) { plays.insert(plays.end(), more.begin(), more.end()); }
void LandGameLogic::AddPairsOfTriples(const Plays& triples, int highest, Plays& pairs) {
  for (const CardType& triple : triples)
    if (triple.Value() <= highest) pairs.push_back({Double, {triple.cards[1], triple.cards[2]}});
}
static void RemoveTwos(Plays& groups) {   // they stand in no line
  const auto twos = std::ranges::find_if(groups, [](const CardType& group) { return group.Value() > kAce; });
  if (twos != groups.end()) groups.erase(twos);
}
static bool AddLongest(const Plays& lines, Plays& result) {   // of equal ones the lowest
  const CardType* longest = nullptr;
  for (std::size_t i = lines.size(); i-- > 0;)
    if (!longest || lines[i].cards.size() > longest->cards.size()) longest = &lines[i];
  if (longest) result.push_back(*longest);
  return longest;
}

// What a list is worth

static List<Cards> GroupsOf(const Cards& cards) {   // by value, in the order of the list; none: one is no card
  List<Cards> groups;
  for (const int card : cards) {
    const int value = GetCardLogicValue(card);
    if (value < 1) return {};
    const auto group = std::ranges::find_if(groups, [&](auto& one) { return GetCardLogicValue(one[0]) == value; });
    group == groups.end() ? groups.push_back({card}) : group->push_back(card);
  }
  return groups;
}
bool LandGameLogic::AnalysebCardData(const Cards& cards, AnalyseResult& result) const {
  const auto groups = GroupsOf(cards);
  for (const Cards& group : groups) {
    if (group.size() == 4) {
      ++result.fourCount;
      Append(result.fourCardData, group);
    }
    if (group.size() == 3) {
      ++result.threeCount;
      Append(result.threeCardData, group);
    }
    if (group.size() == 2) {
      ++result.doubleCount;
      Append(result.doubleCardData, group);
    }
    if (group.size() == 1) {
      ++result.signedCount;
      Append(result.signedCardData, group);
    }
  }
  return cards.empty() || !groups.empty();
}

static bool IsRow(const Cards& cards, int step) {   // of groups of that size
  const int highest = GetCardLogicValue(cards[0]);
  for (std::size_t i = 0; i < cards.size(); i += std::size_t(step))
    if (GetCardLogicValue(cards[i]) != highest - int(i) / step) return false;
  return highest <= kAce;
}
int LandGameLogic::GetCardType(const Cards& cards) const {
  const int count = int(cards.size());
  if (count < 2) return count ? Single : Error;
  if (count == 2 && cards[0] == COLOR_RED_JOKER && cards[1] == COLOR_BLACK_JOKER) return MissileCard;
  AnalyseResult found;
  if (!AnalysebCardData(cards, found)) return Error;
  const int triples = found.threeCount, pairs = found.doubleCount, singles = found.signedCount;
  if (found.fourCount) {
    if (found.fourCount > 1 || triples) return Error;
    return count == 4 ? BombCard : count == 6 ? FourTakeOne : count == 8 && pairs == 2 ? FourTakeTwo : Error;
  }
  if (triples) {
    if (triples > 1 && !IsRow(found.threeCardData, 3)) return Error;
    if (count == 3 * triples) return triples == 1 ? Three : ThreeLine;
    return count == 4 * triples                       ? ThreeLineTakeOne
           : count == 5 * triples && pairs == triples ? ThreeLineTakeTwo
                                                      : Error;
  }
  if (pairs)
    return singles ? Error : pairs == 1 ? Double : pairs > 2 && IsRow(found.doubleCardData, 2) ? DoubleLine : Error;
  return singles > 4 && IsRow(found.signedCardData, 1) ? SingleLine : Error;
}

bool LandGameLogic::CompareCard(const Cards& first, const Cards& next) const {
  const int firstType = GetCardType(first), type = GetCardType(next);
  if (firstType == Error || type == Error) return firstType == Error;
  if (type == MissileCard || firstType == MissileCard) return type == MissileCard;
  if (type == BombCard && firstType != BombCard) return true;
  if (type != firstType || next.size() != first.size()) return false;
  const auto worth = [&](const Cards& cards) {
    AnalyseResult found;
    AnalysebCardData(cards, found);
    const bool isFour = type == FourTakeOne || type == FourTakeTwo,
               isThree = type == ThreeLineTakeOne || type == ThreeLineTakeTwo;
    return GetCardLogicValue((isFour ? found.fourCardData : isThree ? found.threeCardData : cards)[0]);
  };
  return worth(next) > worth(first);
}

void LandGameLogic::SortCardList(Cards& cards) const {
  const auto order = [](int card) { return std::pair(GetCardLogicValue(card), card); };
  Sort(cards, [&](int a, int b) { return order(b) < order(a); });
}
bool LandGameLogic::RemoveCard(const Cards& played, Cards& hand) const {
  if (played.size() > hand.size() || hand.size() > MAX_COUNT) return false;
  Cards rest = hand;
  for (const int card : played) {
    const auto place = std::ranges::find(rest, card);
    if (place == rest.end()) return false;
    rest.erase(place);
  }
  hand = rest;
  return true;
}

void LandGameLogic::GetAllSpecialCard(const Cards& hand, CardGroups& table) const {
  for (const int type : {Single, Double, Three, BombCard, MissileCard}) table[type] = {};
  if (hand.size() < 2) return table[Single].push_back({Single, hand});
  if (hand[0] == COLOR_RED_JOKER && hand[1] == COLOR_BLACK_JOKER)
    table[MissileCard] = {{MissileCard, {hand[0], hand[1]}}};
  Cards singles;
  for (const Cards& group : GroupsOf(hand)) {
    if (group.size() == 1) singles.push_back(group[0]);
    if (group.size() == 2) table[Double].push_back({Double, group});
    if (group.size() == 3) table[Three].push_back({Three, group});
    if (group.size() == 4) table[BombCard].push_back({BombCard, group});
  }
  if (!singles.empty()) table[Single].push_back({Single, singles});
  for (const int type : {Double, Three, BombCard}) SortHighestFirst(table[type]);
}

// Lines

bool LandGameLogic::GetSingleLineList(const Cards& hand, Plays& lines) const {
  Cards run;
  const auto close = [&] {
    if (run.size() >= 5) lines.push_back({SingleLine, run});
    run.clear();
  };
  for (const int card : hand) {
    const int value = GetCardLogicValue(card), last = run.empty() ? 0 : GetCardLogicValue(run.back());
    if (value > kAce || value == last) continue;
    if (value != last - 1) close();
    run.push_back(card);
  }
  close();
  return !lines.empty();
}
static void FindLines(const Plays& groups, int type, Plays& lines) {
  constexpr std::size_t kLeast = 6;   // cards
  CardType run{type, {}};
  int last = 0;
  for (const CardType& group : groups) {
    if (group.Value() == last) continue;
    if (group.Value() != last - 1) {
      if (run.cards.size() >= kLeast) lines.push_back(run);
      run.cards.clear();
    }
    Append(run.cards, group.cards);
    last = group.Value();
  }
  if (run.cards.size() >= kLeast) lines.push_back(run);
}
bool LandGameLogic::GetDoubleLineList(const Plays& pairs, Plays& lines) const {
  FindLines(pairs, DoubleLine, lines);
  return !lines.empty();
}
bool LandGameLogic::GetThreeLineList(Plays& triples, Plays& lines) const {
  RemoveTwos(triples);
  FindLines(triples, ThreeLine, lines);
  return !lines.empty();
}

// What goes with triples and fours

bool LandGameLogic::GetSubListCard(const Cards& rest, int count, Cards& extra, bool lowestFirst) const {
  if (count < 1) return true;
  if (int(rest.size()) < count) return false;
  CardGroups table;
  GetAllSpecialCard(rest, table);
  const std::size_t wanted = extra.size() + std::size_t(count);
  if (const Plays& singles = table[Single]; !singles.empty() && int(singles[0].cards.size()) >= count) {
    Cards cards = singles[0].cards;
    SortCardList(cards);
    extra.insert(extra.end(), cards.rbegin(), cards.rbegin() + count);
    return true;
  }
  Cards order = rest;
  if (lowestFirst) std::reverse(order.begin(), order.end());
  Cards spare;   // second cards of a value: only when the values run out
  List<int> values;
  for (const int card : order) {
    if (extra.size() == wanted) return true;
    const int value = GetCardLogicValue(card);
    (values.Contains(value) ? spare : extra).push_back(card);
    if (!values.Contains(value)) values.push_back(value);
  }
  for (const int card : spare)
    if (extra.size() < wanted) extra.push_back(card);
  return extra.size() == wanted;
}
void LandGameLogic::GetLeftSingleNotInSet(const Cards& used, const Cards& hand, Cards& rest) const {
  for (const int card : hand)
    if (!used.Contains(card)) rest.push_back(card);
  SortCardList(rest);
}
CardType LandGameLogic::WithSingles(const CardType& plane, const Cards& hand) const {
  Cards rest, extra, play = plane.cards;
  GetLeftSingleNotInSet(plane.cards, hand, rest);
  if (!GetSubListCard(rest, int(plane.cards.size()) / 3, extra)) return {};
  SortCardList(extra);
  Append(play, extra);
  if (GetCardType(play) != ThreeLineTakeOne) return {};   // the rest was a triple, too
  return {ThreeLineTakeOne, play};
}
bool LandGameLogic::GetLeftDoubleNotInSet(const Cards& used, int count, const Plays& pairs, Plays& extra,
                                          bool fromEnd) const {
  for (std::size_t i = 0; i < pairs.size() && int(extra.size()) < count; ++i) {
    const CardType& pair = pairs[fromEnd ? pairs.size() - 1 - i : i];
    if (pair.cards.size() > 1 && !used.Contains(pair.cards[0]) && !used.Contains(pair.cards[1])) extra.push_back(pair);
  }
  return int(extra.size()) >= count;
}

// The longest that a hand offers

bool LandGameLogic::GetAllSingleLine(const Cards& hand, Plays& lines) const {
  Plays found;
  return GetSingleLineList(hand, found) && AddLongest(found, lines);
}
bool LandGameLogic::GetAllDoubleLine(const Cards& hand, CardGroups& table, Plays& lines) const {
  Plays &pairs = table[Double], found;
  RemoveTwos(pairs);
  AddPairsOfTriples(table[Three], kAce, pairs);
  if (pairs.size() < 3 || hand.size() < 6) return false;
  SortHighestFirst(pairs);
  GetDoubleLineList(pairs, found);
  AddLongest(found, lines);
  return !lines.empty();
}
bool LandGameLogic::GetAllThreeLine(const Cards&, CardGroups& table, Plays& lines) const {
  return GetThreeLineList(table[Three], lines);
}
static const CardType* LongestThat(const Plays& planes, const auto& fits) {   // of equal ones the highest
  const CardType* longest = nullptr;
  for (const CardType& plane : planes)
    if ((!longest || plane.cards.size() > longest->cards.size()) && fits(plane)) longest = &plane;
  return longest;
}
bool LandGameLogic::GetAllThreeLineTakeOne(const Cards& hand, CardGroups& table, Plays& lines) const {
  Plays planes;
  if (hand.size() <= 7 || !GetAllThreeLine(hand, table, planes)) return false;
  const CardType* plane =
      LongestThat(planes, [&](const CardType& one) { return WithSingles(one, hand).type != Error; });
  if (plane) lines.push_back(WithSingles(*plane, hand));
  return !lines.empty();
}
bool LandGameLogic::GetAllThreeLineTakeTwo(const Cards& hand, CardGroups& table, Plays& lines) const {
  Plays &pairs = table[Double], planes, extra;
  if (table[Three].empty() || pairs.size() < 2 || hand.size() <= 9) return false;
  pairs = LowestFirst(pairs);
  if (!GetAllThreeLine(hand, table, planes)) return false;
  const auto takes = [&](const CardType& plane) {
    extra.clear();
    return GetLeftDoubleNotInSet(plane.cards, int(plane.cards.size()) / 3, pairs, extra, true);
  };
  if (const CardType* plane = LongestThat(planes, takes)) {
    takes(*plane);
    lines.push_back({ThreeLineTakeTwo, plane->cards});
    for (const CardType& pair : extra) Append(lines.back().cards, pair.cards);
  }
  return !lines.empty();
}
bool LandGameLogic::GetBombCard(const CardGroups& table, Plays& bombs) const {
  const auto found = table.find(BombCard);
  if (found != table.end()) Append(bombs, LowestFirst(found->second));
  return found != table.end() && !found->second.empty();
}
bool LandGameLogic::GetMissileCard(const CardGroups& table, Plays& rocket) const {
  const auto found = table.find(MissileCard);
  if (found == table.end() || found->second.empty()) return false;
  rocket.push_back(found->second[0]);
  return true;
}

// What beats the table

Plays LandGameLogic::PartsOf(const Plays& lines, std::size_t length, int lowest) {
  Plays parts;
  for (const CardType& line : lines) {
    const std::size_t step = line.type == SingleLine ? 1 : line.type == DoubleLine ? 2 : 3, size = line.cards.size();
    for (std::size_t end = size; end >= length; end -= step)
      if (GetCardLogicValue(line.cards[end - 1]) > lowest)
        parts.push_back({line.type, Cards(line.cards.begin() + std::ptrdiff_t(end - length),
                                          line.cards.begin() + std::ptrdiff_t(end))});
  }
  return parts;
}
static void AddHigher(const Plays& groups, int value, Plays& ways) {   // lowest first
  for (const CardType& group : groups)
    if (group.Value() > value) ways.push_back(group);
}

void LandGameLogic::SearchOutCard(int type, const Cards& table, const Cards& hand, CardGroups& cards,
                                  Plays& ways) const {
  const int value = GetCardLogicValue(table[0]), lowest = GetCardLogicValue(table.back());
  Plays lines, &pairs = cards[Double], &triples = cards[Three];
  switch (type) {
    case Single:
      if (!cards[Single].empty())
        for (std::size_t i = cards[Single][0].cards.size(); i-- > 0;)
          if (const int card = cards[Single][0].cards[i]; GetCardLogicValue(card) > value)
            ways.push_back({Single, {card}});
      for (const Plays& groups : {LowestFirst(pairs), LowestFirst(triples)})
        for (const CardType& group : groups)
          if (group.Value() > value) ways.push_back({Single, {group.cards.back()}});
      return;
    case Double: {
      Plays split;
      AddPairsOfTriples(triples, kAce + 1, split);
      AddHigher(LowestFirst(pairs), value, ways);
      AddHigher(LowestFirst(split), value, ways);
      return;
    }
    case Three: return AddHigher(LowestFirst(triples), value, ways);
    case SingleLine:
      GetSingleLineList(hand, lines);
      return Append(ways, PartsOf(LowestFirst(lines), table.size(), lowest));
    case DoubleLine:
      RemoveTwos(pairs);
      AddPairsOfTriples(triples, kAce, pairs);
      SortHighestFirst(pairs);
      GetDoubleLineList(pairs, lines);
      return Append(ways, PartsOf(LowestFirst(lines), table.size(), lowest));
    case ThreeLine:
      GetThreeLineList(triples, lines);
      return Append(ways, PartsOf(LowestFirst(lines), table.size(), lowest));
    case ThreeLineTakeOne: return SearchThreeTakeOne(table, PlanesFor(table, hand, cards), hand, ways);
    case ThreeLineTakeTwo: {
      Plays spare;
      AddPairsOfTriples(triples, kAce + 1, spare);
      return SearchThreeTakeTwo(table, PlanesFor(table, hand, cards), pairs, spare, ways);
    }
    case FourTakeOne: return SearchFourTakeOne(table, hand, cards[BombCard], ways);
    case FourTakeTwo: return SearchFourTakeTwo(table, hand, cards, ways);
    case BombCard: return AddHigher(LowestFirst(cards[BombCard]), value, ways);
    default: return;
  }
}

Plays LandGameLogic::PlanesFor(const Cards& table, const Cards& hand, CardGroups& cards) const {
  AnalyseResult found;
  AnalysebCardData(table, found);
  if (found.threeCount == 1) return cards[Three];
  Plays planes;
  GetAllThreeLine(hand, cards, planes);
  return planes;
}
void LandGameLogic::SearchThreeTakeOne(const Cards& table, const Plays& planes, const Cards& hand, Plays& ways) const {
  AnalyseResult found;
  AnalysebCardData(table, found);
  const int triples = found.threeCount, lowest = GetCardLogicValue(found.threeCardData.back());
  for (const CardType& part : PartsOf(LowestFirst(planes), std::size_t(3 * triples), lowest)) {
    const CardType way = WithSingles(part, hand);
    if (way.type == Error) continue;
    ways.push_back(way);
    if (triples == 1) return;   // the lowest is enough
  }
}
void LandGameLogic::SearchThreeTakeTwo(const Cards& table, const Plays& planes, const Plays& pairs, const Plays& spare,
                                       Plays& ways) const {
  AnalyseResult found;
  AnalysebCardData(table, found);
  const int triples = found.threeCount, lowest = GetCardLogicValue(found.threeCardData.back());
  const Plays first = LowestFirst(pairs), rest = LowestFirst(spare);
  for (const CardType& part : PartsOf(LowestFirst(planes), std::size_t(3 * triples), lowest)) {
    Plays extra;
    if (!GetLeftDoubleNotInSet(part.cards, triples, first, extra, false) &&
        !GetLeftDoubleNotInSet(part.cards, triples, rest, extra, false))
      continue;
    SortHighestFirst(extra);
    ways.push_back({ThreeLineTakeTwo, part.cards});
    for (const CardType& pair : extra) Append(ways.back().cards, pair.cards);
  }
}
void LandGameLogic::SearchFourTakeOne(const Cards& table, const Cards& hand, const Plays& bombs, Plays& ways) const {
  for (const CardType& bomb : LowestFirst(bombs)) {
    Cards rest, extra, play = bomb.cards;
    GetLeftSingleNotInSet(bomb.cards, hand, rest);
    if (!GetSubListCard(rest, 2, extra)) continue;
    SortCardList(extra);
    Append(play, extra);
    if (CompareCard(table, play)) ways.push_back({FourTakeOne, play});
  }
}
void LandGameLogic::SearchFourTakeTwo(const Cards& table, const Cards&, CardGroups& cards, Plays& ways) const {
  Plays pairs = LowestFirst(cards[Double]), split;
  AddPairsOfTriples(cards[Three], kAce + 1, split);
  for (const CardType& pair : LowestFirst(split))
    if (pairs.size() < 2) pairs.push_back(pair);
  pairs = LowestFirst(pairs);
  for (const CardType& bomb : LowestFirst(cards[BombCard])) {
    if (pairs.size() < 2) return;
    Cards play = bomb.cards;
    Append(play, pairs[1].cards);
    Append(play, pairs[0].cards);
    if (CompareCard(table, play)) ways.push_back({FourTakeTwo, play});
  }
}

bool LandGameLogic::HelpOutCard(Cards& table, Cards& hand, Plays& ways) const {
  SortCardList(table);
  SortCardList(hand);
  const int type = GetCardType(table);
  if (type == Error || type == MissileCard) return false;
  CardGroups cards;
  GetAllSpecialCard(hand, cards);
  SearchOutCard(type, table, hand, cards, ways);
  if (type != BombCard) GetBombCard(cards, ways);
  GetMissileCard(cards, ways);
  return !ways.empty();
}
bool LandGameLogic::HelpOutCardManual(Cards& table, Cards& picked, Plays& ways) const {
  SortCardList(table);
  SortCardList(picked);
  const int type = GetCardType(table);
  if (type == Error || type == MissileCard) return false;
  CardGroups cards;
  GetAllSpecialCard(picked, cards);
  if (picked.size() == table.size()) SearchOutCard(type, table, picked, cards, ways);
  if (std::ranges::any_of(ways, [&](const CardType& way) { return way.type == type; })) return true;
  ways.clear();
  if (picked.size() == 2) return GetMissileCard(cards, ways);
  return picked.size() == 4 && type != BombCard && GetBombCard(cards, ways);
}

// What a finger meant, and what to lead with

bool LandGameLogic::HelpSlideCard(const Cards& slid, Plays& play) const {
  using Finder = bool (LandGameLogic::*)(const Cards&, CardGroups&, Plays&) const;
  Cards cards = slid;
  SortCardList(cards);
  CardGroups table;
  GetAllSpecialCard(cards, table);
  Plays found;
  GetAllSingleLine(cards, found);
  const std::size_t straight = found.empty() ? 0 : found[0].cards.size();
  Finder finder = nullptr;                                // none: a straight
  const auto offers = [&](Finder candidate, int type) {   // all of them change the table, so all are asked
    found.clear();
    (this->*candidate)(cards, table, found);
    return !found.empty() && found[0].type == type;
  };
  if (offers(&LandGameLogic::GetAllDoubleLine, DoubleLine) && straight <= found[0].cards.size() / 2)
    finder = &LandGameLogic::GetAllDoubleLine;
  if (offers(&LandGameLogic::GetAllThreeLine, ThreeLine)) finder = &LandGameLogic::GetAllThreeLine;
  if (offers(&LandGameLogic::GetAllThreeLineTakeOne, ThreeLineTakeOne)) finder = &LandGameLogic::GetAllThreeLineTakeOne;
  if (offers(&LandGameLogic::GetAllThreeLineTakeTwo, ThreeLineTakeTwo)) finder = &LandGameLogic::GetAllThreeLineTakeTwo;
  play.clear();
  finder ? (this->*finder)(cards, table, play) : GetAllSingleLine(cards, play);
  if (!play.empty()) return true;
  play.push_back({Error, slid});
  return false;
}

Cards LandGameLogic::HelpTrusteeCard(const Cards& given) const {
  Cards hand = given;
  SortCardList(hand);
  CardGroups table;
  GetAllSpecialCard(hand, table);
  Plays lines;
  if (GetAllSingleLine(hand, lines) || GetAllDoubleLine(hand, table, lines) ||
      GetAllThreeLineTakeTwo(hand, table, lines) || GetAllThreeLineTakeOne(hand, table, lines))
    return lines[0].cards;

  const Plays& triples = table[Three];
  const Cards single =
      table[Single].empty() || table[Single][0].cards.empty() ? Cards() : Cards{table[Single][0].cards.back()};
  Cards lead = single;
  int value = single.empty() ? kAce + 10 : GetCardLogicValue(single[0]);
  if (const Plays& pairs = table[Double]; !pairs.empty() && pairs[0].Value() <= value) {
    lead = pairs[0].cards;
    value = pairs[0].Value();
  }
  if (!triples.empty() && (single.empty() || table[Double].empty() || triples[0].Value() <= table[Double][0].Value())) {
    if (lead.size() == 2 && triples[0].cards.Contains(lead[0])) lead.clear();   // a pair that was split from it
    Append(lead, triples[0].cards);
  }
  if (!lead.empty()) return lead;
  Plays bombs = table[BombCard];
  Append(bombs, table[MissileCard]);
  return bombs.empty() ? Cards() : bombs[0].cards;
}
}
