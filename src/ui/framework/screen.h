// What a screen's header includes: the base of screens, the nodes and lists that they declare, and how they are opened.
// docs/how-to/add-a-screen.md shows one whole.
#pragma once
#include <typeinfo>

#include "core/doors/screens.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"
#include "ui/framework/ui_base.h"

// A screen that declares its nodes as members. Shown, it draws itself from the store by ReloadDatas; closed, it leaves
// whatever stack it stands on.
class Screen : public UIBase {
 public:
  Screen();
  ~Screen() override;
  void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj) override;
  void LoadResource() override;                       // finds the members, once
  void ShowUI(const Any& param = nullptr) override;   // at each coming into view
  void HideUI() override;
  void OnClose() override { Close(); }
  void Close();

 protected:
  // A visit begins: take what it was opened with, and forget what was chosen last time. Screen::ShowUI calls this: what
  // a screen does above that call still sees the last visit.
  virtual void OnOpen(const Any& param) { (void)param; }
};

// A part of a screen that has a class of its own: `Part<ShipPartsPanel> mParts{this, "PartsPanel"};`. It stands on that
// node, hidden until `mParts->ShowUI()`, and reaches its screen by Owner<ShipScreen>().
class AnyPart : public NodeMember {
 protected:
  AnyPart(MemberOwner* owner, const char* path, std::unique_ptr<UIBase> ui);
  ~AnyPart();
  const std::unique_ptr<UIBase> mUI;

 private:
  void Find(MemberOwner& owner, List<std::string>& missing) override;
};
template <std::derived_from<UIBase> T>
class Part : public AnyPart {
 public:
  Part(MemberOwner* owner, const char* path) : AnyPart(owner, path, MakeAs<UIBase, T>()) {}
  T* operator->() const { return &**this; }
  T& operator*() const { return static_cast<T&>(*mUI); }
};

// A part with a template of its own, made below that node when it is first used: `Page<GunsPage> mGuns{this,
// "Pages"};`. A forward declaration of its class will do.
std::unique_ptr<UIBase> NewPage(const std::type_info& type, SceneObject& parent, Weak<UIBase> owner);
class AnyPage : public NodeMember {
 public:
  bool IsMade() const { return mUI != nullptr; }

 protected:
  AnyPage(MemberOwner* owner, const char* path);
  ~AnyPage();
  UIBase& MadeOf(const std::type_info& type) const;

 private:
  MemberOwner* const mOwner;
  mutable std::unique_ptr<UIBase> mUI;
};
template <class T>
class Page : public AnyPage {
 public:
  Page(MemberOwner* owner, const char* path) : AnyPage(owner, path) {}
  T* operator->() const { return &**this; }
  T& operator*() const { return static_cast<T&>(MadeOf(typeid(T))); }
};

// Names a screen's template, in its source file: `const TemplateOf<ShopUILogic> kTemplate{"ShopFrame"};`. The template
// is Gui/DepotPrefab/ShopFrame.
enum class Made { WhenAskedFor, AtOnce };   // AtOnce: the screen listens before it is first shown
struct AnyTemplateOf {
  using Make = std::unique_ptr<UIBase> (*)();
  AnyTemplateOf(const std::type_info& type, const char* name, Make make, Made made);
};
struct KnownScreen {
  std::string uiid, templateName;
  AnyTemplateOf::Make make;
};
List<KnownScreen> KnownScreens();   // all that name a template; uicheck opens them
template <std::derived_from<UIBase> T>
struct TemplateOf : AnyTemplateOf {
  explicit TemplateOf(const char* name, Made made = Made::WhenAskedFor)
      : AnyTemplateOf(typeid(T), name, MakeAs<UIBase, T>, made) {}
};

// There is one screen of each class. `GetUI` gives it, bound but as visible as it was; `Open` also asks for it to be
// put on top of the others, which happens at the end of a frame: its OnOpen gets the parameter then.
UIBase& GetUI(const std::type_info& type);
void PushUI(UIBase& screen, const Any& param);
template <std::derived_from<UIBase> T>
T& GetUI() {
  return static_cast<T&>(GetUI(typeid(T)));
}
template <std::derived_from<UIBase> T>
T& Open(const Any& param = nullptr) {
  T& screen = GetUI<T>();
  PushUI(screen, param);
  return screen;
}
// For screens that stand above the caller, and lists of them that are data. None, or false: there is no such class.
Weak<UIBase> UIByName(const std::string& className);
bool IsOpenByName(const std::string& className);   // it stands in the stack
void CloseByName(const std::string& className);    // if it does
