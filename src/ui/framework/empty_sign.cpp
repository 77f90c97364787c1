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

// What the page itself says there is enough.
static bool IsTalkedOver(const SceneObject& sign) {
  const SceneObject& around = *sign.Parent();
  const Bounds own = BoundsOf(sign, around);
  for (const Weak<Label>& label : around.GetBelow<Label>()) {
    if (label->text.empty() || label->Object().IsBelow(sign)) continue;
    const Bounds words = BoundsOf(label->Object(), around);
    if (words.left < own.right && own.left < words.right && words.bottom < own.top && own.bottom < words.top)
      return true;
  }
  return false;
}

// A list is empty only when the server has said so.
struct ShownInSilence : Component {
  void Awake() override { Update(); }
  void Update() override { Object().Get<Panel>()->alpha = IsWaitingUIVisible() || IsTalkedOver(Object()) ? 0 : 1; }
};

static Weak<SceneObject> NewSign(SceneObject& window, const Panel& panel) {
  const glm::vec4 region = panel.FinalClipRegion();
  const float scale = 1.5f / ScreenScale(window);   // of templates without `new`
  const glm::vec2 room = glm::vec2(region.z, region.w) / scale;
  if (room.x < 100 || room.y < 40 || HasOwnSign(window)) return nullptr;
  SceneObject& sign = window.Parent()->Adopt(NewFromTemplate(kName));
  sign.name = kName, sign.layer = window.layer;
  sign.position = window.position + glm::vec3(region.x, region.y, 0);
  sign.scale = glm::vec3(scale);
  sign.Add<Panel>().depth = panel.depth;   // over the grounds of what stands around it
  sign.Add<ShownInSilence>();
  sign.Add<Presence>();
  if (const Weak<Label> own = GetUIComponet<Label>(window, "WhenEmpty"))
    GetUIComponet<Label>(sign, "Text")->text = own->text;
  if (room.y > 110) return &sign;
  GetUIGameObject(sign, "Picture")->SetActive(false);   // there is room for the words only
  GetUIGameObject(sign, "Text")->position.y = 0;
  return &sign;
}

// While an answer is on its way, nobody knows whether the list is empty.
static Routine ShowOnceKnown(Weak<SceneObject> sign) {
  sign->SetActive(false);
  co_await NextFrame();
  co_await Until([] { return !IsWaitingUIVisible(); });
  if (sign) sign->SetActive(true);
}

void MarkEmptyList(SceneObject& list, bool isEmpty, Weak<SceneObject>& sign) {
  if (!isEmpty) return sign ? Destroy(std::exchange(sign, nullptr)) : void();
  if (sign) return;
  const Weak<ScrollView> scroll = list.GetInParents<ScrollView>();
  const Weak<Panel> panel = scroll ? scroll->Object().Get<Panel>() : nullptr;
  const bool isAlone = panel && scroll->ContentBounds().isEmpty;   // other lists may stand beside it
  if (isAlone) sign = NewSign(scroll->Object(), *panel);
  if (sign) ShowOnceKnown(sign);
}
