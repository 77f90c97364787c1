// The regional publisher may recommend another of his games, every eight hours: the service "offers".
#include <nlohmann/json.hpp>

#include "core/device/edition.h"
#include "core/device/services.h"
#include "core/doors/dialogs.h"
#include "core/stages/depot_stage.h"
#include "core/text/server_time.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "platform/heard.h"
#include "platform/tracking.h"
using nlohmann::json;

// Fetches an offer from time to time and shows it as a dialog. Begin starts the routine Recommend
// once the server's data have ended; this waits out its pause, then waits for IsFree, and
// AskForOffer sends the request whose reply ShowOffer reads. Without an address for the service
// the routine runs on but asks nothing.
static void ShowOffer(const WebReply& reply) {
  const json offer = ParseJson(reply.body);
  const json status = offer.is_object() ? offer.value("status", json()) : json();
  // The status may come as a number or as text. A reply that isn't an object has a null status and
  // ends here, so textOf can rely on an object.
  if (!reply || (status != 1 && status != "1")) return;
  const auto textOf = [&](const char* key) {
    const json text = offer.value(key, json());
    return text.is_string() ? text.get<std::string>() : "";
  };
  ShowDialog(DialogData(textOf("name") + "\n\n" + textOf("message"), Localise("ID_OK"), {}, Localise("ID_Cancel")));
}
static void AskForOffer() {
  const std::string address = Services::Address("offers", "/prompt.php");
  if (address.empty()) return;
  Request({.url = address,
           .body = EncodeForm({{"client", "android"}, {"appid", Services::Value("tracking.app")}}),
           .headers = {"Content-Type: application/x-www-form-urlencoded"}},
          ShowOffer);
}

static bool IsFree() {   // to listen: never in the guide, and never in a battle
  return DepotStage::DepotReady && Datas<WholeDatas>().GuideFinish;
}
static Routine Recommend() {
  constexpr std::int64_t kPeriod = 8 * 3600;   // seconds
  for (std::int64_t pause = CurServerTime() % kPeriod;; pause = kPeriod) {
    co_await Seconds(float(pause));
    // The next pause begins only after this wait, so a long battle also puts off the offers that
    // follow.
    co_await Until(IsFree);
    AskForOffer();
  }
}
static void Begin() {
  static std::optional<Routine> recommending;
  // The message may come again while the routine runs; a second one beside it would double the
  // offers.
  if (VeridaSDKTypeDefine::IsRavelundChannel() && (!recommending || recommending->IsOver())) recommending = Recommend();
}
const Heard kBegin{{PROTO_ROOM_MAIN::SM_DATA_END, Begin}};
