// The screens of the client, their stack, and the queue of pushes and pops.
#include "ui/framework/ui_manager.h"

#include <ranges>

#include "core/doors/lobby.h"
#include "core/doors/screens.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/events.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"
#include "ui/framework/asks_player.h"
#include "ui/framework/in_view.h"
#include "ui/framework/open_panels.h"
#include "ui/framework/screen.h"
#include "ui/framework/showing.h"
#include "ui/framework/stands_once.h"
#include "ui/framework/unread.h"
#include "ui/gamepad/menu_keys.h"

// Keeps the screens, of which GetUIPlugin hands out one for each class, and the stack of those
// that were opened, where each push has its own number. PushUIPlugin and Close only put requests
// into a queue. LateUpdate updates the screens, then takes a request if no change is under way,
// starts the hide animation of what leaves, and makes the change once that has ended. What is in
// view follows from the stack through InView, so code that takes screens out of it calls
// ShowPageInView where something may be uncovered, and LayInOrder for the depths.
const StartSubsystem<UIManagerSubsystem> kStart{SubSystemType::UIManager};
UIManagerSubsystem& GameManager::UIManager() {
  const auto manager = Find<UIManagerSubsystem>(SubSystemType::UIManager);
  return manager ? *manager : (ThrowNull("the UI manager"), *manager);
}

// Which there are

namespace {
struct ScreenKind {
  std::string name;   // of its template
  AnyTemplateOf::Make make;
  Made made;
};
}
static std::map<std::string, ScreenKind>& Kinds() {
  // Inside the function, so that the map exists whenever an AnyTemplateOf registers, even before
  // main and in whatever order the files are initialised.
  static std::map<std::string, ScreenKind> kinds;
  return kinds;
}
AnyTemplateOf::AnyTemplateOf(const std::type_info& type, const char* name, Make make, Made made) {
  // The first registration of a class stays; a later one for the same class is ignored.
  Kinds().try_emplace(ClassName(type), ScreenKind{name, make, made});
}

List<KnownScreen> KnownScreens() {
  List<KnownScreen> screens;
  for (auto& [uiid, kind] : Kinds()) screens.push_back({uiid, kind.name, kind.make});
  return screens;
}

Weak<UIBase> UIByName(const std::string& className) {
  if (Kinds().contains(className)) return &GameManager::UIManager().GetUIPlugin(className);
  LogError(Ui, "no screen is called {0}", className);
  return nullptr;
}
bool OpenByName(const std::string& className, const Any& param) {
  const Weak<UIBase> screen = UIByName(className);
  if (screen) PushUI(*screen, param);
  return bool(screen);
}
// For callers that may run without a manager: they get null here, where GameManager::UIManager()
// treats that as an error.
static Weak<UIManagerSubsystem> Screens() { return GameManager::Find<UIManagerSubsystem>(SubSystemType::UIManager); }
void ClearAllScreens() {
  if (Screens()) Screens()->ClearAllUI();
}
bool IsLoadingScreenShown() { return Screens() && Screens()->GetLoadingUI(); }
bool IsOpenByName(const std::string& className) { return bool(GameManager::UIManager().GetStackUI(className)); }
void CloseByName(const std::string& className) { GameManager::UIManager().CloseUI(className); }

UIManagerSubsystem::UIManagerSubsystem() = default;
// A copy starts empty, without screens, stack or requests.
UIManagerSubsystem::UIManagerSubsystem(const UIManagerSubsystem&) : ISubsystem() {}
UIManagerSubsystem::~UIManagerSubsystem() = default;

void UIManagerSubsystem::Init() { ResigterDepotUIPlugin(false); }

void UIManagerSubsystem::ResigterDepotUIPlugin(bool CreateUI) {
  for (auto& [uiid, kind] : Kinds()) {
    // Leaves names that are there already, so calling this again doesn't undo
    // SetUIPluginPrefabName.
    if (!sUIPluginPrefab.Contains(uiid)) sUIPluginPrefab.Add(uiid, kind.name);
    if ((CreateUI || kind.made == Made::AtOnce) && !FindUIPlugin(uiid)) CreateUIPlugin(uiid);
  }
}

Weak<UIBase> UIManagerSubsystem::FindUIPlugin(const std::string& uiid) const {
  for (auto& screen : mUIPlugins)
    if (screen->GetUIID() == uiid) return screen.get();
  return nullptr;
}

UIBase& UIManagerSubsystem::CreateUIPlugin(const std::string& uiid) {
  const auto kind = Kinds().find(uiid);
  if (kind == Kinds().end()) throw GameError(Format("{0} names no template", uiid));
  mUIPlugins.push_back(kind->second.make());
  UIBase& screen = *mUIPlugins.back();
  // Without a root for now. InitUIPlugin finds or makes one when there is a camera to put it
  // below.
  screen.Init(nullptr, nullptr);
  return screen;
}

