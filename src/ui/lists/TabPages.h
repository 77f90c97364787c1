// Tabs that come from many hands: each stands beside the class of its page, a TabPage with a template of its own.
//   const TabOf<StorageUILogic> kTab{CannonBallSub, "CannonBallButton", "ID_CannonBall",
//   typeid(StorgaeCannonBallUILogic)};
// Their screen has a button for each that may come, and shows those that are there:
//   TabPages mTabs{this, "StorageTypeGrid", "SubBase", &StorageUILogic::OnTab};
#pragma once
#include "ui/framework/screen.h"

struct AnyTab {
  const std::type_info& screen;
  int id;               // by which the screen calls it
  const char* button;   // a node below the screen's row of tabs
  const char* caption;
  const std::type_info& page;
  bool (*hasNews)();   // shows its red point; none: it never has any
  void (*onTouch)();   // the player chose it
  bool (*isThere)();   // shows its button; none: always
};
void RegisterTab(const AnyTab& tab);

template <class Screen>
struct TabOf {
  TabOf(int id, const char* button, const char* caption, const std::type_info& page, bool (*hasNews)() = nullptr,
        void (*onTouch)() = nullptr, bool (*isThere)() = nullptr) {
    RegisterTab({typeid(Screen), id, button, caption, page, hasNews, onTouch, isThere});
  }
};

class TabPages : public NodeMember {
 public:
  // `chosen` is called after each change, when the page has come. Pages stand below the node `pages`, made when they
  // are first opened.
  template <std::derived_from<UIBase> Screen>
  TabPages(Screen* owner, const char* buttons, const char* pages, void (Screen::*chosen)())
      : TabPages(owner, typeid(Screen), buttons, pages, Listener(owner, chosen)) {}
  ~TabPages();
  void Choose(int id);   // the first one, if that isn't there; an open page draws itself anew
  int Chosen() const { return mChosen; }
  void ShowNews();   // and which tabs are there

 private:
  struct TabButton;
  TabPages(UIBase* owner, const std::type_info& screen, const char* buttons, const char* pages, const Listener& chosen);
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  void AddButton(const AnyTab& tab);
  void Open(TabButton& tab);

  UIBase* const mOwner;
  const std::type_info& mScreen;
  const Node mPages;
  const Listener mOnChosen;
  List<std::unique_ptr<TabButton>> mButtons;
  int mChosen = 0;
};
