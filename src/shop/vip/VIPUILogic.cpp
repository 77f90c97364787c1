// Draws a level of the rules, and beside it how far the player is.
#include "shop/vip/VIPUILogic.h"

#include "core/doors/dialogs.h"
#include "core/lookups/player_names.h"
#include "core/text/enumeration.h"
#include "data/global/items/item_columns.h"
#include "data/global/player/money.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "handlers/shops/shops.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdVip.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/reading.h"
using namespace PROTO_VIP;

// Shows one VIP level at a time, with its privileges, gifts and prices, next to the player's own
// progress. mLevel is the page in view and Own() the level reached, and the two are compared to
// dim pictures and enable buttons. OnOpen picks the page, Turn moves it, and ReloadDatas redraws
// everything after checking that both levels are in the table. Claims and purchases go to the
// server, and the page is redrawn when new gift states arrive.
const TemplateOf<VIPUILogic> kTemplate{"VIPFrame"};
// A jump to this panel doesn't open the screen itself: it asks the server for the state and passes
// on the level, or 0 if none is given.
const QuickUI::Jump kJump{QuickUI_VIP,
                          [](const Any& level) { SendToServerGetState(true, QuickUI::NumberIn(level, 0)); }};

static int Highest() {
  const auto levels = VipVIPFileData();
  // Takes the last row as the top level, so the table has to be in ascending order.
  return levels.empty() ? 0 : levels.back()->vipLv;
}
// The servers may know more levels: the gifts of the others wait here all the same.
static int Own() { return int(std::min(Datas<Recharge>().CurVIPLV, std::uint32_t(Highest()))); }

void VIPUILogic::OnOpen(const Any& param) {
  const int* level = param.TryGet<int>();
  // Level 0 has no page, so a player at 0 starts on page 1. With 12 as the top, a request for 20
  // shows 12. The inner max keeps the upper bound from falling below the lower one, which
  // std::clamp doesn't allow.
  mLevel = std::clamp(level && *level ? *level : Own(), 1, std::max(Highest(), 1));
  mDetails.SetActive(false);
}
void VIPUILogic::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  Screen::ShowUI(Param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
}
void VIPUILogic::Turn(int pages) {
  mLevel = std::clamp(mLevel + pages, 1, Highest());
  // The new page is read from its start, not from where the last one was scrolled to.
  ReadFromStart(*mRoot);
  ReloadDatas();
}

void VIPUILogic::ReloadDatas() {
  const auto levels = VipVIPFileData();
  // The methods below use Own() and mLevel as row indexes without a check of their own, so this
  // test must come first.
  if (std::size_t(std::max(Own(), mLevel)) >= levels.size()) return Close();
  ShowProgress();
  ShowLevel(*levels[mLevel]);
  ShowButtons();
}

void VIPUILogic::ShowProgress() {
  constexpr float kWhole = 330;
  const bool isHighest = Own() >= Highest();
  mCurVIPLVIcon->spriteName = GameUtil::GetNewVipName(Own());
  mNextVIPLVIcon->spriteName = GameUtil::GetNewVipName(Own() + 1);
  // At the top level the bar is full. Otherwise a quarter of the way gives 330 * 0.25 = 82.5, cut
  // to 82.
  mBar->width = std::trunc(kWhole * (isHighest ? 1 : VipProgress()));
  mMissing.SetActive(!isHighest);
  mPrice->text = Localise("ID_Recharge_PriceSpan",
                          std::int64_t(VipVIPFileData()[Own()]->lvUpNeedExp) - Datas<Recharge>().CurVIPEXP);
}

