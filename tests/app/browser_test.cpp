// A page's words reach the game, whatever the program that shows it does.
#include "app/browser/browser.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "engine/device/files.h"
#include "mall/web/WebView.h"

TEST(Browser, TalksByLinesAndTellsItsEnd) {
  const std::string program = testing::TempDir() + "browser_test";
  // The script reads the address from its input, writes a line that isn't JSON and must do no
  // harm, then a message, and ends. $# is its number of arguments, so the 0 in "0me" proves that
  // it was started with none; "me" is cut from who=me.
  ASSERT_TRUE(WriteFileAtomically(program, R"(#!/bin/sh
read -r line
echo 'no JSON'
echo '{"path":"OnClickBuyGood","arguments":{"goodsinfo":"'$#$(expr "$line" : '.*who=\([a-z]*\)')'"}}'
)"));
  std::filesystem::permissions(program, std::filesystem::perms::owner_all);
  UseBrowser(program, nullptr);
  const auto view = gMakeWebView();
  std::string bought;
  int error = 0;
  view->onMessage = [&](const std::string& path, const auto& arguments) {
    bought = path + " " + arguments.At("goodsinfo");
  };
  view->onError = [&](int code, const std::string&) { error = code; };
  view->Load("https://shop.example/mall?who=me");
  // Waits at least five seconds before giving up, and stops at the first error, which the script's
  // end brings.
  for (int i = 0; i < 1000 && !error; ++i) {
    view->Update({});
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  EXPECT_EQ(bought, "OnClickBuyGood 0me") << "the address comes by the talk, not by the command line";
  EXPECT_EQ(error, WebView::kNoServer);
  UseBrowser("", nullptr);
  EXPECT_FALSE(gMakeWebView);
  std::filesystem::remove(program);
}