UIBase& UIManagerSubsystem::GetUIPlugin(const std::type_info& type, bool Create) {
  return GetUIPlugin(ClassName(type), Create);
}
UIBase& UIManagerSubsystem::GetUIPlugin(const std::string& uiid, bool Create) {
  Weak<UIBase> held = FindUIPlugin(uiid);
  // Removing it also takes it off the stack, and references from earlier calls no longer lead to a
  // screen. Callers should ask again instead of keeping them.
  if (held && held->IsInitUI() && !held->GetGameObject()) RemoveUIPlugin(held);   // its object went: it needs a new one
  UIBase& screen = held ? *held : CreateUIPlugin(uiid);
  if (Create) InitUIPlugin(screen);
  return screen;
}

std::string UIManagerSubsystem::GetUIPluginPrefabName(const std::type_info& type) const {
  const std::string* name = sUIPluginPrefab.TryGet(ClassName(type));
  return name ? *name : "UNKNOWUIPLUGIN";
}

void UIManagerSubsystem::SetUIPluginPrefabName(const std::type_info& type, const std::string& PrefabName,
                                               bool resetPlugin) {
  const std::string uiid = ClassName(type);
  // The exchange comes first, so the name is stored even if nothing is reset. Then the standing
  // screen keeps its object, and the new name counts from the next time a root is made.
  if (std::exchange(sUIPluginPrefab[uiid], PrefabName) == PrefabName || !resetPlugin) return;
  if (const Weak<UIBase> old = FindUIPlugin(uiid)) {
    Destroy(old->GetGameObject());
    RemoveUIPlugin(old);
  }
  CreateUIPlugin(uiid);
}

// Below the camera, or whatever else shows it. Templates without the flag `new` are written for a scale of 1.5.
static Weak<SceneObject> NewRoot(const std::string& name, SceneObject& parent, bool isScreen) {
  const std::string path = Format("Gui/DepotPrefab/{0}", name);
  auto copy = NewFromTemplate(path);
  if (!copy) return nullptr;
  copy->SetActive(false);
  copy->name = name;
  copy->position = glm::vec3(0);
  copy->scale = glm::vec3(isScreen && !HasFlag(path, "new") ? 1.5f : 1);
  copy->SetAngles(glm::vec3(0));
  return &parent.Adopt(std::move(copy));
}

std::unique_ptr<UIBase> NewPage(const std::type_info& type, SceneObject& parent, Weak<UIBase> owner) {
  const auto kind = Kinds().find(ClassName(type));
  if (kind == Kinds().end()) throw GameError(Format("{0} names no template", ClassName(type)));
  std::unique_ptr<UIBase> page = kind->second.make();
  const std::string& name = kind->second.name;
  const Weak<SceneObject> root = NewRoot(name, parent, false);
  // "Shop/Pages/Gift" becomes "Gift". Without a slash rfind gives npos, and npos + 1 is 0, which
  // keeps the whole name.
  if (root) root->name = name.substr(name.rfind('/') + 1);   // paths find no others
  page->Init(owner, root);
  // The owner holds the page weakly, so the caller must keep the returned pointer for as long as
  // the page is to live.
  if (owner) owner->AddSubUI(page.get());
  return page;
}

// A scene may bring it along. Screens of one template have an object each, since they fill its lists.
static Weak<SceneObject> FreeRoot(const std::string& name, const SceneObject& camera, const UIBase& screen,
                                  const List<std::unique_ptr<UIBase>>& all) {
  for (auto& child : camera.Children()) {
    const auto isOthers = [&](auto& one) { return one.get() != &screen && one->GetGameObject().Get() == child.get(); };
    if (child->name == name && std::ranges::none_of(all, isOthers)) return child.get();
  }
  return nullptr;
}

void UIManagerSubsystem::InitUIPlugin(UIBase& screen) {
  if (screen.IsInitUI()) return;
  const std::string* name = sUIPluginPrefab.TryGet(screen.GetUIID());
  const Weak<UICamera> camera = GetUICameraByLayer(screen.CameraLayer());
  // Quiet, since this is tried again: PushUI calls it once more before it shows the screen.
  if (!name || !camera) return;
  Weak<SceneObject> root = FreeRoot(*name, camera->Object(), screen, mUIPlugins);
  if (!root) root = NewRoot(*name, camera->Object(), true);
  if (!root) return LogError(Ui, "{0} has no template {1}", screen.GetUIID(), *name);
  // The root has to be bound before LoadResource, which may look for things in it.
  screen.BindGameObject(root);
  screen.LoadResource();
}

void UIManagerSubsystem::AddUIPlugin(std::unique_ptr<UIBase> UIPlugin) {
  if (UIPlugin) mUIPlugins.push_back(std::move(UIPlugin));
}

