// Each further attempt of a day costs more. The server decides how many there are.
#include "social/teams/operations/Attempts.h"

#include "core/doors/dialogs.h"
#include "data/global/player/money.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/social/team_pve.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "social/teams/operations/operations.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEBuyChallege.h"
#include "tables/StdGlobalPVEType.h"
#include "ui/cells/prices.h"

// Shows how many attempts the player has for the battle handed to Show, and sells more through
// OnClickAddButton. CountOf and TextFor read what is stored under the battle's PVEType, so battles
// of one type share their attempts and purchases. Nothing is counted here: a purchase only sends a
// request, and the display changes when Show is called again with newer data.
static Ref<PROTO_GLOBAL_PVE::TChallengeCount> CountOf(const StdGlobalPVE& battle) {   // none: never told
  const auto* count = Datas<SocialTeam>().SocialPveChallent.TryGet(std::uint32_t(battle.PVEType));
  return count ? *count : nullptr;
}
// Trials show the layer reached once the battle itself is known, and the attempts until then.
// Sealed charts count openings, while festival and leader-of-the-week battles show no text. A
// count that was never told reads as 0.
static std::string TextFor(const StdGlobalPVE& battle) {
  const auto count = CountOf(battle);
  const std::uint32_t attempts = count ? count->count : 0;
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(std::uint32_t(battle.Id));
  switch (battle.PVEType) {
    case kTrials: return Localise("ID_SocialTeamPVECalmp", known ? (*known)->CompleteLayer : attempts);
    case kFestival:
    case kLeaderOfTheWeek: return "";
    case kSealedCharts: return Localise("ID_OpenGlobalPVE_Count", count ? count->open_count : 0);
  }
  return Localise("ID_SocialTeamPVEChallent", attempts);
}
// A null battle empties the text and hides the button. As the button needs a type row, and that
// needs a battle, OnClickAddButton can dereference mStdGlobalPVE without asking.
void Attempts::Show(const Row<StdGlobalPVE>& battle) {
  mStdGlobalPVE = battle;
  const auto type = battle ? FindMetaData<StdGlobalPVEType>(battle->PVEType) : Row<StdGlobalPVEType>();
  mAddButton.SetActive(type && type->CanBuyCount > 0);
  mCount->text = battle ? TextFor(*battle) : "";
}

void Attempts::OnClickAddButton() {
  const auto count = CountOf(*mStdGlobalPVE);
  const auto type = FindMetaData<StdGlobalPVEType>(mStdGlobalPVE->PVEType);
  // Prices stand in rows numbered by purchase: after 2 purchases, row 3 holds the next price. With
  // no count told or no further row, the click does nothing.
  const auto row =
      count ? FindMetaData<StdGlobalPVEBuyChallege>(int(count->buy_count) + 1) : Row<StdGlobalPVEBuyChallege>();
  if (!row || !type) return;
  const std::string limit =
      Format("\n[A57924]{0}[-]", Localise("ID_GlobalPveBuyChallageTip", count->buy_count, type->CanBuyCount));
  // Reads the count afresh at each call, and gives -1 if there is none. It holds its own copy of
  // the battle, so a later Show doesn't switch it to another type's count.
  const auto bought = [battle = mStdGlobalPVE] {   // each costs more than the one before
    const auto now = CountOf(*battle);
    return now ? int(now->buy_count) : -1;
  };
  const Callback buy{this, [type = mStdGlobalPVE->PVEType] { SendToServerGlobalPveChallenge(std::uint32_t(type)); }};
  const auto ask = [&](const std::string& question) {
    ShowDialog(DialogData(question + limit, Localise("ID_OK"), AtPrice(bought, buy), Localise("ID_Cancel"), {},
                          Localise("ID_Pve_FuBen_Name")));
  };
  // Types above kDefences are asked about without a price, so this must return before the currency
  // columns are read and the purse is checked.
  if (mStdGlobalPVE->PVEType > kDefences) return ask(Localise("ID_Pve_BuyChallage_NoPrice"));   // the rules name none
  // The row has a pair of currency columns for each priced type, picked by PVEType: type 2 reads
  // CurrencyType and CurrencyCount number 2.
  const int currency = NumberedColumn(row, "CurrencyType", mStdGlobalPVE->PVEType),
            price = NumberedColumn(row, "CurrencyCount", mStdGlobalPVE->PVEType);
  const std::string name = GameUtil::GetCurrencyText(currency);
  // Owning exactly the price is enough. With less, the dialog only informs and no purchase is
  // offered.
  if (GameUtil::GetCurrencyNum(currency) < price)
    return ShowDialog(DialogData(Localise("ID_Pve_BuyChallage_insufficient", name, price) + limit, Localise("ID_OK")));
  ask(Localise("ID_Pve_BuyChallage", name, price));
}
