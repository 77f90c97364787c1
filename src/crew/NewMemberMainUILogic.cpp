// Leads through the crew's screens.
#include "crew/NewMemberMainUILogic.h"

#include "core/doors/crew.h"
#include "core/lookups/ship_grades.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/crew/member_news.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/feature_ids.h"
#include "messages/PROTO_MEMBER.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/reading.h"
using namespace FunctionPreviewHelper;

// Keeps a stack of screens for the ship type whose tag is chosen, starting from mService. The Open
// methods push a part; BackUI pops one, or closes the frame if mService is on top. Parts reach
// each other through this frame: the chosen food goes from mChoose by way of Feed to mUpLv.
// ReloadDatas refreshes the frame's own tags and buttons, not the parts.
const TemplateOf<NewMemberMainUILogic> kTemplate{"NewMemberFrame"};

enum { kShipTypes = 6 };
void NewMemberMainUILogic::OnOpen(const Any& param) {
  const int* type = param.TryGet<int>();
  // A type outside 1 to 6, or the one already open, leaves the stack alone. Another type empties
  // it, so that ShowUI starts again from mService.
  if (type && *type >= 1 && *type <= kShipTypes && *type != mCurSelectedTagPage) {
    PopAllUI();
    mCurSelectedTagPage = *type;
  }
}
void NewMemberMainUILogic::ShowUI(const Any& param) {
  CameraEffectManager::EnableCameraBlur();
  Screen::ShowUI(param);
  if (const auto top = GetSubTopUI())
    top->ReloadDatas();   // what lay over it may have changed the crew
  else
    PushUIBase(&*mService);
  AskForCrew();
}
void NewMemberMainUILogic::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraBlur();
}

// A type of ship without anybody may mean that the list hasn't come.
void NewMemberMainUILogic::AskForCrew() {
  // Counts from 0 here, while the tags count from 1. One request is enough, so it stops at the
  // first empty type.
  for (std::uint32_t type = 0; type < kShipTypes; ++type)
    if (Datas<Members>().GetMemberPropList(type, true).empty()) return SendToServerMemberGet();
}

void NewMemberMainUILogic::ReloadDatas() {
  mTags.Fill(kShipTypes, [&](MemberTagItem& tag, int i) {
    tag.mLabel->text = PlayerShipHelper::GetShipTypeName(i + 1);
    tag.mBackground.SetActive(i + 1 == mCurSelectedTagPage);
    tag.mRedPoint.SetActive(MemberHelp::HasTagRedPoint(i + 1));
  });
  // The tags are hidden during a choice, hence the ReloadDatas after the choice is pushed and
  // after it is popped.
  const bool isChoosing = GetSubTopUI() == Weak<UIBase>(&*mChoose);
  mShipTypes.SetActive(!isChoosing);
  mCommanderButton.SetActive(!isChoosing && GetIsFunctionVisible(FuncitonType::ZhiHuiGuan));
  mCommanderRedPoint.SetActive(MemberHelp::GetCommanderListRedPointState());
  mGoToButton.SetActive(GetIsFunctionVisible(FuncitonType::SmallGameMemberRecruit));
}

void NewMemberMainUILogic::OnClickTag(int shipType) {
  if (shipType == mCurSelectedTagPage) return;
  mCurSelectedTagPage = shipType;
  ReloadDatas();
  ReadFromStart(*mRoot);
  // The list of those not serving can stay, as it asks the frame for the type anew; other parts
  // give way to mService.
  if (GetSubTopUI() == Weak<UIBase>(&*mNotServed)) return mNotServed->ShowUI(nullptr);
  PopAllUI();
  PushUIBase(&*mService);
}
void NewMemberMainUILogic::OpenReplace(const std::string& memberId) { PushUIBase(&*mReplace, memberId); }
void NewMemberMainUILogic::OpenPost(int memberType) { PushUIBase(&*mReplace, memberType); }
void NewMemberMainUILogic::OpenUpLv(const std::string& memberId) { PushUIBase(&*mUpLv, memberId); }
void NewMemberMainUILogic::OpenNotServed() { PushUIBase(&*mNotServed); }
void NewMemberMainUILogic::OpenChoose(const std::string& eater, const List<std::string>& chosen) {
  // The eater must be set before the push, since the part's list is made for him.
  mChoose->Choose(eater, chosen);
  PushUIBase(&*mChoose);
  ReloadDatas();
}
void NewMemberMainUILogic::Feed(const List<std::string>& food) {
  // The choice is popped first, so that the training is back on top when the food reaches it.
  BackUI();
  mUpLv->Feed(food);
}

void NewMemberMainUILogic::BackUI() {
  if (GetSubTopUI() == Weak<UIBase>(&*mService)) return Close();
  PopUIBase();
  ReloadDatas();
}

void NewMemberMainUILogic::OnClickCommanderButton() { ShowCommanderList(false); }
void NewMemberMainUILogic::OnClickGoToButton() { QuickUI::ShowQuickUI(QuickUI_MemberRecruit); }
void NewMemberMainUILogic::OnClickPreviewButton() { CheckPreview(FuncitonType::ChengYuan, true); }
void NewMemberMainUILogic::OnClickJump() { QuickUI::ShowQuickUI(QuickUI_MilitarySupplies, std::string("5")); }
