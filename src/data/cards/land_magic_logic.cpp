// Wild cards take every value in turn, and the plain rules judge what comes out. A deck has four of them: 715 ways at
// most, since their order doesn't matter.
#include "data/cards/land_magic_logic.h"

#include <algorithm>
#include <set>

namespace Game::Land {
constexpr int kValues[] = {6, 7, 8, 9, 10, 11, 12, 13, 1, 2};   // ascending

static bool IsVirtual(int card) { return (card & 0xF0) == COLOR_MAGIC; }
static bool IsSoft(const Cards& cards) { return std::ranges::any_of(cards, IsVirtual); }
static int ValueOf(int card) { return card == MagicCard ? 18 : GetCardLogicValue(card & 0x0F); }
static int LogicValue(int card) {
  return card == MagicCard                                      ? 18
         : card >= COLOR_BLACK_JOKER && card <= COLOR_RED_JOKER ? GetCardLogicValue(card)
                                                                : ValueOf(card);
}
static Cards Plain(Cards cards) {   // as the plain rules know them
  for (int& card : cards)
    if (IsVirtual(card)) card &= 0x0F;
  return cards;
}

int LandMagicLogic::GetRandomMagicCard(int random) {
  return kValues[std::size_t(random) % std::size(kValues)] | (random / 16 % 4) << 4;
}
void LandMagicLogic::UpdateMagicCardList(int magicCard, Cards& hand) {
  for (int& card : hand)
    if (LogicValue(card) == LogicValue(magicCard)) card = MagicCard;
}
int LandMagicLogic::GetMagicCardCount(const Cards& cards) { return int(std::ranges::count(cards, MagicCard)); }

void LandMagicLogic::SortCardList(Cards& cards) const {
  std::ranges::sort(cards, [](int a, int b) { return std::pair(LogicValue(a), a) > std::pair(LogicValue(b), b); });
}
bool LandMagicLogic::RemoveCard(const Cards& played, Cards& hand) const {
  Cards rest = hand;
  for (const int card : played) {
    const auto found = std::ranges::find(rest, IsVirtual(card) ? MagicCard : card);
    if (found == rest.end()) return false;
    rest.erase(found);
  }
  hand = rest;
  return true;
}
// Bombs: a natural one beats a soft one of any value, four wild cards beat both, and the rocket everything.
bool LandMagicLogic::CompareCard(const Cards& first, const Cards& next) const {
  const auto strength = [this](const Cards& cards) {
    if (cards.size() == 4 && GetMagicCardCount(cards) == 4) return 3;
    return LandGameLogic::GetCardType(Plain(cards)) != LandPoker::BombCard ? 0 : IsSoft(cards) ? 1 : 2;
  };
  const int before = strength(first), after = strength(next);
  if (before && after && (before != after || before == 3)) return after > before;
  if (before == 3) return LandGameLogic::GetCardType(Plain(next)) == LandPoker::MissileCard;
  if (after == 3) return LandGameLogic::GetCardType(Plain(first)) != LandPoker::MissileCard;
  return LandGameLogic::CompareCard(Plain(first), Plain(next));
}

// Calls `use` with each choice of values; a hand of nothing but wild cards has their own.
void LandMagicLogic::EnumCardType(const Cards& cards, int magicCard,
                                  const std::function<void(const Cards&)>& use) const {
  Cards others;
  std::ranges::copy_if(cards, std::back_inserter(others), [](int card) { return card != MagicCard; });
  const int wild = GetMagicCardCount(cards);
  const auto choose = [&](auto& self, std::size_t from, Cards chosen) -> void {
    if (int(chosen.size()) == wild) {
      chosen.insert(chosen.end(), others.begin(), others.end());
      SortCardList(chosen);
      return use(chosen);
    }
    for (std::size_t i = from; i < std::size(kValues); ++i) {
      Cards more = chosen;
      more.push_back(COLOR_MAGIC | kValues[i]);
      self(self, i, more);
    }
  };
  if (others.empty())
    use(Cards(std::size_t(wild), COLOR_MAGIC | (magicCard & 0x0F)));
  else
    choose(choose, 0, {});
}

static bool IsAllowed(const Cards& picked, const Cards& hand) {   // wild cards go alone only at the end, or as a bomb
  const int wild = LandMagicLogic::GetMagicCardCount(picked);
  const bool isAllWild = wild == int(picked.size()) && wild < 4;
  return !picked.empty() && picked.size() <= hand.size() &&
         (!isAllWild || LandMagicLogic::GetMagicCardCount(hand) == int(hand.size()));
}
Plays LandMagicLogic::MagicSelfSideOutCardManual(const Cards& picked, int magicCard, const Cards& hand) const {
  if (!IsAllowed(picked, hand)) return {};
  std::map<int, Plays> kinds;
  EnumCardType(picked, magicCard, [&](const Cards& cards) {
    Cards plain = Plain(cards);
    LandGameLogic::SortCardList(plain);
    const int type = LandGameLogic::GetCardType(plain);
    if (type == LandPoker::Error) return;
    Plays& same = kinds[type];
    const auto isHigher = [this](const CardType& a, const CardType& b) { return CompareCard(a.cards, b.cards); };
    same.push_back({type, cards});
    std::stable_sort(same.begin(), same.end(), isHigher);
    if (same.size() > 2) same.erase(same.begin() + 1, same.end() - 1);
    if (same.size() == 2 && !isHigher(same[0], same[1])) same.pop_back();
  });
  Plays all;
  for (const auto& [type, plays] : kinds) all.insert(all.end(), plays.begin(), plays.end());
  return all;
}

// Plays of the plain rules name plain cards: each takes a real card where the hand has one, else a wild one.
static Cards AsPlayed(const Cards& play, const Cards& assigned) {
  Cards left = assigned, cards;
  for (const int card : play) {
    auto found = std::ranges::find(left, card);
    if (found == left.end())
      found = std::ranges::find_if(left, [card](int one) { return IsVirtual(one) && (one & 0x0F) == (card & 0x0F); });
    cards.push_back(found == left.end() ? card : *found);
    if (found != left.end()) left.erase(found);
  }
  return cards;
}
Plays LandMagicLogic::MagicHelpOutCard(const Cards& table, int magicCard, const Cards& hand) const {
  Plays ways;
  std::set<Cards> known;
  EnumCardType(hand, magicCard, [&](const Cards& assigned) {
    Cards desk = Plain(table), plain = Plain(assigned);
    Plays found;
    LandGameLogic().HelpOutCard(desk, plain, found);
    for (const CardType& way : found) {
      const Cards cards = AsPlayed(way.cards, assigned);
      if (CompareCard(table, cards) && known.insert(cards).second) ways.push_back({way.type, cards});
    }
  });
  std::stable_sort(ways.begin(), ways.end(), [](const CardType& a, const CardType& b) {
    return std::pair(a.type, ValueOf(a.cards[0])) < std::pair(b.type, ValueOf(b.cards[0]));
  });
  return ways;
}
Plays LandMagicLogic::MagicHelpOutCardManual(const Cards& table, const Cards& picked, int magicCard,
                                             const Cards& hand) const {
  Plays ways = MagicSelfSideOutCardManual(picked, magicCard, hand);
  std::erase_if(ways, [&](const CardType& way) { return !CompareCard(table, way.cards); });
  return ways;
}

Cards LandMagicLogic::MagicHelpSlideCard(const Cards& slid, int magicCard) const {
  constexpr std::size_t kShortest = 5;
  CardType best;
  if (slid.size() >= kShortest)
    EnumCardType(slid, magicCard, [&](const Cards& assigned) {
      Plays play;
      if (!LandGameLogic().HelpSlideCard(Plain(assigned), play)) return;
      if (play[0].cards.size() > best.cards.size()) best = {play[0].type, AsPlayed(play[0].cards, assigned)};
    });
  return best.cards.empty() ? slid : best.cards;
}
}