void UIManagerSubsystem::RemoveUIPlugin(Weak<UIBase> UIPlugin) {
  const auto held =
      std::find_if(mUIPlugins.begin(), mUIPlugins.end(), [&](auto& one) { return one.get() == UIPlugin.Get(); });
  if (held == mUIPlugins.end()) return;
  // Requests in the queue aren't removed here; they hold the screen weakly, and PushUI refuses one
  // that is gone.
  std::erase(mUIs, UIPlugin);
  Destroy(std::unique_ptr<Tracked>(std::move(*held)));
  mUIPlugins.erase(held);
}

void UIManagerSubsystem::AddLoginUIPlugin(Weak<UIBase> UIPlugin) {
  // Remembered once each, and only before the lobby's stage. ClearAllUI ends these when the login
  // is over and keeps the others.
  if (GameManager::StageManager().GetCurStageType() < StageType_Depot && !mUILoginPlugins.Contains(UIPlugin))
    mUILoginPlugins.push_back(UIPlugin);
}

// Every frame

void UIManagerSubsystem::LateUpdate() {
  // By index, because an Update may make new screens and so move the list. The queue comes after
  // the screens, so a push made in an Update can begin in the same frame.
  for (std::size_t i = 0; i < mUIPlugins.size(); ++i) UpdateScreen(*mUIPlugins[i]);
  UpdatePushPopAction();
  if (mLoadingUI) UpdateScreen(*mLoadingUI);
}

// A screen that fails in every frame is told of once.
void UIManagerSubsystem::UpdateScreen(UIBase& screen) {
  try {
    screen.Update();
  } catch (const std::exception& fault) {
    const std::string why = screen.GetUIID() + ": " + fault.what();
    if (std::exchange(mLastFault, why) != why) ReportFault("an update", why);
  }
}

bool UIManagerSubsystem::PushPopUIAction::IsReady() {
  if (!HideUI || HideUI->AnimationFinished()) return true;
  // Counts real time, so a paused or slowed game can't hold up the queue. When patience is used
  // up, the animation is declared finished and the change goes ahead.
  patience -= gClock.unscaledDelta;
  if (patience > 0) return false;
  HideUI->SetAnimationFinished();
  return true;
}

void UIManagerSubsystem::UpdatePushPopAction() {
  // One request at a time, and none while a push or pop still waits for its animation. The request
  // is copied and taken out before it runs, since running it may add others.
  if (!mPushAction && !mPopAction && !mPushAndPop.empty()) {
    const PushAndPopHandle handle = mPushAndPop[0];
    mPushAndPop.erase(mPushAndPop.begin());
    Guard("a change of screens", [&] { handle.closes ? ClosePushed(handle) : PushUI(handle.uiBase, handle.obj); });
  }
  // Also reached in the frame in which the request was taken: without an animation to wait for,
  // the change is complete at once.
  for (auto* action : {&mPushAction, &mPopAction})
    if (*action && (*action)->IsReady()) {
      // Guard returns after a fault as well, so the action is reset and a failed change doesn't
      // block those behind it.
      Guard("a change of screens", (*action)->Callback);
      action->reset();
    }
}

// What lies over what

const UIManagerSubsystem::Pushed* UIManagerSubsystem::LastPushOf(const UIBase& screen) const {
  // From the top down, since a screen may stand on the stack more than once. The pointer leads
  // into mUIs and is good only until the stack changes.
  for (const Pushed& pushed : mUIs | std::views::reverse)
    if (pushed.Get() == &screen) return &pushed;
  return nullptr;
}

bool UIManagerSubsystem::IsToCome(Weak<UIBase> screen) const {
  const auto shows = [&](const PushAndPopHandle& handle) { return !handle.closes && handle.uiBase == screen; };
  return (mPushAction && mPushAction->comes == screen) || std::ranges::any_of(mPushAndPop, shows);
}
bool UIManagerSubsystem::HearsNextPush(UIBase& screen) const {
  // A StandsOnce hears it wherever it stands on the stack, others only while they are on top and
  // visible. Otherwise the push makes a new entry.
  if (dynamic_cast<const StandsOnce*>(&screen)) return LastPushOf(screen) != nullptr;
  return GetTopUI().Get() == &screen && screen.IsVisible();
}

// It stays on top until the player has read it.
bool UIManagerSubsystem::IsUrgent(const Pushed& pushed) {
  const auto* screen = dynamic_cast<const AsksPlayer*>(pushed.Get());
  return screen && screen->CantWait(pushed.param);
}

static void LayOver(const List<Weak<SceneObject>>& below, SceneObject& root) {
  const Weak<Presence> presence = root.Get<Presence>();
  // Starts over from the lowest value, because the depth from an earlier order may be too high
  // now. Then it rises to the greatest depth among the screens below.
  if (presence) presence->leastDepth = INT_MIN;
  for (auto& one : below) {
    if (one->Parent() == root.Parent() && one->SiblingIndex() > root.SiblingIndex()) root.SetSiblingIndex(SIZE_MAX);
    if (presence) presence->leastDepth = std::max(presence->leastDepth, ScreenDepth(*one));
  }
}

