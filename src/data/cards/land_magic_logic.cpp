// Wild cards take every value in turn. The order in which the values come decides which of two equal readings stays.
#include "data/cards/land_magic_logic.h"

#include <algorithm>

#include "engine/lang.h"

namespace Game::Land {
using enum LandPoker::Type;
// As logic values these are 14, 15 and then 6 to 13, so a wild card never stands for a 3, 4 or 5.
// Trying the ace first matters to CompareResult, which keeps whatever comes first and then takes
// only a lower reading as the second.
constexpr int kValues[] = {1, 2, 6, 7, 8, 9, 10, 11, 12, 13};   // that wild cards take, in this order
constexpr int kAce = 14, kTwo = 15;
// The ends of kValues by logic value, not by position: a 6 counts least, a two most, and the ace
// comes just below it.
constexpr int kLowest = COLOR_MAGIC | 6, kHighest = COLOR_MAGIC | 2, kBelowHighest = COLOR_MAGIC | 1;

static bool IsVirtual(int card) { return GetCardColor(card) == COLOR_MAGIC; }
// An unassigned wild card is worth 0, so it never equals or beats a real card; it has to get a
// value before it can count in a play.
static int ValueOf(int card) { return card == MagicCard ? 0 : GetCardLogicValue(card); }
// Keeps the value and swaps the suit for the wild one. Suits above spades, as the jokers have,
// give 0, which callers read as "no wild card can stand in for this".
static int VirtualOf(int card) { return GetCardColor(card) <= COLOR_SPADE ? COLOR_MAGIC | (card & 0x0F) : 0; }
static int CountVirtual(const Cards& cards) { return int(std::ranges::count_if(cards, IsVirtual)); }
static Cards Times(int count, int card) { return Cards(std::size_t(count), card); }
static Cards Join(Cards cards, const Cards& more) {
  cards.insert(cards.end(), more.begin(), more.end());
  return cards;
}
static void Append(Plays& plays, const Plays& more) { plays.insert(plays.end(), more.begin(), more.end()); }

// The object lives for one call, so nothing is carried over between calls except the order of the
// lists, which the search may sort in place.
Plays GetMagicCardType(Cards& picked, int magicCard, Cards& hand) {
  return LandMagicLogic().MagicSelfSideOutCardManual(picked, magicCard, hand);
}
Plays GetMagicTipsCards(Cards& table, int magicCard, Cards& hand) {
  return LandMagicLogic().MagicHelpOutCard(table, magicCard, hand);
}
Plays GetMagicTipsCardsManual(Cards& table, Cards& picked, int magicCard, Cards& hand) {
  return LandMagicLogic().MagicHelpOutCardManual(table, picked, magicCard, hand);
}
Plays GetMagicSlideCards(const Cards& slid, int magicCard) {
  return LandMagicLogic().MagicHelpSlideCard(slid, magicCard);
}

// What differs from the plain rules

int LandMagicLogic::GetRandomMagicCard(int random) {
  // The remainder picks the value and the next higher bits the suit. For 37, 37 % 10 = 7 gives the
  // jack (11) and 37 / 16 % 4 = 2 gives hearts, together 0x2B.
  return kValues[std::size_t(random) % std::size(kValues)] | (random / 16 % 4) << 4;
}
void LandMagicLogic::UpdateMagicCardList(int magicCard, Cards& hand) {
  // Values are compared, not whole cards, so all suits of the magic card's value turn wild. The
  // original suit is lost from the hand here.
  for (int& card : hand)
    if (ValueOf(card) == ValueOf(magicCard)) card = MagicCard;
}
int LandMagicLogic::GetMagicCardCount(const Cards& cards) { return int(std::ranges::count(cards, MagicCard)); }

bool LandMagicLogic::AnalysebCardData(const Cards& cards, AnalyseResult& result) const {
  // A list that still holds an unassigned wild card counts as invalid and leaves the result
  // untouched. Callers therefore assign values first.
  return !cards.Contains(MagicCard) && LandGameLogic::AnalysebCardData(cards, result);
}
void LandMagicLogic::SortCardList(Cards& cards) const {
  constexpr int kAboveJokers = 18;
  // Wild cards get 18, above the red joker's 17, and so come first; ReadPicked and Hand skip them
  // by count and rely on this. Equal values are ordered by the card's byte, which makes the order
  // the same however the list came in.
  const auto order = [](int card) { return std::pair(card == MagicCard ? kAboveJokers : ValueOf(card), card); };
  std::ranges::sort(cards, [&](int a, int b) { return order(b) < order(a); });
}
bool LandMagicLogic::RemoveCard(const Cards& played, Cards& hand) const {
  if (hand.size() > MAX_COUNT) return false;
  // Cards are taken from a copy, so a card missing halfway through leaves the real hand as it was.
  Cards rest = hand;
  for (const int card : played) {
    // A play names wild cards by the value they took, while the hand holds them as MagicCard, so
    // each one is paid for with a MagicCard.
    const auto found = std::ranges::find(rest, IsVirtual(card) ? MagicCard : card);
    if (found == rest.end()) return false;
    rest.erase(found);
  }
  hand = rest;
  return true;
}
// Bombs: a natural one beats a soft one of any value, four wild cards beat both, and the rocket everything.
bool LandMagicLogic::CompareCard(const Cards& first, const Cards& next) const {
  // Ranks bombs: 3 for four wild cards, 2 for a natural bomb, 1 for a soft one, 0 for everything
  // else. Four wild cards are tested first, because unassigned ones cannot be read as a play.
  const auto strength = [this](const Cards& cards) {
    if (cards.size() == 4 && (GetMagicCardCount(cards) == 4 || CountVirtual(cards) == 4)) return 3;
    return GetCardType(cards) != BombCard ? 0 : CountVirtual(cards) ? 1 : 2;
  };
  const int before = strength(first), after = strength(next);
  // Different ranks decide without looking at values: a natural bomb of threes (2) beats a soft
  // one of aces (1). Four wild cards against four wild cards is no win. Two bombs of equal rank
  // below that go on to the plain comparison.
  if (before && after && (before != after || before == 3)) return after > before;
  // From here on one side at most is four wild cards and the other is no bomb, so only the rocket
  // remains to be told apart.
  if (before == 3) return GetCardType(next) == MissileCard;
  if (after == 3) return GetCardType(first) != MissileCard;
  return LandGameLogic::CompareCard(first, next);
}
bool LandMagicLogic::GetSubListCard(const Cards& rest, int count, Cards& extra, bool lowestFirst) const {
  if (count < 1) return true;
  if (int(rest.size()) < count) return false;
  Cards order = rest;
  // `rest` comes highest first, so reading it from the low end takes a reversal.
  if (lowestFirst) std::reverse(order.begin(), order.end());
  List<int> values;
  for (const int card : order) {
    if (int(values.size()) == count) break;
    // Kickers must differ in value, and neither wild cards nor jokers are given away. From K K 9 8
    // with a count of 2, lowest first gives 8 and 9, highest first K and 9.
    if (card == MagicCard || ValueOf(card) > kTwo || values.Contains(ValueOf(card))) continue;
    values.push_back(ValueOf(card));
    extra.push_back(card);
  }
  // Cards already in `extra` count as well, so callers pass an empty list. On false it may hold a
  // part of what was asked for.
  return int(extra.size()) >= count;
}
void LandMagicLogic::GetLeftSingleNotInSet(const Cards& used, const Cards& hand, Cards& rest) const {
  // Used cards are left out one by one, not by value, so a fourth card of a triple's value stays
  // among the rest.
  for (const int card : hand)
    if (card != MagicCard && ValueOf(card) <= kTwo && !used.Contains(card)) rest.push_back(card);
  // GetSubListCard takes its direction from this order.
  SortCardList(rest);
}

// Equal readings

static bool AreAlike(const Cards& a, const Cards& b) { return std::ranges::equal(a, b, {}, ValueOf, ValueOf); }
// A reading that is there already only changes which of its cards are wild.
static void AddNew(const CardType& play, Plays& plays) {
  for (CardType& known : plays)
    if (AreAlike(known.cards, play.cards)) {
      // The later reading replaces the cards but keeps the place in the list, so the order of the
      // ways does not change.
      if (CountVirtual(known.cards) != CountVirtual(play.cards)) known.cards = play.cards;
      return;
    }
  plays.push_back(play);
}
static void AddNew(const Plays& more, Plays& plays) {
  for (const CardType& play : more) AddNew(play, plays);
}

// What a pick can be

// Keeps the lowest and the highest. While there is one, a higher one is lost: the order of values decides.
static void CompareResult(const CardType& play, Plays& known) {
  // Of two readings with the same value, the one with fewer wild cards stays.
  const auto takeIfPlainer = [&](CardType& same) {
    if (CountVirtual(play.cards) < CountVirtual(same.cards)) same.cards = play.cards;
  };
  if (known.empty()) return known.push_back(play);
  if (known.size() == 1) {
    // The second place is open only to a lower reading. With 10 J Q K and a wild card, the ace
    // comes first (14) and then the 9 gives 13, so both stay. With 7 8 9 10 the 6 comes first
    // (10), and the jack's reading (11) is dropped.
    if (play.Value() < known[0].Value()) return known.push_back(play);
    if (play.Value() == known[0].Value()) takeIfPlainer(known[0]);
    return;
  }
  // The second reading was put behind the first although it is lower, so the two are sorted before
  // front and back are taken as lowest and highest.
  std::ranges::stable_sort(known, {}, &CardType::Value);
  CardType &lowest = known[0], &highest = known.back();
  if (play.Value() < lowest.Value())
    lowest.cards = play.cards;
  else if (play.Value() == lowest.Value())
    takeIfPlainer(lowest);
  else if (play.Value() > highest.Value())
    highest.cards = play.cards;
  else if (play.Value() == highest.Value())
    takeIfPlainer(highest);
}

static bool IsRow(const Cards& cards, int step) {   // of groups of that size, without twos
  // Looks only at the first card of each group; the cards must already be grouped by value. For K
  // K Q Q J J with a step of 2, index 4 has to be 13 - 2 = 11.
  for (std::size_t i = 0; i < cards.size(); i += std::size_t(step))
    if (ValueOf(cards[i]) != ValueOf(cards[0]) - int(i) / step) return false;
  return !cards.empty() && ValueOf(cards[0]) <= kAce;
}
static Cards Without(const Cards& cards, const Cards& taken) {
  Cards rest = cards;
  // Every taken card has to be in `cards`, since erasing the end iterator is undefined. One copy
  // goes per taken card, which matters because assigned wild cards can be identical.
  for (const int card : taken) rest.erase(std::ranges::find(rest, card));
  return rest;
}
// Reads one assignment of the wild cards and files each play that uses all of the cards under its
// type. Main cards are put before the kickers, because a play's value is read from its first card.
void LandMagicLogic::AnalysebCardType(Cards cards, Readings& readings) const {
  const int size = int(cards.size());
  const auto read = [&](int type, const Cards& play) { CompareResult({type, play}, readings[type]); };
  // Two cards can only be a pair here, so they need neither sorting nor counting.
  if (size == 2) {
    if (ValueOf(cards[0]) == ValueOf(cards[1])) read(Double, cards);
    return;
  }
  SortCardList(cards);
  AnalyseResult found;
  AnalysebCardData(cards, found);
  const int triples = found.threeCount, pairs = found.doubleCount, singles = found.signedCount;
  const Cards &three = found.threeCardData, &four = found.fourCardData;
  if (triples == 1 && size == 3) read(Three, three);
  // A lone triple may be of any value, even twos; several must follow each other and end at the
  // ace at most.
  if (triples == 1 || (triples > 1 && IsRow(three, 3))) {
    if (triples > 1 && size == 3 * triples) read(ThreeLine, three);
    // The kickers are whatever is left over, whether single cards or a pair. With pairs, as many
    // different ones as triples are needed, so the count of pairs is checked as well as the size.
    if (size == 4 * triples) read(ThreeLineTakeOne, Join(three, Without(cards, three)));
    if (size == 5 * triples && pairs == triples) read(ThreeLineTakeTwo, Join(three, found.doubleCardData));
  }
  if (found.fourCount == 1) {
    if (size == 4) read(BombCard, four);
    // Two cards beside the four are either two single ones or one pair, so without singles the
    // pair is taken.
    if (size == 6) read(FourTakeOne, Join(four, singles ? found.signedCardData : found.doubleCardData));
    if (size == 8 && pairs == 2) read(FourTakeTwo, Join(four, found.doubleCardData));
  }
  if (pairs >= 3 && size == 2 * pairs && IsRow(found.doubleCardData, 2)) read(DoubleLine, found.doubleCardData);
  if (singles >= 5 && size == singles && IsRow(found.signedCardData, 1)) read(SingleLine, found.signedCardData);
}

// Three wild cards and one other one, or a pair: the wild ones are as low and as high as they can be.
static Plays ThreeWildWith(const Cards& rest) {
  // Works out by hand what would otherwise take 10 * 10 * 10 assignments.
  const bool isPair = rest.size() == 2;
  const int type = isPair ? ThreeLineTakeTwo : ThreeLineTakeOne, value = ValueOf(rest[0]);
  const bool isHighest = value == ValueOf(kHighest), isLowest = value == ValueOf(kLowest);
  // Three wild 6s beside a 6 would be a bomb, not a triple with a card. So two of them join that 6
  // and the third becomes a two: 6 6 6 2. Beside a two, the highest reading is 2 2 2 A in the same
  // way. With a pair, one wild card completes the triple and the other two form the new pair.
  const Cards low = Join(Times(3, kLowest), rest), high = Join(Times(3, kHighest), rest);
  if (isPair)
    return {{type, isLowest ? Join(Join({kLowest}, rest), Times(2, kHighest)) : low},
            {type, isHighest ? Join(Join({kHighest}, rest), Times(2, kBelowHighest)) : high}};
  return {{type, isLowest ? Cards{kLowest, kLowest, rest[0], kHighest} : low},
          {type, isHighest ? Cards{kHighest, kHighest, rest[0], kBelowHighest} : high}};
}
Plays LandMagicLogic::ReadPicked(Cards& picked, int magicCard) const {
  SortCardList(picked);
  const int size = int(picked.size()), wild = GetMagicCardCount(picked);
  // Sorting has put the wild cards in front, so all others start right behind them.
  const Cards others(picked.begin() + wild, picked.end());
  if (!size || wild > 4) return {};
  if (wild == size) {
    // Indexed by the number of wild cards less one. Alone, they have no free choice but take the
    // value of the magic card itself.
    constexpr int kTypes[] = {Single, Double, Three, BombCard};
    return {{kTypes[wild - 1], Times(wild, VirtualOf(magicCard))}};
  }
  if (wild == 3 && size == 4) {
    Plays readings = ThreeWildWith(others);
    // Three wild cards can also join the fourth card as a bomb, unless it is a joker, for which
    // VirtualOf gives 0.
    if (const int same = VirtualOf(others[0])) readings.push_back({BombCard, Join(Times(3, same), others)});
    return readings;
  }
  // Two different cards beside three wild ones are not caught here and go through the full search,
  // where a straight may come out, too.
  if (wild == 3 && size == 5 && ValueOf(others[0]) == ValueOf(others[1])) return ThreeWildWith(others);
  if (!wild) {
    const int type = GetCardType(picked);
    return type == Error ? Plays() : Plays{{type, picked}};
  }
  // Tries 10 assignments for one wild card and 10000 for four, which is why the simpler picks are
  // answered above.
  const Readings readings =
      EnumCardType(picked, [this](Cards& assigned, Readings& known) { AnalysebCardType(assigned, known); });
  Plays all;
  for (const auto& [type, plays] : readings) Append(all, plays);
  return all;
}

static bool HasBothJokers(const Cards& hand) {
  return hand.Contains(COLOR_BLACK_JOKER) && hand.Contains(COLOR_RED_JOKER);
}
// Wild cards go alone only at the end, or four together; a joker leaves the other one only then.
static bool IsAllowed(const Cards& picked, bool isEnd, const Cards& hand) {
  const int wild = LandMagicLogic::GetMagicCardCount(picked);
  if (isEnd && LandMagicLogic::GetMagicCardCount(hand) == int(hand.size())) return true;
  // An empty pick ends here as well, with 0 wild cards out of 0, so there is a first card to look
  // at below.
  if (wild == int(picked.size()) && wild < 4) return false;
  return picked.size() > 1 || ValueOf(picked[0]) <= kTwo || !HasBothJokers(hand);
}
Plays LandMagicLogic::MagicSelfSideOutCardManual(Cards& picked, int magicCard, Cards& hand) const {
  if (picked.empty() || picked.size() > hand.size()) return {};
  SortCardList(picked);
  SortCardList(hand);
  return IsAllowed(picked, true, hand) ? ReadPicked(picked, magicCard) : Plays();
}

// Each choice of values

LandMagicLogic::Readings LandMagicLogic::EnumCardType(const Cards& cards, const EnumCardTypeFunc& use) const {
  Readings readings;
  const int wild = GetMagicCardCount(cards);
  Cards others;
  std::ranges::copy_if(cards, std::back_inserter(others), [](int card) { return card != MagicCard; });
  // Without a wild card `use` is never called and the result is empty, so callers handle such
  // hands separately.
  if (wild < 1 || wild > 4) return readings;
  const auto choose = [&](auto& self, const Cards& chosen) -> void {   // the first one changes slowest
    if (int(chosen.size()) == wild) {
      // Each call gets a list of its own that it may sort or change. The wild cards stand in
      // front, not in order of value.
      Cards assigned = Join(chosen, others);
      return use(assigned, readings);
    }
    // Goes on until each wild card has a value. For two, the order is A A, A 2, A 6 and so on; 6 A
    // comes later again with the same cards as A 6, and `use` has to cope with such repeats.
    for (const int value : kValues) self(self, Join(chosen, {COLOR_MAGIC | value}));
  };
  choose(choose, {});
  return readings;
}

// The longest lines of a hand whose wild cards have their values; triples lend a pair to lines of pairs.
Plays LandMagicLogic::LinesOf(const Cards& assigned, int type) const {
  Plays lines;
  if (type == SingleLine) {
    GetSingleLineList(assigned, lines);
    return lines;
  }
  CardGroups groups;
  GetAllSpecialCard(assigned, groups);
  if (type == ThreeLine) {
    GetThreeLineList(groups[Three], lines);
    return lines;
  }
  // The reference stays good even if groups[Three] adds an entry below, as std::map does not move
  // its elements.
  Plays& pairs = groups[Double];
  AddPairsOfTriples(groups[Three], kAce, pairs);
  std::erase_if(pairs, [](const CardType& pair) { return pair.Value() > kAce; });
  // Natural and borrowed pairs are brought into one common order, highest first, as the line
  // search expects its lists.
  pairs = LowestFirst(pairs);
  std::reverse(pairs.begin(), pairs.end());
  GetDoubleLineList(pairs, lines);
  return lines;
}
Plays LandMagicLogic::Lines(const Cards& cards, int type) const {
  // The same line turns up under many assignments, so AddNew merges the repeats. A hand without
  // wild cards yields nothing here; LinesOf serves those.
  return EnumCardType(cards, [&](Cards& assigned, Readings& known) {
    SortCardList(assigned);
    AddNew(LinesOf(assigned, type), known[type]);
  })[type];
}

// What a finger meant

static const CardType* FilterCardList(const Plays& plays) {   // the longest; else the lowest, the one with fewest wild
  const auto order = [](const CardType& play) {
    return std::tuple(-int(play.cards.size()), play.Value(), CountVirtual(play.cards));
  };
  // Of equal plays the first one wins. The pointer leads into `plays` and is good only as long as
  // that list is unchanged; it is null for an empty list.
  const auto best = std::ranges::min_element(plays, {}, order);
  return best == plays.end() ? nullptr : &*best;
}
CardType LandMagicLogic::WithKickers(const CardType& plane, int type, const Cards& assigned) const {
  // Each triple of the plane takes one kicker. If there are not enough, the result has the type
  // Error, which SlideLine drops.
  const int count = int(plane.cards.size()) / 3;
  if (type == ThreeLineTakeOne) {
    Cards rest, extra;
    GetLeftSingleNotInSet(plane.cards, assigned, rest);
    // False asks for the highest cards first; the pairs below are taken from the upper end as
    // well.
    return GetSubListCard(rest, count, extra, false) ? CardType{type, Join(plane.cards, extra)} : CardType();
  }
  CardGroups groups;
  GetAllSpecialCard(assigned, groups);
  AddPairsOfTriples(groups[Three], kAce, groups[Double]);
  Plays pairs;
  if (!GetLeftDoubleNotInSet(plane.cards, count, LowestFirst(groups[Double]), pairs, true)) return {};
  CardType play{type, plane.cards};
  for (const CardType& pair : pairs) play.cards = Join(play.cards, pair.cards);
  return play;
}
Plays LandMagicLogic::SlideLine(const Cards& cards, int type) const {
  constexpr std::size_t kLeastWithKickers = 10;
  const bool hasKickers = type == ThreeLineTakeOne || type == ThreeLineTakeTwo;
  // Below ten cards neither kind of plane with kickers is looked for, not even two triples with
  // two single cards, which make eight.
  if (hasKickers && cards.size() < kLeastWithKickers) return {};
  return EnumCardType(cards, [&](Cards& assigned, Readings& known) {
    SortCardList(assigned);
    const Plays lines = LinesOf(assigned, hasKickers ? int(ThreeLine) : type);
    const CardType* line = FilterCardList(lines);
    const CardType play = !line ? CardType() : hasKickers ? WithKickers(*line, type, assigned) : *line;
    if (play.type == Error) return;
    known[type].push_back(play);
    // Only the best play so far is kept, so the list holds one at most between assignments. The
    // copy is needed because the pointer leads into the very list that is being replaced.
    known[type] = {CardType(*FilterCardList(known[type]))};
  })[type];
}
Plays LandMagicLogic::MagicHelpSlideCard(const Cards& slid, int) const {
  constexpr std::size_t kShortest = 5;
  const Plays all{{Error, slid}};
  if (slid.size() < kShortest) return all;
  Plays found;
  if (!slid.Contains(MagicCard)) {
    HelpSlideCard(slid, found);
    return found;
  }
  Cards cards = slid;
  SortCardList(cards);
  // The first kind that succeeds wins, even if a later one would use more cards. What was found is
  // read once more as a plain play, and if that gives another type, the next kind is tried.
  for (const int type : {SingleLine, DoubleLine, ThreeLineTakeTwo, ThreeLineTakeOne})
    if (found = SlideLine(cards, type); !found.empty() && GetCardType(found[0].cards) == type) return found;
  return all;
}

// What beats the table

struct LandMagicLogic::Hand {
  // Needs a list sorted by SortCardList: the wild cards in front are counted and skipped, and
  // equal values must be neighbours to be grouped.
  explicit Hand(const Cards& sorted);
  Plays PairsWithWild() const;   // the highest first, as all of them but for bombs
  Plays TriplesOfPairs() const;
  Plays TriplesOfSingles() const;
  Plays SoftBombs(int from) const;   // of triples, pairs or single cards: Three, Double, Single; the lowest first
  Plays AllSoftBombs() const;
  Plays Bombs() const;   // the lowest first, four wild cards last

