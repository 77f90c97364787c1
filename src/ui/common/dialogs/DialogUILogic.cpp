// The dialogs that ask the player.
#include "ui/common/dialogs/DialogUILogic.h"

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/stages/where.h"
#include "core/timers.h"
#include "data/global/player/money.h"
#include "engine/scene/clock.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touch_count.h"
#include "engine/widgets/tween.h"
#include "ui/framework/objects.h"
#include "ui/gamepad/question.h"

const TemplateOf<DialogUILogic> kDialog{"DialogFrame"};
const TemplateOf<LoadingDialog> kLoadingDialog{"DialogFrame"};
const TemplateOf<NewDialogUILogic> kNewDialog{"NewDialogFrame"};
const TemplateOf<CostDialogUILogic> kCostDialog{"CostDialogFrame"};

AnyDialog::AnyDialog() = default;
AnyDialog::~AnyDialog() = default;

// True only for a record that forbids closing without an answer. No parameter, one of another type
// or a null record all give false.
bool AnyDialog::CantWait(const Any& param) const {
  const auto* data = param.TryGet<Ref<DialogData>>();
  return data && *data && !(*data)->mCanBackOneByOne;
}

// Opened without a parameter, the dialog has no record and asks nothing, which is why the update
// and answer methods check mData. IsEitherOr reads the record, so the check for null must stand
// before it.
void AnyDialog::OnOpen(const Any& param) {
  mData = param ? param.Get<Ref<DialogData>>() : nullptr;
  mUpdateTime = mData ? float(mData->mTimer) : 0;
  mRoot->GetOrAdd<Question>().isEitherOr = mData && IsEitherOr();
  if (mData) Ask();
}

void AnyDialog::Ask() {
  static constexpr Label::Align kColumns[] = {Label::Align::Left, Label::Align::Centre, Label::Align::Right};
  // mPivot counts row by row in threes, so the remainder is the column: 3 is left, 4 centre, 8
  // right (8 % 3 = 2).
  mDescription->alignment = kColumns[mData->mPivot % 3];
  ShowTexts();
  // Comes after the texts are set, so that the view is reset with the new question in it.
  if (auto scroll = mScrollView ? mScrollView->Get<ScrollView>() : nullptr) {
    scroll->contentPivot = Pivot(mData->mPivot);
    scroll->ResetPosition();
  }
  GildButtons();
  mTwoShow.SetActive(HasTwoButtons());
  mCancelButton.SetActive(HasTwoButtons());
  mCloseButton.SetActive(HasTwoButtons() && mData->mCanBackOneByOne);
  // Must follow the lines that switch the buttons on, because an override may hide the close
  // button again.
  PlaceButtons();
  mToggleButton.SetActive(bool(mData->mToggleCallback));
  // The tick is also the state that OnClickOKButton reads, so each question starts unticked.
  mToggleSprite.SetActive(false);
}

// Runs when the question is asked and again on each update, so mRelfashCallback is called that
// often too and should be cheap.
void AnyDialog::ShowTexts() {
  if (mTitle) mTitle->text = mData->mTitle;
  mDescription->text = mData->mRelfashCallback ? mData->mRelfashCallback() : mData->mDesc;
  mOKLabel->text = mData->mOKDesc;
  mCancelLabel->text = mData->mCancelDesc;
  if (mToggleLabel) mToggleLabel->text = mData->mToggleDesc;
}

void AnyDialog::GildButtons() {
  // The member remembers how the buttons are coloured now, and the swap happens only when the new
  // record differs. After a golden cancel, an ordinary question swaps once and restores the
  // template; a second ordinary one changes nothing.
  if (std::exchange(mIsCancelGolden, mData->mIsCancelGolden) == mData->mIsCancelGolden) return;
  std::swap(mOKButton->normalSprite, mCancelButton->normalSprite);
  std::swap(mOKLabel->color, mCancelLabel->color);
}

void AnyDialog::PlaceButtons(glm::vec2 ok, glm::vec2 cancel) {
  if (mData->mIsBtnInverse) std::swap(ok, cancel);
  mOKButton.Object().position = glm::vec3(ok, 0);
  mCancelButton.Object().position = glm::vec3(cancel, 0);
}

// A step that the tutorial insists on lets only the objects of its own layer be touched.
void AnyDialog::FollowGuide() {
  // Without such a step the objects go back to CameraLayer(), which differs for the dialog over
  // the loading screen.
  const int layer = IsLiftedBy(ForcedGuideStep()) ? LAYER_MASK_UI_GUID : CameraLayer();
  // The OK button's layer stands for all four objects, so they must be moved together. This keeps
  // the walk below to the updates where the layer changes.
  if (mOKButton.Object().layer == layer) return;
  for (const Weak<SceneObject>& object : {Weak<SceneObject>(mOKButton), Weak<SceneObject>(mCancelButton),
                                          Weak<SceneObject>(mCloseButton), Weak<SceneObject>(mMask)})
    if (object) SetLayer(*object, layer);
}