// What stands on the stack lies before all else, and of that, what opened last lies on top.
void UIManagerSubsystem::LayInOrder() {
  for (auto& screen : mUIPlugins)
    if (screen->GetGameObject()) screen->GetGameObject()->position.z = LastPushOf(*screen) ? -100 : 0;
  List<Weak<SceneObject>> below;
  // From the bottom up: each screen is laid over those whose depths have just been settled, and
  // only then joins them.
  for (auto& screen : InView(mUIs))
    if (const Weak<SceneObject> root = screen ? screen->GetGameObject() : nullptr) {
      LayOver(below, *root);
      below.push_back(root);
    }
}

// Pushes

static void Hide(UIBase& screen) {
  // If HideUI fails, the root is switched off anyway, so that the screen doesn't stay in front of
  // the others.
  if (!Guard("a screen's HideUI", [&] { screen.HideUI(); })) screen.ActiveRoot(false);
}

static void Cover(UIBase& screen) {
  screen.NoteParts();
  Hide(screen);
}

void UIManagerSubsystem::PushUIPlugin(Weak<UIBase> TopUI, const Any& Param) {
  // Only queues, so this pointer into the stack stays good. With Lobby, Shop and Item on the
  // stack, pushing Lobby as a main screen queues the close of Item, then that of Shop, then the
  // push itself. The closes must stand before the push in the queue to be done first.
  const Pushed* before = TopUI ? LastPushOf(*TopUI) : nullptr;
  const bool isInView = before && TopUI->IsVisible() && !IsClosing(*before);
  if (before && TopUI->IsMainUI())   // the way home
    for (std::size_t i = mUIs.size(); i-- > 0 && mUIs[i] != TopUI;) CloseUnlessUrgent(mUIs[i]);
  else if (TopUI && !isInView && !IsToCome(TopUI))
    CloseDialogs(*TopUI);   // of the last visit; whoever asks for this one may open others at once
  mPushAndPop.push_back({TopUI, Param});
  if (TopUI) OnPushUIPlugin(TopUI->GetRootName());
}

void UIManagerSubsystem::PushUI(Weak<UIBase> TopUI, const Any& Param) {
  if (!TopUI) return LogError(Ui, "a screen was to be pushed that isn't there");
  InitUIPlugin(*TopUI);   // there may be a camera by now
  if (!TopUI->GetGameObject()) return LogWarn(Ui, "{0} has nothing to show", TopUI->GetUIID());   // a stage ends
  const Weak<UIBase> below = GetTopUI();
  // A screen that hears the push itself gets no new entry and no animation. An urgent message is
  // the exception: it needs a visit of its own, with its own param.
  if (HearsNextPush(*TopUI)) {
    if (!IsUrgent({TopUI, Param})) return TopUI->OnPushedAgain(Param);
    mUIs.pop_back();
  } else if (TopUI->IsMainUI() && LastPushOf(*TopUI)) {
    return ReturnTo(*TopUI);
  }
  // Only a page makes the top screen leave and waits for its animation. A dialog has nothing to
  // wait for.
  const Weak<UIBase> hidden = TopUI->IsHidePreUI() ? below : nullptr;
  if (hidden) hidden->BeginHideAnimation();
  // What is in view is asked for when the callback runs, not now, as the stack may change during
  // the animation. The screen itself may end by then too, hence the second check. The last member
  // lets IsToCome see the push while it waits.
  mPushAction = {hidden,
                 [=, this] {
                   if (TopUI && TopUI->IsHidePreUI())
                     for (auto& screen : InView(mUIs) | std::views::reverse)
                       if (screen) Cover(*screen);
                   ShowPushed(TopUI, Param);
                 },
                 TopUI};
}

static bool TryToShow(UIBase& screen, const Any& param) {
  const Showing showing(screen);
  return Guard("a screen's ShowUI", [&] { screen.ShowUI(param); });
}

// Nobody can have read what comes by itself.
static void RestUnasked(const Weak<UIBase>& screen) {
  if (screen && screen->GetGameObject() && !IsAtSea()) NoteNews(*screen->GetGameObject());
}

// When ShowUI fails, the root is switched on so that there is something to close, and PostShowUI
// still runs, which clears a reset asked for by this push.
bool UIManagerSubsystem::BeginVisit(const Pushed& visit) {   // false: it can't be shown
  visit->SetVisit(visit.number);
  visit->SetShowUIRestored(false);
  visit->PreShowUI(visit.param);
  const bool isShown = TryToShow(*visit, visit.param);
  if (!isShown) visit->ActiveRoot(true);
  visit->PostShowUI();
  return isShown;
}

