// Finding, captions, clicks and subscriptions of what screens and cells declare.
#include "ui/framework/members.h"

#include "core/game_manager.h"
#include "engine/assets/lookups.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "ui/framework/touch.h"

// Ties what a screen or cell declares to the objects of the scene. Each member enters itself in
// its owner's list as it is constructed; BindMembers later lets each one look up its path, set its
// caption and attach its listener or subscription. The owner's root must be set before that, as
// the lookups start there. What was found is held weakly and tested again when it is used.
MemberOwner::MemberOwner() = default;
MemberOwner::~MemberOwner() = default;

bool MemberOwner::IsVisible() const { return mRoot && mRoot->IsActiveInHierarchy(); }
void MemberOwner::SetRootActive(bool active) {
  if (mRoot) mRoot->SetActive(active);
}

void MemberOwner::BindMembers(bool reports) {
  List<std::string> missing;
  for (Member* member : mMembers) member->Find(*this, missing);
  // Without `reports` the members are found all the same; only the line in the log is left out.
  if (missing.empty() || !reports) return;
  std::string names;
  for (const std::string& name : missing) names += (names.empty() ? "" : ", ") + name;
  LogWarn(Ui, "{0} lacks {1}", mRoot->name, names);
}

// The owner is still being constructed here, so only the address is kept and the virtual Find
// waits for BindMembers.
Member::Member(MemberOwner* owner) { owner->mMembers.push_back(this); }

NodeMember::NodeMember(MemberOwner* owner, const char* path, const ComponentKind* kind, const char* caption)
    : Member(owner), mPath(path), mCaption(caption), mKind(kind) {}
NodeMember::~NodeMember() = default;

void NodeMember::SetActive(bool active) const {
  if (mObject) mObject->SetActive(active);
}

// The scene may have destroyed the object since it was found, hence the test at each access. The
// error carries the path as declared, marks included.
Tracked& NodeMember::Checked(const WeakBase& found) const {
  if (!found.Get()) ThrowNull(mPath);
  return *found.Get();
}

static void SetCaption(SceneObject& object, const std::string& caption) {
  if (auto label = object.Get<Label>())
    label->text = caption;
  else if (auto button = object.Get<Button>())
    button->SetText(caption);
  else if (auto below = GetUIComponet<Label>(object, "Label"))
    below->text = caption;
}

// To the check of templates, in their own words.
static void Tell(const MemberOwner& owner, std::string_view path, const ComponentKind* kind, bool optional,
                 Weak<SceneObject> found) {
  static const Dict<std::string, std::string> words{
      {"ProgressBar", "bar"}, {"InputField", "input"}, {"ScrollView", "scroll"}, {"PopupList", "choice"}};
  // ProgressBar is told as "bar"; Label has no entry and becomes "label" by its first letter.
  // Without a kind the name stays empty.
  std::string name = kind ? ClassName(kind->type) : "";
  if (const std::string* word = words.TryGet(name)) name = *word;
  if (!name.empty()) name[0] = char(std::tolower(name[0]));
  gOnLookup({ClassName(typeid(owner)), owner.GetGameObject(), std::string(path), name, optional, found});
}

// "Star|StarLevel?" first loses its mark, which makes the whole choice optional. Then "Star" is
// tried; if it is there, the loop ends and "StarLevel" is never looked up. Without the mark, and
// with neither there, only the last name, "StarLevel", is reported.
void NodeMember::Find(MemberOwner& owner, List<std::string>& missing) {
  std::string_view path = mPath;
  const bool optional = path.ends_with('?');
  if (optional) path.remove_suffix(1);
  for (std::size_t bar; !mObject && (bar = path.find('|')) != path.npos; path.remove_prefix(bar + 1))
    FindAt(owner, path.substr(0, bar), true);
  if (!mObject) FindAt(owner, path, optional);
  if (!mObject && !optional) missing.emplace_back(path);
  if (mObject && mCaption) SetCaption(*mObject, Localise(mCaption));
}
void NodeMember::FindAt(const MemberOwner& owner, std::string_view path, bool optional) {
  const SceneObject& root = *owner.GetGameObject();
  if (path == ".") {
    mObject = owner.GetGameObject();
    mComponent = mKind ? mKind->get(root) : nullptr;
  } else if (mKind)
    mComponent = FindUIComponet(root, path, *mKind);
  // Below the root a kind decides: the object is taken from the component, so a node that lacks
  // the component counts as missing.
  if (mComponent)
    mObject = &mComponent->Object();
  else if (!mKind && !mObject)
    mObject = GetUIGameObject(root, path);
  if (gOnLookup && path != ".") Tell(owner, path, mKind, optional, mObject);
}

