// A service that translates, as the launcher names it.
#include "core/text/translation.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "core/device/edition.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "social/chat/lines/ChatRow.h"
#include "social/chat/server/line_translation.h"
#include "tools/standin/servers/host/translator.h"

namespace {
struct Translations : testing::Test {
  Translations() {
    // The device's language is the one translated into, so English texts need no translation.
    setenv("LANG", "en_GB.UTF-8", 1);
    standin::OfferTranslations(http);
    http.set_keep_alive_max_count(1);
    const int port = http.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
    TranslateManger::SetTranslateKey("key", Format("http://127.0.0.1:{0}", port));
  }
  ~Translations() override {
    // Stopping lets the listening call return; without it the join would wait for ever.
    http.stop();
    thread.join();
    ForgetWebRequests();
  }
  // Callbacks come while web requests are polled, so this polls for up to 5000 rounds of a
  // millisecond. If time runs out, the list is shorter than asked for.
  List<std::string> Ask(const std::string& text, std::size_t times = 1) {
    List<std::string> told;
    for (std::size_t i = 0; i < times; ++i)
      TranslateManger::TranslateText(text, [&](const TranslateResultData& result) {
        told.push_back(Format("{0}{1}|{2}", result.Mark, result.TranslateText, result.ErrorMsg));
      });
    for (int i = 0; i < 5000 && told.size() < times; ++i) {
      PollWebRequests();
      usleep(1000);
    }
    return told;
  }
  httplib::Server http;
  std::thread thread;
};
}

TEST_F(Translations, WhoeverWaitsIsToldAndTheWayBackIsKnown) {
  // Both requests are made before the first poll, so the second finds the first still under way.
  const List<std::string> both = Ask("今晚八点 <打首领>", 2);
  ASSERT_EQ(both.size(), 2u);
  EXPECT_EQ(both[0], both[1]);
  EXPECT_TRUE(both[0].starts_with("1") && both[0].ends_with("<打首领>|"));
  // The leading mark and the closing bar are cut off, which leaves the bare translation to send
  // back.
  EXPECT_EQ(Ask(both[0].substr(1, both[0].size() - 2)), (List<std::string>{"0今晚八点 <打首领>|"}));
  EXPECT_EQ(Ask("good luck"), (List<std::string>{"1|"}));   // it is in the player's language
  TranslateManger::SetTranslateKey("", "");
  EXPECT_TRUE(Ask("晚安")[0].starts_with("0|"));
}

TEST_F(Translations, AChatLineThatIsTouchedTwiceIsTranslatedOnce) {
  const auto edition = std::exchange(VeridaSDKTypeDefine::gEdition, VeridaTaiwan);
  ChatRow before, after;
  OfferTranslation(before, "早安");
  before.act();
  before.act();
  // Asking for the same text keeps polling until its answer is in. The row offered next then shows
  // the translation without a touch.
  Ask("早安");
  OfferTranslation(after, "早安");
  EXPECT_NE(after.text.find("en]"), std::string::npos) << after.text;
  VeridaSDKTypeDefine::gEdition = edition;
}

TEST(Languages, GoByTheTagOfTheDevice) {
  // The script in a tag outweighs the region: zh-Hant-CN is traditional.
  for (const auto& [tag, language] :
       {std::pair("zh-TW", "zh-CHT"), {"zh-Hant-CN", "zh-CHT"}, {"zh-SG", "zh-CHS"}, {"zh", "zh-CHS"}, {"ja-JP", "ja"}})
    EXPECT_EQ(LanguageOf(tag), language);
}
