// Signs with the project that the game gave to the wrapper.
#include "platform/quno/web_service.h"

#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/text/durations.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "platform/quno/QunoUSDK.h"
#include "platform/signed_form.h"

namespace qunousdk {
// Finds the publisher's addresses, posts JSON to them, and makes signed forms. PathOf gives each
// endpoint its path; AddressOf sets the base for test or live in front, and Services knows the
// host. GetJSON sends and answers later through the callback, while CommonEncodingStringWithDic
// only returns text and sends nothing. IsTest and IsGlobal are read at each call, so a change
// counts from the next address on.
static const char* PathOf(Endpoint endpoint) {
  switch (endpoint) {
    case QunoUSDKInit: return "/v1/sys/init.lg";
    case QunoUSDKSplash: return "/v1/sys/splhend.lg";
    case QunoUSDKLogin: return "/v1/login/checklgn.lg";
    case QunoUSDKRoleAttr: return "/v1/role/attr.lg";
    case QunoUSDKOrder: return "/v1/pay/order.lg";
    case QunoUSDKSteamCallback: return "/callback/steam";
    case CallbackHarmonyUrl: return "/v1/callback/harmony-12345678";
  }
  return "";
}
std::string AddressAt(const std::string& base, Endpoint endpoint) { return base + PathOf(endpoint); }

std::string QunoUSDKNetDataApi::AddressOf(Endpoint endpoint) {
  // With both flags set, an order goes to "/qunou/v1/pay/order.lg" on the live host, while a login
  // still goes to "/dev_qunou/v1/login/checklgn.lg".
  const bool isTest = IsTest && !(IsGlobal && endpoint == QunoUSDKOrder);   // those have no test host
  return isTest ? Services::Address("quno.test", AddressAt("/dev_qunou", endpoint))
                : Services::Address("quno.service", AddressAt("/qunou", endpoint));
}
static std::string PageAt(const std::string& page) {
  return QunoUSDKNetDataApi::IsTest ? Services::Address("quno.test", "/cd/dev/pcweb/" + page)
                                    : Services::Address("quno.pages", "/pcweb/" + page);
}
std::string QunoUSDKNetDataApi::GetQunoUSDKProtocolUrl() { return PageAt("agreement?"); }
std::string QunoUSDKNetDataApi::GetQunoUSDKPayUrl() { return IsGlobal ? AddressOf(QunoUSDKOrder) : PageAt("pay?"); }
std::string QunoUSDKNetDataApi::GetQunoUSDKLoginUrl() { return PageAt(""); }

void AsyncHttp::GetJSON(const std::string& uri, const nlohmann::ordered_json& params, const AsyncCall& answered,
                        const FormFields& query) {
  // On this way out `answered` is never called, so a caller mustn't wait for it.
  if (!IsTrustedUrl(uri)) return LogError(App, "the publisher's service has no safe address");
  // The lambda copies `answered`, since the caller's own may be gone when the reply comes.
  Request({.url = query.empty() ? uri : uri + "?" + EncodeForm(query),
           .body = JsonText(params),
           .headers = {"Content-Type: application/json", "Accept: application/json"},
           .timeout = 60},
          [=](const WebReply& reply) {
            if (!reply) return LogWarn(App, "the publisher's service fails: {0}", reply.error);
            if (answered) answered(reply.status, reply.body);
          });
}
std::string AsyncHttp::CommonEncodingStringWithDic(const nlohmann::ordered_json& params) {
  const QunoUProject project = QunoUSDK::Project();
  const FormSigner signer{project.usdkProductId, project.usdkProductKey, Services::Value("quno.places")};
  FormFields fields = SignedFields(params, signer, GameUtil::GetTimestamp());
  // The fields arrive as data, pcode, timestamp, sign and leave as pcode, data, timestamp, sign.
  // The signature was made over the old order, so the swap must come after it.
  std::swap(fields[0], fields[1]);   // the product comes first
  return EncodeForm(fields);
}
}
