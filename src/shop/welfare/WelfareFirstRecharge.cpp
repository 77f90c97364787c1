// Leads to the store until something was bought; then its reward can be taken.
#include "shop/welfare/WelfareFirstRecharge.h"

#include "core/lookups/player_names.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/tables/card_reward_ids.h"
#include "engine/lang/localise.h"
#include "handlers/shops/cards.h"
#include "messages/PROTO_DIAMOND.h"
#include "shop/welfare/WelfareHub.h"
#include "tables/StdCardReward.h"
#include "tables/StdVip.h"
#include "ui/cells/prizes.h"
using namespace PROTO_DIAMOND;

// Draws the reward for a first purchase and drives its single button. Status decides the caption,
// whether the button works and where it leads: to the recharge screen at first, then to the server
// for the reward. The prizes come from one table row, and the first of them also chooses the ship
// shown with them. The two constants here tie the page to its template and to the FIRSTRECHARGE
// tab.
const TemplateOf<WelfareFirstRecharge> kTemplate{"WelfareFrameSub/FirstRecharge"};
const WelfareTab kTab{FIRSTRECHARGE, "ID_FuLi_TAG1", typeid(WelfareFirstRecharge)};

static int Status() {
  const auto first = Datas<Cards>().mFirstRecharge;
  // Without a record the offer counts as still running, so the page leads to the store and
  // promises no reward.
  return first ? int(first->status) : ERewardStatus_runing;
}

static std::string Privileges() {   // of the first VIP level; unlike its own screen, this goes on behind a gap
  constexpr int kFirstLevel = 2;    // of StdVip
  const auto level = FindMetaData<StdVip>(kFirstLevel);
  std::string text;
  // Empty keys are skipped and the break goes only between lines: a key, a blank and another key
  // give two lines. A missing level gives an empty text.
  for (const std::string& key : level ? GetPropertyList<std::string>(level, "describe") : List<std::string>())
    if (!key.empty()) text += (text.empty() ? "" : "\n") + Localise(key);
  return text;
}

void WelfareFirstRecharge::ReloadDatas() {
  mVIPLabel->text = GameUtil::GetVipName(1);
  mPrivileges->text = Privileges();

  const auto reward = GetMetaData<StdCardReward>(CardReward::FirstTopUp);
  // Slots without an item or a count are left out and the later ones move up. If the first slot is
  // empty, the second prize takes the gold shine and is the one asked for a ship.
  List<CostItem> prizes;
  if (reward)
    for (const auto& [item, count] : {std::pair(reward->TimelyReward1, reward->TimelyReward1Num),
                                      {reward->TimelyReward2, reward->TimelyReward2Num},
                                      {reward->TimelyReward3, reward->TimelyReward3Num},
                                      {reward->TimelyReward4, reward->TimelyReward4Num}})
      if (item > 0 && count > 0) prizes.push_back({item, count});
  ShowPrizes(mItems, prizes);
  const bool isOffer = Status() == ERewardStatus_runing;
  for (int i = 0; i < mItems.Size(); ++i) {
    // Gold for the first prize, the plain shine for the others. Both are set at every draw, so
    // cells that shone before go dark once the offer is no longer running.
    mItems[i].SetParticleGoldVisible(isOffer && i == 0);
    mItems[i].SetParticleVisible(isOffer && i > 0);
  }
  // Three properties by id, then a line of plain words, which the 0 marks.
  mShip->Show(prizes.empty() ? 0 : prizes[0].itemId,
              {{24}, {30}, {1}, {0, "ID_FirstRecharge_Reward1", "ID_FirstRecharge_Reward2"}});

  static constexpr const char* kCaptions[] = {"ID_Recharge", "ID_Receive", "ID_Activity_Signin_Received"};
  // The status is the index into the captions, and the clamp keeps it inside them: a 5 would read
  // the third, a -1 the first.
  mRechargeButton.SetText(Localise(kCaptions[std::clamp<int>(Status(), 0, 2)]));
  mRechargeButton->isEnabled = Status() < ERewardStatus_finish;
}

void WelfareFirstRecharge::OnClickRechargeButton() {
  // Asks for the status again at the click, so a purchase made since the last draw already counts.
  if (Status() == ERewardStatus_runing) return void(OpenByName("RechargeUILogic"));
  SendToServerFirstRechargeReward();
}