  // Only a reference, so the list must outlive the Hand and keep its order.
  const Cards& cards;
  int wild;
  Cards singles;
  Plays pairs, triples, fours;   // without wild cards, the highest first
  // Also true for an empty hand. The single card that SearchSingle may then offer is removed by
  // Search, since it names one wild card and the hand has none.
  bool IsAllWild() const { return wild == int(cards.size()); }

 private:
  Plays With(int wildOnes, int type, const Plays& groups) const;
  Plays Singles() const;
};
LandMagicLogic::Hand::Hand(const Cards& sorted) : cards(sorted), wild(GetMagicCardCount(sorted)) {
  // Each run of equal values goes into one list by its length, so a triple does not appear among
  // the pairs. Jokers differ in value and therefore count as singles.
  for (std::size_t i = std::size_t(wild); i < cards.size();) {
    std::size_t end = i;
    while (end < cards.size() && ValueOf(cards[end]) == ValueOf(cards[i])) ++end;
    const Cards group(cards.begin() + std::ptrdiff_t(i), cards.begin() + std::ptrdiff_t(end));
    if (group.size() == 1) singles.push_back(group[0]);
    if (group.size() == 2) pairs.push_back({Double, group});
    if (group.size() == 3) triples.push_back({Three, group});
    if (group.size() == 4) fours.push_back({BombCard, group});
    i = end;
  }
}
Plays LandMagicLogic::Hand::Singles() const {
  Plays all;
  for (const int card : singles) all.push_back({Single, {card}});
  return all;
}
// Fills each group up with wild cards of its value. Jokers are passed over, and too few wild cards
// give an empty list. The limit holds for each group alone, not for several put together.
Plays LandMagicLogic::Hand::With(int wildOnes, int type, const Plays& groups) const {
  Plays plays;
  for (const CardType& group : groups)
    if (const int same = VirtualOf(group.cards[0]); same && wild >= wildOnes)
      plays.push_back({type, Join(Times(wildOnes, same), group.cards)});
  return plays;
}
Plays LandMagicLogic::Hand::PairsWithWild() const { return With(1, Double, Singles()); }
Plays LandMagicLogic::Hand::TriplesOfPairs() const { return With(1, Three, pairs); }
Plays LandMagicLogic::Hand::TriplesOfSingles() const { return With(2, Three, Singles()); }
Plays LandMagicLogic::Hand::SoftBombs(int from) const {
  // The types Single, Double and Three have the numbers 1, 2 and 3, so 4 - from is how many wild
  // cards are missing: 2 for a pair.
  Plays bombs = With(4 - from, BombCard, from == Three ? triples : from == Double ? pairs : Singles());
  std::reverse(bombs.begin(), bombs.end());
  return bombs;
}
Plays LandMagicLogic::Hand::AllSoftBombs() const {
  Plays bombs;
  // Ordered by how many wild cards they cost, one to three, and by value only within each step.
  for (const int from : {Three, Double, Single}) Append(bombs, SoftBombs(from));
  return bombs;
}
Plays LandMagicLogic::Hand::Bombs() const {
  Plays bombs(fours.rbegin(), fours.rend());
  // These stay unassigned; CompareCard recognises them as they are.
  if (wild == 4) bombs.push_back({BombCard, Times(4, MagicCard)});
  return bombs;
}

static Plays Higher(Plays plays, const Cards& table) {
  // Compares with one card only, so it suits tables whose cards all have the same value.
  std::erase_if(plays, [&](const CardType& play) { return play.Value() <= ValueOf(table[0]); });
  return plays;
}
void LandMagicLogic::SearchSingle(const Cards& table, int magicCard, const Hand& hand, Plays& ways) const {
  if (hand.IsAllWild() && hand.wild < 4 && ValueOf(magicCard) > ValueOf(table[0]))
    return ways.push_back({Single, {VirtualOf(magicCard)}});
  Plays singles;
  // Cards that stand alone come first, then ones broken out of pairs, then out of triples, each
  // from the lowest up. A joker is not offered while the hand has both, so the rocket stays whole.
  for (std::size_t i = hand.singles.size(); i-- > 0;)
    if (const int card = hand.singles[i]; ValueOf(card) <= kTwo || !HasBothJokers(hand.cards))
      singles.push_back({Single, {card}});
  for (const Plays* groups : {&hand.pairs, &hand.triples})
    for (std::size_t i = groups->size(); i-- > 0;) singles.push_back({Single, {(*groups)[i].cards.back()}});
  Append(ways, Higher(singles, table));
}
void LandMagicLogic::SearchDouble(const Cards& table, int magicCard, const Hand& hand, Plays& ways) const {
  if (hand.IsAllWild() && (hand.wild == 2 || hand.wild == 3) && ValueOf(magicCard) > ValueOf(table[0]))
    return ways.push_back({Double, Times(2, VirtualOf(magicCard))});
  Plays split;
  AddPairsOfTriples(hand.triples, kTwo, split);
  // Cheapest first: natural pairs, then those that break a triple, then those that cost a wild
  // card.
  for (const Plays& pairs : {hand.pairs, split, hand.PairsWithWild()}) Append(ways, Higher(LowestFirst(pairs), table));
}
void LandMagicLogic::SearchThree(const Cards& table, int magicCard, const Hand& hand, Plays& ways) const {
  if (hand.IsAllWild() && hand.wild == 3) {
    if (ValueOf(magicCard) > ValueOf(table[0])) ways.push_back({Three, Times(3, VirtualOf(magicCard))});
    return;
  }
  for (const Plays& triples : {LowestFirst(hand.triples), hand.TriplesOfPairs(), hand.TriplesOfSingles()})
    Append(ways, Higher(triples, table));
  ways = LowestFirst(ways);
}

void LandMagicLogic::SearchLine(int type, const Cards& table, const Hand& hand, Plays& ways) const {
  // A line is compared by its low end and its length. Against 9 8 7 6 5, a hand with 6 to J offers
  // two parts: 6 to 10 and 7 to J.
  const int lowest = ValueOf(table.back());
  Cards natural;
  std::ranges::copy_if(hand.cards, std::back_inserter(natural),
                       [](int card) { return card != MagicCard && ValueOf(card) <= kAce; });
  ways = PartsOf(LowestFirst(LinesOf(natural, type)), table.size(), lowest);
  // Lines finds nothing without wild cards, so the natural lines are the whole answer.
  if (!hand.wild) return;
  Plays lines = Lines(hand.cards, type);
  std::reverse(lines.begin(), lines.end());
  if (type != SingleLine) lines = LowestFirst(lines);
  AddNew(PartsOf(lines, table.size(), lowest), ways);
  if (type != ThreeLine) ways = LowestFirst(ways);
}

void LandMagicLogic::SearchPlaneWithSingles(const Cards& table, const Hand& hand, Plays& ways) const {
  AnalyseResult found;
  AnalysebCardData(table, found);
  if (hand.cards.size() < table.size()) return;
  const auto search = [&](const Plays& planes) {
    Plays more;
    SearchThreeTakeOne(table, planes, hand.cards, more);
    AddNew(more, ways);
  };
  // Several triples must come from one row of the hand; a single triple may also be built from a
  // pair or a single card.
  if (found.threeCount > 1) return search(hand.wild ? Lines(hand.cards, ThreeLine) : LinesOf(hand.cards, ThreeLine));
  for (const Plays& triples : {hand.triples, hand.TriplesOfPairs(), hand.TriplesOfSingles()}) search(triples);
}
void LandMagicLogic::SearchPlaneWithPairs(const Cards& table, const Hand& hand, Plays& ways) const {
  AnalyseResult found;
  AnalysebCardData(table, found);
  if (hand.cards.size() < table.size()) return;
  const std::size_t needed = std::size_t(found.doubleCount);
  Plays spare;
  // Triples are broken for kickers only if there are too few natural pairs, and wild cards are
  // spent on pairs only if that is still not enough.
  if (hand.pairs.size() < needed) AddPairsOfTriples(hand.triples, kTwo, spare);
  if (hand.pairs.size() + spare.size() < needed) Append(spare, hand.PairsWithWild());
  const auto search = [&](const Plays& planes, const Plays& pairs) {
    Plays more;
    SearchThreeTakeTwo(table, planes, pairs, spare, more);
    AddNew(more, ways);
  };
  if (found.threeCount > 1)
    return search(hand.wild ? Lines(hand.cards, ThreeLine) : LinesOf(hand.cards, ThreeLine), hand.pairs);
  Plays withWild = hand.TriplesOfPairs();
  Append(withWild, hand.TriplesOfSingles());
  for (const Plays& triples : {hand.triples, withWild}) search(triples, hand.pairs);
}
void LandMagicLogic::SearchFourWithSingles(const Cards& table, const Hand& hand, Plays& ways) const {
  if (hand.cards.size() < table.size()) return;
  // Goes from bombs without wild cards to those that cost three. AddNew merges equal plays that
  // several of these rounds produce.
  for (const Plays& bombs : {hand.fours, hand.SoftBombs(Three), hand.SoftBombs(Double), hand.SoftBombs(Single)}) {
    Plays more;
    SearchFourTakeOne(table, hand.cards, bombs, more);
    AddNew(more, ways);
  }
}
void LandMagicLogic::SearchFourWithPairs(const Cards& table, const Hand& hand, Plays& ways) const {
  if (hand.cards.size() < table.size()) return;
  Plays pairs = hand.pairs, split;
  AddPairsOfTriples(hand.triples, kTwo, split);
  // Pairs that need a wild card do not count here: without two natural or split ones there is no
  // answer of this kind.
  if (pairs.size() + split.size() < 2) return;
  if (pairs.size() < 2) Append(pairs, LowestFirst(split));
  pairs = LowestFirst(pairs);
  if (hand.pairs.size() == 1)
    Append(pairs, LowestFirst(hand.PairsWithWild()));   // last: the bomb needs wild cards, too
  for (const Plays& bombs : {hand.fours, hand.SoftBombs(Three), hand.SoftBombs(Double), hand.SoftBombs(Single)})
    for (const CardType& bomb : LowestFirst(bombs)) {
      Plays extra;
      if (!GetLeftDoubleNotInSet(bomb.cards, 2, pairs, extra, false)) continue;
      // The pairs were picked from the low end, so the second is the higher one and goes first.
      // The bomb stays in front, as the value is read there.
      const Cards play = Join(Join(bomb.cards, extra[1].cards), extra[0].cards);
      if (CompareCard(table, play)) AddNew(CardType{FourTakeTwo, play}, ways);
    }
}

// No play may name more wild cards than there are: each search takes all of them for each part of a play.
void LandMagicLogic::Search(int type, const Cards& table, int magicCard, const Hand& hand, Plays& ways) const {
  switch (type) {
    case Single: SearchSingle(table, magicCard, hand, ways); break;
    case Double: SearchDouble(table, magicCard, hand, ways); break;
    case Three: SearchThree(table, magicCard, hand, ways); break;
    case SingleLine:
    case DoubleLine:
    case ThreeLine: SearchLine(type, table, hand, ways); break;
    case ThreeLineTakeOne: SearchPlaneWithSingles(table, hand, ways); break;
    case ThreeLineTakeTwo: SearchPlaneWithPairs(table, hand, ways); break;
    case FourTakeOne: SearchFourWithSingles(table, hand, ways); break;
    case FourTakeTwo: SearchFourWithPairs(table, hand, ways); break;
  }
  // With two wild cards, a triple built from a single card takes both; a kicker pair with a third
  // one makes 3 > 2, and the play is dropped.
  std::erase_if(ways, [&](const CardType& way) { return CountVirtual(way.cards) > hand.wild; });
}
void LandMagicLogic::AnswerBomb(const Cards& table, const Hand& hand, Plays& ways) const {
  Plays bombs = hand.AllSoftBombs();
  Append(bombs, hand.Bombs());
  // Here the bombs must be compared one by one, as a soft one may be too low or face a natural
  // one.
  for (const CardType& bomb : bombs)
    if (CompareCard(table, bomb.cards)) ways.push_back(bomb);
}
static void AddRocket(const Cards& hand, Plays& ways) {
  if (HasBothJokers(hand)) ways.push_back({MissileCard, {COLOR_RED_JOKER, COLOR_BLACK_JOKER}});
}

Plays LandMagicLogic::MagicHelpOutCard(Cards& table, int magicCard, Cards& cards) const {
  SortCardList(table);
  SortCardList(cards);
  const int type = GetCardType(table);
  // Nothing beats the rocket, and what is no play cannot be answered.
  if (type == Error || type == MissileCard) return {};
  // Built only after sorting, since Hand groups the cards in the order it finds.
  const Hand hand(cards);
  Plays ways;
  if (type == BombCard) {
    AnswerBomb(table, hand, ways);
  } else {
    Search(type, table, magicCard, hand, ways);
    // The table holds no bomb in this branch, so every bomb beats it and none needs comparing.
    Append(ways, hand.AllSoftBombs());
    Append(ways, hand.Bombs());
  }
  AddRocket(cards, ways);
  return ways;
}

// Of exactly the cards that were picked: a play of the table's kind, else a bomb or the rocket.
Plays LandMagicLogic::MagicHelpOutCardManual(Cards& table, Cards& picked, int magicCard, Cards& cards) const {
  SortCardList(table);
  SortCardList(picked);
  SortCardList(cards);
  const int type = GetCardType(table);
  if (type == Error || type == MissileCard || picked.empty()) return {};
  if (!IsAllowed(picked, picked.size() == cards.size(), cards)) return {};
  // Built from the picked cards and not from the whole hand, so no answer can use a card that was
  // not picked.
  const Hand hand(picked);
  Plays ways;
  // Plays of the table's kind are as long as the table, so with equal sizes an answer takes up the
  // whole pick.
  if (type != BombCard && picked.size() == table.size()) Search(type, table, magicCard, hand, ways);
  if (std::ranges::any_of(ways, [=](const CardType& way) { return way.type == type; })) return ways;
  ways.clear();
  if (picked.size() == 2) AddRocket(picked, ways);
  if (picked.size() == 4 && type == BombCard) AnswerBomb(table, hand, ways);
  // Any bomb will do against a table without one. Four picked wild cards have no group to join, so
  // no soft bomb comes out and Bombs supplies them.
  if (picked.size() == 4 && type != BombCard) ways = hand.AllSoftBombs().empty() ? hand.Bombs() : hand.AllSoftBombs();
  return ways;
}
}
