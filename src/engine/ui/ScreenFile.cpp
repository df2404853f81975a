#include "engine/ui/ScreenFile.h"

#include <filesystem>

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/audio/Sounds.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Blueprint.h"
#include "engine/ui/ScreenXml.h"
#include "engine/ui/Styles.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

namespace fs = std::filesystem;

struct SlotTemplate {
  ScreenXml* File = nullptr;
  pugi::xml_node Node;
  std::optional<Blueprint> Plan;  // read at its first use
  bool IsBeingRead = false;
};

// Texts, pictures and sounds that an element and all in it ask for, and that nobody has. A screen can be shown without them.
void FindMissing(const ScreenXml& file, pugi::xml_node node, std::vector<std::string>& missing) {
  const std::string_view name = node.attribute("name").value();
  const std::string_view picture = node.attribute("picture").value();
  std::string_view text = node.attribute("caption").value();
  if (text.empty() && name.starts_with("Set_Lang_")) text = name.substr(std::strlen("Set_"));
  if (std::string_view(node.name()) == "use") {  // the contents of a slot
    for (const pugi::xml_attribute filled : node.attributes()) {
      if (std::string_view(filled.value()).starts_with("Lang_")) text = filled.value();
    }
  }
  if (const std::string_view words = node.attribute("text").value(); words.starts_with("Lang_")) {
    missing.push_back(file.Told(node, "a language key goes into caption=\"" + std::string(words) + '"'));
  }
  if (!text.empty() && Text::FindCaption && Text::FindCaption(text).empty()) {
    missing.push_back(file.Told(node, "there is no text \"" + std::string(text) + '"'));
  }
  if (!picture.empty() && !Pictures::Has(picture) && !FindLook(picture)) {
    missing.push_back(file.Told(node, "there is no picture \"" + std::string(picture) + '"'));
  }
  if (const std::string_view sound = node.attribute("sound").value();
      !sound.empty() && sound != "none" && !Sounds::Has(sound)) {
    missing.push_back(file.Told(node, "there is no sound \"" + std::string(sound) + '"'));
  }
  for (const pugi::xml_node child : node.children()) FindMissing(file, child, missing);
}

// All layout files that were read, and the slot templates of all files that there are.
class Library {
 public:
  fs::path Folder;  // none: the game's

  ScreenXml& File(std::string_view name) {
    std::unique_ptr<ScreenXml>& file = files[std::string(name)];
    if (file) return *file;
    file = std::make_unique<ScreenXml>(name);
    const std::string path = file->Name + ".xml";
    file->Read(Folder.empty() ? AssetPath("screens/" + path) : (Folder / path).string());
    return *file;
  }

  const Blueprint& Screen(std::string_view name) {
    std::optional<Blueprint>& plan = screens[std::string(name)];
    if (plan) return *plan;
    ScreenXml& file = File(name);
    const pugi::xml_node root = file.Document.child("screen");
    if (!root && file.Problems.empty()) file.Problems.push_back(file.Name + ".xml: it has no <screen>");
    if (root && name != root.attribute("name").value()) file.Blame(root, "should be named like its file");
    plan = root ? ReadBlueprint(file, root, Finder()) : Blueprint();
    return *plan;
  }

  // None when there is no such template.
  SlotTemplate* Template(std::string_view name) {
    ListTemplates();
    const auto found = templates.find(name);
    if (found == templates.end()) return nullptr;
    SlotTemplate& slot = found->second;
    if (slot.IsBeingRead) slot.File->Blame(slot.Node, "the template lies in itself");
    if (slot.IsBeingRead || slot.Plan) return &slot;
    slot.IsBeingRead = true;
    slot.Plan = ReadBlueprint(*slot.File, slot.Node, Finder());
    slot.IsBeingRead = false;
    return &slot;
  }

  // The problems of a file are known once all that is in it was read.
  std::vector<std::string> Check(std::string_view name) {
    const bool isStyles = name == StyleFile().Name;
    ScreenXml& file = isStyles ? StyleFile() : File(name);
    if (!isStyles) ReadAll(file);
    std::vector<std::string> problems = file.Problems;
    FindMissing(file, file.Document, problems);
    return problems;
  }

  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    std::error_code error;
    for (const fs::directory_entry& entry :
         fs::directory_iterator(Folder.empty() ? AssetPath("screens") : Folder.string(), error)) {
      const fs::path& path = entry.path();
      if (path.extension() == ".xml") names.push_back(path.stem().string());
    }
    std::sort(names.begin(), names.end());
    return names;
  }

 private:
  void ReadAll(ScreenXml& file) {
    ListTemplates();
    if (file.Document.child("screen") || !file.Document.child("templates")) Screen(file.Name);
    for (const auto& [templateName, slot] : templates) {
      if (slot.File == &file) Template(templateName);
    }
  }

  TemplateFinder Finder() {
    return [this](std::string_view name) -> const Blueprint* {
      const SlotTemplate* slot = Template(name);
      return slot && slot->Plan ? &*slot->Plan : nullptr;
    };
  }

  // Each file in memory takes 40 kB and more: those without templates are read again when their screen is made.
  void ListTemplates() {
    if (std::exchange(areTemplatesListed, true)) return;
    for (const std::string& name : Names()) {
      const bool isNeeded = files.contains(name);
      ScreenXml& file = File(name);
      const auto nodes = file.Document.first_child().children("template");
      if (nodes.empty()) {
        if (!isNeeded) files.erase(name);
        continue;
      }
      for (const pugi::xml_node node : nodes) {
        const bool isNew = templates.emplace(node.attribute("name").value(), SlotTemplate{&file, node, {}}).second;
        if (!isNew) file.Blame(node, "there is another template with this name");
      }
    }
  }

  std::map<std::string, std::unique_ptr<ScreenXml>, std::less<>> files;
  std::map<std::string, std::optional<Blueprint>, std::less<>> screens;
  std::map<std::string, SlotTemplate, std::less<>> templates;
  bool areTemplatesListed = false;
};

std::unique_ptr<Library>& Shared() {
  static std::unique_ptr<Library> library = std::make_unique<Library>();
  return library;
}

void ThrowIfBroken(const ScreenXml& file) {
  if (file.Problems.empty()) return;
  std::string all;
  for (const std::string& problem : file.Problems) all += (all.empty() ? "" : "\n") + problem;
  throw ScreenFileError(all);
}

}  // namespace

Object& LoadScreen(std::string_view name, Object& parent) {
  const Blueprint& plan = Shared()->Screen(name);
  const ScreenXml& file = Shared()->File(name);
  ThrowIfBroken(file);
  std::vector<std::string> missing;
  FindMissing(file, file.Document, missing);
  for (const std::string& each : missing) Log::Error(each);
  return parent.AddChild(Build(plan));
}

Object& MakeSlot(std::string_view templateName, Object& parent) {
  const SlotTemplate* slot = Shared()->Template(templateName);
  if (!slot) throw ScreenFileError("there is no slot template \"" + std::string(templateName) + '"');
  ThrowIfBroken(*slot->File);
  return parent.AddChild(Build(*slot->Plan));
}

bool HasSlotTemplate(std::string_view templateName) {
  return Shared()->Template(templateName) != nullptr;
}

std::vector<std::string> CheckScreenFile(std::string_view name) {
  return Shared()->Check(name);
}

std::vector<std::string> AllScreenFiles() {
  return Shared()->Names();
}

void SetScreenFolder(std::string path) {
  Shared() = std::make_unique<Library>();
  Shared()->Folder = std::move(path);
}

}  // namespace Tovalen
