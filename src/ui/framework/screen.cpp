// The usual ways of a screen: bound once, redrawn when shown, gone when closed.
#include "ui/framework/screen.h"

#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "engine/assets/lookups.h"
#include "ui/framework/ui_manager.h"
#include "ui/lists/reading.h"

// Runs a screen from binding to closing, and joins parts and pages to the screen they stand in.
// Init hides the root, the first ShowUI or an earlier LoadResource binds the members, and each
// ShowUI ends by drawing from the data. Parts are initialised while their owner is bound; pages
// are made at first use.
Screen::Screen() = default;
Screen::~Screen() = default;

void Screen::Init(Weak<UIBase> Owner, Weak<SceneObject> UIObj) {
  UIBase::Init(Owner, UIObj);
  ActiveRoot(false);
}

void Screen::LoadResource() {
  // Without a root the flag stays unset, so a later call can still bind.
  if (bInitUI || !mRoot) return;
  bInitUI = true;
  BindMembers();
}

void Screen::ShowUI(const Any& param) {
  if (!bInitUI) LoadResource();
  // Must be read before the root is activated. A part shown again while in view keeps its reading
  // position, though OnOpen still runs.
  const bool isDrawnAnew = mOwner && IsVisible();   // a part, by its screen
  if (mRoot && !isDrawnAnew && !IsShowUIRestored()) ReadFromStart(*mRoot);
  if (!IsShowUIRestored()) OnOpen(param);
  ActiveRoot(true);
  ReloadDatas();
}

void Screen::HideUI() { ActiveRoot(false); }

static void Leave(UIBase& screen) {
  const Weak<UIBase> owner = screen.GetOwner();
  // A part on top of its owner's stack is popped, another part is just hidden, and a screen
  // without an owner is closed by the manager.
  if (owner && owner->GetSubTopUI().Get() == &screen)
    owner->PopUIBase();
  else if (owner)
    screen.HideUI();
  else
    GameManager::UIManager().CloseUI(&screen);
}
// What closes as it sells stays behind the question whether he wants to pay: there he reads what for.
void Screen::Close() {
  OnceHeAgrees({this, [this] { Leave(*this); }});
}

AnyPart::AnyPart(MemberOwner* owner, const char* path, std::unique_ptr<UIBase> ui)
    : NodeMember(owner, path, nullptr), mUI(std::move(ui)) {}
AnyPart::~AnyPart() = default;

static UIBase* ScreenOf(MemberOwner& owner) {
  // The owner is either the screen itself or something within it, such as a cell, whose screen is
  // then sought outwards.
  auto* screen = dynamic_cast<UIBase*>(&owner);
  return screen ? screen : owner.FindOwner<UIBase>();
}

void AnyPart::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  UIBase* screen = ScreenOf(owner);
  // The part gets its screen and root first, as LoadResource does nothing without a root.
  mUI->Init(screen, mObject);
  if (screen) screen->AddSubUI(mUI.get());
  if (gOnLookup) mUI->LoadResource();   // templates are being checked
}

AnyPage::AnyPage(MemberOwner* owner, const char* path) : NodeMember(owner, path, nullptr), mOwner(owner) {}
AnyPage::~AnyPage() = default;
UIBase& AnyPage::MadeOf(const std::type_info& type) const {
  // Made once and then kept; Object() throws if the node to stand on is missing.
  if (!mUI) mUI = NewPage(type, Object(), ScreenOf(*mOwner));
  return *mUI;
}

UIBase& GetUI(const std::type_info& type) { return GameManager::UIManager().GetUIPlugin(type); }
void PushUI(UIBase& screen, const Any& param) { GameManager::UIManager().PushUIPlugin(&screen, param); }