void VIPUILogic::ShowLevel(const StdVip& level) {
  constexpr int kPictures = 6;   // two levels share one
  const bool isReached = Own() >= mLevel;
  const Colour4 light = isReached ? Colour4{} : Colour4{0.45f, 0.5f, 0.58f, 1};
  // Levels 1 and 2 give picture 1, levels 3 and 4 picture 2. From level 11 on it stays at 6, as
  // level 13 would otherwise ask for a seventh.
  mPicture->path = Format("Gui/Textures/VIP_Tex_BG{0}", std::clamp((mLevel + 1) / 2, 1, kPictures));
  mEmblem->spriteName = GameUtil::GetNewVipName(mLevel);
  mPicture->color = mEmblem->color = light;
  mName->text = GameUtil::GetVipName(mLevel);
  mRechargeDesc->text = Localise("ID_VIP_ViewDesc", VipExperienceUntil(std::uint32_t(mLevel)));
  mLeftButton.SetActive(mLevel > 1);
  mRightButton.SetActive(mLevel < Highest());
  const List<std::string> lines = VipPrivileges(mLevel);
  // Both lists get the same lines, so the details panel is ready before it is opened.
  for (auto* list : {&mPrivileges, &mDetailLines})
    list->Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[i]; });

  ShowPrizes(mFree, UntilNoItem(ItemColumns(level, "oneOffReward", "oneOffRewardNum")));
  ShowPrizes(mPackage, UntilNoItem(ItemColumns(level, "buyReward", "buyRewardNum")));
  ShowPrice(Cost(level.CostType, level.CostPrice), *mPackagePrice, *mPackagePriceIcon);
  mTwoPrice.SetActive(level.CostPrice1 > 0);
  if (level.CostPrice1 > 0) ShowPrice(Cost(level.CostType1, level.CostPrice1), *mSecondPrice, *mSecondPriceIcon);
}

static bool IsTaken(const List<Ref<TVipGiftState>>& gifts, int level) {
  // The level is the index into the states. A list too short to hold it counts as not taken.
  return level < int(gifts.size()) && gifts[level]->state;
}
void VIPUILogic::ShowButtons() {
  const auto gifts = Datas<Recharge>().VipGifts;
  // Until the gift states have arrived, isReached is false and both buttons stay disabled.
  const bool isFreeTaken = gifts && IsTaken(gifts->nocost_state, mLevel),
             isBought = gifts && IsTaken(gifts->cost_state, mLevel), isReached = gifts && Own() >= mLevel;
  mReceiveButton.SetText(Localise(isFreeTaken ? "ID_Activity_Signin_Received" : "ID_Receive"));
  mReceiveButton->isEnabled = isReached && !isFreeTaken;
  mBuyButton.SetText(Localise(isBought ? "ID_ChainPackageBuyFinish" : "ID_Shop_BuyTitle"));
  mBuyButton->isEnabled = isReached && !isBought;
}

void VIPUILogic::OnClickReceiveButton() { SendToServerGetNocostGift(mLevel); }
void VIPUILogic::OnClickBuyButton() {
  const auto level = VipVIPFileData()[mLevel];
  const int lacking = level->CostPrice - GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Diamond);
  // With a price of 300 diamonds and 120 in hand, the player is offered the missing 180. The
  // difference is counted in diamonds, so it means something only if the first price is in
  // diamonds too.
  if (level->CostType == WARSHIP::ECurrencyType_Diamond && lacking > 0) return OfferDiamonds(lacking);
  List<std::string> price{Localise("ID_VIP_Price", level->CostPrice, GameUtil::GetCurrencyText(level->CostType))};
  if (level->CostPrice1 > 0)
    price.push_back(Localise("ID_VIP_Price", level->CostPrice1, GameUtil::GetCurrencyText(level->CostType1)));
  // The level is copied into the callback, so OK buys the level that the question named, even if
  // mLevel has changed since.
  ShowDialog(DialogData(
      Localise("ID_VIP_Tip_WhetherToBuy", EnumerateAll(price), GameUtil::GetVipName(mLevel)), Localise("ID_OK"),
      [asked = mLevel] { SendToServerGetCostGift(asked); }, Localise("ID_Cancel")));
}
