// A client in its lobby, with a scripted server and no window.
#pragma once
#include "data/global/player/whole_datas.h"
#include "net/codec/handlers.h"
#include "tests/game/ui/interface.h"

// Puts a recording link in gLink while the object lives, so what the client sends lands in mSent
// as encoded bytes and can be asked for by command. Receive goes the other way and dispatches an
// encoded body as a reply. The link captures this, so the destructor puts the former link back
// before mSent is destroyed.
class Lobby : public Interface {
 public:
  Lobby() {
    ForgetPlayer();
    Datas<WholeDatas>().GuideFinish = true;   // the main screen sends nobody to his first lesson
    mBefore = std::exchange(gLink, {[this](Command command, std::string body) {
                                      mSent.push_back({command, body});
                                    },
                                    [] {}});
  }
  ~Lobby() override { gLink = mBefore; }

  // Body is deduced from the command alone, so the body may be given as a braced list.
  template <class Body>
  void Receive(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    Dispatch(command, Encode(body));
  }
  // If nothing was sent, the result is a default Body; CountSent tells the two cases apart.
  template <class Body>
  Body Sent(ToServer<Body> command) const {   // the latest
    const List<Body> all = SentAs<Body>(command);
    return all.empty() ? Body{} : all.back();
  }
  int CountSent(Command command) const {
    return int(std::count_if(mSent.begin(), mSent.end(), [=](auto& sent) { return sent.first == command; }));
  }
  void ForgetSent() { mSent.clear(); }
  std::string TakeSent() {   // "104/1 105/1": modules and commands in their order, repeated ones once
    std::string text, last;
    // The log is emptied as it is read. Repeats fold when adjacent: 104/1 104/1 105/1 104/1 gives
    // "104/1 105/1 104/1".
    for (auto& [command, body] : std::exchange(mSent, {}))
      if (const std::string one = Format("{0}/{1}", command.module, command.number); one != last)
        text += (text.empty() ? "" : " ") + one, last = one;
    return text;
  }

 protected:
  template <class Body>
  List<Body> SentAs(Command command) const {
    List<Body> bodies;
    for (auto& [sent, bytes] : mSent)
      if (sent == command) bodies.push_back(Decode<Body>(bytes));
    return bodies;
  }

 private:
  Link mBefore;
  List<std::pair<Command, std::string>> mSent;
};
