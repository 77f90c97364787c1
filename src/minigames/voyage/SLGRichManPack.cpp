/*
 * Lists the player's cards and sends their use or purchase to the server. The list sets mSelected,
 * which the buy and use buttons read. Using a card sets mAimed; by its kind it is sent at once,
 * waits for a die face, or needs a target from outside this class. These ways meet in Use, which
 * sends the card and ends the aiming. The player list further down is one source of such a target:
 * a click passes the role to Use.
 */
#include "minigames/voyage/SLGRichManPack.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/voyage_places.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/country_roles.h"
#include "handlers/worldmap/rich_man.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "minigames/voyage/RichManGameUILogic.h"
#include "tables/StdRichManBoxCard.h"
#include "tables/StdRichManBoxShop.h"
#include "ui/cells/prices.h"
using namespace PROTO_SOCIAL_RICH_MAN;

static int Held(const StdRichManBoxCard& card) {
  return int(Datas<RichMan>().GetRichManItemNum(std::uint32_t(card.ID)));
}

void SLGRichManPack::ShowUI() {
  mPackMainUI.SetActive(true);
  mPack.SetActive(true);
  mCancel.SetActive(false);
  ReloadDatas();
  Slide(true);
}
void SLGRichManPack::Slide(bool isIn) {
  mPackClose.SetActive(isIn);
  for (const auto& tween : mSlide->GetAll<Tweener>()) tween->Play(isIn);
}
// Redraws the list and the details of the selected card together, so a change of either the
// selection or the number held needs just this call.
void SLGRichManPack::ReloadDatas() {
  List<Row<StdRichManBoxCard>> cards = SortedBy(
      &StdRichManBoxCard::ID, RowsWhere<StdRichManBoxCard>([](auto& card) { return card.UseCardJudge.empty(); }));
  // Held cards come first, and both groups keep their order by ID: with 2 and 4 held, the cards 1
  // to 4 are listed as 2, 4, 1, 3.
  std::ranges::stable_partition(cards, [](auto& card) { return Held(*card) > 0; });
  if (cards.empty()) return;
  // A selection that isn't in the list, as at the first opening, falls back to the first card. The
  // details below rely on a valid one.
  if (!AnyOf(cards, [this](auto& card) { return card->ID == mSelected; })) mSelected = cards[0]->ID;
  mItems.Fill(cards.size(),
              [&](SLGRichManPackItem& item, int i) { item.Refresh(cards[i], cards[i]->ID == mSelected); });
  const auto card = GetMetaData<StdRichManBoxCard>(mSelected);
  const auto shop = FindMetaData<StdRichManBoxShop>(card->CardShop);
  mCardAbout->text = ToText(card->CardDescribe);
  // Use and buy exclude each other: a card can be bought here while none is held, and if the shop
  // has it.
  mBtn.SetActive(Held(*card) > 0);
  mBuyButoon.SetActive(!Held(*card) && shop);
  mPaidWithWon.SetActive(shop && shop->IsUseScore != 0);
  // Emptied before the return, so that a card without a shop entry doesn't show the price of the
  // last one.
  mItemPrice->text = mItemGoldIcon->path = "";
  if (!shop) return;
  const int currency = Voyage::CurrencyOf(shop->IsUseScore, shop->BuyType);
  ShowPrice(Cost(currency, shop->Price), *mItemPrice, *mItemGoldIcon);
}
void SLGRichManPack::Select(int card) {
  mSelected = card;
  ReloadDatas();
}
void SLGRichManPack::SLGRichManPackItem::Init() {
  EventListener::Get(*mRoot).onPress += {this, &SLGRichManPackItem::OnPress};
}
void SLGRichManPack::SLGRichManPackItem::Refresh(const Row<StdRichManBoxCard>& card, bool isSelected) {
  mCard = card;
  const int held = Held(*card);
  mName->text = ToText(card->CardName);
  mCount->text = Format("×{0}", held);
  mIcon->path = PathManager::GetRichManGamePath(held ? card->CardResource : card->GreyCardResource);
  mBg->spriteName = isSelected ? "dfw_bg2" : held ? "dfw_bg1" : "dfw_bg3";
}
void SLGRichManPack::SLGRichManPackItem::OnClick() { Owner<SLGRichManPack>().Select(mCard->ID); }
void SLGRichManPack::SLGRichManPackItem::OnPress(SceneObject& pressed, bool isPressed) {
  // The description stays up while the item is pressed and goes on release.
  isPressed ? ShowBattleTip({.Desc = ToText(mCard->CardDescribe), .mType = Tip_Top}, &pressed) : HideBattleTip();
}

