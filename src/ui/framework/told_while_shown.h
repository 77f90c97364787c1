// Tells the server that the player looks at a screen, and that he doesn't any more, also when the screen ends without
// being hidden: ToldWhileShown mListening{this, SendToServerIntoEsportListenOn, SendToServerIntoEsportListenOff};
#pragma once
#include "engine/assets/lookups.h"   // gOnLookup: templates are being checked
#include "engine/scene/component.h"
#include "ui/framework/members.h"

class ToldWhileShown : public Member {
 public:
  using Tell = void (*)();
  ToldWhileShown(MemberOwner* owner, Tell begins, Tell ends) : Member(owner), mBegins(begins), mEnds(ends) {}

 private:
  struct Teller : Component {
    Teller() = default;
    Teller(const Teller& original) : Component(original) {}   // the copy of a screen's object isn't the screen
    Tell begins = nullptr, ends = nullptr;
    void OnEnable() override {
      if (begins && !gOnLookup) begins();
    }
    void OnDisable() override {
      if (ends && !gOnLookup) ends();
    }
  };
  void Find(MemberOwner& owner, List<std::string>&) override {
    auto& teller = owner.GetGameObject()->Add<Teller>();
    teller.begins = mBegins;
    teller.ends = mEnds;
    if (teller.IsRunning()) teller.OnEnable();   // it was enabled before it knew what to say
  }
  const Tell mBegins, mEnds;
};
