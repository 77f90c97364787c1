// Plays what was gained since the player last looked.
#include "ships/albums/CollectingShipsUpgradeUILogic.h"

#include "core/device/path_manager.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/colours.h"
#include "data/global/ships/ship_collections.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdCollectionange.h"
#include "ui/common/QuickUI.h"

// Turns a gain of experience into one step per level and plays the steps in turn. Show packs both
// values into a list, ShowUI has StepsOf cut the gain up, and the routine Play counts each step up
// before ShowEnd rests on the last and closes the window. Play, ShowEnd and OnClose share mSteps,
// mPlaying and isEndAnimation; mSteps must not be empty once anything plays.
const TemplateOf<CollectingShipsUpgradeUILogic> kTemplate{"CollectingShipsUpgradeFrame"};
const QuickUI::Jump kUpgradeJump{QuickUI_CollectingShipsUpgrade, [](const Any& argument) {
                                   const std::string* text = argument.TryGet<std::string>();
                                   // The argument is a text such as "120|450", old value first.
                                   // Anything but two parts opens nothing.
                                   const List<std::string> both = text ? Split(*text, "|") : List<std::string>();
                                   if (both.size() == 2)
                                     CollectingShipsUpgradeUILogic::Show(std::uint32_t(ParseOrZero(both[0])),
                                                                         std::uint32_t(ParseOrZero(both[1])));
                                 }};

void CollectingShipsUpgradeUILogic::Show(std::uint32_t oldExp, std::uint32_t nextExp) {
  if (oldExp != nextExp) Open<CollectingShipsUpgradeUILogic>(List<int>{int(oldExp), int(nextExp)});
}

void CollectingShipsUpgradeUILogic::ShowUI(const Any& param) {
  const List<int>* both = param.TryGet<List<int>>();
  mSteps = both && both->size() == 2 ? StepsOf((*both)[0], (*both)[1]) : List<AnimationData>();
  // Leaves before the base class shows the window, so no routine starts without a step.
  if (mSteps.empty()) return Close();
  PopUp::ShowUI(param);
  // Set back because an earlier showing may have left it true, and the first touch would then
  // close instead of skip.
  isEndAnimation = false;
  mPlaying = Play();
}
void CollectingShipsUpgradeUILogic::HideUI() {
  // Otherwise the routine would run on behind the hidden window and call Close later.
  if (mPlaying) mPlaying->Stop();
  PopUp::HideUI();
}
void CollectingShipsUpgradeUILogic::OnClose() {
  // ShowEnd sets this flag, so a touch during Play skips to the end and the next one closes.
  if (isEndAnimation) return Close();
  mPlaying->Stop();
  mPlaying = ShowEnd();
}

// From the level that holds the old experience to the one that holds the new. Beyond the last level it stays full.
List<CollectingShipsUpgradeUILogic::AnimationData> CollectingShipsUpgradeUILogic::StepsOf(int before, int after) const {
  List<AnimationData> steps;
  int gained = 0;
  for (const auto& level : CollectionLevels()) {
    // The end belongs to the next level. With levels from 0 to 100 and from 100 to 300, an
    // experience of exactly 100 is at the start of the second.
    const int end = level->Requirement_Exp + level->Show_Exp;
    if (before < end) {
      // With those levels, 50 to 150 gives two steps: the first gains 0 to 50 and the second 50 to
      // 100. Each begins where the last left off, so the number shown grows across levels.
      const int now = std::min(end, after) - before;
      steps.push_back({level, gained, now, level->Show_Exp});
      gained = now;
    }
    // Not left when the gain stops exactly at an end: 50 to 100 adds a second step that gains
    // nothing, so the new level is shown with its bar at 0.
    if (after < end) break;
  }
  const auto levels = CollectionLevels();
  // No step was made because the old experience was already past the last level. From 320 to 350
  // it shows that level full, with +30.
  if (steps.empty() && !levels.empty()) steps.push_back({levels.back(), 0, after - before, levels.back()->Show_Exp});
  if (steps.empty() || after >= steps.back().level->Requirement_Exp + steps.back().level->Show_Exp) return steps;
  // Within one level the gain stands beside what was there before, if there was anything.
  const int start = steps.back().level->Requirement_Exp;
  // From 50 to 150 the last bar runs to 150 - 100 = 50. Within the first level, 20 to 70 fills it
  // to 20 beside +50, and 0 to 70 fills it to 70.
  steps.back().filled = (steps.size() == 1 && before > start ? before : after) - start;
  return steps;
}

