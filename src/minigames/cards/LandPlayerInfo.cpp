// Draws a seat of the table, and sends what is thrown at it.
#include "minigames/cards/LandPlayerInfo.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/scenes/scene_objects.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/landlord.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "engine/widgets/tween.h"
#include "handlers/minigames/card_lobby.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "tables/StdDDZFastBuy.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/head_skins.h"
#include "ui/cells/prices.h"
#include "ui/framework/objects.h"
using namespace PROTO_DDZ_ARENA_BATTLE;

// What is thrown

static List<Row<StdDDZFastBuy>> Props() { return RowsWhere(&StdDDZFastBuy::BuyType, 0); }

// The panel stays closed until a head is clicked.
void LandClassicPnlPropsUI::Init() { HideUI(); }
void LandClassicPnlPropsUI::OpenUI(std::uint32_t seat) {
  // The cells don't keep the seat. They read it from the panel when clicked, so it has to be right
  // for as long as the panel is open.
  mSeat = seat;
  const auto props = Props();
  mProps.Fill(props.size(), [&](PropItem& cell, int i) { cell.Show(*props[i]); });
  // 84 for each prop and 24 for the edges: three props give 276.
  mSprBg->width = float(props.size()) * 84 + 24;
  SetRootActive(true);
}
void LandClassicPnlPropsUI::PropItem::Show(const StdDDZFastBuy& offer) {
  mOffer = offer.Id;
  const auto item = GetMetaData<StdItem_Stuff>(offer.BuyId);
  const std::uint32_t held = Datas<Storage>().GetStuffCountByStdID(std::uint32_t(offer.BuyId));
  mLblName->text = item ? ToText(item->item_name) : "";
  mTexIcon->path = GameUtil::GetItemIcon(offer.BuyId);
  mLblNum->text = ToText(held);
  mLblNum->color = held ? Colour4{1, 1, 0.72f, 1} : Colour4{0.81f, 0.92f, 1, 1};
  mLblPrice->text = ToText(offer.ConsumeNum);
  // Remembers the price the player was shown. It is empty while he holds the prop, because using
  // it then costs nothing.
  mRead = held ? "" : mLblPrice->text;
  mSprCostIcon->spriteName = GameUtil::GetCurrencyIcon(offer.ConsumeId);
}
void LandClassicPnlPropsUI::PropItem::OnClick() {
  const auto offer = GetMetaData<StdDDZFastBuy>(mOffer);
  // UseCD is in thousandths of the unit of CurServerTime. With 5000, a click 3 after the last
  // throw is refused, since 5 > 3; at 5 it goes through.
  if (offer->UseCD / 1000 > CurServerTime() - Datas<Landlord>().LandUsePropTime)
    return ShowToast(Localise("ID_huoqu_daojudengdai_tishi"));
  // Compares what he read with what a fresh drawing says. If they differ, nothing is sent, so a
  // click meant for a prop he held doesn't become a purchase.
  if (HasPriceChanged(mRead, [&] { Show(*offer); })) return;   // he may have thrown his last one at somebody else
  const std::uint32_t seat = Owner<LandClassicPnlPropsUI>().mSeat, item = std::uint32_t(offer->BuyId);
  // One in store is used up first; otherwise a single request buys one and throws it.
  if (Datas<Storage>().GetStuffCountByStdID(item)) return OnSendToServerDDZArenaUseProp(seat, item, 1);
  OnSendToServerDDZArenaBuyAndUseProp(
      std::uint32_t(offer->Id),
      {std::uint32_t(offer->ConsumeType), std::uint32_t(offer->ConsumeId), std::uint32_t(offer->ConsumeNum)}, seat,
      item, 1);
}

// Who sits there

void LandPlayerInfo::Clear() {
  // From now on a click on the head no longer opens the props.
  mIsTaken = false;
  for (const Node* node : {&mSprLandLordFlag, &mLblTrustee, &mSprHeadMask, &mLootTimes}) node->SetActive(false);
  mSprAddMultipleFlag.SetActive(false);
  mReportBeans.SetActive(false);
  mLeft.SetActive(false);
  mLblName->text = "";
  SetCountDown(0);
  HidePnlProps();
  // Only hidden, not destroyed, as ShowBombEffect plays the same object again.
  if (mBomb) mBomb->SetActive(false);
}
void LandPlayerInfo::Show(const CardSeat& seat) {
  mIsTaken = bool(seat.player);
  // An empty seat leaves the rest of the drawing as it was; Clear is what wipes it.
  if (!seat.player) return;
  const TPlayer& player = *seat.player;
  mSeat = player.Seat_Index;
  SetHead(int(player.HeadID));
  mLblName->text = player.RoleName;
  mSprLandLordFlag.SetActive(seat.IsLandlord());
  mLblTrustee.SetActive(player.Is_Trustee);
  // Before the battle starts, the mask covers a player who isn't connected or has handed his game
  // over. From then on this call takes it off, whatever his state. The comparison relies on the
  // order of the status values.
  mSprHeadMask.SetActive(Datas<Landlord>().LandGameState < EGameStatus_BattleStart &&
                         (!player.Is_Link || player.Is_Trustee));
  mLeft.SetActive(!seat.cards.empty());
  mLblCardCount.Set(&Label::text, ToText(seat.cards.size()));
  // Red from two cards down. With none left the colour doesn't matter, because mLeft is hidden.
  mLblCardCount.Set(&Label::color, seat.cards.size() > 2 ? Colour4{} : Colour4{1, 0.4f, 0.32f, 1});   // nearly through
  ShowMultiple(player.MultipleAdd);
}

