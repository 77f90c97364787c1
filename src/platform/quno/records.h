// What the game and the publisher's wrapper tell each other.
#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace qunousdk {
enum QunoUSDKResult : int { QunoUSDKResultSuccess = 0, QunoUSDKResultFailed = -1, QunoUSDKResultCancel = -2 };

struct QunoUProject {
  std::string usdkTitle, usdkProductId;
  std::string usdkProductKey;   // signs; never in a log
};
struct UserInfo {
  std::string qunoSdkUserId, channel, accessToken, sdkUserId, userName;
  int channelId = 0, bindHarmony = 0;   // bindHarmony 1: the account is bound to one of the device's maker
  bool isFirst = false;
};
struct QunoUPaymentOrder {
  std::string orderId, orderAmount, currency;
};
struct QunoUsdkRoleReport {
  std::string roleId, roleName, serverId, serverName, level, vipLevel, gold1, gold2, sumPay;
};
nlohmann::ordered_json JsonOf(const QunoUsdkRoleReport& report);
}
