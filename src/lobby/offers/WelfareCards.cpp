// Decides which badge points at itself: one reward at a time, and offers only while no reward waits before them.
#include "lobby/offers/WelfareCards.h"

#include "core/doors/tips.h"
#include "core/text/server_time.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/welfare_tabs.h"
#include "data/tables/card_reward_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_DIAMOND.h"
#include "tables/StdCardReward.h"
#include "ui/framework/screen.h"
#include "ui/framework/touch.h"
using namespace PROTO_DIAMOND;

namespace {
// Goes through three cards in a fixed order and gives each badge its look and its red point.
// UpdateCardState carries two flags from one badge to the next, so that an earlier card can
// silence a later one. Badge::Show keeps the card's index, with which the touch and press handlers
// find the page and the name in kCards; the rows must therefore stay in the order of mBadges.
struct CardRow {
  ECardId card;
  int rule;   // in StdCardReward: from which rank on
  const char* name;
  WELFARE_TAG page;
  bool Cards::* isNew;   // the player hasn't seen its page since the login
};
}   // namespace
constexpr CardRow kCards[] = {
    {ECardId_Week, CardReward::WeekCard, "ID_StdWarship_Welfare", FOREVERCARD, &Cards::Card98RedPointFirshSignState},
    {ECardId_NewPlayer, CardReward::NewCaptainsCard, "ID_StdWarship_Skills", NEWWELFARE,
     &Cards::Card128RedPointFirshSignState},
    {ECardId_Member, CardReward::MemberCard, "ID_StdWarship_Glorious", NEWWELFARE1,
     &Cards::Card218RedPointFirshSignState},
};

static bool IsOpen(const CardRow& row) {
  // Without a row in the table the card counts as closed, and its badge is hidden.
  const auto rule = GetMetaData<StdCardReward>(row.rule);
  return rule && IsCardOpen(*rule, row.card);
}
// The week card's offer ends, and gives something until then.
static bool HasReward(const CardRow& row, const Ref<TCard>& card) {
  if (!card) return false;
  return card->Remain ? card->CanGet : row.card == ECardId_Week && CurServerTime() < std::int64_t(card->LimitTime);
}

void WelfareCards::UpdateCardState() {
  bool hasReward = false, hasOffer = false;
  for (int i = 0; i < 3; ++i) {
    const CardRow& row = kCards[i];
    const auto card = Datas<Cards>().GetCard(row.card);
    const bool isRunning = card && card->Remain, isFirst = i == 0;
    const bool takes = !hasReward && HasReward(row, card);
    const bool offers = !isRunning && !hasOffer && Datas<Cards>().*row.isNew;
    mBadges[i].SetActive(IsOpen(row));
    // A hidden badge leaves before the flags change, so it can't silence the ones after it.
    if (!mBadges[i].IsActive()) continue;
    mBadges[i]->Show(i, isRunning, takes || offers);
    // The first card's offer counts as a reward too: if it makes one while the third has a reward
    // waiting, only the first gets a red point.
    hasReward |= takes || (isFirst && offers);
    hasOffer |= offers;
  }
}

void WelfareCards::Badge::Init() { AddPressCallback(mRoot, {this, &Badge::OnPress}); }

void WelfareCards::Badge::Show(int card, bool isRunning, bool hasNews) {
  mCard = card;
  mIcon->color = isRunning ? Colour4{} : Colour4{0.72f, 0.78f, 0.86f, 0.9f};
  mRedPoint.SetActive(hasNews);
  mEffect.SetActive(isRunning);
}
void WelfareCards::Badge::OnClick() { OpenByName("WelfareCardUILogic", WelfarePage{kCards[mCard].page}); }
void WelfareCards::Badge::OnPress(SceneObject&, bool isPressed) {
  // Letting go hides the tip that the press brought up.
  if (!isPressed) return HideBattleTip();
  ShowBattleTip({Localise(kCards[mCard].name), Tip_Bottom}, mRoot);
}
