// The base of every screen, dialog and panel: its life, its sub-screens, its timers. Write yours as a `Screen`
// (screen.h).
#pragma once
#include "core/callback.h"
#include "engine/lang/any.h"
#include "ui/framework/members.h"

class GUITimer;
class PlayTween;
enum class TimeFormat;
struct Colour4;

class UIBase : public MemberOwner {
 public:
  UIBase();
  ~UIBase() override;

  // The life of a screen, in the order in which the manager calls.
  virtual void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj);
  virtual void BindGameObject(Weak<SceneObject> uIObj);
  virtual void LoadResource() {}
  virtual void PreShowUI(const Any& param);   // `true` asks for a screen in its first state: bResetUIBase
  virtual void ShowUI(const Any& Param = nullptr) { (void)Param; }
  virtual void PostShowUI() { bResetUIBase = false; }
  virtual void OnPushedAgain(const Any& Param) { (void)Param; }   // while it is on top and in view
  virtual void ReloadDatas() {}
  virtual void OnUpdate() {}   // in every frame while it is visible
  virtual void PreHideUI() {}
  virtual void HideUI() {}
  virtual void OnClose() { mISOverrideOnClose = false; }   // close button, back key
  virtual void OnDestory() {}
  virtual void SetVirsualDataHolder(const Any& c);

  // What the manager asks
  bool IsVisible() const override;
  virtual bool IsHidePreUI() const { return true; }   // false for dialogs: the screen below stays in view
  virtual bool IsWindowUI() const { return false; }   // true: PopAllWinsowUI closes it
  virtual bool IsBaseUI() const { return false; }     // what it shows before the lobby ends with the login
  virtual bool IsMainUI() const { return false; }     // the lobby's own: never closed while it stands alone
  virtual int CameraLayer() const;                    // of the camera that shows it: the interface's, unless it says so
  bool IsInitUI() const { return bInitUI; }
  bool IsNotPushUI() const { return bNotPush; }   // leaves the stack as soon as it is uncovered
  void SetNotPush(bool notPush) { bNotPush = notPush; }
  bool ISOverrideOnClose() const { return mISOverrideOnClose; }
  bool IsShowUIRestored() const { return bShowUIRestored; }   // it is shown again since the screen above was closed
  void SetShowUIRestored(bool restored) { bShowUIRestored = restored; }
  void NoteParts();   // before something comes over it: those in view, or below these, come back with it
  bool ComesBack() const { return mComesBack; }
  int Visit() const { return mVisit; }   // the number of the push that it was last opened for
  void SetVisit(int push) { mVisit = push; }
  const std::string& GetUIID() const;   // the name of its class
  std::string GetRootName() const;

  void ActiveRoot(bool active);
  void SetScale(float scale);
  Weak<UIBase> GetOwner() const { return mOwner; }
  Weak<UIBase> GetRootOwner() const;

  // Screens stacked inside this one, at once and without animations.
  void PushUIBase(Weak<UIBase> topUI, const Any& param = nullptr);
  void PushUIToTop(Weak<UIBase> topUI, const Any& param = nullptr);
  void PopUIBase();
  void PopAllUI();
  Weak<UIBase> GetSubTopUI() const;

  // Parts of this screen: updated, refreshed and ended with it.
  void AddSubUI(Weak<UIBase> subUI);
  template <class T>
  Weak<T> GetSubUI() const {
    for (auto& child : mChildrenUIs)
      if (UIBase* ui = child.Get(); ui && typeid(*ui) == typeid(T)) return static_cast<T*>(ui);
    return nullptr;
  }
  template <class T>
  List<Weak<T>> GetSubUIList() const {
    List<Weak<T>> found;
    for (auto& child : mChildrenUIs)
      if (T* fits = dynamic_cast<T*>(child.Get())) found.push_back(fits);
    return found;
  }
  void Update();
  void Reflesh();
  void Destory();

  // Coming and going: the play-tween component of the root, if it has one.
  virtual void BeginShowAnimation();
  virtual void BeginHideAnimation();
  virtual bool AnimationFinished();
  virtual void SetAnimationFinished() { bAnimationFinished = true; }
  virtual void PlayShowAnimation(const Callback& OnFinish) {
    if (IsVisible()) OnFinish();
  }
  virtual void PlayHideAnimation(const Callback& OnFinish) {
    if (IsVisible()) OnFinish();
  }
  bool IsHaveAnimation();
  float GetAnimationTime() const;

  // Timers and counters are made stopped; `Start` and `StartCount` set them off.
  Ref<GUITimer> RegisteTimer(float duration, Callback action, bool repeated = false, bool ignoreTimeScale = false);
  Ref<GUITimer> RegisteAndStartTimer(float duration, Callback action, bool repeated = false,
                                     bool ignoreTimeScale = false);
  void UnregisteTimer(const Ref<GUITimer>& timer);
  Ref<GUITimer> AddTimeCounter(int sec, int span = 1);
  // Write what is left, or what has gone by, into a label at each tick; `splicing` says where in a text: "Open in {0}".
  Ref<GUITimer> AddTimeCounterDown(Weak<Label> lbl, int sec, int span, TimeFormat format);
  Ref<GUITimer> AddTimeCounterDown(Weak<Label> lbl, int sec, std::string splicing, int span, TimeFormat format);
  Ref<GUITimer> AddTimeCounterUp(Weak<Label> lbl, int sec, int span, TimeFormat format);

  // The selected button of a row takes the highlight from the one before.
  void UpdateCheckedFilterButton(Weak<Button> button);
  void UpdateCheckedFilterButton(Weak<Button> button, Colour4 souColor, Colour4 nowColor);
  void UpdateCheckedFilterButton1(Weak<Button> button);
  void UpdateCheckedFilterButton1(Weak<Button> button, Colour4 souColor, Colour4 nowColor);
  void UpdateCheckedFilterButton2(Weak<Button> button, Colour4 souColor, Colour4 nowColor);   // with their toggles

 protected:
  bool bResetUIBase = true, bInitUI = false, bIsVisibleSwitch = false;
  Weak<UIBase> mOwner;
  Any mVirsualDataHolder;

 private:
  void FindTween();
  void OnHideAnimationFinished();

  bool bNotPush = false, mISOverrideOnClose = true, bShowUIRestored = false, bAnimationFinished = true;
  bool mComesBack = false;
  int mVisit = 0;
  mutable std::string mUIID;
  Weak<PlayTween> mTween;
  List<Weak<UIBase>> mUIs, mChildrenUIs;   // the stack, its top last; the parts
  Weak<Button> mLastFilterButtonObj, mLastColorFilterButtonObj1, mLastFilterButtonObj1;
  List<Ref<GUITimer>> mGUITimerList;
};
