// A captain's figure moves where his skin has an animation. It stands at the place of the picture, in a node
// "SpinAnimation" with the component SkeletalFigure.
#pragma once
#include "data/tables/meta_data.h"

class SkeletalFigure;
class Texture;
struct StdHeadSkin;

void ShowFigure(SkeletalFigure& figure, Texture& picture, const Row<StdHeadSkin>& skin);   // none: the picture stays