// The number is of its badge's metal.
static void Engrave(Label& number, int badge) {
  struct Metal {
    Colour4 top, bottom, edge;
  };
  static constexpr Metal kMetals[] = {{ColourOf(243, 243, 243), ColourOf(168, 172, 174), ColourOf(84, 96, 101)},
                                      {ColourOf(248, 249, 249), ColourOf(183, 194, 193), ColourOf(31, 74, 39)},
                                      {ColourOf(247, 248, 249), ColourOf(185, 192, 198), ColourOf(17, 47, 83)},
                                      {ColourOf(248, 248, 249), ColourOf(190, 187, 196), ColourOf(121, 48, 147)},
                                      {ColourOf(255, 248, 237), ColourOf(177, 133, 48), ColourOf(131, 74, 4)}};
  // The badge's id, from 1, picks the metal. Any other id leaves the number in the style it had.
  if (badge < 1 || badge > int(std::size(kMetals))) return;
  const Metal& metal = kMetals[badge - 1];
  number.applyGradient = true;
  number.gradientTop = metal.top;
  number.gradientBottom = metal.bottom;
  number.effectStyle = Label::Effect::Outline;
  number.effectColor = metal.edge;
}
void CollectingShipsUpgradeUILogic::ShowLevel(const AnimationData& step) {
  // Both views are filled, since Play switches between them within one step.
  lblLevel->text = lblDan->text = ToText(step.level->Level);
  const auto badge = CollectionBadgeOf(step.level->Level);
  if (!badge) return;
  texBadge->path = texBadgeDan->path = PathManager::Get2048CollectingShips(badge->Level_Badge);
  Engrave(*lblLevel, badge->id);
  Engrave(*lblDan, badge->id);
}
void CollectingShipsUpgradeUILogic::ShowProgress(const AnimationData& step, float part) {
  // Cut to whole points, and the bar follows the cut number. At half of a step with start 50, end
  // 100 and filled 50 it shows 25 and +75.
  const int shown = int(part * float(step.filled));
  lblProgressLeft->text = ToText(shown);
  lblProgressCenter->text = Format("+{0}", step.start + int(part * float(step.end - step.start)));
  lblProgressRight->text = Format("/{0}", step.level->Show_Exp);
  sprProgress->fillAmount = step.level->Show_Exp ? float(shown) / float(step.level->Show_Exp) : 1;
}

Routine CollectingShipsUpgradeUILogic::Play() {
  constexpr float kLevel = 1, kBadge = 2;               // seconds
  constexpr int kLevelSound = 147, kBadgeSound = 148;   // in StdUiSound
  for (std::size_t i = 0; i < mSteps.size(); ++i) {
    const auto badge = CollectionBadgeOf(mSteps[i].level->Level);
    // The first step is compared with itself, so the badge the player already had isn't
    // celebrated.
    const auto last = i ? CollectionBadgeOf(mSteps[i - 1].level->Level) : badge;
    const bool isNewBadge = badge && last && badge->id != last->id;
    ShowLevel(mSteps[i]);
    mUpgradeLevel.SetActive(!isNewBadge);
    mUpgradeDan.SetActive(isNewBadge);
    if (isNewBadge) {
      UISoundPlayer::PlayUISound(kBadgeSound);
      // Starts at a fifth of its size, as the tween is told only the goal. It takes half a second;
      // the wait below leaves the badge standing for the rest.
      texBadgeDan->Object().scale = glm::vec3(0.2f);
      TweenScale::Begin(texBadgeDan.Object(), 0.5f, glm::vec3(1)).method = Tweener::Method::BounceOut;
      co_await Seconds(kBadge);
      mUpgradeLevel.SetActive(true);
      mUpgradeDan.SetActive(false);
    }
    // Sounds only if another level follows, so a gain within one level is silent.
    if (i + 1 < mSteps.size()) UISoundPlayer::PlayUISound(kLevelSound);
    // The time stays below kLevel here, so the last full value is drawn by ShowEnd with a part of
    // 1.
    for (float time = 0; time < kLevel; time += gClock.delta) {
      ShowProgress(mSteps[i], time / kLevel);
      co_await NextFrame();
    }
  }
  mPlaying = ShowEnd();
}
Routine CollectingShipsUpgradeUILogic::ShowEnd() {
  constexpr float kRests = 3;
  isEndAnimation = true;
  mUpgradeLevel.SetActive(true);
  // A skip can come while the new badge is up, so both views are put right here.
  mUpgradeDan.SetActive(false);
  ShowLevel(mSteps.back());
  ShowProgress(mSteps.back(), 1);
  co_await Seconds(kRests);
  Close();
}
