// What screens and cells declare: nodes, clicks, subscriptions. A member states what it needs and is found once, when
// its owner gets its object.
#pragma once
#include <functional>
#include <initializer_list>
#include <optional>

#include "core/event_dispatcher.h"
#include "ui/framework/lookup.h"

class Label;
class Button;
class Member;
enum MsgCmdType : int;   // core/local_messages.h
enum MsgCommand : int;

// Base of screens and cells: something of ours that is shown by an object of the scene. Constructors and destructors
// stand in the source file, here and below: inline ones would be compiled again with every screen.
class MemberOwner : public Tracked {
 public:
  ~MemberOwner() override;
  Weak<SceneObject> GetGameObject() const { return mRoot; }
  virtual bool IsVisible() const;   // its object is there, and active with all above it
  void SetRootActive(bool active);

  template <class T>
  T* FindOwner() const {   // the nearest T that this stands in: a cell's line, its screen
    for (MemberOwner* owner = mPlace.Get(); owner; owner = owner->mPlace.Get())
      if (T* found = dynamic_cast<T*>(owner)) return found;
    return nullptr;
  }
  template <class T>
  T& Owner() const {
    T* owner = FindOwner<T>();
    return owner ? *owner : (ThrowNull("an owner"), *owner);
  }

 protected:
  MemberOwner();
  void BindMembers(bool reports = true);   // finds every member below the root; one line tells what is missing
  Weak<SceneObject> mRoot;

 private:
  friend class Member;
  friend class GUIGridCell;
  friend class UIBase;
  Weak<MemberOwner> mPlace;   // what it stands in
  List<Member*> mMembers;     // in order of declaration
};

class Member {
 public:
  Member(const Member&) = delete;

 protected:
  explicit Member(MemberOwner* owner);
  ~Member() = default;

 private:
  friend class MemberOwner;
  virtual void Find(MemberOwner& owner, List<std::string>& missing) = 0;
};

// A node by its name below the owner's root. "Row/Label" names a node below another, "." the root itself. "Mark?" may
// be missing: test it before use. "Star|StarLevel" is the first that is there, for cells that many templates show. Any
// other missing node is reported once, and `->` on it throws.
class NodeMember : public Member {
 public:
  explicit operator bool() const { return mObject.Get() != nullptr; }
  operator Weak<SceneObject>() const { return mObject; }
  SceneObject& Object() const { return static_cast<SceneObject&>(Checked(mObject)); }
  void SetActive(bool active) const;   // nothing when it is missing
  bool IsActive() const { return mObject && mObject->IsActive(); }

 protected:
  NodeMember(MemberOwner* owner, const char* path, const ComponentKind* kind, const char* caption = nullptr);
  ~NodeMember();
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  Tracked& Checked(const WeakBase& found) const;

  Weak<SceneObject> mObject;
  Weak<Component> mComponent;

 private:
  void FindAt(const MemberOwner& owner, std::string_view path, bool optional);

  const char* const mPath;
  const char* const mCaption;         // the key of its fixed text
  const ComponentKind* const mKind;   // none: any object will do
};

class Node : public NodeMember {
 public:
  Node(MemberOwner* owner, const char* path);
  SceneObject* operator->() const { return &Object(); }
  SceneObject& operator*() const { return Object(); }
};

// A component of a node: `Child<Label> mName{this, "Name"}`. Toggles, sliders and fields also take the method to call
// when their value changes.
template <class T>
class Child : public NodeMember {
 public:
  Child(MemberOwner* owner, const char* path, const char* caption = nullptr)
      : NodeMember(owner, path, &kKindOf<T>, caption) {}
  template <class Screen, class Base>
  Child(Screen* owner, const char* path, void (Base::*changed)(), const char* caption = nullptr)
      : NodeMember(owner, path, &kKindOf<T>, caption), mChanged(owner, changed) {}
  T* operator->() const { return &**this; }
  T& operator*() const { return static_cast<T&>(Checked(mComponent)); }
  // For nodes that may be missing: `mStar.Set(&Sprite::spriteName, name)` does nothing without one.
  template <class Base, class Field>
  void Set(Field Base::* field, const std::type_identity_t<Field>& value) const {
    if (mComponent) (**this).*field = value;
  }

 private:
  void Find(MemberOwner& owner, List<std::string>& missing) override {
    NodeMember::Find(owner, missing);
    if constexpr (requires(T& control) { control.onChange; })
      if (mComponent && mChanged.method) (*this)->onChange.Add(mChanged);
  }
  Listener mChanged;
};

// A node that answers a touch: a button, or anything with a collider. The method may take the object that was clicked.
class Click : public NodeMember {
 public:
  template <class Screen, class Base, class... Clicked>
  Click(Screen* owner, const char* path, void (Base::*method)(Clicked...), const char* caption = nullptr,
        const char* sound = "UI_Button")
      : Click(owner, path, Listener(owner, method), caption, sound) {
    static_assert(std::constructible_from<Notification<SceneObject&>::Method, Screen*, void (Base::*)(Clicked...)>,
                  "the method takes the clicked object, or nothing");
  }
  Click(MemberOwner* owner, const char* path, std::function<void()> clicked, const char* caption = nullptr,
        const char* sound = "UI_Button");
  ~Click();
  Button* operator->() const { return &**this; }
  Button& operator*() const;
  void SetText(const std::string& caption) const;

 private:
  struct Action;
  Click(MemberOwner* owner, const char* path, const Listener& listener, const char* caption, const char* sound);
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  std::unique_ptr<Action> mAction;
  Listener mListener;
  const char* const mSound;
};

// Calls a method at each of the notifications, or at one of the client's own events, as long as the owner is visible.
class WhileShown : public Member {
 public:
  template <class Screen, class Base, class... Args, std::derived_from<AnyNotification>... Notifications>
  WhileShown(Screen* owner, void (Base::*method)(Args...), Notifications&... notifications)
      : WhileShown(owner, Listener(owner, method), {&notifications...}) {
    static_assert((std::constructible_from<typename Notifications::Method, Screen*, void (Base::*)(Args...)> && ...),
                  "the method takes the arguments of every notification, or none");
  }
  template <class Screen, class Base, class... Body>
  WhileShown(Screen* owner, void (Base::*method)(Body...), MsgCmdType group, MsgCommand event)
      : WhileShown(owner, Event{{owner, method}, group, event}) {}
  ~WhileShown();

 private:
  WhileShown(MemberOwner* owner, const Listener& listener, std::initializer_list<AnyNotification*> notifications);
  struct Event {
    MessageProcessor method;
    int group, event;
  };
  WhileShown(MemberOwner* owner, const Event& event);
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  struct Subscription;
  const Listener mListener;
  const List<AnyNotification*> mNotifications;
  const std::optional<Event> mEvent;
  Weak<Component> mSubscription;
};
