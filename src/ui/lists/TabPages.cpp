// The buttons of tabs, and their pages.
#include "ui/lists/TabPages.h"

#include "engine/lang/localise.h"
#include "engine/widgets/layout.h"
#include "ui/framework/touch.h"

// Gathers the tabs that are registered for all screens, gives each screen its own buttons, and
// makes a page when its tab is first opened. Find takes the entries whose screen type matches, so
// tabs must be registered before it runs. Clicks and Choose both lead to Open, which changes the
// page and then calls the screen's listener. The list is a static inside a function, so it exists
// even when static objects elsewhere register during start-up.
static List<AnyTab>& Tabs() {
  static List<AnyTab> tabs;
  return tabs;
}
void RegisterTab(const AnyTab& tab) { Tabs().push_back(tab); }

struct TabPages::TabButton : Tracked {
  TabButton(TabPages* pages, const AnyTab& tab, SceneObject& object)
      : pages(pages), tab(tab), object(&object), redPoint(GetUIGameObject(object, "RedPoint")) {}
  bool IsThere() const { return !tab.isThere || tab.isThere(); }
  void OnClick() {
    if (tab.onTouch) tab.onTouch();
    pages->Open(*this);
  }
  TabPages* const pages;
  const AnyTab& tab;
  const Weak<SceneObject> object, redPoint;
  std::unique_ptr<UIBase> page;
};

TabPages::TabPages(UIBase* owner, const std::type_info& screen, const char* buttons, const char* pages,
                   const Listener& chosen)
    : NodeMember(owner, buttons, nullptr), mOwner(owner), mScreen(screen), mPages(owner, pages), mOnChosen(chosen) {}
TabPages::~TabPages() = default;

void TabPages::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  if (!mObject) return;
  // Hides every node first, so that those without a registered tab stay hidden; ShowNews then
  // brings back the others.
  for (std::size_t i = 0; i < mObject->ChildCount(); ++i) mObject->Child(i)->SetActive(false);
  for (const AnyTab& tab : Tabs())
    if (tab.screen == mScreen) AddButton(tab);
  // This order also decides which tab Choose falls back on: the lowest id that is there.
  std::sort(mButtons.begin(), mButtons.end(), [](auto& a, auto& b) { return a->tab.id < b->tab.id; });
  ShowNews();
}

void TabPages::AddButton(const AnyTab& tab) {
  const Weak<SceneObject> object = GetUIGameObject(*mObject, tab.button);
  // A missing node costs only this tab; the rest still get their buttons.
  if (!object) return LogError(Ui, "{0} has no tab {1}", mOwner->GetUIID(), tab.button);
  auto& button = mButtons.emplace_back(std::make_unique<TabButton>(this, tab, *object));
  GetUIComponet<Label>(*object, "Label")->text = Localise(tab.caption);
  AddClickCallback(object, {button.get(), &TabButton::OnClick});
}

void TabPages::Choose(int id) {
  TabButton* chosen = nullptr;
  // The first tab that is there is taken provisionally, and a later match replaces it. With tabs
  // 1, 2, 3 and 1 not there, Choose(3) takes 2 and then 3, while Choose(1) stays at 2.
  for (auto& button : mButtons)
    if (button->IsThere() && (!chosen || button->tab.id == id)) chosen = button.get();
  if (chosen) Open(*chosen);
}

void TabPages::Open(TabButton& button) {
  if (!button.page) button.page = NewPage(button.tab.page, *mPages, mOwner);
  for (const auto& one : mButtons)   // out of view they don't hear of each other
    if (const auto toggle = one->object->Get<Toggle>()) toggle->SetQuietly(one.get() == &button);
  // Set before the listener is called, so that Chosen() already gives the new tab there.
  mChosen = button.tab.id;
  ShowNews();
  const bool isBelowPopUps = mOwner->IsShowUIRestored() && button.page->IsVisible();   // which come back with it
  if (mOwner->GetSubTopUI().Get() == button.page.get() || isBelowPopUps)
    button.page->ReloadDatas();
  else {
    // The former page goes before the new one comes, so tabs replace each other and don't pile up.
    mOwner->PopUIBase();
    mOwner->PushUIBase(button.page.get(), true);
  }
  (static_cast<Tracked*>(mOwner)->*mOnChosen.method)();
}

void TabPages::ShowNews() {
  for (auto& button : mButtons) {
    button->object->SetActive(button->IsThere());
    if (button->redPoint) button->redPoint->SetActive(button->tab.hasNews && button->tab.hasNews());
  }
  if (const auto grid = mObject->Get<Grid>()) grid->Reposition();
}
