// What the server sells of fuel. The dialog stays open for the next portion.
#include "ui/common/purchases/BuyOilUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"

// Shows the player's fuel and the next portion on sale, and asks the server for that portion. All
// figures come from Player whenever ReloadDatas runs; the purchase itself changes none of them
// here.
const TemplateOf<BuyOilUILogic> kTemplate{"PromptFrame"};

static std::string Highlighted(std::uint32_t number) { return Format("[07FE34]{0}[-]", number); }

void BuyOilUILogic::ReloadDatas() {
  const Player& player = Datas<Player>();
  mVIPButton.SetText(Localise(player.PlayerVIPLevel < 1 ? "ID_BuyOilBeVIP" : "ID_BuyOilUpdateVIP"));
  const auto fuel = player.PlayerStaminaInfo;
  mRemainValue->text = fuel ? Localise("ID_BuyOilRemain", Highlighted(fuel->Value), fuel->MaxAutoAdd) : "";
  const auto offer = player.PlayerStaminaBuyInfo;
  // Fuel and offer can be absent independently. Without fuel its line goes blank, but without an
  // offer the figures below keep what they showed before.
  if (!offer) return;
  mOilBuyTimes->text = Format("{0}/{1}", Highlighted(offer->BuyedCount), offer->MaxCount);
  mOilCount->text = ToText(offer->AddValue);
  mMoneyCount->text = ToText(offer->NextBuyPrice);
  NameCurrency(*mMoneyCount, int(offer->NextBuyMoneyType));
  // Diamonds have their own icon; all other currencies share the second one.
  mMoneyType->spriteName = offer->NextBuyMoneyType == WARSHIP::ECurrencyType_Diamond ? "钻石icon" : "钱币icon";
  // Price and icon together, so that the text also differs when only the currency changes.
  StandsFor(mOKButton.Object(), mMoneyCount->text + mMoneyType->spriteName);
}

void BuyOilUILogic::OnClickOKButton() {
  constexpr int kBought = 38;   // of StdUiSound
  UISoundPlayer::PlayUISound(kBought);
  // Neither count nor price goes along with the request.
  Send(PROTO_STAMINA::CM_STAMINA_BUY);
}
void BuyOilUILogic::OnClickVIPButton() { QuickUI::ShowQuickUI(QuickUI_ChongZhi); }
