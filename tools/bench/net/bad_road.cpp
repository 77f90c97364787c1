// A network device whose other end is this program.
#include "tools/bench/net/bad_road.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <linux/if_tun.h>
#include <net/if.h>
#include <poll.h>
#include <sched.h>
#include <sys/ioctl.h>
#include <unistd.h>

#include <cstring>
#include <map>
#include <random>

#include "engine/lang.h"
#include "net/transport/socket_base.h"

// Opens a TUN device in a network namespace of its own and plays its far end. A thread reads each
// IP packet, drops some, turns the others round and writes them back when their delay is over. The
// constructor opens the device before it starts the thread; the destructor stops the thread before
// it closes the device.
static void Check(int result, const char* what) {
  if (result < 0) throw GameError(Format("{0}: needs the rights of root", what));
}

static int OpenDevice() {
  Check(unshare(CLONE_NEWNET), "a network of its own");
  const int device = open("/dev/net/tun", O_RDWR);
  Check(device, "a network device");
  ifreq request{};
  std::strcpy(request.ifr_name, "road");
  request.ifr_flags = IFF_TUN | IFF_NO_PI;
  Check(ioctl(device, TUNSETIFF, &request), "a network device");
  const int control = socket(AF_INET, SOCK_DGRAM, 0);
  const auto set = [&](unsigned long what, const char* address) {
    sockaddr_in value{.sin_family = AF_INET};
    inet_pton(AF_INET, address, &value.sin_addr);
    std::memcpy(&request.ifr_addr, &value, sizeof value);
    Check(ioctl(control, what, &request), "an address");
  };
  set(SIOCSIFADDR, "10.9.0.1");
  set(SIOCSIFNETMASK, "255.255.255.0");
  // In ifreq the flags share a union with the address, so they are set again only after both
  // addresses are done.
  request.ifr_flags = IFF_UP | IFF_RUNNING;
  Check(ioctl(control, SIOCSIFFLAGS, &request), "the device's start");
  close(control);
  return device;
}

BadRoad::BadRoad(RoadQuality quality) : mQuality(quality), mDevice(OpenDevice()), mThread([this] { Carry(); }) {}

BadRoad::~BadRoad() {
  // The thread uses the device until join returns, so close comes last; poll's limit of 1 ms lets
  // it see the flag soon.
  mIsOver = true;
  mThread.join();
  close(mDevice);
}

void BadRoad::Carry() {
  std::multimap<std::int64_t, std::string> underway;
  std::mt19937 random{1};
  while (!mIsOver) {
    pollfd waiting{mDevice, POLLIN, 0};
    if (poll(&waiting, 1, 1) > 0) {
      std::string packet(2000, '\0');
      packet.resize(std::max<ssize_t>(0, read(mDevice, packet.data(), packet.size())));
      // The swap below needs the 20 bytes of the shortest IPv4 header; a failed read leaves an
      // empty packet, which ends here too.
      if (packet.size() < 20 || std::uniform_real_distribution()(random) < mQuality.loss) continue;
      std::swap_ranges(&packet[12], &packet[16], &packet[16]);   // from and to; the checksums stay right
      // With a delay of 100 and a jitter of 50 a packet is due 100 to 150 ms from now, so a later
      // one can overtake it.
      underway.emplace(SteadyMilliseconds() + mQuality.delay + random() % (mQuality.jitter + 1), std::move(packet));
    }
    for (; !underway.empty() && underway.begin()->first <= SteadyMilliseconds(); underway.erase(underway.begin()))
      if (write(mDevice, underway.begin()->second.data(), underway.begin()->second.size()) < 0) break;
  }
}
