// A reliable, ordered stream of messages over packets that may be lost, doubled or overtake each other. Numbered
// segments are sent again until acknowledged: after a while, or at once when later ones have arrived. Packets and time
// in, packets and messages out.
#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class Kcp {
 public:
  static constexpr std::size_t kMtu = 482, kHead = 24, kSegment = kMtu - kHead;
  static constexpr std::size_t kLongestMessage = 127 * kSegment;

  explicit Kcp(std::uint32_t conversation) : mConversation(conversation) {}
  void Send(std::string_view message);                     // longer ones become several messages
  bool Input(std::string_view packet, std::int64_t now);   // false: damaged, or of another conversation
  bool Receive(std::string& message);                      // the next whole one
  void Update(std::int64_t now);                           // every 10 ms: fills packets about every 100 ms
  std::vector<std::string> TakePackets();

 private:
  enum Command : std::uint8_t { kPush = 81, kAck = 82, kAskWindow = 83, kTellWindow = 84 };
  struct Head {
    std::uint32_t conversation;
    std::uint8_t command, fragment;     // fragment: how many of its message follow
    std::uint16_t window;               // segments that the sender could still take
    std::uint32_t time, number, next;   // next: all before this number have arrived
    std::uint32_t length;
  };
  struct Segment {
    std::uint8_t fragment = 0;
    std::string bytes;
    int sendings = 0;
    int overtaken = 0;   // by acknowledgements of later ones
    std::int64_t patience = 0, resendAt = 0;
  };

  static Head ReadHead(std::string_view packet);
  void OnAcknowledged(std::uint32_t number, std::uint32_t time, std::int64_t now);
  void OnPush(const Head& head, std::string_view bytes);
  void OnOvertaken(std::uint32_t latest);
  void MeasureRoundTrip(std::int64_t milliseconds);
  void Flush(std::int64_t now);
  void AskForWindow(std::int64_t now);
  void SendSegments(std::int64_t now);
  static bool IsDue(Segment& segment, std::int64_t now, std::int64_t patience);
  void Write(Command command, std::uint32_t number, std::uint32_t time, const Segment& segment);
  std::uint16_t FreeWindow() const;

  const std::uint32_t mConversation;
  std::vector<std::string> mPackets;
  std::int64_t mNextFlush = 0;

  std::deque<Segment> mWaiting;                 // not yet numbered: the other end could not take them
  std::map<std::uint32_t, Segment> mUnderway;   // by number, from the oldest without acknowledgement
  std::uint32_t mNextToSend = 0;
  std::uint32_t mPeerWindow = 128;
  std::int64_t mNextAsking = 0, mAskingInterval = 0;
  std::int64_t mRoundTrip = 0, mDeviation = 0, mPatience = 200;

  std::map<std::uint32_t, Segment> mEarly;   // arrived before their turn
  std::deque<Segment> mArrived;
  std::uint32_t mNextToArrive = 0;
  struct Acknowledgement {
    std::uint32_t number, time;
  };
  std::vector<Acknowledgement> mAcknowledgements;
  bool mTellsWindow = false;
};
