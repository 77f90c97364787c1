// Prints a first template for a screen, from what its class asks for. Binds the class to a template that has nothing
// yet, adds what was missing, and binds it again, until the cells of its lists have all they want as well.
#include <cstdio>

#include "design.h"
#include "engine/assets/templates.h"
#include "engine/scene/scene_tree.h"
#include "screens.h"

// Grows a template by trial: Draft shows a class with what is drafted so far, and a LookupRecorder
// tells what it searched for. Add turns each miss into a node at the path where it was sought,
// with words that KindOf picks from the component and the name. Write serves twice, for the trial
// template of each pass and for the final text after Design has arranged the tree. The trial
// template has one fixed name, so it is removed before the next class is drafted.
static const char* const kDraft = "Draft";

static bool Has(const std::string& name, std::initializer_list<const char*> parts) {
  for (const char* part : parts)
    if (name.find(part) != name.npos) return true;
  return false;
}

// The game names its nodes for what they show; where the component leaves it open, the name tells.
static std::string KindOf(const Lookup& lookup, const std::string& name) {
  // The first match wins, so narrow names stand before wide ones: CloseButton becomes a close
  // button and AddButton a plus, and only what is left falls to the plain "Button".
  static const struct {
    const char* kind;
    std::initializer_list<const char*> parts;
    const char* words;
  } guesses[] = {{"label", {"Title"}, "title"},
                 {"label", {"Desc", "Tips", "Content"}, "label lines=2"},
                 {"label", {"Name", "Count", "Num", "Value"}, "strong"},
                 {"sprite", {"RedPoint", "RedDot"}, "dot side=topright hidden"},
                 {"sprite", {"Star"}, "sprite=stars size=100,20"},
                 {"", {"Close", "Back"}, "button=close side=topright"},
                 {"", {"OKButton", "SureButton", "ConfirmButton", "BuyButton", "UpButton"}, "button=primary"},
                 {"", {"AddButton", "PlusButton"}, "button=icon icon=plus"},
                 {"", {"DisButton", "MinusButton", "SubButton", "ReduceButton"}, "button=icon icon=minus"},
                 {"", {"Button", "Btn", "button"}, "button"},
                 {"", {"Grid", "List"}, "grid"},
                 {"", {"RedPoint", "RedDot"}, "dot side=topright hidden"},
                 {"", {"Gold", "Money", "Diamond"}, "money=gold"}};
  for (const auto& guess : guesses)
    if (lookup.kind == guess.kind && Has(name, guess.parts)) return guess.words;
  return lookup.kind;
}

static TemplateNode& NodeIn(TemplateNode& parent, const std::string& name) {
  for (TemplateNode& child : parent.children)
    if (child.name == name) return child;
  // Appending may move the siblings, so a reference got earlier from the same parent must not be
  // kept. Add only walks downwards, where the parents stay in place.
  return parent.children.emplace_back(TemplateNode{name, {}, {}, ""});
}

static List<std::string> PathTo(const SceneObject& object, const SceneObject& root) {
  // Ends only at the root, so the object has to be below it; Add checks that first.
  if (&object == &root) return {};
  List<std::string> path = PathTo(*object.Parent(), root);
  path.push_back(object.name);
  return path;
}

// False when it was there already.
static bool Add(TemplateNode& draft, const Lookup& lookup, const SceneObject& root) {
  if (lookup.found || !lookup.root || !lookup.root->IsBelow(root)) return false;
  TemplateNode* node = &draft;
  for (const std::string& name : PathTo(*lookup.root, root)) node = &NodeIn(*node, name);
  for (const std::string& name : Split(lookup.path, "/")) node = &NodeIn(*node, name);
  // A node with words was drafted before. Reporting it as new would keep the passes going without
  // any gain.
  if (!node->words.empty()) return false;
  // Each word goes through the template reader, so "size=100,20" is split into word and value just
  // as in a template file.
  for (const std::string& word : Split(KindOf(lookup, node->name), " "))
    if (!word.empty()) node->words.push_back(ReadNode("- " + word, "").words[0]);
  return true;
}

static void Write(const TemplateNode& node, int level, std::string& text) {
  std::string line(level * 2, ' ');
  line += node.name.find(' ') == node.name.npos ? node.name : "\"" + node.name + "\"";
  // Words begin at column 21, or one space after a longer name: a line of 7 characters is padded
  // to 21, one of 25 to 26.
  if (!node.words.empty()) line.resize(std::max<std::size_t>(line.size() + 1, 21), ' ');
  for (const TemplateWord& word : node.words)
    line += word.word + (word.value.empty() ? "" : "=" + word.value) + (&word == &node.words.back() ? "" : " ");
  text += line + "\n";
  for (const TemplateNode& child : node.children) Write(child, level + 1, text);
}

static std::string Draft(const KnownScreen& kind) {
  TemplateNode draft{kDraft, {}, {}, ""};
  std::string body;
  // What lies inside a node can be asked for only once the node exists, so each pass may reach a
  // level deeper. Eight is the limit if it never settles.
  for (int pass = 0; pass < 8; ++pass) {
    body.clear();
    for (const TemplateNode& child : draft.children) Write(child, 1, body);
    AddTemplates(Format("@ {0} screen\n{1}", kDraft, body), "draft");
    // Made before ShowScreen and gone with the pass, so that it hears the lookups of this binding.
    const LookupRecorder recorder;
    const Weak<SceneObject> root = ShowScreen(kind, kDraft);
    bool grew = false;
    for (const Lookup& lookup : recorder.Lookups()) grew |= Add(draft, lookup, *root);
    if (!grew) break;
  }
  const bool isDialog = Has(kind.templateName, {"Dialog", "Tip", "Confirm", "messageBox"});
  RemoveTemplate(kDraft);
  Design(draft, isDialog);
  body.clear();
  for (const TemplateNode& child : draft.children) Write(child, 1, body);
  // Matches the exact words that KindOf gives a close button, joined by one space as Write does; a
  // change in either place must be made here too.
  if (!isDialog) body = Replace(body, "button=close side=topright", "button=back");
  return Format("@ {0}  {1}hidden {2}\n{3}", kind.templateName, "new ", isDialog ? "popup" : "page", body);
}

int main(int count, char** words) {
  if (count < 2) {
    std::fputs("uidraft CLASS ...\n  prints a template for each class whose name contains CLASS\n", stderr);
    return 2;
  }
  gOnLog = [](const LogLine&) {};   // all is missing at first
  gOnFault = [](const std::string&) {};
  StartGame();
  int found = 0;
  for (const KnownScreen& kind : KnownScreens())
    for (int i = 1; i < count; ++i)
      if (kind.uiid.find(words[i]) != kind.uiid.npos) {
        std::puts(Draft(kind).c_str());
        ++found;
      }
  if (!found) std::fputs("no such screen\n", stderr);
  ResetScene();
  // 0 when at least one class was printed, 1 when none matched; 2 is kept for a call without
  // names.
  return !found;
}
