// Works out bonuses from the rules, and words them.
#include "data/global/player/bonus_texts.h"

#include <cmath>

#include "core/lookups/nations.h"
#include "core/lookups/pick.h"
#include "core/text/numbers.h"
#include "core/text/server_time.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdPropShow.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGWarEffect.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardRedEntries.h"
#include "tables/StdStarCardUpgrade.h"
#include "tables/StdStrongCEquipItem.h"
#include "tables/StdTap.h"
using PROTO_STARMAP::TStarCardData;

// Turns rows of the rules and data from the server into numbers and marked-up text. Star cards
// build their lines through SignedLine, the card's own gain first and the red entries after it.
// The fleet texts share GetBuffPorpertyEffectDesc for the number and End for the closing marks, so
// percentages are scaled and closed alike. The equipment score adds up single pieces, each worth
// its colour and star times a factor. Missing rows mostly give an empty text or a neutral number.
std::string GameUtil::GetStarMapCardSuits(int suit) { return Pick(suit, 1, {"Heart", "Spade", "Diamond", "Club"}); }
std::string GameUtil::GetStarMapCardSpecies(int species) {
  const auto atlas = FirstRow(&StdStarAtlas::starAtlasType, species);
  return atlas ? atlas->starCardInlayMainIcon : "";
}

static std::string SignedLine(int property, float value) {
  const auto show = FindMetaData<StdPropShow>(property);
  const float shown = GameUtil::PropShownValue(property, value);
  // A loss brings its minus with the number, so only values above 0 get a sign here; 0 stands
  // without one.
  return show ? Format(shown > 0 ? "{0} +{1}{2}" : "{0} {1}{2}", show->Name, shown, show->Display) : "";
}

std::string GameUtil::GetStarCardEntriesDes(const TStarCardData& card) {
  const auto own = GetStarCardOwnGain(card);
  return own ? SignedLine(own->property, own->value) : "";
}
std::string GameUtil::GetStarCardRedEntriesDes(int property, int number, int level, Row<StdStarCardUpgrade> upgrade) {
  const std::string line = SignedLine(property, GetStarCardRedValue(number, level, upgrade));
  // Without a StdPropShow row the result stays empty instead of a bare pair of colour tags.
  return line.empty() ? "" : "[fe7e52]" + line + "[-]";
}
List<std::string> GameUtil::GetStarCardRedLines(const TStarCardData& card) {
  List<std::string> lines;
  for (const auto& red : GetStarCardRedEntries(card))
    lines.push_back(GetStarCardRedEntriesDes(red->cardSuitsProperty1, red->cardSuitsPropertyNum1, int(card.Level),
                                             GetSynthesisStdStarUpgrade(card)));
  return lines;
}
std::string GameUtil::GetStarCardProperty(const TStarCardData& card) {
  std::string text = GetStarCardEntriesDes(card);
  for (const std::string& line : GetStarCardRedLines(card)) text += "\n" + line;
  return text;
}

constexpr int kPercent = 2;   // EffectType; such values are in ten-thousandths

std::string GameUtil::GetSLGShipFltterPropertyName(int type) {
  return Localise("ID_SLG_FltterProperty_" + ToText(type));
}
int GameUtil::GetBuffPorpertyEffectDesc(int type, int value, float factor) {
  if (type == 0) return 0;
  // The division comes first and drops the rest: 1250 as a percentage becomes 12, and a factor of
  // 1.5 makes it 18. Floor then rounds losses away from 0, so -5 times 1.5 gives -8. A factor of 0
  // or less counts as 1.
  return int(std::floor((factor > 0 ? factor : 1) * float(type == kPercent ? value / 100 : value)));
}

static std::string End(int effectType) { return effectType == kPercent ? "%[-])" : "[-])"; }

std::string GameUtil::GetSLGFltterDesc(Row<StdSLGFetterBuff> bonus, int country, float factor) {
  if (!bonus) return Localise("ID_SLG_ErrorData");
  std::string text = Localise("ID_SLG_AttType_" + ToText(bonus->AttType));
  // The row only decides whether a country is named; which one comes from the argument.
  if (bonus->CountryID > 0) text += Localise("ID_SLG_CountryOfBonus", GetSLGCountryName(country));
  if (bonus->AddType > 0) text += Localise("ID_SLG_AddType_" + ToText(bonus->AddType));
  // Types other than percent are passed as 1, so that a row of type 0 still shows its value;
  // passed as it is, it would give 0.
  const int shown = GetBuffPorpertyEffectDesc(bonus->EffectType == kPercent ? kPercent : 1, bonus->AddValue, factor);
  // The bracket and the colour opened here are closed by End.
  return text + "(" + GetSLGShipFltterPropertyName(bonus->AddEffect) + (bonus->AddValue < 0 ? "[ff0000]" : "[00ff00]") +
         ToText(shown) + End(bonus->EffectType);
}

