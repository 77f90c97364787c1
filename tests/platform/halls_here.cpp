// The game halls' closed libraries, as far as the client calls them. Heard() tells what they were told last.
#include <cstdint>
#include <string>

static std::string sHeard;
namespace {
struct Order {
  const char16_t* goods;
  std::int32_t money;
  const char16_t *server, *mark;
};
struct Window {
  std::int32_t x, y, width, height;
  void* above;
};
using Login = void (*)(const char*, const char*, const char*, const char*, const char*, const char*, std::int32_t);
Login sLogin;
void (*sSaid)(std::int32_t, const char*);
}

extern "C" {
const char* Heard() { return sHeard.c_str(); }
std::int32_t InitZzMGSDK(const char*) { return 1; }
void ShutdownMGSDK() { sHeard = "shut down"; }
void DoMGLogin(void (*answer)(const char*)) { answer("uid=u1&username=n&time=5&fcm=1&token=t1&uid=u2"); }
void DoMGPay(Order* order, void (*answer)(std::int32_t)) {
  sHeard = std::to_string(order->money);
  answer(90001);
}

void SetProxyInfo(const char* process) { sHeard = process; }
void SetCallback(void (*connected)(), void*, void*, void (*said)(std::int32_t, const char*)) {
  sSaid = said;
  connected();
  said(4, "\x0c\0\0");                          // half of a message
  said(8, "\x0b\0\0\0\xff\xff\xff\x7f");        // longer than it is
  said(8, "\x03\0\0\0\0\0\0\0");                // the boss key, without its state
  said(12, "\x03\0\0\0\x04\0\0\0\0\0\0\0");     // pressed
  said(12, "\x03\0\0\0\x04\0\0\0\x01\0\0\0");   // released
  said(8, "\x04\0\0\0\0\0\0\0");                // the game is to come to the top
}
std::int32_t InitProxy() { return 1; }
std::int32_t SendMsg(std::uint32_t message, const char* text, std::int32_t length) {
  if (message == 11) sSaid(10, "\x0b\0\0\0\x02\0\0\0p2");   // a new process is granted
  sHeard = std::to_string(message) + " " + std::string(text, std::size_t(length));
  return 1;
}

std::int32_t TgbAPI_Init() { return 1; }
std::int32_t AntiAddicEvent(void*) { return 1; }
std::int32_t LoginResultEvent(Login answer) {
  sLogin = answer;
  return 1;
}
std::int32_t TgbAPI_Login(Window) {
  sLogin("o1", "a1", "r1", "QC", "pf1", "", 0);
  return 1;
}
std::int32_t PayResultEvent(void*) { return 1; }
std::int32_t TgbAPI_PayCoin(Window, const char* page) {
  sHeard = page;
  return 1;
}
}
