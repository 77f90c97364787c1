// The life of a screen, its sub-screens, its timers.
#include "ui/framework/ui_base.h"

#include <ranges>

#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/text/durations.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/in_view.h"
#include "ui/framework/showing.h"
#include "ui/framework/ui_manager.h"

// Does what screens have in common: it knows their owner and root, passes updates, refreshes and
// the end on to their parts, runs a small stack of inner screens, and keeps their tween, timers
// and button highlights. Parts and stacked screens are weak references, owned elsewhere, so each
// use checks that they are still there; timers are held by counted ones. A push into the inner
// stack shows the screen within the call, through PreShowUI, ShowUI and PostShowUI, while
// uncovering calls ShowUI alone, with null.
UIBase::UIBase() = default;
UIBase::~UIBase() = default;

void UIBase::Init(Weak<UIBase> Owner, Weak<SceneObject> UIObj) {
  mOwner = Owner;
  mRoot = UIObj;
  mPlace = Owner.Get();
}
void UIBase::BindGameObject(Weak<SceneObject> UIObj) { mRoot = UIObj; }

void UIBase::PreShowUI(const Any& Param) {
  // Anything but a bool, null included, counts as false. The `true` that bResetUIBase starts with
  // therefore lasts only until the first push, and PostShowUI clears it after each one.
  const bool* reset = Param.TryGet<bool>();
  bResetUIBase = reset && *reset;
}

void UIBase::SetVirsualDataHolder(const Any& c) {
  // Comes before the data is stored, so a LoadResource can't read the new data from
  // mVirsualDataHolder yet.
  LoadResource();
  mVirsualDataHolder = c;
}

int UIBase::CameraLayer() const { return LAYER_UI; }

bool UIBase::IsVisible() const {
  constexpr float kOutOfView = 10000;   // there a screen with that switch waits
  return bIsVisibleSwitch && mRoot ? mRoot->position.y != kOutOfView : MemberOwner::IsVisible();
}

const std::string& UIBase::GetUIID() const {
  // Found at the first call and then kept. typeid sees the finished class only after construction:
  // asked for in a constructor, the name of a base would stay for good.
  if (mUIID.empty()) mUIID = ClassName(typeid(*this));
  return mUIID;
}
std::string UIBase::GetRootName() const { return mRoot ? mRoot->name : ""; }

void UIBase::ActiveRoot(bool Active) {
  bIsVisibleSwitch = false;
  SetRootActive(Active);
  if (Active && IsBaseUI()) GameManager::UIManager().AddLoginUIPlugin(this);
}
void UIBase::SetScale(float Scale) {
  if (mRoot) mRoot->scale = glm::vec3(Scale);
}

// The outermost owner, and null for a screen without one, not the screen itself: if A belongs to B
// and B to C, A gives C and C gives null.
Weak<UIBase> UIBase::GetRootOwner() const {
  Weak<UIBase> owner = mOwner;
  while (owner && owner->mOwner) owner = owner->mOwner;
  return owner;
}

static void Show(UIBase& screen, const Any& param) {
  const Showing showing(screen);
  screen.PreShowUI(param);
  screen.ShowUI(param);
  screen.PostShowUI();
}
static void LayAt(const Weak<UIBase>& part, float z) {
  if (part && part->GetGameObject()) part->GetGameObject()->position.z = z;
}

// What opened last lies nearest.
static void LayInOrder(const List<Weak<UIBase>>& parts) {
  // Three screens get -100, -200 and -300. One that has vanished still uses up its step, which
  // does no harm to the order.
  float z = 0;
  for (auto& part : parts) LayAt(part, z -= 100);
}

Weak<UIBase> UIBase::GetSubTopUI() const { return mUIs.empty() ? nullptr : mUIs.back(); }

void UIBase::PushUIBase(Weak<UIBase> TopUI, const Any& Param) {
  if (!TopUI) return;
  const Weak<UIBase> below = GetSubTopUI();
  if (below == TopUI) return Show(*TopUI, Param);
  if (TopUI->IsHidePreUI())
    for (auto& screen : InView(mUIs) | std::views::reverse)
      if (screen) {
        // Has to come before HideUI, since it notes which parts are visible now.
        screen->NoteParts();
        screen->HideUI();
      }
  // Shown first and stacked afterwards: during its ShowUI, GetSubTopUI still gives the screen
  // below.
  Show(*TopUI, Param);
  mUIs.push_back(TopUI);
  LayInOrder(mUIs);
}

