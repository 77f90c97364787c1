// A touch that was meant for what stood here does nothing to what has come in its place: others' news move the rows of
// a list, and what he looked at may end. In a row whose buttons act at once, or on a page that shows one of several:
//   SteadyTouch mTouched{this};   mTouched.Show(mail.id);   // whenever it is drawn
// What the player has chosen himself may be touched at once. Where prices change, `OfferWatch` also tells him.
#pragma once
#include "engine/lang/format.h"
#include "engine/scene/scene_object.h"
#include "ui/framework/members.h"

class SteadyTouch : public Member {
 public:
  explicit SteadyTouch(MemberOwner* owner) : Member(owner) {}
  void Begin();   // he has been led to another one
  template <class Id>
  void Show(const Id& id) {   // 0 or empty: nothing
    ShowText(id == Id() ? "" : ToText(id));
  }

 private:
  struct Shown : Component {
    std::string what, before;   // now, and in the last frame
    glm::vec3 place{0};         // then: a row that was scrolled elsewhere hasn't come under his finger
    double hiddenAt = 0;        // seconds of the clock
    void Update() override;
    void OnDisable() override;
    bool WasAt(const glm::vec3& there) const;
  };
  std::string ShownHereBefore() const;
  void ShowText(const std::string& what);
  void Find(MemberOwner& owner, List<std::string>&) override;
  Weak<Shown> mShown;
};
