// Fills the cards; their bars and steps grow into place.
#include "ships/tree/ShipIntroduceUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "guide/tasks/GuidTask.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdShipIntroduction.h"

// Shows a card for each row of StdShipIntroduction, with bars for three properties and up to five
// steps of difficulty. ReloadDatas sorts the rows by id and fills the cards, and each card starts
// its own animations in Init. OnUpdate then shades cards by the guide's current step, relying on
// that order. When the page hides, it tells its opener through onClosed.
const TemplateOf<ShipIntroduceUILogic> kTemplate{"ShipIntroduce"};

void ShipIntroduceUILogic::ReloadDatas() {
  // The order by id matters beyond looks: OnUpdate takes a card's index as the index into kSteps.
  const List<Row<StdShipIntroduction>> types = SortedBy(&StdShipIntroduction::id, EveryRow<StdShipIntroduction>());
  mIntroduceList.Fill(types.size(), [&](IntroduceItem& card, int i) { card.Init(*types[i]); });
}

// A guide speaks of the first types, one by one; the other two lie in the shade meanwhile.
void ShipIntroduceUILogic::OnUpdate() {
  constexpr int kSteps[][2]{{50003, 1900010}, {50004, 1900020}, {50005, 1900030}};
  constexpr int kTypes = std::size(kSteps);
  const int step = GuidTask::Current();
  // Each pair holds two steps that belong to one card. Step 50004 gives card 1, so cards 0 and 2
  // are shaded. When no pair matches, the index is 3 and no card is.
  const auto told = std::ranges::find_if(kSteps, [step](auto& steps) { return steps[0] == step || steps[1] == step; });
  const int card = int(told - kSteps);
  for (int i = 0; i < std::min(kTypes, mIntroduceList.Size()); ++i)
    mIntroduceList[i].mMask.SetActive(card < kTypes && card != i);
}

void ShipIntroduceUILogic::HideUI() {
  Screen::HideUI();
  // Called after the page itself is hidden; an opener that set nothing is passed over.
  if (onClosed) onClosed();
}

void ShipIntroduceUILogic::ShipPropIntroduceItem::Init(int value, bool isUnlocked) {
  mPropTitle->color = isUnlocked ? Colour4() : Colour4{0.5f, 0.5f, 0.5f, 1};
  mPropBg.SetActive(isUnlocked);
  mPropBg->width = 0;
  // The value is a percentage of mWhole: 45 of a width of 200 gives 90. The width was set to 0
  // just before, so that a refilled card grows its bar from nothing again.
  TweenWidth::Begin(mPropBg.Object(), 1, float(mWhole->width) * float(value) / 100).method = Tweener::Method::EaseOut;
}

void ShipIntroduceUILogic::IntroduceItem::Init(const StdShipIntroduction& type) {
  // The rows' ids follow neither the numbers of the types nor the order of the tree's tabs, hence
  // this table. Ids start at 1, so the first entry is a filler, and an id outside the table leaves
  // the sprite as it is.
  constexpr int kTypes[]{0,
                         Ship_Type_XunYangJian,
                         Ship_Type_ZhanLieJian,
                         Ship_Type_QuZhuJian,
                         Ship_Type_QianTing,
                         Ship_Type_HangMu};   // by the rows' ids
  const auto role = Datas<Player>().PlayerInfo;
  GetGameObject()->name = Format("Type{0}", type.id);   // a guide points at it
  // Without the player's data the level counts as not reached. A card is thus in one of three
  // states: not open yet, open but locked by level, or unlocked.
  const bool isOpen = type.open == 1, isReached = role && int(role->Level) >= type.unlock_star;
  const bool isUnlocked = isOpen && isReached;
  mShipName->text = ToText(type.ship_name);
  mShipTitle->text = Localise(type.ship_location);
  mShipDesc->text = ToText(type.ship_describe);
  if (type.id >= 1 && type.id < int(std::size(kTypes)))
    mShipTypeSprite->spriteName = GameUtil::GetUIShipType(kTypes[type.id], false);
  mShip->path = PathManager::GetShipIntroIconPath(type.picture);

  mReach->Init(type.attack_distance, isUnlocked);
  mReach->mPropTitle->text = Localise("ID_ShipAttackDis");
  mProtection->Init(type.protect, isUnlocked);
  mProtection->mPropTitle->text = Localise("ID_ShipProtect");
  mManoeuvre->Init(type.maneuver, isUnlocked);
  mManoeuvre->mPropTitle->text = Localise("ID_ShipManauver");
  mReach->mPropBg->color = ColourOf(76, 109, 204);
  mProtection->mPropBg->color = ColourOf(214, 141, 87);
  mManoeuvre->mPropBg->color = ColourOf(200, 67, 67);

  mShipHardItem.Fill(5, [&](ShipHardItem& step, int i) {
    step.mHardBg->spriteName = isUnlocked ? "上手难度_2" : "上手难度_3";
    step.mHard.SetActive(isUnlocked && i < type.difficulty);
    // All steps start at no size, and PlayTweenScale grows those that count; without it they would
    // stay invisible.
    step.mHard.Object().scale = glm::vec3(0);
  });
  mLockObject.SetActive(isOpen && !isReached);
  // The same number is the level needed and the count of stars shown; once the level is reached,
  // none are left.
  mLockStarsItem.Fill(isReached ? 0 : type.unlock_star, [](Star&, int) {});
  mHoldOn.SetActive(!isOpen);
  mHoldOnLabel.SetActive(!isOpen);

  mShipTypeBase->scale = glm::vec3(0);
  TweenScale::Begin(*mShipTypeBase, 0.5f, glm::vec3(1)).method = Tweener::Method::BounceOut;
  // A locked card passes 0, so its steps don't grow.
  PlayTweenScale(isUnlocked ? type.difficulty : 0);
}

Routine ShipIntroduceUILogic::IntroduceItem::PlayTweenScale(int count) {
  // With difficulty 3 the steps start at 0.5, 1 and 1.5 seconds; each takes 0.3, so one is done
  // before the next begins. The size is read again after each wait, which keeps the index inside a
  // list refilled meanwhile.
  for (int i = 0; i < std::min(count, mShipHardItem.Size()); ++i) {
    co_await Seconds(0.5f);
    TweenScale::Begin(mShipHardItem[i].mHard.Object(), 0.3f, glm::vec3(1));
  }
}