void UIBase::PushUIToTop(Weak<UIBase> TopUI, const Any& Param) {
  if (TopUI && GetSubTopUI() != TopUI) std::erase(mUIs, TopUI);
  PushUIBase(TopUI, Param);
}

void UIBase::PopUIBase() {
  if (mUIs.empty()) return;
  const Weak<UIBase> gone = mUIs.back();
  mUIs.pop_back();
  const bool hidBelow = gone && gone->IsHidePreUI();
  if (gone) gone->HideUI();
  // Before LayInOrder, because the same screen may stand on the stack a second time and then gets
  // its depth back there.
  LayAt(gone, 0);
  LayInOrder(mUIs);
  // A page had hidden what lies below, so all that is in view now is shown again. A dialog had
  // hidden nothing: then only the screen that was just hidden needs it, if it also stands further
  // down.
  for (auto& screen : InView(mUIs))
    if (screen && (hidBelow || screen == gone)) {
      const Uncovering uncovering(*screen);
      screen->ShowUI(nullptr);
    }
}
void UIBase::PopAllUI() {
  while (!mUIs.empty()) PopUIBase();
}

void UIBase::AddSubUI(Weak<UIBase> SubUI) {
  if (!SubUI) return;
  for (auto& child : mChildrenUIs)
    if (child && child->GetUIID() == SubUI->GetUIID())
      return LogError(Ui, "{0} has a {1} already", GetUIID(), SubUI->GetUIID());
  mChildrenUIs.push_back(SubUI);
}

void UIBase::NoteParts() {
  for (auto& part : mChildrenUIs) {
    if (!part) continue;
    const bool isInView = part->IsVisible();
    // A part that is hidden but lies on the inner stack comes back too; one that is hidden and not
    // stacked stays away.
    part->mComesBack = isInView || mUIs.Contains(part);
    if (isInView) part->NoteParts();   // what lies below another part was noted when that came
  }
}

void UIBase::Update() {
  if (IsVisible()) {
    // By index, since an Update may add parts and so move the list. A hidden screen doesn't reach
    // its parts at all, but its own timers below go on.
    for (std::size_t i = 0; i < mChildrenUIs.size(); ++i)
      if (mChildrenUIs[i]) mChildrenUIs[i]->Update();
    OnUpdate();
  }
  // Works on a copy, as a timer's action may register or unregister timers. The copy keeps each
  // one alive while it runs, and the test leaves out those that an earlier action has just
  // unregistered.
  for (const Ref<GUITimer>& timer : List<Ref<GUITimer>>(mGUITimerList))
    if (mGUITimerList.Contains(timer)) timer->Update();
  // Goes when it is stopped and only this list holds it. Whoever wants to start a timer later must
  // keep the Ref that he got.
  std::erase_if(mGUITimerList, [](auto& timer) { return !timer->Running() && timer.Share().use_count() == 1; });
}

void UIBase::Reflesh() {
  if (bInitUI && IsVisible()) ReloadDatas();
  for (std::size_t i = 0; i < mChildrenUIs.size(); ++i)
    if (mChildrenUIs[i]) mChildrenUIs[i]->Reflesh();
}

// Children end before their parents.
void UIBase::Destory() {
  for (std::size_t i = 0; i < mChildrenUIs.size(); ++i)
    if (mChildrenUIs[i]) mChildrenUIs[i]->Destory();
  OnDestory();
}

void UIBase::FindTween() {
  if (!mTween && mRoot) mTween = mRoot->Get<PlayTween>();
}

void UIBase::BeginShowAnimation() {
  FindTween();
  if (mTween) mTween->Play(true);
}

void UIBase::BeginHideAnimation() {
  FindTween();
  if (!mTween) return;
  // Before Play, so that a finish reported from within Play isn't overwritten.
  bAnimationFinished = false;
  mTween->onFinished = {this, &UIBase::OnHideAnimationFinished};
  mTween->Play(false);
}
void UIBase::OnHideAnimationFinished() { bAnimationFinished = true; }

bool UIBase::AnimationFinished() {
  FindTween();
  return bAnimationFinished || !mTween;
}

bool UIBase::IsHaveAnimation() {
  mTween = mRoot ? mRoot->Get<PlayTween>() : nullptr;
  return bool(mTween);
}

// The longest delay plus duration in the play-tween's group: 0.1 + 0.3 and 0 + 0.25 give 0.4. It
// doesn't look for the tween itself, so it says 0 until another method has found one.
float UIBase::GetAnimationTime() const {
  if (!mTween) return 0;
  const SceneObject& target = mTween->tweenTarget ? *mTween->tweenTarget : mTween->Object();
  float longest = 0;
  for (auto& tween : target.GetBelow<Tweener>(true))
    if (tween->tweenGroup == mTween->tweenGroup && (mTween->includeChildren || &tween->Object() == &target))
      longest = std::max(longest, tween->delay + tween->duration);
  return longest;
}

