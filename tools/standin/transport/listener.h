// One listening stand-in server and its clients. All on the loop's thread, but for the calls of `Server`.
#pragma once
#include <netinet/in.h>

#include <deque>
#include <random>

#include "engine/lang.h"
#include "tools/standin/transport/loop.h"
#include "tools/standin/transport/server_channel.h"

namespace standin {

class Listener;

// What TCP and reliable UDP clients share: frames over some reliable stream.
class ServedClient : public Client, public std::enable_shared_from_this<ServedClient> {
 public:
  explicit ServedClient(Listener& listener);
  void Send(std::uint8_t module, std::uint8_t command, std::string_view body) override;
  void SendBytes(std::string_view bytes) override { mChannel.Send(std::string(bytes)); }
  void Cut() override;
  void Ask(Step heard) override;
  void Begin();
  virtual bool Takes(const std::string&, const sockaddr_in&) { return false; }   // a datagram that is this client's

 protected:
  virtual void SendStream(std::string bytes) = 0;
  virtual void Close() = 0;   // once
  void OnStream(std::string bytes);
  Step IfStillThere(Step step);   // for timers
  Listener& mListener;

 private:
  void KeepAlive();
  void OnAlive();
  ServerChannel mChannel;
  std::deque<Step> mAsked;
  bool mIsCut = false;
};

class Listener : public Server {
 public:
  Listener(Loop& loop, ServerSettings settings, Callbacks callbacks);
  ~Listener() override;
  std::uint16_t Port() const override { return mSettings.port; }
  void Change(const Weather& weather) override;
  void CutAll() override;
  void Close() override;
  void Open() override;

  void Add(const std::shared_ptr<ServedClient>& client);
  void SendUdp(const std::string& bytes, const sockaddr_in& receiver);
  void Remove(const std::shared_ptr<ServedClient>& client);

  Loop& mLoop;
  ServerSettings mSettings;
  const Callbacks mCallbacks;

 private:
  void ListenTcp();
  void ListenUdp();
  void AcceptTcp();
  void ReadUdp();
  void OnDatagram(const std::string& bytes, const sockaddr_in& sender);
  void Travel(Step arrive);   // a datagram's way: lost, late, or overtaken
  void StopListening();
  int mTcp = -1, mUdp = -1;
  std::minstd_rand mRandom{std::random_device{}()};
  List<std::shared_ptr<ServedClient>> mClients;
};

}   // namespace standin
