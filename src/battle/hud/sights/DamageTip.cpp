// Shows some at a time; the others wait for a free label.
#include "battle/hud/sights/DamageTip.h"

#include <cmath>

#include "battle/control/battle_events.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/modes.h"
#include "battle/hud/room.h"
#include "battle/ships/PlayerShipController.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "engine/world/camera.h"
#include "tables/StdWarship.h"
#include "ui/framework/objects.h"
#include "ui/hud/HUDContent.h"

constexpr std::size_t kMost = 12;
constexpr float kSpeed = 1, kOverAircraft = 2;    // of a life of one second; aircraft are faster still
constexpr float kGap = 0.1f;                      // seconds from one number to the next
constexpr int kDetonation = 2039;                 // a notice with a sound
constexpr float kLine = 22, kClimb = 110;         // units: of a plain number; that each rises in its life
constexpr float kDeepest = 3 * kLine;             // below the target: the others wait, and are summed up
constexpr float kBeside = 40, kGapToOthers = 8;   // units: from the target, from what stands there
constexpr float kFarthest = 150;                  // units from the target: beyond, they would seem to be nobody's
constexpr glm::vec3 kOutOfView{0, -60, 0};        // below the sight
static const List<CurvePoint> kAlpha{{0, 1}, {0.75f, 0.75f}, {1, 0}}, kScale{{0, 0.5f}, {0.12f, 1}};

namespace {
struct Style {
  int type;
  const char* word;
  Colour4 colour;
  float scale;
  bool isPlain = false;   // repairs are green
};
// What the player's ship loses is red, what she does to others isn't.
constexpr Colour4 kRed{1, 0.35f, 0.28f, 1}, kYellow{1, 0.92f, 0.016f, 1}, kGreen{0.39f, 0.95f, 0.55f, 1}, kWhite{};
constexpr Style kStyles[] = {{Tip_Common, "", kWhite, 1, true},
                             {Tip_Detonation, "ID_BattleBiggerCrit", kYellow, 1.55f},
                             {Tip_Piercing, "ID_BattleArmourPiercing", kYellow, 1.35f},
                             {Tip_Crit, "ID_BattleCrit", kYellow, 1.25f},
                             {Tip_Fire, "ID_BattleBurn", kWhite, 1.3f, true},
                             {Tip_WaterLeak, "ID_BattleLeak", kYellow, 1.3f},
                             {Tip_Reap, "ID_BattleReap", kWhite, 1.05f},
                             {Tip_Poison, "", kWhite, 1, true},
                             {Tip_Immunity, "ID_SkillHuiMingYinInvincible", kWhite, 1.05f},
                             {Tip_Lava, "ID_BattleLava", kYellow, 1.3f},
                             {Tip_Ring, "ID_BattleOutsideRing", kWhite, 1.05f}};
}
static const Style& StyleOf(int type) {   // the server may set several bits at once: that is nothing special
  for (const Style& style : kStyles)
    if (style.type == type) return style;
  return kStyles[0];
}

static Colour4 ColourOf(const Style& style, int value, bool isOwn) {
  if (value > 0) return style.isPlain ? kGreen : style.colour;
  return isOwn && value < 0 ? kRed : style.colour;
}

static glm::vec3 PlaceOf(const ActorController& target) {
  return PlaceInView(ActorController::GetCachedCamera(),
                     target.IsAirforce() ? target.GetPosition() : target.GetCenterPos());
}
static bool IsOwn(const Weak<ActorController>& target) { return target && target->IsMainActor(); }
static bool IsInView(glm::vec3 place) {
  return std::abs(place.y) <= gScreenSize.y / 2 && std::abs(place.x) <= gScreenSize.x / 2;
}

DamageTip::DamageTip() { OnDamageShown += {this, &DamageTip::PushTip}; }
DamageTip::~DamageTip() = default;

void DamageTip::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mTemplate.SetActive(false);
}

DamageTip::TipEnity* DamageTip::Free() {   // none: all of them are in use
  for (auto& tip : mTips)
    if (tip->mTime < 0) return tip.get();
  if (mTips.size() >= kMost) return nullptr;
  mTips.push_back(std::make_unique<TipEnity>());
  mTips.back()->Bind(*this, &NewUIObjectInstance(mTemplate));
  return mTips.back().get();
}

void DamageTip::PushTip(ActorController& target, int type, int value) {
  if (!IsVisible() || (value == 0 && type != Tip_Immunity)) return;
  List<Tip>& waiting = (target.IsMainActor() ? mOwn : mOthers).waiting;
  const auto same = std::ranges::find_if(waiting, [&](const Tip& tip) {
    return tip.target.Get() == &target && tip.type == type && (tip.value < 0) == (value < 0);
  });
  if (same == waiting.end())
    waiting.push_back({&target, type, value});
  else
    same->value += value;
  if (type == Tip_Detonation) PlayerShipController::PlayerAddLocEffectNotify(kDetonation);
}

void DamageTip::ShowNext(Queue& queue) {
  queue.mTipDelay -= gClock.delta;
  if (queue.mTipDelay >= 0 || queue.waiting.empty() || HeightFor(queue.waiting.front()) < -kDeepest) return;
  TipEnity* free = Free();
  if (!free) return;
  queue.mTipDelay = kGap;
  free->mHeight = HeightFor(queue.waiting.front());
  free->Show(queue.waiting.front());
  queue.waiting.erase(queue.waiting.begin());
}