Ref<GUITimer> UIBase::RegisteTimer(float duration, Callback action, bool repeated, bool ignoreTimeScale) {
  return mGUITimerList.emplace_back(New<GUITimer>(duration, std::move(action), repeated, ignoreTimeScale));
}
Ref<GUITimer> UIBase::RegisteAndStartTimer(float duration, Callback action, bool repeated, bool ignoreTimeScale) {
  Ref<GUITimer> timer = RegisteTimer(duration, std::move(action), repeated, ignoreTimeScale);
  timer->Start();
  return timer;
}
void UIBase::UnregisteTimer(const Ref<GUITimer>& timer) { std::erase(mGUITimerList, timer); }
Ref<GUITimer> UIBase::AddTimeCounter(int sec, int span) { return mGUITimerList.emplace_back(New<GUITimer>(sec, span)); }

Ref<GUITimer> UIBase::AddTimeCounterDown(Weak<Label> lbl, int sec, int span, TimeFormat format) {
  return AddTimeCounterDown(lbl, sec, "{0}", span, format);
}
Ref<GUITimer> UIBase::AddTimeCounterDown(Weak<Label> lbl, int sec, std::string splicing, int span, TimeFormat format) {
  Ref<GUITimer> counter = AddTimeCounter(sec, span);
  // A plain pointer, because a Ref held by the timer's own function would keep the timer alive
  // forever. The cast cuts off fractions: 10 seconds with 3.4 gone show 6.
  counter->OnUpdate = [lbl, splicing, format, own = &*counter] {
    lbl->text = Format(splicing, GameUtil::FormatTimeToStr(std::int64_t(own->EndTime() - own->RunTime()), format));
  };
  return counter;
}
Ref<GUITimer> UIBase::AddTimeCounterUp(Weak<Label> lbl, int sec, int span, TimeFormat format) {
  Ref<GUITimer> counter = AddTimeCounter(sec, span);
  counter->OnUpdate = [lbl, format, own = &*counter] {
    lbl->text = GameUtil::FormatTimeToStr(std::int64_t(own->RunTime()), format);
  };
  return counter;
}

static constexpr Colour4 kWhite, kHighlight{1, 0.7058824f, 0.23529412f, 0.75f};

static void Highlight(Weak<Button> button, bool isChosen, Colour4 colour) {
  if (!button) return;
  if (auto label = GetUIComponet<Label>(button->Object(), "Label")) label->color = colour;
  button->SetState(isChosen ? Button::State::Pressed : Button::State::Normal, true);
}
static void MoveHighlight(Weak<Button>& last, Weak<Button> button, Colour4 before, Colour4 now) {
  if (!button) return;
  // Off before on, so that choosing the same button twice leaves it highlighted.
  Highlight(last, false, before);
  Highlight(last = button, true, now);
}
static void SetToggle(Weak<Button> button, bool on) {
  if (auto toggle = button ? button->Object().Get<Toggle>() : nullptr) toggle->Set(on);
}

void UIBase::UpdateCheckedFilterButton(Weak<Button> button) {
  MoveHighlight(mLastFilterButtonObj, button, kWhite, kHighlight);
}
void UIBase::UpdateCheckedFilterButton(Weak<Button> button, Colour4 SouColor, Colour4 NowColor) {
  MoveHighlight(mLastFilterButtonObj, button, SouColor, NowColor);
}
void UIBase::UpdateCheckedFilterButton1(Weak<Button> button) {
  MoveHighlight(mLastFilterButtonObj1, button, kWhite, kHighlight);
}
void UIBase::UpdateCheckedFilterButton1(Weak<Button> button, Colour4 SouColor, Colour4 NowColor) {
  // Remembers its button apart from the overload without colours, so one row must keep to one of
  // the two.
  MoveHighlight(mLastColorFilterButtonObj1, button, SouColor, NowColor);
}
void UIBase::UpdateCheckedFilterButton2(Weak<Button> button, Colour4 SouColor, Colour4 NowColor) {
  // Taken before MoveHighlight overwrites it. The toggle of the button before is switched off only
  // if it is another one, which spares the same toggle going off and on.
  const Weak<Button> last = mLastFilterButtonObj;
  MoveHighlight(mLastFilterButtonObj, button, SouColor, NowColor);
  if (!button) return;
  if (last != button) SetToggle(last, false);
  SetToggle(button, true);
}
