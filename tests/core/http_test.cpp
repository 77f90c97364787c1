// What web services are asked, and who hears of their answers.
#include "core/device/http.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <thread>

#include "engine/device/web_requests.h"
#include "engine/lang.h"
using namespace OrvelWebRequestUtil;

namespace {
// Repeats what it is asked; "/none" is missing.
struct Echo {
  Echo() {
    http.Get("/echo", [](const httplib::Request& request, httplib::Response& response) {
      response.set_content(request.get_param_value("a") + request.get_header_value("X-Mark"), "text/plain");
    });
    http.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
      response.set_content(request.get_header_value("Content-Type") + "|" + request.body, "text/plain");
    });
    // One answer per connection, so no idle connection is left open.
    http.set_keep_alive_max_count(1);
    // The system picks a free port, and the address is known before the thread starts.
    address = Format("127.0.0.1:{0}", http.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
  }
  // stop() has to come before join(), which would otherwise wait for a server that goes on
  // listening.
  ~Echo() {
    http.stop();
    thread.join();
    ForgetWebRequests();
  }
  httplib::Server http;
  std::string address;
  std::thread thread;
};

std::string Ask(const Question& question) {
  std::string heard;
  GetHttpContent(
      question, [&](const std::string& body) { heard = "answer " + body; },
      [&](const Failure& failure) { heard = Format("failure {0}", failure.status); });
  // Requests move on when polled, so this loop drives them, with 5000 pauses of a millisecond at
  // most. If nothing is heard by then, the result is empty.
  for (int i = 0; i < 5000 && heard.empty(); ++i) {
    PollWebRequests();
    usleep(1000);
  }
  return heard;
}
}

TEST(Http, AnswersAndFailuresGoSeparateWays) {
  Echo echo;
  EXPECT_EQ(Ask({.url = echo.address + "/echo", .args = "a=b", .headers = {"X-Mark: !"}}), "answer b!");
  // A scheme in capitals is accepted, and a posted body is sent as JSON when no type is given.
  EXPECT_EQ(Ask({.url = "HTTP://" + echo.address + "/echo", .args = "{}", .isPost = true}),
            "answer application/json;charset=utf-8|{}");
  // Static, because the log hook can't capture a local variable.
  static std::string log;
  gOnLog = [](const LogLine& line) { log += line.text; };
  EXPECT_EQ(Ask({.url = echo.address + "/none?key=k7"}), "failure 404");
  gOnLog = nullptr;
  EXPECT_NE(log.find("/none"), log.npos);
  EXPECT_EQ(log.find("k7"), log.npos) << "players send their logs to others";
  // Where no server answers there is no HTTP status, and the failure carries 0.
  EXPECT_EQ(Ask({.url = "127.0.0.1:1/"}), "failure 0");
}

TEST(Http, ManyQuestionsTakeTurns) {
  // The folder being read is itself an open file, but it is in both counts and falls out of the
  // difference.
  const auto open = [] {
    const std::filesystem::directory_iterator all("/proc/self/fd");
    return std::distance(begin(all), end(all));
  };
  // This socket listens but never accepts, so connections are made and no answer comes: requests
  // stay unfinished while the files are counted.
  const int silent = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t length = sizeof place;
  ASSERT_EQ(bind(silent, reinterpret_cast<const sockaddr*>(&place), length), 0);
  getsockname(silent, reinterpret_cast<sockaddr*>(&place), &length);
  listen(silent, 1000);
  const auto before = open();
  for (int i = 0; i < 200; ++i)
    Request({.url = Format("http://127.0.0.1:{0}/{1}", ntohs(place.sin_port), i)}, [](const WebReply&) {});
  for (int i = 0; i < 50; ++i) {
    PollWebRequests();
    usleep(1000);
  }
  // 200 requests opened at once would need at least 200 sockets; most of them have to wait their
  // turn.
  EXPECT_LT(open() - before, 60);
  ForgetWebRequests();
  close(silent);
}