static bool StandTogether(const Weak<ActorController>& a, const Weak<ActorController>& b) {
  const auto isFar = [](auto& target) { return target && !IsInView(PlaceOf(*target)); };
  return a == b || (IsOwn(a) == IsOwn(b) && isFar(a) && isFar(b));
}
// Beside the target, or below the last one that is still there
float DamageTip::HeightFor(const Tip& next) const {
  float height = 0;
  for (auto& tip : mTips)
    if (tip->mTime >= 0 && StandTogether(tip->tip.target, next.target)) {
      const float apart = (StyleOf(tip->tip.type).scale + StyleOf(next.type).scale) / 2;
      height = std::min(height, tip->mHeight - kLine * apart);
    }
  return height;
}
float DamageTip::WidestAt(const Weak<ActorController>& target) const {
  float widest = 0;
  for (auto& tip : mTips)
    if (tip->mTime >= 0 && tip->tip.target == target) widest = std::max(widest, tip->mWidth);
  return widest;
}

// From the target to the near end of its numbers: on the side where less stands in the way; below 0 to the left.
// 0: there is none near it, or none on the screen. They need it from low to high, seen from the target.
static float RoomBeside(glm::vec2 target, float width, float low, float high, const List<Bounds>& taken) {
  const auto reach = [&](float side) {
    float from = kBeside;
    for (std::size_t i = 0; i < taken.size();) {
      const float near = target.x + side * from, far = near + side * width;
      const Bounds column{std::min(near, far), target.y + low, std::max(near, far), target.y + high, false};
      if (!Overlap(column, taken[i])) {
        ++i;
        continue;
      }
      from = side * ((side > 0 ? taken[i].right : taken[i].left) - target.x) + kGapToOthers;
      i = 0;   // there it may meet another one
    }
    return from;
  };
  const float right = reach(1), left = reach(-1), edge = gScreenSize.x / 2;
  const bool fitsRight = right <= kFarthest && target.x + right + width < edge;
  const bool fitsLeft = left <= kFarthest && target.x - left - width > -edge;
  if (!fitsRight && !fitsLeft) return 0;
  return fitsRight && (right <= left || !fitsLeft) ? right : -left;
}

// Numbers of a ship out of view stand in the middle, where they would seem to be the player's own.
static std::string NameOutOfView(const ActorController* target) {
  const auto ship = dynamic_cast<const ShipController*>(target);
  if (!ship || !ship->ShipData() || ship->IsMainActor() || IsInView(PlaceOf(*ship))) return "";
  return (IsCampaign() ? Localise(ship->GetPlayerRoleName(false)) : ToText(ship->ShipData()->name)) + " ";
}

void DamageTip::TipEnity::Show(const Tip& what) {
  tip = what;
  mTime = 0;
  const Style& style = StyleOf(tip.type);
  const std::string word = *style.word ? Localise(style.word) : "";
  const std::string amount = tip.value > 0              ? Format("+{0}", tip.value)
                             : tip.type == Tip_Immunity ? word
                                                        : (word.empty() ? "" : word + " ") + Format("{0}", tip.value);
  mLabel->text = NameOutOfView(tip.target.Get()) + amount;
  mLabel->color = ColourOf(style, tip.value, tip.target && tip.target->IsMainActor());
  mLabel->applyGradient = tip.type == Tip_Reap || tip.type == Tip_Immunity;
  mLabel->gradientTop = {0.9f, 0.9f, 0.9f, 1};
  mLabel->gradientBottom = {0.65f, 0.65f, 0.65f, 1};
  mWidth = mLabel->PrintedSize().x * style.scale / 2;
  SetRootActive(true);
}

void DamageTip::TipEnity::Rise(float widest, const List<Bounds>& taken, const List<Bounds>& sights, List<Bounds>& all) {
  const float step = gClock.delta * kSpeed * (tip.target && tip.target->IsAirforce() ? kOverAircraft : 1);
  mTime += step;
  mHeight += step * kClimb;
  if (mTime > 1) {
    mTime = -1;
    return SetRootActive(false);
  }
  if (tip.target) mPlace = PlaceOf(*tip.target);
  if (!IsInView(mPlace)) mPlace = kOutOfView;
  const float scale = std::max(ValueOf(kScale, mTime), 0.001f) * StyleOf(tip.type).scale * 0.5f;
  const bool isLeft = mPlace == kOutOfView && IsOwn(tip.target);   // apart from what the player does
  const float lowest = -kDeepest - kLine, line = kLine / 2 * StyleOf(tip.type).scale;
  float beside = isLeft ? -kBeside : RoomBeside(mPlace, widest, lowest, kClimb, taken);
  if (beside == 0) beside = RoomBeside(mPlace, mWidth, mHeight - line, mHeight + line, all);   // by itself
  if (beside == 0) beside = RoomBeside(mPlace, widest, lowest, kClimb, sights);   // rather over a bar than out of view
  if (beside == 0) beside = kBeside;
  const float half = std::copysign(mWidth / 2, beside);
  const glm::vec2 middle = glm::vec2(mPlace) + glm::vec2(beside + half, mHeight);
  all.push_back({middle.x - mWidth / 2, middle.y - line, middle.x + mWidth / 2, middle.y + line, false});
  GetGameObject()->position = glm::vec3(middle, 0);
  GetGameObject()->scale = glm::vec3(scale);
  mLabel->SetAlpha(ValueOf(kAlpha, mTime));
}

void DamageTip::OnUpdate() {
  ShowNext(mOwn);
  ShowNext(mOthers);
  if (std::ranges::none_of(mTips, [](auto& tip) { return tip->mTime >= 0; })) return;
  const HudPlaces& places = HudPlaces::Around(*GetGameObject());
  List<Bounds> taken = places.TakenFor(Floating::Numbers);
  taken.insert(taken.end(), places.Panels().begin(), places.Panels().end());
  List<Bounds> all = taken;
  for (auto& tip : mTips)
    if (tip->mTime >= 0) tip->Rise(WidestAt(tip->tip.target), taken, places.Sights(), all);
}
