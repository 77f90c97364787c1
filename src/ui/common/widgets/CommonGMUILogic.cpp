// Operators' commands by name, with a field for each of their values. They come from GM/gm_cmd_set_depot.xml and
// GM/gm_cmd_set_arena.xml in the data folder; the server of the assets has them too. Open it with the console's command
// "gmlist"; only builds for developers have it.
#ifndef NDEBUG
#include "core/assets/resources.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "ui/common/widgets/operator_lines.h"
#include "ui/framework/screen.h"

namespace {
// Shows sets of commands as buttons and sends the chosen one with the values typed in. LoadGm
// reads a file into Nodes, fills the list and chooses the first set; InitParamList then makes the
// fields, and OnClickSend joins them into one line. The cells and mChosen are indices into Nodes,
// so a new list must be followed by a new choice. A file that yields no sets is fetched from the
// server, and the operator opens the list again afterwards.
class CommonGMUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override { OnClickMainUI(); }

 private:
  struct PrefabGm : GUIGridCell {
    // The list is filled in the order of Nodes, so the cell's index is that of its set.
    void OnClick() { Owner<CommonGMUILogic>().InitParamList(Index()); }
    Click mButton{this, ".", &PrefabGm::OnClick};
  };
  struct Prefabparam : GUIGridCell {
    Child<Label> mName{this, "lbl_GmparamTxt"};
    Child<InputField> mInput{this, "inp_ParamInput"};
  };

  void OnClickMainUI() { LoadGm("gm_cmd_set_depot.xml"); }
  void OnClickArena() { LoadGm("gm_cmd_set_arena.xml"); }
  void LoadGm(const std::string& name) {
    const std::string file = Format("{0}GM/{1}", PathManager::GetPersistentPath(), name);
    Nodes = ReadCommandSets(GameUtil::GetStringFromFile(file));
    if (Nodes.empty()) return Download(name, file);
    mSets.Fill(Nodes.size(), [&](PrefabGm& cell, int i) { cell.mButton.SetText(Nodes[i].name); });
    InitParamList(0);
  }
  void Download(const std::string& name, const std::string& file) {
    const std::string& server = ResourceManagerSubsystem::Package().Server();
    if (server.empty()) return ShowToast("There is no GM/" + name);
    // The reply may come when the screen is gone: the callback holds a copy of the path and
    // touches no member.
    Request({.url = server + "GMXML/" + name}, [file](const WebReply& reply) {
      // The body is parsed before it is stored, so a page without commands doesn't become the file
      // that LoadGm reads next.
      if (reply && !ReadCommandSets(reply.body).empty()) GameUtil::SaveByteToFile(file, reply.body);
      ShowToast(reply ? "The commands are here: open them again." : reply.error);
    });
  }
  void InitParamList(int index) {
    mChosen = index;
    mCurGM->text = Nodes[index].name;
    const auto& words = Nodes[index].words;
    // The first word is the command itself and gets no field: three words make two fields, and
    // field 0 is named by word 1. A set needs at least one word, or the subtraction would wrap.
    mParams.Fill(words.size() - 1, [&](Prefabparam& cell, int i) {
      cell.mName->text = words[i + 1];
      cell.mInput->Set("");
    });
  }
  void OnClickSend() {
    if (Nodes.empty()) return;
    // With the command "add" and the fields 5 and 7 the line is "add  5 7 ". An empty field still
    // adds its blank.
    std::string line = Nodes[mChosen].words[0] + "  ";   // two blanks, as the servers expect
    for (int i = 0; i < mParams.Size(); ++i) line += mParams[i].mInput->Value() + " ";
    SendOperatorLine(line, [](const std::string& reply) { ForceToast({.mDesc = reply}); });
  }

  List<CommandSet> Nodes;
  int mChosen = 0;
  Child<Label> mCurGM{this, "lbl_CurGM"};
  GUIGrid<PrefabGm> mSets{this, "listGrd_GmList", "prefabGm"};
  GUIGrid<Prefabparam> mParams{this, "grd_ParamList", "prefabparam"};
  Click mMainUI{this, "btn_MainUI", &CommonGMUILogic::OnClickMainUI},
      mArena{this, "btn_Arena", &CommonGMUILogic::OnClickArena};
  Click mSend{this, "btn_Send", &CommonGMUILogic::OnClickSend}, mClose{this, "btn_Close", &CommonGMUILogic::OnClose};
};
}   // namespace
static const TemplateOf<CommonGMUILogic> kTemplate{"CommonGMFrame"};
#endif
