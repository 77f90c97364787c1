// Lists the player's commanders first.
#include "crew/commanders/CommanderListUILogic.h"

#include "core/doors/crew.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/crew/commander_offers.h"
#include "data/global/crew/members.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "ui/common/QuickUI.h"
using PROTO_MEMBER::TMemberProp;

// Lists commanders as cards, the player's own first, narrowed to the chosen country. ReloadDatas
// builds mCommanders, and ShowCard looks cards up in it by index, so the list has to be complete
// before the grid is filled. JumpCommonder scrolls to one commander in that same order.
const TemplateOf<CommanderListUILogic> kTemplate{"CommanderListFramenew"};

void ShowCommanderList(bool isRecommend) { Open<CommanderListUILogic>(isRecommend); }
const QuickUI::Jump kJump{QuickUI_Specific_Commonder, FunctionPreviewHelper::ZhiHuiGuan, [](const Any& argument) {
                            Open<CommanderListUILogic>().JumpCommonder(QuickUI::NumberIn(argument, 0));
                          }};

void CommanderListUILogic::ShowUI(const Any& param) {
  CameraEffectManager::EnableCameraBlur();
  // Set before the base class shows the screen, so that cards filled from then on know of it.
  // Recommendations appear only while the player has no commander.
  mShowRecommend = Datas<Members>().GetCommanderCount() == 0;
  Screen::ShowUI(param);
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::ZhiHuiGuan);
}
void CommanderListUILogic::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraBlur();
}

void CommanderListUILogic::ReloadDatas() {
  mCommanders = Where(Commander::GetCommanderList(), [&](auto& row) { return mCountries->Has(row->memberid); });
  const auto place = [this](const StdMemberProp& row) {
    // False sorts before true, so an engaged commander at place 12 comes ahead of one not engaged
    // at place 3.
    return std::pair(!Datas<Members>().GetCommanderProp(row.memberid), mCountries->PlaceOf(row.memberid));
  };
  Sort(mCommanders, [&](auto& a, auto& b) { return place(*a) < place(*b); });
  mCards.Fill(mCommanders.size());
  mCountries->Show();
}
void CommanderListUILogic::OnCountry() {
  ReloadDatas();
  // The list now holds other commanders, so the old scroll position would mean nothing.
  mCards.ShowFromStart();
}
void CommanderListUILogic::ShowCard(CommanderListCell& card, int i) {
  card.ReloadData(mCommanders[std::size_t(i)], mShowRecommend);
}

Routine CommanderListUILogic::JumpCommonder(int id) {
  constexpr int kPerLine = 5;
  co_await Seconds(1);   // the list has come up by then
  const auto found =
      std::find_if(mCommanders.begin(), mCommanders.end(), [=](auto& row) { return row->memberid == id; });
  // Also the way out when the chosen country leaves him out of the list.
  if (found == mCommanders.end()) co_return;
  ScrollView& scroll = *mCards.GetParentScrollView();
  // Rounds up: 23 commanders at five a line take 5 lines.
  const float lines = float((int(mCommanders.size()) + kPerLine - 1) / kPerLine);
  const float inView = scroll.GetPanel().FinalClipRegion().w / mCards->Get<Grid>()->cellHeight;
  const float above = float((found - mCommanders.begin()) / kPerLine) + 0.5f - inView / 2;
  // A list that fits the view has nothing to scroll, and the test also keeps the divisor above
  // zero. The clamp holds the first and last lines at the ends.
  if (lines > inView) scroll.SetDragAmount(0, std::clamp(above / (lines - inView), 0.f, 1.f));
}
