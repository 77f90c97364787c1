/*
 * Draws one space of the board. SetLattice gives a cell its number and place and clears the marks
 * of the space it showed before; ReloadDatas then draws the ground, the picture on it and its card
 * from the grid record and the box rules. The remaining calls change single marks on top, such as
 * the count of ships or the frame, and a click is handed to the game screen.
 */
#include "minigames/voyage/SLGRichManGameLattice.h"

#include <cmath>

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/worldmap/voyage_places.h"
#include "engine/widgets/tween.h"
#include "minigames/voyage/RichManGameUILogic.h"
#include "tables/StdRichManBox.h"
#include "tables/StdRichManBoxCard.h"
#include "ui/framework/objects.h"
using namespace PROTO_SOCIAL_RICH_MAN;

// Cells are filled again when the country changes, so the marks are reset here. The number and the
// position must be set before ShowWay and ReloadDatas, which read them.
void SLGRichManGameLattice::SetLattice(int id, glm::vec3 place) {
  mLatticeId = id;
  mRoot->position = place;
  ShowNowPos(false);
  RefreshPlayerNum(0);
  UseItemActive(None);
  SetShowBuffEffect("");
  ShowWay();
  ReloadDatas();
}
// The way is a strip laid from this space to the next: as long as the distance, centred half way
// and turned along it. With the next space at (130, 130) from here, it is about 184 long, lies at
// (65, 65) and is turned by 45 degrees. It is hidden if the next space belongs to another country.
void SLGRichManGameLattice::ShowWay() {
  const int next = Voyage::GetNextLatticeID(mLatticeId, false);
  mWay.SetActive(Voyage::GetCountryID(next) == Voyage::GetCountryID(mLatticeId));
  const glm::vec3 way = Owner<SLGRichManGameMap>().PlaceOf(next) - mRoot->position;
  mWay->width = glm::length(way);
  mWay.Object().position = way / 2.f;
  mWay.Object().SetAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
}

void SLGRichManGameLattice::ReloadDatas() {
  const auto grid = Voyage::GridOf(mLatticeId);
  const auto box = Voyage::BoxOf(mLatticeId);
  // The defaults come first: without a grid or box the space stays plain sea, and nothing of an
  // earlier drawing is left.
  mGround->spriteName = "grid_sea";
  mAttribute->spriteName = "";
  mLabel->text = "";
  mCardResource.SetActive(false);
  if (!grid || !box) return;
  // These two kinds take their ground from the owner: nobody, the player himself or someone else.
  // The others take it from the box rules.
  if (Voyage::IsOfKind(*grid, RichManGridType_Room) || Voyage::IsOfKind(*grid, RichManGridType_Arean1)) {
    const std::string owner = ToText(grid->GirdOwner);
    mGround->spriteName = owner.empty()                       ? "dfw_gz_lan"
                          : owner == Datas<Player>().RoleId() ? "dfw_gz_lv"
                                                              : "dfw_gz_hong";
    mAttribute->spriteName = box->BoxResource1;
    mLabel->text = ToText(box->BoxDescribe);
  } else {
    const bool hasMark = grid->GirdType == RichManGridType_Special || grid->GirdType == RichManGridType_StartPoint ||
                         grid->GirdType == RichManGridType_EndPoint;
    mGround->spriteName = box->BoxResource1;
    mAttribute->spriteName = hasMark ? box->BoxResource2 : "";
  }
  const auto card = FindMetaData<StdRichManBoxCard>(int(grid->CardId));
  mCardResource.SetActive(grid->CardId && card);
  if (card) mCardResource->path = PathManager::GetRichManGamePath(card->CardEffectPicture);
}
// One ship needs no number: 1 gives an empty text, 2 gives "x2".
void SLGRichManGameLattice::RefreshPlayerNum(int count) { mPlayerNum->text = count > 1 ? Format("x{0}", count) : ""; }
void SLGRichManGameLattice::ShowNowPos(bool isShown) { mNowPosBg.SetActive(isShown); }
void SLGRichManGameLattice::SetShowBuffEffect(const std::string& effect) { GameUtil::CreateParticle2(mBuff, effect); }

void SLGRichManGameLattice::ShowScoreGetEffect() {
  const auto effect = GameUtil::CreateParticleGameObject(mRoot, "YRLA_fx_ui_RichManGameFrame_jifentiaodong");
  if (!effect) return;
  if (const auto score = GetUIComponet<Label>(*effect, "Score"))
    score->text = Format("+{0}", Voyage::Param(ERichManParamID_AddScore));
  effect->position = {0, 10, 1};
  Replay(effect);
  // The change from 1 to 1 alters nothing; it is there to run the callback that hides the effect
  // once the move is over.
  TweenValue::Begin(*effect).Move(*effect, {0, 70, 1}, 0.7f).Change(1, 1, 0.01f, [effect](float) {
    if (effect) effect->SetActive(false);
  });
}

void SLGRichManGameLattice::UseItemActive(FrameKind kind) {
  mFrame = kind;
  GameUtil::CreateParticle2(mUseItme, kind == None     ? ""
                                      : kind == Usable ? "YRLA_ui_RichManGameFrame_xuankuang"
                                                       : "YRLA_ui_RichManGameFrame_xuankuang_2");
}
void SLGRichManGameLattice::OnClick() { Owner<RichManGameUILogic>().OnLattice(*this); }
