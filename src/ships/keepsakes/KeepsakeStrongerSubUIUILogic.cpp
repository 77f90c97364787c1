// Lets the steps take turns.
#include "ships/keepsakes/KeepsakeStrongerSubUIUILogic.h"

#include "core/lookups/granted_features.h"
#include "data/global/ships/keepsakes.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "ships/keepsakes/ExclusiveInheritSelectSubUILogic.h"
#include "ships/keepsakes/ExclusiveInheritSubUILogic.h"
#include "ships/keepsakes/ExclusiveLevelSubUILogic.h"
#include "ships/keepsakes/ExclusiveRankSubUILogic.h"
#include "ships/keepsakes/ExclusiveStarSubUILogic.h"

// Swaps four pages for one ship's keepsake, with a toggle for each. OnOpen sets the ship, and each
// ShowUI looks up anew which keepsake she wears before it opens the step used last. Taps and
// reopening both go through Show, which sets the toggles and replaces the page when the step has
// changed. Only the keepsake's id is held, so Keepsake() fetches the record at each call.
const TemplateOf<KeepsakeStrongerSubUIUILogic> kTemplate{"Exclusive/KeepsakeStrongerSubUIFrame"};

KeepsakeStrongerSubUIUILogic::KeepsakeStrongerSubUIUILogic() = default;
KeepsakeStrongerSubUIUILogic::~KeepsakeStrongerSubUIUILogic() = default;

Ref<PROTO_KEEPSAKE::TKeepsake> KeepsakeStrongerSubUIUILogic::Keepsake() const {
  return Datas<Keepsakes>().GetKeepsakeByID(mKeepsakeId);
}

void KeepsakeStrongerSubUIUILogic::OnOpen(const Any& param) {
  if (const int* ship = param.TryGet<int>()) mShipId = std::uint32_t(*ship);
  mLast = UpLevel;
}
void KeepsakeStrongerSubUIUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  const auto worn = Datas<Keepsakes>().GetKeepsakeByShipID(mShipId);
  mKeepsakeId = worn ? ToText(worn->KeepsakeID) : "";
  Show(mLast);
}
void KeepsakeStrongerSubUIUILogic::HideUI() {
  PopAllUI();
  // Otherwise the next ShowUI would find mLast still shown and push no page, though PopAllUI has
  // taken it away.
  mShown = None;
  TabPage::HideUI();
}
void KeepsakeStrongerSubUIUILogic::ReloadDatas() {
  mButtons[Inherit].SetActive(GameUtil::IsFunctionGranted(FunctionSwitch::KeepsakeInheritance));
}

UIBase& KeepsakeStrongerSubUIUILogic::PageOf(Step step) {
  switch (step) {
    case UpRank: return *mRank;
    case UpStar: return *mStar;
    case Inherit: return *mInherit;
    default: return *mLevel;
  }
}
void KeepsakeStrongerSubUIUILogic::OnBtnClick() {
  for (int i = 0; i < kSteps; ++i)
    if (mButtons[i]->Value()) return Show(Step(i));
}
void KeepsakeStrongerSubUIUILogic::Show(Step step) {
  for (int i = 0; i < kSteps; ++i) mButtons[i]->SetQuietly(i == step);
  mLast = step;
  // The exchange stores the new step and yields the old one: going from UpRank to UpStar compares
  // 1 with 2 and swaps pages, while a second tap on UpStar compares 2 with 2 and stops here.
  if (std::exchange(mShown, step) == step) return;
  PopAllUI();
  PushUIBase(&PageOf(step));
}
// Lies over the present page: nothing is popped and mShown stays.
void KeepsakeStrongerSubUIUILogic::OpenInheritSelectSubUILogic(bool isLeft) { PushUIBase(&*mInheritSelect, isLeft); }
ExclusiveInheritSubUILogic& KeepsakeStrongerSubUIUILogic::Inheritance() const { return *mInherit; }