// One whose ShowUI fails is on the stack all the same: the player can close it.
void UIManagerSubsystem::ShowPushed(Weak<UIBase> screen, const Any& param) {
  if (!screen) return;
  PopupList::CloseOpen();                                                            // it would cover the screen
  if (screen->GetGameObject()) screen->GetGameObject()->SetSiblingIndex(SIZE_MAX);   // before what is leaving, too
  // Each push gets a new number, so two entries of one screen can be told apart when one of them
  // is closed.
  const Pushed visit{screen, param, ++mPushes};
  if (BeginVisit(visit)) OnUIShown();
  screen->BeginShowAnimation();
  if (gClickedAt >= 0) RestUnasked(screen);   // before his first click he has seen nothing else
  // Goes below the urgent ones on top: Shop pushed onto Lobby and Notice gives Lobby, Shop,
  // Notice. A second urgent message goes below the first in the same way, so they are read in the
  // order in which they came.
  auto place = mUIs.end();
  while (place != mUIs.begin() && IsUrgent(place[-1])) --place;
  const bool isCovered = place != mUIs.end();   // by a notice, which a page has just hidden
  mUIs.insert(place, visit);
  if (isCovered) ShowPageInView();
  LayInOrder();
}

// A main screen stands there once. Pages over it go; windows that have opened since the player asked for it stay.
void UIManagerSubsystem::ReturnTo(UIBase& main) {
  // The main screen must be on the stack, which PushUI has checked: with no match, this would step
  // past the end.
  const auto above = std::find(mUIs.begin(), mUIs.end(), Weak<UIBase>(&main)) + 1;
  // Lobby, Shop, Dialog, Bag is parted into Dialog, which stays above Lobby, and Shop and Bag,
  // which go. Entries whose screen has vanished go too. The order of those that stay doesn't
  // change.
  const auto pages = std::stable_partition(above, mUIs.end(), [](auto& one) { return one && !one->IsHidePreUI(); });
  // Copied, as the erase ends the iterators. The pages are hidden after they have left the stack,
  // so a HideUI that looks at it no longer finds them there.
  const List<Weak<UIBase>> gone(pages, mUIs.end());
  mUIs.erase(pages, mUIs.end());
  for (auto& page : gone)
    if (page && page->IsVisible()) Hide(*page);
  ShowPageInView();
  RestUnasked(&main);
  LayInOrder();
}

void UIManagerSubsystem::PushUIToTop(Weak<UIBase> UI, const Any& Param) {
  if (!UI) return;
  // Takes out every entry of the screen. The push then finds none and really shows it with the new
  // param, where a screen still on top would only get OnPushedAgain.
  std::erase(mUIs, UI);
  LayInOrder();
  PushUIPlugin(UI, Param);
}

void UIManagerSubsystem::PushSpecifyUIToTop(Weak<UIBase> UI) {
  if (!UI) return;
  // Lobby, Shop, Item with Bag asked for becomes Bag, Item. The close of Item queued below then
  // plays its animation and uncovers Bag. An empty stack stays empty.
  if (!mUIs.empty()) mUIs = {{UI, nullptr, ++mPushes}, mUIs.back()};
  LayInOrder();
  PopUIPlugin();
}

// Pops

bool UIManagerSubsystem::IsClosing(const Pushed& pushed) const {
  return std::ranges::any_of(mPushAndPop, [&](const PushAndPopHandle& handle) {
    // Both must match: the number tells the pushes of one screen apart, and the screen tells apart
    // requests with number 0, which stand for no push.
    return handle.closes == pushed.number && handle.uiBase == pushed;
  });
}
void UIManagerSubsystem::Close(const Pushed& pushed) {
  // Asking twice queues one close. As it names the push, a later visit isn't hit: if Shop was
  // pushed as 7 and again as 8, closing 7 leaves 8 open.
  if (!IsClosing(pushed)) mPushAndPop.push_back({pushed, nullptr, pushed.number});
}
void UIManagerSubsystem::CloseUnlessUrgent(const Pushed& pushed) {
  if (!IsUrgent(pushed)) Close(pushed);
}
void UIManagerSubsystem::PopUIPlugin() {   // the second one of a frame means the next one below
  for (const Pushed& pushed : mUIs | std::views::reverse)
    if (!IsClosing(pushed)) return Close(pushed);
}
void UIManagerSubsystem::CloseUI(Weak<UIBase> UI) {
  if (!UI || (mPopAction && mPopAction->HideUI == UI)) return;   // it is on its way out
  const Pushed* pushed = LastPushOf(*UI);
  // Number 0 stands for a screen that isn't on the stack: it was shown without a push, or its push
  // is still in the queue. ClosePushed finds out which when its turn comes.
  Close(pushed ? *pushed : Pushed{UI, nullptr, 0});
}
void UIManagerSubsystem::CloseUI(const std::string& uiid) {
  const Weak<UIBase> standing = GetStackUI(uiid), screen = standing ? standing : FindUIPlugin(uiid);
  // By name, a screen is closed only if it is on the stack or about to come; one that was shown
  // without a push stays.
  if (screen && (standing || IsToCome(screen))) CloseUI(screen);
}
void UIManagerSubsystem::PopAllUIS() {
  // From the top down to index 1: the bottom screen stays, whatever it is. PopAllUIS1 goes down to
  // index 0 and spares main screens wherever they stand.
  for (std::size_t i = mUIs.size(); i-- > 1;) CloseUnlessUrgent(mUIs[i]);
}
void UIManagerSubsystem::PopAllUIS1() {
  for (std::size_t i = mUIs.size(); i-- > 0;)
    if (!mUIs[i] || !mUIs[i]->IsMainUI()) CloseUnlessUrgent(mUIs[i]);
}
void UIManagerSubsystem::ClearPushAndPop() {
  // Drops the change under way together with its callback. Requests still in the queue remain.
  mPushAction.reset();
  mPopAction.reset();
}

