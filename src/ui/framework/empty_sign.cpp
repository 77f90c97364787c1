// Puts the shared sign into the middle of the list's window.
#include "ui/framework/empty_sign.h"

#include "core/doors/waiting.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/lookup.h"

constexpr const char* kName = "ListIsEmpty";

// Some screens say it in their own words.
static bool HasOwnSign(const SceneObject& window) {
  const Weak<SceneObject> around = window.Parent();
  if (!around) return true;
  for (const Weak<Sprite>& sprite : around->GetBelow<Sprite>(true))
    if (sprite->spriteName.starts_with("empty") && sprite->Object().Parent()->name != kName) return true;
  return false;
}

static bool Overlap(const Bounds& a, const Bounds& b) {
  return a.left < b.right && b.left < a.right && a.bottom < b.top && b.bottom < a.top;
}
// What the page itself says there is enough.
static bool HasOtherWords(const SceneObject& sign, const Bounds& place) {
  const SceneObject& around = *sign.Parent();
  for (const Weak<Label>& label : around.GetBelow<Label>())
    if (!label->text.empty() && !label->Object().IsBelow(sign) && Overlap(BoundsOf(label->Object(), around), place))
      return true;
  return false;
}

static bool IsKnown() { return !IsWaitingUIVisible() && !IsAnswerAwaited(); }
// A list is empty only when the server has said so, and only while it is on show.
struct ShownInSilence : Component {
  Weak<SceneObject> list;
  Weak<Label> words;
  Bounds middle;   // of the list's window: what the page says there is about the list
  void Awake() override { Update(); }
  void Update() override {
    const SceneObject& sign = Object();
    const bool isShown = list && list->IsActiveInHierarchy() && IsKnown();
    const bool speaks = !HasOtherWords(sign, middle);
    const Weak<SceneObject> picture = GetUIGameObject(sign, "Picture");
    const SceneObject& drawn = speaks || !picture->IsActive() ? sign : *picture;
    sign.Get<Panel>()->alpha = isShown && !HasOtherWords(sign, BoundsOf(drawn, *sign.Parent())) ? 1 : 0;
    words->SetAlpha(speaks ? 1 : 0);
  }
};

static SceneObject& PlaceSign(const SceneObject& window, const Panel& panel, float scale) {
  const glm::vec4 region = panel.FinalClipRegion();
  SceneObject& sign = window.Parent()->Adopt(NewFromTemplate(kName));
  sign.SetActive(false);   // until it is known that there is nothing
  sign.name = kName;
  sign.layer = window.layer;
  sign.position = window.position + glm::vec3(region.x, region.y, 0);
  sign.scale = glm::vec3(scale);
  sign.Add<Panel>().depth = panel.depth;   // over the grounds of what stands around it
  sign.Add<Presence>();
  return sign;
}

static Weak<SceneObject> NewSign(SceneObject& list, const SceneObject& window, const Panel& panel) {
  const float scale = 1.5f / ScreenScale(window);   // of templates without `new`
  const glm::vec2 size(panel.FinalClipRegion().z, panel.FinalClipRegion().w), room = size / scale;
  if (room.x < 100 || room.y < 40 || HasOwnSign(window)) return nullptr;
  SceneObject& sign = PlaceSign(window, panel, scale);
  auto& silence = sign.Add<ShownInSilence>();
  silence.list = &list;
  silence.words = GetUIComponet<Label>(sign, "Text");
  for (const float part : {-0.25f, 0.25f}) silence.middle.Include(glm::vec2(sign.position) + size * part);
  if (const Weak<Label> own = GetUIComponet<Label>(window, "WhenEmpty")) silence.words->text = own->text;
  if (room.y > 110) return &sign;
  GetUIGameObject(sign, "Picture")->SetActive(false);   // there is room for the words only
  GetUIGameObject(sign, "Text")->position.y = 0;
  return &sign;
}

// While an answer is on its way, nobody knows whether the list is empty.
static Routine ShowOnceKnown(Weak<SceneObject> sign) {
  co_await NextFrame();
  co_await Until(IsKnown);
  if (sign) sign->SetActive(true);
}

void MarkEmptyList(SceneObject& list, bool isEmpty, Weak<SceneObject>& sign) {
  if (!isEmpty) {
    if (sign) Destroy(std::exchange(sign, nullptr));
    return;
  }
  if (sign) return;
  const Weak<ScrollView> scroll = list.GetInParents<ScrollView>();
  const Weak<Panel> panel = scroll ? scroll->Object().Get<Panel>() : nullptr;
  const bool isAlone = panel && scroll->ContentBounds().isEmpty;   // other lists may stand beside it
  if (isAlone) sign = NewSign(list, scroll->Object(), *panel);
  if (sign) ShowOnceKnown(sign);
}
