// One line for the level, then one for each effect.
#include "port/upgrades/NavalPortScienceUpFrameUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/port/port_buildings.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPScienceLevel.h"
using namespace NavalPortHelper;

const TemplateOf<NavalPortScienceUpFrameUILogic> kTemplate{"NavalPortScienceUpFrame"};

void NavalPortScienceUpFrameUILogic::OnOpen(const Any& param) {
  constexpr int kUnfolds = 90;
  // A parameter that holds no int leaves the former id in place, which is 0 on a new window.
  if (const int* building = param.TryGet<int>()) mnBuildId = *building;
  UISoundPlayer::PlayUISound(kUnfolds);
}
void NavalPortScienceUpFrameUILogic::OnUpdate() {
  Screen::OnUpdate();
  mFoot->CountDown();
}

static List<std::string> LinesOf(const StdNPScienceLevel& level, const char* title) {
  List<std::string> lines{Localise(title, level.ScienceLevel)};
  // The table may write a line break as the two characters backslash and n, so these are turned
  // into real breaks before the split. "A\nB" gives three lines: the level, A inside the effect
  // text, and B alone. The test for size 1 finds the first effect, as the title is then the only
  // line; empty pieces are skipped and don't use up that place.
  for (const std::string& effect : Split(Replace(ToText(level.ScienceDes), "\\n", "\n"), "\n"))
    if (!effect.empty()) lines.push_back(lines.size() == 1 ? Localise("ID_NavalPortScienceEffect", effect) : effect);
  return lines;
}

void NavalPortScienceUpFrameUILogic::ReloadDatas() {
  const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(std::uint32_t(mnBuildId));
  // Without data for the building the window stays as it was.
  if (!building) return;
  // The picture follows the building's level, while all the texts follow its science level.
  if (const auto house = GetBuildLevelData(mnBuildId, int(building->buildinglevel)))
    mHouse->path = "Gui/Icons/Port/" + house->ArtModel;
  const int level = int(building->sciencelevel);
  // Either may be missing: without a current row the left column is empty, and without a next one
  // the right column says that the maximum is reached.
  const auto now = GetBuildScienceData(mnBuildId, level), next = NextScience(mnBuildId, level);
  ShowLines(mCurInfo, now ? LinesOf(*now, "ID_NavaPortCurLevel") : List<std::string>());
  ShowLines(mNextInfo, next ? LinesOf(*next, "ID_NavaPortNextLevel")
                            : List<std::string>{Localise("ID_NavaPortReachTheMaximumLevel")});
  mFoot->Show(PortUpgrade::OfScience(mnBuildId));
}