Node::Node(MemberOwner* owner, const char* path) : NodeMember(owner, path, nullptr) {}

// Gives a plain function the object and method that a Listener is made of.
struct Click::Action : Tracked {
  std::function<void()> run;
  void Run() { run(); }
};

Click::Click(MemberOwner* owner, const char* path, const Listener& listener, const char* caption, const char* sound)
    : NodeMember(owner, path, nullptr, caption), mListener(listener), mSound(sound) {}
Click::Click(MemberOwner* owner, const char* path, std::function<void()> clicked, const char* caption,
             const char* sound)
    : NodeMember(owner, path, nullptr, caption), mAction(std::make_unique<Action>()), mSound(sound) {
  mAction->run = std::move(clicked);
  mListener = Listener(mAction.get(), &Action::Run);
}
Click::~Click() = default;

void Click::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  // Only an optional or already reported node gets here without an object; there is nothing to
  // attach to.
  if (!mObject) return;
  EventListener::Get(*mObject).onClick.Add(mListener);
  ResizeColliderBox(mObject);
  AttachUIButtonClickSound(mObject, mSound);
}

Button& Click::operator*() const {
  const auto button = Object().Get<Button>();
  // A node with just a collider has no Button, so this throws where SetText may still work.
  // ThrowNull doesn't return, so the null pointer is never followed.
  return button ? *button : (ThrowNull("a button"), *button);
}
void Click::SetText(const std::string& caption) const { SetCaption(Object(), caption); }

// Stands on the owner's object and so learns when that is shown and hidden, or destroyed.
struct WhileShown::Subscription : Component {
  Listener listener;
  List<AnyNotification*> notifications;
  std::optional<Event> event;

  Subscription() = default;
  // The fields stay empty, so enabling the copy adds no listener and registers no event.
  Subscription(const Subscription& original)
      : Component(original) {}   // the copy of a screen's object isn't the screen
  void OnEnable() override {
    for (AnyNotification* notification : notifications) notification->Add(listener);
    if (event) GameManager::RegisteMsgFunc(event->method, event->group, event->event);
  }
  void OnDisable() override {
    for (AnyNotification* notification : notifications) notification->Remove(listener);
    // When the game shuts down, the manager may be gone before this component is disabled.
    if (event && GameManager::Exists()) GameManager::UnRegisteMsgFunc(event->method, event->group, event->event);
  }
};

WhileShown::WhileShown(MemberOwner* owner, const Listener& listener,
                       std::initializer_list<AnyNotification*> notifications)
    : Member(owner), mListener(listener), mNotifications(notifications) {}
WhileShown::WhileShown(MemberOwner* owner, const Event& event)
    : Member(owner), mListener(event.method), mEvent(event) {}
// The component belongs to the scene object, which may outlive this member; left there, it would
// go on calling an owner that is gone.
WhileShown::~WhileShown() { Destroy(mSubscription); }

void WhileShown::Find(MemberOwner& owner, List<std::string>&) {
  // On an active object, Add may enable the component while its fields are still empty, so they
  // are filled next and OnEnable is repeated by hand.
  auto& subscription = owner.GetGameObject()->Add<Subscription>();
  mSubscription = &subscription;
  subscription.listener = mListener;
  subscription.notifications = mNotifications;
  subscription.event = mEvent;
  if (subscription.IsRunning()) subscription.OnEnable();   // it was enabled before it knew for what
}
