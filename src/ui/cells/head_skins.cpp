/*
 * Changes between a still picture and a moving figure: an animation empties the picture's path,
 * and without one the figure is hidden.
 */
#include "ui/cells/head_skins.h"

#include "engine/widgets/effect_picture.h"
#include "tables/StdHeadSkin.h"

void ShowFigure(SkeletalFigure& figure, Texture& picture, const Row<StdHeadSkin>& skin) {
  const bool moves = skin && !skin->SpinAnimation.empty();
  figure.Object().SetActive(moves);
  if (!moves) return;
  figure.figure = skin->SpinAnimation;
  picture.path.clear();
}
