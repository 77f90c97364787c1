/*
 * Lays out what a draw brought as covered cards and turns them up one after another. OnOpen copies
 * the result, fills the cards and starts TurnUp, which waits between cards and is kept in mTurn.
 * While it runs, OnClose turns up all the cards and leaves the screen open; after that it closes.
 * HideUI stops the routine too.
 */
#include "events/supply_office/LotteryShipRewardShowUILogic.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "tables/StdItem_Stuff.h"

const TemplateOf<LotteryShipRewardShowUILogic> kTemplate{"LotteryShipRewardShowFrame"};
enum { Card = 12, GreatCard = 40 };   // of StdUiSound

// The fewer, the larger; a single row stands in the middle of the screen, too.
static void PlaceCards(SceneObject& table, std::size_t count) {
  constexpr float kMiddle = 46;
  constexpr float kHalfRow = 110;
  constexpr std::size_t kRow = 5;
  // One card gets 1.9, three get 1.7, five get 1.3 and six or more get 1.
  table.scale = glm::vec3(count == 1 ? 1.9f : count <= 3 ? 1.7f : count <= kRow ? 1.3f : 1);
  // Up to five cards stand at 46; from the sixth on the table moves to 156 to make room for
  // another row.
  table.position.y = kMiddle + (count > kRow ? kHalfRow : 0);
}

void LotteryShipRewardShowUILogic::OnOpen(const Any& param) {
  // Without a Result the last one stays and is shown again.
  if (const auto* result = param.TryGet<Result>()) mResult = *result;
  mCards.Fill(mResult.prizes.size(),
              [&](LotteryShipRewardShowUILogic::Card& card, int i) { card.Show(mResult.prizes[i]); });
  PlaceCards(*mTable, mResult.prizes.size());
  mAlso->text = mResult.extras.empty() ? "" : Localise(mResult.also, "");
  ShowPrizes(mExtras, mResult.extras);
  // Comes after Fill, because the routine walks the cards and reads mResult at the same indexes.
  mTurn = TurnUp();
}
void LotteryShipRewardShowUILogic::HideUI() {
  if (mTurn && !mTurn->IsOver()) mTurn->Stop();
  mTurn.reset();
  ShowAll();
  PopUp::HideUI();
}
void LotteryShipRewardShowUILogic::OnClose() {
  // A skip empties mTurn, so the next touch gets past this test and closes.
  if (!mTurn || mTurn->IsOver()) return Close();
  mTurn->Stop();
  mTurn.reset();
  ShowAll();
}
void LotteryShipRewardShowUILogic::ShowAll() {
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].mFront.SetActive(true);
}
Routine LotteryShipRewardShowUILogic::TurnUp() {
  constexpr float kHundredth = 0.01f;   // of a second
  const float pause = kHundredth * float(GameUtil::GetStdGlobalVariablesInt(Variable::SupplyCardPause, 20)),
              silence = kHundredth * float(GameUtil::GetStdGlobalVariablesInt(Variable::SupplyGreatCardPause, 20));
  // At least 1, because the loop divides by it.
  const int atOnce = std::max(1, GameUtil::GetStdGlobalVariablesInt(Variable::SupplyCardsAtOnce, 1));
  for (int i = 0; i < mCards.Size(); ++i) {
    const bool isGreat = mResult.prizes[std::size_t(i)].isGreat;
    // With three at once, the waits come before cards 0, 3 and 6; a great card has its own wait
    // wherever it stands.
    if (isGreat || i % atOnce == 0) co_await Seconds(isGreat ? silence : pause);
    // Inside the class Card means the nested struct, so the sound needs the leading colons.
    UISoundPlayer::PlayUISound(isGreat ? GreatCard : ::Card);
    mCards[i].mFront.SetActive(true);
  }
}

void LotteryShipRewardShowUILogic::Card::Show(const DrawnPrize& prize) {
  const auto item = FindMetaData<StdItem_Stuff>(prize.item);
  const bool isShip = item && item->item_type == EItemType_Warship;
  // Each card starts covered; TurnUp or ShowAll uncovers it.
  mFront.SetActive(false);
  mShipNode.SetActive(isShip);
  mItemNode.SetActive(!isShip);
  mGlow.SetActive(prize.isGreat);
  if (!isShip) return mItem->UpdateData(std::uint32_t(prize.item), ToText(prize.count));
  CommonShipConvertItemData drawn{.ShipId = item->item_to_xxx_param1};
  for (const CostItem& one : prize.insteadOf)
    drawn.Items.push_back({.ItemId = std::uint32_t(one.itemId), .ItemCount = std::uint32_t(one.mCount)});
  mShip->RefreshData(drawn);
}