std::string GameUtil::GetCommderShipPorpertyDesc(Row<StdSLGFetterBuff> first, Row<StdSLGFetterBuff> second,
                                                 float factor, float factor2) {
  const auto part = [](Row<StdSLGFetterBuff> bonus, float by) {
    return bonus ? GetBuffPorpertyEffectDesc(bonus->EffectType, bonus->AddValue, by) : 0;
  };
  // Each part is scaled and rounded by itself before they are added: percentages of 500 and 300
  // give 5 + 3, shown as "([00ff00]+8%[-])".
  const int total = part(first, factor) + part(second, factor2);
  if (total == 0) return "";
  // A total other than 0 needs at least one row, so first may be read when second is missing. The
  // sign is written out already, hence std::abs. With two rows the second decides on the per cent
  // sign, so both should be of one type.
  return (total < 0 ? "([ff0000]-" : "([00ff00]+") + ToText(std::abs(total)) +
         End(second ? second->EffectType : first->EffectType);
}

float GameUtil::GetItemAdditionalBuffProperty(int property, const List<Ref<PROTO_SOCIAL_SLG_WAR::TEffect>>& effects,
                                              float value) {
  constexpr int kFleetBonus = 4;
  float sum = 0;
  for (const auto& effect : effects) {
    const auto row = FindMetaData<StdSLGWarEffect>(int(effect->EffectID));
    // An effect that ends in this very second still counts. For fleet bonuses Param1 is the id of
    // the row with the bonus.
    if (!row || row->Type != kFleetBonus || effect->EndTime < CurServerTime()) continue;
    const auto bonus = FindMetaData<StdSLGFetterBuff>(row->Param1);
    if (!bonus || bonus->AttType != 0 || bonus->AddEffect != property) continue;
    // Every percentage is taken of the unchanged value and cut to a whole number by itself, so
    // bonuses don't compound: 1500 on a value of 230 adds 34, not 34.5. Types 1 and 3 are added as
    // they stand.
    if (bonus->EffectType == kPercent) sum += std::trunc(float(bonus->AddValue) / 10000 * value);
    if (bonus->EffectType == 1 || bonus->EffectType == 3) sum += float(bonus->AddValue);
  }
  return sum;
}
std::string GameUtil::GetSLGScienceAndPolicyEffectDesc(int id) {
  const auto row = FindMetaData<StdSLGEffect>(id);
  return row ? ToText(row->EffectDis1) : "";
}

// StdTap holds values for many things; 5 is equipment, by its colour (2) and its star (3). The last row that fits
// counts.
static float TapValue(int kind, int grade) {
  float value = 0;
  for (const auto& row : EveryRow<StdTap>())
    if (row->type == 5 && row->param1 == kind && row->param2 == grade) value = row->value;
  return value;
}
int BattleScoreCalculateUtil::GetCommanderOneEquipScore(const Ref<PROTO_MEMBER::TMemberEquipInfo>& equipment) {
  if (!equipment) return 0;
  const auto item = FindMetaData<StdMemberCEquipItem>(int(equipment->EquipStdID));
  const auto strength = FindMetaData<StdStrongCEquipItem>(int(equipment->EquipStdID));
  // The fraction is dropped only after multiplying: 10 for the colour and 5.5 for the star, times
  // 2, give 31. Without an item row the colour counts as 0, and without a strength row the factor
  // is 1.
  return int((TapValue(2, item ? item->EquipColor : 0) + TapValue(3, int(equipment->EquipStar))) *
             (strength ? strength->rare : 1));
}
int BattleScoreCalculateUtil::GetOneCommanderEquipScore(const Ref<PROTO_MEMBER::TMemberProp>& commander) {
  auto& equips = Datas<CommanderEquips>();
  // Without a commander there are no slots, and the score stays 0.
  const auto slots = commander ? equips.GetCommanderEquipSlotInfo(ToText(commander->obj_id)) : nullptr;
  int score = 0;
  if (slots)
    for (const auto& slot : slots->EquipInfo)
      score += GetCommanderOneEquipScore(equips.GetCommanderEquipInfo(ToText(slot->EquipSID)));
  return score;
}