void AnyDialog::OnUpdate() {
  Screen::OnUpdate();
  if (!mData) return;
  // A question that is no longer due closes without running either callback.
  if (mData->mIsDue && !mData->mIsDue()) return Close();
  FollowGuide();
  ShowTexts();   // whoever asks may change the record meanwhile
  // Must come after ShowTexts, which writes the plain cancel caption and would wipe out the
  // seconds.
  if (mData->mTimer > 0) CountDown();
}

// With mTimer 5 the caption starts at "(5)" and shows "(0)" during the last second. Once the rest
// drops below zero, cancel is pressed for the player, and the negative value keeps that from
// happening twice.
void AnyDialog::CountDown() {
  if (mUpdateTime < 0) return;   // it has cancelled itself
  mCancelLabel->text = mData->mCancelDesc + Format("({0})", int(mUpdateTime));
  mUpdateTime -= gClock.delta;
  if (mUpdateTime < 0) OnClickCancelButton();
}

// What an answer sets off may open the next screen, so it waits until this one has gone.
static void AfterClosing(const UIBase& dialog, Callback answer) {
  // With a closing animation of 0.3 seconds the answer runs after 0.4.
  GameManager::TimeManager().RegisteTime(0.1f + dialog.GetAnimationTime(), std::move(answer));
}

void AnyDialog::OnClickOKButton() {
  Close();
  if (!mData) return;
  // The record and the tick are captured now, because a new question may replace mData and clear
  // the tick before a delayed answer runs. The toggle's callback comes after that of OK.
  const auto answer = [data = mData, isTicked = mToggleSprite.IsActive()] {
    data->mOKCallback();
    if (isTicked) data->mToggleCallback();
  };
  mData->ResponseAtOnce ? answer() : AfterClosing(*this, answer);
}

// Also reached from the countdown, so an override answers for both. Unlike OK, it waits for the
// dialog to go whatever ResponseAtOnce says.
void AnyDialog::OnClickCancelButton() {
  Close();
  if (mData) AfterClosing(*this, [data = mData] { data->mCancelCallback(); });
}

void AnyDialog::OnToggleButton() { mToggleSprite.SetActive(!mToggleSprite.IsActive()); }

void DialogUILogic::Ask() {
  AnyDialog::Ask();
  // The full size is read only once, with zero meaning not yet. A question asked while the dialog
  // is still growing would otherwise take a size between half and full as the full one, and the
  // dialog would shrink from then on.
  if (mFullScale == glm::vec3(0)) mFullScale = mRoot->scale;
  mRoot->scale = mFullScale * 0.5f;
  TweenScale::Begin(*mRoot, 0.1f, mFullScale);
}

// Whoever closed the news that the connection is lost for good would be left in a dead lobby.
void AnyDialog::OnClose() {
  if (!mData || mData->mCanBackOneByOne) Close();
}

// Two buttons stand on either side of the middle, OK on the right unless the record inverts them;
// a single OK stands in the middle.
void DialogUILogic::PlaceButtons() {
  if (HasTwoButtons())
    AnyDialog::PlaceButtons({106, -120}, {-106, -120});
  else
    mOKButton.Object().position = {0, -120, 0};
  if (IsAtTitle()) mCloseButton.SetActive(false);
}

int LoadingDialog::CameraLayer() const { return LAYER_UI_LOADING; }

void NewDialogUILogic::PlaceButtons() {
  if (HasTwoButtons())
    AnyDialog::PlaceButtons({125, -100}, {-125, -100});
  else
    mOKButton.Object().position = {0, -100, 0};
}

void CostDialogUILogic::Ask() {
  NewDialogUILogic::Ask();
  // Ask relies on the record being a CostDialogData; open this dialog with no other kind.
  const auto cost = mData.As<CostDialogData>();
  mIcon->spriteName = GameUtil::GetCurrencyIcon(cost->mMoneyType);
  mNum->text = ToText(cost->mMoneyNum);
}
void CostDialogUILogic::OnUpdate() {
  NewDialogUILogic::OnUpdate();
  // Copied on each update, like the texts of the base, so changes to the record show at once. The
  // check covers a dialog that was opened without a record.
  if (const auto cost = mData.As<CostDialogData>()) mDesc2->text = cost->mDesc2;
}
void CostDialogUILogic::PlaceButtons() {
  if (HasTwoButtons())
    AnyDialog::PlaceButtons({110, -165}, {-110, -165});
  else
    mOKButton.Object().position = {0, -100, 0};
}
