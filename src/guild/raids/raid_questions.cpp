// Prices are tried in a fixed order: an item of the player, the guild's money if he may spend it, his own money.
#include "guild/raids/raid_questions.h"

#include "core/doors/dialogs.h"
#include "core/lookups/items.h"
#include "data/global/guild/guild.h"
#include "data/global/guild/posts.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/tables/hunts.h"
#include "engine/lang/localise.h"
#include "guild/GuildDialog.h"
#include "handlers/guild/guild_pve.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdPVE.h"
#include "ui/cells/prices.h"

// Builds the questions put to the player before a raid's rest is ended or a raid is opened. Both
// start from the raid's StdPVE row, work out a price, name it in the text and leave the request to
// the server to the callback of the dialog. For opening, the prices form a list whose places have
// a fixed meaning, and AskToOpenRaid asks about the first one that can be paid. If there is none,
// it lists what the player himself could pay with and sends nothing.
static void Ask(const std::string& question, std::function<void()> agreed) {
  AskInGuild(
      DialogData(question, Localise("ID_OK"), agreed, Localise("ID_Cancel"), {}, Localise("ID_Team_DisbandTeamTitle")));
}
// An unknown raid, or a rest without a price, brings up no question at all.
void AskToEndRest(std::uint32_t id, std::int64_t left) {
  const auto raid = GetMetaData<StdPVE>(int(id));
  const auto price = raid ? PriceOfRest(*raid, left) : std::nullopt;
  if (price)
    Ask(Localise("ID_PveIsNotClearCd", price->cost, GameUtil::GetCurrencyText(price->currency)),
        [id] { SendToServerPveAskClearCD(id); });
}

// Opening

namespace {
// canPay is worked out when the price is built and doesn't follow later changes, so a fresh answer
// needs a fresh list.
struct Price {
  bool canPay;
  int count;
  std::string name;
};
}   // namespace
// Needs the right to spend, an entry for the item in the guild's store and enough of it. Without
// an entry it can't be paid, even if the count is 0.
static Price InGuildMoney(int item, int count) {
  const auto held = Datas<Guild>().GetGuildShareItem(std::uint32_t(item));
  return {MayPayForRaids() && held && std::int64_t(held->llCount) >= count, count,
          GameUtil::GetGuildCurrencyText(item)};
}
// A count of 0 is met by an empty purse too (0 >= 0), so such a raid can be opened for nothing.
static Price InMoney(int currency, int count) {
  return {GameUtil::GetCurrencyNum(currency) >= count, count, GameUtil::GetCurrencyText(currency)};
}
// AskToOpenRaid picks entries by place, so a change of order here must be made there too. The key
// needs a name as well as a number: without that test, a raid with no key item and a Count of 0
// would pass as payable by key.
static List<Price> PricesOf(const StdPVE& raid) {
  const std::string key = GameUtil::GetItemName(raid.OpenCostItemId);
  const int keys = int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(raid.OpenCostItemId)));
  return {{!key.empty() && keys >= raid.Count, raid.Count, key},
          InGuildMoney(raid.FleetOpenCostItemId_1, raid.FleetOpenCostCount_1),
          InGuildMoney(raid.FleetOpenCostItemId_2, raid.FleetOpenCostCount_2),
          InMoney(raid.CurrencyType_1, raid.CurrencyCount_1),
          InMoney(raid.CurrencyType_2, raid.CurrencyCount_2)};
}
// If only the second currency will do, this gives 4; if nothing will, it gives 5, the size of the
// list.
static std::size_t PlaceOfPayable(const List<Price>& prices) {   // behind the last one: he can't pay
  return std::size_t(std::ranges::find(prices, true, &Price::canPay) - prices.begin());
}
void AskToOpenRaid(std::uint32_t id) {
  const auto raid = GetMetaData<StdPVE>(int(id));
  if (!raid) return;
  const List<Price> prices = PricesOf(*raid);
  const std::size_t place = PlaceOfPayable(prices);
  // Builds the list again at each call. If the key was payable at first (place 0) and is used up
  // meanwhile, the place may now be 3, which is another price than the one he read.
  const auto payable = [raid] { return PlaceOfPayable(PricesOf(*raid)); };   // the key may go while he reads
  if (place < prices.size())
    return Ask(prices[place].count > 0
                   ? Localise("ID_This_Pve_needs_to_be_spent", prices[place].count, prices[place].name)
                   : Localise("ID_Pve_IsOpenPve"),
               AtPrice(payable, [id] { SendToServerPveAskOpenPve(id); }));
  // Only the key and his own two currencies are named (places 0, 3 and 4), not the guild's money.
  // Entries without a name are skipped, and the joining word is put before each one but the first:
  // a key and one currency give two pieces with one "or" between them.
  std::string ways;
  for (const Price& own : {prices[0], prices[3], prices[4]})
    if (!own.name.empty())
      ways += Format("{0}{1} {2}{3}", ways.empty() ? "" : Localise("ID_Pve_Or"), own.name, own.count,
                     Localise("ID_Pve_Quantilty_Unit"));
  AskInGuild(DialogData(Localise("ID_You_Material_is_insufficient") + ways, Localise("ID_OK")));
}
