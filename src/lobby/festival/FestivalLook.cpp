// Puts festival pictures over widgets of the lobby, by StdFestival.
#include "lobby/festival/FestivalLook.h"

#include "core/device/game_prefs.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/scene_objects.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "tables/StdFestival.h"
#include "ui/framework/screen.h"

static std::string PictureOf(const std::string& name) { return "Gui/Icons/Festival/" + name; }

static glm::vec3 PlaceIn(const std::string& text) {   // "12,-40,0"; anything else: 0, 0, 0
  const List<std::string> parts = Split(text, ",");
  if (parts.size() != 3) return glm::vec3(0);
  return {ParseOrZero<float>(parts[0]), ParseOrZero<float>(parts[1]), ParseOrZero<float>(parts[2])};
}

void FestivalLook::SetFestivalData() {
  const auto festival = FindMetaData<StdFestival>(GameUtil::GetStdGlobalVariablesInt(Variable::LobbyFestival));
  const Weak<SceneObject> screen = Owner<UIBase>().GetGameObject();
  if (festival) {
    mChangeIcon->path = PictureOf(festival->ChangeBg1);
    mOrnamentGround->path = PictureOf(festival->ChangeBg2);
    mOrnamentIcon->path = PictureOf(festival->ChangeBg3);
  }
  const auto column = [&](const char* name, int n) { return GetProperty(festival, Format("{0}{1}", name, n)); };
  const auto text = [&](const char* name, int n) { return column(name, n).Get<std::string>(); };
  for (int n = 1; festival && n <= std::min(festival->Count, 12); ++n) {
    const std::string holder = text("OriResParent", n), widget = text("OriResWidget", n);
    const auto found =
        GameUtil::FindSubGameObject(holder.empty() ? screen : GameUtil::FindSubGameObject(screen, holder), widget);
    const auto original = found ? found->Get<Widget>() : Weak<Widget>();
    if (original)
      mReplaced.push_back({original, text("TarRes", n), PlaceIn(text("TarResPostion", n)),
                           column("TarResMakePixelPerfect", n).Get<std::int32_t>() == 1});
  }
}

void FestivalLook::Replace(FestivalUIResourceData& widget) {
  SceneObject& original = widget.original->Object();
  SceneObject& object = original.NewChild("Festival");   // below it: a grid would give it a place of its own
  if (widget.place != glm::vec3(0)) object.position = widget.place - original.position;
  Texture& picture = object.Add<Texture>();
  picture.path = PictureOf(widget.picture);
  picture.pivot = widget.original->pivot;
  picture.depth = widget.original->depth;
  picture.width = widget.original->width;
  picture.height = widget.original->height;
  if (widget.isOwnSize) picture.MakePixelPerfect();
  widget.replacement = &picture;
}

void FestivalLook::SetFestivalUI() {
  const bool isFestival = GameUtil::GetStdGlobalVariablesInt(Variable::LobbyFestival) > 0;
  mChangeButton.SetActive(isFestival);
  mOrnament.SetActive(isFestival);
  if (!isFestival) return;
  if (!std::exchange(mIsRead, true)) {
    SetFestivalData();
    mIsFestive = GamePrefs::GetIntValue(PrefsType_FestivalResource, 0) == 1;
  }
  mChangeButton.SetText(Localise(mIsFestive ? "ID_CommonMainUITips" : "ID_FestivalMainUITips"));
  for (auto& widget : mReplaced) {
    if (!widget.original) continue;
    if (mIsFestive && !widget.replacement) Replace(widget);
    widget.original->SetEnabled(!mIsFestive);
    if (widget.replacement) widget.replacement->SetEnabled(mIsFestive);
  }
}

void FestivalLook::OnClickFestivalChange() {
  mIsFestive = !mIsFestive;
  GamePrefs::SetIntValue(PrefsType_FestivalResource, mIsFestive ? 1 : -1);
  SetFestivalUI();
}

// The ornament turns until it is touched.
void FestivalLook::OnClickFu() {
  mIsStill = !mIsStill;
  const auto turn = mOrnamentIcon.Object().Get<TweenRotation>();
  if (!turn) return;
  turn->SetEnabled(!mIsStill);
  if (mIsStill) turn->Object().SetAngles(glm::vec3(0));
}
