// Tells what the next prayers cost, and asks for them.
#include "ships/stars/StarAtlasPrayUILogic.h"

#include "core/device/path_manager.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/star_cards.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/WARSHIP.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardPrayShop.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace PROTO_STARMAP;
using namespace WARSHIP;

// Runs the screen where star cards are drawn: it prices the single and the tenfold prayer, cycles
// a sample picture, and hands drawn cards to the reward panel. A click builds a Prayer, sends the
// request and leaves the display alone. The answer arrives as a message, which opens the reward
// panel with its cards. The picture routine lives from ShowUI to HideUI.
const TemplateOf<StarAtlasPrayUILogic> kTemplate{"StarAtlasPrayFrame"};

static Row<StdStarCardPrayShop> Offer() { return GetMetaData<StdStarCardPrayShop>(1); }

void StarAtlasPrayUILogic::OnOpen(const Any&) { PopAllUI(); }
void StarAtlasPrayUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mTabs->Show(StarTabs::Pray);
  mShowing = ShowCardIcons();
}
void StarAtlasPrayUILogic::HideUI() {
  // The routine can loop without end, so hiding has to stop it.
  if (mShowing) mShowing->Stop();
  Screen::HideUI();
}
void StarAtlasPrayUILogic::OnClose() {
  // While the reward panel is open, closing goes to that panel; the next close leaves the screen.
  if (mStarAtlasRewardSubUI->IsVisible()) return mStarAtlasRewardSubUI->OnClose();
  Close();
}

void StarAtlasPrayUILogic::ReloadDatas() {
  mPlayerGoldDiamond->SetAllCurrency({ECurrencyType_Diamond, ECurrencyType_Gold, ECurrencyType_SuperDiamond});
  mOne->Show(ELotteryWay_only);
  mTen->Show(ELotteryWay_ten);
  const auto offer = Offer();
  // The buttons are filled before this, so a missing offer leaves only the texts about it
  // untouched.
  if (!offer) return;
  mLblPropertyTitle->text = offer->probabilityup;
  mLblProperty->text = offer->propertyup;
  mSprSuit->spriteName = StarSuitSprite(offer->SuitShow);
  // What is left until the guarantee: with 50 needed and 12 counted, it says 38.
  mLblRedCardTips->text =
      Localise("ID_StarMap_Pray_RedCardTips", offer->minGranteeNum - int(Datas<StarMaps>().StarCardLotteryCount));
}

void StarAtlasPrayUILogic::OnHelp() {
  ShowHelp("ID_StarMap_CardPray_HelpContent", "ID_StarMap_CardPray_HelpTiltle",
           FunctionPreviewHelper::StarMapInlayAndPray, Localise("ID_StarMap_CardPray_SprHelpContent"));
}

// The card in the middle shows what can be drawn, one after another.
Routine StarAtlasPrayUILogic::ShowCardIcons() {
  constexpr float kPause = 5, kFade = 0.4f;
  constexpr int kScattered = 1000;   // typeShow from here on; below it, a map
  const auto maps = EveryStarMap();
  const int shown = Offer() ? Offer()->typeShow : 0;
  // A typeShow of 3 looks for map 3, while 1000 or more looks for 0. Where no map is found, the
  // picture is the one for scattered stars.
  const auto map = FindMetaData<StdStarAtlas>(shown < kScattered ? shown : 0);
  // An earlier run may have been stopped halfway through a fade, so the picture is made opaque
  // first.
  mTexIcon->color.a = 1;
  mTexIcon->path = PathManager::GetStarCardIconPath(map ? map->starCardInlayMainIcon : "ScatteredStar");
  // Cycles only for a typeShow of 0. With three maps i goes 0, 1, 2, 3 and back to 0, and 3 stands
  // for the scattered stars.
  for (std::size_t i = 0; shown == 0 && !maps.empty(); i = (i + 1) % (maps.size() + 1)) {
    co_await Seconds(kPause);
    TweenAlpha::Begin(mTexIcon.Object(), kFade, 0);
    // Waits until the picture has faded out, so that the swap below is not seen.
    co_await Seconds(kFade);
    mTexIcon->path =
        PathManager::GetStarCardIconPath(i < maps.size() ? maps[i]->starCardInlayMainIcon : "ScatteredStar");
    TweenAlpha::Begin(mTexIcon.Object(), kFade, 1);
  }
}

// Prayers

void StarAtlasPrayUILogic::PrayButton::Show(int lotteryWay) {
  way = lotteryWay;
  const Prayer prayer(way);
  mButton->isEnabled = prayer.isKnown;
  mButton.SetText(Localise(way == ELotteryWay_only ? "ID_StarAtlasPray_BtnOne" : "ID_StarAtlasPray_BtnTen"));
  // An unknown prayer leaves a disabled button with its caption; price and ticket are not touched.
  if (!prayer.isKnown) return;
  ShowPrice(Cost(prayer.currency, prayer.toPay), *mLblCostNum, *mSprCostType);
  // Overwrites the number written by ShowPrice, so it has to follow it. Used up is asked before
  // free, and wins if both hold.
  if (prayer.IsUsedUp())
    mLblCostNum->text = Localise("ID_StarMap_Pray_RunOutTimes");
  else if (prayer.toPay == 0)
    mLblCostNum->text = Localise("ID_Shop_free");
  StandsFor(mButton.Object(), prayer.toPay ? "paid" : kFreeNow);
  mLblDisCount.SetActive(prayer.takesTicket);
  // Tenths other than 0 make a discount text; with 0 the plain ticket text is used.
  mLblDisCount->text =
      prayer.ticketTenths ? DiscountText("ID_Shop_Rebate", prayer.ticketTenths) : Localise("ID_StarMap_Pray_Ticket");
}
void StarAtlasPrayUILogic::PrayButton::OnClick() {
  constexpr int kPrays = 119;   // in StdUiSound
  // When the price has changed nothing is sent; the lambda is there to show this button anew.
  if (HasPriceChanged(*mLblCostNum, [this] { Show(way); })) return;
  const Prayer prayer(way);
  // A price of 0 sends 0 in place of the ticket, so no ticket is named for a free prayer.
  SendToServerStarCardLottery(ELotteryWay(way), prayer.price == 0 ? 0 : prayer.ticket);
  UISoundPlayer::PlayUISound(kPrays);
}

void StarAtlasPrayUILogic::OnReceiveStarCardLotteryCardInfo(const TSM_STARMAP_STARCARD_LOTTERY_CARDINFO& msg) {
  PopAllUI();
  PushUIBase(&*mStarAtlasRewardSubUI, msg.lotteryCardInfo);
}
