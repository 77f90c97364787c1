// The lists of guides, Datas/…/NAME.txt: a control and a step of the rules in each line,
// "NavalPortMainFrame/Task|102001"; backslashes may join the names as well.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_object.h"

template <RecordType Step>
struct GuideStep {
  std::string target;   // the path of a node; empty: it is only told
  Row<Step> step;
};

Weak<SceneObject> ShownControl(const std::string& path);   // none while another screen lies over its own

template <RecordType Step>
List<GuideStep<Step>> ReadGuideSteps(const std::string& file) {   // without lines that name no step
  List<GuideStep<Step>> steps;
  for (const std::string& line : Split(ReadFile(AssetFile(file)).value_or(""), "\n")) {
    const List<std::string> fields = Split(line, "|");
    const auto step = fields.size() > 1 ? FindMetaData<Step>(ParseOrZero(Trim(fields[1]))) : Row<Step>();
    if (step) steps.push_back({Replace(std::string(Trim(fields[0])), "\\", "/"), step});
  }
  return steps;
}