void UIManagerSubsystem::ClosePushed(const PushAndPopHandle& handle) {
  const Pushed* last = handle.uiBase ? LastPushOf(*handle.uiBase) : nullptr;
  if (!last && *handle.closes == 0) return PopUIPlugin(handle.uiBase);   // it was shown without a push
  // With 0, the screen has been pushed since the close was asked for, and its latest push is the
  // one meant.
  const int number = *handle.closes ? *handle.closes : last->number;
  const auto pushed = std::ranges::find(mUIs, number, &Pushed::number);
  if (pushed == mUIs.end()) return;   // something else has closed it
  // Only the top one leaves with an animation, through PopUI. One further down is taken out at
  // once.
  if (pushed + 1 == mUIs.end()) return PopUI();
  // Asked before the erase, which moves the entries that `last` points to. A screen that stands on
  // the stack twice is hidden only if its latest entry goes; otherwise that one still shows it.
  const bool isSeen = &*pushed == last && handle.uiBase->IsVisible();
  mUIs.erase(pushed);
  if (isSeen) Hide(*handle.uiBase);
  ShowPageInView();
  LayInOrder();
}

// A question has the same buttons as the one above it had.
static void RestUncovered(const Weak<UIBase>& top) {
  if (dynamic_cast<const AsksPlayer*>(top.Get()))
    Rest(*top->GetGameObject());
  else
    RestUnasked(top);
}

void UIManagerSubsystem::PopUI() {
  if (mUIs.empty() || mPopAction) return;
  Weak<UIBase> gone;
  bool uncovers = true;
  // A main screen that stands alone isn't taken off. `gone` is null then, and the action merely
  // makes sure that the screen is in view and plays its show animation.
  if (mUIs.size() > 1 || !GetTopUI() || !GetTopUI()->IsMainUI()) {
    gone = GetTopUI();
    mUIs.pop_back();
  }
  if (gone) {
    // Asked now, because the screen may have ended by the time the callback runs.
    uncovers = gone->IsHidePreUI();
    gone->BeginHideAnimation();
  }
  // The stack has changed already, so during the animation GetTopUI gives the next screen; only
  // HideUI and showing what lies below wait for it. After a page, the top one plays its show
  // animation even if it was visible.
  mPopAction = {gone, [=, this] {
                  if (gone) Guard("a screen's HideUI", [&] { gone->HideUI(); });
                  ShowPageInView();
                  if (GetTopUI() && uncovers) ShowUncovered(*GetTopUI());
                  RestUncovered(GetTopUI());
                }};
  PopNotPushUI();
  LayInOrder();
}

// With the pop-ups over it. Some may be in view already: a page can stand on the stack twice, or go from below pop-ups.
void UIManagerSubsystem::ShowPageInView() {
  for (auto& screen : InView(mUIs))
    if (screen && !screen->IsVisible()) ShowUncovered(*screen);
}

static void ShowAgain(UIBase& screen) {
  // Lasts while ShowUI runs, which gets null here instead of the param of its push.
  const Uncovering uncovering(screen);
  if (!TryToShow(screen, nullptr)) screen.ActiveRoot(true);
}
// They come back into view with their screen, and have heard no news meanwhile.
static void RefreshParts(const UIBase& screen) {
  for (auto& part : screen.GetSubUIList<UIBase>())
    if (part) Guard("a refresh", [&] { part->Reflesh(); });
}

// It comes back as the player left it. Who has opened it for something else meanwhile finds what it showed here.
void UIManagerSubsystem::ShowUncovered(UIBase& screen) {
  if (!screen.IsVisible()) {
    const Pushed* pushed = LastPushOf(screen);
    // If Shop was pushed as 3 with one param and as 8 with another, closing 8 uncovers 3 while its
    // Visit is still 8, so it is shown anew with the param of 3. With the same number, or without
    // a param, it just comes back. BeginVisit gets a copy, since ShowUI may change the stack that
    // the entry lies in.
    if (pushed && pushed->param && pushed->number != screen.Visit())
      BeginVisit(Pushed(*pushed));
    else
      ShowAgain(screen);
    RefreshParts(screen);
    OnPageUncovered();
  }
  screen.BeginShowAnimation();
}

