// The server draws whether a try succeeds; the panel tells it for the honour that was tried.
#include "profile/medals/HonorBright.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/medals.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/property_texts.h"
#include "data/prices/honours.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "tables/StdMedalHonor.h"
#include "ui/cells/prices.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using PROTO_MEDAL_WALL::THonor;

// Shows one honour and sends the player's requests to wear it, take it off or light it.
// ReloadDatas draws from the Medals store and settles which buttons are offered; a click only
// sends a message, or first asks in a dialog when money is due. The answer arrives in OnChange,
// which redraws and then plays success or failure. HeldOf tells PriceOfHonour how much of a part
// the player has, as item or as currency, and serves both the price on the button and the one in
// the dialog.
static std::int64_t HeldOf(const HonourPart& part) {
  return part.isItem ? CostItem{part.id, part.needed}.Held() : GameUtil::GetCurrencyNum(part.id);
}

void HonorBright::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mHonor = GetMetaData<StdMedalHonor>(*id);
}
void HonorBright::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // These marks belong to a try that is past and must not greet a new showing.
  mSuccess.SetActive(false);
  mFail.SetActive(false);
  mSmoke.SetActive(false);
}
Ref<THonor> HonorBright::Own() const { return ValueAt(Datas<Medals>().HonorList, std::uint32_t(mHonor->ID)); }

void HonorBright::ReloadDatas() {
  if (!mHonor) return;
  const auto own = Own();
  // ShowConditions stands first because it also fills the medal cells; behind the test for
  // isBright it would be skipped for a lit honour and leave the cells undrawn.
  const bool isBright = own && own->IsBright, canTry = ShowConditions() && !isBright;
  mName->text = ToText(mHonor->Name);
  auto gains = GameUtil::GetAttributeList(mHonor->SkillID);
  mAttribute->text = GameUtil::AttributeToString(gains);
  mPutOn.SetActive(isBright && !own->IsActive);
  mDisboard.SetActive(isBright && own->IsActive);
  const std::int64_t left = own ? own->ExpireTime - CurServerTime() : 0;
  mTime.SetActive(isBright && own->ExpireTime);   // else nobody says how long
  mTime->text =
      Format("{0} {1}", Localise("ID_MedalWallFunctionTime"), GameUtil::FormatTimeToStr(left, TimeFormat::DHM_L));
  mBright.SetActive(canTry);
  StandsFor(mBright.Object(), isBright ? "lit" : "dark");   // the button to wear it stood there
  mCosts.SetActive(canTry);
  mRateOfSuccess.SetActive(canTry);
  // The columns count from 1: without a record the first is read, with a LightNum of 2 the third.
  // A weight of 3500 is shown as 35.
  const int weight =
      NumberedColumn(mHonor, "Weight", own ? int(own->LightNum) + 1 : 1);   // in hundredths of a per cent
  mRateOfSuccess->text = Localise("ID_MedalHonorWallSuccessWeight", weight / 100);
  if (canTry) ShowPrice();
}

bool HonorBright::ShowConditions() {
  constexpr int kMost = 5;
  List<std::pair<std::uint32_t, std::uint32_t>> medals;   // and their ranks
  // Columns without a medal are left out, so a cell's index need not be its column number. A
  // negative rank is taken as 0.
  for (int i = 1; i <= kMost; ++i)
    if (const int medal = NumberedColumn(mHonor, "Medal", i); medal > 0)
      medals.push_back({std::uint32_t(medal), std::uint32_t(std::max(NumberedColumn(mHonor, "Rank", i), 0))});
  bool areMet = true;
  mConditions.Fill(medals.size(), [&](HonorBrightMember& cell, int i) {
    const auto [medal, rank] = medals[i];
    const auto own = ValueAt(Datas<Medals>().MedalList, medal);
    // A medal without a record fails, even where the rank asked for is 0.
    const bool isMet = own && own->Rank >= rank;
    cell.ShowMedal(medal, rank);
    cell.mSatisfy.SetActive(isMet);
    areMet = areMet && isMet;
  });
  mSatisfyLabel.SetActive(!areMet);
  return areMet;
}

void HonorBright::ShowPrice() {
  const HonourPrice price = PriceOfHonour(mHonor, HeldOf);
  mCosts.Fill(price.parts.size(), [&](CostCell& cell, int i) {
    const HonourPart& part = price.parts[i];
    // The cell wants an item id, so a currency is first turned into the item that stands for it.
    cell.ShowHeld({part.isItem ? part.id : GameUtil::GetCurrencyItemID(part.id), part.needed});
  });
  // The label shows when no money is due, the price otherwise. OnBrightClick later reads this
  // choice back from mBrightItem.
  mBrightLabel.SetActive(price.money == 0);
  mBrightItem.SetActive(price.money > 0);
  mBrightIcon->spriteName = GameUtil::GetCurrencyIcon(price.currency);
  mBrightPrice->text = ToText(price.money);
}

void HonorBright::OnPutOnClick() { OnSendToServerHONOR_ACTIVE(std::uint32_t(mHonor->ID), true); }
void HonorBright::OnDisboardClick() { OnSendToServerHONOR_ACTIVE(std::uint32_t(mHonor->ID), false); }
void HonorBright::OnBrightClick() {
  if (!mBrightItem.IsActive()) return Try();
  // A function, not a number, so that each call counts anew what the player holds at that moment.
  const auto price = [this] { return PriceOfHonour(mHonor, HeldOf).money; };   // for the parts that are missing
  const std::string currency = GameUtil::GetCurrencyText(PriceOfHonour(mHonor, HeldOf).currency);
  ShowDialog(DialogData(Localise("ID_MedalWallConsumeMoney", price(), currency), Localise("ID_OK"),
                        AtPrice(price, {this, &HonorBright::Try}), Localise("ID_Cancel")));
}
void HonorBright::Try() { OnSendToServerHONOR_LIGHT(std::uint32_t(mHonor->ID)); }

void HonorBright::OnChange(HonorChange change) {
  ReloadDatas();
  if (change == HonorChange::Activated) ShowToast(Localise("ID_MedalHonerWallBear"));
  if (change == HonorChange::Deactivated) ShowToast(Localise("ID_MedalHonerWallunload"));
  const bool isLit = change == HonorChange::Lit;
  // Updated is taken as a try that failed, Lit as one that succeeded; the other changes play
  // nothing.
  if (isLit || change == HonorChange::Updated) ShowSuccessOrFail(isLit);
}
Routine HonorBright::ShowSuccessOrFail(bool hasSucceeded) {
  constexpr int kSuccess = 126, kFailure = 127;   // of StdUiSound
  UISoundPlayer::PlayUISound(hasSucceeded ? kSuccess : kFailure);
  mSuccess.SetActive(hasSucceeded);
  mFail.SetActive(!hasSucceeded);
  Replay(mSmoke, !hasSucceeded);
  TweenScale::Begin(hasSucceeded ? *mSuccess : *mFail, 0.25f, glm::vec3(1)).from = glm::vec3(0.3f);
  // What stands above happens at once; the marks are taken away after 1.4 seconds, while the
  // screen goes on running.
  co_await Seconds(1.4f);
  mSuccess.SetActive(false);
  mFail.SetActive(false);
  mSmoke.SetActive(false);
}

void HonorBright::OnUpdate() {
  const std::int64_t now = CurServerTime();
  // The time shown is drawn by ReloadDatas, so the panel redraws when the server's second changes,
  // and only while a time is visible.
  if (mTime.IsActive() && std::exchange(mShownAt, now) != now) ReloadDatas();
}
