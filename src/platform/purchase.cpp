// What stores are told of a purchase, and of who buys.
#include <cmath>

#include "core/device/edition.h"
#include "core/doors/account.h"
#include "data/global/guild/guild.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "engine/lang/localise.h"
#include "engine/lang/written.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "platform/connector.h"

// Turns a recharge product and the current player into the texts that go along with a store's
// payment. PurchaseOf takes the player from WhoPlays, sets price and count by the card type and
// lets PayVersion write the line for the servers; PayExtra builds a shorter line from a finished
// Purchase. The role's facts are texts copied at that moment, so later changes of the player's
// data don't reach a Purchase already made. ShortNumber stands apart and rounds a number to
// hundredths before writing it.
std::string ShortNumber(float number) { return NumberText(std::round(double(number) * 100) / 100, "0.##"); }

RoleFacts WhoPlays() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto server = Datas<Servers>().DepotServerInfo;
  const auto& purse = Datas<Currencies>();
  // What doesn't hang on the role is filled first. Without a server the id is "0" and the name
  // empty, without a guild the fleet's name is empty, and a VIP level below zero counts as 0.
  RoleFacts facts{.vipLevel = ToText(std::max(Datas<Player>().PlayerVIPLevel, 0)),
                  .serverId = server ? ToText(server->id) : "0",
                  .serverName = server ? Localise(server->name.Get()) : "",
                  .fleetName = Datas<Guild>().GuildInfo ? WithoutNoMarks(ToText(Datas<Guild>().GuildInfo->name)) : "",
                  .superDiamonds = ToText(purse.GetCurrencyNum(WARSHIP::ECurrencyType_SuperDiamond)),
                  .diamonds = ToText(purse.GetCurrencyNum(WARSHIP::ECurrencyType_Diamond)),
                  .totalSuperDiamonds = ToText(purse.PlayerTotalSuperDiamond)};
  // Before the role is there, its id, name, level and creation time stay as RoleFacts starts them.
  if (!role) return facts;
  facts.roleId = ToText(role->Id);
  facts.roleNumId = ToText(role->RoleNumID);
  facts.name = WithoutNoMarks(role->Name.Get());
  facts.level = ToText(role->Level);
  facts.createTime = ToText(role->CreateTime);
  return facts;
}

// What the game's servers get back with the payment. Editions with several accounts say there what was bought.
static std::string PayVersion(const std::string& orderId, const PROTO_RECHARGE::TItemInfo& product,
                              const RoleFacts& role) {
  // The number after the mark goes with the fields behind it: 001 has none, 003 has seven, and 002
  // in PayExtra has four or five. A changed list of fields would no longer fit its number.
  if (!VeridaSDKTypeDefine::HasLoginChannels()) return "##VERSION##001";
  return Format("##VERSION##003,{0},{1},{2},{3},{4},{5},{6}", SDKConnectorManager::GetPackageName(), role.serverId,
                role.roleId, product.ItemID, orderId, Localise(ToText(product.CurrencyName)), product.Price);
}

Purchase PurchaseOf(const std::string& orderId, const PROTO_RECHARGE::TItemInfo& product) {
  enum { Diamonds = 0, Units = 5 };   // CardType; others are cards
  constexpr float kUnitPrice = 0.1f;
  // The product's price is in hundredths: 600 makes 6.
  const float amount = float(product.Price) / 100;
  const RoleFacts role = WhoPlays();
  const bool isCounted = product.CardType == Diamonds, isUnit = product.CardType == Units;
  // Diamonds are sold by the piece: a price of 600 with 60 diamonds gives price 0.1, count 60 and
  // amount 6. A card at 600 gives price 6, count 1 and amount 6. The whole sum is in amount and
  // cents for each kind.
  return {.orderId = orderId,
          .itemId = ToText(product.ItemID),
          .itemName = Localise(isCounted ? "ID_Gemstone" : ToText(product.ItemName)),
          .describe = Localise(ToText(product.Describe)),
          .price = isCounted || isUnit ? kUnitPrice : amount,
          .amount = amount,
          .cents = product.Price,
          .currency = ToText(product.CurrencyName),
          .count = isCounted ? int(product.Diamond) : 1,
          .quantifier = isCounted ? "个"
                        : isUnit  ? Localise("ID_RechargeType_5_Unit")
                                  : "张",
          .payVersion = PayVersion(orderId, product, role),
          .role = role};
}

std::string PayExtra(const Purchase& purchase, bool hasOrder) {
  // With package "a", server "3", role "42" and item "7" this ends in "002,a,3,42,7"; an order
  // "X1" is added as a fifth field, ",X1".
  const std::string extra = Format("##VERSION##002,{0},{1},{2},{3}", SDKConnectorManager::GetPackageName(),
                                   purchase.role.serverId, purchase.role.roleId, purchase.itemId);
  return hasOrder ? extra + "," + purchase.orderId : extra;
}