void UIManagerSubsystem::PopNotPushUI() {
  // Repeats, as several in a row may be marked so or have vanished. They leave without an
  // animation, before the popped screen's callback shows what is in view.
  while (!mUIs.empty() && (!mUIs.back() || mUIs.back()->IsNotPushUI())) {
    const Weak<UIBase> gone = mUIs.back();
    mUIs.pop_back();
    if (gone) gone->HideUI();
  }
}

void UIManagerSubsystem::PopUIPlugin(Weak<UIBase> UI) {
  if (!UI) return;
  // Has to be asked while the screen is still on the stack. This way of closing acts within the
  // call and takes out all entries of the screen, without queue or animation.
  const bool uncovers = UI->IsHidePreUI() && InView(mUIs).Contains(UI);   // though pop-ups may lie over it
  std::erase(mUIs, UI);
  UI->HideUI();
  if (uncovers) ShowPageInView();
  LayInOrder();
}

void UIManagerSubsystem::PopAllWinsowUI() {
  if (mUIs.size() < 2) return;
  // Goes through a copy, because each PopUIPlugin takes entries out of mUIs.
  for (const Pushed& screen : List<Pushed>(mUIs))
    if (screen && (screen->IsWindowUI() || !screen->IsHidePreUI()) && !IsUrgent(screen)) PopUIPlugin(screen);
}

// Switches off the roots only: no HideUI is called and the stack stays as it is. The caller keeps
// the list and gives it to ShowArrayUI to bring the same screens back.
List<Weak<UIBase>> UIManagerSubsystem::HideAllUIS() {
  List<Weak<UIBase>> hidden;
  if (mUIs.size() < 2) return hidden;
  for (auto& screen : mUIs)
    if (screen && screen->IsVisible()) {
      screen->ActiveRoot(false);
      hidden.push_back(screen);
    }
  return hidden;
}
void UIManagerSubsystem::ShowArrayUI(const List<Weak<UIBase>>& screens) {
  for (auto& screen : screens)
    if (screen) screen->ActiveRoot(true);
}

Weak<UIBase> UIManagerSubsystem::GetStackUI(const std::string& uiid) const {
  for (auto screen = mUIs.rbegin(); screen != mUIs.rend(); ++screen)
    if (*screen && (*screen)->GetUIID() == uiid) return *screen;
  return nullptr;
}
Weak<UIBase> UIManagerSubsystem::GetTopUI() const {
  if (mUIs.empty()) return nullptr;
  return mUIs.back();
}
List<Weak<UIBase>> UIManagerSubsystem::GetInView() const { return InView(mUIs); }
// Looks at the queue, not at the stack: this is the screen of the next request, be it a push or a
// close.
Weak<UIBase> UIManagerSubsystem::GetPopUI() const { return mPushAndPop.empty() ? nullptr : mPushAndPop[0].uiBase; }

void UIManagerSubsystem::Reflesh() {
  for (std::size_t i = 0; i < mUIPlugins.size(); ++i)
    if (mUIPlugins[i]->IsVisible()) Guard("a refresh", [&] { mUIPlugins[i]->Reflesh(); });
}

// Scenes and keys

static void TellAfterBattle(const Weak<UIBase>& screen, const Any& param) {
  const auto* unread = dynamic_cast<const Unread*>(screen.Get());
  if (!unread || !IsInBattle()) return;
  // Keeps the name and not the screen, which may be ended by ClearAllUI before the news is told.
  for (const Any& news : unread->ToTellAgain(param))
    WhenAshore([name = screen->GetUIID(), news] { OpenByName(name, news); });
}

// After the login, screens that it didn't show live on: they were made for the lobby.
void UIManagerSubsystem::ClearAllUI() {
  static const List<StageType> kWithOwnScreens{StageType_Depot, StageType_Arena, StageType_Guide, StageType_SLG};
  const StageType left = GameManager::StageManager().GetLastStageType();
  const bool endsAll = kWithOwnScreens.Contains(left);
  // Before the stack is cleared, as the params stand only there.
  for (const Pushed& screen : mUIs) TellAfterBattle(screen, screen.param);
  mUIs.clear();
  List<std::unique_ptr<UIBase>> kept;
  // The list is taken out first, so a screen that is looked up or made during another one's end
  // goes into a fresh list and doesn't disturb this loop. Those kept are added to it afterwards.
  for (auto& screen : std::exchange(mUIPlugins, {})) {
    if (!endsAll && !mUILoginPlugins.Contains(screen.get())) {
      kept.push_back(std::move(screen));
      continue;
    }
    Guard("a screen's end", [&] { screen->Destory(); });
    Destroy(std::unique_ptr<Tracked>(std::move(screen)));
  }
  for (auto& screen : kept) mUIPlugins.push_back(std::move(screen));
  // Ending screens leaves requests with an empty reference behind; they go here.
  std::erase_if(mPushAndPop, [](auto& handle) { return !handle.uiBase; });
  if (left > StageType_Login) {   // what waits to be opened goes with the place where it was asked for
    ClearPushAndPop();
    // Urgent messages survive the change of stage and are shown after it.
    std::erase_if(mPushAndPop, [](auto& handle) { return !IsUrgent({handle.uiBase, handle.obj}); });
  }
  LayInOrder();
  if (endsAll) mUILoginPlugins.clear();
}

