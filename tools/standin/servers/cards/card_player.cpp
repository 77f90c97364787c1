// He takes his hand apart into as few plays as he can, and keeps the strong ones for later.
#include "tools/standin/servers/cards/card_player.h"

#include <algorithm>

using namespace Game::Land;
using enum LandPoker::Type;

namespace standin {
// Erases by card code, so a code must not occur twice in a hand.
static void TakeOut(const Cards& play, Cards& hand) {
  for (const int card : play) std::erase(hand, card);
}

// Lines and planes first, in one of two orders; then groups. Triples take single cards or pairs along.
static Plays Parts(Cards hand, bool planesFirst) {
  Plays parts;
  // Takes the first find again and again until there is none. The groups are worked out anew each
  // round, since every play taken out changes what the remaining cards can form.
  const auto takeAll = [&](auto find) {
    for (;;) {
      CardGroups table;
      kRules.GetAllSpecialCard(hand, table);
      Plays found;
      if (!find(table, found)) return;
      parts.push_back(found[0]);
      TakeOut(found[0].cards, hand);
    }
  };
  const auto planes = [&](CardGroups& table, Plays& found) { return kRules.GetAllThreeLine(hand, table, found); };
  const auto straights = [&](CardGroups&, Plays& found) { return kRules.GetAllSingleLine(hand, found); };
  const auto bombs = [&](CardGroups& table, Plays& found) {
    return kRules.GetMissileCard(table, found) || kRules.GetBombCard(table, found);
  };
  const auto pairLines = [&](CardGroups& table, Plays& found) {
    // Leaves out the triples, so that no line of pairs breaks one up. The table is made afresh
    // each round, so nothing else misses them.
    table[Three].clear();   // whole
    return kRules.GetAllDoubleLine(hand, table, found);
  };
  takeAll(bombs);
  if (!planesFirst) takeAll(straights);
  takeAll(planes);
  takeAll(pairLines);
  if (planesFirst) takeAll(straights);
  CardGroups table;
  kRules.GetAllSpecialCard(hand, table);
  // Triples, then pairs, then singles: Dressed searches from the back and relies on the loose
  // cards standing last.
  for (const int type : {Three, Double})
    for (const CardType& group : table[type]) parts.push_back(group);
  // All single cards are read from the first entry, and each becomes a play of its own.
  if (!table[Single].empty())
    for (const int card : table[Single][0].cards) parts.push_back({Single, {card}});
  return parts;
}
// Each play costs 1.25, but a small single or pair that a triple can carry is free. A triple of
// value 5 and a single of value 4 make two turns less one: 0.15 + 0.12 - 1.25 = -0.98.
static float WorthOf(const Plays& parts) {
  int triples = 0, small = 0, turns = 0;
  float strength = 0;
  for (const CardType& part : parts) {
    ++turns;
    if (part.type == ThreeLine) triples += int(part.cards.size()) / 3;
    if (part.type == Three) ++triples;
    if ((part.type == Single || part.type == Double) && part.Value() < 14) ++small;
    if (part.type == BombCard || part.type == MissileCard)
      strength += 2.2f;
    else if (part.type <= Three && part.Value() >= 14)
      strength += 0.5f * float(part.Value() - 13);   // comes back to him
    else
      strength += 0.03f * float(part.Value());
  }
  return strength - 1.25f * float(turns - std::min(triples, small));
}
float Worth(const Cards& hand) {
  // Far above what WorthOf gives a usual hand, so being out beats everything.
  if (hand.empty()) return 100;
  return std::max(WorthOf(Parts(hand, true)), WorthOf(Parts(hand, false)));
}

int Bid(const Cards& hand, int highest) {
  int power = 0;
  for (const int card : hand) {
    const int value = GetCardLogicValue(card);
    power += value == 17 ? 4 : value == 16 ? 3 : value == 15 ? 2 : value == 14 ? 1 : 0;
  }
  CardGroups table;
  kRules.GetAllSpecialCard(hand, table);
  power += 3 * int(table[BombCard].size());
  // Puts high cards and shape on one scale. Power 5 and a Worth of -4 give 5 + 1.5 = 6.5, a bid of
  // 2; if 2 was already bid, he returns 0 and stays out.
  const float worth = float(power) + (Worth(hand) + 7) / 2;
  const int bid = worth > 8 ? 3 : worth > 6 ? 2 : worth > 4.5f ? 1 : 0;
  return bid > highest ? bid : 0;
}

// With what goes along: a triple takes his lowest cards with it.
static CardType Dressed(const CardType& part, const Cards& hand, const Plays& parts) {
  const int triples = part.type == ThreeLine ? int(part.cards.size()) / 3 : part.type == Three ? 1 : 0;
  if (!triples) return part;
  // Singles are tried before pairs, and one kind must serve all triples. Two triples with one
  // small single and two small pairs take the pairs, 6 + 4 = 10 cards. If neither kind suffices,
  // the triples go bare.
  for (const int type : {Single, Double}) {
    CardType play = part;
    int taken = 0;
    for (std::size_t i = parts.size(); i-- > 0 && taken < triples;)
      if (parts[i].type == type && parts[i].Value() < 14) {
        play.cards.insert(play.cards.end(), parts[i].cards.begin(), parts[i].cards.end());
        ++taken;
      }
    play.type = kRules.GetCardType(play.cards);
    if (taken == triples && play.type != Error && play.cards.size() <= hand.size()) return play;
  }
  return part;
}

static Cards Lead(const CardView& view) {
  // The whole hand is one legal play, so he wins at once.
  if (kRules.GetCardType(view.hand) != Error) return view.hand;
  const Plays first = Parts(view.hand, true), second = Parts(view.hand, false);
  const Plays& parts = WorthOf(first) >= WorthOf(second) ? first : second;
  // For a farmer only the landlord counts, who sits either next or after next; the landlord
  // watches both others.
  const bool isEnemyNearlyOut =
      view.isLandlord ? std::min(view.left[0], view.left[1]) == 1 : view.left[view.isLandlordNext ? 0 : 1] == 1;
  // The hand is sorted highest first, so the last card is his lowest.
  if (view.isNextPartner && view.left[0] == 1) return {view.hand.back()};   // that is his way out
  CardType best;
  float bestCost = 1000;
  for (const CardType& part : parts) {
    const CardType play = Dressed(part, view.hand, parts);
    // Low value and many cards go first: a single of value 5 costs 3.4, a line of five cards of
    // value 7 costs -1 and is led before it.
    float cost = float(part.Value()) - 1.6f * float(play.cards.size());
    if (part.type >= SoftBombCard) cost += 40;
    // Turns the order of singles round, so that the highest goes first if it must be a single:
    // value 5 costs 53.4, value 15 only 43.4.
    if (part.type == Single && isEnemyNearlyOut) cost += 60 - 2 * float(part.Value());
    if (cost < bestCost) {
      best = play;
      bestCost = cost;
    }
  }
  return best.cards;
}

Cards Choose(const CardView& view) {
  if (view.table.empty()) return Lead(view);
  Cards table = view.table, hand = view.hand;
  Plays ways;
  kRules.HelpOutCard(table, hand, ways);
  const float now = Worth(hand);
  const int enemyLeft = view.isLandlord ? std::min(view.left[0], view.left[1]) : view.left[view.isLandlordNext ? 0 : 1];
  const bool isPressing = enemyLeft <= 3;
  CardType best;
  // A play must gain more than nothing, or best stays empty and he passes.
  float bestGain = 0;
  for (const CardType& way : ways) {
    Cards rest = hand;
    TakeOut(way.cards, rest);
    // Stands before the partner's check, so he goes out even over his partner's play.
    if (rest.empty()) return way.cards;
    const bool isBomb = way.type >= SoftBombCard;
    // He covers his partner only cheaply: no bomb, nothing above 11, and only if the play is at
    // most four cards and its first is no higher than 10.
    if (view.isPartnersPlay && (isBomb || way.Value() > 11 || GetCardLogicValue(table[0]) > 10 || table.size() > 4))
      continue;
    // If Worth falls from -2 to -3.5, the gain is -0.4 and he passes; with an enemy at three cards
    // or fewer the extra 2.4 makes it 2.0 and he plays.
    float gain = Worth(rest) - now + 1.1f;   // a turn less, and perhaps the lead
    if (isPressing && !view.isPartnersPlay) gain += isBomb ? 1.6f : 2.4f;
    if (isBomb && !isPressing && Worth(rest) < -3.5f) gain -= 2;   // too early
    if (gain > bestGain) {
      best = way;
      bestGain = gain;
    }
  }
  return best.cards;
}
}
