// Screens of the lobby.
#include "../opener.h"
#include "data/tables/meta_data.h"
#include "lobby/handbook/HandBookUILogic.h"
#include "lobby/previews/MilitaryFunctionPreviewUILogic.h"
#include "tables/StdFuncitonPreview.h"

static void ShowPreview() {
  // Writes rows 1 and 2 of the preview table, both for function 1, before the screen opens. They
  // differ in rectSize1: "0,0,0" on the first page and "200,160,1" on the second.
  for (int page = 1; page <= 2; ++page)
    SetMetaData(StdFuncitonPreview{.ID = page,
                                   .functionId = 1,
                                   .picName = "crew",
                                   .description = {"ID_Function_Preview_OK"},
                                   .rectPos1 = "0,0,0",
                                   .rectSize1 = page == 1 ? "0,0,0" : "200,160,1"});
  Open<MilitaryFunctionPreviewUILogic>(1);
}
const Opener kOpeners[] = {
    {"MilitaryFunctionPreviewUILogic", ShowPreview},
    {"HandBookUILogic", [] { Open<HandBookUILogic>(); }},
};
