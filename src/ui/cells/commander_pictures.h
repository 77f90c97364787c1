// A commander's large picture, in the skin that he wears, with the effect that belongs to it.
#pragma once
#include <string>

class Texture;

namespace CommanderHelper {
enum PanelType { CrewCell = 1, ListCell = 2, Portrait = 3 };   // each has an effect of its own size
void SetStdMemberSkin(Texture& texture, const std::string& memberObjId, PanelType panel);
void SetStdMemberSkin(Texture& texture, int skinId, PanelType panel);   // an unknown skin changes nothing
void TakeOffSkin(Texture& texture);   // its effect: somebody else is to be shown there
}