void LandPlayerInfo::SetHead(int id) {
  const auto skin = FindMetaData<StdHeadSkin>(id);
  // Without a row a default face is used; with one, StrongShow goes before ResourcesName if it
  // isn't empty.
  const std::string icon = !skin                      ? "renwu_zhihuiguan_00001"
                           : skin->StrongShow.empty() ? skin->ResourcesName
                                                      : skin->StrongShow;
  mTexHead->path = PathManager::GetIconHeadPath(icon);
  ShowFigure(*mFigure, *mTexHead, skin);
}
static std::string BeansText(std::int64_t beans, int parts) {   // many are counted in parts of ten thousand
  constexpr int kMany = 1'000'000;
  // With parts 10 there is one decimal, with 100 there are two: 1,234,567 beans become 123.5W or
  // 123.46W. Exactly a million is still written in full.
  return beans > kMany ? Format("{0}W", std::nearbyint(double(beans) * parts / 10'000) / parts)
                       : view::GroupedNumber(beans);
}
void LandPlayerInfo::SetMoney(std::int64_t beans) { mLblNum->text = BeansText(beans, 10); }
// Zero or less hides the clock, which is how Clear uses it. The last five seconds are red.
void LandPlayerInfo::SetCountDown(int seconds) {
  mLblCountDown.SetActive(seconds > 0);
  mSprTime.SetActive(seconds > 0);
  mLblCountDown->text = ToText(seconds);
  mLblCountDown->color = seconds > 5 ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{1, 0.4f, 0.32f, 1};
}
void LandPlayerInfo::ShowLootTimes(int bid) {
  // Has to be read before the next line switches the node on; afterwards a new bid couldn't be
  // told from a changed one.
  const bool isNew = bid != Nothing && !mLootTimes.IsActive();
  mLootTimes.SetActive(bid != Nothing);
  mSprPass.SetActive(bid == Passes);
  mSprScore.SetActive(bid != Passes);
  // A bid of 2 gives Spr_LootLandScord_2. The max keeps a minus sign out of the sprite's name.
  mSprScore->spriteName = Format("Spr_LootLandScord_{0}", std::max(bid, 0));
  // Only a bid that has just appeared grows into place; changing one that is visible doesn't
  // repeat the movement.
  if (isNew) {
    mLootTimes->scale = glm::vec3(0.3f);
    TweenScale::Begin(*mLootTimes, 0.15f, glm::vec3(1));
  }
}
// Any value other than the two kinds of doubling hides the flag.
void LandPlayerInfo::ShowMultiple(int multipleAdd) {
  const bool isSuper = multipleAdd == EMultipleAdd_Yes_Super;
  mSprAddMultipleFlag.SetActive(isSuper || multipleAdd == EMultipleAdd_Yes);
  mSprAddMultipleFlag->spriteName = isSuper ? "daoju_chaojijiabei" : "daoju_jiabei";
}
void LandPlayerInfo::ShowReport(int change, std::int64_t now) {
  mReportBeans.SetActive(true);
  // The same label as in SetMoney, but with two decimals for large sums, and never below zero.
  mLblNum->text = BeansText(std::max<std::int64_t>(now, 0), 100);
  // The plus is put in by hand. No change at all gets no sign and the colour of a loss.
  mReportBeans->text = (change > 0 ? "+" : "") + view::GroupedNumber(change);
  mReportBeans->color = change > 0 ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{0.75f, 0.85f, 0.95f, 1};
  SceneObject& number = mReportBeans.Object();
  // The resting place is read before the number is moved down by 40, so that the tween ends where
  // the number stood.
  const glm::vec3 place = number.position;
  number.position.y -= 40;
  TweenPosition::Begin(number, 0.5f, place);
}

void LandPlayerInfo::ShowBombEffect(CardPlace place) {
  constexpr const char* kEffects[] = {"YRLA_ui_PokerGameClassicFrame_baozha_zhadan_3",
                                      "YRLA_ui_PokerGameClassicFrame_baozha_zhadan_2",
                                      "YRLA_ui_PokerGameClassicFrame_baozha_zhadan_1"};
  // Made once for each seat and then played again, so the place counts only at the first call. It
  // picks by position: index 0 takes the effect ending in 3, index 2 the one ending in 1.
  if (!mBomb) mBomb = GameUtil::CreateParticleGameObject(mTexHead, kEffects[place]);
  Replay(mBomb);
}
void LandPlayerInfo::OnTexHeadClick() {
  // Not every seat needs to have a props panel, and nothing can be thrown at an empty seat.
  if (mPnlProps && mIsTaken) mPnlProps->OpenUI(mSeat);
}
void LandPlayerInfo::HidePnlProps() {
  if (mPnlProps) mPnlProps->HideUI();
}
