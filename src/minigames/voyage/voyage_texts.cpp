/*
 * Turns the ids and numbers of a voyage's log into localised sentences, and rewards into lists of
 * items. FormReport picks a pattern by the kind of event, puts each parameter into one of seven
 * places, and has the pattern filled. The same parameter means a player, a place or a number
 * depending on the kind, so the switch decides how it is read. Played cards go on to CardPattern,
 * which replaces both the pattern and some of the words.
 */
#include "minigames/voyage/voyage_texts.h"

#include "core/text/enumeration.h"
#include "data/global/player/player.h"
#include "data/global/worldmap/voyage_places.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/player/role_queries.h"
#include "messages/PROTO_COMMON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRichManBattleNews.h"
#include "tables/StdRichManBoxCard.h"
#include "tables/StdRichManReward.h"
using namespace PROTO_SOCIAL_RICH_MAN;
using Voyage::GetRuleLatticeName;

// Returns a finished string: a line formed while the name is unknown keeps the placeholder until
// the caller forms it again.
std::string GatPlayerName(const std::string& role) {
  if (role == Datas<Player>().RoleId()) return Localise("ID_RichManPeople");
  const auto he = RoleInList(role);
  return he ? ToText(he->Name) : Localise("ID_RichManGettingInformation");
}
static std::string ItemName(int id) {
  const auto item = FindMetaData<StdItem_Stuff>(id);
  return item ? ToText(item->item_name) : Localise("ID_RichManGettingInformation");
}

// An unknown reward gives an empty list, the same as a reward that holds nothing.
List<CostItem> GetRewardItem(int reward, int times) {
  const auto row = FindMetaData<StdRichManReward>(reward);
  if (!row) return {};
  List<CostItem> items = ItemsIn(*row, "Reward", "Rewardnum");
  // A card is listed as the item that stands for it, so callers handle one sort of entry. If no
  // card has this id, nothing is added.
  if (const auto card = FindMetaData<StdRichManBoxCard>(row->RichManCardOnly))
    items.push_back({card->ItemContrast, row->RichManCardOnlyValue});
  // Runs after the card was added, so that it is multiplied too: a card count of 2 with times 3
  // gives 6.
  for (CostItem& item : items) item.mCount *= times;
  return items;
}
// Sums by item id across both lists: 2 of an item in one and 3 in the other become a single entry
// of 5.
List<CostItem> GetRewardItems(const List<Ref<TAreanRewarInfo>>& extra, const List<Ref<TAreanRewarInfo>>& defence) {
  Dict<int, int> sums;
  for (const auto* rewards : {&extra, &defence})
    for (const auto& reward : *rewards)
      for (const CostItem& item : GetRewardItem(int(reward->RewardStdId), int(reward->Cnt)))
        sums[item.itemId] += item.mCount;
  List<CostItem> items;
  for (const auto& [item, count] : sums) items.push_back({item, count});
  return items;
}
static std::string RewardText(const std::string& reward) {
  List<std::string> items;
  for (const CostItem& item : GetRewardItem(ParseOrZero(reward)))
    items.push_back(Counted(ItemName(item.itemId), ToText(item.mCount)));
  return Enumerate(items);
}

// A card that was played: by what it is played on, the places of the text mean something else.
static std::string CardPattern(const StdRichManBoxCard& card, List<std::string>& words, const std::string& struck,
                               const std::string& target) {
  // Expects words as FormReport has filled them, and overwrites only the places that this type of
  // card reads differently.
  switch (card.CardType) {
    case EUseItemType_Grid:
      words[4] = GetRuleLatticeName(target);
      // Here the target is the number of a type of building, not a space, so it is named by type.
      if (card.ID == CardItemID_RobGrid) {
        words[3] = Voyage::GetRuleLatticeTypeName(ParseOrZero(target));
        return "ID_SLGRichManLog_shiyongqiangdika";
      }
      // A card played on a space strikes a space: this replaces the player's name that FormReport
      // put here.
      words[1] = GetRuleLatticeName(struck);
      return "ID_SLGRichManLog_shiyongkapian";
    case EUseItemType_Self: return "ID_SLGRichManLog_duizij";
    case EUseItemType_Target: return "ID_SLGRichManLog_duitaren";
    case EUseItemType_Player: return "ID_SLGRichManLog_duizij_or_duitaren";
    default: return "ID_SLGRichManLog_shaizi";
  }
}

