// Names follow the suits and the kinds of plays.
#include "data/cards/card_names.h"

#include "engine/lang.h"
#include "engine/lang/localise.h"

namespace Game::Land {
static std::string NameOf(int card, const char* small) {
  if (card == COLOR_BLACK_JOKER) return Format("SJoker{0}", small);
  if (card == COLOR_RED_JOKER) return Format("LJoker{0}", small);
  constexpr const char* kSuits[] = {"Diamond", "Club", "Heart", "Spade"};
  const int suit = GetCardColor(card) >> 4;
  return Format("{0}{1}{2}", suit < 4 ? kSuits[suit] : suit == 5 ? "Roguish" : "", small, card & 0x0F);
}
std::string CardSpriteName(int card) { return NameOf(card, ""); }
std::string SmallCardSpriteName(int card) { return NameOf(card, "S"); }

std::string CardValueToLetter(int card) {
  switch (const int value = GetCardLogicValue(card)) {
    case 11: return "J";
    case 12: return "Q";
    case 13: return "K";
    case 14: return "A";
    case 15: return "2";
    case 16: return Localise("ID_Poker_CardValue_BlackJoker");
    case 17: return Localise("ID_Poker_CardValue_RedJoker");
    default: return ToText(value);
  }
}

std::string PlaySound(const Cards& play) {
  using enum LandPoker::Type;
  switch (const int type = LandGameLogic().GetCardType(play)) {
    case Single:
    case Double:
    case Three: return Format("lord_v_{0}card_{1}", type, GetCardLogicValue(play[0]));
    case SingleLine: return "lord_v_straight";
    case DoubleLine: return "lord_v_chainpairs";
    case ThreeLine: return "lord_v_plane_1";
    case ThreeLineTakeOne: return play.size() == 4 ? "lord_v_3with1" : "lord_v_plane_1";
    case ThreeLineTakeTwo: return play.size() == 5 ? "lord_v_3with2" : "lord_v_plane_1";
    case FourTakeOne: return "lord_v_4with1";
    case FourTakeTwo: return "lord_v_4with2";
    case BombCard: return "lord_v_bomb_1";
    case MissileCard: return "lord_v_bomb_follow_1";
    default: return "";
  }
}
}
