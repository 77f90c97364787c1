// Malls and their entrances from a file, for a client whose server tells none. A line each, which ends in CR LF:
//   WebShopGood=2|application|environment|https://gateway     also WebShopGift, of type 1
//   EntranceGoodsMallID=1|mall|shop                           also EntranceGiftMallID; first, which entrance
#include "core/console_command.h"
#include "data/global/records.h"
#include "data/global/shops/web_shop.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
using PROTO_SOCIAL_GMDP_SHOP::TShopInfo;

// Text is cut into lines, each line into a key and values parted by bars, and every line with a
// known key adds one record to the WebShop data. The console command reads the file,
// AnalysisLocalBDCWebconfig empties the lists about to be refilled, and TakeLine fills them in the
// order of the lines.
static void TakeLine(const std::string& key, const List<std::string>& values) {
  const auto value = [&](std::size_t i) {
    return i < values.size() ? values[i] : throw GameError(Format("{0}: a value is missing", key));
  };
  auto& malls = Datas<WebShop>();
  if (key == "WebShopGift" || key == "WebShopGood") {
    const auto type = ParseStrict<std::uint32_t>(value(0));
    // The values are fetched before anything is added, so a line with too few of them throws and
    // leaves no half-filled mall.
    malls.tWebShopInfo.push_back(
        TShopInfo{.IsOpen = true, .WebShopGateWayURL = value(3), .Env = value(2), .AppID = value(1), .Type = type});
  }
  if (key != "EntranceGoodsMallID" && key != "EntranceGiftMallID") return;
  WebShopEntrance entrance;
  entrance.FuncType = ParseStrict(value(0));
  entrance.MallID = ParseStrict(value(1));
  entrance.ShopID = ParseStrict(value(2));
  entrance.AppType = key == "EntranceGoodsMallID" ? WebShop::Goods : WebShop::Gifts;
  malls.WebShopEntranceList.push_back(entrance);
}

// A bad number ends it; what came before stays.
static void AnalysisLocalBDCWebconfig(const std::string& text) {
  const auto speaksOf = [&](const char* key) { return text.find(key) != text.npos; };
  // A list is emptied only if the text names one of its keys; a file with malls alone leaves the
  // entrances as they were.
  if (speaksOf("EntranceGoodsMallID") || speaksOf("EntranceGiftMallID")) Datas<WebShop>().WebShopEntranceList.clear();
  if (speaksOf("WebShopGift") || speaksOf("WebShopGood")) Datas<WebShop>().tWebShopInfo.clear();
  // Lines without exactly one equals sign are skipped, so an address that contains one makes its
  // line drop out.
  for (const std::string& line : Split(text, "\r\n"))
    if (const List<std::string> parts = Split(line, "="); parts.size() == 2) TakeLine(parts[0], Split(parts[1], "|"));
}
const ConsoleCommand kMallFile{"MallFile", "Take malls and their entrances from a file: mallfile PATH",
                               [](const List<std::string>& words) {
                                 // A missing path and an unreadable file end in the same error.
                                 const auto text = words.empty() ? std::nullopt : ReadFile(words[0]);
                                 if (!text) throw GameError("there is no such file");
                                 AnalysisLocalBDCWebconfig(*text);
                               }};
