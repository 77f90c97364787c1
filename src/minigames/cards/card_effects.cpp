// Each kind of play has its own sight, and its own short motif.
#include "minigames/cards/card_effects.h"

#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/cards/card_names.h"
#include "data/tables/queries.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "engine/world/ShakeEffect.h"
#include "tables/StdDDZFastBuy.h"
#include "tables/StdDDZParam.h"
#include "ui/framework/objects.h"
using namespace Game::Land;
using enum LandPoker::Type;

// Effects that are used again are switched off, while thrown things are destroyed. Launch and Fly
// may still be waiting: they look for this when they wake, and stop.
void CardEffects::Clear() {
  for (const Weak<SceneObject>& effect : {mPlane, mLine, mBomb, mRocket, mRocketReady, mSuperDouble})
    if (effect) effect->SetActive(false);
  for (std::size_t i = 0; i < mPropEffct->ChildCount(); ++i) Destroy(mPropEffct->Child(i));
}
// Made when first shown and then kept; hiding what was never made does nothing. The state is
// compared first, so that repeated calls leave a running effect alone.
void CardEffects::ShowOnly(Weak<SceneObject>& effect, const Node& anchor, const char* name, bool isShown) {
  if (!effect && isShown) effect = GameUtil::CreateParticleGameObject(anchor, name);
  if (effect && effect->IsActive() != isShown) effect->SetActive(isShown);
}
void CardEffects::ShowRocketReady(bool isShown) {
  ShowOnly(mRocketReady, mMissileCard, "YRLA_ui_PokerGameClassicFrame_baozha_huojian_zhuibei", isShown);
}
void CardEffects::ShowSuperDouble(bool isShown) {
  ShowOnly(mSuperDouble, mBombCard, "YRLA_fx_ui_PokerGameClassicFrame_cjjb", isShown);
}
void CardEffects::Say(const std::string& voice) { UISoundPlayer::PlayUISoundBlend(Format("Poker/voice/{0}", voice)); }

// Made once, then replayed from the same object at each later call.
static void Burst(Weak<SceneObject>& effect, const Node& anchor, const char* name) {
  if (!effect) effect = GameUtil::CreateParticleGameObject(anchor, name);
  Replay(effect);
}
// The effect is off while its numbers change, and then starts with the new ones: six cycles of
// 0.09, or 0.54 in all.
void CardEffects::Shake(float strength) {
  ShakeEffect& shake = mTable->GetOrAdd<ShakeEffect>();
  shake.SetEnabled(false);
  shake.positionShake = glm::vec3(strength);
  shake.cycleTime = 0.09f;
  shake.cycleCount = 6;
  shake.SetEnabled(true);
}