// Relies on ReloadDatas, which shows the buy button just for a card with a shop entry. The dialog
// keeps the ID of the goods, so a later change of selection doesn't change what is bought.
void SLGRichManPack::OnBuy() {
  const auto card = GetMetaData<StdRichManBoxCard>(mSelected);
  const auto shop = GetMetaData<StdRichManBoxShop>(card->CardShop);
  const std::string currency = GameUtil::GetCurrencyText(Voyage::CurrencyOf(shop->IsUseScore, shop->BuyType));
  ShowDialog(
      DialogData(Localise("ID_RichManBuyBagShopCard", shop->Price, currency, shop->ItemCnt, ToText(card->CardName)),
                 Localise("ID_OK"), {this, [this, goods = shop->ID] { Buy(goods); }}, Localise("ID_Cancel")));
}
void SLGRichManPack::Buy(int goods) { OnSendToServerRICH_MAN_GRID_SHOP(std::uint32_t(goods), 1); }

void SLGRichManPack::OnUse() {
  const auto card = GetMetaData<StdRichManBoxCard>(mSelected);
  // Kinds outside this range do nothing, and an earlier aim is left as it is.
  if (card->CardType < EUseItemType_Grid || card->CardType > EUseItemType_Dice) return;
  RichManGameUILogic& game = Owner<RichManGameUILogic>();
  // Must be set before the branches below, since Use sends nothing without an aimed card.
  mAimed = card;
  if (card->CardType == EUseItemType_Self) return Use({});
  if (card->CardType == EUseItemType_Dice) return mDice.SetActive(true);
  // A card without reach can hit just the player's own space, so no target is asked for. Whatever
  // gets past this line needs one: the pack makes room for the board, and the cancel button
  // appears.
  if (card->CardType == EUseItemType_Grid && card->Distance < 1) return Use({ToText(game.OwnLattice())});
  mPack.SetActive(false);
  mPackClose.SetActive(false);
  mCancel.SetActive(true);
  game.Aim(*card);
}
// The card's ID is read before EndAiming clears it. After that a second call returns at once, so
// one aiming sends one card.
void SLGRichManPack::Use(const List<std::string>& parameters) {
  if (!mAimed) return;
  OnSendToServerRICH_MAN_USE_ITEM(std::uint32_t(mAimed->ID), 1, parameters);
  EndAiming();
  Slide(false);
}
void SLGRichManPack::EndAiming() {
  mAimed = Row<StdRichManBoxCard>();
  mCancel.SetActive(false);
  mDice.SetActive(false);
  Owner<RichManGameUILogic>().HideRichManUI(true);
}
// The chosen number is the end of the object's name: "Dice4" sends "4". Renaming these objects
// would change what is sent.
void SLGRichManPack::ThrowWanted(SceneObject& die) { Use({die.name.substr(std::string_view("Dice").size())}); }

// With nobody to choose from, the list isn't opened. Roles whose country data is missing are asked
// for, and their country stays empty until a later ReloadDatas finds it.
void SLGRichManPlayerList::Show(const List<std::string>& players) {
  if (players.empty()) return;
  mPlayerIds = players;
  SetRootActive(true);
  for (const std::string& player : players)
    if (!Datas<Countries>().GetSLGRoleInfo(player)) SendToServerCountryRoleInfo(player);
  ReloadDatas();
}
void SLGRichManPlayerList::ReloadDatas() {
  mMembers.Fill(mPlayerIds.size(), [&](auto& row, int i) { row.ReloadDatas(mPlayerIds[i]); });
}
void SLGRichManPlayerList::SLGRichManPlayerListMember::ReloadDatas(const std::string& player) {
  mPlayerId = player;
  const auto he = RoleInList(player);
  const auto role = Datas<Countries>().GetSLGRoleInfo(player);
  mName->text = he ? ToText(he->Name) : "";
  mFleetName->text = he ? ToText(he->FleetName) : "";
  mCountryName->text = role ? Voyage::GetCountryIDCountryName(int(role->CountryID)) : "";
}
void SLGRichManPlayerList::SLGRichManPlayerListMember::OnClick() {
  // The role is copied and the list closed before the card is sent, so the call doesn't depend on
  // the row any more.
  const std::string player = mPlayerId;
  Owner<SLGRichManPlayerList>().Close();
  Owner<RichManGameUILogic>().Pack().Use({player});
}