std::string FormReport(const TlogData& info, const std::string& given) {
  const auto news = FindMetaData<StdRichManBattleNews>(info.EType);
  // A pattern from the caller wins over the table's. With neither, it stays empty and the report
  // ends as an empty string.
  std::string pattern = given.empty() && news ? news->information.key : given;
  // Parameters past the end read as empty text, so a short list is no error.
  const auto word = [&](std::size_t i) { return i < info.param.size() ? ToText(info.param[i]) : ""; };
  const auto player = [&](std::size_t i) { return GatPlayerName(word(i)); };
  const auto place = [&](std::size_t i) { return GetRuleLatticeName(word(i)); };
  const auto building = [&](std::size_t i) { return Voyage::GetRuleLatticeTypeName(ParseOrZero(word(i))); };
  // "1" is a success and other text a failure; a missing result stays empty, so it isn't told as a
  // defeat.
  const auto result = [&](std::size_t i) {
    return word(i).empty() ? "" : Localise(word(i) == "1" ? "ID_RichManChallengeSuccee" : "ID_RichManChallengFail");
  };
  // Places that a kind doesn't set stay empty, and are still passed to the pattern.
  List<std::string> words(7);
  words[0] = player(0);
  switch (info.EType) {
    case EActionType_BuyGrid:
      words[1] = place(1);
      words[5] = building(1);
      break;
    case EActionType_BuyPlayerGrid:
      words[1] = place(1);
      words[2] = player(2);
      words[5] = building(1);
      break;
    case EActionType_PassScore:
      words[1] = place(1);
      words[2] = word(2);
      words[3] = player(3);
      break;
    case EActionType_UseCard: {
      words[1] = word(0) == word(1) ? Localise("ID_SLGRichManLog_zij") : player(1);
      words[3] = word(3);
      words[4] = word(4);
      const auto item = FindMetaData<StdItem_Stuff>(ParseOrZero(word(2)));
      // The parameter is an item's id, not a card's: the item's row leads to the card. Without an
      // item, card 0 is looked up.
      const auto card = FindMetaData<StdRichManBoxCard>(item ? item->item_to_xxx_param1 : 0);
      if (card) {
        words[2] = ToText(card->CardName);
        // Gets the raw parameters, because words[1] already holds a name. Its pattern replaces
        // even one given by the caller.
        pattern = CardPattern(*card, words, word(1), word(4));
      }
      break;
    }
    case EActionType_GetCard:
      words[1] = player(1);
      words[2] = ItemName(ParseOrZero(word(2)));
      words[3] = word(3);
      break;
    case EActionType_AreanAttack:
    case EActionType_AreanGuard:
      words[1] = player(1);
      words[2] = place(2);
      words[4] = result(4);
      words[5] = RewardText(word(5));
      words[6] = Voyage::GetCountryIDCountryName(ParseOrZero(word(6)));
      break;
    case EActionType_AreanSystem:
      words[1] = place(1);
      words[2] = result(2);
      break;
    case EActionType_TouchCard: {
      words[1] = player(1);
      words[2] = place(2);
      // Unlike in UseCard, the parameter is the card's own id, with no item between. If the card
      // has no row, words[3] stays empty.
      const int card = ParseOrZero(word(3));
      if (const auto row = FindMetaData<StdRichManBoxCard>(card)) words[3] = ToText(row->CardName);
      if (card == CardItemID_Mine) pattern = "ID_SLGRichManLog_shuileika";
      if (card == CardItemID_RoadBlock) pattern = "ID_SLGRichManLog_anjiaoka";
      break;
    }
    case EActionType_GetItem: {
      // The first parameter is a space here, so the player's name set before the switch is
      // replaced.
      words[0] = place(0);
      words[1] = player(1);
      words[2] = RewardText(word(2));
      const auto grid = Voyage::GridOf(ParseOrZero(word(0)));
      // A space of neither kind, or one not found, keeps the pattern chosen at the start. If both
      // kinds matched, the second would win.
      if (grid && Voyage::IsOfKind(*grid, RichManGridType_Special)) pattern = "ID_SLGRichManLog_huode";
      if (grid && Voyage::IsOfKind(*grid, RichManGridType_Arean1)) pattern = "ID_SLGRichManLog_zhandouhuode";
      break;
    }
    case EActionType_Grid_Give_Up:
      words[1] = place(1);
      words[2] = word(2);
      words[5] = building(1);
      break;
    default: break;
  }
  // A kind with no row in the table and no given pattern yields no line at all.
  if (pattern.empty()) return "";
  return FillLocalText(pattern, {words[0], words[1], words[2], words[3], words[4], words[5], words[6]});
}
