// The war funds' party: exchanges earn turns of a wheel, and all lamps flicker until one tells what it brought.
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/shops/gold_exchange.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "handlers/player/currencies.h"
#include "handlers/shops/gold_exchange.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "tables/StdGoldRaise.h"
#include "tables/StdGoldRaiseMeeting.h"
#include "ui/cells/prices.h"
#include "ui/common/PopUp.h"
#include "ui/common/rewards/prize_news.h"

// A click asks the server for a spin, and OnResult starts the turn with the prize already known.
// The wheel and lamps are only show. AwaitEnd then brings the labels and the log up to date.
class CollectingPartyUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override {
    PopUp::ShowUI(param);
    AskGoldParty();
  }
  void HideUI() override {   // the prize is his all the same
    // Otherwise the ticks could go on sounding after the screen is hidden.
    if (IsTurning()) mTurn->Stop();
    PopUp::HideUI();
  }
  void ReloadDatas() override {
    // News that comes during a turn is passed over, so that the count and the log do not change
    // before the wheel stops. AwaitEnd calls this again afterwards and catches up.
    if (IsTurning()) return;   // it ends with this
    const auto& party = Datas<GoldExchangeRecords>();
    const int left = party.Party ? int(party.Party->dial_times) : 0;
    mLeft->text = Localise("ID_GoldExchangeCollectingTimes", left);
    mSpin->isEnabled = left > 0;
    const auto rules = FindMetaData<StdGoldRaise>(1);   // turns are earned; some rules ask for money, too
    mPrice.SetActive(rules && rules->currencyTypeRaise > 0 && rules->countRaise > 0);
    if (mPrice.IsActive()) ShowPrice(Cost(rules->currencyTypeRaise, rules->countRaise), *mPrice, *mPriceIcon);
    const auto& results = party.PartyResults;
    mLog.Fill(results.size(), [&](Line& line, int i) {   // the newest first
      const auto row = FindMetaData<StdGoldRaiseMeeting>(int(results[results.size() - 1 - std::size_t(i)]));
      line.mText->text = row ? Localise(row->raiseText.key, row->count) : "";
    });
  }

 private:
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Detail"};
  };
  // An ended turn stays in mTurn until the next replaces it, so having a value is not enough.
  bool IsTurning() const { return mTurn && !mTurn->IsOver(); }
  void OnSpin() {
    if (IsTurning()) return;
    // The wait starts before the request, so that it is under way when the answer comes.
    AwaitEnd();
    SpinAtGoldParty();
  }
  void OnResult(std::uint32_t prize) {
    // Must come before the wait, whose condition reads mTurn.
    mTurn = Turn(prize);
    AwaitEnd();   // once more: the answer may have come late
  }
  Routine AwaitEnd() {   // the server may have held back what money came, too
    constexpr std::uint32_t kDue = 2;
    const Routine held = HoldToasts(this, [this] { return IsTurning(); });
    co_await held;
    if (Datas<Currencies>().CurrencyState == kDue) UpdateCurrencyTips();
    // Has an effect only once the turn is over, because ReloadDatas returns early during one.
    ReloadDatas();
  }
  Routine Turn(std::uint32_t prize) {
    enum { Tick = 12, Won = 40 };   // of StdUiSound
    constexpr float kSeconds = 3.5f, kThreeTimes = -3 * 360;
    // Each turn starts from the same angle. Three full rounds, -1080 degrees, also end there, so
    // the helm's position says nothing about the prize.
    mHelm->rotation = glm::quat(1, 0, 0, 0);
    TweenRotation::Begin(*mHelm, kSeconds, {0, 0, kThreeTimes}).method = Tweener::Method::EaseOut;
    for (int flicker = 0; flicker < 20; ++flicker) {
      // The lamp is drawn at random without regard to the prize, and the same one may come twice
      // in a row. The last one stays lit after the loop.
      const int lit = RandomRange(0, int(std::size(mLamps)));
      for (int i = 0; i < int(std::size(mLamps)); ++i) mLamps[i].SetActive(i == lit);
      UISoundPlayer::PlayUISound(Tick);
      // Slows down towards the end: 14 flickers of 0.12 s and 6 of 0.3 s make 3.48 s, about the
      // 3.5 s that the helm turns. Change one and the other must follow.
      co_await Seconds(flicker < 14 ? 0.12f : 0.3f);
    }
    UISoundPlayer::PlayUISound(Won);
    // Added only now, so that the log does not give the prize away early. It must go to the end of
    // the list, which ReloadDatas takes as the newest.
    Datas<GoldExchangeRecords>().PartyResults.push_back(prize);
  }

  std::optional<Routine> mTurn;
  Child<Label> mTitle{this, "CollectingTitle", "ID_GoldExchangeCollectingTitle"},
      mLogTitle{this, "CollectingInfoTitle", "ID_GoldExchangeCollectingInfoTitle"},
      mText{this, "CollectingText", "ID_GoldExchangeCollectingText"}, mLeft{this, "CollectingTimes"},
      mPrice{this, "CollectingPrice"};
  Child<Sprite> mPriceIcon{this, "CollectingPriceIcon"};
  Node mHelm{this, "Helm"};
  Node mLamps[6]{{this, "RanderEffect1"}, {this, "RanderEffect2"}, {this, "RanderEffect3"},
                 {this, "RanderEffect4"}, {this, "RanderEffect5"}, {this, "RanderEffect6"}};
  GUIGrid<Line> mLog{this, "CollectingGrid", "CollectingLogItem"};
  Click mSpin{this, "CollectingButton", &CollectingPartyUILogic::OnSpin, "ID_GoldExchangeCollectingButton"};
  Click mCloseButton{this, "CloseButton", &CollectingPartyUILogic::Close};
  WhileShown mChanges{this, &CollectingPartyUILogic::ReloadDatas, OnGoldPartyResults,
                      OnDelegateReceiveExchangeGoldShootUpdate};
  WhileShown mResults{this, &CollectingPartyUILogic::OnResult, OnGoldPartyResult};
};
const TemplateOf<CollectingPartyUILogic> kTemplate{"CollectingPartyFrame"};