void UIManagerSubsystem::BackUIFrame() {
  const auto scenes = GameManager::Find<SceneManagerSubsystem>(SubSystemType::SceneManager);
  const bool isLoading = mLoadingUI || (scenes && scenes->IsSwitching());
  const Weak<UIBase> top = GetTopUI();
  if (isLoading && !(top && top->IsVisible())) return;   // a question would wait at the other end
  if (top && top->GetGameObject() && IsResting(*top->GetGameObject())) return;
  // The back key counts as a click here, but only once it is accepted: not while loading hides the
  // top screen, nor while that screen rests. After this an open list takes the key first, then the
  // stage, and the screens last.
  gClickedAt = gClock.seconds;
  if (PopupList::CloseOpen()) return;
  const Weak<IStage> stage = GameManager::StageManager().GetCurStage();
  if (!stage || !stage->OnBackKey()) BackUI();
}

// Closes from the innermost screen outwards, until one has its own way to close.
void UIManagerSubsystem::BackUI() {
  Weak<UIBase> screen = GetTopUI();
  while (screen && screen->GetSubTopUI()) screen = screen->GetSubTopUI();
  // True only if the single screen on the stack has no inner screen open, since `screen` would be
  // that inner one otherwise.
  const bool isGround = screen == GetTopUI() && GetCurrentUICount() == 1;   // leaving it means leaving the game
  if (screen && screen->GetGameObject() && CloseOpenPanel(*screen->GetGameObject(), isGround)) return;
  while (screen) {
    // The base OnClose clears mISOverrideOnClose, which passes the key on to the owner. An
    // override that doesn't call the base leaves it set, and the key ends there. The screen is
    // checked again because its OnClose may have ended it.
    screen->OnClose();
    if (!screen || screen->ISOverrideOnClose()) return;
    screen = screen->GetOwner();
  }
}

UIBase& UIManagerSubsystem::ShowLoadingUI(std::unique_ptr<UIBase> loading) {
  gIsNewScene = true;
  if (mLoadingUI) Destroy(std::unique_ptr<Tracked>(std::move(mLoadingUI)));
  mLoadingUI = std::move(loading);
  const Weak<UICamera> camera = GetUICameraByLayer(LAYER_UI_LOADING);
  // The object of the loading camera itself serves as the root. The screen goes neither onto the
  // stack nor into mUIPlugins, which is why LateUpdate updates it separately.
  mLoadingUI->Init(nullptr, camera ? &camera->Object() : nullptr);
  mLoadingUI->ShowUI(nullptr);
  return *mLoadingUI;
}

void UIManagerSubsystem::CloseLoadingUI() {
  if (!mLoadingUI) return;
  gIsNewScene = true;
  mLoadingUI->HideUI();
  mLoadingUI->Destory();
  // Moving it out leaves mLoadingUI null, so IsLoadingScreenShown says no from here on and a
  // second call does nothing.
  Destroy(std::unique_ptr<Tracked>(std::move(mLoadingUI)));
}

Weak<UICamera> GetUICameraByLayer(int Layer) {
  for (auto& camera : Scene().Top().GetBelow<UICamera>())
    if (camera->Object().layer == Layer) return camera;
  return nullptr;
}

void GameManager::SetVisibleAllUI() {
  static std::uint32_t shown = 0;   // while it is hidden
  // Each call swaps the mask with the one put aside: 32 and 0 become 0 and 32, and the next call
  // brings 32 back. Calls therefore have to come in pairs.
  if (const auto camera = GetUICameraByLayer(LAYER_UI)) std::swap(camera->cullingMask, shown);
}

// Searches anew at each call. Only when no such camera exists and the caller asks for the arena is
// the interface made from its template; without that template the result is null.
Weak<UICamera> GetCachedUICamera(bool Arena) {
  const Weak<UICamera> camera = GetUICameraByLayer(LAYER_UI);
  if (camera || !Arena) return camera;
  if (auto interface = NewFromTemplate("Gui/BattlePrefab/ArenaUI"))
    Scene().Adopt(std::move(interface)).name = "_ArenaUI_";
  return GetUICameraByLayer(LAYER_UI);
}
