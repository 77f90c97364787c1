// The mall as a page of the web, for clients with a browser: what is in the purse, one thing to buy, and the way out.
#include <nlohmann/json.hpp>

#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/topics/shops/mall.h"
using nlohmann::json;

namespace standin::mall_page {
// Serves one purchase as a web page and leaves the buying itself to the game client around it.
// Show puts JSON in place of the two marks $goods and $words, where the script reads it as plain
// literals. From then on the script posts messages to the client for the balance, the purchase and
// the way out, and hears back through GetCoinNumCallBack and PayResultCallBack. Each pay result
// makes it ask for the balance again.
constexpr const char* kPage = R"(<!DOCTYPE html>
<meta charset="utf-8">
<style>
  body { margin: 0; height: 100vh; background: #0d1a2b; color: #e8eef6; font: 17px sans-serif; display: grid; place-content: center; justify-items: center; gap: 22px }
  h1, p { margin: 0; font-weight: normal } b { color: #ffd889 }
  button { font: inherit; padding: 12px 34px; border: 1px solid #4a6a90; border-radius: 6px; background: #1d3552; color: inherit }
  #buy { background: #e0b04e; border-color: #ffe1a0; color: #2b1c05 }
  a { color: #8fb7e6 }
</style>
<h1 id="title"></h1>
<p><span id="have"></span> <b id="coins"></b></p>
<button id="buy"></button>
<p id="news">&nbsp;</p>
<button id="close"></button>
<a id="away" href="https://elsewhere.example/"></a>
<script>
  const goods = $goods, words = $words;
  const node = id => document.getElementById(id);
  const say = (path, arguments) => webkit.messageHandlers.game.postMessage({path, arguments});
  const askForCoins = () => say('GetCoinNumByType', {cointype: String(goods.coin)});
  for (const [id, text] of Object.entries(words)) if (node(id)) node(id).textContent = text;
  function GetCoinNumCallBack(coins) { node('coins').textContent = coins[goods.coin]; }
  function PayResultCallBack(result) { node('news').textContent = result == 'success' ? words.bought : result; askForCoins(); }
  node('buy').onclick = () => say('OnClickBuyGood', {goodsinfo: JSON.stringify({goodID: goods.id, goodVersion: goods.version})});
  node('close').onclick = () => say('OnClickClose', {});
  askForCoins();
</script>
)";

// The keys are ids of elements in the page, and its loop writes each text into the element of that
// name. "bought" has no element, so the loop passes it over and the script shows it after a
// successful payment.
static json WordsIn(bool isChinese, int price) {
  if (isChinese)
    return {{"title", "商城"},      {"have", "商城币"},    {"buy", Format("购买传奇图纸 · {0}", price)},
            {"bought", "购买成功"}, {"close", "返回港口"}, {"away", "其他网站"}};
  return {{"title", "Mall"},
          {"have", "Mall coins"},
          {"buy", Format("Buy a Legendary Blueprint · {0}", price)},
          {"bought", "It's yours."},
          {"close", "Back to the port"},
          {"away", "Another site"}};
}
static std::string Show(Room&, WebAsk& ask) {
  constexpr int kBlueprint = 700009;
  const json who = ParseJson(ask.word("param"));
  // A client that names no language gets Chinese, as "0" does.
  const bool isChinese = who.value("/application/lang"_json_pointer, "0") == "0";
  const json& goods = MallGoods(kBlueprint);
  const json& price = goods["pays"][0];
  // The script sends id and version back with the purchase, and picks the balance to show by coin.
  const json shown{{"id", kBlueprint}, {"version", goods["version"]}, {"coin", price["coinType"]}};
  // The division drops the rest: a coinPriceFen of 1250 is shown as 12.
  return Replace(Replace(kPage, "$goods", JsonText(shown)), "$words",
                 JsonText(WordsIn(isChinese, int(price["coinPriceFen"]) / 100)));
}
const WebAnswers kPages{{"/mall/page", Show}};
}
