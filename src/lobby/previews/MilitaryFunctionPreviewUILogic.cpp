// Leafs through the pages that the rules have for a feature; the last one is remembered as seen.
#include "lobby/previews/MilitaryFunctionPreviewUILogic.h"

#include <cmath>

#include "core/device/path_manager.h"
#include "core/scenes/geometry.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/queries.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "tables/StdFuncitonPreview.h"
#include "tables/StdFunctionUnlock.h"

// Shows the StdFuncitonPreview rows of one feature, a page at a time. OnOpen() picks the rows and
// goes to the first, ReloadDatas() fills the widgets from the page at mShowIndex, and the button
// either moves the index on and reloads or, after the last page, marks the feature as seen and
// closes. Meanwhile OnUpdate() changes the size of the frames round the highlighted parts.
static const TemplateOf<MilitaryFunctionPreviewUILogic> kTemplate{"MilitaryRankFunctionPreview"};

void MilitaryFunctionPreviewUILogic::OnOpen(const Any& param) {
  if (const int* feature = param.TryGet<int>()) mFeature = *feature;
  mShowIndex = 0;
  mPages = RowsWhere(&StdFuncitonPreview::functionId, mFeature);
}

void MilitaryFunctionPreviewUILogic::ReloadDatas() {
  if (mShowIndex >= int(mPages.size())) return;
  const StdFuncitonPreview& page = *mPages[mShowIndex];
  const auto feature = GetMetaData<StdFunctionUnlock>(mFeature);
  // With three pages, index 2 is the last: the page label reads 3/3 and the button gets the OK
  // caption.
  const bool isLast = mShowIndex + 1 == int(mPages.size());
  mTitle->text = feature ? ToText(feature->funcName) : "";
  mWords->text = page.description;
  mPicture->path = PathManager::GetFunctionPreviewTexturePath(page.picName);
  mPage->text = mPages.size() > 1 ? Format("{0}/{1}", mShowIndex + 1, mPages.size()) : "";
  mNextButton.SetText(Localise(isLast ? "ID_Function_Preview_OK" : "ID_Function_Preview_NextStep"));
  // Both are called before the results are joined: inside the || the second would be skipped
  // whenever the first shows, and would keep the last page's frame.
  const bool first = mHighlights[0]->Show(page.rectPos1, page.rectSize1, mPicture->path);
  const bool second = mHighlights[1]->Show(page.rectPos2, page.rectSize2, mPicture->path);
  mMask.SetActive(first || second);
}

bool MilitaryFunctionPreviewUILogic::Highlight::Show(const std::string& placeText, const std::string& sizeText,
                                                     const std::string& picture) {
  const glm::vec3 place = GameUtil::ConvertVector(placeText), size = GameUtil::ConvertVector(sizeText);
  SetRootActive(size != glm::vec3(0));
  if (size == glm::vec3(0)) return false;
  Panel& window = mWindow->GetOrAdd<Panel>();
  window.clipping = true;
  // The same picture is drawn once more, clipped to this rectangle.
  window.baseClipRegion = {place.x, place.y, size.x, size.y};
  mPicture->path = picture;
  mFrame.Object().position = {place.x, place.y, 0};
  mSize = size;
  // Gives the frame its new size at once instead of the last page's until the next update.
  Breathe(0);
  return true;
}
void MilitaryFunctionPreviewUILogic::Highlight::Breathe(int wider) {
  constexpr int kRim = 27;
  mFrame->width = std::floor(mSize.x) + float(kRim + wider);
  mFrame->height = std::floor(mSize.y) + float(kRim + wider);
}

void MilitaryFunctionPreviewUILogic::OnUpdate() {
  Screen::OnUpdate();
  constexpr int kWider[] = {8, 6, 4, 2, 0, 2, 4, 6, 8};   // for a tenth of a second each
  mSeconds += gClock.delta;
  // After 1.25 seconds the step is 12, 12 % 9 is 3, and the frame is 2 wider. The row begins and
  // ends with 8, so it repeats without a jump.
  for (auto& highlight : mHighlights) highlight->Breathe(kWider[int(mSeconds * 10) % std::size(kWider)]);
}

void MilitaryFunctionPreviewUILogic::OnClickNextStepButton() {
  if (mShowIndex + 1 < int(mPages.size())) {
    ++mShowIndex;
    return ReloadDatas();
  }
  // A feature without pages is not marked, since nothing of it was shown.
  if (!mPages.empty()) FunctionPreviewHelper::AddPreviewState(mFeature);
  Close();
}
