// Under which addresses the launcher's service is reached.
#include "net/session/resolve_host.h"

#include <gtest/gtest.h>
#include <unistd.h>

// Kept addresses may be somebody else's by now.
TEST(ResolveHost, OnlyWhenTheLookupFailsItHandsOutEachKeptAddressOnceThenTheName) {
  const std::string nowhere(64, 'x'), byName = "http://" + nowhere + ":8000";   // no name is that long
  const struct {
    std::string stored;
    List<std::string> expected;
  } cases[] = {{"", {"http://1.1.1.1:8000", "http://2.2.2.2:8000", byName}},
               {"3.3.3.3||4.4.4.4", {"http://3.3.3.3:8000", "http://4.4.4.4:8000", byName}}};
  for (const auto& [stored, expected] : cases) {
    // Kept addresses, separated by "||", take the place of the fallback list, which is used only
    // when nothing is stored.
    ResolveHost::StartResolveDNS(
        {.domainName = nowhere, .fallback = {"1.1.1.1", "2.2.2.2"}, .load = [&] { return stored; }});
    List<std::string> urls{ResolveHost::HttpURL()};
    EXPECT_EQ(urls[0], byName);
    // Until the lookup has failed, the URL holds the name. The loop gives it about five seconds,
    // and the first different URL is already the first address handed out.
    for (int i = 0; i < 5000 && urls[0] == byName; ++i) {
      usleep(1000);
      ResolveHost::Update();
      urls[0] = ResolveHost::HttpURL();
    }
    // Each call moves on to the next address, so two more calls complete the three.
    for (int i = 0; i < 2; ++i) urls.push_back(ResolveHost::HttpURL());
    std::sort(urls.begin(), urls.end());
    EXPECT_EQ(urls, expected);
  }
}

TEST(ResolveHost, KeepsWhatTheLookupFound) {
  std::string stored = "9.9.9.9";
  const auto save = [&](const std::string& addresses) { stored = addresses; };
  // The name is already an address, so a single Update is enough, and save replaces the old
  // 9.9.9.9.
  ResolveHost::StartResolveDNS({.domainName = "127.0.0.5", .load = [&] { return stored; }, .save = save});
  ResolveHost::Update();
  EXPECT_EQ(stored, "127.0.0.5");
  EXPECT_EQ(ResolveHost::GetServerIP(), "127.0.0.5");
  ResolveHost::StartResolveDNS({.domainName = "https://service.example"});
  // A name that brings its own scheme is used as it stands, without a port.
  EXPECT_EQ(ResolveHost::HttpURL(), "https://service.example");
}
