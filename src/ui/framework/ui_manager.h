// The screens of the client: which there are, which are shown, and what lies over what. Screens are opened by Open<T>()
// (screen.h); dialogs, toasts and the like by the functions of ui/common.
#pragma once
#include <functional>
#include <optional>

#include "core/subsystem.h"
#include "engine/lang/any.h"

class UIBase;
class UICamera;

class UIManagerSubsystem : public ISubsystem {
 public:
  UIManagerSubsystem();
  UIManagerSubsystem(const UIManagerSubsystem&);   // screens are never copied
  ~UIManagerSubsystem() override;
  void Init() override;
  void LateUpdate() override;

  // Which there are. A screen is made when it is first asked for, and gets a copy of its template under the UI camera.
  void ResigterDepotUIPlugin(bool createUI);                             // makes all screens, without their templates
  UIBase& GetUIPlugin(const std::type_info& type, bool create = true);   // false: may still lack its template
  UIBase& GetUIPlugin(const std::string& uiid, bool create = true);      // by the name of its class
  std::string GetUIPluginPrefabName(const std::type_info& type) const;   // "UNKNOWUIPLUGIN" when there is none
  // Another template for a class; `resetPlugin` also ends the screen that was made from the old one.
  void SetUIPluginPrefabName(const std::type_info& type, const std::string& prefabName, bool resetPlugin = false);
  void AddUIPlugin(std::unique_ptr<UIBase> uIPlugin);   // made and bound elsewhere
  void RemoveUIPlugin(Weak<UIBase> uIPlugin);
  void AddLoginUIPlugin(Weak<UIBase> uIPlugin);   // stays when the client leaves the login for the lobby

  // The stack. Pushes and pops wait for their turn: one begins per frame, after the hide animation of the one before.
  // What is closed is what stood there when it was asked for, whatever lies over it by then.
  void PushUIPlugin(Weak<UIBase> topUI, const Any& param = nullptr);   // the lobby's own closes what lies over it
  void PopUIPlugin();
  void PushUIToTop(Weak<UIBase> ui, const Any& param = nullptr);
  void PushSpecifyUIToTop(Weak<UIBase> ui);   // what the pop of the top will uncover, alone
  void PopAllUIS();                           // but the lowest
  void PopAllUIS1();                          // but the lobby's own
  void CloseUI(Weak<UIBase> ui);              // wherever it stands; asking twice closes nothing else
  void CloseUI(const std::string& uiid);      // if it stands on the stack, or is about to
  void ClearPushAndPop();                     // forgets the push and the pop that are under way

  // At once and without animation
  void PopUIPlugin(Weak<UIBase> ui);
  void PopAllWinsowUI();             // windows, and what leaves the screen below in view
  List<Weak<UIBase>> HideAllUIS();   // those that were visible; none for fewer than two
  void ShowArrayUI(const List<Weak<UIBase>>& screens);

  Weak<UIBase> GetTopUI() const;
  Weak<UIBase> GetPopUI() const;          // the screen that is to come or go next
  List<Weak<UIBase>> GetInView() const;   // the uppermost page and the pop-ups over it
  bool IsChanging() const { return mPushAction || mPopAction || !mPushAndPop.empty(); }
  int GetCurrentUICount() const { return int(mUIs.size()); }
  template <class T>
  Weak<T> GetStackUI() const {   // the first from the top
    for (auto screen = mUIs.rbegin(); screen != mUIs.rend(); ++screen)
      if (T* found = dynamic_cast<T*>(screen->Get())) return found;
    return nullptr;
  }

  Weak<UIBase> GetStackUI(const std::string& uiid) const;   // by the name of its class

  void Reflesh();       // every visible screen, after data changed
  void ClearAllUI();    // a change of scene
  void BackUIFrame();   // the back key
  void BackUI();

  // The loading screen lies over everything and belongs to no stack.
  UIBase& ShowLoadingUI(std::unique_ptr<UIBase> loading);
  void CloseLoadingUI();
  Weak<UIBase> GetLoadingUI() const { return mLoadingUI.get(); }

 private:
  struct Pushed : Weak<UIBase> {
    Any param;
    int number = 0;   // of its push: a screen may stand there more than once
  };
  struct PushAndPopHandle {
    Weak<UIBase> uiBase;
    Any obj;                          // of a push
    std::optional<int> closes = {};   // a pop of that push, wherever it stands by then; 0: of the screen's last one
  };
  struct PushPopUIAction {
    Weak<UIBase> HideUI;   // whose hide animation must end first
    std::function<void()> Callback;
    Weak<UIBase> comes = nullptr;   // who is shown then
    float patience = 1;             // seconds until it goes on without that
    bool IsReady();
  };
  Weak<UIBase> FindUIPlugin(const std::string& uiid) const;
  UIBase& CreateUIPlugin(const std::string& uiid);
  void InitUIPlugin(UIBase& screen);   // gives it its template, once
  void UpdatePushPopAction();
  void PushUI(Weak<UIBase> topUI, const Any& param);
  void ShowPushed(Weak<UIBase> screen, const Any& param);
  static bool BeginVisit(const Pushed& visit);
  void ReturnTo(UIBase& main);
  static bool IsUrgent(const Pushed& pushed);
  bool IsClosing(const Pushed& pushed) const;
  void Close(const Pushed& pushed);
  void CloseUnlessUrgent(const Pushed& pushed);
  void ClosePushed(const PushAndPopHandle& handle);
  void PopUI();
  void ShowUncovered(UIBase& screen);
  void ShowPageInView();
  void PopNotPushUI();
  const Pushed* LastPushOf(const UIBase& screen) const;   // none: it isn't on the stack
  bool IsToCome(Weak<UIBase> screen) const;
  bool HearsNextPush(UIBase& screen) const;
  void LayInOrder();
  void UpdateScreen(UIBase& screen);

  List<std::unique_ptr<UIBase>> mUIPlugins;   // in the order in which they were made
  List<Weak<UIBase>> mUILoginPlugins;
  List<Pushed> mUIs;                                // the stack, its top last
  int mPushes = 0;                                  // so far
  Dict<std::string, std::string> sUIPluginPrefab;   // template names, by class
  List<PushAndPopHandle> mPushAndPop;
  std::optional<PushPopUIAction> mPushAction, mPopAction;
  std::unique_ptr<UIBase> mLoadingUI;
  std::string mLastFault;   // of an update
};

// What features above this layer add.
inline Notification<const std::string&> OnPushUIPlugin;   // the name of the screen's object
inline Notification<> OnUIShown;

Weak<UICamera> GetUICameraByLayer(int layer);
Weak<UICamera> GetCachedUICamera(bool arena);   // of the screens; true: made for a battle when there is none
