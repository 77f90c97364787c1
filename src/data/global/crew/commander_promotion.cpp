// Reads the steps of promotions.
#include "data/global/crew/commander_promotion.h"

#include "data/global/crew/commander_skills.h"
#include "data/global/items/items_in_a_row.h"
#include "data/global/shops/cards.h"
#include "data/tables/card_reward_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdCardReward.h"
#include "tables/StdCommanderStage.h"
#include "tables/StdMemberMarshalStage.h"
#include "tables/StdMemberProp.h"
using PROTO_MEMBER::TMemberProp;

// Finds the table row for a commander's next promotion and computes cost, chance and consolation
// from it. Each class looks its row up once, in the constructor, and keeps it, so build a new
// object after a promotion or a failure. Test the object first: Rate, Consolation and the
// marshal's Items read the row unchecked.
OrdinaryPromotion::OrdinaryPromotion(const TMemberProp& commander) {
  const auto row = GetMetaData<StdMemberProp>(int(commander.std_id));
  if (!row) return;
  // A commander's steps have consecutive ids from RankUpID on: with RankUpID 100 and stage 2, the
  // last step is 102 and the next 103.
  const int step = row->RankUpID + int(commander.stage);
  // At the highest stage mRow must stay empty, since the following id needn't belong to this
  // commander.
  if (!IsHighestCommanderStage(commander)) mRow = FindMetaData<StdCommanderStage>(step + 1);
  mLast = FindMetaData<StdCommanderStage>(step);
}
int OrdinaryPromotion::Item() const { return mRow ? mRow->rankUpItem : mLast ? mLast->rankUpItem : 0; }
// An increment below 1 counts as 1, so each step costs more. With numMin 10 and increment 5, three
// steps take 25.
int OrdinaryPromotion::Count(int steps) const { return mRow ? mRow->numMin + steps * std::max(1, mRow->increment) : 0; }
bool OrdinaryPromotion::IsOffered(int steps) const { return mRow && steps >= 0 && Count(steps) <= mRow->numMax; }
int OrdinaryPromotion::Rate(int steps) const {
  constexpr int kUnlessTold = 100;
  // Also keeps the division below from dividing by zero.
  const int perCent = mRow->itemToPercentNum ? mRow->itemToPercentNum : kUnlessTold;
  // Only orders beyond the minimum raise the chance, and the division drops remainders:
  // beginPercent 20, 15 extra orders and 5 orders per point give 23.
  return mRow->beginPercent + (Count(steps) - mRow->numMin) / perCent;
}
int OrdinaryPromotion::Consolation(int steps) const { return Count(steps) * mRow->itemexp; }
bool OrdinaryPromotion::HasItems(int steps) const { return CostItem{Item(), Count(steps)}.IsInStore(); }

MarshalPromotion::MarshalPromotion(const TMemberProp& commander) : mFailures(int(commander.fail_cnt)) {
  // The row is looked up only if the next stage has logic index 1; otherwise the object tests
  // false.
  if (CommanderHelper::GetUpStageLogicIndex(commander.std_id, int(commander.stage) + 1) == 1)
    mRow = CommanderHelper::GetStdMemberMarshalStage(commander.std_id);
}
List<CostItem> MarshalPromotion::Items() const { return ItemsInARow(*mRow, "GrandUpItem", "GrandUpNum"); }
float MarshalPromotion::Rate() const {
  // Multiplied in 64 bits, so that many failures can't overflow before the limit applies.
  const std::int64_t rate = mRow->BeginRate + std::int64_t(mFailures) * mRow->UpRate;
  // Rates are in hundredths of a per cent. BeginRate 1000, UpRate 500 and three failures make
  // 2500, or 25 per cent; a MaxRate of 2000 would hold it at 20.
  return float(std::max<std::int64_t>(0, std::min<std::int64_t>(rate, mRow->MaxRate))) / 100;
}
// A share of the present chance, not fixed points: CardRateUp 2000 adds 5 to a chance of 25.
float MarshalPromotion::CardBonus() const { return Rate() * float(mRow->CardRateUp) / 10000; }
int MarshalPromotion::Consolation() const { return mRow->FailConversion; }

// Without a table row the answer is true, so no next step is looked for.
bool IsHighestCommanderStage(const TMemberProp& commander) {
  const auto row = GetMetaData<StdMemberProp>(int(commander.std_id));
  return !row || int(commander.stage) >= row->max_stage;
}
bool HasMemberCard() {
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Member);
  return card && card->Remain != 0;
}
float MemberCardBonus() {
  const auto card = FindMetaData<StdCardReward>(CardReward::MemberCard);
  return card ? float(card->attribute) : 0;
}