// The row must already show these cards, because Land and ShowLine work on its cells.
void CardEffects::Play(const Cards& play, CardPlace place, CardRow& row, LandPlayerInfo& player) {
  const int type = LandGameLogic().GetCardType(play);
  const bool isLine = type == SingleLine || type == DoubleLine;
  // Cards of a line land one after another, the fifth 0.2 seconds after the first; other plays
  // land at once.
  for (int i = 0; i < row.Size(); ++i) row[i].Land(isLine ? 0.05f * float(i) : 0);
  UISoundPlayer::PlayClick("card_slap", 0.9f);
  if (const std::string voice = PlaySound(play); !voice.empty()) Say(voice);
  // The range leans on the order of the enumerators in Type. Fewer than six cards cannot hold two
  // triples, so they get no plane.
  if (type >= ThreeLine && type <= ThreeLineTakeTwo && play.size() >= 6)
    Burst(mPlane, mAirEffct, "YRLA_fx_ui_PokerGameClassicFrame_feiji");
  if (type == BombCard) {
    player.ShowBombEffect(place);
    Burst(mBomb, mBombCard, "YRLA_ui_PokerGameClassicFrame_baozha_big");
    Shake(9);
  }
  // Not awaited: Play goes on while the rocket flies, and the burst comes at the end of the
  // flight.
  if (type == MissileCard) Launch(place, player.Face());
  if (isLine) ShowLine(place, row);
}
Routine CardEffects::Launch(CardPlace place, Weak<SceneObject> face) {
  constexpr const char* kRockets[] = {"YRLA_ui_PokerGameClassicFrame_baozha_huojian_fei_3",
                                      "YRLA_ui_PokerGameClassicFrame_baozha_huojian_fei_2",
                                      "YRLA_ui_PokerGameClassicFrame_baozha_huojian_fei_1"};
  constexpr float kFlight = 0.5f;   // seconds
  // One effect for each place, so `place` has to be from 0 to 2. The routine keeps its own
  // reference, since mRocket may name a later rocket when it wakes; mRocket itself is for Clear.
  const Weak<SceneObject> rocket = mRocket = GameUtil::CreateParticleGameObject(mMissileCard, kRockets[place]);
  if (!rocket || !face) co_return;
  // From the face, by way of the screen, into the anchor's own coordinates; the flight then ends
  // at the anchor's origin.
  rocket->position = glm::vec3(PointIn(*mMissileCard, PlaceOnScreen(*face)), 0);
  Replay(rocket);
  TweenPosition::Begin(*rocket, kFlight, glm::vec3(0));
  co_await Seconds(kFlight);
  if (!rocket || !rocket->IsActive()) co_return;   // the next round has begun
  rocket->SetActive(false);
  Burst(mBomb, mBombCard, "YRLA_ui_PokerGameClassicFrame_baozha_big");
  Shake(16);
}
void CardEffects::ShowLine(CardPlace place, CardRow& row) {   // as wide as its cards
  if (row.Size() == 0) return;
  // Measures the cells and not the faces within them, so the landing that Play has just begun does
  // not disturb it.
  const auto placeOf = [&](int card) { return PointIn(*mAirEffct, PlaceOnScreen(*row[card].GetGameObject())); };
  Burst(mLine, mAirEffct, "YRLA_fx_ui_PokerGameClassicFrame_fanpai_2");
  if (!mLine) return;
  mLine->position = glm::vec3((placeOf(0) + placeOf(row.Size() - 1)) / 2.f, 0);
  // A quarter for each card: five cards give a width of 1.25. Plays of the others are drawn lower.
  mLine->scale = {0.25f * float(row.Size()), place == Mine ? 1 : 0.3f, 1};
}

// Both places are taken now, so the flight does not follow a face that moves later.
void CardEffects::Throw(int item, Weak<SceneObject> from, Weak<SceneObject> to) {
  if (!from || !to || from == to) return;
  const auto place = [&](const SceneObject& face) { return glm::vec3(PointIn(*mPropEffct, PlaceOnScreen(face)), 0); };
  Fly(item, place(*from), place(*to));
}
Routine CardEffects::Fly(int item, glm::vec3 from, glm::vec3 to) {
  constexpr int kFlight = 21;   // StdDDZParam: milliseconds
  const auto props = RowsWhere(&StdDDZFastBuy::BuyId, item);
  const auto time = FindMetaData<StdDDZParam>(kFlight);
  if (props.empty()) co_return;
  // A Param of 800 gives 0.8 seconds, which also serves when the row is missing.
  const float seconds = time ? float(time->Param) / 1000 : 0.8f;
  const Weak<SceneObject> thrown = GameUtil::CreateParticleGameObject(mPropEffct, props[0]->EffectName);
  if (!thrown) co_return;
  UISoundPlayer::PlayUISound(Format("Poker/sound/{0}", props[0]->Sound));
  thrown->position = from;
  // The point that bends the path, not one on it: with 120 here, the thing passes 60 above the
  // middle at half time.
  const glm::vec3 top = (from + to) / 2.f + glm::vec3(0, 120, 0);
  TweenValue::Begin(*thrown).Ease(Tweener::Method::Linear).Change(0, 1, seconds, [thrown, from, top, to](float part) {
    // Mixing the two mixes gives a quadratic curve, which starts at `from` and ends at `to`.
    if (thrown) thrown->position = glm::mix(glm::mix(from, top, part), glm::mix(top, to, part), part);
    if (thrown) thrown->SetAngles({0, 0, -540 * part});
  });
  co_await Seconds(seconds);
  if (!thrown) co_return;
  // It has made one and a half turns by now and would lie upside down.
  thrown->SetAngles(glm::vec3(0));
  TweenScale::Begin(*thrown, 0.12f, glm::vec3(1.5f));
  UISoundPlayer::PlayClick(Format("Poker/sound/{0}_hit", props[0]->Sound), 0.9f);
  // Leaves the hit to be seen for a while before the thing is removed.
  co_await Seconds(1.4f);
  if (thrown) Destroy(thrown);
}
